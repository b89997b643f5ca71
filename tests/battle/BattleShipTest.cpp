/*
 * Lets single ships sail, fire, burn and board for given seconds, and checks where they end up and
 * what was recorded. place puts a ship on the field, fight lets the time run, and attacks and
 * notices collect what happened meanwhile. A shot leaves an entry when it is fired and another
 * when it hits, which is why the order and number of entries matter. Battle, skills and player are
 * shared, so cases that run in a loop clear the field first and end their skills afterwards.
 */
#include "controller/BattleCommands.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/battle/ShipsTest.h"

namespace {

// --- Sailing ---

TEST_F(ShipsTest, SailAsOrdered) {
    BattleShip& ship = place(_CampPlayer, fighter, {1000, 1000});
    EXPECT_EQ(ship.getOPdestPos(), ship.position) << "without orders she stays";
    // An order has a goal and the heading to take there. On the way she looks where she sails,
    // here down, and turns left once she has arrived.
    ship.CaculateCommand({1000, 900}, _DirectionLeft);
    EXPECT_EQ(ship.direction, _DirectionDown);
    fight(1);
    EXPECT_NEAR(ship.position.y, 1000 - ship.getSpeed(), 2);
    fight(4);
    EXPECT_NEAR(ship.position.y, 900, 2);
    EXPECT_EQ(ship.direction, _DirectionLeft);

    // A goal where she already lies is an order to turn: it is carried out at once and leaves no
    // way to sail.
    ship.CaculateCommand(ship.position, _DirectionRight);
    EXPECT_EQ(ship.direction, _DirectionRight);
    EXPECT_FALSE(ship.command.move);

    // An anchored ship may be given a course but doesn't follow it, so she is still at 900.
    ship.flags = _Anchored;
    ship.CaculateCommand({1000, 1000}, _DirectionLeft);
    fight(1);
    EXPECT_NEAR(ship.position.y, 900, 2);
}

TEST_F(ShipsTest, StopBeforeLand) {
    // Squares are 16 wide and the last row is the lowest, so the land begins at y 48, straight
    // above the ship at x 56. She stops at its edge and still takes the heading she was told.
    load(2, {"......", "......", "..###.", "......", "......", "......"});
    BattleShip& ship = place(_CampPlayer, fighter, {56, 20});
    ship.CaculateCommand({56, 90}, _DirectionLeft);
    fight(2);
    EXPECT_NEAR(ship.position.y, 48, 2);
    EXPECT_EQ(ship.direction, _DirectionLeft);
}

TEST_F(ShipsTest, FleeOverTheEdge) {
    const struct {
        _BattleCreateType kind;
        _CampType camp;
        int32_t slot;
        BattleShip::State state;
        _BattleOverType over;
    } cases[] = {
        {_BattlePirate, _CampPlayer, 0, BattleShip::escaped, _OverFled},
        {_BattlePirate, _CampPlayer, 1, BattleShip::escaped, _OverNotYet},
        {_BattlePirate, _CampEnemy, 0, BattleShip::escaped, _OverNotYet},
        {_BattleBoss, _CampEnemy, 0, BattleShip::escaped, _OverDrawn},
        {_BattleWorldBoss, _CampPlayer, 0, BattleShip::alive, _OverNotYet},
    };
    for (const auto& c : cases) {
        clear();
        battle->kind = c.kind;
        for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
            // The player's ships start near the upper edge and the enemies far from it, so that
            // nobody but the ship of the case sails out.
            for (const float x : {900.f, 1100.f}) place(camp, fighter, {x, camp == _CampPlayer ? 1950.f : 1000.f});
        }
        BattleShip& ship = *battle->GetBattleShip(c.camp, c.slot);
        ship.position = {ship.position.x, 1950};
        // The goal lies beyond the field. Against a world boss the player's ship doesn't get away;
        // otherwise the flagship or a boss ends the battle by leaving, and other ships don't.
        ship.CaculateCommand({ship.position.x, 2100}, _DirectionUp);
        fight(2);
        EXPECT_EQ(ship.state, c.state) << "battle " << c.kind << ", ship " << c.camp << c.slot;
        EXPECT_EQ(battle->over, c.over) << "battle " << c.kind << ", ship " << c.camp << c.slot;
    }
}

// --- Guns ---

TEST_F(ShipsTest, FireWhereTheirGunsPoint) {
    BattleShip& ship = place(_CampPlayer, merchant, {1000, 1000});
    // The least range still counts and the greatest doesn't: 50 reaches, 49 and 200 don't. The
    // angle is measured to either side of the guns' line, so {100, 100}, 45 degrees from bow and
    // beam alike, is missed by both.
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
        {true, true, {100, 100}, false}, {false, true, {0, 50}, true},   // nearer than this she boards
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
        // The side guns are still off from the last case, so the bow guns answer alone. The
        // distances lie between 50 and 200, and nothing but the angle can spoil the shot.
        for (const float way : {60.f, 77.7f, 133.3f}) {
            EXPECT_TRUE(ship.JudgeFarAttack(ship.position + BWOffsetByDirection2(heading) * way)) << heading;
        }
    }
}

TEST_F(ShipsTest, FireShellsThatNeedTheirTime) {
    const BattleShip& gunner = place(_CampEnemy, fighter, {1000, 1000});
    BattleShip& foe = place(_CampPlayer, fighter, {1200, 1000});
    // She must not fire back, or her shots would be among the entries counted below.
    foe.sideGuns = false;
    // Just past the first interval the volley is out and the shell is still in the air: one entry.
    // A little later the hit makes it two.
    fight(gunner.secondsPerAttack + 0.05f);
    EXPECT_EQ(count(_AttackEffect::volley), 1);
    EXPECT_EQ(attacks.size(), 1u);
    fight(0.2f);
    EXPECT_EQ(attacks.size(), 2u);

    // Whoever is out of range when it lands is not hit.
    fight(gunner.secondsPerAttack - 0.15f);
    EXPECT_EQ(count(_AttackEffect::volley), 2);
    foe.position.x = 1800;
    // The second volley has left its entry and no hit follows it, so the number goes from 2 to 3.
    fight(1);
    EXPECT_EQ(attacks.size(), 3u);

    // The last ones land when the turn ends.
    foe.position.x = 1200;
    // The times add up to three intervals and 0.2 seconds, so the third volley is out. Ending the
    // turn lands it at once: three volleys and two hits make 5.
    fight(gunner.secondsPerAttack - 0.9f);
    battle->GetBattleShip(_CampEnemy, 0)->clearDataTurnOver();
    EXPECT_EQ(count(_AttackEffect::volley), 3);
    EXPECT_EQ(attacks.size(), 5u);
}

TEST_F(ShipsTest, FightUntilOneSinks) {
    BattleShip& ship = place(_CampPlayer, fighter, {1000, 1000});
    BattleShip& foe = place(_CampEnemy, fighter, {1150, 1000});
    // Lies too far off to take part, and leaves the enemy a ship when the nearer one sinks.
    place(_CampEnemy, fighter, {1900, 1900});
    fight(60);
    // Two unequal answers: one of the two is sunk, and not both.
    EXPECT_NE(ship.isAlive(), foe.isAlive());
    int64_t damage = 0;
    for (const _AttackEffect& attack : attacks) damage += attack.targetCamp == _CampEnemy ? attack.value : 0;
    EXPECT_GT(damage, 100);
    // What the entries say and what the side has added up must agree, as they are kept separately.
    EXPECT_EQ(battle->side(_CampEnemy).damage, damage);
}

// Gives 0 for a skill that had no part in the hit, so that the comparisons in the table fail for
// it and nothing is looked up in vain.
double changeBy(const _AttackEffect& attack, int32_t skill) {
    const auto change = attack.skills.find(skill);
    return change == attack.skills.end() ? 0 : change->second;
}

// --- Skills: what the enemy's flagship does to the player's, and what the skill has changed ---

TEST_F(ShipsTest, AreHelpedByTheSkillsOfTheirSide) {
    const struct {
        int32_t skill;
        // Skills of attack belong to the gunner, who is the enemy, and those of defence to the
        // player's ship that is hit. The other side gets 0 in place of a skill.
        bool ofGunner;
        // What shows that it works.
        std::function<bool(const _AttackEffect&)> shows;
    } cases[] = {
        {skills::attack, true, [](const auto& hit) { return changeBy(hit, skills::attack) > 10; }},
        {skills::greatDefence, false, [](const auto& hit) { return changeBy(hit, skills::greatDefence) > 10; }},
        {skills::dodge, false, [](const auto& hit) { return changeBy(hit, skills::dodge) < -0.05; }},
        {skills::greatAim, true, [](const auto& hit) { return hit.kind == _AttackEffect::criticalHit; }},
        {skills::shield, false, [](const auto& hit) { return changeBy(hit, skills::shield) == 80; }},
        {skills::escorts, false, [](const auto& hit) { return hit.kind == _AttackEffect::miss && hit.value == 0; }},
        {skills::sweep, true, [](const auto& hit) { return hit.skills.contains(skills::sweep) && hit.value == 4; }},
    };
    for (const auto& c : cases) {
        clear();
        attacks.clear();
        const BattleShip& gunner = place(_CampEnemy, fighter, {1000, 1000});
        place(_CampPlayer, fighter, {1060, 1000}).sideGuns = false;
        command(c.ofGunner ? 0 : c.skill, 100);
        SkillTotalMgr::singleton()->updateNpcSkills(std::vector{c.ofGunner ? c.skill : 0}, 100);
        // Setting a skill doesn't start it; it has to be used before the gunner's first shot.
        if (c.ofGunner) EXPECT_TRUE(battleDesk().npcUseMiliSkill(c.skill));
        else battleDesk().playerUseMiliSkill(0);
        fight(gunner.secondsPerAttack + 0.2f);
        // The first entry is the volley, so there must be a second for the last one to be the hit
        // that the case looks at.
        ASSERT_GT(attacks.size(), 1u) << c.skill;
        EXPECT_TRUE(c.shows(attacks.back()))
            << c.skill << ": " << attacks.back().kind << ", " << attacks.back().value;
        // Ends the skill, which would otherwise reach into the next case.
        SkillTotalMgr::singleton()->onBattleFinish();
    }
}

TEST_F(ShipsTest, BurnAndStayWhereEmbersHoldThem) {
    place(_CampPlayer, fighter, {1000, 1000});
    BattleShip& foe = place(_CampEnemy, fighter, {1500, 1500});
    BattleShip& sunk = place(_CampEnemy, fighter, {1500, 1800});
    command(skills::embers, 100);
    battleDesk().playerUseMiliSkill(0);
    EXPECT_TRUE(foe.HasBuff(skills::embers));

    // Given while she is held. The order is kept, not dropped: after the round has passed she
    // sails to 1600 with no new one.
    foe.CaculateCommand({1500, 1600}, _DirectionUp);
    sunk.SetDead();
    // Holds two full seconds and a little more, so the embers bite twice: two sailors are gone,
    // and the hull is at 480.
    fight(2.2f);
    EXPECT_EQ(foe.position, (engine::Point{1500, 1500}));
    // A share of hull and crew goes each second.
    EXPECT_EQ(foe.hull, 480);
    EXPECT_EQ(foe.sailors, foe.maxSailors - 2);
    EXPECT_EQ(count(_AttackEffect::burning), 4);

    // The passing of the round frees the ship afloat but not the sunk one. From here on the hull
    // has to stay at 480, as nothing burns any more.
    SkillTotalMgr::singleton()->onOneRoundPassed();
    EXPECT_FALSE(foe.HasBuff(skills::embers));
    EXPECT_TRUE(sunk.HasBuff(skills::embers)) << "the screen clears up behind her";
    fight(2.2f);
    EXPECT_GT(foe.position.y, 1580);
    EXPECT_EQ(foe.hull, 480);
}

TEST_F(ShipsTest, AreFiredAtByTheGhostBesideThem) {
    // Far away lies a flagship that has only bow guns.
    const BattleShip& flagship = place(_CampEnemy, explorer, {100, 100});
    place(_CampPlayer, fighter, {1500, 1500});
    // The cast turns the skill's name into a plain number, so that the vector gets the element
    // type which updateNpcSkills takes.
    SkillTotalMgr::singleton()->updateNpcSkills(std::vector{int32_t{skills::ghost}}, 300);
    battleDesk().npcUseMiliSkill(skills::ghost);
    EXPECT_EQ(battle->side(_CampEnemy).ghostHeading, _DirectionRight);
    fight(flagship.secondsPerAttack + 0.2f);
    // The flagship is far out of range, so the damage on the player's side can come from the ghost
    // alone and must equal its one hit.
    EXPECT_EQ(count(_AttackEffect::ghostVolley), 1);
    EXPECT_EQ(count(_AttackEffect::ghostHit), 1);
    EXPECT_EQ(battle->side(_CampPlayer).damage, attacks.back().value);
}

// --- Boarding ---

TEST_F(ShipsTest, AreTakenWhenNobodyIsLeftOnThem) {
    BattleShip& ship = place(_CampPlayer, merchant, {1000, 1000});
    BattleShip& foe = place(_CampEnemy, fighter, {1000, 1020});
    ship.sailors = 0;
    fight(10);
    EXPECT_TRUE(attacks.empty()) << "an empty ship boards nobody, and there is nobody to fight";

    // Ten sailors are enough to be fought and too few to win. She then counts as sunk though her
    // hull is left, because nobody is aboard.
    ship.sailors = 10;
    fight(20);
    EXPECT_EQ(ship.state, BattleShip::sunk);
    EXPECT_GT(ship.hull, 0);
    EXPECT_GT(foe.sailors, 50);

    clear();
    battle->kind = _BattleWorldBoss;
    place(_CampPlayer, fighter, {1000, 1000});
    BattleShip& boss = place(_CampEnemy, 534901, {1000, 1020});
    fight(5);
    EXPECT_GT(battle->side(_CampEnemy).damage, 0);
    // Boarding a world boss adds to the damage of the side but takes none of his crew.
    EXPECT_EQ(boss.sailors, boss.maxSailors);
}

// --- Parts ---

TEST_F(ShipsTest, LosePartsThatAreWorn) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(fighter));
    Ship* owned = player()->getShipAtIndex(0);
    constexpr uint32_t longNines = 1001;
    for (int32_t slot = 0; slot < owned->numOfPartSlots(); ++slot) {
        player()->addPart(std::make_unique<Part>(longNines));
        // The player had no parts before, so the part just added has the same index as the slot it
        // goes into.
        player()->getPartAtIndex(slot)->equipOnShip(owned, slot);
        // Worn down to the last point, so that the first wear breaks it.
        player()->getPartAtIndex(slot)->setCurDurable(1);
    }
    // Comes after the parts are fitted, as the ship in battle takes her attributes from the owned
    // one, parts included.
    ASSERT_TRUE(battle->GetBattleShip(_CampPlayer, 0)->InitBatShip(*owned));
    BattleShip& ship = *battle->GetBattleShip(_CampPlayer, 0);
    const int32_t attack = ship.attributes.attack, parts = player()->numOfParts();
    // Enough hull to outlive the enemy's fire until a part gives way. Her own guns are silent, so
    // the wear comes from being fired at.
    ship.maxHull = ship.hull = 100'000;
    ship.sideGuns = ship.bowGuns = false;
    ship.position = {1000, 1000};
    place(_CampEnemy, fighter, {1150, 1000});
    // Goes on second by second and stops at the first notice, so that no more parts than need be
    // are lost; after 60 seconds it gives up and the next line fails.
    for (int seconds = 0; seconds < 60 && notices.empty(); ++seconds) fight(1);
    ASSERT_FALSE(notices.empty());
    EXPECT_EQ(notices[0].kind, _BattleInfo::partBroken);
    EXPECT_EQ(notices[0].value, int32_t(longNines));
    EXPECT_EQ(player()->numOfParts(), parts - 1);
    // One part gave 8 to the attack, and its loss must show in the running battle at once.
    EXPECT_EQ(ship.attributes.attack, attack - 8);
}

} // namespace
