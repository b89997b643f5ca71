/*
 * Plays the game's own code and the server's code against each other in one process, without
 * sockets. A question goes to the server as ann's, and the frames that come back go through the
 * game's own dispatch, so that a test can then read the game's singletons. What a singleton holds
 * depends on the answers it has heard, so the question has to come before the look at it. The
 * lists of messages on both sides are also compared, without a captain.
 */
#include <set>

#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/BoxCommands.h"
#include "controller/MessageTable.h"
#include "online/BoxAward.h"
#include "online/CChatsManager.h"
#include "online/CVipManager.h"
#include "online/ExchangeActivity.h"
#include "online/LoginActivity.h"
#include "online/Moho.h"
#include "online/MohoMgr.h"
#include "online/ProtectActivityMgr.h"
#include "online/RechargeMgr.h"
#include "online/SailFundActivity.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "online/TodayActivity.h"
#include "online/TreasureBoxMgr.h"
#include "platform/server/Subjects.h"
#include "tests/model/GameTest.h"
#include "tests/server/Harbour.h"
#include "world/MineIslandMgr.h"
#include "world/ResourceFight.h"

namespace {

// Ann's game hears what the server says to her.
struct GameAndServer : GameTest {
    // Passes on each frame that comes back, in its order and not just the one with the ids that
    // were asked for, so the game hears side messages too.
    void ask(int32_t messageClass, int32_t command, const JsonText& body = {}) {
        for (const auto& frame : ann.hear(messageClass, command, body))
            answer(frame.messageClass, frame.command, frame.body.dict());
    }

    // The order of these members matters. The database lies in this folder and both captains log
    // in through the room while they are built, so each needs what stands above it, and they go in
    // reverse.
    const TemporaryFolder memory;
    Backroom room{Database(memory.path + "server.sqlite"), ServerTables(built("server-tables.plist"))};
    Captain ann{room, "ann"}, bob{room, "bob"};
};

} // namespace

// Gathers the ids that the game handles, then looks up each message that the server answers. It
// works one way only: a handler in the game without a row on the server passes.
TEST(GameAndServerTables, TheGameHearsEveryAnswer) {
    std::set<uint32_t> heard;
    for (const MessageTable& table : messageTables()) {
        // insert reports false for an id that is already there, so two handlers for one message
        // fail here.
        for (const MessageHandler& message : table) EXPECT_TRUE(heard.insert(message.id).second) << message.id;
    }
    // The app's window hears it before there is a game.
    heard.insert(replyMessage(2, 22));
    for (const Subject* subject : subjects) {
        for (const MessageRow& row : subject->messages) {
            // A row whose handler holds another alternative than the first is skipped, as the game
            // needn't listen for it.
            const bool isAnswered = row.handler.index() == 0;
            // All that concerns treasures comes under command 0.
            const int32_t command = row.messageClass == 3 || row.messageClass == 4 ? 0 : row.command;
            if (isAnswered) {
                // A failure prints the row's own command, though for classes 3 and 4 it was
                // command 0 that was looked up.
                EXPECT_TRUE(heard.contains(replyMessage(row.messageClass, command)))
                    << row.messageClass << "/" << row.command;
            }
        }
    }
}

// Each block asks first and then reads the singleton that the answer has filled. The numbers
// expected are those of the built server tables, so an edit there can call for one here.
TEST_F(GameAndServer, AgreeOnWhatIsOffered) {
    ask(17, 4, {{"roleid", ann.number()}});
    EXPECT_TRUE(CVipManager::singleton()->isVipOpen());
    EXPECT_EQ(SailFundActivity::singleton()->getFundInfo(3)->price, 300);
    EXPECT_GE(TodayActivity::singleton()->GetActivityAmount(), 8);
    EXPECT_EQ(ProtectActivityMgr::singleton()->numOfActivity(), 1);
    EXPECT_EQ(ProtectActivityMgr::singleton()->GetInVigorateCost(), 2);

    ask(18, 1);
    const ShoppingMall* mall = ShoppingMall::singleton();
    EXPECT_EQ(mall->numOfpapers(), 3);
    EXPECT_EQ(mall->PropertyAtIndexWithType(_ShopPapers, 0)->name, "Plans: Queen of tides");
    EXPECT_EQ(mall->numOfTrainings() + mall->numOfskillsAndGoods(), 11);
    ask(18, 2);
    EXPECT_EQ(SaleActivity::singleton()->numOfGoods(), 2);
    ask(16, 7);
    EXPECT_EQ(ExchangeActivity::singleton()->getItemAtIndex(1)->items.size(), 2u);

    ask(14, 1, {{"NULL", "NULL"}});
    for (const auto& slot : TreasureBoxMgr::singleton()->mayGetFromBox()) EXPECT_GE(slot.size(), 2u);
    ask(14, 3, {{"NULL", "NULL"}});
    for (int32_t box = 6001; box <= 6004; ++box) {
        const Moho* awards = MohoMgr::singleton()->LookUpById(box);
        EXPECT_EQ(awards->getMayObtainPapers().size(), 2u) << box;
        EXPECT_GT(awards->getScope(_AwardTypeReputation).max, 0) << box;
        EXPECT_GT(awards->getScope(_AwardTypeProp, MohoMgr::key).max, 0) << box;
    }

    ask(16, 1);
    EXPECT_EQ(LoginActivity::singleton()->getDayAward(4).size(), 3u);
    ask(16, 2, {{"roleid", ann.role}});
    EXPECT_EQ(RechargeMgr::singleton()->getSizeOfRech(), 5);
    EXPECT_FALSE(RechargeMgr::singleton()->getRecharge(0)->awards.empty());
}

// A new captain has 85 gold, and the story's bills are written for one who doesn't open the lucky chest.
TEST_F(GameAndServer, HisFirstGoldBuysNoFortuneInTheLuckyChest) {
    // Awards are drawn by chance, so the test takes the mean of many captains instead of judging
    // one.
    constexpr int32_t captains = 1000, firstGold = 85;
    // The first answer fills the chest's slots and the second the awards of the wheels; the loop
    // below needs both.
    ask(14, 1, {{"NULL", "NULL"}});
    ask(14, 3, {{"NULL", "NULL"}});
    player()->setMoney(0);
    Package& bag = player()->getPackage();
    for (int32_t captain = 0; captain < captains; ++captain) {
        // One player stands for all the captains, so the count of openings and the gold start
        // afresh for each. The money doesn't: it adds up over all of them.
        TreasureBoxMgr::singleton()->setCount(0);
        model->setGold(firstGold);
        while (model->getGold() >= TreasureBoxMgr::goldCost) boxDesk().openTreasureBox(false);
        // Each box in the bag is turned into one drawn award before it is removed. The bag is
        // looked at again each time, so a box won from its own wheel would be opened as well.
        for (const int32_t box : {6001, 6002, 6003}) {
            const Moho* wheel = MohoMgr::singleton()->LookUpById(box);
            for (; bag.hasSamePropertyWithID(uint32_t(box)); bag.removeWithAlignMaterialProp(uint32_t(box), 1))
                awardDesk().gainAward(asOneAward(wheel->getAwards()[size_t(wheel->obtainAward())]));
        }
        while (bag.numOfProperties() > 0) bagDesk().sellPropertyInPackageAtIndex(0);
    }
    // The money began at 0 and everything left in the bags was sold, so this is the mean worth of
    // 85 gold in the chest: between 39,000 and 45,000, or 39 to 45 million for all the captains
    // together.
    EXPECT_NEAR(double(player()->getMoney()) / captains, 42'000, 3'000);
}

TEST_F(GameAndServer, AgreeOnWhoHoldsAnIsland) {
    // Ann has logged in when she was built, but that answer didn't reach the game. This second
    // login goes through the dispatch, so that the game learns the rules.
    ask(1, 1, {{"deviceid", "ann"}, {"UDID", "ann"}});
    EXPECT_EQ(ResourceFight::singleton()->getRules().occupyTimeLimit, 3600);
    EXPECT_EQ(ResourceFight::singleton()->getIncomeByGradeTime(_mineIslandRich, 1200).materialCount, 1);

    const auto about = [](const Captain& captain) {
        return JsonText{{"minetype", 1},
                        {"mineid", 42},
                        {"challengeroleid", captain.role},
                        {"queryType", 2},
                        {"playership", R"([{"id":121002,"appendattrib":{"attack":30}}])"}};
    };
    // Bob asks by himself and not through the fixture, so the game knows nothing of his conquest
    // until ann asks for the list of islands below.
    bob.ask(15, 3, about(bob));
    bob.ask(15, 4, about(bob));
    ask(15, 2, {{"minetype", 1}});
    const MineIsland* island = MineIslandMgr::singleton()->getMineIslandByGradeAndID(_mineIslandMiddling, 42);
    EXPECT_EQ(island->getIslandState(), _islandProtected);
    EXPECT_EQ(island->occupier.nickname, "bob");
    EXPECT_EQ(island->occupier.ships[0].attributes.attack, 30);
    ask(15, 3, about(ann));
    EXPECT_FALSE(island->isHeld()) << "she only hears that she may not go there";
    // The clock counts in microseconds, so this is 600 seconds, after which the island is no
    // longer protected.
    engine::Clock::advance(600'000'000);
    ask(15, 3, about(ann));
    EXPECT_EQ(island->getIslandState(), _islandOthers);
}

TEST_F(GameAndServer, AgreeOnWhomHeTalksTo) {
    ask(1, 1, {{"deviceid", "ann"}, {"UDID", "ann"}});
    CChatsManager* chat = CChatsManager::singleton();
    // Tells whether the game still has somebody to talk to after the answer. The user is set anew
    // each time, so an id of 0 can only come from what was heard since.
    const auto say = [&](const std::string& role) {
        chat->setPrivateChatUser(1, "whoever");
        ask(40, 2, {{"role_id1", ann.role}, {"role_id2", role}, {"content", "Ahoy!"}});
        return chat->getPrivateChatUserID() != 0;
    };
    EXPECT_TRUE(say(bob.role));
    EXPECT_TRUE(say(bob.role)) << "he is too fast, but the other is still there";
    EXPECT_FALSE(say("4711"));
}
