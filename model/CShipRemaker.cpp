/*
 * Turns a ship into one of another type, by a table keyed by the type made. The previews and
 * RemakeShip share one calculation, so both come to the same heritage for the same ship.
 * RemakeShip checks ship, damage, materials and money before it swaps or charges anything; then it
 * builds the new ship, puts it in the old one's place and takes the price.
 */
#include "model/CShipRemaker.h"

#include <algorithm>
#include <cmath>

#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "online/Collect.h"
#include "platform/engine/Value.h"

namespace {

constexpr AttributeColumns inheritColumns{"fire", "defence", "speed", "shot", "dur", "load", "sailor", "supply"};
// In the order of the props from firstMaterial on: the first column counts prop 5001, the last
// prop 5004. Another order would charge the wrong props.
constexpr std::array materialColumns{"hongm", "xiangm", "ztm", "mojing"};

// What a type's own attributes don't pass on.
constexpr float typeShare = 0.8f;

// Takes four fifths of the type's own value from what the ship has, attribute by attribute, and
// rounds down. With 100 on the ship and 52 in the type that is 100 - 41.6 = 58.4, so 58 pass on.
_AppendAttrib inherited(const CRemakeData* remaking, bool byGold, const Ship* ship) {
    const ShipBase* type = ship ? ShipBase::GetShipBase(ship->getID()) : nullptr;
    if (!remaking || !type) return {};
    const _AppendAttrib gained = ship->GetBaseAppend();
    _AppendAttrib heritage;
    for (const auto attribute : allAttributes) {
        // The row's number is only a switch; its size does not enter the result.
        if (remaking->getInherited(byGold).*attribute == 0) continue;
        const float rest = float(gained.*attribute) - typeShare * float(type->getAttributes().*attribute);
        heritage.*attribute = heldInt32(int64_t(std::floor(rest)));
    }
    return heritage;
}

const Ship* ownedShip(int32_t index) { return player().getShipAtIndex(index); }

} // namespace

CRemakeData::CRemakeData(const engine::Value& row)
    : destID(row["ID"].toUnsigned()), srcShipId(row["srcId"].toUnsigned()), cost(row["cost"].toInt()),
      gold(row["gold"].toInt()), inheritedByCoin(attributesFromRow(row, inheritColumns)),
      inheritedByGold(attributesFromRow(row, inheritColumns, "g")) {
    for (size_t i = 0; i < materials.size(); ++i) materials[i] = row[materialColumns[i]].toInt();
}

CShipRemaker* CShipRemaker::singleton() {
    static CShipRemaker remaker;
    return &remaker;
}

void CShipRemaker::InitRemakeData(const engine::Value& data) {
    if (!data.has("Ship-Remake")) return;
    remakings.clear();
    for (const engine::Value& row : data["Ship-Remake"].list()) {
        const CRemakeData remaking(row);
        // A row without a type to make is skipped, and of two rows for the same type emplace keeps
        // the first.
        if (remaking.getDestID() != 0) remakings.emplace(remaking.getDestID(), remaking);
    }
}

const CRemakeData* CShipRemaker::FindRemakeData(uint32_t destID) const { return lookUp(remakings, destID); }

std::vector<uint32_t> CShipRemaker::GetRemakeShipIDList() const {
    std::vector<uint32_t> ids;
    for (const auto& [id, remaking] : remakings) ids.push_back(id);
    // The map gives the ids in ascending order, and the stable sort keeps that order among types
    // of equal price.
    std::ranges::stable_sort(ids, {}, [this](uint32_t id) { return remakings.at(id).getGold(); });
    return ids;
}

_AppendAttrib CShipRemaker::GetInheritAttrByCoin(const CRemakeData* remaking, int32_t shipIndex) {
    return inherited(remaking, false, ownedShip(shipIndex));
}

_AppendAttrib CShipRemaker::GetInheritAttrByGold(const CRemakeData* remaking, int32_t shipIndex) {
    return inherited(remaking, true, ownedShip(shipIndex));
}

_AppendAttrib CShipRemaker::GetInheritAttrByCoinShipId(const CRemakeData* remaking, uint32_t shipTypeID) {
    // Lives only for this calculation; the result is a copy and outlives it.
    const Ship fresh(shipTypeID);
    return inherited(remaking, false, &fresh);
}

_AppendAttrib CShipRemaker::GetInheritAttrByGoldShipId(const CRemakeData* remaking, uint32_t shipTypeID) {
    const Ship fresh(shipTypeID);
    return inherited(remaking, true, &fresh);
}

RemakeShipResult CShipRemaker::RemakeShip(uint32_t destID, bool byGold, int32_t shipIndex) {
    GameModel* game = GameModel::singleton();
    Ship* old = player().getShipAtIndex(shipIndex);
    const CRemakeData* remaking = FindRemakeData(destID);
    if (!old || !remaking || remaking->getSrcShipId() != old->getID()) return RemakeShipResult::WrongShip;
    if (old->getDamage() > 0) return RemakeShipResult::ShipDamaged;
    uint32_t material = CRemakeData::firstMaterial;
    for (const Count& need : remaking->getMaterials()) {
        if (player().getPackage().countOfPropertyWithID(material++) < need) return RemakeShipResult::MaterialsShort;
    }
    // Who could almost pay for it has seen the plans.
    Collect::singleton()->SetBoatMaps(int32_t(destID));
    if (byGold && game->getGold() < remaking->getGold()) return RemakeShipResult::GoldShort;
    if (!byGold && player().getMoney() < remaking->getCost()) return RemakeShipResult::CoinsShort;

    auto fresh = std::make_unique<Ship>(destID);
    // Has to read the old ship before replaceShip takes it away; the pointer is not to be used
    // after that.
    fresh->increaseMaxAttrib(inherited(remaking, byGold, old));
    fresh->repairFully();
    player().replaceShip(old, std::move(fresh));
    RemakeCost(*remaking, byGold);
    return RemakeShipResult::Remade;
}

// Charges one currency, the other amount being 0, and takes the materials either way. It checks
// nothing itself, so RemakeShip must have compared everything before.
void CShipRemaker::RemakeCost(const CRemakeData& remaking, bool byGold) {
    GameModel* game = GameModel::singleton();
    const int32_t gold = byGold ? int32_t(remaking.getGold()) : 0;
    const int32_t coins = byGold ? 0 : int32_t(remaking.getCost());
    game->ChangeGold(_Sub, uint32_t(gold));
    player().addCoins(-coins);
    TrackMgr::singleton()->addRawConsumeRecord("remake", int32_t(remaking.getDestID()), gold, 0, coins, 0);
    uint32_t material = CRemakeData::firstMaterial;
    for (const Count& need : remaking.getMaterials()) {
        player().getPackage().removeWithAlignMaterialProp(material++, int32_t(need));
    }
}
