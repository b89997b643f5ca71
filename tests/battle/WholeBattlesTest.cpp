/*
 * Fights battles from start to finish and reads what they left behind: experience, fame, cargo,
 * coins, crew and the state of the scene. A test equips the fleet with sail, opens the scene with
 * the InitScene that fits the enemy, lets fight or single turns run, and compares the captain's
 * possessions with what the battle has noted. AtSea and AtTheIslands prepare the world for this.
 * The scene and the managers are singletons, so a test that fills further ones with players or
 * levels empties them at its end.
 */
#include "battle/ChallengeController.h"
#include "controller/BattleCommands.h"
#include "controller/GameController.h"
#include "model/Part.h"
#include "model/ShipBase.h"
#include "model/TreasureMgr.h"
#include "online/CAchieve.h"
#include "online/SocialInfo.h"
#include "tests/battle/BattleTest.h"
#include "tests/model/GameTest.h"
#include "tests/world/MineTest.h"
#include "world/MineNpcShip.h"
#include "world/NpcMgr.h"
#include "world/NpcStrategy.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"

// One battle of each kind, from the first order to what it paid and cost.

namespace {

constexpr uint32_t linen = 1402;

struct AtSea : BattleOn<GameTest> {
    AtSea() {
        model->getSceneMap()->loadByMapID(4);
        model->getMyPlayer()->position = home;
        // These 90 are the base line: expectGainsAboard takes them off before it compares, and a
        // lost battle must leave none of them.
        player()->addCargo(linen, 90, 10);
        PirateShipMgr::singleton()->updateWithModel(_gameModeSailing);
    }

    // What an officer of the first level learns from ships of that type, and how they raise a captain's name.
    static int64_t lessons(uint32_t type, int32_t ships) {
        // The fraction is dropped for one ship before the ships are multiplied. A durable of 45
        // gives 67.5, thus 67 for one and 201 for three, where rounding at the end would give 202.
        return ships * int64_t(ShipBase::GetShipBase(type)->getAttributes().durable * 1.5);
    }
    static int64_t fame(uint32_t type, int32_t ships) {
        return ships * ShipBase::GetShipBase(type)->getReputation();
    }
    // All that was found is his, beside the linen that he brought.
    void expectGainsAboard() const {
        // The kind of a gain tells where to look for it: among the parts, in the package or in the
        // hold. With 5 linen found the hold has 95, and 95 - 90 is the 5 expected. The whole stock
        // is compared with one entry, so the gains must not list the same thing twice.
        for (const NPCDrop& drop : battle->gains) {
            int64_t held = 0;
            for (int32_t i = 0; i < player()->numOfParts(); ++i) {
                held += drop.kind == NPCDrop::part && player()->getPartAtIndex(i)->getID() == drop.id;
            }
            if (drop.kind == NPCDrop::prop) held = player()->getPackage().countOfPropertyWithID(drop.id);
            if (drop.kind == NPCDrop::goods) held = player()->getCargoNumberByID(drop.id) - 90 * (drop.id == linen);
            EXPECT_EQ(held, drop.count) << "kind " << drop.kind << ", id " << drop.id;
        }
    }

    static constexpr engine::Point home{4996, 4365};
};

TEST_F(AtSea, PiratesPayWithTheirGoodsAndLeaveTheSea) {
    sail(2, mighty);
    const Adjutant* officer = hire(10);
    const PirateShip* pirate = PirateShipMgr::singleton()->currentPirateAtIndex(3);
    // Copied before the fight, because the beaten pirate is no longer at its index afterwards,
    // while the rewards are still worked out from its type.
    const uint32_t type = pirate->templateID;
    ASSERT_TRUE(battle->InitScene(type, home, pirate->position, 3, _BattlePirate));
    // Not the 3 that was given to InitScene: that one is the number of enemy ships, this one tells
    // which pirate of the manager is being fought.
    battle->encounterIndex = 3;
    fight();

    EXPECT_EQ(battle->over, _OverWon);
    EXPECT_TRUE(screen.heard(_BattleInfo::won));
    EXPECT_EQ(screen.closed, 1);
    EXPECT_EQ(battle->enemiesDestroyed, 3);
    EXPECT_EQ(officer->getCurExp(), lessons(type, 3));
    EXPECT_EQ(player()->getPrestige(), fame(type, 3));
    expectGainsAboard();
    EXPECT_FALSE(PirateShipMgr::singleton()->currentPirateAtIndex(3));
}

TEST_F(AtSea, PiratesTakeTheShipsWholeCargo) {
    sail(2, feeble);
    const uint32_t type = PirateShipMgr::singleton()->currentPirateAtIndex(3)->templateID;
    ASSERT_TRUE(battle->InitScene(type, home, {}, 2, _BattlePirate));
    battle->encounterIndex = 3;
    fight();

    EXPECT_EQ(battle->over, _OverLost);
    EXPECT_TRUE(screen.heard(_BattleInfo::lost));
    EXPECT_EQ(battle->shipsLost, 2);
    EXPECT_EQ(battle->supplyLost, 400);
    EXPECT_EQ(player()->getCargoNumberByID(linen), 0);
    EXPECT_EQ(fleet().getSailor(), 0);
    EXPECT_EQ(fleet().getSailorMax(), 40) << "the ships are still his";
    EXPECT_EQ(fleet().getFlagship()->getCurDurable(), 0);
    // The victor stays at its index, unlike the beaten pirate in the test before.
    EXPECT_TRUE(PirateShipMgr::singleton()->currentPirateAtIndex(3));
    EXPECT_EQ(player()->getPrestige(), 0);
}

TEST_F(AtSea, ABossPaysFourfoldAndIsGoneForTheYear) {
    sail(3, mighty);
    const Adjutant* officer = hire(10);
    // This pointer is read again after the fight. A beaten boss stays in its place with active
    // switched off, whereas a beaten pirate leaves its index empty.
    BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(0);
    ASSERT_TRUE(battle->InitScene(boss->templateID, home, boss->position, 1, _BattleBoss));
    fight();

    EXPECT_EQ(battle->over, _OverWon);
    // Experience and fame are those of one ship; the higher pay of a boss doesn't reach them.
    EXPECT_EQ(officer->getCurExp(), lessons(boss->templateID, 1));
    EXPECT_EQ(player()->getPrestige(), fame(boss->templateID, 1));
    EXPECT_GE(battle->gains.size(), 2u);
    expectGainsAboard();
    EXPECT_FALSE(boss->active);
}

// --- Other players ---

TEST_F(AtSea, AFriendLosesTreasuresAndTakesNoCargo) {
    FunctionMgr::singleton()->setOpen(Function::NpcShip);
    FunctionMgr::singleton()->setOpen(Function::Social);
    NpcMgr* fleets = NpcMgr::singleton();
    fleets->setNetState(_netWorkOnline);
    // The middle place is left empty on purpose. The third ship must not move up into it, which is
    // why enemy(1) is expected to be unplaced.
    _visitFriend friendly{.platformID = "ann", .ships = {{{sloop, 0, feeble}, {}, {sloop, 0, feeble}}}};
    for (uint32_t i = 0; auto& treasure : friendly.treasures)
        treasure = TreasureMgr::singleton()->getTreasureAtIndex(int32_t(i++))->getID();
    SocialInfo::singleton()->AddUserInfoObj({"ann", "Captain Ann"});
    FriendShipStrategy::singleton()->updateFriendshipBuffer({friendly});
    while (!fleets->currentNpcAtIndex(0)) fleets->generateNpc(CCityManager::singleton()->GetCity(2013));

    sail(2, mighty);
    Adjutant* officer = hire(10);
    officer->setExplore(5000);
    const auto* ship = dynamic_cast<FriendShip*>(fleets->currentNpcAtIndex(0));
    ASSERT_TRUE(battle->InitScene(ship));
    EXPECT_FALSE(enemy(1).isPlaced());
    own(1).SetDead();
    fight();

    EXPECT_EQ(battle->over, _OverWon);
    EXPECT_EQ(battle->gains.size(), 4u) << "one treasure each time, and four at the most";
    EXPECT_EQ(TreasureMgr::singleton()->GetMyTreasureCount(), 4);
    EXPECT_EQ(player()->getCargoNumberByID(linen), 90);
    // One sum covers four rewards, of which a friend's fleet pays none.
    EXPECT_EQ(battle->experience + battle->reputation + officer->getCurExp() + player()->getPrestige(), 0);

    // These singletons outlive the fixture, and the next test would otherwise meet the friend, the
    // fleet and the treasures of this one.
    fleets->clear();
    FriendShipStrategy::singleton()->updateFriendshipBuffer({});
    fleets->setNetState(_netWorkOffline);
    SocialInfo::cleanupSingleton();
    TreasureMgr::singleton()->clearAllTreasure();
}

TEST_F(AtSea, AFamousCaptainsNameRaisesOnesOwn) {
    const _AppendAttrib hull{.durable = 80, .sailor = 20};
    for (const char* name : {"Ann", "Bob", "Cid"})
        CAchieve::singleton()->AddAchieveTopPlayer({.name = name, .ships = {{sloop, 0, hull}, {sloop, 0, hull}}});
    sail(2, mighty);
    const Adjutant* officer = hire(10);
    // Index 2 is the third place, hence 50 - 2 * 5 = 40 for the name.
    const auto ship = engine::make<TopAchieveShip>(CAchieve::singleton()->getTopPlayers()[2]);
    ASSERT_TRUE(battle->InitScene(ship.get()));
    fight();

    EXPECT_EQ(battle->over, _OverWon);
    EXPECT_EQ(player()->getPrestige(), 40) << "50 for the first place, and 5 less for each that follows";
    // Two hulls of 80 teach 80 * 1.5 = 120 each.
    EXPECT_EQ(officer->getCurExp(), 240);
    CAchieve::singleton()->ClearTopPlayer();
}

// --- The world's boss, and levels ---

TEST_F(AtSea, TheWorldsBossCostsNothing) {
    sail(3, mighty);
    player()->addCargo(linen, 510, 10);
    ASSERT_TRUE(battle->InitWorldBossScene());
    EXPECT_EQ(own(0).direction, _DirectionUp);
    // The hold has 90 + 510 = 600 linen on three ships. The third takes its share of 200 down with
    // it, which leaves 400 for now; after the battle the 600 are back.
    own(2).SetDead();
    EXPECT_EQ(player()->getCargoNumberByID(linen), 400);
    // Single turns instead of a whole fight, because the battle must still be on when
    // onDefendActOver ends it from outside.
    for (int32_t turn = 0; turn < 3; ++turn) playTurn();
    EXPECT_GT(battle->side(_CampEnemy).damage, 0);
    EXPECT_TRUE(battle->active);

    battle->onDefendActOver();
    EXPECT_TRUE(screen.heard(_BattleInfo::bossSaved));
    // An update of no length lets the scene deal with the end while no time passes.
    GameController::singleton()->updateBattlefield(0);
    EXPECT_EQ(battle->over, _OverBossSaved);
    EXPECT_EQ(screen.closed, 1);
    EXPECT_EQ(player()->getCargoNumberByID(linen), 600);
    EXPECT_EQ(fleet().getSailor(), fleet().getSailorMax());
    EXPECT_EQ(fleet().getShipAtIndex(2)->getDamage(), 0);
    // The screen closes it too.
    battleDesk().endBattle();
    // The battle was over before this call, so the screen must not hear of a second end.
    EXPECT_EQ(screen.closed, 1);
}

TEST_F(AtSea, ALevelDecidesAboutItsBattle) {
    // A level that takes the end into its own hands. Its TurnOver runs once for each turn, and
    // after the victory it finishes the level and switches the scene off. That is why the screen
    // gets no notices and no closing here, unlike in the battles at sea above.
    struct Level : Challenge {
        using Challenge::Challenge;
        void TurnOver() override {
            BattleScene* battle = BattleScene::singleton();
            ++turns;
            if (battle->over != _OverWon) return;
            finish(true);
            battle->active = false;
        }
        void DeadinBattle(BattleShip*) override { ++sunk; }
        int32_t turns = 0, sunk = 0;
    } level(13);
    ChallengeController::singleton()->setCurChallenge(&level);

    sail(3, mighty);
    _ChallenAreaData field{.size = {1200, 900}, .center = home};
    // Places are counted from the center of the field, so {200, 0} lies 200 beside home. The 0 in
    // front names no type, since the captain's own ship takes this place.
    field.ownEntries[0] = {0, {200, 0}, _DirectionLeft};
    field.ownEntries[1] = {0, {200, 200}, _DirectionLeft, _SailsInLine};
    field.enemyEntries[1] = {sloop, {-200, 0}, _DirectionRight, _Anchored};
    ASSERT_TRUE(battle->InitScene(field));
    EXPECT_EQ(own(0).position, home + engine::Point(200, 0));
    EXPECT_FALSE(own(2).isPlaced()) << "this level has no place for a third ship";
    EXPECT_EQ(battle->averageAttack, mighty.attack);
    fight();

    EXPECT_EQ(level.sunk, 1);
    EXPECT_EQ(level.turns, battle->turns);
    EXPECT_TRUE(level.isSucceed());
    EXPECT_EQ(screen.notices.size(), 0u);
    EXPECT_EQ(screen.closed, 0);
    // The level lives on the stack of this test, and the controller would go on pointing to it.
    ChallengeController::singleton()->setCurChallenge(nullptr);
}

// --- The mine islands ---

struct AtTheIslands : BattleOn<MineTest> {
    AtTheIslands() {
        model->getSceneMap()->loadByMapID(SceneMap::mineMap);
        // A lost attack costs 500 of them, which gives the 1500 expected in ALostAttackCostsCoins.
        player()->setMoney(2000);
    }

    // Ann has held it for a quarter of an hour. The player attacks; the server has said that he may.
    void attack(int32_t islandID, _BattleCreateType kind) {
        saysIsland(7, islandID, _queryToShow, heldBy(ann, at(22, 45)));
        // The steps keep their order: the contest learns its target, makes the preparation for
        // this kind of attack, the scene opens, and then the contest is told that the battle has
        // begun. A kind other than _BattleGrab is treated as an occupation.
        contest->setHitObject({_mineIslandPoor, islandID, ann});
        kind == _BattleGrab ? contest->preDealGrabBattle() : contest->preTakeoffLose();
        ASSERT_TRUE(battle->InitScene(islandID, {2100, 2100}, kind));
        battle->encounterIndex = islandID;
        kind == _BattleGrab ? contest->onEnterGrabBattle() : contest->onEnterOccupyBattle();
        // Takes away the letters written so far, so that hasHeard looks at those of the fight.
        heard();
    }
    bool hasHeard(const std::string& letter) {
        const auto letters = heard();
        return std::ranges::count(letters, letter);
    }

    ResourceFight* contest = ResourceFight::singleton();
};

TEST_F(AtTheIslands, AnIslandIsTaken) {
    sail(2, mighty);
    attack(7, _BattleOccupy);
    fight();
    EXPECT_EQ(battle->over, _OverWon);
    EXPECT_EQ(island(7).occupier.roleID, me);
    EXPECT_TRUE(hasHeard("15/4 mineid 7 occupyroleid 1000002"));
}

TEST_F(AtTheIslands, ALostAttackCostsCoins) {
    sail(1, feeble);
    attack(7, _BattleOccupy);
    // His one ship is down before the first turn, so the defeat doesn't hang on how the shots
    // fall.
    own(0).SetDead();
    fight();
    EXPECT_EQ(battle->over, _OverLost);
    EXPECT_EQ(player()->getMoney(), 1500);
    EXPECT_EQ(island(7).occupier.roleID, ann);
}

TEST_F(AtTheIslands, AnIslandIsRobbed) {
    sail(2, mighty);
    attack(7, _BattleGrab);
    fight();
    EXPECT_EQ(battle->over, _OverWon);
    EXPECT_TRUE(hasHeard(letter(ann, me, "coin 30", "STRING_8096", BWLocalizedString("CITY_NAME_2991"), "30")));
    // A robbery brings coins and leaves the island with its holder; taking it is what
    // _BattleOccupy does.
    EXPECT_EQ(island(7).occupier.roleID, ann);
}

TEST_F(AtTheIslands, TwoMinutesAreAllThatOneHasForIt) {
    sail(2, mighty);
    attack(7, _BattleGrab);
    // The limit itself still belongs to the battle: after 120 updates of one second it is active,
    // and the 121st ends it.
    for (int32_t second = 0; second < 120; ++second) GameController::singleton()->updateBattlefield(1);
    EXPECT_TRUE(battle->active);
    GameController::singleton()->updateBattlefield(1);
    EXPECT_EQ(battle->over, _OverTimeUp);
    EXPECT_EQ(screen.closed, 1);
}

TEST_F(AtTheIslands, APatrolTeachesWhatItsShipsAreWorth) {
    sail(2, mighty);
    const Adjutant* officer = hire(10);
    auto* patrol = dynamic_cast<MineNpcShip*>(PirateShipMgr::singleton()->currentPirateAtIndex(2));
    ASSERT_TRUE(patrol);
    // The ships are given before InitScene, which finds the patrol by the same index 2.
    patrol->occupier = {.roleID = ann, .ships = {{sloop, 0, {.durable = 60}}, {sloop, 0, {.durable = 40}}}};
    ASSERT_TRUE(battle->InitScene(2, patrol->position, _BattlePatrol));
    fight();
    EXPECT_EQ(battle->over, _OverWon);
    // (60 + 40) * 1.5 = 150. The experience follows the hulls given above, while the fame below
    // depends on the type of the ships alone.
    EXPECT_EQ(officer->getCurExp(), 150);
    EXPECT_EQ(player()->getPrestige(), 2 * ShipBase::GetShipBase(sloop)->getReputation());
}

} // namespace
