/*
 * Steps the engine at a steady pace and reports the thread time its frames take. The other
 * measurements rest on frameMilliseconds(), which works first and then sleeps for what is left of
 * the frame.
 */
#include "bench/Frames.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <thread>
#include <vector>

#include "bench/ThreadTime.h"
#include "platform/engine/Director.h"

double frameMilliseconds() {
    using Clock = std::chrono::steady_clock;
    // Fixed before the work begins, so 10 ms of work leave about 23 ms of sleep. After a longer
    // frame the moment has passed and there is no sleep.
    const auto next =
        Clock::now() + std::chrono::duration_cast<Clock::duration>(std::chrono::duration<float>(frameSeconds));
    const double start = threadMilliseconds();
    engine::Director::singleton().step(frameSeconds);
    const double worked = threadMilliseconds() - start;
    std::this_thread::sleep_until(next);
    return worked;
}

void measureFrames(const char* name, int frames, double allowed, const std::function<void(int)>& before) {
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) {
        const double start = threadMilliseconds();
        if (before) before(i);
        const double preparation = threadMilliseconds() - start;
        times.push_back(preparation + frameMilliseconds());
    }
    // Sorted, the middle one is the usual frame: number 150 of 300, counted from 0. Needs at least
    // one frame.
    std::ranges::sort(times);
    std::printf("%-32s usual   %6.2f ms   worst %6.2f ms   allowed %g ms\n", name, times[times.size() / 2],
                times.back(), allowed);
}

void measureOpening(Album& album, const Opening& opening) {
    const double start = threadMilliseconds();
    opening.open(album);
    double longest = threadMilliseconds() - start;
    // 45 frames are one and a half seconds.
    for (int i = 0; i < 45; ++i) longest = std::max(longest, frameMilliseconds());
    std::printf("%-32s longest %6.2f ms                     allowed %g ms\n", opening.name.c_str(), longest,
                opening.allowed);
}
