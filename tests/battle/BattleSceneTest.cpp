/*
 * Plays whole turns of a battle on open water and checks how it is set up, who leads, who leaves
 * and how it ends. begin puts both fleets on the field, anchors the enemies and takes the weapons
 * from everybody, so that nothing happens but what a case brings about. runTurn then plays a turn,
 * and the screen keeps the notices, rounds and closings to be checked. Cases that call InitScene
 * themselves have to disarm the new ships again.
 */
#include "battle/BattleScene.h"

#include "controller/GameController.h"
#include "model/TreasureMgr.h"
#include "tests/battle/BattleTest.h"
#include "tests/world/SeaTest.h"

namespace {

// In a sea without land, where everybody stays in place unless he is told to sail.
struct BattleSceneTest : BattleOn<SeaTest> {
    static constexpr engine::Point centre{1000, 1000};

    BattleSceneTest() { load(1, openWater(150, 150)); }

    void begin(int32_t ownShips, int32_t enemies, _BattleCreateType kind = _BattlePirate) const {
        sail(ownShips, mighty);
        ASSERT_TRUE(battle->InitScene(sloop, centre, ship()->position + engine::Point{0, 100}, enemies, kind));
        // The flags are replaced, not added to, so an enemy loses whatever orders InitScene gave
        // him. This has to come after InitScene.
        for (int32_t i = 0; i < enemies; ++i) enemy(i).flags = _Anchored;
        disarm();
    }
    void disarm() const {
        for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
            for (BattleShip* each : battle->side(camp).live()) {
                // Below the least range ships board each other; at 0 nobody is near enough for
                // that, and without guns nobody fires.
                each->rangeMin = 0;
                each->sideGuns = each->bowGuns = false;
            }
        }
    }
};

TEST_F(BattleSceneTest, TheSidesFaceEachOther) {
    sail(3, mighty);
    for (int32_t heading = 0; heading < 8; ++heading) {
        // The enemy is met 100 away in the direction of the heading, and the sides must be laid
        // out along that line.
        const engine::Point enemyAt = ship()->position + BWOffsetByDirection2(heading) * 100;
        ASSERT_TRUE(battle->InitScene(sloop, centre, enemyAt, 3, _BattlePirate));
        for (int32_t slot = 0; slot < 3; ++slot) {
            const BattleShip &mine = own(slot), &theirs = enemy(slot);
            EXPECT_EQ(mine.direction, heading);
            // Half a turn is four of the eight directions, so against heading 6 the enemy looks to
            // 2.
            EXPECT_EQ(theirs.direction, (heading + 4) % 8);
            const engine::Point ahead = BWOffsetByDirection2(heading), way = theirs.position - mine.position;
            // A positive product means that the enemy lies before the bow and not behind the
            // stern.
            EXPECT_GT(ahead.x * way.x + ahead.y * way.y, 0) << "heading " << heading << ", slot " << slot;
            EXPECT_TRUE(battle->area.contains(mine.position) && battle->area.contains(theirs.position));
        }
    }
}

TEST_F(BattleSceneTest, NobodyFightsWithoutAFleet) {
    EXPECT_FALSE(battle->InitScene(sloop, centre, {}, 1, _BattlePirate));
    // The cast chooses among the forms of InitScene, as a bare nullptr would not name the type.
    EXPECT_FALSE(battle->InitScene(static_cast<const FriendShip*>(nullptr)));
    EXPECT_FALSE(battle->active);
}

TEST_F(BattleSceneTest, AShipWithoutACrewIsNoFlagshipForLong) {
    sail(2, mighty);
    fleet().getFlagship()->setMaxAttrib({.durable = 100}); // she has no bunks
    ASSERT_TRUE(battle->InitScene(sloop, centre, {}, 1, _BattlePirate));
    disarm();
    // With the other attributes at zero she can't carry a crew and is not put on the field, yet
    // she is still the flagship until the first turn has run.
    EXPECT_FALSE(own(0).isPlaced());
    runTurn();
    ASSERT_TRUE(screen.heard(_BattleInfo::flagshipSunk));
    EXPECT_EQ(screen.find(_BattleInfo::flagshipSunk)->value, 1);
    EXPECT_TRUE(own(1).isFlagship());
}

TEST_F(BattleSceneTest, ANewFlagshipLeadsFromTheNextTurn) {
    begin(3, 3);
    // Without a crew but with a whole hull she counts as taken, so the notice is flagshipLost and
    // not flagshipSunk.
    own(0).sailors = 0;
    own(0).SetDead();
    enemy(0).SetDead();
    // Death alone doesn't pass on the lead; the turn does. Afterwards the player is led from slot
    // 1, the enemy from slot 2.
    EXPECT_EQ(battle->side(_CampPlayer).flagship, &own(0));
    runTurn();
    EXPECT_EQ(screen.rounds, 1);
    ASSERT_TRUE(screen.heard(_BattleInfo::flagshipLost)) << "her hull is whole";
    EXPECT_EQ(screen.find(_BattleInfo::flagshipLost)->value, 1);
    EXPECT_EQ(battle->side(_CampPlayer).flagship, &own(1));
    EXPECT_EQ(battle->side(_CampEnemy).flagship, &enemy(2));
}

TEST_F(BattleSceneTest, WhoSailsOffTheFieldIsGone) {
    const struct {
        const char* who;
        _CampType camp;
        int32_t slot, enemies;
        _BattleCreateType kind;
        _BattleOverType over;
    } cases[] = {
        {"the flagship", _CampPlayer, 0, 2, _BattlePirate, _OverFled},
        {"another ship", _CampPlayer, 1, 2, _BattlePirate, _OverNotYet},
        {"a pirate", _CampEnemy, 0, 2, _BattlePirate, _OverNotYet},
        {"the last pirate", _CampEnemy, 0, 1, _BattlePirate, _OverWon},
        {"a boss", _CampEnemy, 0, 1, _BattleBoss, _OverDrawn},
    };
    sail(2, mighty);
    for (const auto& c : cases) {
        ASSERT_TRUE(battle->InitScene(sloop, centre, {}, c.enemies, c.kind));
        disarm();
        for (int32_t i = 0; i < c.enemies; ++i) enemy(i).flags = _Anchored;
        BattleShip& ship = *battle->GetBattleShip(c.camp, c.slot);
        // Comes after the loop that anchors the enemies, which would hold her again. She is 5 from
        // the left edge and heads for it, so one turn is enough to cross it.
        ship.flags = _SailsInLine;
        ship.position = {battle->area.x + 5, battle->area.y + 100};
        ship.direction = _DirectionLeft;
        runTurn();
        EXPECT_EQ(ship.state, BattleShip::escaped) << c.who;
        EXPECT_EQ(battle->over, c.over) << c.who;
    }
}

TEST_F(BattleSceneTest, NobodyFightsForMoreThanAHundredTurns) {
    begin(1, 1);
    // After 99 turns the battle is still on, and the hundredth ends it as drawn. That last one
    // closes the battle and is not counted as a round, hence 99 rounds.
    for (int32_t turn = 0; turn < 99; ++turn) runTurn();
    EXPECT_TRUE(battle->active);
    runTurn();
    EXPECT_EQ(battle->over, _OverDrawn);
    EXPECT_EQ(screen.closed, 1);
    EXPECT_EQ(screen.rounds, 99);

    begin(1, 1);
    // The next turn is the hundredth again, but now the enemy has nobody left, and the victory
    // goes before the draw.
    battle->turns = 99;
    enemy(0).SetDead();
    runTurn();
    EXPECT_EQ(battle->over, _OverWon) << "in the last turn";
}

TEST_F(BattleSceneTest, TreasuresHelpAShipInNeed) {
    begin(2, 1);
    TreasureMgr* treasures = TreasureMgr::singleton();
    uint32_t healing = 0;
    // Takes the first treasure of fight type 3, wherever it stands in the list, and stops there.
    for (int32_t i = 0; i < treasures->numOfTreasures() && !healing; ++i) {
        const Treasure* each = treasures->getTreasureAtIndex(i);
        if (each->getFightType() == 3) healing = each->getID();
    }
    ASSERT_TRUE(treasures->addTreasureWithID(healing, 1));
    own(1).hull = 30'000;
    // No time passes; the call merely lets the treasures look at the fleet. At 30'000 the ship is
    // left alone, at 20'000 she is helped, and the one treasure is used up.
    GameController::singleton()->updateBattlefield(0);
    EXPECT_EQ(own(1).hull, 30'000);
    own(1).hull = 20'000;
    GameController::singleton()->updateBattlefield(0);
    EXPECT_GT(own(1).hull, 20'000);
    EXPECT_EQ(treasures->GetMyTreasureCount(), 0);
    treasures->clearAllTreasure();
}

TEST_F(BattleSceneTest, ACourseIsMarkedUntilTheEndOfTheMap) {
    std::vector<std::string> sea = openWater(40, 40);
    // Rows are written from the top and the map counts from the bottom, so this is row 10. With
    // squares of 16 the island covers 160 to 176 both ways, right on the course at y 168.
    sea[39 - 10][10] = '#';
    load(2, sea);
    const auto marks = battle->CaculateMovePath({8, 168}, {248, 168}, {104, 168});
    // A mark stands every 16 of the 240 from 8 to 248, which makes 15, the last on the goal. The
    // ship gets as far as 104, a way of 96, so the sixth mark is still in reach and the seventh
    // isn't.
    ASSERT_EQ(marks.size(), 15u);
    for (size_t i = 0; i < marks.size(); ++i) {
        const float way = 16 * float(i + 1);
        EXPECT_NEAR(marks[i].point.x, 8 + way, 0.01);
        // Mark 9 at 152 is free, mark 10 at 168 lies on the island, and those after it stay
        // blocked.
        EXPECT_EQ(marks[i].beyondReach, way > 96) << way;
        // Behind the island nobody gets.
        EXPECT_EQ(marks[i].blocked, marks[i].point.x >= 160) << way;
    }
    // A goal beyond the map's edge gives no marks, nor does the place where she already is.
    EXPECT_TRUE(battle->CaculateMovePath({8, 168}, {-48, 168}, {-48, 168}).empty());
    EXPECT_TRUE(battle->CaculateMovePath({8, 168}, {8, 168}, {8, 168}).empty());
}

} // namespace
