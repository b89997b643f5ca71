#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "model/GameRandom.h"
#include "world/Entity.h"

class ShipBase;

// A fleet of pirates at sea. PirateShipMgr places it; a PirateNavigation steers it.
class PirateShip : public Entity {
public:
    // Name and speed of this type of ship.
    void become(const ShipBase& shipType);

    int32_t getSpeed() const override { return speed; }
    ShipKind shipType() const override { return ShipKind::Pirate; }

    // After a battle that he has survived: he sails on.
    virtual void BegienNavigation();
    // What he may leave behind, for the screen that shows him.
    virtual std::vector<NPCDrop> getAllDropThings() const;

    // --- Who he is ---
    uint32_t templateID = 0;
    std::string name;
    int32_t speed = 0;
    // How many ships one meets in battle.
    int32_t fleetSize = 1;

    // --- Where he belongs ---
    // His slot, by which encounters name him; -1 for none.
    int32_t tag = -1;
    // He patrols around it.
    engine::Point home;
};

// Who sails, by slots; some are empty.
using PirateSlots = std::vector<engine::Ref<PirateShip>>;
