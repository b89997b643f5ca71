#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>

#include "foundation/Held.h"

// An offer of the treasure exchange: a reward for a set of treasures.
struct Treasure_Exchange_tag {
    uint32_t id = 0;
    // 0 ship parts; 1 reputation; 3 treasures; 5 a material; 2 and 4 props.
    int32_t goodsType = 0;
    uint32_t goodsID = 0;
    Count goodsCnt = 1;
    struct Price {
        uint32_t treasureID = 0;
        Count count = 1;
    };
    std::array<Price, 3> treasures{};
    std::string name;
};

// Turns sets of the player's treasures into rewards. An offer counts only when it names three treasures.
class TreasureExchangeMgr {
public:
    static TreasureExchangeMgr* singleton();

    void InitTreasureExchangeData();
    int32_t numOfOffers() const { return int32_t(offers.size()); }
    // None when there is no such offer.
    const Treasure_Exchange_tag* GetTreasureExchangeWithID(uint32_t id) const;
    // None when the player cannot pay it.
    const Treasure_Exchange_tag* GetExchangeResult(uint32_t id) const;
    // 1 exchanged; 2 not possible; 0 the bag is full.
    int32_t PlayerRequest2Change(uint32_t id);

private:
    std::map<uint32_t, Treasure_Exchange_tag> offers;
};
