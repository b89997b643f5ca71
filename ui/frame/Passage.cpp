/*
 * Leads from one screen to the next in up to three phases, moved on by the seconds that update()
 * adds up. begin() takes an order and starts the first phase, enter() sets the clock back and does
 * what belongs to the start of a phase, and update() calls the two steps. The veil is held from
 * begin() until just before the second step.
 */
#include "ui/frame/Passage.h"

#include <utility>

#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/Veil.h"

namespace {
constexpr float fadeSeconds = 0.4f;
}

Passage::~Passage() {
    // When the owner goes in mid-passage, picture and veil are released, but the steps still
    // pending are not called.
    if (!isUnderWay()) return;
    LoadingLayer::singleton()->hide();
    Veil::singleton()->setEnable(false, reason);
}

void Passage::begin(Steps order, bool darkens) {
    if (phase == Phase::Lightening) {
        // Only one order can wait here; a later one overwrites it.
        next = std::move(order);
        return;
    }
    steps = std::move(order);
    // A passage that is still dark or loading keeps its phase and clock, and only its steps are
    // exchanged.
    if (isUnderWay()) return;
    Veil::singleton()->setEnable(true, reason);
    enter(darkens ? Phase::Darkening : Phase::Loading);
}

void Passage::enter(Phase entered) {
    phase = entered;
    time = 0;
    if (entered == Phase::Darkening) Veil::singleton()->screenFadeOutWithTime(fadeSeconds);
    if (entered == Phase::Lightening) Veil::singleton()->screenFadeInWithTime(fadeSeconds);
    if (entered != Phase::Loading) return;
    FloatMessage::clearAllMessageBox();
    LoadingLayer::singleton()->showWithDelegate(nullptr);
    Veil::singleton()->endFade();
}

void Passage::update(float seconds) {
    time += seconds;
    switch (phase) {
    case Phase::None: return;
    case Phase::Darkening:
        // The building waits for the next update, which leaves a frame for the loading picture.
        if (time >= fadeSeconds) enter(Phase::Loading);
        return;
    case Phase::Loading: {
        // The picture has been drawn. Whatever is ordered from here on waits.
        const auto build = std::exchange(steps.build, nullptr);
        // Set before build() runs, so that an order given inside it waits in next and doesn't
        // overwrite the arrive step still to come.
        phase = Phase::Lightening;
        build();
        LoadingLayer::singleton()->hide();
        return enter(Phase::Lightening);
    }
    case Phase::Lightening:
        if (time < fadeSeconds) return;
        // The passage is over before arrive() is called, so an order given there starts at once.
        phase = Phase::None;
        Veil::singleton()->setEnable(false, reason);
        const auto arrive = std::exchange(steps.arrive, nullptr);
        arrive();
        if (next) begin(*std::exchange(next, std::nullopt));
    }
}
