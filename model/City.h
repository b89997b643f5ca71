#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "foundation/Held.h"
#include "model/Goods.h"
#include "platform/engine/Geometry.h"

namespace engine {
class Value;
}

// A port: where it lies, how it develops, and its market. It grows with what the player invests, and a grown
// city's market has more of everything and feels a trade less.
class City {
public:
    // With a market of all products.
    explicit City(const engine::Value& row);
    City(const City&) = delete;
    City& operator=(const City&) = delete;

    // --- The market ---
    Goods* GetGoodsInCityWithID(uint32_t productID);
    const Goods* GetGoodsInCityWithID(uint32_t productID) const;
    // What it sells, in the order of its list.
    int32_t numOfGoodsInCity() const { return int32_t(saleGoods.size()); }
    Goods* getGoodsInCityAtIndex(int32_t index) const;
    bool isSaleGoods(uint32_t productID) const;
    // The part of the list that the player sees.
    int32_t numOfSaleShownGoods() const;
    Goods* getSaleShownGoods(int32_t index) const;
    void setSaleGoodsShow(uint32_t productID, bool on);
    void setAllSaleGoodsShow(bool on);
    void addTradeVolume(int32_t quantity) { tradeVolume += quantity; }

    // Goods in fashion, two at most.
    struct HotGoods {
        Goods* goods = nullptr;
        Count restDays;
    };
    bool addHotGoods(uint32_t productID, int32_t days);
    // Empty for a slot other than 0 and 1.
    HotGoods getHotGoodsAtIndex(int32_t index) const;

    // --- Growth ---
    int64_t getMaxInvestment() const;
    void gainInvestment(int64_t amount);
    // Once a month.
    void develop();
    void balance();
    void passDays(int32_t number);
    // As before the first game.
    void clearCityState();

    // --- The sea around it ---
    // Whether a ship at this point can enter the port; the running challenge hears of a ship that is near.
    bool isInPortDistance(engine::Point point, float* distance = nullptr) const;
    // Its neighbours, 0 to 3; its own id for any other index.
    uint32_t getAdjacentCityIDByIndex(int32_t index) const;

    uint32_t id = 0;
    // The sea map on which it lies.
    uint32_t mapID = 0;
    std::string name, description, spriteName;
    // 3 is a mine port, which nobody discovers by sailing past; 3 and 4 have no fashions from elsewhere.
    int32_t type = 0;
    int32_t district = 0;
    // What the player needs to be received.
    Count reputation;
    engine::Point position, port, posInChart;
    // Buildings of the city screen; there is none below 0.
    engine::Point trade, shipyard, pub, government;
    int32_t backgroundID = 0;

    // 0 to 10.
    uint32_t grade = 0;
    uint32_t boom = 0;
    // As the game's table has them.
    uint32_t oldGrade = 0, oldBoom = 0;
    // This month's.
    BigCount totalInvestment;
    // What the player has bought here, less what he has sold.
    int32_t tradeVolume = 0;
    // The player has discovered it.
    bool showCity = false;
    bool vieBuy = false;
    // By product.
    std::map<uint32_t, Goods> goods;

private:
    std::vector<Goods*> saleGoods;
    std::array<HotGoods, 2> hotGoods;
    std::array<uint32_t, 4> adjacent{};
};
