// What the game's own part of a start works, from the launch to the first picture: without Java, and without what the
// graphics driver needs for its first, empty window.

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>

#include "bench/ThreadTime.h"
#include "foundation/GameApplication.h"
#include "platform/engine/Director.h"
#include "platform/engine/Memory.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/Window.h"
#include "tests/Built.h"
#include "tests/GameFolder.h"

namespace {

template <class Work>
double milliseconds(Work work) {
    const double start = threadMilliseconds();
    work();
    return threadMilliseconds() - start;
}

void openEmptyWindow() {
    const auto window = engine::Window::open("Empty", 960, 640, true);
    engine::Renderer renderer;
    renderer.beginFrame(960, 640);
    renderer.endFrame();
    window->swap();
}

// In a program of its own, since the driver is quicker the second time.
double firstWindow() {
    int ends[2];
    if (::pipe(ends) != 0) return 0;
    double time = 0;
    if (const pid_t child = ::fork()) {
        if (::read(ends[0], &time, sizeof time) != sizeof time) time = 0;
        ::waitpid(child, nullptr, 0);
    } else {
        time = milliseconds(openEmptyWindow);
        ::_exit(::write(ends[1], &time, sizeof time) != sizeof time);
    }
    return time;
}

} // namespace

int main() {
    engine::keepLargeBlocks();
    engine::Files::setPackagePath(built("pack/package/"));
    const GameFolder folder;
    const double driver = firstWindow();

    GameApplication game;
    engine::Director& director = engine::Director::singleton();
    const double launch = milliseconds([&] { director.start(game, {.headless = true}); });
    const double frame = milliseconds([&] { director.step(1.0f / 30); });
    std::printf(
        "launch %.0f ms, first frame %.0f ms, of that an empty window %.0f ms: the game's share is %.0f ms\n",
        launch, frame, driver, launch + frame - driver);
    director.close();
}
