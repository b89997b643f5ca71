#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "content/tables/packer/SeaPlan.h"
#include "platform/engine/Geometry.h"
#include "world/Entity.h"

// All nine seas on one sheet: land and shallows, the ports, where pirates and bosses are at home, and who has sailed
// where. It also watches how they sail.
class VoyageChart {
public:
    explicit VoyageChart(const std::vector<SeaPlan>& seas) : seas(seas) {}

    // Every frame: where everybody is now.
    void follow(float seconds);
    // Something has happened there, on the sea where the captain is.
    void mark(engine::Point place, const std::string& what);
    // As a picture. Loads all seas once more, for the game's own tiles.
    std::string svg() const;

    // In how many frames a ship was on land, and the longest time that one has lain still at sea, in seconds.
    int32_t framesOnLand = 0;
    float longestRest = 0;

private:
    struct Course {
        uint32_t sea;
        ShipKind kind;
        std::vector<engine::Point> points;
        // Where its ship is, and how long it has lain there.
        engine::Point here;
        float rest = 0;
    };
    struct Mark {
        uint32_t sea;
        engine::Point place;
        std::string what;
    };

    void followShip(const Entity& ship, float seconds);
    std::string drawSea(const SeaPlan& sea) const;

    const std::vector<SeaPlan>& seas;
    std::vector<Course> courses;
    // By ship, as places in that list.
    std::map<const Entity*, size_t> current;
    std::vector<Mark> marks;
};
