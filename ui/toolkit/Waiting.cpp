/*
 * Keeps the running waits in one list and counts them down, with the wheel shared through a
 * counter and the veil held by bits. A wait enters the list in begin and leaves it in end, which
 * takes back what begin turned on. Time passes only through updateAll.
 */
#include "ui/toolkit/Waiting.h"

#include <algorithm>
#include <bit>
#include <utility>
#include <vector>

#include "foundation/Global.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/Veil.h"

namespace {

std::vector<Waiting*> waiting;
int wheels = 0;

// The lower ones have names.
constexpr uint64_t namedReasons = 0xffff;
uint64_t takenReasons = namedReasons;

// Takes the lowest free bit: with just the names taken, countr_one gives 16, so the first wait
// holds bit 16 and the next one bit 17.
uint64_t takeReason() {
    // So many never wait at once; else the last ones share theirs.
    const uint64_t reason = uint64_t{1} << std::min(63, std::countr_one(takenReasons));
    takenReasons |= reason;
    return reason;
}

void turnWheel(int change) {
    const int before = std::exchange(wheels, wheels + change);
    if (before == 0) BWShowActivityIndicator();
    else if (wheels == 0) BWHideActivityIndicator();
}

} // namespace

Waiting::Waiting(uint8_t shows, engine::Node* shaded, int shadeZ) : shows(shows), shaded(shaded), shadeZ(shadeZ) {}
Waiting::~Waiting() { end(); }

void Waiting::begin(float seconds, const engine::Callback& onSilence) {
    left = seconds;
    silence = onSilence;
    // A wait that is already on gets new time and a new callback, but must not count its wheel
    // twice.
    if (std::exchange(on, true)) return;
    waiting.push_back(this);
    if (shows & Wheel) turnWheel(1);
    if (shows & Veil) ::Veil::singleton()->setEnable(true, reason = takeReason());
    const auto dark = shaded.lock();
    if (shows & Shade) ::Veil::singleton()->showBackVeilWithParent(dark ? dark.get() : currentLayer(), shadeZ);
}

void Waiting::end() {
    if (!std::exchange(on, false)) return;
    std::erase(waiting, this);
    const auto dark = shaded.lock();
    if (shows & Shade) ::Veil::singleton()->hideBackVeil(dark ? dark.get() : currentLayer());
    if (shows & Veil) {
        takenReasons &= ~reason;
        ::Veil::singleton()->setEnable(false, reason);
    }
    if (shows & Wheel) turnWheel(-1);
}

void Waiting::updateAll(float seconds) {
    // A copy, since end and the callbacks change the list.
    for (Waiting* each : std::vector(waiting)) {
        // Another one's end may have closed its screen.
        if (std::ranges::find(waiting, each) == waiting.end() || (each->left -= seconds) > 0) continue;
        const engine::Callback callback = each->silence;
        // Ended first, so that the callback may begin this wait again.
        each->end();
        callback(nullptr);
    }
}
