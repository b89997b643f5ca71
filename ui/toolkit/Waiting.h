#pragma once

#include <cstdint>

#include "platform/engine/Callback.h"
#include "platform/engine/Node.h"

// A screen waits for the server, or for an effect: a wheel turns, a shade lies over what is beneath, the veil takes the
// touches, or several of them. It is a member of its screen and ends with it, or when its time is over:
//
//     Waiting answer{Waiting::Wheel | Waiting::Veil};
//     ...
//     answer.begin(10, {this, &Boards::onSilence});
//
// Several may wait at the same time; none takes away what another one shows.
class Waiting {
public:
    enum Shows : uint8_t { Wheel = 1, Shade = 2, Veil = 4 };
    // The shade lies on that layer, or on the current one, beneath its children of a higher z.
    explicit Waiting(uint8_t shows, engine::Node* shaded = nullptr, int shadeZ = 20);
    ~Waiting();
    Waiting(const Waiting&) = delete;
    Waiting& operator=(const Waiting&) = delete;

    // Begun again, it counts from the start. The callback comes when nobody has ended it in time.
    void begin(float seconds, const engine::Callback& onSilence = nullptr);
    void end();
    bool isOn() const { return on; }
    // How long it still waits.
    float secondsLeft() const { return on ? left : 0; }

    // The root view tells how long the frame really took.
    static void updateAll(float seconds);

private:
    const uint8_t shows;
    const engine::Weak<engine::Node> shaded;
    const int shadeZ;
    // The veil is held by a reason of its own.
    uint64_t reason = 0;
    bool on = false;
    float left = 0;
    engine::Callback silence;
};
