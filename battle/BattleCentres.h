#pragma once

#include <cstdint>
#include <span>

#include "platform/engine/Geometry.h"

// Where battles are fought that have no place of their own. Ships line up 200 units away from there.
struct BattleCentre {
    enum Against { anyone, boss, worldBoss };

    uint32_t sea;
    Against against;
    engine::Point place;
};
extern const std::span<const BattleCentre> battleCentres;
// (0, 0) where nobody is met.
engine::Point battleCentre(uint32_t sea, BattleCentre::Against against);
