#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "foundation/Held.h"

namespace engine {
class Value;
}

// What a VIP level brings: factors in percent, one more place for a ship when it is reached, coins each day.
struct VipLevelData {
    int32_t storeDiscount = 0, extraShipPlace = 0, refreshAdjutantDiscount = 0, tradeScale = 0;
    int32_t shipMakeDiscount = 0, expScale = 0, dailyCoins = 0, remakeAdjutantDiscount = 0;
    // For the player's next level: what he still has to buy, and the whole step.
    int32_t goldNeeded = 0, goldStep = 0;
};

// The VIP levels, for players who buy gold. The server says what they cost and bring; until then VIP is closed and
// every factor is 1. A player rises only when he asks for it.
class CVipManager {
public:
    static CVipManager* singleton();

    static constexpr int32_t topLevel = 6;

    void initBaseData(const engine::Value& reply);
    // The server has said what each level brings.
    bool isVipOpen() const { return open; }

    // --- The player's own, which his record keeps ---
    int32_t getPlayerVipLevel() const { return level; }
    void setPlayerVipLevel(int32_t number) { level = number; }
    // The gold that he has bought since VIP opened.
    int64_t getTotalGold() const { return totalGold; }
    void setGoldTotal(int64_t gold) { totalGold = gold; }
    void accumulateGold(int64_t gold);
    // When he last got his daily coins, by the server's clock; 0 gives them to him at once.
    int32_t getAwardCoinTime() const { return coinTime; }
    void setAwardCoinTime(int32_t time) { coinTime = time; }
    void clearPlayerVipInfo();

    // --- What his level brings him ---
    float getStoreDiscount() const { return factor(store); }
    float getTradeScale() const { return factor(trade); }
    float getShipMakeDiscount() const { return factor(shipMaking); }
    float getRefreshAdjutantDiscount() const { return factor(adjutantRefresh); }
    float getRemakeAdjutatDiscount() const { return factor(adjutantRemake); }
    float getExpSacle() const { return factor(battleExperience); }
    // Gives the coins of this day, once.
    void getMoneyEveryDay();
    VipLevelData getPlayerVipData(int32_t ofLevel) const;

    // --- Rising ---
    // As far as his gold goes.
    int32_t getMayReachVipLevel() const;
    // 0 he is one level higher; 1 he has to buy more gold; 2 there is none above; 3 VIP is closed.
    int32_t getVipQualification();

private:
    enum Table {
        store,
        battleExperience,
        shipPlace,
        adjutantRefresh,
        trade,
        shipMaking,
        adjutantRemake,
        dailyCoins,
        goldSteps,
        numOfTables
    };

    // None where the server has said nothing.
    const int32_t* entry(Table table, int32_t ofLevel) const;
    float factor(Table table) const;
    void getAwardVipLevelUp();
    void addShipMax();

    std::array<std::vector<int32_t>, numOfTables> tables;
    bool open = false;
    int32_t level = 0;
    Count totalGold;
    int32_t coinTime = 0;
};
