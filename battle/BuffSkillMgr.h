#pragma once

// The buffs that the player has bought. Some last for a number of game days.
class BuffSkillMgr {
public:
    static BuffSkillMgr* singleton() {
        static BuffSkillMgr manager;
        return &manager;
    }

    // Nobody sells any yet.
    void updateGameDays() {}
};
