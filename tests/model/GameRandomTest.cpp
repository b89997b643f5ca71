/*
 * Checks random draws: rows picked by weight, and what beaten pirates leave behind. The generator
 * is seeded before the draws, so they repeat from run to run, and the small tables are built by
 * hand to make the outcome easy to reckon.
 */
#include "model/GameRandom.h"

#include <gtest/gtest.h>

#include <map>

#include "platform/engine/Random.h"

using engine::Value;

namespace {

Value row(const char* weight, const char* what, uint32_t id) {
    return Value::Dict{{"Rate", weight}, {what, Value(id)}};
}

TEST(GameRandom, DrawsByWeight) {
    engine::seedRandom(1);
    const Value table = Value::List{row("1", "ID", 1), row("0", "ID", 2), row("-5", "ID", 3), row("3", "ID", 4)};
    std::map<uint32_t, int32_t> drawn;
    for (int32_t i = 0; i < 4000; ++i) ++drawn[weightedRow(table, "Rate")["ID"].toUnsigned()];
    // Zero and negative weights count for nothing, which leaves 1 + 3 = 4. Row 1 should get 4000 /
    // 4 = 1000 draws; the margin of 100 is more than three standard deviations of about 27.
    EXPECT_NEAR(drawn[1], 1000, 100);
    EXPECT_EQ(drawn[1] + drawn[4], 4000);
    EXPECT_TRUE(weightedRow({}, "Rate").isNone());
}

TEST(GameRandom, PiratesLeaveGoodsOrMaps) {
    engine::seedRandom(1);
    GameRandom random;
    // The place in the outer list is the level: easy serves level 1, harder level 2.
    const Value::List easy{row("1", "TreasureMapID", 4001)}, harder{row("1", "TreasureMapID", 4002)};
    random.initWithData(Value::Dict{{"TreasureMapRate", Value::List{easy, harder}}});
    // The bounds come in reverse, and the count must still fall between 2 and 5.
    const Value goods =
        Value::List{Value::Dict{{"Rate", "1"}, {"Minimum", "5"}, {"Maximum", "2"}, {"GoodsID", "1801"}}};
    const struct {
        const char *goodsRate, *mapRate, *levels[3];
        NPCDrop::Kind kind;
        uint32_t id;
    } cases[] = {
        {"10", "0", {"1", "1", "1"}, NPCDrop::goods, 1801},
        {"0", "10", {"1", "0", "0"}, NPCDrop::prop, 4001},
        {"0", "10", {"0", "1", "0"}, NPCDrop::prop, 4002},
        {"0", "10", {"0", "0", "1"}, NPCDrop::prop, 0}, // no map has this level
    };
    // With one of the two rates at 0 the kind is settled, and a single 1 among the levels settles
    // the map, so only the number of goods is left to chance.
    for (const auto& c : cases) {
        const Value::List levels(std::begin(c.levels), std::end(c.levels));
        const Value drops = Value::Dict{{"GoodsRate", c.goodsRate},
                                        {"TreasureMapRate", c.mapRate},
                                        {"DropGoods", goods},
                                        {"DropTreasureMap", levels}};
        const NPCDrop drop = random.randomFightNPCDrop(drops);
        EXPECT_EQ(drop.kind, c.kind) << "case " << &c - cases;
        EXPECT_EQ(drop.id, c.id) << "case " << &c - cases;
        EXPECT_GE(drop.count, c.kind == NPCDrop::goods ? 2 : 1);
        EXPECT_LE(drop.count, c.kind == NPCDrop::goods ? 5 : 1);
    }
    EXPECT_EQ(random.randomTreasureMapWithLevel(0), 0);
    // Levels count from 1. INT32_MIN - 1 would overflow, so a level has to be checked before it is
    // turned into an index.
    EXPECT_EQ(random.randomTreasureMapWithLevel(INT32_MIN), 0);
}

} // namespace
