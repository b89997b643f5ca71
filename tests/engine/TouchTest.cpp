/*
 * Sends touches through the director and checks who is asked, in what order, and what becomes of a
 * touch when its layer leaves, hides or closes halfway. Panel writes one letter for each event, so
 * that a whole touch reads as "ae" or "ame"; buttons made by the fixture count their presses
 * instead. The layers and menus compete for the same finger, and a test tells from the strings and
 * the count where it went.
 */
#include "platform/engine/Layer.h"
#include "platform/engine/Menu.h"
#include "platform/engine/Touch.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

// Notes what it hears: asked, moved, ended, cancelled.
class Panel : public Layer {
public:
    // What touchBegan answers is claims: a panel that refuses hears nothing more of that finger.
    // With swallows, a claimed touch goes no further; without it, the next layers are still asked.
    explicit Panel(int priority = 0, bool claims = true, bool swallows = true) : claims(claims) {
        setTouchPriority(priority);
        setTouchSwallows(swallows);
        setTouchEnabled(true);
    }
    bool touchBegan(Touch&) override {
        heard += "a";
        // Runs while the touch is being handed out, so a test can change the tree at just that
        // moment.
        if (atTouch) atTouch();
        return claims;
    }
    void touchMoved(Touch& touch) override { heard += "m", way = touch.location() - touch.startLocation(); }
    void touchEnded(Touch&) override { heard += "e"; }
    void touchCancelled(Touch&) override { heard += "c"; }

    std::string heard;
    Point way;
    std::function<void()> atTouch;

private:
    const bool claims;
};

class TouchTest : public Stage {
protected:
    // A button on a layer of its own.
    Ref<MenuItem> button(const Ref<Node>& parent, Rect area) {
        const auto item = make<MenuItem>(Callback{this, &TouchTest::onPress});
        item->setContentSize({area.width, area.height});
        // The item is placed by its middle: the area {100, 100, 50, 20} puts it at (125, 110),
        // from where it covers x 100 to 150 and y 100 to 120.
        item->setPosition(area.middle());
        parent->addChild(make<Menu>(std::vector{item}));
        return item;
    }
    void onPress(Object* sender) { ++presses, presser = sender; }

    int presses = 0;
    Object* presser = nullptr;
};

} // namespace

TEST_F(TouchTest, TheLowerPriorityAndThenTheLaterDrawnComeFirst) {
    const auto below = make<Panel>(-188), above = make<Panel>(-188);
    const auto first = put(make<Node>()), second = put(make<Node>());
    first->addChild(below);
    second->addChild(above);
    // Drawn on top of both, but -100 is asked after -188, so priority counts before the drawing
    // order.
    const auto nearest = put(make<Panel>(-100), 99);
    tap({240, 160});
    EXPECT_EQ(above->heard, "ae");
    EXPECT_EQ(below->heard, "");
    // Hiding the parent is enough to take the panel on it out of the running.
    second->setVisible(false);
    tap({240, 160});
    EXPECT_EQ(below->heard, "ae");
    // With above still hidden, -100 now comes before -50. The new priority has to count from the
    // next touch on, without adding the panel again.
    below->setTouchPriority(-50);
    tap({240, 160});
    EXPECT_EQ(nearest->heard, "ae");
}

TEST_F(TouchTest, SeveralMayHoldOneFinger) {
    // They are asked in the order -1, 0, 5. The deaf one refuses, the list claims without
    // swallowing, and so the one behind can hold the same finger as well.
    const auto behind = put(make<Panel>(5)), list = put(make<Panel>(0, true, false));
    const auto deaf = put(make<Panel>(-1, false));
    director.touchDown(0, {10, 10});
    director.touchMove(0, {13, 14});
    director.touchUp(0, {13, 14});
    EXPECT_EQ(behind->heard, "ame");
    EXPECT_EQ(list->heard, "ame");
    // The way is measured from where the finger came down: (13, 14) less (10, 10).
    EXPECT_EQ(list->way, (Point{3, 4}));
    EXPECT_EQ(deaf->heard, "a");
}

// The veil of a story lets one touch through to the button that it points at.
TEST_F(TouchTest, AVeilThatComesBackIsAskedOnce) {
    const auto item = button(scene, {100, 100, 50, 20});
    const auto veil = put(make<Panel>(-256, false), 100);
    // The veil leaves and comes back while it is being asked. It must not be asked again for the
    // same touch, which would read "aa", and as it refuses, the button still gets its turn.
    veil->atTouch = [&] {
        veil->removeFromParent();
        put(veil, 100);
    };
    tap({110, 110});
    EXPECT_EQ(veil->heard, "a");
    EXPECT_EQ(presses, 1);
    EXPECT_EQ(presser, item.get());
}

TEST_F(TouchTest, WhoLetsGoHearsItOnce) {
    const struct {
        const char* what;
        std::function<void(Panel&)> letGo;
    } cases[] = {
        {"switched off", [](Panel& panel) { panel.setTouchEnabled(false); }},
        {"removed", [](Panel& panel) { panel.removeFromParent(); }},
        {"its screen removed", [](Panel& panel) { panel.parent()->removeFromParent(); }},
        {"the game paused", [](Panel&) { Director::singleton().pause(), Director::singleton().resume(); }},
    };
    for (const auto& c : cases) {
        const auto screen = put(make<Node>());
        const auto panel = make<Panel>();
        screen->addChild(panel);
        director.touchDown(0, {10, 10});
        c.letGo(*panel);
        // It can be touched again while the finger is still down, yet the move and the lift below
        // must not reach it: whoever has let go of a touch doesn't get it back.
        panel->setTouchEnabled(true);
        director.touchMove(0, {20, 10});
        director.touchUp(0, {20, 10});
        EXPECT_EQ(panel->heard, "ac") << c.what;
        // Clears the stage, or the panel that is switched on again would hear the touches of the
        // next case.
        scene->removeAllChildren();
    }
}

TEST_F(TouchTest, AButtonFiresWhereTheFingerLifts) {
    const Rect area{100, 100, 50, 20};
    const auto item = button(scene, area);
    // The finger comes down at the first point of the way and lifts at the last. (150, 120) is the
    // far corner of the area and still counts as inside, while x 99 is just off its left edge.
    const struct {
        const char* what;
        std::vector<Point> way;
        int presses;
    } cases[] = {
        {"a tap", {{110, 110}}, 1},
        {"out and back", {{110, 110}, {10, 10}, {150, 120}}, 1},
        {"left", {{110, 110}, {99, 110}}, 0},
        {"from outside", {{99, 110}, {110, 110}}, 0},
    };
    for (const auto& c : cases) {
        presses = 0;
        director.touchDown(0, c.way.front());
        for (const Point point : c.way) {
            director.touchMove(0, point);
            // Selected means that the finger began on the button and is on it now. One that slides
            // in from outside doesn't select it.
            EXPECT_EQ(item->isSelected(), area.contains(point) && area.contains(c.way.front())) << c.what;
        }
        director.touchUp(0, c.way.back());
        EXPECT_EQ(presses, c.presses) << c.what;
        EXPECT_FALSE(item->isSelected()) << c.what;
    }
}

TEST_F(TouchTest, OnlyButtonsThatThePlayerCanUseTakeATouch) {
    const struct {
        const char* what;
        std::function<void(MenuItem&)> change;
        bool presses;
    } cases[] = {
        {"usable", [](MenuItem&) {}, true},
        {"hidden", [](MenuItem& item) { item.setVisible(false); }, false},
        {"disabled", [](MenuItem& item) { item.setEnabled(false); }, false},
        {"clipped away",
         [](MenuItem& item) {
             // The item's parent is its menu, and the menu's parent is the box. The clip ends at x
             // 100 and y 40, so the tap at (110, 110) lies outside it.
             item.parent()->parent()->setClipBox({0, 0, 100, 40});
         },
         false},
        {"in a box half as large", [](MenuItem& item) { item.parent()->parent()->setScale(0.5f); }, false},
        {"its menu hidden", [](MenuItem& item) { item.parent()->setVisible(false); }, false},
    };
    for (const auto& c : cases) {
        const auto behind = put(make<Panel>()), box = put(make<Panel>());
        box->setPlacedByAnchor(true);
        // With the corner as its anchor the box shrinks towards (0, 0). At half size the button
        // covers x 50 to 75 and y 50 to 60, and the tap at (110, 110) misses it.
        box->setAnchor({0, 0});
        c.change(*button(box, {100, 100, 50, 20}));
        presses = 0;
        tap({110, 110});
        EXPECT_EQ(presses, c.presses ? 1 : 0) << c.what;
        EXPECT_EQ(box->heard, c.presses ? "" : "ae") << c.what << ": the touch goes on to what lies behind";
        scene->removeAllChildren();
    }
}

// A battle ends while the player presses "Attack".
TEST_F(TouchTest, AScreenThatHidesUnderTheFingerIsNotPressed) {
    const auto screen = put(make<Node>());
    button(screen, {100, 100, 50, 20});
    director.touchDown(0, {110, 110});
    // The finger is already on the button and will lift within it, so nothing but the hidden
    // parent can keep the press from firing.
    screen->setVisible(false);
    director.touchUp(0, {110, 110});
    EXPECT_EQ(presses, 0);
}

TEST_F(TouchTest, AMenuServesOneFinger) {
    const auto panel = put(make<Panel>());
    button(scene, {100, 100, 50, 20});
    director.touchDown(0, {110, 110});
    // The menu is busy with finger 0 and refuses this one, which goes on to the panel though it
    // lies on the button. Lifting it neither fires the button nor disturbs the first finger.
    director.touchDown(1, {120, 110});
    director.touchUp(1, {120, 110});
    EXPECT_EQ(presses, 0);
    EXPECT_EQ(panel->heard, "ae");
    director.touchUp(0, {110, 110});
    EXPECT_EQ(presses, 1);
}

namespace {

// A screen whose own button removes it. The holder is the test's variable by reference, so that
// onClose can drop the last reference the test has.
class ClosingScreen : public Panel {
public:
    explicit ClosingScreen(Ref<ClosingScreen>& holder) : holder(holder) {
        auto item = make<MenuItem>(Callback{this, &ClosingScreen::onClose});
        item->setContentSize({100, 100});
        addChild(make<Menu>(std::vector{item}));
    }
    void onClose() {
        removeFromParent();
        holder = nullptr;
        // The parent and the holder have both let go by now. This write needs whoever called to
        // keep the screen alive until the callback returns.
        closed = true;
    }

private:
    Ref<ClosingScreen>& holder;
    bool closed = false;
};

} // namespace

TEST_F(TouchTest, AScreenMayCloseItselfFromItsButton) {
    Ref<ClosingScreen> screen;
    // The variable is declared before this line because the constructor takes a reference to it;
    // it is filled only when put() returns.
    screen = put(make<ClosingScreen>(screen));
    const Weak<Node> known = screen.get();
    tap({10, 10});
    EXPECT_FALSE(known);
}

TEST_F(TouchTest, WhatStandsOnAScreenComesBeforeIt) {
    // The list is asked first although -10 is far behind -228: a layer comes before the one it
    // stands on, whatever their priorities are.
    const auto screen = put(make<Panel>(-228)), list = make<Panel>(-10);
    screen->addChild(list);
    tap({240, 160});
    EXPECT_EQ(list->heard, "ae");
    EXPECT_EQ(screen->heard, "");
}
