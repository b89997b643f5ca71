#pragma once

#include <cstdint>

enum _BattleSceneType : int32_t;

// A side's skill in a battle: 1 the player's, 2 the enemy's.
struct _skillUse {
    int32_t camp = 0;
    uint32_t skillID = 0;
};

struct _updateSkillCountDownInfo {
    float seconds = 0;
    int32_t camp = 0;
};

// The battle that runs.
class BattleCommands {
public:
    // Begins a phase of the turn.
    void SetBattleState(_BattleSceneType phase);
};
