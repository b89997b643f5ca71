#include "tests/battle/ShipsTest.h"

namespace {

TEST_F(ShipsTest, FireWhereTheirGunsPoint) {
    BattleShip& ship = place(_CampPlayer, merchant, {1000, 1000});
    ship.rangeMin = 50;
    ship.attributes.range = 200;
    ship.angle = 30;
    const struct {
        bool sideGuns, bowGuns;
        engine::Point way;
        bool reaches;
    } cases[] = {
        {true, false, {100, 0}, true},                                    // abeam
        {true, false, {-100, 0}, true},  {true, false, {100, 50}, true},  // 27 degrees before the beam
        {true, false, {100, 60}, false},                                  // 31
        {true, false, {0, 100}, false},                                   // ahead
        {false, true, {0, 100}, true},   {false, true, {0, -100}, false}, // astern
        {false, true, {100, 0}, false},  {true, true, {0, 100}, true},    {true, true, {100, 0}, true},
        {true, true, {100, 100}, false}, {false, true, {0, 50}, true},   // near enough to board is nearer than this
        {false, true, {0, 49}, false},   {false, true, {0, 200}, false}, // out of range
        {false, false, {0, 100}, false},
    };
    for (const auto& c : cases) {
        ship.sideGuns = c.sideGuns;
        ship.bowGuns = c.bowGuns;
        EXPECT_EQ(ship.JudgeFarAttack(ship.position + c.way), c.reaches)
            << c.sideGuns << c.bowGuns << " at " << c.way.x << ", " << c.way.y;
    }
    // Rounding must not hide what lies dead ahead.
    ship.bowGuns = true;
    for (int32_t heading = 0; heading < 8; ++heading) {
        ship.direction = _Direction(heading);
        for (const float way : {60.f, 77.7f, 133.3f}) {
            EXPECT_TRUE(ship.JudgeFarAttack(ship.position + BWOffsetByDirection2(heading) * way)) << heading;
        }
    }
}

TEST_F(ShipsTest, FireUntilOneSinks) {
    BattleShip& ship = place(_CampPlayer, fighter, {1000, 1000});
    BattleShip& foe = place(_CampEnemy, fighter, {1150, 1000});
    place(_CampEnemy, fighter, {1900, 1900});
    fight(60);
    EXPECT_NE(ship.isAlive(), foe.isAlive());
    int64_t damage = 0;
    for (const _AttackEffect& attack : attacks) damage += attack.targetCamp == _CampEnemy ? attack.value : 0;
    EXPECT_GT(damage, 100);
    EXPECT_EQ(battle->side(_CampEnemy).damage, damage);
}

} // namespace
