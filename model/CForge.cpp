/*
 * Strengthens ships by a table of steps, kept by ship type. ForgeShip makes its refusals first,
 * with nothing spent, then rolls the chance, charges the price and changes the ship only on
 * success. InitForgeData has to fill the table before a ship can be forged.
 */
#include "model/CForge.h"

#include <algorithm>

#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Random.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"

namespace {

// Sailors and supply gain nothing.
constexpr AttributeColumns gainColumns{"fire", "defence", "speed", "shot", "dur", "load"};

constexpr char reason[] = "ship forge";

} // namespace

CForgeData::CForgeData(const engine::Value& row)
    : id(row["ID"].toUnsigned()), level(row["level"].toInt()), cost(row["cost"].toInt()),
      costGold(row["costgold"].toInt()), rate(row["rate"].toInt()), gold(row["gold"].toInt()),
      gains(attributesFromRow(row, gainColumns)) {}

CForge* CForge::singleton() {
    static CForge forge;
    return &forge;
}

// Data without the table leaves the loaded steps as they are. A new table replaces them all and so
// ends the life of pointers that FindForgeData has given out.
void CForge::InitForgeData(const engine::Value& data) {
    if (!data.has("Ship-Forge")) return;
    steps.clear();
    for (const engine::Value& type : data["Ship-Forge"].list()) {
        for (const engine::Value& row : type.list()) steps[row["ID"].toUnsigned()].emplace_back(row);
    }
}

const CForgeData* CForge::FindForgeData(uint32_t shipTypeID, int64_t level) const {
    const auto type = steps.find(shipTypeID);
    if (type == steps.end()) return nullptr;
    const auto step = std::ranges::find(type->second, level, &CForgeData::getLevel);
    return step == type->second.end() ? nullptr : &*step;
}

EForgeResult CForge::ForgeShip(int32_t shipIndex, bool sure) {
    GameModel* game = GameModel::singleton();
    Ship* ship = player().getShipAtIndex(shipIndex);
    if (!ship) return EForgeResult::NoSuchLevel;
    if (!ship->isCanForge()) return EForgeResult::AtTheTop;
    if (ship->getDamage() > 0) return EForgeResult::ShipDamaged;
    // A row carries the level that it leads to, so a ship at level 2 needs the row of level 3.
    const CForgeData* step = FindForgeData(ship->getID(), ship->getForgeLevel() + 1);
    if (!step) return EForgeResult::NoSuchLevel;

    if (step->isForGold()) {
        if (game->getGold() < step->getCostGold()) return EForgeResult::GoldShort;
    } else if (player().getMoney() < step->getCost()) {
        return EForgeResult::CoinsShort;
    }
    if (sure) {
        // The extra gold and the price come out of the same purse, so both are checked together
        // before the first is taken: a price of 50 and an extra of 30 need 80.
        if (game->getGold() < step->getGold() + step->getCostGold()) return EForgeResult::GoldShort;
        game->ConsumeGold(int32_t(step->getGold()), reason);
    }

    // The remainder runs from 0 to 99, so a rate of 30 succeeds with 0 to 29.
    const bool succeeds = sure || engine::random32() % 100 < step->getRate();
    // What hears of the success finds it paid.
    ForgeCost(*step);
    if (succeeds) OnForgeSuccess(ship, *step);
    return succeeds ? EForgeResult::Forged : EForgeResult::Failed;
}

void CForge::OnForgeSuccess(Ship* ship, const CForgeData& step) {
    ship->increaseMaxAttrib(step.getGains());
    // Comes after the gains, so that the repair counts with the raised maximum.
    ship->repairFully();
    ship->setForgeLevel(step.getLevel());
    AchieveStatistics::singleton()->AddStatisticsStrenBoat(int32_t(step.getID()), int32_t(step.getLevel()));
    ScriptMgr::singleton()->onForgeSucceed(step.getID());
}

void CForge::ForgeCost(const CForgeData& step) {
    GameModel* game = GameModel::singleton();
    game->ConsumeGold(int32_t(step.getCostGold()), reason);
    player().addCoins(-step.getCost());
    TrackMgr::singleton()->addRawConsumeRecord("forge", int32_t(step.getID()), 0, 0, int32_t(step.getCost()), 0);
}
