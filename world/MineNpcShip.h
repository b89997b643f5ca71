#pragma once

#include <cstdint>

#include "world/MineRecords.h"
#include "world/PirateShip.h"

// A fleet that patrols between the mine islands near the player: guards of a free island, or the ships of a captain
// who holds one. No battle begins by itself; the player taps it.
class MineNpcShip : public PirateShip {
public:
    // Its first patrol. False when nobody guards these islands.
    bool setOut(int32_t from, int32_t to);

    void update(float dt) override;
    ShipKind shipType() const override { return ShipKind::MineNpc; }
    // After a battle: it turns back.
    void BegienNavigation() override;
    std::vector<NPCDrop> getAllDropThings() const override { return {}; }

    // --- Its patrol, by the islands' numbers ---
    int32_t sourceIsland = -1, destIsland = -1;

    // Whose ships these are; nobody's are guards.
    _mineOccupyPlayer occupier;

private:
    void sail(int32_t from, int32_t to);
    void reSail();
    // False when the grade has none.
    bool becomeGuards();
    void becomeFleetOf(const _mineOccupyPlayer& captain);
};
