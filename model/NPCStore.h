#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "model/Property.h"

class PartBase;
class ShipBase;

// What the cities' shops sell: types of ships and parts, and templates of props. One store serves every city, and
// has more on its shelves with every step of the story.
class NPCStore {
public:
    static NPCStore* singleton();

    void clear();
    // With what the story has opened.
    void refill();
    // What the game doesn't know is left out.
    void addPropertyOnSale(uint32_t templateID);
    void addShipOnSale(uint32_t shipTypeID);
    void addShipPartOnSale(uint32_t partTypeID);

    int32_t numOfPropertiesWithTypeOnSale(_PropertyType type) const;
    int32_t numOfShipOnSale() const { return int32_t(ships.size()); }
    int32_t numOfPartOnSale() const { return int32_t(parts.size()); }
    // None outside the list.
    const Property* getPropertyWithTypeOnSale(_PropertyType type, int32_t index) const;
    const ShipBase* getShipOnSaleAtIndex(int32_t index) const;
    const PartBase* getPartOnSaleAtIndex(int32_t index) const;

private:
    std::array<std::vector<const Property*>, _PropertyMedal + 1> props;
    std::vector<const ShipBase*> ships;
    std::vector<const PartBase*> parts;
};
