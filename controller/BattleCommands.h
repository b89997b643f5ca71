#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Geometry.h"

enum _BattleSceneType : int32_t;
enum _CampType : int32_t;
enum _Direction : int32_t;
struct _MovePathSign;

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
    // Nothing for a ship that isn't there or takes no orders.
    void SetPlayerShipMove(int32_t slot, engine::Point destination, _Direction heading);

    // The marks of its way there; beyond the reach point only a skill's speed takes it.
    std::vector<_MovePathSign> getMovePathSign(engine::Point from, engine::Point to, engine::Point reach) const;

    // --- The end of a battle (BattleEnd.cpp) ---
    // Closes it, and settles it with whom it was fought. Nothing when none is on.
    void endBattle();
    // Crew, supply, hulls and lost goods are back, for 10 gold, which the caller has checked; and for nothing.
    void revivePlayerFleet();
    void revivePlayerFleetFree();

    // --- Skills: what one lays on the other side's ships is there when the screens hear of it ---
    bool adjutantSkillCanUse(_CampType camp, int32_t skillID) const;
    // The one in that slot of the fleet's officer.
    void playerUseMiliSkill(int32_t slot);
    // Whether it was ready.
    bool npcUseMiliSkill(int32_t skillID);
};
