#pragma once

#include <cstdint>
#include <map>
#include <span>

#include "foundation/Held.h"
#include "model/Skill.h"

class Treasure;
struct _updateSkillCountDownInfo;

// The skills in force: the player's, who has those of the adjutant who leads his fleet, and in a battle the
// enemy's. Every rule that a skill can change asks here:
//
//     price = SkillTotalMgr::singleton()->GetCalculateValueByID(3006, price, _CampPlayer);
class SkillTotalMgr {
public:
    static SkillTotalMgr* singleton();

    // The value unchanged when the side lacks the skill.
    float GetCalculateValueByID(int32_t skillID, float value, _CampType camp);

    // --- The player ---
    // After every change of the adjutant who leads the fleet, or of his skills.
    void updatePlayerSkills();
    Skill* getPlayerSkillByID(int32_t id);
    // What the battle screen shows; 0 for what is no battle skill.
    float playerSkillEffectValue(int32_t id);

    // --- The enemy: battle skills only ---
    // Without a list he has none.
    void updateNpcSkills(std::span<const int32_t> skillIDs = {}, int32_t military = 0);
    // A boss fights by his price.
    void initNpcSkillsByBoss(uint32_t templateID, int32_t price);
    // The world's boss is weaker until all have encouraged each other enough.
    void initWorldbossSkills(uint32_t templateID, bool encouraged);
    Skill* getNpcSkillByID(int32_t id);
    float enemySkillEffectValue(int32_t id);
    float npcMilitaryInfluence() const;
    int32_t getNpcSkillNumber() const { return int32_t(enemySkills.size()); }
    bool enemyHasSkills() const { return !enemySkills.empty(); }
    bool enemyCanUseSkill(int32_t id);

    // Whether the screens show the skill's effect as a number, not in percent.
    static bool isNumberEffect(int32_t id);

    // --- Treasures: skills 8001 to 8005, for one battle ---
    void addSkillWithTreasure(const Treasure* treasure);
    bool playerHaveTreasureSkill(int32_t fightType) const;
    // Fires it again when it has cooled down.
    void playerUseTreasureSkill(int32_t id);

    // --- The battle ---
    _updateSkillCountDownInfo updateSkill(float dt);
    void onOneRoundPassed();
    void onBattleFinish();

    Count enemyMilitary;

private:
    using Skills = std::map<int32_t, Skill>;

    Skills playerSkills, enemySkills;
};
