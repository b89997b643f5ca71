#pragma once

#include <cstdint>

#include "platform/engine/Geometry.h"
#include "world/MineRecords.h"
#include "world/PirateShip.h"

class MineIsland;

// A fleet that patrols between the mine islands near the player: guards of a free island, or the ships of a player
// who holds one. No battle begins by itself; the player taps it.
class MineNpcShip : public PirateShip {
public:
    enum Identity : int32_t { nobody, guards, occupierFleet };

    void update(float dt) override;
    ShipKind shipType() const override { return ShipKind::MineNpc; }
    // After a battle: it turns back.
    void BegienNavigation() override;
    std::vector<NPCDrop> getAllDropThings() const override { return {}; }

    // --- Its patrol, by the islands' numbers ---
    void sail(int32_t from, int32_t to);
    int32_t sourceIsland = -1, destIsland = -1;
    engine::Point destination;

    // --- Whose it is ---
    // Of the guards, or of the island's holder.
    void takeIdentityOf(const MineIsland& island);
    Identity identity = nobody;
    _mineOccupyPlayer occupier;

private:
    bool isReached() const;
    void reSail();
};
