/*
 * Tests the bag, in which materials and medals stack up to 99 to a place while other props take a
 * place each. The fixture loads a tiny set of templates into the shared PropertyMgr, and the tests
 * make their props from it. Lamps then fill the bag down to the few places a test needs, so its
 * limits are reached without knowing its size.
 */
#include "model/Package.h"

#include <gtest/gtest.h>

#include "model/Award.h"
#include "model/PropertyMgr.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

constexpr uint32_t lamp = 3, map = 4, oar = 5, nails = 5001, cloth = 5002, medal = 5101;

Value::List rows(std::initializer_list<uint32_t> ids) {
    Value::List rows;
    for (const uint32_t id : ids) rows.push_back(Value::Dict{{"ID", Value(id)}});
    return rows;
}

// A bag with all but a few places taken by lamps.
struct PackageTest : testing::Test {
    PackageTest() {
        PropertyMgr::singleton()->initTemplatesWithDictionary(
            Value::Dict{{"Property", Value::Dict{{"SkillProp", rows({lamp, map, oar})},
                                                 {"MaterialProp", rows({nails, cloth, map})},
                                                 {"MedalProp", rows({medal})}}}});
    }

    // The ID must be one of the templates above: an unknown one gives no prop to set the count on.
    static std::unique_ptr<Property> items(uint32_t id, int64_t count = 1) {
        auto prop = PropertyMgr::singleton()->createPropertyFromTemplateID(id);
        prop->setCount(count);
        return prop;
    }
    // Lamps do not stack, so each takes a place and the loop comes to an end. It only fills: with
    // fewer places left than asked for, it changes nothing.
    void leavePlaces(int32_t places) {
        while (bag.emptySpace() > places) bag.addProperty(items(lamp));
    }
    std::vector<int64_t> stacks(uint32_t id) const {
        std::vector<int64_t> counts;
        // Past the last prop the bag answers null, which ends the loop. The counts come in bag
        // order, so tests can tell the first stack from the last.
        for (int32_t i = 0; const Property* prop = bag.getPropertyAtIndex(i); ++i) {
            if (prop->getID() == id) counts.push_back(prop->getCount());
        }
        return counts;
    }

    Package bag;
};

using Stacks = std::vector<int64_t>;

TEST_F(PackageTest, KeepsItsPropsInOrder) {
    for (const uint32_t id : {oar, lamp, oar, map}) EXPECT_TRUE(bag.addProperty(items(id)));
    // Sorted by ID (3, 4, 5, 5) and not by arrival.
    const uint32_t order[] = {lamp, map, oar, oar};
    for (int32_t i = 0; i < 4; ++i) EXPECT_EQ(bag.getPropertyAtIndex(i)->getID(), order[i]);
    EXPECT_EQ(bag.getPropertyAtIndex(4), nullptr);
    EXPECT_EQ(bag.getPropertyAtIndex(-1), nullptr);
    leavePlaces(0);
    EXPECT_FALSE(bag.addProperty(items(map))) << "it is full";
}

TEST_F(PackageTest, FillsStacksBeforeItTakesPlaces) {
    bag.addMaterialProperty(items(nails, 90));
    leavePlaces(2);
    // The stack of 90 takes 9 more and the two free places 99 each: 9 + 2 * 99 = 207.
    EXPECT_TRUE(bag.canHoldMaterialWithCount(nails, 207, _PropertyMaterial));
    EXPECT_FALSE(bag.canHoldMaterialWithCount(nails, 208, _PropertyMaterial));
    EXPECT_FALSE(bag.addMaterialProperty(items(nails, 208)));
    EXPECT_EQ(stacks(nails), Stacks({90})) << "nothing of what does not fit whole";

    EXPECT_TRUE(bag.addMaterialProperty(items(nails, 20)));
    // Of the 20, 9 top up the first stack and 11 open a second. That leaves one place, which the
    // medals take next.
    EXPECT_EQ(stacks(nails), Stacks({99, 11}));
    EXPECT_TRUE(bag.addMaterialProperty(items(medal, 9)));
    EXPECT_TRUE(bag.addMaterialProperty(items(medal, 90))) << "its stack has room, though the bag is full";
    EXPECT_FALSE(bag.addMaterialProperty(items(medal, 1)));
    EXPECT_EQ(bag.countOfPropertyWithID(nails), 110);
    EXPECT_EQ(bag.numOfPropertiesWithType(_PropertyMaterial), 2) << "medals are a kind of their own";
}

TEST_F(PackageTest, TakesFromTheLastStacks) {
    const struct {
        int32_t stack;
        int64_t number;
        Stacks left;
    } cases[] = {
        {0, 5, {99, 99, 6}}, {2, 5, {99, 99, 6}}, {0, 99, {99, 11}}, // just this one
        {2, 11, {99, 99}},   {2, 12, {99, 98}},   {1, 200, {9}},     {0, 1000, {}}, {2, -5, {99, 99, 11}},
    };
    // The 209 nails lie as 99, 99 and 11 at places 0 to 2, since their ID sorts before cloth. The
    // chosen stack goes by itself when the number is just what it holds: 99 from stack 0 leaves 99
    // and 11. Otherwise the end is emptied first: 200 takes 11, then 99, then 90 of the first
    // stack, and 9 stay. A number that is too large stops at the last nail and never touches the
    // cloth.
    for (const auto& c : cases) {
        bag = {};
        bag.addMaterialProperty(items(nails, 209));
        bag.addMaterialProperty(items(cloth, 7));
        bag.removeMaterialProperty(bag.getPropertyAtIndex(c.stack), c.number);
        EXPECT_EQ(stacks(nails), c.left) << c.number << " from stack " << c.stack;
        EXPECT_EQ(stacks(cloth), Stacks({7}));
    }
}

TEST_F(PackageTest, KnowsWhetherAwardsFit) {
    bag.addMaterialProperty(items(nails, 90));
    leavePlaces(2);
    const struct {
        std::vector<_GameAward> awards;
        bool fits;
    } cases[] = {
        {{}, true},
        {{{_AwardTypeProp, oar, 2}}, true},
        {{{_AwardTypeProp, oar, 3}}, false},
        {{{_AwardTypeProp, oar, 2}, {_AwardTypeProp, nails, 9}, {_AwardTypeCoin, 0, 500}}, true},
        {{{_AwardTypeProp, oar, 2}, {_AwardTypeProp, nails, 9}, {_AwardTypeProp, nails, 1}}, false},
        {{{_AwardTypeMaterial, nails, 207}}, true},
        {{{_AwardTypeMaterial, nails, 208}}, false},
        {{{_AwardTypeMaterial, cloth, 99}, {_AwardTypeProp, map, 1}, {_AwardTypeProp, medal, 1}}, false},
        {{{_AwardTypeProp, 77, 500}}, true}, // there is no such thing to carry
    };
    // Awards are weighed together, not one by one. Two oars fill both free places, so nails fit
    // only up to the 9 that top up their stack: 9 and then 1 more would need a third place. Coins
    // take no room.
    for (const auto& c : cases) {
        EXPECT_EQ(bag.canHoldGameAward(c.awards), c.fits) << "case " << &c - cases;
    }
}

} // namespace
