/*
 * Shows floating messages on the game's stage and checks where they stand, how long they last and
 * when they appear. A message waits until the root view's next update puts it on the layer, so
 * each test lets time pass before it looks there.
 */
#include "ui/toolkit/FloatMessage.h"

#include <thread>

#include "tests/ui/GameStage.h"

namespace {

struct FloatMessageTest : GameStage {
    // The root view ages them.
    void pass(float seconds) {
        // The half rounds to whole steps: 0.5 seconds make 15, and 3.8 make 114.
        for (int frames = int(seconds * 30 + 0.5f); frames > 0; --frames) {
            GameView::singleton()->update(frame);
            play(1);
        }
    }
};

} // namespace

TEST_F(FloatMessageTest, TheNewestIsLowestAndTheOldestStaysInSight) {
    FloatMessage::showContent("one");
    pass(0.5f);
    // A reference to the layer's own list, so it also holds the messages that come later.
    const auto& shown = layer->children();
    EXPECT_EQ(shown.at(0)->position(), (engine::Point{240, 256}));
    for (const char* text : {"two\nlines", "three"}) {
        FloatMessage::showContent(text);
        pass(0.5f);
    }
    ASSERT_EQ(shown.size(), 3u);
    for (const size_t i : {0, 1}) {
        const engine::Rect upper = shown[i]->boundingBox(), lower = shown[i + 1]->boundingBox();
        EXPECT_EQ(upper.y - (lower.y + lower.height), 10) << i;
    }
    const engine::Rect oldest = shown[0]->boundingBox();
    EXPECT_LT(oldest.y + oldest.height, 320);
}

TEST_F(FloatMessageTest, FadesAfterFourSeconds) {
    FloatMessage::showContent("<sprite=coin-icon-small.png>5");
    pass(0.1f);
    const auto text = layer->children().at(0)->children().at(1);
    // However long a frame takes, the player has time to read.
    GameView::singleton()->update(10);
    pass(3.8f);
    EXPECT_EQ(text->opacity(), 255);
    pass(0.3f);
    // By now 126 ordinary steps have passed, or 4.2 seconds, and the text is halfway gone.
    EXPECT_NEAR(text->opacity(), 140, 20);
    pass(0.4f);
    EXPECT_TRUE(layer->children().empty());
}

TEST_F(FloatMessageTest, ComesFromAnyThreadAndGoesWithTheScreen) {
    // The join makes sure that the message was handed over before the layer is found empty.
    std::thread([] { FloatMessage::showContent("from a script"); }).join();
    EXPECT_TRUE(layer->children().empty());
    pass(0.1f);
    EXPECT_EQ(textsOf(*layer), "from a script");
    FloatMessage::showContent("too late");
    // This also drops a message that is still waiting for the update.
    FloatMessage::clearAllMessageBox();
    pass(0.1f);
    EXPECT_TRUE(layer->children().empty());
}
