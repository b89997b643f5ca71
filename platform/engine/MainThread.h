#pragma once

#include <functional>

namespace engine {

// Work that other threads hand to the main thread: it runs at the start of the next frame, in the order in
// which it came, before the message bus and also while the director is paused.
class MainThread {
public:
    static void post(std::function<void()> work);
    // Called by the director.
    static void runPosted();
    static bool isCurrent();
};

} // namespace engine
