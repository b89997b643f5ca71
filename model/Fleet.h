#pragma once

#include <cstdint>
#include <vector>

#include "foundation/Held.h"

class Ship;

// Up to three of the player's ships that sail together, the flagship first. They share sailors, supply and hold,
// and every day at sea costs supply; without it the crew dies.
class Fleet {
public:
    bool isEmpty() const { return ships.empty(); }
    int32_t numOfShips() const { return int32_t(ships.size()); }
    // None outside the list.
    Ship* getShipAtIndex(int32_t index) const;
    Ship* getFlagship() const { return getShipAtIndex(0); }

    // --- What it carries: never more than it can, except for the cargo ---
    int32_t freeBurden() const;
    void changeSailor(int32_t number);
    void changeSupply(int32_t number);
    void addSailor(int32_t change);
    void addSupply(int32_t change);
    void addBurden(int32_t change);
    void addMaxSailor(int32_t change);
    void addMaxSupply(int32_t change);
    void addMaxBurden(int32_t change);

    // --- Its places, 1 to 3 ---
    void changeCapacity(int32_t number);
    void increaseCapacity(int32_t number);
    // In reputation.
    int32_t costForIncreaseCapacity() const;

    // --- Its ships ---
    // False when it is full. The maxima of a loaded fleet are already known: then `refresh` is false.
    bool addShipWithRefresh(Ship* ship, bool refresh = true);
    // 0 when the ship does not sail in it, else 1.
    int32_t removeShipWithCleanup(Ship* ship, bool cleanup = true);
    // What does not fit a proposed fleet.
    struct Overload {
        int32_t burden = 0, sailor = 0, supply = 0;
    };
    // -1 not 1 to 3 ships; 0 all fits; 1 sailors or supply would be left behind; 2 only the cargo does not fit.
    int32_t tryToSetShipsInFleet(const std::vector<Ship*>& proposed, Overload* over = nullptr) const;
    // The same, and sets sail with them unless it is -1.
    int32_t setShipsInFleet(const std::vector<Ship*>& proposed);

    // Spreads the sailors over the ships, and answers how many found no place.
    int32_t allotSailor();
    // Spreads repaired points: the flagship first, the others by their damage.
    void allotDurable(uint32_t points);

    // --- A day at sea ---
    // -1 the supply has just run out; -2 the crew is dying; -3 nobody is left; else 0.
    int32_t addDay();
    // The supply that the adjutant's skills save in a day.
    int32_t distSkillDay() const;

    Count burden, burdenMax;
    Count sailor, sailorMax;
    Count supply, supplyMax;
    Count capacity = 1;

private:
    // The player owns them.
    std::vector<Ship*> ships;
};
