#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <span>

#include "foundation/Held.h"
#include "model/SkillAlgorithm.h"

struct _updateSkillCountDownInfo;

// The skills in force: the player's, who has those of the adjutant who leads his fleet, and in a battle the
// enemy's. Every rule that a skill can change asks here:
//
//     price = SkillTotalMgr::forPlayer(skills::cheapSailors, price);
class SkillTotalMgr {
public:
    using SkillIDs = std::span<const int32_t>;

    static SkillTotalMgr* singleton();

    // The value unchanged when the side lacks the skill.
    float GetCalculateValueByID(int32_t skillID, float value, _CampType camp);
    static float forPlayer(int32_t skillID, float value) {
        return singleton()->GetCalculateValueByID(skillID, value, _CampPlayer);
    }

    // --- The player ---
    // After every change of the adjutant who leads the fleet, or of his skills.
    void updatePlayerSkills();
    // His battle skill; none when he lacks it.
    MilitaryAlgorithm* getPlayerSkillByID(int32_t id) const;
    // What the battle screen shows.
    float playerSkillEffectValue(int32_t id) const;

    // --- The enemy: battle skills only ---
    // Without a list he has none.
    void updateNpcSkills(SkillIDs ids = {}, int64_t military = 0);
    // A boss fights by his price.
    void initNpcSkillsByBoss(uint32_t templateID, int64_t price);
    // The world's boss is weaker until all have encouraged each other enough.
    void initWorldbossSkills(uint32_t templateID, bool encouraged);
    // Other players' fleets have what their officer knows.
    void initNpcSkillsByFriend(SkillIDs ids, int64_t military) { updateNpcSkills(ids, military); }
    void initNpcSkillsByAchieve(SkillIDs ids, int64_t military) { updateNpcSkills(ids, military); }
    void initNpcSkillsByMineOccupyAdjutant(SkillIDs ids, int64_t military) { updateNpcSkills(ids, military); }
    MilitaryAlgorithm* getNpcSkillByID(int32_t id) const;
    float enemySkillEffectValue(int32_t id) const;
    int64_t getEnemyMilitary() const { return enemyMilitary; }
    float npcMilitaryInfluence() const { return Adjutant::influence(enemyMilitary); }

    // Whether the screens show the skill's effect as a number, not in percent.
    static bool isNumberEffect(int32_t id);

    // --- Treasures: skills 8001 to 8005, for one battle ---
    void addSkillWithTreasure(const Treasure* treasure);
    bool playerHaveTreasureSkill(int32_t fightType) const;
    // Fires it again when it has cooled down.
    void playerUseTreasureSkill(int32_t id);

    // --- The battle ---
    bool hasBattleSkills(_CampType camp) const;
    // None when the side lacks it.
    MilitaryAlgorithm* getBattleSkill(_CampType camp, int32_t id) const {
        return camp == _CampPlayer ? getPlayerSkillByID(id) : getNpcSkillByID(id);
    }
    // Every frame. Answers the last timed skill that still counts down; -1 seconds for none.
    _updateSkillCountDownInfo updateSkill(float dt);
    void onOneRoundPassed();
    void onBattleFinish();

private:
    using Skills = std::map<int32_t, std::unique_ptr<SkillAlgorithm>>;

    // Those of the player first.
    template <class Action>
    void forBattleSkills(Action act);

    Skills playerSkills, enemySkills;
    Count enemyMilitary;
};
