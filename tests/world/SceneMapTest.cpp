/*
 * Loads small hand-drawn seas through SeaTest and checks what SceneMap then answers: which points
 * are water, where the ways out lie, and what is left of a damaged sea. The later tests follow
 * what a loading or a notice does beyond the tiles, to the ship, the pirates, the open functions
 * and the sea events. Tiles are 16 units wide and high and count from the lower left. Since
 * loadByMapID keeps a sea that is already loaded, a test that wants the same sea read again calls
 * setMapID first.
 */
#include "tests/world/SeaTest.h"

#include "controller/GameNotices.h"
#include "world/CMineLotCollect.h"
#include "world/PirateShipMgr.h"
#include "world/SeaEventMgr.h"

namespace {

using SceneMapTest = SeaTest;

TEST_F(SceneMapTest, TellsWaterFromLand) {
    load(5, {"..#", "#.."});
    // The size follows from the plist, where write() puts 2 columns and 1 row of 1024 units each,
    // and not from the 3 by 2 tiles.
    EXPECT_EQ(sea()->getSize(), (engine::Size{2048, 1024}));
    // With 16 units to a tile, {32, 16} is column 2 of the upper row, a '#', and {47.9, 1} is
    // column 2 of the lower row, water. -15 / 16 is cut to column 0, while -16 gives column -1 and
    // lies outside.
    const struct {
        engine::Point point;
        bool water;
    } cases[] = {
        {{1, 1}, false},    {{16, 15.9f}, true}, {{32, 16}, false}, {{47.9f, 1}, true},
        {{48, 1}, false},   {{-15, 16}, true}, // a little outside still counts as the first column
        {{-16, 16}, false}, {{16, 32}, false},   {{NAN, 1}, false}, {{1e30f, 1}, false},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(sea()->getTileInPoint(c.point) == SceneMap::free, c.water) << c.point.x << ", " << c.point.y;
    }
}

TEST_F(SceneMapTest, FindsTheWaysIntoOtherSeas) {
    const auto way = [](int sea, int x) {
        return "<dict><key>DestinationMapID</key><string>" + std::to_string(sea) +
               "</string><key>OriginX</key><string>" + std::to_string(x) +
               "</string><key>OriginY</key><string>0</string><key>Width</key><string>10</string>"
               "<key>Height</key><string>20</string><key>AppearX</key><string>7.5</string>"
               "<key>AppearY</key><string>8</string></dict>";
    };
    // The areas are 10 wide and overlap from x 5 to 10. Their edges belong to them: {10, 20} is a
    // corner of the first, {15, 5} lies on the right edge of the second.
    load(5, {"...."}, way(6, 0) + way(7, 5));
    ASSERT_EQ(sea()->numOfEntries(), 2);
    EXPECT_EQ(sea()->getEntryAtIndex(1)->appear, (engine::Point{7.5f, 8}));
    EXPECT_EQ(sea()->getEntryAtIndex(2), nullptr);
    // Where two lie on top of each other, the first one counts.
    EXPECT_EQ(sea()->entryAt({10, 20})->mapID, 6u);
    EXPECT_EQ(sea()->entryAt({15, 5})->mapID, 7u);
    EXPECT_EQ(sea()->entryAt({16, 5}), nullptr);
}

TEST_F(SceneMapTest, ReadsASeaAnewOnlyWhenItMust) {
    load(5, {"."});
    draw(5, {"#"});
    // The files now say land, but sea 5 is the one loaded, so its old tiles stay until setMapID
    // makes the next loading read them.
    sea()->loadByMapID(5);
    EXPECT_EQ(sea()->getTileAt(0, 0), SceneMap::free);
    sea()->setMapID(5);
    sea()->loadByMapID(5);
    EXPECT_EQ(sea()->getTileAt(0, 0), SceneMap::blocked);
}

TEST_F(SceneMapTest, ADamagedSeaIsLand) {
    // The lengths are given because a zero byte would otherwise end the string.
    const std::string one("\1\0\0\0", 4), huge("\xff\xff\xff\x7f", 4), none(4, '\0');
    // -1 by -1 multiplies to 1, which the single tile byte would satisfy, so the signs count and
    // not just the product.
    const struct {
        const char* damage;
        std::string tiles;
    } cases[] = {
        {"no tiles at all", ""},
        {"half a header", one},
        {"fewer tiles than it says", one + std::string("\2\0\0\0", 4) + '\0'},
        {"a size beyond all memory", huge + huge + '\0'},
        {"a size of 0", none + one},
        {"a size below 0", std::string(4, '\xff') + std::string(4, '\xff') + '\0'},
    };
    for (const auto& c : cases) {
        write(5, c.tiles);
        sea()->setMapID(5);
        sea()->loadByMapID(5);
        EXPECT_EQ(sea()->getTileAt(0, 0), SceneMap::blocked) << c.damage;
        EXPECT_TRUE(sea()->outOfRange(0, 1)) << c.damage;
        // The plist beside the tiles is whole and still says 2 by 1, so bad tiles take the size
        // away as well.
        EXPECT_EQ(sea()->getSize(), engine::Size()) << c.damage;
    }
    sea()->loadByMapID(8); // has no files
    EXPECT_EQ(sea()->getTileAt(0, 0), SceneMap::blocked);
}

// A mine port rises from open water while the story goes on, and after each loading of its sea.
TEST_F(SceneMapTest, AMinePortTakesItsPlaceInItsOwnSea) {
    const City* port = CCityManager::singleton()->GetCity(2991);
    const engine::Point inside = port->getPosition() + engine::Point{100, 100};
    draw(2, openWater(512, 320));
    draw(5, openWater(512, 320));
    // Ending with sea 2 leaves the port's own sea loaded for the check after the loop.
    for (const uint32_t elsewhere : {5u, 2u}) {
        sea()->setMapID(elsewhere);
        sea()->loadByMapID(elsewhere);
        ship()->position = inside;
        notices().ShowMinePort(2991);
        const bool isThere = elsewhere == 2;
        EXPECT_EQ(sea()->getTileInPoint(inside) == SceneMap::blocked, isThere);
        EXPECT_EQ(ship()->position, isThere ? port->getPort() : inside);
    }
    EXPECT_EQ(sea()->getTileInPoint(port->getPosition() + engine::Point{330, 0}), SceneMap::free);

    // What the notice blocked does not outlast a new reading of the sea. Once setShowCity marks
    // the port as shown, the loading itself blocks its tiles.
    sea()->setMapID(2);
    sea()->loadByMapID(2);
    EXPECT_EQ(sea()->getTileInPoint(inside), SceneMap::free);
    CCityManager::singleton()->GetCity(2991)->setShowCity(true);
    sea()->setMapID(2);
    sea()->loadByMapID(2);
    EXPECT_EQ(sea()->getTileInPoint(inside), SceneMap::blocked);
}

// Islands block less for a while after a battle, and nothing during it.
TEST_F(SceneMapTest, MineIslandsMakeWayForBattles) {
    package.write("map-3.plist", "<plist><dict/></plist>");
    sea()->loadByMapID(3);
    const CMineLotCollect::Lot island = CMineLotCollect::singleton()->getpostion(11);
    const _TileCoord corner = SceneMap::tileOf({float(island.x), float(island.y)});
    const auto blocks = [&](int32_t right, int32_t up) {
        return sea()->getTileAt(corner.x + right, corner.y + up) == SceneMap::blocked;
    };
    // The corner tile stays free. For 13 by 14 the island reaches from 1 to 13 to the right and
    // from 0 to 13 upwards, so column 14 and row 14 are free again. The cases build on each other:
    // exitMineFight has to follow enterMineFight.
    const struct {
        void (SceneMap::*event)();
        int32_t columns, rows;
    } cases[] = {{nullptr, 13, 14}, {&SceneMap::enterMineFight, 0, 0}, {&SceneMap::exitMineFight, 10, 11}};
    for (const auto& c : cases) {
        if (c.event) (sea()->*c.event)();
        EXPECT_FALSE(blocks(0, 0));
        EXPECT_EQ(blocks(1, 0), c.columns > 0);
        EXPECT_EQ(blocks(c.columns, c.rows - 1), c.columns > 0);
        EXPECT_FALSE(blocks(c.columns + 1, 0));
        EXPECT_FALSE(blocks(1, c.rows));
    }
}

// Whoever loads another sea, the game follows: a captain who has left the mine waters eats again, and meets pirates.
TEST_F(SceneMapTest, TheMineWatersHaveRulesOfTheirOwn) {
    package.write("map-3.plist", "<plist><dict/></plist>");
    draw(5, openWater(64, 64));
    const PirateShipMgr* pirates = PirateShipMgr::singleton();
    const FunctionMgr* functions = FunctionMgr::singleton();
    // Going in and out again shows that the rules are switched back. Each sea differs from the one
    // before, so setMapID is not needed.
    for (const uint32_t map : {5u, 3u, 5u}) {
        sea()->loadByMapID(map);
        const bool isMine = map == 3;
        EXPECT_EQ(pirates->getMode(), isMine ? _gameModeMine : _gameModeSailing);
        EXPECT_EQ(functions->isOpen(Function::AutoSailCities), !isMine);
        EXPECT_EQ(functions->isOpen(Function::Bosses), !isMine);
    }
    // The same sea once more is no other sea.
    SeaEventMgr::singleton()->extraCount = 7;
    // setMapID has the files read again, yet the 7 survives, so a new reading of the same sea does
    // not count as an arrival.
    sea()->setMapID(5);
    sea()->loadByMapID(5);
    EXPECT_EQ(SeaEventMgr::singleton()->extraCount, 7);
}

} // namespace
