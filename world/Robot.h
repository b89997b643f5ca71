#pragma once

#include <cstdint>
#include <string>

#include "world/Entity.h"
#include "world/OtherPlayers.h"

// A fleet that is no pirate: a merchant of the game's own, or another player's. It sails from port to port, and
// leaves the sea when it arrives or a storm takes it.
class Robot : public Entity {
public:
    void update(float dt) override;
    int32_t getSpeed() const override { return speed; }
    ShipKind shipType() const override { return ShipKind::Robot; }

    // It leaves the sea, and something drifts where it was.
    void encounterStorm();

    // --- Who it is: the name is also its key ---
    std::string name = "noName";
    std::string title;
    int32_t vip = 0;
    // Of its flagship.
    uint32_t shipTypeID = 0;
    int32_t fleetSize = 1;
    int32_t speed = 0;

    // Where it sails, and from where.
    uint32_t startCity = 0, destCity = 0;

protected:
    virtual void leaveSea();
};

// A friend's.
class FriendShip : public Robot {
public:
    explicit FriendShip(const _visitFriend& owner);

    ShipKind shipType() const override { return ShipKind::Friend; }

    const _visitFriend owner;
};

// One of the best players'.
class TopAchieveShip : public Robot {
public:
    // Who has a ship at least.
    explicit TopAchieveShip(const _AchieveTopPlayer& owner);

    ShipKind shipType() const override { return ShipKind::TopAchieve; }

    const _AchieveTopPlayer owner;

protected:
    void leaveSea() override;
};
