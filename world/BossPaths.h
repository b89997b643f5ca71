#pragma once

#include <cstdint>
#include <span>

#include "platform/engine/Geometry.h"

// Where each boss lives, and the four corners of his round. He starts at the first and heads for the second.
// A boss without a round stays away until a task places him.
struct BossPath {
    uint32_t boss;
    uint32_t sea;
    int32_t slot; // among the bosses of his sea
    engine::Point corners[4];

    bool waitsForTask() const { return corners[0] == engine::Point{}; }
};
extern const std::span<const BossPath> bossPaths;
// None when it is no boss.
const BossPath* findBossPath(uint32_t shipID);
