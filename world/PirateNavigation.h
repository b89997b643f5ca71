#pragma once

#include <cstdint>

#include "platform/engine/Geometry.h"
#include "world/Action.h"

class BossShip;
class PirateShip;

// What a pirate is about. Screens and scripts set it, too.
enum _PirateShipAIState : int32_t {
    _PirateStay,
    _PiratePatrol,
    _PirateChase,
    _PirateContact, // he has caught the player: the screens hear of it
    _PirateEngaged,
    _PirateWaiting,
    _PirateWaitingContact,
};

// A pirate of the open sea: he patrols around his home, and chases the player who comes near.
class PirateNavigation : public Action {
public:
    PirateNavigation(PirateShip& pirate, _Direction direction);

    ActionKind type() const override { return ActionKind::PirateNavigation; }
    void update(float dt) override;
    void setState(_PirateShipAIState fresh) { state = fresh; }

private:
    void stay(float dt);
    void patrol(float dt);
    void chase(float dt);
    // At once.
    void turnTo(int32_t heading);
    void avoidLand(_Direction heading, float way);

    PirateShip& pirate;
    _Direction direction;
    _PirateShipAIState state;
};

// A pirate whom a script has put on the sea lies in wait, and meets the player once for each time that he comes near.
class WaitPirateAction : public Action {
public:
    explicit WaitPirateAction(PirateShip& pirate) : pirate(pirate) {}

    ActionKind type() const override { return ActionKind::WaitPirate; }
    void update(float dt) override;
    void setState(_PirateShipAIState fresh) { state = fresh; }

private:
    PirateShip& pirate;
    _PirateShipAIState state = _PirateWaiting;
};

// A boss sails his round from corner to corner. One who waits for a task lies still. After he has met the player he
// stays as he is until somebody sends him on, and asks again only when the player has been out of his reach.
class BossNavigation : public Action {
public:
    // Heads for the second corner.
    explicit BossNavigation(BossShip& boss);

    ActionKind type() const override { return ActionKind::BossNavigation; }
    void update(float dt) override;
    void setState(_PirateShipAIState fresh) { state = fresh; }
    // Begins the round anew, at another corner than before.
    void restart();
    // Heads for this corner, wherever he is.
    void headFor(int32_t corner);

private:
    void sailRound(float dt);
    bool hasPassed() const;

    BossShip& boss;
    engine::Point target;
    int32_t corner = 1;
    _PirateShipAIState state = _PiratePatrol;
};

// A hunter of challenge 10 sails to and fro between two places. Whom he catches has lost.
class PirateNavigation_5 : public Action {
public:
    PirateNavigation_5(PirateShip& pirate, engine::Point from, engine::Point to)
        : pirate(pirate), from(from), to(to) {}

    ActionKind type() const override { return ActionKind::PirateNavigation_5; }
    void update(float dt) override;

protected:
    // Every frame while the player is near.
    virtual void encounter();

private:
    PirateShip& pirate;
    engine::Point from, to;
};

// The hunters of challenge 15 take the cargo.
class PirateNavigation_10 : public PirateNavigation_5 {
public:
    using PirateNavigation_5::PirateNavigation_5;

    ActionKind type() const override { return ActionKind::PirateNavigation_10; }

protected:
    void encounter() override;
};
