/*
 * Plays the server's answers to the lottery and the challenges, and checks what they cost or
 * unlock. Both tests go through shared singletons, so the order of the answers matters.
 */
#include "battle/Challenge.h"
#include "battle/ChallengeController.h"
#include "controller/GameRecord.h"
#include "controller/RecordCommands.h"
#include "online/Lottery.h"
#include "tests/model/OnlineTest.h"

namespace {

using ShopRepliesTest = OnlineTest;

TEST_F(ShopRepliesTest, ALuckyNumberIsPaidWhenItIsHis) {
    says(31, 2, {{"buy_num", 0}, {"last_num", 9}});
    const struct {
        int32_t result, type;
        int64_t gold, coins;
        int32_t number;
    } answers[] = {{-1, 1, 0, 0, 0}, {-7, 1, 0, 0, 0}, {0, 1, 20, 0, 17}, {0, 2, 0, 100'000, 17}};
    for (const auto& answer : answers) {
        model->setGold(50);
        player()->setMoney(500'000);
        // Saved with the full purse before the answer comes. If the answer did not save the price
        // itself, the load below would bring back 50 gold and 500'000 coins.
        recordDesk().saveRecord();
        says(31, 1, {{"result", answer.result}, {"buy_num", 17}, {"buy_type", answer.type}});
        // The server keeps the number, so the game keeps the price.
        GameRecord::singleton()->loadAllGameRecord(player()->getRoleID());
        EXPECT_EQ(50 - model->getGold(), answer.gold) << answer.result;
        EXPECT_EQ(500'000 - player()->getMoney(), answer.coins) << answer.result;
        EXPECT_EQ(Lottery::singleton()->boughtNumber, answer.number) << answer.result;
    }
    EXPECT_EQ(Lottery::singleton()->lastNumber, 9);
}

TEST_F(ShopRepliesTest, ChallengesHearWhatTheyMayGive) {
    ChallengeController* levels = ChallengeController::singleton();
    const JsonText award{{"type", "coin"}, {"count", 9}, {"challenge_2", 5}};
    // The server counts levels by their place, not by their id. Number 99 fits none, and the check
    // in the second round shows that it left level 7 alone; number 2 reaches it.
    for (const int32_t number : {99, 2}) {
        EXPECT_FALSE(levels->getChallengeWithID(7)->awardDataReady) << "the second has the id 7";
        says(6, 2, {{"challenge_ID", number}, {"awardlist", std::vector{award}}});
    }
    EXPECT_TRUE(levels->getChallengeWithID(7)->awardDataReady);
    levels->clear();
}

} // namespace
