#pragma once

#include <cstdint>
#include <map>
#include <vector>

class City;

// The cities to which the ship last sailed by itself, three for each sea: quick targets for the next time.
class AutoSailCityRecord {
public:
    static AutoSailCityRecord* singleton();

    void addCityToList(City* city);
    // On the current map, the oldest first.
    int32_t getNumofCity() const;
    City* getCityAtIndex(int32_t index) const;
    void clearUp() { cities.clear(); }

private:
    // By sea map.
    std::map<uint32_t, std::vector<City*>> cities;
};
