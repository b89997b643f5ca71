/*
 * Runs the game model on the fresh game of the GameTest fixture: gold, the stock of the store,
 * where a game starts or goes on, and the words hidden in chat. Apart from the gold, results are
 * read from other objects, so a test changes state, has the model update or load, and only then
 * looks.
 */
#include "foundation/EngineExtension.h"
#include "model/NPCStore.h"
#include "online/CChatsManager.h"
#include "tests/model/GameTest.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

namespace {

using GameModelTest = GameTest;

TEST_F(GameModelTest, GoldStaysInItsRange) {
    const struct {
        int64_t before;
        _AddOrSub operation;
        uint32_t amount;
        int64_t after;
    } cases[] = {
        {10, _Add, 5, 15},
        {10, _Add, INT32_MAX, INT32_MAX},
        {10, _Add, uint32_t(-5), 10}, // a negative number that was handed on
        {10, _Sub, 4, 6},
        {10, _Sub, 11, 0},
        {10, _Sub, uint32_t(-5), 10},
    };
    // Gold is held between 0 and INT32_MAX. An amount above that limit, such as uint32_t(-5) =
    // 4294967291, is dropped whole and not cut down, for both operations: 10 stays 10.
    for (const auto& c : cases) {
        model->setGold(c.before);
        model->ChangeGold(c.operation, c.amount);
        EXPECT_EQ(model->getGold(), c.after) << c.before << (c.operation == _Add ? " + " : " - ") << c.amount;
    }
}

TEST_F(GameModelTest, TheStoreSellsWhatTheStoryHasOpened) {
    const NPCStore* store = NPCStore::singleton();
    FunctionMgr* functions = FunctionMgr::singleton();
    const auto setAll = [&](bool on) {
        // Runs by number from MerchantShip1 through Cannon, so it switches whatever is declared
        // between them.
        for (auto i = size_t(Function::MerchantShip1); i <= size_t(Function::Cannon); ++i) {
            functions->setOpen(Function(i), on);
        }
        model->updateStore();
    };
    setAll(false);
    // One ship is sold even while all of these are closed.
    EXPECT_EQ(store->numOfShipOnSale(), 1);
    EXPECT_EQ(store->numOfPropertiesWithTypeOnSale(_PropertyPaper), 0);
    EXPECT_EQ(store->numOfPartOnSale(), 0);
    setAll(true);
    EXPECT_EQ(store->numOfShipOnSale(), 12);
    EXPECT_EQ(store->numOfPropertiesWithTypeOnSale(_PropertyPaper), 12);
    EXPECT_EQ(store->numOfPartOnSale(), 14);
}

TEST_F(GameModelTest, GamesBeginAtHomeAndGoOnWhereTheyStopped) {
    const City* home = CCityManager::singleton()->GetCity(2013);
    const City* abroad = CCityManager::singleton()->GetCity(4009);
    EXPECT_EQ(player()->getInCity(), home);
    EXPECT_EQ(model->getMyPlayer()->position, home->getPort());
    EXPECT_EQ(model->getSceneMap()->getMapID(), 2u);

    player()->setInCityID(4009);
    model->enterGame();
    EXPECT_EQ(model->getMyPlayer()->position, abroad->getPort());
    EXPECT_EQ(model->getSceneMap()->getMapID(), 4u);

    // At sea, the record brings him back to where he was.
    struct Sea {
        bool sailOn(int32_t, engine::Object*) { return sails = true; }
        bool sails = false;
    } sea;
    BWRegisterConsumerForMsg(&sea, &Sea::sailOn, messageSailFromRecord);
    player()->outPort();
    // The city now says home while his position is still abroad, so the last check tells which of
    // the two enterGame() follows at sea: the position.
    player()->setInCityID(2013);
    model->enterGame();
    // The posted message reaches sea only here. sea lives on the stack, so it is taken off the
    // list before it goes.
    EngineExtension::singleton()->handleMsg();
    BWRemoveConsumer(&sea);
    EXPECT_TRUE(sea.sails);
    EXPECT_EQ(model->getMyPlayer()->position, abroad->getPort());
}

TEST_F(GameModelTest, ReadsTheWordsThatChatHides) {
    // Blank lines give no words, with either line ending. Each hit shrinks to one star whatever
    // its length, and the line break in the text is dropped. The fixture has already loaded once,
    // so the file needs the second load to count.
    folder.write("other/Exclude_Rolename.txt", "landlubber\r\n\r\n\nab");
    model->loadBasicGameData();
    EXPECT_EQ(CChatsManager::singleton()->checkSensitive("You landlubber!\nxabyab"), "You *!x*y*");
}

} // namespace
