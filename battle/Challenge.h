#pragma once

#include <cstdint>

// A scenario that the player plays on a game of its own. The running game reports to it what happens; each level
// overrides what it cares about.
class Challenge {
public:
    explicit Challenge(uint32_t id) : id(id) {}
    virtual ~Challenge() = default;

    // Every frame.
    virtual void update(float /*seconds*/) {}
    virtual void onPlayerCoinAdd() {}
    virtual bool onReachCity(uint32_t /*cityID*/) { return false; }
    virtual bool onAddCargo() { return false; }
    virtual void onTimeup() {}
    virtual void onAddDay() {}

    const uint32_t id;
};
