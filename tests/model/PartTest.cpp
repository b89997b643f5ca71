/*
 * Tests ship parts: how their values grow with the grade, how a part passes them on to the ship
 * that carries it, and how much luck a found one can have. The fixture seeds the random generator
 * and loads one ship type with two sockets and one cannon, and the tests reckon from these two
 * rows.
 */
#include <set>

#include <gtest/gtest.h>

#include "model/Part.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "platform/engine/Random.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

constexpr uint32_t sloop = 7, cannon = 1001;

struct PartTest : testing::Test {
    PartTest() {
        engine::seedRandom(1);
        ShipBase::initWithDictionary(Value::Dict{
            {"Ship", Value::List{Value::Dict{{"ID", Value(sloop)}, {"SocketNum", "2"}, {"Attack", "30"}}}}});
        PartBase::initWithDictionary(Value::Dict{{"Part", Value::List{Value::Dict{{"ID", Value(cannon)},
                                                                                  {"Type", "1"},
                                                                                  {"SelfDurable", "100"},
                                                                                  {"Attack", "10"},
                                                                                  {"AttackAdd", "2"},
                                                                                  {"Burden", "-6"},
                                                                                  {"BurdenAdd", "-2"}}}}});
    }
};

TEST_F(PartTest, GrowsWithItsGrade) {
    const struct {
        int32_t grade, attack, burden;
        int64_t durable, upgrade;
    } cases[] = {
        {1, 10, -6, 100, 800'000},
        {6, 20, -12, 126, 4'445'280},
        {10, 28, -16, 407, 72'885'560},
        {99, 28, -16, 407, 72'885'560}, // from a broken record
    };
    // Attack fits a gain of 2 for each grade past the first: 10 + 5 * 2 = 20 at grade 6. Burden
    // moves more slowly, three steps of -2 by grade 6 and five by grade 10. Durability gains 26
    // over the first five upgrades and 281 over the next four. Grade 99 counts as 10.
    for (const auto& c : cases) {
        Part part(cannon);
        part.setGrade(c.grade);
        EXPECT_EQ(part.getAppend().attack, c.attack) << "grade " << c.grade;
        EXPECT_EQ(part.getAppend().burden, c.burden) << "grade " << c.grade;
        EXPECT_EQ(part.getMaxDurable(), c.durable) << "grade " << c.grade;
        EXPECT_EQ(part.getPriceForUpgrade(), c.upgrade) << "grade " << c.grade;
    }
}

TEST_F(PartTest, RaisesTheShipThatCarriesIt) {
    Ship first(sloop), second(sloop);
    Part part(cannon), other(cannon);
    // Two sockets mean slots 0 and 1, so slot 2 is refused with 3. A taken slot gives 2, and the
    // part that was turned away stays free.
    EXPECT_EQ(part.equipOnShip(&first, 2), 3);
    EXPECT_EQ(part.equipOnShip(&first, 1), 0);
    EXPECT_EQ(other.equipOnShip(&first, 1), 2);
    EXPECT_FALSE(other.isInUse());
    EXPECT_TRUE(first.hasPartWithType(1));
    EXPECT_EQ(first.getMaxAttrib().attack, 40);
    part.modifyCurDurable(-30);
    part.upgrade();
    // The ship follows the part it carries without being fitted again: 30 + 12 after the upgrade.
    // Its own 30 is kept apart and does not move.
    EXPECT_EQ(first.getMaxAttrib().attack, 42);
    EXPECT_EQ(first.GetBaseAppend().attack, 30);
    EXPECT_EQ(part.getCurDurable(), 105) << "as good as new";

    // The part need not be taken off first: fitting it elsewhere clears its old slot and takes its
    // attack back from the first ship.
    EXPECT_EQ(part.equipOnShip(&second, 0), 0);
    EXPECT_EQ(first.getMaxAttrib().attack, 30);
    EXPECT_EQ(first.getPartAtSlot(1), nullptr);
    EXPECT_EQ(second.getMaxAttrib().attack, 42);
}

TEST_F(PartTest, FoundOnesHaveLuckInThem) {
    std::set<int32_t> attacks, burdens;
    for (int i = 0; i < 100; ++i) {
        const auto part = Part::createPartWithAddAppend(cannon, true);
        attacks.insert(part->getAttributes().attack);
        burdens.insert(part->getAttributes().burden);
    }
    // Luck adds anything from nothing to one grade's step, both ends included: up to 2 for attack,
    // down to -2 for burden. The sets show that the value in between turns up as well.
    EXPECT_EQ(attacks, (std::set{10, 11, 12}));
    EXPECT_EQ(burdens, (std::set{-8, -7, -6}));
    EXPECT_EQ(Part::createPartWithAddAppend(77, true), nullptr);
}

} // namespace
