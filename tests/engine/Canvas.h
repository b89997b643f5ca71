/*
 * Draws a tree of nodes and lets a test look at the pixels that came out. A test hangs its nodes
 * under root and calls draw(), which keeps a copy of the frame in picture. at() and drawn() read
 * that copy, so they need a draw() first and don't see later changes of the tree.
 */
#pragma once

#include <gtest/gtest.h>

#include "platform/engine/Node.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/Texture.h"
#include "platform/engine/Window.h"

// A window that nobody sees, 960 x 640, with a tree to draw in it.
class Canvas : public testing::Test {
protected:
    void SetUp() override {
        window = engine::Window::open("Canvas", 960, 640, true);
        ASSERT_TRUE(window);
        renderer = std::make_unique<engine::Renderer>();
    }

    void draw() {
        renderer->beginFrame(window->width(), window->height());
        root->visit(*renderer);
        renderer->endFrame();
        // Read before the swap, after which the back buffer need not hold this frame any more.
        picture = window->readPixels();
        window->swap();
    }

    // Counted from the lower left.
    engine::Color at(int x, int y) const {
        // Rows are stored from the top, so y = 0 of 640 rows reads row 639. x and y are not
        // checked and must lie inside the picture.
        const uint8_t* pixel = &picture.pixels[(size_t(picture.height - 1 - y) * picture.width + x) * 4];
        return {pixel[0], pixel[1], pixel[2]};
    }

    // The pixels that are not black, as left, right, bottom and top.
    struct Edges {
        int left, right, bottom, top;
        bool operator==(const Edges&) const = default;
        friend void PrintTo(const Edges& e, std::ostream* out) {
            *out << "x " << e.left << " to " << e.right << ", y " << e.bottom << " to " << e.top;
        }
    };
    Edges drawn() const {
        // Starts inside out, so a black frame of 960 x 640 gives 960, -1, 640, -1, and a right
        // edge below zero means that nothing was drawn.
        Edges edges{picture.width, -1, picture.height, -1};
        for (int y = 0; y < picture.height; ++y) {
            for (int x = 0; x < picture.width; ++x) {
                if (at(x, y) == engine::black) continue;
                edges = {std::min(edges.left, x), std::max(edges.right, x), std::min(edges.bottom, y),
                         std::max(edges.top, y)};
            }
        }
        return edges;
    }

    // A picture of one colour, not premultiplied.
    static engine::Picture plain(int width, int height, engine::Color color, uint8_t alpha = 255) {
        engine::Picture picture{width, height, {}};
        for (int i = 0; i < width * height; ++i) {
            picture.pixels.insert(picture.pixels.end(), {color.red, color.green, color.blue, alpha});
        }
        return picture;
    }

    // Members are destroyed from the last to the first, so the renderer goes before its window.
    std::unique_ptr<engine::Window> window;
    std::unique_ptr<engine::Renderer> renderer;
    engine::Ref<engine::Node> root = engine::make<engine::Node>();
    engine::Picture picture;
};

namespace engine {

// Stands in the namespace of Color because GoogleTest finds it through the type of its argument.
inline void PrintTo(const Color& color, std::ostream* out) {
    *out << "(" << int(color.red) << ", " << int(color.green) << ", " << int(color.blue) << ")";
}

} // namespace engine
