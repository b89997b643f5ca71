#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "platform/engine/Geometry.h"

class MyPlayer;

// Plans a voyage of the player's ship: from port to port until a city is reached, or along a line that he has drawn
// on the map. It only gives the ship its actions, and may go then.
//
//     AutoSail voyage(ship, cityID);
//     voyage.init();
//     voyage.generateSailingActions();
class AutoSail {
public:
    // City 0 for a drawn line.
    AutoSail(MyPlayer* ship, uint32_t destination) : ship(ship), destination(destination) {}

    // Finds the route with the fewest ports. False, and no route, when no lane leads there.
    bool init();
    // Finds any route from this city on: follows each lane as far as it leads. False, and no route, when none does.
    bool searchForPath(uint32_t cityID);
    // What that search has seen: where it was, and from where no lane led on.
    bool isInPre(uint32_t cityID) const { return visited.contains(cityID); }
    bool isInClosed(uint32_t cityID) const { return deadEnds.contains(cityID); }
    // Enters the last port by itself. Without a route the ship stops.
    void generateSailingActions();
    // Of points on the picture of the map, in node units.
    void generateSailingActionsbyPath(const std::vector<engine::Point>& points);

private:
    bool follow(uint32_t cityID);

    MyPlayer* ship;
    uint32_t destination;
    std::vector<uint32_t> route;
    std::set<uint32_t> visited, deadEnds;
};
