/*
 * Asks three stretchable backgrounds for sizes below, at and above their smallest and checks what
 * they become, with the pictures that the game ships.
 */
#include <gtest/gtest.h>

#include "platform/engine/Files.h"
#include "platform/engine/SpriteFrame.h"
#include "tests/Built.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/ValueBackground.h"

using engine::Size;

namespace {

// With the game's own pictures.
struct Backgrounds : testing::Test {
    // The path comes first, for the sprite sheet is looked up under it.
    Backgrounds() {
        engine::Files::setPackagePath(built("pack/package/"));
        engine::SpriteFrames::load("gui-common.plist");
    }
    ~Backgrounds() override { engine::Files::setPackagePath(""); }
};

} // namespace

TEST_F(Backgrounds, GrowFromTheirSmallestSize) {
    // Width and height of a frame have their own least value, 20. The dialog heights here are
    // whole steps of 27 above 225: 226 becomes 252, and 500 becomes 225 + 11 * 27 = 522.
    const struct {
        Size asked, frame;
        float bar, dialog;
    } cases[] = {
        {{0, 0}, {20, 20}, 44, 225},
        {{301, 19}, {301, 20}, 301, 225},
        {{30, 226}, {30, 226}, 44, 252},
        {{400, 500}, {400, 500}, 400, 522},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.asked.height);
        EXPECT_EQ(FrameBackground::frameWithSizeHighlight(c.asked, true)->contentSizeInPixels(), c.frame);
        EXPECT_EQ(ValueBackground::valueBarWithWidth(c.asked.width)->contentSizeInPixels(), (Size{c.bar, 26}));
        const auto dialog = DialogBackground::dialogWithHeight(c.asked.height);
        EXPECT_EQ(dialog->contentSizeInPixels(), (Size{520, c.dialog}));
        // Twice the space below plus the height makes 640 when the space above is equal.
        EXPECT_NEAR(dialog->positionInPixels().y * 2 + c.dialog, 640, 1) << "in the middle";
    }
}
