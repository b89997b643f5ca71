#pragma once

#include <cstdint>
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
    // Without a route the ship stops.
    void generateSailingActions();
    // Of points on the picture of the map, in node units.
    void generateSailingActionsbyPath(const std::vector<engine::Point>& points);

    // The cities on the way, where the ship is first. Who is there already drops that one before he sails.
    std::vector<uint32_t> route;

private:
    static engine::Point toRealPos(engine::Point drawn);

    MyPlayer* ship;
    uint32_t destination;
};
