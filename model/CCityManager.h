#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <map>
#include <string_view>
#include <vector>

#include "model/City.h"
#include "platform/engine/Geometry.h"

// All cities, and what the calendar does to them: fashions pass from port to port, and the cities trade with each
// other.
class CCityManager {
public:
    static CCityManager* singleton();
    CCityManager();

    // Also reads the base prices of all goods in all cities.
    void initWithDictionary(const engine::Value& data);

    // None when there is no such city.
    City* GetCity(uint32_t id) const;
    // By id.
    const std::map<uint32_t, City*>& getCities() const { return byID; }
    int32_t totalOfCities() const { return int32_t(byID.size()); }
    // Through the sea maps from 1 on.
    City* cityAtIndex(int32_t index) const;
    int32_t numOfCitiesInMap(uint32_t mapID) const;
    City* cityInMapAtIndex(uint32_t mapID, int32_t index) const;
    int32_t numOfFoundCitiesInMap(uint32_t mapID) const;

    // The city that a ship at this point of the current map discovers; none mostly.
    City* FindNewCity(engine::Point point);
    // "mining area 1" to 3.
    void OpenMiningArea(std::string_view name);

    void passDays(int32_t number);
    void autoTrade();
    // Once a month: growth and markets, then fashions.
    void balance();
    void refreshHotGoods();
    void clearCityState();

private:
    void readPrices();
    bool spreadHotGoods();
    void createHotGoods();
    // Empty for a map without cities.
    const std::vector<City*>& citiesOfMap(uint32_t mapID) const;
    const std::vector<City*>& citiesHere() const;

    std::deque<City> cities;
    std::map<uint32_t, City*> byID;
    // In the order of the game's table.
    std::array<std::vector<City*>, 10> maps;
    int32_t daysToAutoTrade;
};
