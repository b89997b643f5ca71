#pragma once

#include <cstdint>

#include "foundation/Held.h"

// What an award gives. The comment says what its id names.
enum _AwardType : int32_t {
    _AwardTypeNone,
    _AwardTypeProp, // a prop
    _AwardTypePart, // a ship part
    _AwardTypeCoin,
    _AwardTypeGold,
    _AwardTypeReputation,
    _AwardTypeGoods, // a product
    _AwardTypeSupply,
    _AwardTypeSailor,
    _AwardTypeTreasure,   // a treasure
    _AwardTypeMaterial,   // a prop that stacks
    _AwardTypeExperience, // for the adjutants
    _AwardTypeBox,        // an award box, which only treasure boxes give
};

// One award of any kind, as the server, boxes, challenges and activities hand them out. The controller grants it.
struct _GameAward {
    static constexpr uint32_t noID = UINT32_MAX;

    _AwardType type = _AwardTypeNone;
    uint32_t subID = noID;
    Count number = 0;

    bool operator==(const _GameAward&) const = default;
};

// One row of a table that draws awards by weight.
struct _Award {
    _AwardType type = _AwardTypeNone;
    uint32_t propID = 0, partID = 0, goodsID = 0;
    BigCount coin = 0;
    uint32_t gold = 0, reputation = 0;
    uint32_t quantity = 0;
    uint32_t probability = 0;
};
