#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "foundation/Held.h"
#include "model/Goods.h"
#include "platform/engine/Geometry.h"

namespace engine {
class Value;
}

// Of a city; all others are ordinary ports.
enum CityType : int32_t { minePort = 3, defenceIsland = 4 };

// A port: where it lies, how it develops, and its market. It grows with what the player invests, and a grown
// city's market has more of everything and feels a trade less.
class City {
public:
    // With a market of all products.
    explicit City(const engine::Value& row);
    City(const City&) = delete;
    City& operator=(const City&) = delete;

    // --- The market ---
    // One for each product, in the order of their ids.
    std::vector<Goods>& getGoods() { return goods; }
    // None when there is no such product.
    Goods* GetGoodsInCityWithID(uint32_t productID);
    // What it sells, in the order of its list.
    int32_t numOfGoodsInCity() const { return int32_t(saleGoods.size()); }
    Goods* getGoodsInCityAtIndex(int32_t index) const;
    bool isSaleGoods(uint32_t productID) const;
    // The part of the list that the player sees.
    int32_t numOfSaleShownGoods() const;
    Goods* getSaleShownGoods(int32_t index) const;
    void setSaleGoodsShow(uint32_t productID, bool on);
    void setAllSaleGoodsShow(bool on);
    // What the player has bought here, less what he has sold.
    int32_t getTradeVolume() const { return tradeVolume; }
    void addTradeVolume(int32_t quantity) { tradeVolume = heldInt32(int64_t{tradeVolume} + quantity); }

    // Goods in fashion, two at most.
    struct HotGoods {
        Goods* goods = nullptr;
        Count restDays;

        // Out of fashion.
        void cool();
    };
    // How long a fresh fashion lasts.
    static constexpr int32_t fashionDays = 120;
    bool addHotGoods(uint32_t productID, int32_t days);
    // Empty for a slot other than 0 and 1.
    HotGoods getHotGoodsAtIndex(int32_t index) const;

    // --- Growth ---
    // 0 to 10.
    int64_t getGrade() const { return grade; }
    void setGrade(int64_t number) { grade = number; }
    int64_t getBoom() const { return boom; }
    void setBoom(int64_t number);
    // As the game's table has it.
    int64_t getOldBoom() const { return oldBoom; }
    // This month's.
    int64_t getTotalInvestment() const { return totalInvestment; }
    void setTotalInvestment(int64_t coins) { totalInvestment = coins; }
    int64_t getMaxInvestment() const;
    void gainInvestment(int64_t amount);
    // Once a month.
    void develop();
    void balance();
    void passDays(int32_t number);
    // As before the first game.
    void clearCityState();

    // --- The sea around it ---
    // So near a ship has arrived.
    static constexpr float portDistance = 180;
    // From the middle of its picture.
    float distanceTo(engine::Point point) const;
    // Whether a ship at this point can enter the port; the running challenge hears of a ship that is near.
    bool isInPortDistance(engine::Point point, float* distance = nullptr) const;
    // Its neighbours, 0 to 3; its own id for any other index.
    uint32_t getAdjacentCityIDByIndex(int32_t index) const;

    engine::Point getPosition() const { return position; }
    engine::Point getPort() const { return port; }
    engine::Point getPosInChart() const { return posInChart; }
    // The sea map on which it lies.
    uint32_t getMapID() const { return mapID; }
    // The player has discovered it.
    bool getShowCity() const { return showCity; }
    void setShowCity(bool on) { showCity = on; }

    // --- What it is ---
    uint32_t getID() const { return id; }
    const std::string& getName() const { return name; }
    const std::string& getDescription() const { return description; }
    const std::string& getSpriteName() const { return spriteName; }
    int32_t getType() const { return type; }
    // Nobody discovers a mine port by sailing past.
    bool isMinePort() const { return type == minePort; }
    // Mine ports and their like keep to their own fashions.
    bool followsFashions() const { return type != minePort && type != defenceIsland; }
    int32_t getDistrict() const { return district; }
    // What the player needs to be received.
    int64_t getReputation() const { return reputation; }
    // Buildings of the city screen; there is none below 0.
    engine::Point getTrade() const { return trade; }
    engine::Point getShipyard() const { return shipyard; }
    engine::Point getPub() const { return pub; }
    engine::Point getGovernment() const { return government; }
    int32_t getBackgroundID() const { return backgroundID; }
    bool getVieBuy() const { return vieBuy; }
    void setVieBuy(bool on) { vieBuy = on; }

private:
    uint32_t id, mapID;
    std::string name, description, spriteName;
    int32_t type, district;
    Count reputation;
    engine::Point position, port, posInChart;
    engine::Point trade, shipyard, pub, government;
    int32_t backgroundID;
    std::array<uint32_t, 4> adjacent;

    Count grade, boom;
    Count oldGrade, oldBoom;
    BigCount totalInvestment;
    int32_t tradeVolume = 0;
    bool showCity = false, vieBuy = false;

    std::vector<Goods> goods;
    std::vector<Goods*> saleGoods;
    std::array<HotGoods, 2> hotGoods;
};
