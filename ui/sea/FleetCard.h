#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Whose card it is: the player's own fleet, pirates, a boss, or anybody else who sails the sea.
enum _shipCategory : int32_t { _shipOwnFleet, _shipPirate, _shipBoss, _shipNpc };

// What the card of a fleet at sea tells of it.
struct FleetCard {
    enum class Mood : uint8_t { None, Peaceful, Friendly, Hostile };

    struct Ship {
        int32_t imageID = 0;
        // The stars that she has earned; -1 for ships that have none.
        int64_t level = -1;
        // Only for the player's own.
        std::string name;
        int64_t sailors = 0, sailorsMax = 0, hull = 0, hullMax = 0;
    };
    struct Thing {
        std::string icon, name, count;
        // A map of which nobody knows where it leads.
        bool isUnknown = false;
    };

    std::string name, title;
    // A player has chosen the name.
    bool isPlayer = false, canBeAttacked = false;
    Mood mood = Mood::None;
    // 3 stronger than they are, 1 even, 2 weaker, 0 unknown; -1 for no word about it.
    int32_t strength = -1;
    std::vector<Ship> ships;

    // The keys of the words above the things, and of those in their place.
    const char *caption = "", *nothing = "";
    std::vector<Thing> things;
    size_t thingsPerPage = 3;
};

// Nobody for a place where no ship sails.
FleetCard cardOf(_shipCategory category, int32_t slot);
