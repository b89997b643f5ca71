/*
 * Starts a boss battle between two ships of the captain and two enemies, and reads it back through
 * the battle desk as the structs that a screen shows. The tests change the battle's own ships and
 * gains, then check that the desk's answers follow and that a wrong index gives an empty ship.
 */
#include "controller/BattleCommands.h"

#include "tests/battle/BattleTest.h"
#include "tests/model/GameTest.h"

namespace {

// The late admiral and his second wait for a captain with two ships.
struct BattleCommandsTest : BattleOn<GameTest> {
    static constexpr uint32_t admiral = 434033, shownAdmiral = 334025;

    BattleCommandsTest() {
        sail(2, mighty);
        EXPECT_TRUE(battle->InitScene(admiral, {6300, 2800}, {6400, 2800}, 1, _BattleBoss));
    }
};

TEST_F(BattleCommandsTest, ShowsTheShipsAsTheyAre) {
    EXPECT_TRUE(battleDesk().isInBattle());
    EXPECT_EQ(battleDesk().GetBattleCreateType(), _BattleBoss);
    EXPECT_TRUE(battleDesk().getGameBattlefieldRange().area.contains(enemy(0).position));

    const _GameFightShip boss = battleDesk().GetFlagShip(_CampEnemy);
    EXPECT_EQ(boss.id, shownAdmiral);
    EXPECT_EQ(boss.name, enemy(0).name);
    EXPECT_EQ(boss.durable, boss.durableMax);
    // Beyond either end of a side the desk answers with a ship whose id is 0, so callers must
    // check the id.
    EXPECT_EQ(battleDesk().GameFightShipInEnemyAtIndex(1).id, 0u);
    EXPECT_EQ(battleDesk().GameFightShipInPlayerAtIndex(2).id, 0u);
    EXPECT_EQ(battleDesk().GameFightShipInPlayerAtIndex(-1).id, 0u);

    own(1).hull = 7;
    own(1).flags |= _TakesNoOrders;
    const _GameFightShip ship = battleDesk().GameFightShipInPlayerAtIndex(1);
    EXPECT_EQ(ship.id, galleon);
    EXPECT_EQ(ship.durable, 7);
    EXPECT_EQ(ship.durableMax, mighty.durable);
    EXPECT_EQ(ship.reach, mighty.speed * 9 / 2);
    EXPECT_FALSE(ship.takesOrders);
}

TEST_F(BattleCommandsTest, TheResultShowsFiveThingsTheRarestFirst) {
    using enum NPCDrop::Kind;
    // The treasure and the prop come first, then the goods in the order of their gain: 4, 5, 1, 3,
    // 6. Part 2 would be the sixth and is left out. A loss, such as -4 of goods 1, is shown too.
    battle->gains = {{goods, 1, -4}, {part, 2, 1}, {goods, 3, 1}, {treasure, 4, 1}, {prop, 5, 1}, {goods, 6, 1}};
    std::vector<uint32_t> shown;
    for (const NPCDrop& drop : battleDesk().SetBattleReshult().drops) shown.push_back(drop.id);
    EXPECT_EQ(shown, (std::vector<uint32_t>{4, 5, 1, 3, 6}));
}

} // namespace
