/*
 * Checks the search for a way over a grid of tiles, without ships or a sea. A Chart turns lines of
 * text into the selector that PathSeeker asks for each tile, and runs one search with a new
 * seeker. The tests then compare the route: its turning points, its end and whether the goal was
 * reached.
 */
#include <gtest/gtest.h>

#include <string>

#include "tests/world/Tiles.h"

namespace {

// A chart of tiles, the top row first: "." is water.
struct Chart {
    std::vector<std::string> lines;

    PathSeeker::Route seek(_TileCoord start, _TileCoord goal, bool bestEffort = false) const {
        PathSeeker seeker;
        seeker.SetWithMapTileSize(int32_t(lines.front().size()), int32_t(lines.size()));
        seeker.SetPathSelector([this](int32_t x, int32_t y) {
            return lines[lines.size() - 1 - size_t(y)][size_t(x)] == '.' ? 4 : -1;
        });
        return seeker.SeekPath(start, goal, bestEffort);
    }
};

using Way = PathSeeker::_Pathway;

const Chart bay{{
    "######....",
    "..#####...",
    "......#...",
    "......#...",
    "..#####...",
    "..........",
    "..........",
}};

} // namespace

TEST(PathSeeker, TellsWhereTheWayTurns) {
    const struct {
        const char* situation;
        _TileCoord start, goal;
        Way way;
    } cases[] = {
        {"straight on", {1, 1}, {7, 1}, {{7, 1}}},
        {"to the next tile", {8, 1}, {9, 2}, {{9, 2}}},
        {"out of the bay and around it", {5, 3}, {8, 3}, {{2, 3}, {1, 2}, {2, 1}, {6, 1}, {8, 3}}},
    };
    // The path begins with the start, but the way leaves it out: it holds the turns and the goal.
    // Six tiles straight on are therefore one entry.
    for (const auto& c : cases) {
        const PathSeeker::Route route = bay.seek(c.start, c.goal);
        ASSERT_TRUE(route.reached) << c.situation;
        EXPECT_EQ(route.way, c.way) << c.situation;
        EXPECT_EQ(route.path.front(), c.start) << c.situation;
        EXPECT_EQ(route.end, c.goal) << c.situation;
    }
}

TEST(PathSeeker, GoesAsNearAsItCanWhenAsked) {
    const struct {
        const char* situation;
        _TileCoord start, goal;
        bool bestEffort;
        _TileCoord end;
        size_t wayLength;
    } cases[] = {
        {"the goal is land", {9, 3}, {6, 3}, true, {7, 3}, 1},
        {"nobody wants to go as near as he can", {9, 3}, {6, 3}, false, {9, 3}, 0},
        {"already there", {3, 1}, {3, 1}, true, {3, 1}, 0},
        {"no way begins at the edge", {0, 3}, {5, 1}, true, {0, 3}, 1},
    };
    for (const auto& c : cases) {
        // Mind that lying at the goal already does not count as reached.
        const PathSeeker::Route route = bay.seek(c.start, c.goal, c.bestEffort);
        EXPECT_FALSE(route.reached) << c.situation;
        EXPECT_EQ(route.end, c.end) << c.situation;
        EXPECT_EQ(route.way.size(), c.wayLength) << c.situation;
    }
}

TEST(PathSeeker, GivesUpAfterFiveThousandTiles) {
    Chart ocean{std::vector<std::string>(200, std::string(200, '.'))};
    ocean.lines[10][150] = '#';
    const PathSeeker::Route route = ocean.seek({20, 20}, {150, 189}, true);
    EXPECT_FALSE(route.reached);
    EXPECT_EQ(route.expansions, PathSeeker::limit);
    EXPECT_EQ(route.end, (_TileCoord{149, 189}));
}

// Marks of earlier searches may not count in later ones, also after the stamps have begun anew.
TEST(PathSeeker, ForgetsEarlierSearches) {
    PathSeeker seeker;
    seeker.SetWithMapTileSize(4, 3);
    seeker.SetPathSelector([](int32_t, int32_t) { return 4; });
    // One seeker serves for all rounds. 70,000 is more than the 65,536 values of a 16-bit counter.
    // Each path has three tiles: the start, one between and the goal.
    for (int32_t i = 0; i < 70'000; ++i) ASSERT_EQ(seeker.SeekPath({1, 1}, {3, 2}).path.size(), 3u) << i;
}
