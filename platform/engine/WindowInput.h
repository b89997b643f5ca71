#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "platform/engine/Geometry.h"

union SDL_Event;

namespace engine {

class Director;
class Window;

// Turns what the player does to the window into the director's touches and keys. The left mouse button is a
// finger too.
class WindowInput {
public:
    WindowInput(Director& director, const Window& window) : director(director), window(window) {}
    // All that happened since the last frame.
    void deliver();

private:
    void handle(const SDL_Event& event);
    void down(int64_t device, Point point);
    void move(int64_t device, Point point);
    void up(int64_t device, Point point);
    void cancel(int64_t device);

    Director& director;
    const Window& window;
    // What touches the screen, by the numbers of the fingers.
    std::array<std::optional<int64_t>, 10> touching;
};

} // namespace engine
