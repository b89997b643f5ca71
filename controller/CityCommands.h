#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

struct PortPurchaseStatus;

struct _GameCity {
    static constexpr int32_t investmentStep = 15000;

    uint32_t id = 0;
    std::string name, description, spriteName;
    int32_t type = 0, district = 0;
    // On the sea map, and as shares of the area map.
    engine::Point position, port, posInChart;
    // The player has discovered it.
    bool shown = false;
    int64_t boom = 0, grade = 0, reputation = 0;
    int64_t totalInvestment = 0, maxInvestment = 0;

    // Its screen. There is no building below 0.
    engine::Point trade, shipyard, pub, government;
    int32_t backgroundID = 0;
    // Names the buildings.
    std::string buildings;

    // In fashion there; 0 where there is none.
    struct HotGoods {
        uint32_t id = 0;
        int64_t restDays = 0;
    };
    std::array<HotGoods, 2> hotGoods;
};

// A script has put a city on the map, or taken it off.
struct _CityShow {
    uint32_t cityID = 0;
    bool shown = false;
};

// The cities, and what the player does in their port.
class CityCommands {
public:
    // Where the player is, or was last.
    _GameCity gameCity() const;
    _GameCity gameCityByID(uint32_t cityID) const;
    int32_t numOfCitiesInMap(uint32_t mapID) const;
    int32_t numOfFoundCitiesInMap(uint32_t mapID) const;
    _GameCity gameCityInMapAtIndex(uint32_t mapID, int32_t index) const;
    // How many sell these goods.
    int32_t goodsProductCityNum(uint32_t goodsID) const;
    // Whether a ship at this point can enter it.
    bool isInCityPort(uint32_t cityID, engine::Point ship) const;
    // Who arrives in some cities, or is there when he comes to the game, finds the next challenge.
    void unLockChallengeByArriveCity(uint32_t cityID);
    void unLockChallengeByAtCity(uint32_t cityID) { unLockChallengeByArriveCity(cityID); }
    // From wherever he sails, also among the mine islands. False when he has been in none.
    bool returnToPort();

    // --- In port: as much as his coins pay for ---
    PortPurchaseStatus gameAddSailor();
    PortPurchaseStatus gameAddSupply();
    PortPurchaseStatus gameAddDurable();
    // With some crew, and something for them to eat.
    bool canLeave() const;

    // --- At the town hall ---
    // Whoever has hardly anything gets relief money. Answers how much.
    bool needReliefInCity() const;
    int32_t playerGetReliefInCity();
    // As much of it as he has. False when nothing was invested.
    bool doInvestmentInCity(int64_t coins);
};

CityCommands& cityDesk();
