#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Geometry.h"

// Where a captain finds treasure maps.
enum class MapsFound : uint8_t { Everywhere, WithPirates, Nowhere };

// What is special about a level, for the sea and for the screens. A row names what it has.
struct LevelTraits {
    // He digs for treasure and does nothing else, on one beach after the other.
    bool isDig = false;
    // Sunk ships are counted on the screen.
    bool countsSinkings = false;
    // He carries wine, and the screen counts what he has delivered.
    bool carriesWine = false;
    // There is no way to other seas.
    bool staysOnSea = false;
    // The pirates at sea are after him, and he can't attack them.
    bool isHunted = false;
    bool hidesMinePorts = false;
    MapsFound maps = MapsFound::Everywhere;
};

// Where a level's battle begins, and the types of the ships that are there, but for the captain's own.
struct LevelSea {
    uint32_t mapID = 0;
    engine::Point place{};
    std::vector<uint32_t> shipTypes{};
};
