#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/engine/Geometry.h"

enum _PropertyType : int32_t;
struct _GameAward;

struct _GameProp {
    uint32_t id = 0;
    bool notForSale = false;
    // A _PropertyType.
    int32_t kind = 0;
    std::string name, description, icon, produceArea;
    int64_t salePrice = 0;
    // Of a stack.
    int64_t count = 0;

    // Of a treasure map: where the treasure lies, what the player is told (shares of the sea's chart, from its upper
    // left), and what he needs to dig it up.
    uint32_t mapID = 0, treasureID = 0;
    engine::Point position, search;
    int64_t requiredExplore = 0;
};

// The player's bag, and the props that it can hold.
class BagCommands {
public:
    // Whether the player has it or not.
    _GameProp gamePropertyWithID(uint32_t id) const;
    // In the city store, by its place among those of its type.
    _GameProp gamePropertyWithTypeOnSaleAtIndex(_PropertyType type, int32_t index) const;

    int32_t numOfPropertiesInPackage() const;
    _GameProp gamePropertyInPackageAtIndex(int32_t index) const;
    // Whether all of it finds room.
    bool canHoldPropWithCount(uint32_t id, int32_t count) const;
    bool canHoldGameAward(const std::vector<_GameAward>& awards) const;

    // For coins: the whole item, or so many of a stack.
    void sellPropertyInPackageAtIndex(int32_t index);
    void sellPropertyInPackageAtIndex(int32_t index, int32_t count);
};

BagCommands& bagDesk();
