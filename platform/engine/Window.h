#pragma once

#include <memory>
#include <string>

#include "platform/engine/Geometry.h"
#include "platform/engine/Texture.h"

struct SDL_Window;

namespace engine {

// Where the picture lies in a window of any size, in window pixels from the lower left: scaled evenly and
// centred between black bars. Drawing, clip boxes and touches all use it.
struct Viewport {
    float x = 0, y = 0;
    float scale = 1; // window pixels to a node unit

    static Viewport fit(int windowWidth, int windowHeight);
    Rect toWindow(const Rect& onScreen) const {
        return {x + onScreen.x * scale, y + onScreen.y * scale, onScreen.width * scale, onScreen.height * scale};
    }
};

// The game's window with its OpenGL ES 1.1 context, on the screen or, for tests and servers, offscreen.
class Window {
public:
    // None, with a log line, where no window or no context can be had.
    static std::unique_ptr<Window> open(const std::string& title, int width, int height, bool headless);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // In pixels, which a player can change at any time.
    int width() const;
    int height() const;
    void swap();
    // Only needed beside windows of others.
    void makeCurrent();
    // What was drawn since the last swap.
    Picture readPixels() const;
    // A point of a mouse event, in node units of the screen.
    Point toScreen(int mouseX, int mouseY) const;
    // For a touch event, whose points are fractions of the window from the upper left.
    Point toScreen(float fractionX, float fractionY) const;
    bool isMinimised() const;

    // Which window's context is current, counted from 1; 0 while no window is open. Textures die with theirs.
    static int contextNumber();

private:
    Window() = default;
    SDL_Window* window = nullptr;
    void* context = nullptr;
    int number = 0;
};

} // namespace engine
