/*
 * Drives a scrolling list with simulated fingers and a mouse wheel and checks which rows it
 * reports, where it comes to rest and which cells it holds. Shelf is both data source and delegate
 * of the fixture's list: it hands out rows and cells, and writes the touches it hears into one
 * string. Movement takes frames, so the tests play some before they read where the list has
 * settled.
 */
#include "ui/toolkit/XSTableView.h"

#include "platform/engine/Menu.h"
#include "tests/engine/Stage.h"
#include "ui/toolkit/ViewLayer.h"

using engine::Point;
using engine::Size;

namespace {

struct Cell : XSTableViewCell {
    uint32_t shows = 0;
};

// A list of rows 40 high, in a window 200 x 200 at (100, 50): row 0 lies from y = 250 down to 210.
class Shelf : public XSTableViewDataSource, public XSTableViewDelegate {
public:
    // Twice the units of the window: 80 makes rows 40 high, and 400 fills the width of 200.
    Size cellSizeForTable(XSTableView*) override { return {400, 80}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override { return rows; }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override {
        const auto cell = table->takeCell<Cell>();
        cell->shows = index;
        return cell;
    }
    void tableCellTouched(XSTableView*, XSTableViewCell* cell) override { note(cell, ""); }
    void tableCellTouchedAgain(XSTableView*, XSTableViewCell* cell) override { note(cell, "!"); }
    void note(XSTableViewCell* cell, const char* sign) { heard += std::to_string(cell->objectID()) + sign + " "; }

    uint32_t rows = 100;
    std::string heard;
};

class TableTest : public Stage {
protected:
    TableTest() {
        list->setPosition({100, 50});
        list->setTableDelegate(&shelf);
        list->setTouchEnabled(true);
        list->reloadData();
    }
    // Filled from the top, a reloaded list is back at its beginning: for 100 rows that is offset
    // 200 - 4000 = -3800, while 0 is the far end.
    void fill(uint32_t rows) {
        shelf.rows = rows;
        shelf.heard.clear();
        list->reloadData();
    }
    // How far the list was pulled up from its beginning.
    float scrolled() const { return list->getContentOffset().y - (200 - 40.0f * float(shelf.rows)); }
    // One finger from point to point, with a frame after each move.
    void drag(std::initializer_list<Point> way, int framesOfRest = 0) {
        director.touchDown(0, *way.begin());
        for (const Point& point : way) {
            director.touchMove(0, point);
            play(1);
        }
        play(framesOfRest);
        director.touchUp(0, *(way.end() - 1));
    }
    // More than a search: a cell found must also carry its own index and have its top edge in
    // place, for row 2 unscrolled at 250 - 80 = 170.
    std::vector<uint32_t> rowsInSight() const {
        std::vector<uint32_t> found;
        for (uint32_t i = 0; i < shelf.rows; ++i) {
            const auto cell = static_cast<Cell*>(list->cellAtIndex(i));
            if (!cell) continue;
            EXPECT_EQ(cell->shows, i);
            EXPECT_EQ(cell->toScreenSpace({0, 40}).y, 250 + scrolled() - 40 * float(i));
            found.push_back(i);
        }
        return found;
    }

    Shelf shelf;
    const engine::Ref<XSTableView> list = put(XSTableView::viewWithDataSourceSize(&shelf, {200, 200}));
};

} // namespace

// Rows count down from y = 250: a tap at 140 gives 110 / 40, row 2, and one at 175 gives row 1.
// Three rows end at 130, so 120 hits nothing while 135 still hits row 2.
TEST_F(TableTest, ReportsTaps) {
    const struct {
        const char* name;
        uint32_t rows;
        std::vector<Point> taps;
        const char* heard;
    } cases[] = {
        {"the first tap selects, the second means it", 100, {{150, 140}, {150, 140}, {150, 175}}, "2 2! 1 "},
        {"an empty list", 0, {{150, 240}}, ""},
        {"below the rows of a short list", 3, {{150, 120}, {150, 135}}, "2 "},
        {"beside the list", 100, {{90, 140}, {310, 140}}, ""},
    };
    for (const auto& c : cases) {
        fill(c.rows);
        for (const Point point : c.taps) tap(point);
        EXPECT_EQ(shelf.heard, c.heard) << c.name;
    }
}

// A move of 4 is still a tap; 5 makes a drag, even if the finger returns. The distance counts from
// where the finger went down, so creeping by 2 at a time up to 8 is a drag too. Sideways the
// finger may stray inside the list, which ends at x = 300.
TEST_F(TableTest, TellsDragsFromTaps) {
    const struct {
        const char* name;
        std::vector<Point> way;
        bool isTap;
    } cases[] = {
        {"trembles", {{150, 140}, {150, 144}, {150, 140}}, true},
        {"slides", {{150, 140}, {150, 145}, {150, 140}}, false},
        {"creeps", {{150, 140}, {150, 142}, {150, 144}, {150, 146}, {150, 148}}, false},
        {"strays sideways", {{150, 140}, {200, 140}}, true},
        {"leaves sideways", {{150, 140}, {350, 140}}, false},
    };
    for (const auto& c : cases) {
        fill(100);
        director.touchDown(0, c.way.front());
        for (const Point point : c.way) director.touchMove(0, point);
        director.touchUp(0, c.way.back());
        EXPECT_EQ(!shelf.heard.empty(), c.isTap) << c.name;
        // Lets the movement of this case run out, since a finger that stops a moving list picks no
        // row.
        play(100);
    }
}

TEST_F(TableTest, GlidesOnWhenThrown) {
    drag({{150, 100}, {150, 120}, {150, 140}});
    EXPECT_EQ(scrolled(), 40);
    play(1);
    // The last move was 20 in one frame, and the list keeps that speed: 40 + 20.
    EXPECT_EQ(scrolled(), 60);
    // The finger that stops it picks no row.
    tap({150, 100});
    const float stopped = scrolled();
    play(30);
    EXPECT_EQ(scrolled(), stopped);
    EXPECT_EQ(shelf.heard, "");
    // Laid down, not thrown.
    drag({{150, 100}, {150, 140}}, 2);
    // After two frames of rest the lifted finger leaves no speed behind, so just its own 40
    // remain.
    play(30);
    EXPECT_EQ(scrolled(), stopped + 40);
}

TEST_F(TableTest, SpringsBackFromBeyondItsEnds) {
    drag({{150, 240}, {150, 60}});
    // The finger goes 180 down, but beyond its beginning the list follows by only 0.3 * 200 = 60.
    EXPECT_EQ(scrolled(), -60) << "0.3 of the view";
    play(12);
    EXPECT_EQ(scrolled(), 0);
    for (int i = 0; i < 30; ++i) drag({{150, 60}, {150, 240}});
    play(200);
    EXPECT_EQ(list->getContentOffset().y, 0);
    EXPECT_EQ(rowsInSight(), (std::vector<uint32_t>{95, 96, 97, 98, 99}));
}

TEST_F(TableTest, EndsAtItsEndsWhenItMayNotBounce) {
    list->setBounces(false);
    drag({{150, 240}, {150, 60}});
    EXPECT_EQ(scrolled(), 0);
    list->setContentOffset({0, 500});
    EXPECT_EQ(list->getContentOffset().y, 0);
    drag({{150, 100}, {150, 140}, {150, 180}});
    play(10);
    EXPECT_EQ(list->getContentOffset().y, 0);
}

TEST_F(TableTest, FillsFromTheBottomUp) {
    const struct {
        uint32_t rows;
        std::vector<Point> taps;
        const char* heard;
    } cases[] = {
        {100, {{150, 60}, {150, 95}}, "0 1 "},
        // They stand at the top, as the others do.
        {3, {{150, 60}, {150, 135}, {150, 240}}, "0 2 "},
    };
    // Row 0 now lies at the bottom, from y = 50 to 90. Three rows fill 130 to 250, so 60 hits
    // nothing, 135 row 0 and 240 row 2.
    list->setVerticalFillOrder(XSTableViewFillBottomUp);
    for (const auto& c : cases) {
        fill(c.rows);
        for (const Point point : c.taps) tap(point);
        EXPECT_EQ(shelf.heard, c.heard) << c.rows << " rows";
    }
    fill(100);
    drag({{150, 140}, {150, 100}}, 2);
    play(5);
    tap({150, 60});
    EXPECT_EQ(shelf.heard, "1 ");
}

TEST_F(TableTest, KeepsAShortListInPlace) {
    fill(3);
    drag({{150, 240}, {150, 180}, {170, 100}});
    play(30);
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(TableTest, HasOnlyTheRowsInSight) {
    EXPECT_EQ(rowsInSight(), (std::vector<uint32_t>{0, 1, 2, 3, 4}));
    // Scrolled by 390, the window shows 390 to 590: rows 9 to 14, the first and the last cut. At 0
    // exactly five fit, and row 5, which only touches the edge, has no cell.
    for (const float way : {10.0f, 390.0f, 1990.0f, 0.0f}) {
        list->setContentOffset({0, 200 - 4000 + way});
        const auto rows = rowsInSight();
        EXPECT_EQ(rows.front(), uint32_t(way / 40)) << way;
        EXPECT_EQ(rows.size(), way == 0 ? 5u : 6u) << way;
    }
}

TEST_F(TableTest, LivesWithRowsThatComeAndGo) {
    fill(3);
    shelf.rows = 4;
    drag({{150, 200}, {150, 202}}); // the next scroll finds the new one
    // A drag of 2 is short enough to count as a tap on row 1, so its note is dropped.
    shelf.heard.clear();
    tap({150, 110});
    EXPECT_EQ(shelf.heard, "3 ");
    fill(100);
    shelf.rows = 2;
    list->setContentOffset({0, -3790});
    EXPECT_EQ(list->cellAtIndex(1)->objectID(), 1u);
    EXPECT_EQ(list->cellAtIndex(2), nullptr);
    list->updateCellAtIndex(2);
    list->updateCellAtIndex(XSTableViewCell::invalidIndex);
    EXPECT_EQ(list->cellAtIndex(2), nullptr);
}

TEST_F(TableTest, StopsWhenItIsReloaded) {
    drag({{150, 100}, {150, 140}});
    play(3);
    // The list still glides here; the reload must end that too, or the next ten frames would carry
    // it away from 0.
    list->reloadData();
    play(10);
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(TableTest, ZoomsBetweenTwoFingers) {
    list->setZoomLimits(1, 3);
    director.touchDown(0, {200, 150});
    // The fingers are 0 apart, and no ratio can be taken from that.
    director.touchDown(1, {200, 150}); // on one point: no step
    director.touchMove(1, {200, 160});
    EXPECT_EQ(list->getZoomScale(), 1);
    director.touchUp(1, {200, 160});
    director.touchDown(1, {220, 150});
    // From 20 apart to 40 apart doubles the scale, within the limits of 1 to 3.
    director.touchMove(1, {240, 150});
    EXPECT_EQ(list->getZoomScale(), 2);
    director.touchUp(0, {200, 150});
    director.touchUp(1, {240, 150});
    EXPECT_EQ(shelf.heard, "");
}

// A button on a row works like any other, until the finger drags the list.
TEST_F(TableTest, TakesTheFingerFromAButton) {
    struct Counter {
        void press() { ++presses; }
        int presses = 0;
    } counter;
    const auto button = engine::make<engine::MenuItem>(engine::Callback{&counter, &Counter::press});
    button->setContentSize({20, 20});
    button->setPosition({10, 20});
    const auto menu = engine::make<engine::Menu>(std::vector{button});
    list->cellAtIndex(2)->addChild(menu);
    for (const int priority : {-200, 0}) {
        menu->setTouchPriority(priority);
        list->setContentOffset({0, 200 - 4000});
        counter.presses = 0;
        tap({110, 150});
        EXPECT_EQ(counter.presses, 1);
        // The finger comes back to the button, but the move of 10 has made it a drag, so lifting
        // it presses nothing.
        drag({{110, 150}, {110, 160}, {110, 150}}, 2);
        EXPECT_EQ(counter.presses, 1);
        drag({{110, 150}, {110, 170}}, 2);
        EXPECT_EQ(scrolled(), 20);
        EXPECT_EQ(shelf.heard, "") << "none of this means the row";
    }
    // Prices change while he presses it.
    director.touchDown(0, {110, 170});
    // The button, now at y = 170 after the scroll of 20, must survive the refresh, or the lifted
    // finger couldn't complete its press.
    list->refresh();
    director.touchUp(0, {110, 170});
    EXPECT_EQ(counter.presses, 2);
}

TEST_F(TableTest, RefreshesInPlace) {
    const struct {
        const char* name;
        uint32_t before, after;
        float scrolledBefore, scrolledAfter;
        std::optional<uint32_t> selected;
    } cases[] = {
        {"all stay", 100, 100, 390, 390, 11},    {"some come", 100, 120, 390, 390, 11},
        {"some go", 100, 20, 390, 390, 11},      {"what he saw goes", 100, 12, 390, 280, 11},
        {"his row goes", 100, 11, 390, 240, {}}, {"all go", 100, 0, 390, 0, {}},
        {"the first come", 0, 100, 0, 0, {}},
    };
    // The offset stays where the new length allows it: 20 rows can scroll 800 - 200 = 600, so 390
    // stays, but 12 rows allow 280 and 11 rows 240. The selection goes with its row: of 11 rows
    // the last is row 10.
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        fill(c.before);
        list->setContentOffset({0, 200 - 40 * float(c.before) + c.scrolledBefore});
        // In the last case there are no rows yet, and none that comes later may be selected by
        // this.
        list->select(11);
        shelf.rows = c.after;
        list->refresh();
        EXPECT_EQ(scrolled(), c.scrolledAfter);
        EXPECT_EQ(list->selectedRow(), c.selected);
        rowsInSight();
    }
}

// A tap may close and end the screen that hears of it.
TEST_F(TableTest, OutlivesItsScreen) {
    // The screen is the list's data source and delegate, so the list loses both when the screen
    // ends.
    struct Screen : ViewLayer, Shelf {
        Screen() {
            const auto list = XSTableView::viewWithDataSourceSize(this, {200, 200});
            list->setTableDelegate(this);
            list->setTouchPriority(-20);
            addChild(list);
            addManagedLayerWithTouchEnabled(list, true);
            list->reloadData();
        }
        void tableCellTouched(XSTableView* table, XSTableViewCell* cell) override {
            removeFromParent();
            table->reloadData();
            note(cell, "");
        }
    };
    engine::Weak<Screen> screen = put(engine::make<Screen>());
    tap({10, 190});
    EXPECT_FALSE(screen);
}

TEST_F(TableTest, TheWheelScrollsTheListUnderTheMouse) {
    const struct {
        const char* name;
        Point mouse;
        uint32_t rows;
        std::initializer_list<float> steps;
        float scrolled;
    } cases[] = {
        {"down", {200, 100}, 100, {-1}, 50},
        {"steps that follow each other add up", {200, 100}, 100, {-1, -1, -0.5f, 1}, 75},
        {"not beyond the beginning", {200, 100}, 100, {2}, 0},
        {"nor the end", {200, 100}, 6, {-3}, 40},
        {"beside it", {50, 100}, 100, {-1}, 0},
        {"all is in sight", {200, 100}, 3, {-1}, 0},
    };
    // One wheel step scrolls 50. Steps that follow after two frames add up: 1 + 1 + 0.5 - 1 = 1.5
    // steps, 75. Six rows are 240 high, so 40 is the furthest they go.
    for (const auto& c : cases) {
        fill(c.rows);
        for (const float steps : c.steps) {
            director.turnWheel(c.mouse, steps);
            play(2);
        }
        play(15);
        EXPECT_EQ(scrolled(), c.scrolled) << c.name;
    }
    EXPECT_EQ(shelf.heard, "") << "no row was touched";
}

TEST_F(TableTest, AScreenAboveKeepsTheWheel) {
    const auto screen = put(engine::make<ViewLayer>());
    screen->show();
    director.turnWheel({200, 100}, -1);
    play(15);
    EXPECT_EQ(scrolled(), 0);
}
