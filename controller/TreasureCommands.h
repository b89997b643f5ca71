#pragma once

#include <cstdint>
#include <string>

struct _GameTreasure {
    uint32_t id = 0;
    std::string name, description, icon;
    bool owned = false, restored = false;
    int64_t coinPrice = 0, repPrice = 0;
    // What it does in battle; empty for nothing.
    std::string fightEffect;
};

// The treasures that can be dug up, and those that the player has.
class TreasureCommands {
public:
    // Whether the player has it or not.
    _GameTreasure gameTreasureWithID(uint32_t id) const;
    // The dig is another one. There is no screen yet that shows it.
    void refreshExcavate() {}
    // Tells him what it does in the battle that runs.
    void playerUseTreasureSkillFloatInfo(uint32_t treasureID);
};
