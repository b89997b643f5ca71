/*
 * Keeps a map of skill algorithms for each side and applies them to the values that the game's
 * rules hand in. updatePlayerSkills and updateNpcSkills fill the maps from the skill table, which
 * has to be loaded by then; addSkillWithTreasure comes after updatePlayerSkills, since that
 * empties the player's map. During a battle updateSkill and onOneRoundPassed drive the battle
 * skills of both sides, and onBattleFinish makes them ready again. Enemy skills scale with one
 * number, enemyMilitary, the player's with his officer's attributes.
 */
#include "model/SkillTotalMgr.h"

#include <algorithm>
#include <array>

#include "battle/BattleScene.h"
#include "controller/BattleCommands.h"
#include "controller/GameNotices.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "model/ShipBase.h"
#include "model/SkillBaseMgr.h"
#include "model/Skills.h"
#include "model/Treasure.h"

namespace {

// An id that isn't listed here shows in percent.
constexpr int32_t numberEffects[] = {
    skills::repair,       skills::shield,        skills::burn,         skills::escorts,      skills::greatRepair,
    skills::greatShield,  skills::greatBurn,     skills::greatEscorts, skills::moreTimber,   skills::moreArms,
    skills::moreStones,   skills::moreWonders,   skills::driftwood,    skills::masterTimber, skills::masterArms,
    skills::masterStones, skills::masterWonders,
};

struct Boss {
    uint32_t templateID;
    // Where a boss has one skill the second place is 0, which updateNpcSkills passes over as long
    // as the table has no skill 0.
    std::array<int32_t, 2> skills;
};
constexpr Boss bosses[] = {
    {434033, {skills::shield, skills::aim}},
    {434034, {skills::aim}},
    {434035, {skills::repair, skills::aim}},
    {434047, {skills::aim}},
    {434082, {skills::doubleShot}},
    {434083, {skills::defence}},
    {434094, {skills::aim}},
    {434111, {skills::sweep}},
    {434112, {skills::repair, skills::embers}},
    {434121, {skills::doubleShot}},
    {434122, {skills::repair, skills::embers}},
};

constexpr int32_t worldBossSkills[] = {skills::attack,     skills::defence, skills::aim,
                                       skills::doubleShot, skills::dodge,   skills::burn,
                                       skills::escorts,    skills::embers,  skills::ghost};
constexpr int32_t provokedWorldBossSkills[] = {
    skills::doubleShot, skills::greatDoubleShot, skills::greatBurn, skills::greatAim,
    skills::greatRange, skills::embers,          skills::ghost,     skills::sweep};

// In seconds. With this much or less left, updateSkill no longer reports a skill.
constexpr float leastCountDown = 0.01f;

std::unique_ptr<SkillAlgorithm> algorithmOf(int32_t skillID) {
    const Skill* skill = SkillBaseMgr::singleton()->getSkillByID(skillID);
    return skill ? SkillAlgorithm::create(*skill) : nullptr;
}

// None for a skill of trade or exploration.
MilitaryAlgorithm* battleSkill(SkillAlgorithm* skill) { return dynamic_cast<MilitaryAlgorithm*>(skill); }

} // namespace

SkillTotalMgr* SkillTotalMgr::singleton() {
    static SkillTotalMgr manager;
    return &manager;
}

// The player's skills work with the officer's attribute of the skill's own type. Without an
// officer that is 0, which can still happen for a skill that came with a treasure.
float SkillTotalMgr::GetCalculateValueByID(int32_t skillID, float value, _CampType camp) {
    SkillAlgorithm* skill = lookUp(camp == _CampPlayer ? playerSkills : enemySkills, skillID);
    if (!skill) return value;
    if (camp == _CampEnemy) return skill->GetCalculateValue(value, enemyMilitary);
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    return skill->GetCalculateValue(value, officer ? officer->getAttribute(skill->getType()) : 0);
}

bool SkillTotalMgr::isNumberEffect(int32_t id) { return std::ranges::count(numberEffects, id); }

// --- The player ---

void SkillTotalMgr::updatePlayerSkills() {
    // Takes out treasure skills, too, and ends the life of every algorithm that getPlayerSkillByID
    // handed out before.
    playerSkills.clear();
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    for (int32_t slot = 0; officer && slot < Adjutant::skillSlots; ++slot) {
        const int32_t id = officer->getSkillIDByIndex(slot);
        if (auto skill = algorithmOf(id)) playerSkills.try_emplace(id, std::move(skill));
    }
}

MilitaryAlgorithm* SkillTotalMgr::getPlayerSkillByID(int32_t id) const {
    return battleSkill(lookUp(playerSkills, id));
}

float SkillTotalMgr::playerSkillEffectValue(int32_t id) const {
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    const MilitaryAlgorithm* skill = getPlayerSkillByID(id);
    return officer && skill ? skill->calculate(0, officer->getMilitary()) : 0;
}

// --- The enemy ---

void SkillTotalMgr::updateNpcSkills(SkillIDs ids, int64_t military) {
    enemySkills.clear();
    enemyMilitary = military;
    for (const int32_t id : ids) {
        auto skill = algorithmOf(id);
        // Drops skills of trade and exploration, and unknown ids as well, since the cast of a null
        // pointer is null.
        if (battleSkill(skill.get())) enemySkills.try_emplace(id, std::move(skill));
    }
}

void SkillTotalMgr::initNpcSkillsByBoss(uint32_t templateID, int64_t price) {
    const auto boss = std::ranges::find(bosses, templateID, &Boss::templateID);
    // A boss outside the table has no skills, but his price still becomes the enemy's military.
    if (boss == std::end(bosses)) updateNpcSkills({}, price);
    else updateNpcSkills(boss->skills, price);
}

void SkillTotalMgr::initWorldbossSkills(uint32_t templateID, bool encouraged) {
    // Template 0 stands for ShipBase::worldBoss. For an unknown ship the price is 0, and
    // enemySkillEffectValue then answers 0 for each skill.
    const ShipBase* ship = ShipBase::GetShipBase(templateID ? templateID : ShipBase::worldBoss);
    const int64_t price = ship ? ship->getShipPrice() : 0;
    if (encouraged) updateNpcSkills(provokedWorldBossSkills, price);
    else updateNpcSkills(worldBossSkills, price);
}

MilitaryAlgorithm* SkillTotalMgr::getNpcSkillByID(int32_t id) const { return battleSkill(lookUp(enemySkills, id)); }

float SkillTotalMgr::enemySkillEffectValue(int32_t id) const {
    const MilitaryAlgorithm* skill = getNpcSkillByID(id);
    return enemyMilitary > 0 && skill ? skill->calculate(0, enemyMilitary) : 0;
}

// --- Treasures ---

void SkillTotalMgr::addSkillWithTreasure(const Treasure* treasure) {
    // The first treasure of a fight type counts: try_emplace leaves a skill that is already there
    // alone.
    if (auto skill = SkillAlgorithm::create(*treasure)) {
        playerSkills.try_emplace(TreasureAlgorithm::skillID(treasure->getFightType()), std::move(skill));
    }
}

bool SkillTotalMgr::playerHaveTreasureSkill(int32_t fightType) const {
    return fightType > 0 && playerSkills.contains(TreasureAlgorithm::skillID(fightType));
}

void SkillTotalMgr::playerUseTreasureSkill(int32_t id) {
    MilitaryAlgorithm* skill = getPlayerSkillByID(id);
    if (!skill || !skill->hasCooled()) return;
    skill->lock(0);
    // Hull and sailors act at once through the battle scene; for other skills the lock is all that
    // happens here.
    if (id == skills::treasureHull) BattleScene::singleton()->useTreasureDurableSkill();
    if (id == skills::treasureSailors) BattleScene::singleton()->useTreasureSailorSkill();
}

// --- The battle ---

bool SkillTotalMgr::hasBattleSkills(_CampType camp) const {
    const Skills& known = camp == _CampPlayer ? playerSkills : enemySkills;
    return std::ranges::any_of(known, [](const auto& skill) { return battleSkill(skill.second.get()); });
}

// Goes through each side by ascending id. The action must not add or remove skills while the maps
// are being walked.
template <class Action>
void SkillTotalMgr::forBattleSkills(Action act) {
    for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
        for (const auto& [id, skill] : camp == _CampPlayer ? playerSkills : enemySkills) {
            if (MilitaryAlgorithm* military = battleSkill(skill.get())) act(*military, camp);
        }
    }
}

_updateSkillCountDownInfo SkillTotalMgr::updateSkill(float dt) {
    // The last one seen wins, not the longest: with 3 seconds left for a player's skill and 1.5
    // for an enemy's, both are notified, and 1.5 with _CampEnemy comes back.
    _updateSkillCountDownInfo last{.seconds = -1};
    forBattleSkills([&](MilitaryAlgorithm& skill, _CampType camp) {
        const float seconds = skill.updateSkill(dt);
        // Leaves the lambda only, so the next skill still gets its update.
        if (seconds <= leastCountDown) return;
        last = {seconds, camp};
        notices().notifySkillCountDown(last);
    });
    return last;
}

void SkillTotalMgr::onOneRoundPassed() {
    forBattleSkills([](MilitaryAlgorithm& skill, _CampType camp) { skill.usedOneRound(camp); });
}

void SkillTotalMgr::onBattleFinish() {
    forBattleSkills([](MilitaryAlgorithm& skill, _CampType) { skill.makeReady(); });
    // Officers' ids end in the 3000s and treasures' begin at 8001, so the officer's skills stay.
    // The enemy's stay as well, until the next updateNpcSkills.
    std::erase_if(playerSkills, [](const auto& skill) { return skill.first > TreasureAlgorithm::skillID(0); });
}
