/*
 * Keeps one Treasure object for each id and a second map, owned, that points at those the player
 * has. Adding and deleting by id change the number in the object and keep owned in step with it,
 * so that a treasure leaves the list when its last copy goes. The pointers in owned lead into
 * treasures, so entries there must not be erased while they are listed. In battle, one copy is
 * given up and its skill goes to SkillTotalMgr.
 */
#include "model/TreasureMgr.h"

#include <algorithm>

#include "controller/TreasureCommands.h"
#include "foundation/Lookup.h"
#include "model/SkillTotalMgr.h"
#include "online/Collect.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"

TreasureMgr* TreasureMgr::singleton() {
    static TreasureMgr manager;
    return &manager;
}

void TreasureMgr::initTreasures(const engine::Value& data) {
    // Once: the player's numbers stand in them.
    if (treasures.empty()) {
        for (const engine::Value& row : data["Treasure"].list()) {
            treasures.try_emplace(row["ID"].toUnsigned(), row);
        }
    }
    // Without this table the former effects stay. With it they are replaced as a whole, and of two
    // rows with the same type the later one wins.
    if (!data.has("TreasureFight")) return;
    effects.clear();
    for (const engine::Value& row : data["TreasureFight"].list()) {
        effects[row["type"].toInt()] = {{row["small"].toInt(), row["middle"].toInt(), row["large"].toInt()},
                                        row["CoolingRound"].toInt()};
    }
}

Treasure* TreasureMgr::getTreasureWithID(uint32_t id) { return lookUp(treasures, id); }
Treasure* TreasureMgr::getTreasureAtIndex(int32_t index) { return elementAt(treasures, index); }

// --- The player's ---

Treasure* TreasureMgr::getTreasureFromListWithID(uint32_t id) const { return lookUp(owned, id); }
Treasure* TreasureMgr::getTreasureFromListAtIndex(int32_t index) const { return elementAt(owned, index); }

int64_t TreasureMgr::GetMyTreasureCount() const {
    int64_t count = 0;
    // Counts copies: three of one treasure and two of another give 5, while numOfPlayerTreasures
    // gives 2.
    for (const auto& [id, treasure] : owned) count += treasure->getNumOfObtained();
    return count;
}

bool TreasureMgr::addTreasureWithID(uint32_t id, int64_t number) {
    Treasure* treasure = getTreasureWithID(id);
    if (!treasure || number < 1 || treasure->getNumOfObtained() >= Treasure::mostOwned) return false;
    // Limiting the number before adding keeps the sum from overflowing, however much is given.
    treasure->setNumOfObtained(treasure->getNumOfObtained() + std::min(number, Treasure::mostOwned));
    InsertTreasureIntoList(treasure);

    ScriptMgr::singleton()->onObtainTreasure(id);
    Collect::singleton()->SetTreasureMaps(int32_t(id));
    return true;
}

bool TreasureMgr::delTreasureWithID(uint32_t id, int64_t number) {
    Treasure* treasure = getTreasureWithID(id);
    if (!treasure || number < 0 || treasure->getNumOfObtained() < number) return false;
    treasure->setNumOfObtained(treasure->getNumOfObtained() - number);
    if (treasure->getNumOfObtained() == 0) owned.erase(id);
    return true;
}

void TreasureMgr::clearAllTreasure() {
    owned.clear();
    for (auto& [id, treasure] : treasures) {
        treasure.setNumOfObtained(0);
        treasure.setRestored(false);
    }
}

// --- Battle ---

int32_t TreasureMgr::getEffectWithTypeAndGrade(int32_t fightType, int32_t grade) const {
    const _treasureEffectData* effect = lookUp(effects, fightType);
    // Grades start at 1 and the array at 0, so grade 3 reads percent[2].
    const int32_t* percent = effect ? elementAt(effect->percent, grade - 1) : nullptr;
    return percent ? *percent : 0;
}

int32_t TreasureMgr::getCoolingRoundWithType(int32_t fightType) const {
    const _treasureEffectData* effect = lookUp(effects, fightType);
    return effect ? effect->coolingRound : 0;
}

int32_t TreasureMgr::getFightEffectLastRound(int32_t grade) { return std::clamp(grade, 0, 2); }

bool TreasureMgr::checkUseForBattle(int32_t fightType) {
    SkillTotalMgr* skills = SkillTotalMgr::singleton();
    if (skills->playerHaveTreasureSkill(fightType)) return false;
    for (const auto& [id, treasure] : owned) {
        if (treasure->getFightType() != fightType) continue;
        skills->addSkillWithTreasure(treasure);
        treasureDesk().playerUseTreasureSkillFloatInfo(id);
        // With the last copy this erases the entry on which the loop stands. So id is used for the
        // message before, and the break must follow at once.
        delTreasureWithID(id, 1);
        break;
    }
    // Also true when no treasure of this kind was owned; then nothing is used up and no skill is
    // added.
    return true;
}
