#pragma once

#include "platform/engine/Value.h"

// The battle at sea. So far it knows what each kind of pirate leaves behind.
class BattleScene {
public:
    static BattleScene* singleton() {
        static BattleScene scene;
        return &scene;
    }

    void InitDropThingData(const engine::Value& data) { drops = data["FightNPCDrop"]; }
    // By "Ship-%u" with the pirate's template.
    const engine::Value& getDropThingData() const { return drops; }

    // What two kinds of treasure do for the player's ships in battle: none fight yet.
    void useTreasureDurableSkill() {}
    void useTreasureSailorSkill() {}

private:
    engine::Value drops;
};
