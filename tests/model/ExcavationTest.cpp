/*
 * Digs for treasure on a field of 30 tiles, and explores the sea to find supplies or the spot
 * where such a dig begins. The first fixture gives the player one crewed ship and builds fields
 * from small tables of its own; tests then move step by step and compare tiles, cargo, crew and
 * prestige. The second fixture builds on the first and lowers crew and supply, because both enter
 * into the price of exploring. Negative results are refusals or failures, and their exact values
 * matter to the tests.
 */
#include "model/Excavation.h"

#include <map>

#include "model/Adventure.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Value.h"
#include "tests/model/GameTest.h"
#include "world/SceneMap.h"

using engine::Value;

namespace {

constexpr uint32_t rum = 1801, drownedBell = 1;

// A fleet of one ship, with all hands on board, over a spot where a drowned bell lies.
struct ExcavationTest : GameTest {
    ExcavationTest() { setSail(111001); }

    void setSail(uint32_t ship) {
        while (Ship* old = player()->getShipAtIndex(0)) player()->removeShipWithCleanup(old);
        player()->setMoney(1'000'000);
        player()->buyShip(ship);
        player()->getFleet().changeSailor(1000);
    }

    // Every box holds three barrels of rum.
    static Excavation dig(int32_t stones, int32_t traps, int32_t boxes) {
        return Excavation(mapOf(stones, traps, boxes, {{"GoodsRate", "1"}}));
    }
    // The tables belong to the class and not to one map, so each call replaces them for later digs
    // too. The caller's rates weigh the kinds of content against each other; as each kind has a
    // single row, the kind drawn also settles the item.
    static TreasureMap mapOf(int32_t stones, int32_t traps, int32_t boxes, Value::Dict rates) {
        rates["NumOfStones"] = Value(stones);
        rates["NumOfTraps"] = Value(traps);
        rates["NumOfBoxs"] = Value(boxes);
        // Equal minimum and maximum take chance out of the quantity.
        const Value::Dict barrels{
            {"RateInLevel1", "1"}, {"GoodsID", Value(rum)}, {"Minimum", "3"}, {"Maximum", "3"}};
        TreasureMap::initExcavationData(
            Value::Dict{{"Global", Value::List{rates}},
                        {"Goods", Value::List{barrels}},
                        {"SkillProp", Value::List{Value::Dict{{"RateInLevel1", "1"}, {"SkillPropID", "2001"}}}},
                        {"TreasureMap", Value::List{Value::Dict{{"Rate", "1"}, {"TreasureMapID", "4001"}}}}});
        return TreasureMap(Value::Dict{{"Type", "1"}, {"TreasureID", Value(drownedBell)}});
    }

    // The result is a map so that callers can ask for a kind that does not occur and read 0.
    static std::map<int32_t, int32_t> tilesOf(const Excavation& ground) {
        std::map<int32_t, int32_t> kinds;
        for (int32_t i = 0; i < 30; ++i) ++kinds[ground.getTileAtIndex(i).kind];
        return kinds;
    }
};

TEST_F(ExcavationTest, AlwaysHasRoomForItsTreasure) {
    // The ship's tile and the treasure are set aside, which leaves 28. Rocks are placed first,
    // then traps, then boxes: 10 and 10 leave 8 of 20 boxes, 10 and 25 leave 18 traps and no box,
    // and 40 rocks take everything. Negative counts mean none.
    const struct {
        int32_t stones, traps, boxes, rocksLeft, trapsLeft, boxesLeft;
    } cases[] = {
        {8, 5, 6, 8, 5, 6},      {0, 0, 0, 0, 0, 0},     {-3, -1, -2, 0, 0, 0},
        {10, 10, 20, 10, 10, 8}, {10, 25, 5, 10, 18, 0}, {40, 10, 5, 28, 0, 0},
    };
    for (const auto& c : cases) {
        const Excavation ground = dig(c.stones, c.traps, c.boxes);
        auto tiles = tilesOf(ground);
        EXPECT_EQ(tiles[Excavation::rock], c.rocksLeft) << "case " << &c - cases;
        EXPECT_EQ(tiles[Excavation::trap], c.trapsLeft) << "case " << &c - cases;
        EXPECT_EQ(tiles[Excavation::box], c.boxesLeft) << "case " << &c - cases;
        EXPECT_EQ(tiles[Excavation::treasure], 1) << "case " << &c - cases;
        EXPECT_EQ(ground.getTileAtIndex(0).kind, Excavation::empty) << "the ship begins there";
        EXPECT_EQ(ground.getRocksLeft(), c.rocksLeft);
        EXPECT_EQ(ground.getTrapsLeft(), c.trapsLeft);
        EXPECT_EQ(ground.getBoxesLeft(), c.boxesLeft);
    }
}

TEST_F(ExcavationTest, BoxesHoldWhatTheBagCanTake) {
    const Value::Dict books{{"SkillPropRate", "5"}};
    // Goods weigh 1 against 100 for the other two kinds, so among 28 boxes far more than two items
    // would be drawn if the bag set no limit.
    const Value::Dict all{{"GoodsRate", "1"}, {"TreasureMapRate", "50"}, {"SkillPropRate", "50"}};
    for (const auto& box : mapOf(0, 0, 6, books).calExcavation().boxes) EXPECT_EQ(box.propID, 2001);

    // The bag is filled until two places are free. The boxes must share those two between them,
    // although nothing has been picked up yet.
    Package& bag = player()->getPackage();
    while (bag.emptySpace() > 2) player()->addProperty(4001, false, 1);
    int32_t props = 0;
    for (const auto& box : mapOf(0, 0, 28, all).calExcavation().boxes) props += box.propID != 0;
    EXPECT_EQ(props, 2);
    // With no place left, every box has to fall back on goods, which do not go into the bag.
    player()->addProperty(4001, false, 2);
    for (const auto& box : mapOf(0, 0, 28, all).calExcavation().boxes) {
        EXPECT_EQ(box.goodsID, rum);
        EXPECT_EQ(box.quantity, 3);
    }
}

TEST_F(ExcavationTest, TakesOneStepAtATime) {
    Excavation ground = dig(28, 0, 0);
    // From the corner these lead off the field, nowhere, diagonally or too far. The last pair
    // would overflow if the offsets were negated or added up carelessly.
    for (const auto& [dx, dy] : {std::pair{-1, 0}, {0, -1}, {0, 0}, {1, 1}, {2, 0}, {INT32_MIN, INT32_MIN}}) {
        EXPECT_EQ(ground.tryToMoveOffsetColRow(dx, dy), -1) << dx << ", " << dy;
    }
    // A dig starts with three bombs; this takes them away.
    ground.addBomb(-3);
    // Every tile but the start and the treasure is a rock, so at least one of the two neighbours
    // is. The offset (!down, down) becomes (0, 1) when it lies below and (1, 0) when it lies to
    // the right.
    const int32_t down = ground.getTileAtColRow(0, 1).kind == Excavation::rock;
    EXPECT_EQ(ground.tryToMoveOffsetColRow(!down, down), -3) << "a rock without a bomb";
    // A refused move reports an empty tile and changes nothing, so the rock is still counted.
    EXPECT_EQ(ground.moveOffsetColRow(!down, down).kind, Excavation::empty);
    EXPECT_EQ(ground.getRocksLeft(), 28);
    EXPECT_EQ(ground.checkFinishCondition(), 0) << "bombs can be bought";

    ground.addBomb(1);
    EXPECT_EQ(ground.tryToMoveOffsetColRow(!down, down), 1);
    EXPECT_EQ(ground.moveOffsetColRow(!down, down).kind, Excavation::rock);
    EXPECT_EQ(ground.getNumBombs(), 0);
    EXPECT_EQ(ground.tryToMoveOffsetColRow(-!down, -down), -2) << "where the ship began is dug";
}

TEST_F(ExcavationTest, EndsWhereThereIsNoWayOn) {
    // Into the corner behind the ship's own track.
    Excavation ground = dig(0, 0, 0);
    // Four steps right, one down, one right and one up end in the corner at column 5 of row 0,
    // whose two neighbours have both been visited. The treasure lies at a random place and must
    // not be on this path.
    for (const auto& [dx, dy] : {std::pair{1, 0}, {1, 0}, {1, 0}, {1, 0}, {0, 1}, {1, 0}, {0, -1}}) {
        EXPECT_EQ(ground.checkFinishCondition(), 0);
        EXPECT_NE(ground.moveOffsetColRow(dx, dy).kind, Excavation::treasure) << "choose another seed";
    }
    EXPECT_EQ(ground.checkFinishCondition(), -2);
    // Losing the whole crew is reported ahead of being stuck.
    player()->getFleet().changeSailor(0);
    EXPECT_EQ(ground.checkFinishCondition(), -1);
}

TEST_F(ExcavationTest, GivesWhatLiesInTheGround) {
    const struct {
        uint32_t ship;
        int64_t lossPerTrap;
    } fleets[] = {{111001, 1}, {134012, 5}};
    for (const auto& fleet : fleets) {
        setSail(fleet.ship);
        // Both rounds use the same player, so treasure, prestige and rum from the first must be
        // cleared before the second is counted.
        TreasureMgr::singleton()->clearAllTreasure();
        player()->setPrestige(0);
        player()->reduceCargo(rum, 1000);
        const int64_t sailors = player()->getFleet().getSailor();
        Excavation ground = dig(4, 3, 6);
        // Together with the three at the start this makes four bombs, one for each rock, and none
        // is left at the end.
        ground.addBomb(1);
        // Along the rows, there and back.
        for (int32_t row = 0; row < Excavation::rows; ++row) {
            // Even rows run right and odd rows left, so five rows of five steps and four steps
            // down visit all 29 other tiles. The walk goes on after the treasure is found.
            if (row > 0) ground.moveOffsetColRow(0, 1);
            for (int32_t i = 1; i < Excavation::columns; ++i) ground.moveOffsetColRow(row % 2 ? -1 : 1, 0);
        }
        EXPECT_EQ(tilesOf(ground)[Excavation::dug], 29);
        EXPECT_EQ(ground.checkFinishCondition(), 1);
        EXPECT_EQ(ground.getNumBombs() + ground.getBoxesLeft() + ground.getTrapsLeft() + ground.getRocksLeft(), 0);
        // Six boxes of three barrels each make 18.
        EXPECT_EQ(player()->getCargoNumberByID(rum), 18);
        EXPECT_EQ(sailors - player()->getFleet().getSailor(), 3 * fleet.lossPerTrap) << "ship " << fleet.ship;
        const Treasure* bell = TreasureMgr::singleton()->getTreasureFromListWithID(drownedBell);
        ASSERT_TRUE(bell);
        EXPECT_EQ(bell->getNumOfObtained(), 1);
        EXPECT_EQ(player()->getPrestige(), bell->getReputation());
    }
}

// --- Exploring ---

struct AdventureTest : ExcavationTest {
    AdventureTest() {
        player()->getFleet().changeSupply(full - 200);
        player()->getFleet().changeSailor(10);
    }
    // Initialised after the base constructor has bought the ship and before this constructor's
    // body uses it, so it holds the limit of the ship at sea.
    const int64_t full = player()->getFleet().getSupplyMax();
    Adventure& adventure = *model->getAdventure();
    static constexpr engine::Point spot{4160, 2240}, farAway{100, 100};
};

TEST_F(AdventureTest, CostsCoinsAndFindsSupply) {
    // Three coins for each missing unit of supply and for each sailor: 200 and 10 make 630.
    const int64_t cost = 3 * (200 + 10);
    EXPECT_EQ(adventure.coinForExploring(), cost);
    player()->setMoney(cost - 1);
    EXPECT_EQ(adventure.exploreAtSea(farAway), -1);
    EXPECT_EQ(player()->getMoney(), cost - 1);

    player()->setMoney(cost);
    EXPECT_EQ(adventure.exploreAtSea(farAway), 1);
    EXPECT_EQ(player()->getMoney(), 0);
    EXPECT_EQ(adventure.getSuppliesFound(), 10);
    EXPECT_EQ(player()->getFleet().getSupply(), full - 190);

    player()->setMoney(cost);
    // With only 19 units missing the search finds nothing, in contrast to the 200 missing before.
    player()->getFleet().changeSupply(full - 19);
    EXPECT_EQ(adventure.exploreAtSea(farAway), 0) << "there is hardly room for more";
    player()->getFleet().changeSupply(0);
    // Empty stores are charged as if one unit were left, hence full - 1.
    EXPECT_EQ(adventure.coinForExploring(), 3 * (full - 1 + 10));
}

TEST_F(AdventureTest, MapsLeadToTheirTreasure) {
    const auto ownedMaps = [&] { return player()->getPackage().numOfPropertiesWithType(_PropertyTreasureMap); };
    player()->addProperty(4001, false, 2);
    // At a distance of 200 the map does not count and the search ends like an ordinary one, with
    // supplies; 199 below is just within reach.
    EXPECT_EQ(adventure.exploreAtSea(spot + engine::Point{200, 0}), 1) << "too far from the spot";
    EXPECT_EQ(adventure.exploreAtSea(spot), 2);
    ASSERT_TRUE(adventure.getExcavation());
    EXPECT_EQ(adventure.getExcavation()->getTreasureID(), drownedBell);
    EXPECT_EQ(ownedMaps(), 1);
    // The dig is closed before the search for the second map's treasure begins.
    adventure.quitExcavation();

    int32_t missed = 0;
    // A miss is a matter of chance, so the search is repeated, with a limit that keeps a broken
    // chance from looping for ever.
    while (adventure.exploreAtSea(spot + engine::Point{199, 0}) == -2 && missed < 100) {
        ++missed;
        EXPECT_EQ(ownedMaps(), 1) << "who misses the spot keeps the map";
    }
    EXPECT_EQ(ownedMaps(), 0) << "half the tries find it at this distance";

    player()->addProperty(4002, false, 1);
    EXPECT_EQ(adventure.exploreAtSea({4928, 3904}), -3) << "nobody on board knows enough";
    // The same position on another sea no longer matches the map, so the crew's knowledge is not
    // even asked for.
    model->getSceneMap()->loadByMapID(4);
    EXPECT_EQ(adventure.exploreAtSea({4928, 3904}), 1) << "the map shows another sea";
}

} // namespace
