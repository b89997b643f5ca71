/*
 * Opens an SDL window with an OpenGL ES 1.1 context and converts mouse and touch points into node
 * units. Window::open() builds the object step by step, so that an early return leaves the
 * destructor to release what exists by then. The viewport is computed afresh for each conversion,
 * which keeps points right after a resize. Each opened window gets a number, by which others can
 * tell that the context has changed.
 */
#include "platform/engine/Window.h"

#include <GLES/gl.h>
#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "platform/engine/Log.h"

namespace engine {

namespace {

// Ships are ordered by depth, which 16 bits are too coarse for.
constexpr struct {
    SDL_GLattr name;
    int value;
} attributes[] = {
    {SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
    {SDL_GL_CONTEXT_MAJOR_VERSION, 1},
    {SDL_GL_CONTEXT_MINOR_VERSION, 1},
    {SDL_GL_DEPTH_SIZE, 24},
    {SDL_GL_DOUBLEBUFFER, 1},
    {SDL_GL_ALPHA_SIZE, 8},
};

int lastNumber = 0, currentNumber = 0;

} // namespace

Viewport Viewport::fit(int windowWidth, int windowHeight) {
    // The smaller ratio lets the whole screen fit, and what remains in the other direction is
    // halved into two bars. A screen of 100 by 200 in a window of 300 by 400 gets scale 2, 50
    // pixels on either side and none at the ends.
    const float scale = std::min(windowWidth / screenSize.width, windowHeight / screenSize.height);
    const float sides = windowWidth - screenSize.width * scale, ends = windowHeight - screenSize.height * scale;
    return {std::floor(sides / 2), std::floor(ends / 2), scale};
}

std::unique_ptr<Window> Window::open(const std::string& title, int width, int height, bool headless) {
    // The override beats an SDL_VIDEODRIVER in the environment. The reset brings that one back
    // after an earlier headless window.
    if (headless) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    else SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    // The object is made only after this has succeeded, because its destructor gives the subsystem
    // back.
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        log("No display: %s", SDL_GetError());
        return nullptr;
    }
    // From here on the destructor cleans up what there is.
    std::unique_ptr<Window> made(new Window);
    // Without a display SDL would play where nobody sees it, unless the player's setting says so.
    if (!SDL_GetHint(SDL_HINT_VIDEODRIVER) && std::string(SDL_GetCurrentVideoDriver()) == "offscreen") {
        log("No display; SDL_VIDEODRIVER=offscreen plays without one");
        return nullptr;
    }
    // SDL reads these while it creates the window and the context, so they have to be set before
    // both.
    for (const auto& attribute : attributes) SDL_GL_SetAttribute(attribute.name, attribute.value);
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    SDL_Rect room;
    if (!headless && SDL_GetDisplayUsableBounds(0, &room) == 0 && (width > room.w || height > room.h)) {
        // The window's frame needs room too, and only the desktop knows how much.
        flags |= SDL_WINDOW_MAXIMIZED;
        width = std::min(width, room.w);
        height = std::min(height, room.h);
    }
    made->window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (made->window) made->context = SDL_GL_CreateContext(made->window);
    if (!made->context) {
        log("No window with OpenGL ES 1.1: %s", SDL_GetError());
        return nullptr;
    }
    // lastNumber only grows, so a new context is not mistaken for one that has gone.
    made->number = currentNumber = ++lastNumber;
    SDL_GL_SetSwapInterval(headless ? 0 : 1);
    return made;
}

Window::~Window() {
    if (context) SDL_GL_DeleteContext(context);
    // Closing an older window leaves the number of a later one alone.
    if (currentNumber == number) currentNumber = 0;
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

int Window::width() const {
    int width = 0;
    SDL_GL_GetDrawableSize(window, &width, nullptr);
    return width;
}

int Window::height() const {
    int height = 0;
    SDL_GL_GetDrawableSize(window, nullptr, &height);
    return height;
}

void Window::swap() { SDL_GL_SwapWindow(window); }
void Window::makeCurrent() { SDL_GL_MakeCurrent(window, context); }

Picture Window::readPixels() const {
    Picture picture{width(), height(), {}};
    const size_t row = size_t(picture.width) * 4;
    picture.pixels.resize(row * picture.height);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // OpenGL's first row is the lowest.
    const auto rows = picture.pixels.begin();
    // Each swap places two rows, so half the height is enough; with an odd height the middle row
    // stays.
    for (int y = 0; y < picture.height / 2; ++y) {
        std::swap_ranges(rows + y * row, rows + (y + 1) * row, rows + (picture.height - 1 - y) * row);
    }
    return picture;
}

Point Window::toScreen(int mouseX, int mouseY) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(window, &width, &height);
    // Mouse events count in window units, which can be larger than pixels on a dense display, so
    // the point goes through fractions. The half aims at the middle of a unit: 99 in a width of
    // 200 gives 0.4975.
    return toScreen((mouseX + 0.5f) / width, (mouseY + 0.5f) / height);
}

Point Window::toScreen(float fractionX, float fractionY) const {
    const int pixelsX = width(), pixelsY = height();
    const Viewport viewport = Viewport::fit(pixelsX, pixelsY);
    // Fractions run down from the top and node units up from the bottom, hence 1 - fractionY. A
    // point on a black bar comes out beyond the screen's edges, negative on the left one.
    return {(fractionX * pixelsX - viewport.x) / viewport.scale,
            ((1 - fractionY) * pixelsY - viewport.y) / viewport.scale};
}

bool Window::isMinimised() const { return SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED; }

int Window::contextNumber() { return currentNumber; }

} // namespace engine
