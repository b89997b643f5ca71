/*
 * Draws small seas as text charts, reads them as SeaPlan and holds what is made of them against
 * answers worked out by hand: distances to the coast, complaints about blocked water and packed
 * map files. The tests get their seas from drawSea, which lays signs on open water. One column or
 * row of a sea is 8 signs of 128 units, so the smallest sea is 1024 units wide. Chart rows count
 * from the top, while y grows from the bottom.
 */
#include <cmath>

#include <gmock/gmock.h>

#include "content/tables/packer/FreeWater.h"
#include "tests/TemporaryFolder.h"

using engine::Point;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Sign {
    int column, row;
    std::string text;
};

// Open water with some signs on it.
SeaPlan drawSea(int id, int columns, int rows, const std::vector<Sign>& signs, const std::string& ports = "") {
    std::vector<std::string> chart(size_t(rows) * 8, std::string(size_t(columns) * 8, '.'));
    // Signs are laid in order, so a later one covers an earlier one. The caller keeps row and
    // column on the chart, and a text that ran past the end would make its line longer than the
    // sea is wide.
    for (const Sign& sign : signs)
        chart[size_t(sign.row)].replace(size_t(sign.column), sign.text.size(), sign.text);
    std::string text = "[Sea]\nID  Columns  Rows  Name\n" + std::to_string(id) + "  " + std::to_string(columns) +
                       "  " + std::to_string(rows) + "  Pond\n" + ports + "[Chart]\n";
    for (const std::string& line : chart) text += line + '\n';
    // SeaPlan::read wants a path, so the text goes through a file. The folder lives until the plan
    // has been read.
    const TemporaryFolder folder;
    return SeaPlan::read(folder.write("sea.txt", text));
}

std::string complaintAbout(const SeaPlan& sea) {
    // The capture begins after the sea was read, so only what check() prints is returned. An empty
    // string means that it had nothing to say.
    testing::internal::CaptureStderr();
    FreeWater(sea).check();
    return testing::internal::GetCapturedStderr();
}

} // namespace

// An island with a bay, an islet and land along the edge, measured point by point.
TEST(Coast, TellsTheDistanceOnBothSides) {
    const SeaPlan sea = drawSea(3, 1, 1, {{2, 2, "####"}, {2, 3, "#..#"}, {6, 5, "#"}, {0, 7, "###"}});
    // The search for coast goes 160 units beyond the map on each side. That is more than the 120
    // within which distances are compared, so no shore that counts is missed at the edge.
    constexpr int fine = 2, beyond = 160, size = 1024 + 2 * beyond;
    std::vector<Point> coast;
    for (int y = -beyond; y < size - beyond; y += fine) {
        for (int x = -beyond; x < size - beyond; x += fine) {
            const Point here{float(x), float(y)};
            const bool land = sea.isLand(here);
            // Where two samples 2 units apart differ, the coast runs between them and is noted
            // halfway, at most 1 unit off along that axis.
            if (land != sea.isLand(here + Point{fine, 0})) coast.push_back(here + Point{fine / 2, 0});
            if (land != sea.isLand(here + Point{0, fine})) coast.push_back(here + Point{0, fine / 2});
        }
    }
    const Coast measured(sea);
    for (float y = 3; y < 1024; y += 29) {
        for (float x = 5; x < 1024; x += 31) {
            float nearest = 1e6;
            for (const Point point : coast) nearest = std::min(nearest, (point - Point{x, y}).length());
            const float distance = measured.distance({x, y});
            const std::string place = std::to_string(x) + "/" + std::to_string(y);
            if (nearest < 120) {
                EXPECT_NEAR(std::abs(distance), nearest, 4) << place;
            }
            // Nearer than 4 units the measured side may differ from the sampled one, so the sign,
            // positive on land, is compared only farther out.
            if (nearest > 4) {
                EXPECT_EQ(distance > 0, sea.isLand({x, y})) << place;
            }
        }
    }
}

// The land in each case lies on a spot that must stay free. For the boss, column 6 and row 5 of 32
// rows cover x 768 to 896 and y 3328 to 3456, and his way passes x 777 at y 3392. With 2 rows the
// map ends at 2048, but the pirates need 1946 + 200 = 2146.
TEST(FreeWater, SaysWhoLacksIt) {
    const struct {
        int sea, columns, rows;
        Sign sign;
        const char* complaint;
    } cases[] = {
        {6, 5, 3, {5, 5, "##"}, ""},
        // Pirates fight round (4017, 1946), where ships line up 200 units away.
        {6, 5, 3, {33, 10, "#"}, "pirates"},
        {6, 5, 2, {5, 5, "##"}, "pirates"}, // beyond the map's edge
        // A boss sails from (640, 3072) to (940, 3772), hunters from (5700, 3300) to (5700, 3550).
        {1, 8, 4, {6, 5, "#"}, "boss 434035"},
        {1, 8, 4, {44, 5, "#"}, "hunters"},
        {1, 8, 4, {31, 16, "#"}, "challenge 13"},
        // Who comes from sea 4 appears two squares inside the map.
        {6, 5, 3, {0, 12, "4.#"}, "come from sea 4"},
    };
    for (const auto& c : cases) {
        const std::string complaint = complaintAbout(drawSea(c.sea, c.columns, c.rows, {c.sign}));
        EXPECT_THAT(complaint, *c.complaint ? testing::Matcher<std::string>(HasSubstr(c.complaint)) : IsEmpty());
    }
}

// A port that appears in a strait may not close it.
TEST(FreeWater, KeepsLanesOpenWhenPortsAppear) {
    // A wall in column 3 leaves a gap of two squares, rows 3 and 4. Port c in row 4 narrows it to
    // one, which counts as closed; at column 5, row 6 it leaves the gap alone.
    const std::vector<Sign> strait = {{0, 3, "A"}, {3, 0, "#"}, {3, 1, "#"}, {3, 2, "#"},
                                      {3, 5, "#"}, {3, 6, "#"}, {3, 7, "#"}, {7, 3, "B"}};
    const std::string ports = "[Port]\nMark  City   Lanes\nA     Left   B\nB     Right  Ac\nc     Door   B\n";
    std::vector<Sign> closed = strait, open = strait;
    closed.push_back({3, 4, "c"});
    open.push_back({5, 6, "c"});
    EXPECT_THAT(complaintAbout(drawSea(3, 1, 1, open, ports)), IsEmpty());
    EXPECT_THAT(complaintAbout(drawSea(3, 1, 1, closed, ports)), HasSubstr("no way from Left to Right"));
}

TEST(MapFiles, TellWaterFromLandAndWhereWaysLead) {
    const SeaPlan sea = drawSea(3, 2, 1, {{0, 7, "####"}, {15, 2, "4"}, {15, 3, "4"}});
    const SeaPlan other = drawSea(4, 1, 1, {{2, 0, "333"}});

    const std::string tiles = MapTiles(sea).packed();
    // Two 32-bit numbers, 128 and 64 with the low byte first, stand before one byte for each tile.
    // Each square is 8 by 8 tiles, so 16 by 8 squares give 128 by 64.
    ASSERT_EQ(tiles.size(), 8u + 128 * 64);
    EXPECT_EQ(tiles.substr(0, 8), std::string("\x80\0\0\0\x40\0\0\0", 8));
    EXPECT_EQ(tiles[8], 1) << "the lowest row comes first";
    EXPECT_EQ(tiles.back(), 0);

    // The way in column 15, rows 2 and 3, begins at x 15 * 128 = 1920 and reaches from y 512 to
    // 768. In sea 4 the way back covers x 256 to 640, so ships appear at its middle, 448, and two
    // squares below the top row's middle: 960 - 256 = 704.
    const engine::Value entry = packedMap(sea, {sea, other})["Entries"][0];
    const struct {
        const char* key;
        int value;
    } expected[] = {
        {"DestinationMapID", 4}, {"OriginX", 1920}, {"OriginY", 512}, {"Width", 128},
        {"Height", 256},         {"AppearX", 448},  {"AppearY", 704},
    };
    for (const auto& e : expected) EXPECT_EQ(entry[e.key].toInt(), e.value) << e.key;
}
