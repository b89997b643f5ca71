/*
 * Checks what a battle costs and brings: cargo, supply and crew that go down with a ship, what
 * officers save or add, and what the result screen tells. Fought battles go from begin or
 * InitScene over losses and AddDropToRecord to endBattle, which settles the account, and
 * SetBattleReshult then reports it. Unwatched battles skip the scene and compare the strength of
 * both sides. Player, fleet and record are shared state, so the order matters: the outcome must be
 * set before endBattle, and the report read after it.
 */
#include "battle/BattleScene.h"
#include "controller/BattleCommands.h"
#include "controller/GameClock.h"
#include "model/Part.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "tests/battle/BattleTest.h"
#include "tests/model/GameTest.h"
#include "world/MineRecords.h"
#include "world/Robot.h"

namespace {

// 2001 is used as a good and as a part below, so a record is told apart by its kind as well as its
// number.
constexpr uint32_t linen = 1402, rum = 1507, timber = 2001, map = 4001;
constexpr int32_t insurance = 2010, spoils = 3011;

struct BattleRewardsTest : BattleOn<GameTest> {
    // Loads 200 goods for each ship, 100 of either kind, so that one ship's share is a round
    // number. The ASSERT leaves only this function when it fails, not the test that called it.
    void begin(int32_t ships) const {
        sail(ships, feeble);
        player()->addCargo(linen, 100 * ships, 5);
        player()->addCargo(rum, 100 * ships, 5);
        ASSERT_TRUE(battle->InitScene(sloop, {1000, 1000}, {}, 1, _BattlePirate));
    }
    int64_t cargo() const { return player()->getCargoNumberByID(linen) + player()->getCargoNumberByID(rum); }
};

TEST_F(BattleRewardsTest, EachShipTakesItsShareDown) {
    begin(3);
    const struct {
        int32_t slot;
        int64_t cargo, cargoRoom, supply, supplyRoom;
    } cases[] = {{2, 400, 600, 400, 400}, {0, 200, 300, 200, 200}, {1, 0, 0, 0, 0}};
    // The ships go down in the order 2, 0, 1, so the flagship is neither first nor last. Each
    // takes an equal part of what the fleet had at the start: 600 goods become 400, 200 and 0.
    for (const auto& c : cases) {
        own(c.slot).SetDead();
        EXPECT_EQ(cargo(), c.cargo) << "after ship " << c.slot;
        EXPECT_EQ(fleet().getBurdenMax(), c.cargoRoom);
        EXPECT_EQ(fleet().getSupply(), c.supply);
        EXPECT_EQ(fleet().getSupplyMax(), c.supplyRoom);
    }
    // Losses stand in the same record as gains, with a negative count.
    int32_t lost = 0;
    for (const NPCDrop& drop : battle->gains) lost += drop.count;
    EXPECT_EQ(lost, -600);

    battleDesk().endBattle();
    EXPECT_EQ(fleet().getBurdenMax(), 900) << "after the battle all ships count again";
    GameModel::singleton()->setGold(25);
    // Called twice on purpose. Both calls together may take 20 of the 25 gold and bring the 600
    // goods back once, not 1200.
    battleDesk().revivePlayerFleet();
    battleDesk().revivePlayerFleet();
    EXPECT_EQ(cargo(), 600) << "lost goods come back once";
    EXPECT_EQ(fleet().getSupply(), 600);
    EXPECT_EQ(fleet().getSailor(), 60);
    EXPECT_EQ(fleet().getFlagship()->getDamage(), 0);
    EXPECT_EQ(GameModel::singleton()->getGold(), 5);
}

TEST_F(BattleRewardsTest, AnInsuredFleetKeepsAPart) {
    hire(0, {insurance})->setTrade(100);
    // The skill lowers a loss of 1, the whole share, to what is really lost; the rest is kept. If
    // 0.6 were lost, 0.4 of the sunk ship's 200 goods would stay and the fleet would have 280. The
    // two bounds make sure that the skill does something, but not everything.
    const float kept = 1 - SkillTotalMgr::forPlayer(insurance, 1);
    ASSERT_GT(kept, 0.1);
    ASSERT_LT(kept, 0.9);
    begin(2);
    own(1).SetDead();
    EXPECT_NEAR(cargo(), 200 + 200 * kept, 1);
    EXPECT_NEAR(fleet().getSupply(), 200 + 200 * kept, 1);
    // The ship afloat brings home those who are left on her, the sunk one the insured part of her
    // 20. Sailors lost are counted against the 40 who set out.
    own(0).sailors = 7;
    battleDesk().endBattle();
    EXPECT_NEAR(fleet().getSailor(), 7 + 20 * kept, 1);
    EXPECT_EQ(battle->sailorsLost, 40 - fleet().getSailor());
    EXPECT_NEAR(fleet().getShipAtIndex(1)->getCurDurable(), 40 * kept, 1);
}

TEST_F(BattleRewardsTest, NoOfficerBringsHomeMoreThanThereWas) {
    // So high a value would save more than the whole ship; her hull must stop at its maximum.
    hire(0, {insurance})->setTrade(1000);
    begin(2);
    own(1).SetDead();
    battleDesk().endBattle();
    const Ship& sunk = *fleet().getShipAtIndex(1);
    EXPECT_EQ(sunk.getCurDurable(), sunk.getMaxAttrib().durable);
}

TEST_F(BattleRewardsTest, ASkilledOfficerBringsMoreHome) {
    Adjutant* officer = hire(0, {spoils});
    officer->setExplore(100);
    // From a base of 0 the skill gives the extra share itself, 0.2 for a fifth more.
    const float more = SkillTotalMgr::forPlayer(spoils, 0);
    ASSERT_GT(more, 0.05);
    begin(1);
    EXPECT_EQ(battle->getGainString(), "");
    battle->AddDropToRecord(NPCDrop::goods, linen, 40);
    battle->AddDropToRecord(NPCDrop::goods, timber, -40);
    battle->AddDropToRecord(NPCDrop::part, timber, 1);
    battle->AddDropToRecord(NPCDrop::prop, 0, 1);
    EXPECT_EQ(battle->gains.size(), 3u) << "a part isn't timber, and nothing isn't a prop";
    battle->reputation = 10;
    const std::string share = StringWithFormat(" %.1f%%", more * 100);
    EXPECT_EQ(battle->getGainString(), StringWithFormat(BWLocalizedString("ADJUTANTSKILL_RESIST"),
                                                        BWLocalizedString("STRING_02003") + share + ", " +
                                                            BWLocalizedString("STRING_3102") + share));

    battle->experience = 50;
    battle->over = _OverWon;
    battleDesk().endBattle();
    // Reputation and experience are rounded to the nearest, goods are cut off. With a share of
    // 0.37, 10 reputation become 13.7 and count as 14, while 40 linen become 54.8 and count as 54.
    EXPECT_EQ(player()->getPrestige(), int64_t(10 * (1 + more) + 0.5f));
    EXPECT_EQ(officer->getCurExp(), int64_t(50 * (1 + more) + 0.5f));
    EXPECT_EQ(player()->getCargoNumberByID(linen), 100 + int64_t(40 * (1 + more)));
    EXPECT_EQ(player()->getCargoNumberByID(timber), 0);
    EXPECT_EQ(player()->getPartAtIndex(0)->getID(), timber);

    const _BattleResult told = battleDesk().SetBattleReshult();
    EXPECT_EQ(told.reputation, player()->getPrestige());
    EXPECT_EQ(told.experience, officer->getCurExp());
    EXPECT_EQ(told.drops.at(0).count, player()->getCargoNumberByID(linen) - 100);
}

TEST_F(BattleRewardsTest, OnlyTheVictorKeepsWhatWasFound) {
    const struct {
        _BattleOverType over;
        int64_t linen;
        size_t shown;
    } cases[] = {{_OverWon, 110, 2}, {_OverFled, 80, 1}, {_OverDrawn, 80, 1}, {_OverLost, 80, 1}};
    sail(1, feeble);
    for (const auto& c : cases) {
        player()->reduceCargo(linen, INT32_MAX);
        player()->addCargo(linen, 100, 5);
        ASSERT_TRUE(battle->InitScene(sloop, {1000, 1000}, {}, 1, _BattlePirate));
        // A loss leaves the hold at once and is merely noted in the record, while a find is paid
        // out by endBattle. So 100 less 20 makes 80, and 110 if the victor gets his 30; the noted
        // loss must not be taken off a second time. The screen shows both entries to the victor
        // and the loss alone to others.
        player()->reduceCargo(linen, 20); // with a ship
        battle->AddDropToRecord(NPCDrop::goods, linen, -20);
        battle->AddDropToRecord(NPCDrop::goods, linen, 30);
        battle->over = c.over;
        battleDesk().endBattle();
        EXPECT_EQ(player()->getCargoNumberByID(linen), c.linen) << "outcome " << c.over;
        EXPECT_EQ(battleDesk().SetBattleReshult().drops.size(), c.shown) << "outcome " << c.over;
    }
}

TEST_F(BattleRewardsTest, WhatAFullBagCantHoldIsNotShown) {
    begin(1);
    battle->AddDropToRecord(NPCDrop::prop, map, 1);
    // Fills the bag until it takes no more, so that the map from the battle finds no room at the
    // end.
    while (player()->addProperty(map, false, 1)) {
    }
    battle->over = _OverWon;
    battleDesk().endBattle();
    EXPECT_TRUE(battleDesk().SetBattleReshult().drops.empty());
}

TEST_F(BattleRewardsTest, TheBestMayBeChallengedFiveTimesADay) {
    // The division drops the hours: 1'700'000'000 falls back to midnight at 1'699'920'000, and
    // twelve hours are added. From noon, the hour before is still the same day.
    const int32_t noon = 1'700'000'000 / 86'400 * 86'400 + 43'200;
    gameClock().setServerTime(noon);
    battle->defiantTime = noon - 3600;
    battle->setDefiantCount(4);
    EXPECT_TRUE(battle->getCanBeDefianted());
    battle->setDefiantCount(5);
    EXPECT_FALSE(battle->getCanBeDefianted());
    // The five of yesterday no longer count, though nobody has set them back.
    gameClock().setServerTime(noon + 86'400);
    EXPECT_TRUE(battle->getCanBeDefianted());
    EXPECT_EQ(battle->getTodayDefiantCount(), 0);
}

// --- Battles that nobody watches ---

TEST_F(BattleRewardsTest, TheStrongerSideWinsUnwatched) {
    const _AppendAttrib& foe = ShipBase::GetShipBase(sloop)->getAttributes();
    EXPECT_EQ(battle->CaculateAutoAttNPC(sloop, 1), 0) << "without a fleet";
    sail(1, feeble);
    Ship* flagship = fleet().getFlagship();
    // Both sides now have the same attributes, so the hull set in each case is the one thing that
    // tips the scales.
    flagship->setMaxAttrib(foe);
    const struct {
        double hull;
        // 0 means that there was no battle, 2 a defeat, 1 a victory and 3 what a much stronger
        // fleet gets. Pirates are easier than players: at 0.97 of the foe's hull they are beaten
        // and players are not, and at 1.5 the result is 3 against pirates but 1 against players.
        int32_t pirate, friendly;
    } cases[] = {{0.5, 2, 2}, {0.97, 1, 2}, {1.03, 1, 1}, {1.5, 3, 1}, {2.1, 3, 3}};
    // The first place of the friend's fleet is empty and must not disturb the reckoning. The other
    // friend has no ships whatever, which still gives 3, unlike a null friend, which gives 0.
    const FriendShip friendly({.ships = {{{}, {sloop, 0, foe}}}}), nobody({});
    for (const auto& c : cases) {
        flagship->setCurDurable(int64_t(c.hull * foe.durable));
        EXPECT_EQ(battle->CaculateAutoAttNPC(sloop, 1), c.pirate) << c.hull;
        EXPECT_EQ(battle->CaculateAutoAttFriend(&friendly), c.friendly) << c.hull;
        EXPECT_EQ(battle->CaculateAutoAttPatrolPlayer({.roleID = 7, .ships = {{sloop, 0, foe}}}), c.friendly);
    }
    EXPECT_EQ(battle->CaculateAutoAttNPC(1, 1), 0);
    EXPECT_EQ(battle->CaculateAutoAttFriend(nullptr), 0);
    EXPECT_EQ(battle->CaculateAutoAttPatrolPlayer({}), 0);
    EXPECT_EQ(battle->CaculateAutoAttFriend(&nobody), 3);
}

TEST_F(BattleRewardsTest, AnUnwatchedVictoryTeachesTheOfficer) {
    sail(2, mighty);
    battle->experience = 77;
    EXPECT_EQ(battle->AutoAttackNPC(sloop, 3), 1);
    EXPECT_EQ(battle->experience, 0) << "there is nobody to learn from it";
    const Adjutant* officer = hire(10);
    EXPECT_EQ(battle->AutoAttackNPC(sloop, 3), 1);
    // The half is cut off for one pirate before the three are added up: a hull of 41 gives 61 each
    // and 183 together, not 184.
    const int64_t lessons = 3 * int64_t(ShipBase::GetShipBase(sloop)->getAttributes().durable * 1.5);
    EXPECT_EQ(battle->experience, lessons);
    const FriendShip friendly({.ships = {{{sloop, 0, {.durable = 10}}, {sloop, 0, {.durable = 30}}}}});
    EXPECT_EQ(battle->AutoAttackFriend(&friendly), 1);
    // The friend's hulls of 10 and 30 give 40 * 1.5 = 60. The first battle taught him nothing, as
    // he was hired after it.
    EXPECT_EQ(officer->getCurExp(), lessons + 60);
}

TEST_F(BattleRewardsTest, AnUnwatchedDefeatCostsEverything) {
    begin(2);
    // The battle itself just tells of the defeat with a 2; it is ClearAllObjFailure that empties
    // holds and ships.
    EXPECT_EQ(battle->AutoAttackNPC(434047, 3), 2);
    battle->ClearAllObjFailure();
    EXPECT_EQ(cargo() + fleet().getBurden() + fleet().getSupply() + fleet().getSailor(), 0);
    EXPECT_EQ(fleet().getFlagship()->getCurDurable(), 0);
}

} // namespace
