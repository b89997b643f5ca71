/*
 * Tests how ships choose their targets and courses when the computer commands them. A test places
 * ships at chosen points, asks pirateAttackAI(), RunAwayAI() or the scene's EnemyShipAI() for
 * orders, and lets fight() carry them out. It then checks the orders themselves or what became of
 * the ships. The longer tests ask for new orders before each fight().
 */
#include "controller/BattleCommands.h"
#include "model/ShipBase.h"
#include "tests/battle/ShipsTest.h"

namespace {

struct CaptainTest : ShipsTest {
    // Who doesn't fire back.
    BattleShip& target(_CampType camp, engine::Point where) const {
        BattleShip& ship = place(camp, fighter, where);
        ship.sideGuns = ship.bowGuns = false;
        ship.rangeMin = 0;
        return ship;
    }
};

TEST_F(CaptainTest, OfEveryShipFindsAFoeWhoLiesStillAndHurtsHer) {
    for (const auto& [id, type] : ShipBase::ShipBasePool()) {
        // Some rows are only other sails.
        if (type.getAttributes().attack == 0) continue;
        for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
            clear();
            BattleShip& ship = place(camp, id, {400, 400});
            const BattleShip& foe = target(ship.otherCamp(), {1000, 700});
            // She gets up to 12 rounds of orders, and the first harm to hull or crew ends them.
            // The foe lies about 670 away, 600 across and 300 up.
            for (int32_t turn = 0; turn < 12 && foe.hull == foe.maxHull && foe.sailors == foe.maxSailors; ++turn) {
                ship.pirateAttackAI();
                fight(5);
            }
            EXPECT_TRUE(foe.hull < foe.maxHull || foe.sailors < foe.maxSailors) << type.getName() << " of " << camp;
        }
    }
}

TEST_F(CaptainTest, ChoosesTheNearestAndOfTwoAboutAsNearTheWeaker) {
    BattleShip& ship = place(_CampEnemy, fighter, {1000, 1000});
    BattleShip& strong = target(_CampPlayer, {1000, 600});
    // She is 409 away and strong is 400, near enough to count as equal, so her lower hull decides.
    BattleShip& weak = target(_CampPlayer, {1409, 1000});
    weak.hull = 300;
    ship.pirateAttackAI();
    EXPECT_EQ(ship.target, &weak);
    // He stays with her, until she is lost.
    strong.position = {1000, 900};
    // strong is now only 100 away, a quarter of her former distance, and still doesn't draw him
    // off.
    ship.pirateAttackAI();
    EXPECT_EQ(ship.target, &weak);
    weak.SetDead();
    ship.pirateAttackAI();
    EXPECT_EQ(ship.target, &strong);
    strong.SetDead();
    ship.pirateAttackAI();
    EXPECT_EQ(ship.target, nullptr);
}

TEST_F(CaptainTest, OfAMerchantLaysHerAlongside) {
    BattleShip& ship = place(_CampEnemy, merchant, {1000, 1000});
    BattleShip& foe = target(_CampPlayer, {1030, 1000});
    // The whole answer is compared here, so no other wish may be mixed in. Further down only the
    // repair bit is tested, and others may come with it.
    EXPECT_EQ(ship.pirateAttackAI(), _WishBoarding | _WishDefence);
    EXPECT_EQ(ship.getOPdestPos(), ship.position);
    ship.hull = 10;
    foe.CaculateCommand({1030, 1500}, _DirectionUp);
    EXPECT_TRUE(ship.pirateAttackAI() & _WishRepair);
    EXPECT_TRUE(ship.command.move);
}

TEST_F(CaptainTest, OfAnAnchoredShipTurnsHerGuns) {
    for (const uint32_t type : {merchant, explorer, fighter, ferry}) {
        clear();
        BattleShip& ship = place(_CampEnemy, type, {1000, 1000});
        ship.flags = _Anchored;
        const BattleShip& foe = target(_CampPlayer, {1100, 900});
        // The foe lies 100 away on both axes. The anchored ship has to hit her by turning on the
        // spot, and her position is compared exactly afterwards.
        for (int32_t turn = 0; turn < 9 && foe.hull == foe.maxHull; ++turn) {
            ship.pirateAttackAI();
            fight(5);
        }
        EXPECT_EQ(ship.position, (engine::Point{1000, 1000})) << type;
        EXPECT_LT(foe.hull, foe.maxHull) << type;
    }
}

TEST_F(CaptainTest, FleesOverTheNearestEdge) {
    BattleShip& ship = place(_CampPlayer, fighter, {1000, 1900}, _DirectionLeft);
    target(_CampEnemy, {1000, 1000});
    ship.RunAwayAI();
    // The order itself turns her from left to up, before fight() has let any time pass.
    EXPECT_EQ(ship.direction, _DirectionUp);
    fight(5);
    EXPECT_EQ(ship.state, BattleShip::escaped);
}

// --- The enemy's side as a whole ---

TEST_F(CaptainTest, OfABossKeepsHimOnTheField) {
    battle->kind = _BattleBoss;
    BattleShip& boss = place(_CampEnemy, 434111, {30, 30});
    for (const float x : {200.f, 300.f}) target(_CampPlayer, {x, 100});
    for (int32_t turn = 0; turn < 30; ++turn) {
        battle->EnemyShipAI();
        // Checked before fight(), so that the order itself must stay within the area, not just the
        // voyage that follows.
        EXPECT_TRUE(battle->area.contains(boss.getOPdestPos()));
        fight(5);
    }
    EXPECT_GT(battle->side(_CampPlayer).damage, 200);
    // Nobody is left to attack.
    for (BattleShip* foe : battle->side(_CampPlayer).live()) foe->SetDead();
    // No expectation follows: the call has only to return when no target is left.
    battle->EnemyShipAI();
}

TEST_F(CaptainTest, SailsAsHisFlagsSay) {
    target(_CampPlayer, {1000, 1100});
    BattleShip& precious = target(_CampPlayer, {1700, 1000});
    precious.flags = _Protected;
    BattleShip& runner = place(_CampEnemy, fighter, {1000, 1000}, _DirectionLeft);
    runner.flags = _SailsInLine;
    BattleShip& hunter = place(_CampEnemy, fighter, {1000, 900}, _DirectionLeft);
    hunter.flags = _HuntsProtected;
    battle->EnemyShipAI();
    fight(4);
    // runner holds her first heading although a foe lies 100 away. hunter starts on the same
    // heading, but passes over the nearer foe and turns round for precious at 1700.
    EXPECT_NEAR(runner.position.x, 1000 - 4 * runner.getSpeed(), 3);
    EXPECT_GT(hunter.position.x, 1100);
}

TEST_F(CaptainTest, UsesTheSkillsThatHisShipsNeed) {
    target(_CampPlayer, {1000, 1100});
    BattleShip& ship = place(_CampEnemy, fighter, {1000, 300});
    for (const auto& [repair, hull] : {std::pair{skills::repair, 260}, {skills::greatRepair, 320}}) {
        // Both rounds begin with the same hull and crew, so the gains can be compared: 60 from
        // repair, 120 from greatRepair, and 13 sailors from enlist each time.
        ship.hull = 200;
        ship.sailors = 20;
        SkillTotalMgr::singleton()->updateNpcSkills(std::vector<int32_t>{repair, skills::enlist, skills::sweep},
                                                    100);
        battle->EnemyShipAI();
        EXPECT_EQ(ship.hull, hull) << "skill " << repair;
        EXPECT_EQ(ship.sailors, 33);
    }
    EXPECT_TRUE(battleDesk().adjutantSkillCanUse(_CampEnemy, skills::sweep)) << "nobody is in range";
}

} // namespace
