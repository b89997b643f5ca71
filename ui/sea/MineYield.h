#pragma once

#include "platform/engine/Node.h"

enum _mineIslandGrade : int32_t;

// What an island of a grade yields for whoever holds it: coins, experience for his officer, and a material. Three lines
// around the node's place, 300 layout points wide and 120 high.
class MineYield : public engine::Node {
public:
    explicit MineYield(_mineIslandGrade grade);
};
