#pragma once

#include <cstdint>

#include "model/ShipBase.h"
#include "world/BossPaths.h"
#include "world/PirateShip.h"

namespace engine {
class Value;
}

// What the server says of the world's boss; all 0 when it says nothing. The battle against him is set up from it.
struct _worldBossAdjust {
    int32_t shipID = 0;
    int32_t maxDurable = 0, durable = 0;
    int32_t attack = 0, armor = 0;
    // How much the players have encouraged each other, and how much it takes to weaken him.
    int32_t totalInvigorate = 0, invigorateLimit = 0;
};

// The pirates of free sailing: they come to the refresh points of the sea. Knows which ships of the game's table
// are pirates and which are bosses, and builds them.
class RefreshFreeMode {
public:
    static RefreshFreeMode* singleton();

    // Who comes to this sea. A slot stays empty when nobody sails the ship that was drawn.
    static PirateSlots refreshPirates();

    // With the game's tables: builds the bosses.
    static void initTemplatesWithData(const engine::Value& data);
    // A new pirate without a place; none when no pirate sails that ship.
    static engine::Ref<PirateShip> PirateShipByID(uint32_t templateID);

    static bool checkShipIsBoss(uint32_t templateID) { return findBossPath(templateID); }
    static bool checkShipIsTaskBoss(uint32_t templateID) {
        const BossPath* path = findBossPath(templateID);
        return path && path->waitsForTask();
    }
    static bool checkShipIsWorldboss(uint32_t templateID) { return templateID == ShipBase::worldBoss; }

    _worldBossAdjust& getAdjustWorldBossInfo() { return worldBoss; }
    // A battle against him is on.
    bool worldBossFight = false;

private:
    _worldBossAdjust worldBoss;
};
