#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <vector>

#include "foundation/Held.h"
#include "model/Attributes.h"

namespace engine {
class Value;
}

// How one type of ship is remade into a better one.
class CRemakeData {
public:
    explicit CRemakeData(const engine::Value& row);

    // The ship types made and needed.
    uint32_t getDestID() const { return destID; }
    uint32_t getSrcShipId() const { return srcShipId; }
    // The player pays with coins or with gold.
    int64_t getCost() const { return cost; }
    int64_t getGold() const { return gold; }
    // Of the props from 5001 on.
    static constexpr uint32_t firstMaterial = 5001;
    const std::array<Count, 4>& getMaterials() const { return materials; }
    // Not 0 where the new ship inherits what the old one has gained.
    const _AppendAttrib& getInherited(bool byGold) const { return byGold ? inheritedByGold : inheritedByCoin; }

private:
    uint32_t destID, srcShipId;
    Count cost, gold;
    std::array<Count, 4> materials;
    _AppendAttrib inheritedByCoin, inheritedByGold;
};

enum class RemakeShipResult { Remade, CoinsShort, GoldShort, MaterialsShort, WrongShip, ShipDamaged };

// Remakes an owned ship into a better type. The old ship goes, its parts stay with the player, and part of what it
// had gained lives on in the new one.
class CShipRemaker {
public:
    static CShipRemaker* singleton();

    void InitRemakeData(const engine::Value& data);
    const CRemakeData* FindRemakeData(uint32_t destID) const;
    // The types that can be made, the cheapest in gold first.
    std::vector<uint32_t> GetRemakeShipIDList() const;

    // What the new ship would inherit from the player's ship at that index, by the way of paying. Nothing without
    // ship or row.
    static _AppendAttrib GetInheritAttrByCoin(const CRemakeData* remaking, int32_t shipIndex);
    static _AppendAttrib GetInheritAttrByGold(const CRemakeData* remaking, int32_t shipIndex);
    // What a fresh ship of that type would pass on.
    static _AppendAttrib GetInheritAttrByCoinShipId(const CRemakeData* remaking, uint32_t shipTypeID);
    static _AppendAttrib GetInheritAttrByGoldShipId(const CRemakeData* remaking, uint32_t shipTypeID);

    // Of the player's ship at that index.
    RemakeShipResult RemakeShip(uint32_t destID, bool byGold, int32_t shipIndex);

private:
    static void RemakeCost(const CRemakeData& remaking, bool byGold);

    // By the type made.
    std::map<uint32_t, CRemakeData> remakings;
};
