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
    // The number of a finger that is down; a new one gets the lowest free number.
    std::optional<int> number(int64_t device, bool isNew);

    Director& director;
    const Window& window;
    std::array<std::optional<int64_t>, 10> fingers;
};

} // namespace engine
