/*
 * Checks the tables that say where a fleet arrives when it is conveyed to another sea, and what
 * that costs. The first test reads the game's own tables and goes through all pairs of seas. The
 * second writes damaged ones first and only then builds the readers, so that these find the
 * replacements.
 */
#include "world/MapConvey.h"

#include "foundation/Encode.h"
#include "tests/model/GameTest.h"

namespace {

struct MapConveyTest : GameTest {
    // In place of the game's own table, with its digest.
    void write(const std::string& name, const std::string& cells) const {
        const std::string path = folder.write("slk/" + name, "ID;P\r\n" + cells + "E\r\n");
        // The digest is taken from the file just written, so the file has to come first.
        folder.write("encode/" + name + ".key", Encode::singleton()->encodeFile(path));
    }
    static std::string row(int number, const std::vector<std::string>& cells) {
        std::string text;
        for (size_t i = 0; i < cells.size(); ++i) {
            // An empty cell gets no record at all, but the later ones keep their column: {"0", "",
            // "5"} gives X1 and X3.
            if (!cells[i].empty())
                text += StringWithFormat("C;Y%d;X%d;K%s\r\n", number, int32_t(i + 1), cells[i].c_str());
        }
        return text;
    }
    const std::string header =
        row(1, {"\"North_Sea\"", "\"Mediterranean\"", "\"North_Atlantic\"", "\"Caribbean\"", "\"South_Atlantic\"",
                "\"South_Pacific\"", "\"North_Pacific\"", "\"East_Asia\""});
};

TEST_F(MapConveyTest, BringsFleetsToAPortOfEachSea) {
    const uint32_t ports[numberOfMapLists] = {2001, 1011, 5002, 4014, 6001, 7001, 8001, 9012};
    for (int32_t from = North_Sea; from <= East_Asia; ++from) {
        for (int32_t to = North_Sea; to <= East_Asia; ++to) {
            // The place depends on the destination alone, even when a fleet stays in its sea; only
            // the price tells the two cases apart.
            EXPECT_EQ(MapConveyPoint().getPointByMapName(_MapList(from), _MapList(to)),
                      CCityManager::singleton()->GetCity(ports[to])->getPort());
            EXPECT_EQ(MapConveyMoney().getMoneyByMapName(_MapList(from), _MapList(to)) > 0, from != to);
        }
    }
    for (const int32_t none : {-1, 8}) {
        EXPECT_EQ(MapConveyPoint().getPointByMapName(North_Sea, _MapList(none)), engine::Point());
        EXPECT_EQ(MapConveyMoney().getMoneyByMapName(_MapList(none), North_Sea), 0u);
    }
}

TEST_F(MapConveyTest, ReadsDamagedTablesAsFarAsItCan) {
    write("map_convey_coordinate.slk", header + row(2, {"\"1200.5,830\"", "\"1200\"", "", "\",7\""}));
    const MapConveyPoint points;
    // A single number serves for both coordinates, a missing cell gives the origin, and a missing
    // half counts as 0.
    const engine::Point expected[] = {{1200.5f, 830}, {1200, 1200}, {0, 0}, {0, 7}};
    for (int32_t to = 0; to < 4; ++to) EXPECT_EQ(points.getPointByMapName(North_Sea, _MapList(to)), expected[to]);
    EXPECT_EQ(points.getPointByMapName(Mediterranean, North_Sea), engine::Point());

    // A row with a gap drops out, and the next one takes its place.
    write("map_convey_money.slk", header + row(2, {"0", "5", "5", "", "5", "5", "5", "5"}) +
                                      row(4, {"9", "0", "8", "7", "6", "5", "4", "3"}));
    const MapConveyMoney costs;
    EXPECT_EQ(costs.getMoneyByMapName(North_Sea, East_Asia), 3u);
    EXPECT_EQ(costs.getMoneyByMapName(Mediterranean, North_Sea), 0u);
}

} // namespace
