#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "model/Property.h"
#include "platform/engine/Geometry.h"

// A map that leads to a spot at sea. Exploring there turns it into an excavation.
class TreasureMap : public Property {
public:
    explicit TreasureMap(const engine::Value& row);
    std::unique_ptr<Property> copy() const override { return std::make_unique<TreasureMap>(*this); }
    int64_t getSalePrice() const override { return price; }

    float getDistanceFrom(engine::Point point) const { return (position - point).length(); }
    bool canBeDiscovered(uint32_t seaMapID, engine::Point point) const;

    // A box holds goods, a prop or nothing.
    struct _ExcavateBox {
        uint32_t goodsID = 0, propID = 0;
        int32_t quantity = 0;
    };
    // What lies buried around the treasure; drawn anew for each excavation.
    struct Ground {
        int32_t stones = 0, traps = 0;
        std::vector<_ExcavateBox> boxes;
    };
    Ground calExcavation() const;
    // The tables of what can lie there.
    static void initExcavationData(const engine::Value& data);

    uint32_t getTreasureID() const { return treasureID; }
    // 1 to 3.
    int64_t getLevel() const { return level; }
    // What the fleet's adjutant needs to dig.
    int64_t getRequiredExplore() const { return requiredExplore; }
    uint32_t getMapID() const { return mapID; }
    engine::Point getPosition() const { return position; }
    // The hint that the player is shown: shares of the sea's chart, from its upper left.
    engine::Point getSearch() const { return search; }

private:
    uint32_t treasureID;
    Count level, requiredExplore;
    uint32_t mapID;
    engine::Point position, search;
    BigCount price;
};
