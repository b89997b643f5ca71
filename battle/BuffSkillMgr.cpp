#include "battle/BuffSkillMgr.h"

BuffSkillMgr* BuffSkillMgr::singleton() {
    static BuffSkillMgr manager;
    return &manager;
}

// Nobody sells any yet.
float BuffSkillMgr::addition(float BuffSkill::*, float) const { return 0; }
void BuffSkillMgr::updateGameDays() {}
