/*
 * Asks for a window larger than SDL's offscreen display and checks that it gets the display's size
 * instead.
 */
#include "platform/engine/Window.h"

#include <gtest/gtest.h>

#include <cstdlib>

TEST(Window, FitsADisplayThatIsSmaller) {
    // Its display has 1024 x 768 points.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const auto window = engine::Window::open("", 1920, 1280, false);
    // Unset before the assertion, which leaves the test when it fails.
    unsetenv("SDL_VIDEODRIVER");
    ASSERT_TRUE(window);
    EXPECT_EQ(window->width(), 1024);
    EXPECT_EQ(window->height(), 768);
}
