/*
 * Tests how challenges are entered, ended and rewarded. A level takes the place of the player's
 * real game for a while, and the saved record brings that game back. A test typically prepares the
 * real game, calls enter(), ends the level by coins, finish() or giveUp(), and runs frame() so
 * that the end takes effect. What must outlast the level is checked by loading record 0 again, so
 * that the disk answers and not memory.
 */
#include "battle/ChallengeController.h"

#include "controller/ChallengeCommands.h"
#include "controller/GameRecord.h"
#include "controller/RecordCommands.h"
#include "foundation/Device.h"
#include "model/Adventure.h"
#include "model/Part.h"
#include "model/PropertyMgr.h"
#include "model/TreasureMap.h"
#include "platform/engine/Files.h"
#include "tests/ServerEnd.h"
#include "tests/battle/LevelTest.h"

using engine::Value;

namespace {

struct ChallengeControllerTest : LevelTest {
    // Gives up as the exit button does.
    void giveUp() const {
        BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", levels->getCurChallenge()->id));
        frame();
    }
};

TEST_F(ChallengeControllerTest, ListsTheLevels) {
    const struct {
        int32_t type, number;
    } lists[] = {{0, 24}, {1, 17}, {2, 4}, {3, 3}, {4, 17}};
    for (const auto& list : lists) {
        EXPECT_EQ(levels->getNumberByType(list.type), list.number) << list.type;
        EXPECT_TRUE(levels->getChallengeByType(list.type, list.number - 1)) << list.type;
        EXPECT_FALSE(levels->getChallengeByType(list.type, list.number)) << list.type;
    }
    for (int32_t i = 0; i < 24; ++i) {
        const Challenge* level = levels->getChallengeAtIndex(i);
        ASSERT_EQ(level->id, uint32_t(i) + 6);
        EXPECT_FALSE(level->name.starts_with("CHALLENGE_")) << level->id;
        // The ids run from 6 to 29 without a gap, and each level opens the next. The last of them,
        // 29, opens none and has 0.
        EXPECT_EQ(level->unlockID, level->id == 29 ? 0 : level->id + 1);
    }
}

TEST_F(ChallengeControllerTest, TheCaptainBringsCopiesOfHisOfficerAndShips) {
    appoint(77);
    for (const uint32_t type : {131003, 121002})
        player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type));
    const std::array mine{player()->getShipAtIndex(0), player()->getShipAtIndex(1)};
    std::array<int32_t, 2> attack{};
    for (size_t i = 0; i < mine.size(); ++i) {
        player()->addPart(Part::createPartWithAddAppend(1001, false));
        // A fitted part keeps its place in the player's list, so the second one is found at index
        // 1.
        ASSERT_EQ(player()->getPartAtIndex(int32_t(i))->equipOnShip(mine[i], 0), 0);
        // Read with the part fitted, and kept by value because enter() puts another game in place
        // of the one these ships belong to.
        attack[i] = mine[i]->getMaxAttrib().attack;
    }
    levels->generateDict(AdjutantMgr::singleton()->getFleetAdjutant(), mine[0], mine[1], nullptr);
    enter(16);
    EXPECT_EQ(AdjutantMgr::singleton()->getFleetAdjutant()->getMilitary(), 77);
    ASSERT_EQ(player()->getFleet().numOfShips(), 2);
    for (size_t i = 0; i < mine.size(); ++i) {
        const Ship* ship = player()->getFleet().getShipAtIndex(int32_t(i));
        EXPECT_TRUE(ship->getPartAtSlot(0)) << i;
        EXPECT_EQ(ship->getMaxAttrib().attack, attack[i]) << "the part counts once on ship " << i;
    }
    giveUp();

    const Ship other(131003);
    levels->generateDict(nullptr, nullptr, &other, nullptr);
    enter(16);
    EXPECT_EQ(player()->numOfShips(), 0) << "there is no flagship";
    EXPECT_FALSE(AdjutantMgr::singleton()->getFleetAdjutant());
}

// An id below the first level, a captain who is in no city and an excavation under way are each
// refused. The money shows that the real game has stayed in place.
TEST_F(ChallengeControllerTest, NothingBeginsThatCannotBeSaved) {
    player()->setMoney(4321);
    EXPECT_FALSE(enter(5));
    const uint32_t home = player()->getInCityID();
    player()->setInCityID(0);
    EXPECT_FALSE(enter(16));
    player()->setInCityID(home);
    model->getAdventure()->createExcavation(
        dynamic_cast<const TreasureMap&>(*PropertyMgr::singleton()->getTemplateByID(4002)));
    EXPECT_FALSE(enter(16));
    EXPECT_EQ(player()->getMoney(), 4321);
}

TEST_F(ChallengeControllerTest, TheFirstEndCounts) {
    Challenge* level = enter(16);
    // Enough to win level 16, so the loss and the exit that follow come too late to change the
    // result, and the win counts once.
    player()->addCoins(100'000);
    player()->addCoins(1); // a second sale in the same frame
    level->finish(false);
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", level->id));
    EXPECT_EQ(resultOf(*level), "won");
    EXPECT_EQ(level->successCount, 1);
    EXPECT_EQ(levels->lastID, 16);
}

TEST_F(ChallengeControllerTest, AWinPaysTheOfficerOfTheRealGame) {
    for (const bool wins : {true, false}) {
        AdjutantMgr::singleton()->removeAll();
        appoint(10);
        // Tells which officer of the real game is to be paid, as the level has only a copy of him.
        levels->chosenAdjutantIndex = 0;
        levels->generateDict(AdjutantMgr::singleton()->getFleetAdjutant(), nullptr, nullptr, nullptr);
        Challenge* level = enter(16);
        level->finish(wins);
        frame();
        // He may end the game while he reads the result.
        ASSERT_EQ(GameRecord::singleton()->loadAllGameRecord(0), 0);
        EXPECT_EQ(AdjutantMgr::singleton()->getFleetAdjutant()->getCurExp(), wins ? level->adjutantExp : 0);
        EXPECT_EQ(level->adjutantExp > 0, wins);
    }
}

TEST_F(ChallengeControllerTest, ThePrizeOfAWinWaitsUntilItIsTaken) {
    // The prize in memory is wiped first, so whatever comes back was in the record. It is returned
    // as a copy, which later calls don't change.
    const auto afterARestart = [this] {
        levels->waitingPrize = {};
        GameRecord::singleton()->loadAllGameRecord(0);
        return levels->waitingPrize;
    };
    Challenge* level = enter(16);
    // The weight for level 16 stands under challenge_11, the id less 5. As the only offer, it is
    // certain to be drawn.
    const Value coins = Value::Dict{{"type", Value("coin")}, {"count", Value(700)}, {"challenge_11", Value(1)}};
    level->requestAwardDataCallBack(Value::Dict{{"awardlist", Value(Value::List{coins})}});
    player()->addCoins(100'000);
    frame();
    ASSERT_GT(level->curLevel, 0);
    EXPECT_EQ(afterARestart(), (_GameAward{_AwardTypeCoin, _GameAward::noID, 700})) << "before he turns the wheel";
    g_NetworkState = true;
    // Without a ServerEnd nobody accepts the letter, so the prize must stay in the record. The
    // same call inside the scope below clears it.
    challengeDesk().sendWaitingPrize();
    EXPECT_EQ(afterARestart().type, _AwardTypeCoin) << "nobody takes the letter";
    {
        const ServerEnd server;
        challengeDesk().sendWaitingPrize();
    }
    g_NetworkState = false;
    EXPECT_EQ(afterARestart().type, _AwardTypeNone) << "it is in his mailbox";

    challengeDesk().getChallengeAwardResult(16, 0);
    EXPECT_EQ(afterARestart().type, _AwardTypeCoin);
    EXPECT_TRUE(challengeDesk().getAward(16));
    EXPECT_EQ(afterARestart().type, _AwardTypeNone);
}

TEST_F(ChallengeControllerTest, AWinOutlastsAFullDisk) {
    Challenge* level = enter(16);
    // Nothing can be written beside the record.
    const std::string fresh = engine::Files::waiting(folder.path + "gamesave_0.sav");
    // A directory with something in it now stands where the new file would be written, so it can't
    // be opened as a file or replaced by one.
    std::filesystem::create_directories(fresh + "/full");
    level->finish(true);
    frame();
    EXPECT_FALSE(recordDesk().saveRecord());
    EXPECT_TRUE(level->passed);

    std::filesystem::remove_all(fresh);
    EXPECT_TRUE(recordDesk().saveRecord());
    // Changed in memory alone, so that only the record can set it right again.
    level->passed = false;
    GameRecord::singleton()->loadAllGameRecord(0);
    EXPECT_TRUE(level->passed);
}

TEST_F(ChallengeControllerTest, NothingOfALevelIsSaved) {
    EXPECT_TRUE(recordDesk().canSaveRecord());
    enter(16);
    EXPECT_FALSE(recordDesk().canSaveRecord());
    const std::string file = folder.path + "gamesave_0.sav";
    std::filesystem::rename(file, file + ".lost");
    // The real game can't come back while its file is away. Saving must stay barred even though
    // the level is over, or the level's fleet and money would be written as his own.
    giveUp();
    EXPECT_FALSE(challengeDesk().isInChallenge());
    EXPECT_FALSE(recordDesk().canSaveRecord()) << "the game that is there isn't his";
    std::filesystem::rename(file + ".lost", file);
    GameRecord::singleton()->loadAllGameRecord(0);
    EXPECT_TRUE(recordDesk().canSaveRecord());
}

} // namespace
