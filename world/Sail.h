#pragma once

#include "platform/engine/Callback.h"
#include "platform/engine/Geometry.h"
#include "world/Action.h"
#include "world/PathSeeker.h"

// Sails to a point, along the way that the path search finds, or as near to it as one can get.
//
//     ship->setNextAction(engine::make<Sail>(*ship, port, engine::Callback(ship, &MyPlayer::onSailStop)));
class Sail : public Action {
public:
    // Calls back on arrival, also when the ship is there already. The callback belongs to the ship or to somebody
    // who outlives the voyage.
    Sail(Entity& ship, engine::Point destination, engine::Callback onArrival = nullptr)
        : ship(ship), destination(destination), onArrival(std::move(onArrival)) {}

    ActionKind type() const override { return ActionKind::Sail; }
    bool init() override;
    void update(float dt) override;

private:
    // For the next turning point. False when there is none.
    bool headOn();
    bool isInSight(engine::Point point) const;

    Entity& ship;
    engine::Point destination;
    engine::Callback onArrival;
    // Where the ship heads now, and where it ends.
    engine::Point target, end;
    // The turning points that are still to come.
    PathSeeker::_Pathway way;
};
