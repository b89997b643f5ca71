/*
 * Sends one letter after another through PackSend and compares what leaves the game, as
 * class/command and then the JSON body, with a fixed list. The whole texts are compared in one go,
 * so the order of sending, the order of the keys and the quoting of numbers all count. The role,
 * the gold and the clock are the state the letters draw on besides their arguments.
 */
#include "model/Award.h"
#include "online/PackSend.h"
#include "tests/model/OnlineTest.h"

namespace {

using ShopLettersTest = OnlineTest;

TEST_F(ShopLettersTest, SayWhatTheServerReads) {
    // The number doesn't fit in 32 bits, so the two ways of naming a role show: 5,000,000,000 -
    // 4,294,967,296 = 705,032,704, the lower half.
    player()->setRoleID(5'000'000'000);
    model->setGold(80);
    PackSend pack;
    pack.sendRequestTreasureBoxData();
    // There is no way to write a part.
    pack.sendOpenBoxResult({{.type = _AwardTypePart, .partID = 1001},
                            {.type = _AwardTypeProp, .propID = 2005, .quantity = 2},
                            {.type = _AwardTypeCoin, .coin = 500}},
                           12, 3, 0);
    pack.sendRequestMohoData();
    pack.sendQueryShopGoods();
    pack.sendNumLuck(2, 31);
    pack.sendQueryLastAndNewLuckNum();
    pack.sendRequestSailFund(5'000'000'000, 2, 30, 5);
    // The awards go out here as a string that itself holds JSON, hence the escaped quotes, whereas
    // the box result above carries a real array.
    pack.sendLoginAwardLog(4, {{_AwardTypeProp, 6001, 1}});
    pack.sendUploadGetAwardsLog(2);
    pack.sendPlayerVipLogToServer(300, 2);
    pack.sendActiviRechargeAward();
    pack.sendCreaRechargeAward(7);
    pack.sendQueryRechargeAward(100, 200);
    pack.sendFloatMsg("STRING_0033", "Sea Horse");
    pack.sendDefendActivityHurt(900, 1);
    pack.sendInvigorateCount(1);
    pack.sendUpdateWorldBossData();
    // Some name the role with its lower half.
    const std::vector<std::string> expected{
        R"(14/1 {"NULL":"NULL"})",
        R"(14/2 {"RoleID":705032704,"UDID":"","timeStamp":1700000000,"goldCost":12,"useditemid":0,"count":3,)"
        R"("goldLeft":80,"awards":[{},{"itemtype":"prop","itemid":2005,"num":2},{"itemtype":"coin","itemid":0,"num":500}]})",
        R"(14/3 {"NULL":"NULL"})",
        "18/1 ",
        R"(31/1 {"buy_type":2,"buy_num":31,"role_id":705032704})",
        R"(31/2 {"role_id":705032704})",
        R"(30/2 {"role_id":705032704,"fund_type":2,"gold_return":30,"return_days":5})",
        R"(16/6 {"role_id":705032704,"level":5,"time":"1700000000","awards":"[{\"type\":\"prop\",\"id\":6001,\"number\":1}]"})",
        R"(17/5 {"roleid":705032704,"gettype":2})",
        R"(25/2 {"role_id":705032704,"gold_total":300,"vip_level":2})",
        R"(16/2 {"roleid":"5000000000"})",
        R"(16/3 {"roleid":"5000000000","activityid":"7"})",
        R"(16/5 {"role_id":"5000000000","begin_time":"100","end_time":"200"})",
        R"(11/1 {"role_id":"5000000000","format_key":"STRING_0033","things_key":"Sea Horse"})",
        R"(21/2 {"role_id":705032704,"damage":900,"activity_id":1})",
        R"(21/4 {"activity_id":1,"role_id":705032704})",
        R"(21/6 {"activity_id":1})",
    };
    EXPECT_EQ(letterTexts(), expected);
}

} // namespace
