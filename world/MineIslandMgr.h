#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "world/MineIsland.h"

namespace engine {
class Value;
}

// The three hundred mine islands and what each grade of them yields. All of it comes from the server.
class MineIslandMgr {
public:
    static MineIslandMgr* singleton();
    MineIslandMgr();

    // None outside the grades and the numbers 0 to 99. Islands stay where they are as long as the game runs.
    MineIsland* getMineIslandByGradeAndID(_mineIslandGrade grade, int32_t id);
    // Empty outside the grades.
    const _mineGradeData& mineDataByGrade(_mineIslandGrade grade) const;

    // --- Replies ---
    // At the login: what the grades yield.
    void initMineAreaData(const engine::Value& reply);
    // All islands of an area.
    void initAllMineIslands(const engine::Value& reply);
    // One island. Answers it, or none when the reply names none.
    MineIsland* initFightMineIsland(const engine::Value& reply);

private:
    std::array<_mineGradeData, numberOfMineGrades> gradeData;
    std::array<std::vector<MineIsland>, numberOfMineGrades> islands;
};
