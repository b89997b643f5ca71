/*
 * Checks how a dialog moves in and out, what it reports, and when it takes touches. A test sets a
 * style for the panel, gives orders to show or hide, and lets frames pass; the letters in heard
 * tell which motions came to their end. Whatever the style or the interruption, the panel must
 * finish at rest.
 */
#include "ui/toolkit/ViewLayer.h"

#include "tests/engine/Stage.h"

using engine::Point;

namespace {

// A dialog on the stage, whose panel moves and which carries a list.
class ViewLayerTest : public Stage {
protected:
    struct Dialog : ViewLayer {
        void onShown() override { heard += "s"; }
        void onHidden() override { heard += "h"; }
        std::string heard;
    };
    // The dialog is hidden last, so that the first show() has something to do, and the panel gets
    // its place before any motion starts from it.
    ViewLayerTest() {
        dialog->addChild(panel);
        dialog->addChild(list);
        dialog->addManagedLayerWithTouchEnabled(list, false);
        panel->setPosition(rest);
        dialog->setVisible(false);
    }
    void use(int style) { dialog->setTargetShowStyleReverseHide(panel.get(), _ShowStyle(style), true); }

    static constexpr Point rest{30, 40};
    // Frames within which any motion tested here is over.
    static constexpr int wholeMotion = 14;
    const engine::Ref<Dialog> dialog = put(engine::make<Dialog>());
    const engine::Ref<engine::Node> panel = engine::make<engine::Node>();
    const engine::Ref<engine::Layer> list = engine::make<engine::Layer>();
};

} // namespace

TEST_F(ViewLayerTest, LeavesTheWayItCame) {
    // Offsets from rest. In style 2 the panel starts 200 below its place, at {30, -160}, and
    // leaves towards 320 below it.
    const struct {
        int style;
        Point comesFrom, goesTo;
    } cases[] = {
        {2, {0, -200}, {0, -320}}, {3, {-300, 0}, {-480, 0}}, {4, {0, 200}, {0, 320}}, {5, {300, 0}, {480, 0}},
        {6, {0, -160}, {0, -240}}, {7, {-240, 0}, {-360, 0}}, {8, {0, 160}, {0, 240}}, {9, {240, 0}, {360, 0}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE("style " + std::to_string(c.style));
        use(c.style);
        dialog->heard.clear();
        dialog->show();
        EXPECT_EQ(panel->position() - rest, c.comesFrom);
        play(wholeMotion);
        EXPECT_EQ(panel->position(), rest);
        EXPECT_TRUE(list->isTouchEnabled());

        dialog->hide();
        // The list goes deaf when the hiding begins, not when it ends.
        EXPECT_FALSE(list->isTouchEnabled());
        Point farthest;
        for (int i = 0; i < wholeMotion && dialog->isVisible(); ++i) {
            // Read before each frame, because the panel is back at rest once the dialog is hidden.
            // The last value is thus the last place seen; in style 2 it must be less than 160 from
            // the goal.
            farthest = panel->position() - rest;
            play(1);
        }
        EXPECT_LT((c.goesTo - farthest).length(), c.goesTo.length() / 2) << "a frame before the end";
        EXPECT_FALSE(dialog->isVisible());
        EXPECT_FALSE(dialog->isTouchEnabled());
        EXPECT_EQ(panel->position(), rest);
        EXPECT_EQ(dialog->heard, "sh");
    }
}

TEST_F(ViewLayerTest, FollowsTheLastOrder) {
    const struct {
        const char* orders; // each after the other by a few frames: Show, Hide, or Leave the stage and return
        bool visible;
        // Only a motion that ends is heard. "SH" gives just "h", as the showing was cut short, and
        // "SHS" just "s".
        const char* heard;
    } cases[] = {
        {"S", true, "s"},  {"SS", true, "s"},   {"SH", false, "h"},   {"SHS", true, "s"},
        {"SL", true, "s"}, {"SHL", false, "h"}, {"SHLS", true, "hs"}, {"H", false, ""},
    };
    for (const int style : {_ShowStyleNone, _ShowStylePopUp, _ShowStyleSwingDown}) {
        for (const auto& c : cases) {
            // Without a style there is no motion to interrupt, so only single orders are tried.
            if (style == _ShowStyleNone && std::string(c.orders).size() > 1) continue;
            SCOPED_TRACE(std::string(c.orders) + " in style " + std::to_string(style));
            use(style);
            // Clears away at once what the last case left; heard is emptied after it, since this
            // may be heard too.
            dialog->hideWithStyle(_HideStyleNone);
            dialog->heard.clear();
            for (const char* order = c.orders; *order; ++order) {
                if (*order == 'S') dialog->show();
                if (*order == 'H') dialog->hide();
                if (*order == 'L') {
                    const std::string before = dialog->heard;
                    dialog->removeFromParent();
                    EXPECT_EQ(dialog->heard, before) << "a screen that goes does nothing more";
                    put(dialog);
                }
                // Four frames of a motion that may take 14, so the next order comes in the middle.
                play(4);
            }
            play(wholeMotion);
            EXPECT_EQ(dialog->isVisible(), c.visible);
            EXPECT_EQ(list->isTouchEnabled(), c.visible);
            EXPECT_EQ(dialog->heard, c.heard);
            EXPECT_EQ(panel->position(), rest);
            EXPECT_EQ(panel->scaleX(), 1);
        }
    }
}

TEST_F(ViewLayerTest, PopsUpWhereItIsPutMeanwhile) {
    use(_ShowStylePopUp);
    dialog->show();
    // Moved while the pop-up is still running; its end must not put the panel back to the old
    // place.
    panel->setPosition({100, 50});
    play(wholeMotion);
    EXPECT_EQ(panel->position(), Point(100, 50));
}

TEST_F(ViewLayerTest, KeepsTouchesFromWhatLiesBeneath) {
    struct Sea : engine::Layer {
        // Counts the touch and claims it.
        bool touchBegan(engine::Touch&) override { return ++touches, true; }
        int touches = 0;
    };
    const auto sea = put(engine::make<Sea>(), -1);
    sea->setTouchEnabled(true);
    dialog->setTouchPriority(-10);
    dialog->show();
    // The dialog must hold touches back from the moment of show() and let them through from
    // hide(), without waiting for the motion.
    tap({5, 5});
    EXPECT_EQ(sea->touches, 0);
    dialog->hide();
    tap({5, 5});
    EXPECT_EQ(sea->touches, 1);
}
