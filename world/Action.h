#pragma once

#include <cstdint>
#include <utility>

#include "foundation/Global.h"
#include "platform/engine/Object.h"

class Entity;

enum class ActionKind : int32_t {
    Idle = 1,
    Navigation,
    PirateNavigation,
    BossNavigation,
    PirateNavigation_5,
    PirateNavigation_10,
    Sail,
    WaitPirate = 11,
};

// What a ship at sea does: it steers, sails to a point, patrols. The ship runs one action each frame; when that
// has finished, the one behind it takes over. Whoever holds an action is its ship, or the action before it, so it
// may know its ship plainly.
class Action : public engine::Object {
public:
    virtual ActionKind type() const = 0;
    // Its turn has come. False: it has nothing to do, and the one behind it is asked.
    virtual bool init() { return true; }
    virtual void update(float dt) { elapsed += dt; }

    // What comes behind it, in place of what stood there. Answers that one, so that chains are written in a row.
    Action* next(engine::Ref<Action> successor) {
        follower = std::move(successor);
        return follower.get();
    }
    const engine::Ref<Action>& getNext() const { return follower; }

    // Asks it to end. Not every action listens.
    void stop() { stopRequested = true; }
    bool isFinished() const { return finished; }

protected:
    // Turns the ship by a step of 45 degrees, twenty times a second at the most.
    void turnGradually(Entity& ship, _Direction target);

    float elapsed = 0;
    bool stopRequested = false, finished = false;

private:
    engine::Ref<Action> follower;
};

// Lies still until something else is to be done.
class Idle : public Action {
public:
    ActionKind type() const override { return ActionKind::Idle; }
    void update(float) override { finished = stopRequested; }
};
