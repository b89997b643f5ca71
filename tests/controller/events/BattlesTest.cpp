/*
 * Plays encounters at sea from the order to attack until he is back at sea or in port: with
 * pirates, a friend's ship, the world boss, patrols and mine islands. A test starts a battle,
 * usually by message, and writes the outcome into battle->over instead of fighting it out.
 * endBattle then settles that outcome and messageBattleEnd leads back to the game around it. What
 * is checked afterwards is the screen, the counters, the letters sent and what the saved record
 * holds.
 */
#include "battle/ChallengeController.h"
#include "controller/BattleCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "model/SkillTotalMgr.h"
#include "online/AchieveStatistics.h"
#include "online/SocialInfo.h"
#include "online/TodayActivity.h"
#include "script/ScriptMgr.h"
#include "tests/battle/BattleTest.h"
#include "tests/controller/Arrive.h"
#include "tests/model/OnlineTest.h"
#include "tests/world/MineServer.h"
#include "world/MineIslandMgr.h"
#include "world/NpcMgr.h"
#include "world/NpcStrategy.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"

namespace {

using Shown = GameView::Screen;

// A captain at sea, among pirates and friends.
struct BattlesTest : BattleOn<OnlineTest> {
    // The old view goes first, so that the game is entered on a fresh one. The last call takes
    // away the letters that entering and sailing have sent, so that a test finds only its own.
    BattlesTest() {
        GameView::cleanupSingleton();
        tell(messageEnterGame);
        tell(messageSetSailFromCity);
        arrive();
        player()->setRoleID(1'000'001);
        letters();
    }
    // The battle flag and the game state live in desks that outlast the test. A flag left set
    // would keep the next test from saving its record.
    ~BattlesTest() override {
        ScriptMgr::singleton()->reset();
        recordDesk().setBattleRunning(false);
        playerDesk().setGameState(0);
        GameView::cleanupSingleton();
    }

    // With the frame after it.
    static void tell(GameMessage event, const std::string& text = "") {
        BWPostMessage(event, engine::make<engine::ValueObject>(engine::Value(text)));
        // Handling one message may post another, which the second pass delivers.
        for (int i = 0; i < 2; ++i) EngineExtension::singleton()->handleMsg();
    }
    // Who comes along, in his slot.
    int32_t pirate() const {
        // The sea is emptied first, so the pirate in the returned slot is the only one there.
        // Orders name him as slot@1. The number after the @ tells what is met: 1 for a pirate, 4
        // for a friend's ship, 8 for the world boss.
        pirates->clear();
        return pirates->addStoryPirate(pirateShip, model->getMyPlayer()->position, {}, 1);
    }
    // A friend with one ship.
    static void befriend(const _AppendAttrib& ship) {
        // The friend has to be known in two places under the same platform id: to SocialInfo with
        // his name and role id, and to the strategy with his ship. Both come before the ships are
        // generated.
        SocialInfo* social = SocialInfo::singleton();
        social->setPlatformUser("fb-1", "Ann");
        social->ClearFriends();
        social->AddUserInfoObj({.platformID = "fb-2", .name = "Bob", .roleID = 1'000'002});
        _visitFriend bob{.platformID = "fb-2"};
        bob.ships[0] = {.id = sloop, .attributes = ship};
        NpcMgr::singleton()->clear();
        FriendShipStrategy::singleton()->updateFriendshipBuffer({bob});
        NpcMgr::singleton()->setNetState(_netWorkOnline);
        FunctionMgr::singleton()->setOpen(Function::NpcShip);
        // Not everybody who could put to sea does.
        for (int i = 0; i < 100 && NpcMgr::singleton()->numberOfNpcOnSea() == 0; ++i) {
            // One call may bring nobody out, so it is tried up to 100 times. The loop stops at the
            // first ship, which the tests then meet as 0@4.
            NpcMgr::singleton()->generateNpc(CCityManager::singleton()->GetCity(2014));
        }
    }
    std::vector<std::string> mail() {
        std::vector<std::string> mails;
        // The space after 2/18 belongs to the prefix: without it a letter of 2/180 would count as
        // well.
        for (const std::string& letter : letterTexts())
            if (letter.starts_with("2/18 ")) mails.push_back(letter);
        return mails;
    }

    static constexpr uint32_t pirateShip = 334025;
    PirateShipMgr* pirates = PirateShipMgr::singleton();
};

TEST_F(BattlesTest, ABeatenPirateIsCountedAndLeavesTheSea) {
    sail(1, mighty);
    const int32_t slot = pirate();
    ScriptMgr::singleton()->beginKillCount(pirateShip);
    tell(messageEncounterManual, std::to_string(slot) + "@1");
    ASSERT_TRUE(battle->active);
    EXPECT_EQ(arrive(), Shown::World);
    // While the battle lasts the ship does not sail on behind it and the record cannot be saved.
    // Both have to be undone when it ends.
    EXPECT_FALSE(GameView::singleton()->isSailingActive());
    EXPECT_FALSE(recordDesk().canSaveRecord());

    // Ending takes two steps in this order: endBattle settles the result that stands in over, and
    // messageBattleEnd goes back to the sea or the port.
    battle->over = _OverWon;
    battleDesk().endBattle();
    tell(messageBattleEnd);
    EXPECT_FALSE(pirates->currentPirateAtIndex(slot));
    EXPECT_EQ(ScriptMgr::singleton()->getKillCount(pirateShip), 1);
    EXPECT_EQ(AchieveStatistics::singleton()->GetStatisticsData(_AchievePiratesBeaten, 0), 1);
    EXPECT_TRUE(GameView::singleton()->isSailingActive());
    EXPECT_TRUE(recordDesk().canSaveRecord());
}

// For achievements only in his own game.
TEST_F(BattlesTest, AVictoryCountsTheSameWhoeverGivesTheOrders) {
    sail(1, mighty);
    Challenge level(9);
    const auto beaten = [] { return AchieveStatistics::singleton()->GetStatisticsData(_AchievePiratesBeaten, 0); };
    ScriptMgr::singleton()->beginKillCount(pirateShip);
    int32_t victories = 0;
    // Four victories in all, by hand and by the officer, in his own game and then in a level. The
    // script's kill count goes from 1 to 4, while the statistic grows only in the first two.
    for (const bool isInLevel : {false, true}) {
        ChallengeController::singleton()->setCurChallenge(isInLevel ? &level : nullptr);
        for (const GameMessage orders : {messageEncounterManual, messageEncounterAuto}) {
            // The statistic keeps what the earlier rounds have added, so the difference is what
            // counts here.
            const int64_t before = beaten();
            const int32_t slot = pirate();
            tell(orders, std::to_string(slot) + "@1");
            // An automatic battle is over by the time tell returns, so only the manual one has to
            // be ended here.
            if (orders == messageEncounterManual) {
                battle->over = _OverWon;
                battleDesk().endBattle();
                tell(messageBattleEnd);
            }
            EXPECT_FALSE(pirates->currentPirateAtIndex(slot));
            EXPECT_EQ(ScriptMgr::singleton()->getKillCount(pirateShip), ++victories) << orders;
            EXPECT_EQ(beaten() - before, isInLevel ? 0 : 1) << orders;
        }
    }
    // The controller was given the address of a local, which must not be used after the test.
    ChallengeController::singleton()->setCurChallenge(nullptr);
}

TEST_F(BattlesTest, WhoLosesIsBackInPortAndThePirateSailsOn) {
    sail(1, feeble);
    const int32_t slot = pirate();
    tell(messageEncounterManual, std::to_string(slot) + "@1");
    battle->over = _OverLost;
    battleDesk().endBattle();
    tell(messageBattleEnd);
    EXPECT_TRUE(pirates->currentPirateAtIndex(slot));
    EXPECT_EQ(arrive(), Shown::City);
    EXPECT_FALSE(player()->getOutsail());
    EXPECT_TRUE(recordDesk().canSaveRecord());
}

TEST_F(BattlesTest, NobodyIsFoughtWhereNobodyIs) {
    sail(1, mighty);
    pirates->clear();
    // An empty slot, slots past the end or below zero, other numbers after the @, and texts that
    // hold no order at all. Neither way of attacking may begin a battle or take him off the sea.
    for (const char* text : {"0@1", "99@2", "0@7", "-1@4", "5@5", "", "x"}) {
        tell(messageEncounterManual, text);
        tell(messageEncounterAuto, text);
        EXPECT_FALSE(battle->active) << text;
        EXPECT_EQ(arrive(), Shown::World) << text;
    }
}

TEST_F(BattlesTest, HisOfficerFightsForHim) {
    sail(1, mighty);
    const int32_t weak = pirate();
    tell(messageEncounterAuto, std::to_string(weak) + "@1");
    EXPECT_FALSE(pirates->currentPirateAtIndex(weak));
    EXPECT_EQ(arrive(), Shown::World);

    while (player()->numOfShips() > 0) player()->sellShip(player()->getShipAtIndex(0));
    // He has no ship left, so the automatic battle is lost and the pirate stays. Yet the fleet
    // counts one ship afterwards, because the defeat gives him one to come home in.
    const int32_t strong = pirate();
    tell(messageEncounterAuto, std::to_string(strong) + "@1");
    EXPECT_TRUE(pirates->currentPirateAtIndex(strong));
    EXPECT_EQ(player()->getFleet().numOfShips(), 1) << "somebody has to sail him home";
    EXPECT_EQ(arrive(), Shown::City);
}

// The friend reads of it once, and a beaten one has left the sea.
TEST_F(BattlesTest, AFriendHearsHowItEnded) {
    sail(1, mighty);
    for (const auto& [outcome, word] : {std::pair(_OverLost, "lost"), std::pair(_OverWon, "won")}) {
        befriend(feeble);
        ASSERT_EQ(NpcMgr::singleton()->numberOfNpcOnSea(), 1);
        tell(messageEncounterManual, "0@4");
        ASSERT_TRUE(battle->active);
        // Takes away the letters sent up to now, so that the one mail found below is the news of
        // the end.
        letters();
        battle->over = outcome;
        battleDesk().endBattle();
        tell(messageBattleEnd);
        const std::vector<std::string> mails = mail();
        ASSERT_EQ(mails.size(), 1u) << word;
        EXPECT_NE(mails[0].find("Ann met your fleet at sea, and " + std::string(word)), std::string::npos)
            << mails[0];
        // This is the role id that befriend gave to Bob, while the text itself names Ann as the
        // one who met him.
        EXPECT_NE(mails[0].find("1000002"), std::string::npos);
        EXPECT_EQ(NpcMgr::singleton()->numberOfNpcOnSea(), outcome == _OverWon ? 0 : 1);
        // The lost battle has put him in port, so he has to sail out again before the next round.
        tell(messageSetSailFromCity);
    }
}

TEST_F(BattlesTest, TheWorldHearsOnceWhatItsBossHasSuffered) {
    sail(1, mighty);
    tell(messageEncounterManual, "0@8");
    ASSERT_EQ(battle->kind, _BattleWorldBoss);
    // The damage is written into the enemy's side by hand, and the report has to carry this very
    // figure.
    battle->side(_CampEnemy).damage = 1234;
    battle->over = _OverBossSaved;
    letters();
    battleDesk().endBattle();
    tell(messageBattleEnd);
    // The reports are counted, not just looked for, because a second one would tell the world of
    // the same damage twice.
    int32_t reports = 0;
    for (const std::string& letter : letterTexts()) {
        if (!letter.starts_with("21/2 ")) continue;
        ++reports;
        EXPECT_NE(letter.find("1234"), std::string::npos) << letter;
    }
    EXPECT_EQ(reports, 1);
    EXPECT_EQ(arrive(), Shown::City);
}

// An attempt costs one of the day's battles, but not where nobody can be fought.
TEST_F(BattlesTest, AMineIslandIsFoughtForOnlyWhenItIsNotHis) {
    sail(1, mighty);
    ResourceFight* contest = ResourceFight::singleton();
    contest->setFightTimes(5);
    // He is still on the open sea here, where the order must do nothing. The same text works
    // further down, once he is on the mine map.
    tell(messageOccupyIsland, "3@100@100");
    EXPECT_FALSE(battle->active) << "he is not among the islands";
    tell(messageEnterMine, "0");
    arrive();
    ASSERT_EQ(seaDesk().getCurMapID(), SceneMap::mineMap);
    MineIsland* island = MineIslandMgr::singleton()->getMineIslandByGradeAndID(_mineIslandPoor, 3);
    // His own island, a protected one and one that is being fought over: neither occupying nor
    // grabbing begins a battle, and the five attempts stay five.
    for (const _islandState state : {_islandMine, _islandProtected, _islandFighting}) {
        island->setIslandState(state);
        tell(messageOccupyIsland, "3@100@100");
        tell(messageGrabIsland, "3@100@100");
        EXPECT_FALSE(battle->active) << state;
    }
    EXPECT_EQ(contest->getFightTimes(), 5);

    island->clearOccupyData();
    tell(messageGrabIsland, "3@100@100");
    EXPECT_FALSE(battle->active) << "there is nothing to grab on a free island";
    tell(messageOccupyIsland, "3@100@100");
    EXPECT_TRUE(battle->active);
    EXPECT_EQ(battle->kind, _BattleOccupy);
    EXPECT_EQ(battle->encounterIndex, 3);
    // The attempt is spent when the battle begins, before its outcome is known: 5 becomes 4.
    EXPECT_EQ(contest->getFightTimes(), 4);
    battle->over = _OverLost;
    battleDesk().endBattle();
    tell(messageBattleEnd);
    // The defeat takes him out of the mine waters as well, so both the pirates' mode and the map
    // have to be those of the sea around his port.
    EXPECT_EQ(pirates->getMode(), _gameModeSailing);
    EXPECT_EQ(seaDesk().getCurMapID(), player()->getInCity()->getMapID());
}

TEST_F(BattlesTest, WhoeverLeavesABattleComesBackToItsBeginning) {
    sail(1, mighty);
    player()->setMoney(12'345);
    tell(messageEncounterManual, std::to_string(pirate()) + "@1");
    ASSERT_TRUE(battle->active);
    // Stands for whatever changes during the battle. Leaving throws this away and goes back to the
    // record made at the start, with 12345 coins and the ship at sea.
    player()->setMoney(0);
    tell(messageExitGame);
    EXPECT_EQ(player()->getMoney(), 12'345);
    EXPECT_TRUE(player()->getOutsail());
}

TEST_F(BattlesTest, WhatHeHasWonIsSavedBeforeHeReadsOfIt) {
    sail(1, mighty);
    // In the first round the victory is saved with its 12345 coins before the game is left. The
    // second begins from that record, and its 54321 coins are dropped with the lost battle, so
    // 12345 is right both times.
    for (const bool hasWon : {true, false}) {
        tell(messageEncounterManual, std::to_string(pirate()) + "@1");
        player()->setMoney(hasWon ? 12'345 : 54'321);
        battle->over = hasWon ? _OverWon : _OverLost;
        battleDesk().endBattle();
        tell(messageExitGame);
        EXPECT_EQ(player()->getMoney(), 12'345);
        tell(messageEnterGame);
        arrive();
    }
}

TEST_F(BattlesTest, WhoeverLeavesABattleWithAPatrolLosesNothingElse) {
    MineServer::login();
    sail(1, mighty);
    for (int32_t id = 0; id < islandsPerGrade; ++id)
        MineIslandMgr::singleton()->getMineIslandByGradeAndID(_mineIslandPoor, id)->clearOccupyData();
    tell(messageEnterMine, "0");
    arrive();
    player()->setMoney(12'345);
    // The desk begins this battle directly, without a message. It needs a record of its beginning
    // like any other, or the coins would stay at 0.
    ASSERT_TRUE(battleDesk().onResourcePatrolShipBattle(0));
    player()->setMoney(0);
    tell(messageExitGame);
    EXPECT_EQ(player()->getMoney(), 12'345);
}

// The record called the battle lost before it began. He may close the game while he reads how it has ended.
TEST_F(BattlesTest, AConqueredIslandStaysHisWhateverEndsTheGame) {
    sail(1, mighty);
    tell(messageEnterMine, "0");
    arrive();
    MineIslandMgr::singleton()->getMineIslandByGradeAndID(_mineIslandPoor, 3)->clearOccupyData();
    // Noted before the battle, because a record that calls it lost may cost him sailors and the
    // flagship her durability. Finding both whole at the end shows that the victory has replaced
    // that record.
    const int64_t sailors = player()->getFleet().getSailor();
    tell(messageOccupyIsland, "3@100@100");
    battle->over = _OverWon;
    battleDesk().endBattle();
    // No messageBattleEnd comes before this, so the game closes between the two steps of the
    // ending. What endBattle has saved is all he can come back to.
    tell(messageExitGame);
    EXPECT_EQ(ResourceFight::singleton()->getMyIslandInfo().islandID, 3);
    EXPECT_EQ(player()->getFleet().getSailor(), sailors);
    EXPECT_GT(player()->getFleet().getFlagship()->getCurDurable(), 0);
}

TEST_F(BattlesTest, TheDaysFirstIslandPaysInMedalsOnceTheyFindRoom) {
    const int64_t now = engine::Clock::seconds();
    // The activity runs from nine seconds ago to nine seconds ahead, so it is open when update
    // looks at the clock. Its param2 of 2 matches the two medals expected below.
    says(16, 8,
         {{"list", std::vector<JsonText>{{{"activity_type", _todayActivityIslandTaken},
                                          {"begin_time", std::to_string(now - 9)},
                                          {"end_time", std::to_string(now + 9)},
                                          {"param2", 2}}}}});
    TodayActivity::singleton()->update();
    sail(1, mighty);
    tell(messageEnterMine, "0");
    arrive();
    constexpr uint32_t treasureMap = 4001;
    // Maps are added until the package refuses one, so that the medals find no room.
    while (player()->addProperty(treasureMap, false, 1)) {
    }
    // The first victory meets a full package and pays nothing. Taking one map away at the end of
    // the round makes room, and the second victory pays both medals, so a victory that could not
    // pay has not used up the day's reward.
    for (const int64_t medals : {0, 2}) {
        MineIslandMgr::singleton()->getMineIslandByGradeAndID(_mineIslandPoor, 3)->clearOccupyData();
        tell(messageOccupyIsland, "3@100@100");
        battle->over = _OverWon;
        battleDesk().endBattle();
        EXPECT_EQ(player()->getPackage().countOfPropertyWithID(things::medal), medals);
        EXPECT_EQ(battleDesk().SetBattleReshult().drops.size(), medals > 0 ? 1 : 0);
        player()->getPackage().removeWithAlignMaterialProp(treasureMap, 1);
    }
    TodayActivity::singleton()->ResetActivity();
}

// The question holds her, and so does the news of a battle.
TEST_F(BattlesTest, SheSailsOnWhenNobodyIsThereAndWaitsWhileHeReads) {
    struct News : GameListener {
        // Plays the part of a screen that shows the victory: it holds the ship the moment the news
        // comes, with the same hold that the question uses.
        void AutoAttackWin(const _GameAdjutantAddExp&) override { hold(), ++victories; }
        static void hold() { GameView::singleton()->setSailingActive(false, holds::shared); }
        int32_t victories = 0;
    } news;
    GameController::singleton()->addObserver(ObserverKind::Battle, &news);
    sail(1, mighty);
    for (const GameMessage orders : {messageEncounterManual, messageEncounterAuto}) {
        // She is held as if he had just been asked, and slot 0 is then empty. The order finds
        // nobody and has to let her go, or she would lie still with no question on the screen.
        News::hold();
        NpcMgr::singleton()->clear();
        tell(orders, "0@4");
        EXPECT_TRUE(GameView::singleton()->isSailingActive()) << orders;
    }
    befriend(feeble);
    News::hold();
    // The listener takes its hold while this order is being handled. If the order released the
    // shared hold after the news instead of before it, she would sail on while he reads.
    tell(messageEncounterAuto, "0@4");
    EXPECT_EQ(news.victories, 1);
    EXPECT_FALSE(GameView::singleton()->isSailingActive());
}

} // namespace
