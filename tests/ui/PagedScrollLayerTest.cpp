/*
 * Moves a PagedScrollLayer by finger and by wheel and checks which pages and items it reports. The
 * fixture's open builds a pager, jumps to the page wanted and hooks up callbacks that add words to
 * heard, so a test reads the events and their order as one string. The clock is set by hand,
 * because the time between two taps decides whether they make a double tap.
 */
#include "ui/toolkit/PagedScrollLayer.h"

#include "platform/engine/Clock.h"
#include "platform/engine/Menu.h"
#include "tests/engine/Stage.h"

using engine::Point;

namespace {

// Pages of 2 x 2 items of 150 x 100, in a window at (60, 50).
class PagerTest : public Stage {
protected:
    PagerTest() { engine::Clock::set(1'000'000'000); }
    ~PagerTest() override { engine::Clock::release(); }

    engine::Ref<PagedScrollLayer> open(int count, int page = 1) {
        // The pager of the case before would otherwise lie at the same place and take part in the
        // touches.
        scene->removeAllChildren();
        std::vector<engine::Ref<engine::Layer>> pages(size_t(count), nullptr);
        for (auto& layer : pages) {
            layer = engine::make<engine::Layer>();
            // A page's layer has the size of one item, so the window of 300 x 200 shows 2 x 2 of
            // them.
            layer->setContentSize({150, 100});
        }
        // The last number is that of the items: ten, so the third page has 8 and 9 and two empty
        // places.
        const auto pager = put(engine::make<PagedScrollLayer>(pages, engine::Rect{60, 50, 300, 200}, 0, 10));
        pager->moveToPage2(page);
        pager->setPageShownCallback({this, &PagerTest::onShown});
        pager->setItemTapCallback({this, &PagerTest::onItem});
        pager->setItemDoubleTapCallback({this, &PagerTest::onItemTwice});
        // A second passes, so that no earlier tap can pair up with the first one on this pager.
        engine::Clock::advance(1'000'000);
        heard.clear();
        return pager;
    }
    void swipe(Point from, Point to) {
        director.touchDown(0, from);
        director.touchMove(0, to);
        director.touchUp(0, to);
        // Enough frames for the page to come to rest and report itself.
        play(11);
    }
    void onShown(int page) { heard += "page " + std::to_string(page) + " "; }
    void onItem(int item) { heard += "item " + std::to_string(item) + " "; }
    void onItemTwice(int item) { heard += "twice " + std::to_string(item) + " "; }

    std::string heard;

public:
    // Public, since the tests are classes derived from this one and may not name a protected
    // member as &PagerTest::onPull.
    void onPull() { heard += "pulled "; }
    void onButton() { heard += "button "; }
};

} // namespace

TEST_F(PagerTest, FollowsTheFinger) {
    // A page is 300 wide, so moving by 100 springs back and 101 turns it. Items count from 0, four
    // to a page, row by row from the top. A finger that goes from 190 to 230 on page 2 still means
    // item 4: the window begins at 60, and 230 - 60 - 40 = 130 is in the first column of 150.
    const struct {
        const char* name;
        int page;
        Point from, to;
        const char* heard;
    } cases[] = {
        {"a third of the page springs back", 1, {260, 60}, {160, 60}, "item 3 page 1 "},
        {"more turns it", 1, {260, 60}, {159, 60}, "page 2 "},
        {"and back", 2, {100, 60}, {201, 60}, "page 1 "},
        {"nothing before the first", 1, {100, 60}, {300, 60}, "page 1 "},
        {"nothing after the last", 3, {300, 60}, {100, 60}, "page 3 "},
        {"the last item", 3, {300, 60}, {300, 60}, "item 11 page 3 "},
        {"the item moves with the finger", 2, {190, 240}, {230, 240}, "item 4 page 2 "},
        {"beside the window", 1, {50, 60}, {50, 60}, ""},
    };
    for (const auto& c : cases) {
        open(3, c.page);
        swipe(c.from, c.to);
        EXPECT_EQ(heard, c.heard) << c.name;
    }
}

TEST_F(PagerTest, CountsTwoQuickTapsAsADoubleTap) {
    // Two taps 200 milliseconds apart belong together, 300 are too many. A single tap reports even
    // an empty place, such as 10, the eleventh; a double tap there stays silent.
    const struct {
        Point place;
        int milliseconds;
        const char* heard;
    } cases[] = {
        {{70, 240}, 200, "item 8 item 8 twice 8 "},
        {{70, 240}, 300, "item 8 item 8 "},
        {{70, 60}, 200, "item 10 item 10 "}, // there are only ten items
    };
    for (const auto& c : cases) {
        open(3, 3);
        tap(c.place);
        engine::Clock::advance(c.milliseconds * 1000);
        tap(c.place);
        EXPECT_EQ(heard, c.heard);
    }
}

TEST_F(PagerTest, ReturnsWhenTheTouchIsLost) {
    const auto pager = open(3);
    pager->setPageMoveCallback({this, &PagerTest::onPull});
    director.touchDown(0, {200, 100});
    director.touchMove(0, {120, 100});
    // The page follows by the same 80: from 60 to -20.
    EXPECT_EQ(pager->position(), (Point{-20, 50}));
    director.touchCancel(0);
    play(11);
    EXPECT_EQ(pager->position(), (Point{60, 50}));
    // Though 80 is less than a third of the page, a lost touch chooses no item.
    EXPECT_EQ(heard, "pulled page 1 ");
}

TEST_F(PagerTest, RefusesTouchesWithoutPages) {
    const auto pager = open(0);
    director.touchDown(0, {200, 100});
    director.touchMove(0, {120, 100});
    EXPECT_EQ(pager->position(), (Point{60, 50}));
    director.touchUp(0, {120, 100});
    EXPECT_EQ(heard, "");
}

TEST_F(PagerTest, TheFirstFingerHasThePages) {
    const auto pager = open(3);
    director.touchDown(0, {200, 100});
    director.touchDown(1, {300, 100});
    // The second finger moves by 200 without effect; the first then moves by 10 and takes the page
    // from 60 to 50.
    director.touchMove(1, {100, 100});
    EXPECT_EQ(pager->position(), (Point{60, 50}));
    director.touchMove(0, {190, 100});
    EXPECT_EQ(pager->position(), (Point{50, 50}));
}

// The page's own buttons work, and a swipe may begin on them.
TEST_F(PagerTest, TakesTheFingerFromAButton) {
    const auto pager = open(3);
    const auto button = engine::make<engine::MenuItem>(engine::Callback{this, &PagerTest::onButton});
    button->setContentSize({300, 200});
    button->setPosition({150, 100});
    pager->children()[0]->addChild(engine::make<engine::Menu>(std::vector{button}));
    tap({200, 100});
    play(11);
    EXPECT_EQ(heard, "button ");
    // The button covers the whole page, so the swipe starts on it. Once the pager has taken the
    // finger, the button must not be called again.
    swipe({300, 100}, {150, 100});
    EXPECT_EQ(heard, "button page 2 ");
}

TEST_F(PagerTest, TheWheelTurnsOnePageAfterTheOther) {
    // Negative steps go on, positive ones go back. Two halves add up to a page, while steps of -1,
    // -1 and -3 in a row still turn just one. Where there is no page nothing is reported, unlike
    // after a swipe, which names the page it returns to.
    const struct {
        const char* name;
        int page;
        std::initializer_list<float> steps;
        const char* heard;
    } cases[] = {
        {"down", 1, {-1}, "page 2 "},
        {"up", 3, {1}, "page 2 "},
        {"however fast", 1, {-1, -1, -3}, "page 2 "},
        {"many small ones", 1, {-0.5f, -0.5f}, "page 2 "},
        {"no page there", 1, {1}, ""},
    };
    for (const auto& c : cases) {
        open(3, c.page);
        for (const float steps : c.steps) director.turnWheel({200, 100}, steps);
        play(11);
        EXPECT_EQ(heard, c.heard) << c.name;
    }
}
