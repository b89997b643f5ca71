#include "model/TreasureMgr.h"

#include <algorithm>
#include <iterator>

#include "controller/GameController.h"
#include "model/SkillTotalMgr.h"
#include "online/CFloatMsg.h"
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
    if (!data.has("TreasureFight")) return;
    effects.clear();
    for (const engine::Value& row : data["TreasureFight"].list()) {
        effects[row["type"].toInt()] = {{row["small"].toInt(), row["middle"].toInt(), row["large"].toInt()},
                                        row["CoolingRound"].toInt()};
    }
}

Treasure* TreasureMgr::getTreasureWithID(uint32_t id) {
    const auto found = treasures.find(id);
    return found == treasures.end() ? nullptr : &found->second;
}

Treasure* TreasureMgr::getTreasureAtIndex(int32_t index) {
    return index >= 0 && index < numOfTreasures() ? &std::next(treasures.begin(), index)->second : nullptr;
}

// --- The player's ---

Treasure* TreasureMgr::getTreasureFromListWithID(uint32_t id) const {
    const auto found = owned.find(id);
    return found == owned.end() ? nullptr : found->second;
}

Treasure* TreasureMgr::getTreasureFromListAtIndex(int32_t index) const {
    return index >= 0 && index < numOfPlayerTreasures() ? std::next(owned.begin(), index)->second : nullptr;
}

int64_t TreasureMgr::GetMyTreasureCount() const {
    int64_t count = 0;
    for (const auto& [id, treasure] : owned) count += treasure->getNumOfObtained();
    return count;
}

bool TreasureMgr::addTreasureWithID(uint32_t id, int64_t number) {
    Treasure* treasure = getTreasureWithID(id);
    if (!treasure || number < 1 || treasure->getNumOfObtained() >= Treasure::mostOwned) return false;
    treasure->setNumOfObtained(treasure->getNumOfObtained() + std::min(number, Treasure::mostOwned));
    InsertTreasureIntoList(treasure);

    ScriptMgr::singleton()->onObtainTreasure(id);
    CFloatMsg::singleton()->PushForGetTreasureMap(id);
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
    const auto effect = effects.find(fightType);
    if (effect == effects.end() || grade < 1 || grade > int32_t(effect->second.percent.size())) return 0;
    return effect->second.percent[size_t(grade - 1)];
}

int32_t TreasureMgr::getCoolingRoundWithType(int32_t fightType) const {
    const auto effect = effects.find(fightType);
    return effect == effects.end() ? 0 : effect->second.coolingRound;
}

int32_t TreasureMgr::getFightEffectLastRound(int32_t grade) { return std::clamp(grade, 0, 2); }

bool TreasureMgr::checkUseForBattle(int32_t fightType) {
    SkillTotalMgr* skills = SkillTotalMgr::singleton();
    if (skills->playerHaveTreasureSkill(fightType)) return false;
    for (const auto& [id, treasure] : owned) {
        if (treasure->getFightType() != fightType) continue;
        skills->addSkillWithTreasure(treasure);
        GameController::singleton()->playerUseTreasureSkillFloatInfo(id);
        delTreasureWithID(id, 1);
        break;
    }
    return true;
}
