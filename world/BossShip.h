#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "world/PirateShip.h"

class BossNavigation;

// A boss. There is one for each row of the boss paths; he lives as long as the game runs, and sails the sea while
// he is active. Some appear only for a task, and then wait in one place.
class BossShip : public PirateShip {
public:
    ShipKind shipType() const override { return ShipKind::Boss; }
    // His round begins anew.
    void BegienNavigation() override;
    std::vector<NPCDrop> getAllDropThings() const override;
    // Where a task wants him: he is there at once, and stays.
    void waitAt(engine::Point place);

    BossNavigation* getNavigation() const;

    // On the sea. A beaten boss comes back with the new year.
    bool active = true;
    // His military value in battle.
    int32_t price = 0;
    // The corners of his round.
    std::array<engine::Point, 4> path;
};
