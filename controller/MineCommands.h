#pragma once

#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

enum _mineIslandGrade : int32_t;
struct _mineGradeData;

// The mine islands, and the fight for them.
class MineCommands {
public:
    void onResourceFightFM(const std::string& text);

    // What the islands of a grade yield, and what they cost.
    const _mineGradeData& mineDataByGrade(_mineIslandGrade grade) const;
    // To the player's ship, on the mine islands' map.
    int32_t getPlayerNearestIslandID() const;
    // Where ships come to an island.
    engine::Point getReachablePointByIslandID(int32_t id) const;
};
