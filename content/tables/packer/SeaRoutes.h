#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/tables/packer/SeaPlan.h"

// How far it is from port to port by water, in map units, through the ways between the seas too.
class SeaRoutes {
public:
    explicit SeaRoutes(const std::vector<SeaPlan>& seas);

    // From one port to all ports it can reach, by city name.
    std::map<std::string, double> distancesFrom(const std::string& city) const;

private:
    struct Lane {
        int to;
        double length;
    };

    int squareAt(size_t sea, int column, int row) const;

    const std::vector<SeaPlan>& seas;
    std::vector<int> firstSquare;
    std::vector<std::vector<Lane>> squares;
    std::map<std::string, int> berths;
};
