#pragma once

#include <cstdint>

#include "world/Entity.h"

class City;
class Player;

// The player's fleet on the sea map. The model owns it and updates it before all other ships.
class MyPlayer : public Entity {
public:
    explicit MyPlayer(Player* owner);

    // Also finds the ways into other seas; each is reported once for each time that the ship comes there.
    void update(float dt) override;
    // By its flagship, its crew, skills and bought winds. A fleet without a ship drifts.
    int32_t getSpeed() const override;
    ShipKind shipType() const override { return ShipKind::Player; }
    // What the officer's skills add to it.
    int32_t getSkillSpeed() const;

    // --- What sea events do to its speed, until it next sets sail ---
    void normalSpeed();
    // Not twice.
    void reduceSpeed(float factor);
    void setSpeedBonus(int32_t units) { speedBonus = units; }

    // --- Arrivals ---
    // Where the player has tapped: the nearest port in reach is offered to him.
    void onSailStop();
    // Of automatic sailing to a city: the ship enters the port, where that is allowed.
    void onArriveCity();
    // On this map, by its port point; none on a map without cities.
    City* nearestCity() const;

private:
    Player* owner;
    int32_t speedBonus = 0;
    float speedFactor = 1;
    bool inEntry = false;
};
