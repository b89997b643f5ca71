/*
 * Tries out how the player's ship steers by a heading and how it sails to a point, on small charts
 * written as text. A test puts the ship on a tile, gives it a Navigation or a Sail as its next
 * action and then calls update with small time steps, for nothing moves by itself. Row 0 is the
 * lowest line of a chart, so heading up leads to the lines above it.
 */
#include "world/Navigation.h"

#include "tests/world/SeaTest.h"
#include "world/Sail.h"

namespace {

// The player's ship without a crew: it makes 5 units a second.
struct NavigationTest : SeaTest {
    void place(int32_t column, int32_t row) const { ship()->position = SceneMap::middleOf({column, row}); }
    _TileCoord tile() const { return SceneMap::tileOf(ship()->position); }
    // Until nothing is left to do. False when it takes too long, or when the ship runs ashore.
    bool sail() const {
        // The limit is 10,000 steps of 0.1 s, or 5,000 units of way. The first three frames are
        // not judged, so that an Idle from before the voyage is not taken for its end.
        for (int frame = 0; frame < 10'000; ++frame) {
            ship()->update(0.1f);
            if (frame > 2 && ship()->getCurrentAction()->type() == ActionKind::Idle) return true;
            if (!ship()->canPass(ship()->position)) return false;
        }
        return false;
    }

    void onArrival() { ++arrivals; }
    int arrivals = 0;
};

TEST_F(NavigationTest, SteersAlongACoast) {
    load(5, {
                "..........",
                "..####....",
                "..........",
                "..........",
            });
    const struct {
        _TileCoord start;
        _Direction direction;
        _TileCoord end;
    } cases[] = {
        {{2, 0}, _DirectionUp, {6, 1}},   // it meets the land at a right angle, and turns right
        {{8, 3}, _DirectionLeft, {3, 3}}, // nothing is in its way
        {{9, 1}, _DirectionDownLeft, {4, 0}},
    };
    for (const auto& c : cases) {
        place(c.start.x, c.start.y);
        ship()->direction = c.direction;
        ship()->setNextAction(engine::make<Navigation>(*ship(), c.direction));
        // Seventeen seconds make 85 units, which bring the second case from column 8 to 3. In the
        // third the way down ends after one row at the edge of the chart, and the rest is made to
        // the left.
        for (int frame = 0; frame < 170; ++frame) ship()->update(0.1f);
        EXPECT_EQ(tile(), c.end) << c.start << " to " << tile();
    }
}

TEST_F(NavigationTest, GetsOffACornerOfTheLand) {
    load(5, {"...", "###", "###", "###"});
    // This place is on land, just below its upper edge; 10 units upwards bring the ship into the
    // water.
    ship()->position = {24, 43};
    ship()->direction = _DirectionUp;
    ship()->setNextAction(engine::make<Navigation>(*ship(), _DirectionUp));
    for (int frame = 0; frame < 20; ++frame) ship()->update(0.1f);
    EXPECT_TRUE(ship()->canPass(ship()->position));

    // But not across the land: there it stops.
    ship()->position = {24, 20};
    for (int frame = 0; frame < 20; ++frame) ship()->update(0.1f);
    EXPECT_EQ(ship()->position, (engine::Point{24, 20}));
    EXPECT_EQ(ship()->getCurrentAction()->type(), ActionKind::Idle);
}

TEST_F(NavigationTest, SailsToAPointAndReportsIt) {
    load(5, {
                "..........",
                ".#######..",
                ".#.....#..",
                ".#.....#..",
                ".#.....#..",
                ".####..#..",
                "..........",
                "..........",
            });
    const struct {
        const char* situation;
        _TileCoord start, goal, end;
    } cases[] = {
        {"out of a lagoon", {3, 4}, {9, 6}, {9, 6}},
        {"to land: as near as it can", {9, 4}, {7, 4}, {8, 4}},
        {"where it lies already", {3, 4}, {3, 4}, {3, 4}},
    };
    for (const auto& c : cases) {
        // One report is due for each voyage, also when the ship has no way to make.
        arrivals = 0;
        place(c.start.x, c.start.y);
        ship()->setNextAction(engine::make<Sail>(*ship(), SceneMap::middleOf(c.goal),
                                                 engine::Callback(this, &NavigationTest::onArrival)));
        EXPECT_TRUE(sail()) << c.situation;
        EXPECT_EQ(tile(), c.end) << c.situation << ": " << tile();
        EXPECT_EQ(arrivals, 1) << c.situation;
    }
}

// Being exactly where it wants to go next is no reason to get lost.
TEST_F(NavigationTest, ArrivesInAnyFrame) {
    load(5, openWater(20, 4));
    for (const float frame : {0.0f, 0.001f, 100.0f}) {
        place(2, 2);
        const auto voyage = engine::make<Sail>(*ship(), SceneMap::middleOf({12, 2}));
        ASSERT_TRUE(voyage->init());
        // Moved after init has laid the way, the ship has a distance of zero before it in the
        // small frames. The frame of 100 s would carry it 500 units, far past the goal, and it has
        // to stop there.
        if (frame < 1) ship()->position = SceneMap::middleOf({12, 2});
        voyage->update(frame);
        EXPECT_TRUE(voyage->isFinished()) << frame;
        EXPECT_EQ(ship()->position, SceneMap::middleOf({12, 2})) << frame;
    }
}

} // namespace
