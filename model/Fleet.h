#pragma once

#include <algorithm>
#include <bitset>
#include <cstdint>
#include <vector>

#include "foundation/Held.h"
#include "model/Attributes.h"

class Ship;

// Up to three of the player's ships that sail together, the flagship first. They share sailors, supply and hold,
// and every day at sea costs supply; without it the crew dies.
class Fleet {
public:
    static constexpr int64_t maxCapacity = 3;

    Fleet() = default;
    // Its ships know it.
    Fleet(const Fleet&) = delete;
    Fleet& operator=(const Fleet&) = delete;

    bool isEmpty() const { return ships.empty(); }
    int32_t numOfShips() const { return int32_t(ships.size()); }
    // Of all its ships. Captains call it the fleet's power.
    int64_t getAttack() const;
    // None outside the list.
    Ship* getShipAtIndex(int32_t index) const;
    Ship* getFlagship() const { return getShipAtIndex(0); }

    // --- What it carries: never more than its ships can, except for the cargo ---
    int64_t getBurden() const { return burden; }
    int64_t getBurdenMax() const { return total(&_AppendAttrib::burden); }
    // Below 0 when the cargo of a ship that left weighs on the others.
    int64_t freeBurden() const { return getBurdenMax() - burden; }
    void setBurden(int64_t number) { burden = number; }
    void addBurden(int64_t change) { burden += change; }
    int64_t getSailor() const { return sailor; }
    int64_t getSailorMax() const { return total(&_AppendAttrib::sailor); }
    void changeSailor(int64_t number) { sailor = std::min(number, getSailorMax()); }
    void addSailor(int64_t change) { changeSailor(sailor + change); }
    int64_t getSupply() const { return supply; }
    int64_t getSupplyMax() const { return total(&_AppendAttrib::supply); }
    void changeSupply(int64_t number) { supply = std::min(number, getSupplyMax()); }
    void setSupply(int64_t number) { changeSupply(number); }
    void addSupply(int64_t change) { changeSupply(supply + change); }
    // After its ships have changed.
    void leaveExcessBehind();

    // --- In battle: a lost ship has no room, until the battle is over ---
    // A friend leaves her the cargo: then her hold goes on counting.
    void loseShip(int32_t index, bool withHold);
    void regainShips() { lostShips = lostHolds = {}; }

    // --- Its places, 1 to 3 ---
    int64_t getCapacity() const { return capacity; }
    void changeCapacity(int64_t number) { capacity = std::min(number, maxCapacity); }
    void increaseCapacity(int64_t number) { changeCapacity(capacity + number); }
    // In reputation.
    int64_t costForIncreaseCapacity() const { return capacity * capacity * capacity * 125; }

    // --- Its ships ---
    // False when it is full.
    bool addShipWithRefresh(Ship* ship);
    // False when the ship does not sail in it.
    bool removeShipWithCleanup(Ship* ship);
    // The new one sails in the old one's place, with her crew and food. False when the old one does not sail in it.
    bool replaceShip(Ship* old, Ship* fresh);
    // What does not fit a proposed fleet.
    struct Overload {
        Count burden, sailor, supply;
    };
    // -1 not 1 to 3 ships; 0 all fits; 1 sailors or supply would be left behind; 2 only the cargo does not fit.
    int32_t tryToSetShipsInFleet(const std::vector<Ship*>& proposed, Overload* over = nullptr) const;
    // The same, and sets sail with them unless it is -1.
    int32_t setShipsInFleet(const std::vector<Ship*>& proposed);

    // Spreads the sailors over the ships, and answers how many found no place.
    int64_t allotSailor();
    // Spreads repaired points: the flagship first, the others by their damage.
    void allotDurable(int64_t points);

    // --- A day at sea ---
    // -1 the supply has just run out; -2 the crew is dying; -3 nobody is left; else 0.
    int32_t addDay();
    // The supply that the adjutant's skills save in a day.
    int64_t distSkillDay() const;

private:
    int64_t total(int32_t _AppendAttrib::*attribute) const;

    Count burden, sailor, supply;
    Count capacity = 1;
    // The player owns them.
    std::vector<Ship*> ships;
    std::bitset<maxCapacity> lostShips, lostHolds;
};
