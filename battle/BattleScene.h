#pragma once

#include <cstdint>

#include "platform/engine/Value.h"

struct _updateSkillCountDownInfo;

// The phases of a turn.
enum _BattleSceneType : int32_t {
    _BattleNone,
    _BattleOrders, // the game waits for the player's
    _BattlePlanning,
    _BattleExecuting,
    _BattleOver,
};

// The battle at sea. So far it counts the turns, in which skills cool down, and knows what each kind of pirate
// leaves behind.
class BattleScene {
public:
    static BattleScene* singleton() {
        static BattleScene scene;
        return &scene;
    }

    // Answers the skill that counts down; -1 seconds for none.
    _updateSkillCountDownInfo UpdateScene(float dt);
    _BattleSceneType getPhase() const { return phase; }
    void setPhase(_BattleSceneType next);

    void InitDropThingData(const engine::Value& data) { drops = data["FightNPCDrop"]; }
    // By "Ship-%u" with the pirate's template.
    const engine::Value& getDropThingData() const { return drops; }

    // What two kinds of treasure do for the player's ships in battle: none fight yet.
    void useTreasureDurableSkill() {}
    void useTreasureSailorSkill() {}

private:
    _BattleSceneType phase = _BattleNone;
    float phaseTime = 0;
    engine::Value drops;
};
