#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "model/Attributes.h"

enum class EForgeResult;
enum class RemakeShipResult;
struct _ShipMakeResult;

// A type of ship. Of a blueprint it says what the ship will be, and what it takes to build her.
struct _GameBoat {
    uint32_t id = 0;
    int32_t imageID = 0;
    std::string name;
    int32_t socketNum = 0;
    _AppendAttrib attributes;
    // Wood, iron, copper, lead, tin, silver; and whether the player has enough of each.
    std::array<int32_t, 6> materials{};
    std::array<bool, 6> enough{true, true, true, true, true, true};
    // 1 in front, 2 at the sides, 3 both.
    int32_t guns = 0;
    int64_t price = 0;
    // Of the blueprint; a ship that is for sale has none.
    std::string paperIcon;
};

// A ship that the player owns: its own attributes and price in place of those of its type.
struct _GameShip : _GameBoat {
    // -1 while it stays in port.
    int32_t indexInFleet = -1;
    int64_t curDurable = 0;
    // Its share of the fleet's sailors.
    int64_t curSailor = 0;
    int64_t forgeLevel = 0;
    int64_t salePrice = 0;
};

struct _GameFleet {
    int64_t burdenMax = 0, burden = 0;
    int64_t supplyMax = 0, supply = 0;
    int64_t sailorMax = 0, sailor = 0;
    int64_t durableMax = 0, durable = 0;
};

// In the shipyard, and where blueprints are sold.
namespace yardAnswers {
enum : int32_t { done = 0, coinsShort = -1, materialsShort = -1, noRoom = -2, noSuchShip = -3 };
}

// To who wants one more place in his fleet.
namespace placeAnswers {
enum : int32_t { unlocked = 0, reputationShort = -1, allOpen = -2 };
}

// What a proposed fleet leaves behind. It has 1 to 3 ships.
namespace fleetAnswers {
enum : int32_t { allFits = 0, someStayAshore = 1, cargoStaysAshore = 2, wrongNumber = -1 };
}

// What does not fit a proposed fleet.
struct _GameFleetCheck {
    // One of `fleetAnswers`.
    int32_t code = fleetAnswers::allFits;
    int64_t burden = 0, sailor = 0, supply = 0;
    // What those who are left behind pay, in coins.
    int64_t pay = 0;
};

// The types of ships, the player's own, and those that sail with him. Ships are named by their place among his own.
class ShipCommands {
public:
    _GameBoat gameBoatWithID(uint32_t shipTypeID) const;

    // --- Blueprints: in the bag, in the city store, and in the shop for gold ---
    int32_t numOfPaper() const;
    _GameBoat gamePapersAtIndex(int32_t index) const;
    int32_t numOfPaperOnSale() const;
    _GameBoat gamePaperOnSaleAtIndex(int32_t index) const;
    _GameBoat getShipPaperInShoppingMallAtIndex(int32_t index) const;
    // Empty when there is no such blueprint.
    std::string getDescriptionOfPaper(uint32_t paperID) const;
    // One of `yardAnswers`.
    int32_t buyPaperAtIndex(int32_t index);

    // --- The shipyard ---
    int32_t numOfShipOnSale() const;
    _GameBoat gameShipOnSaleAtIndex(int32_t index) const;
    // One of `yardAnswers`.
    int32_t buyShipAtIndex(int32_t index);
    // From a blueprint in the bag: whether he can.
    int32_t tryToBuildShip(int32_t paperIndex) const;
    // And does. The officer may be -1 for none; ten strokes of luck make her better than others.
    int32_t buildShip(int32_t adjutantIndex, int32_t paperIndex, std::array<_ShipMakeResult, 10>& results);

    // --- The player's own ---
    int32_t numOfBoat() const;
    // How many he may own now, and ever. One place more costs gold, which the caller has checked.
    int32_t maxnumOfBoat() const;
    int32_t maxOfPlayerShipLast() const;
    int32_t numofAddShipMaxCostGold() const;
    void addMaxLimitOfShip(int32_t number);
    _GameShip gameShipAtIndex(int32_t index) const;
    void sellShipAtIndex(int32_t index);
    // In coins, for one point.
    float getRepairShipMoney() const;
    // Coins are also short for a ship that isn't there.
    int32_t repairOneShip(int32_t index, int64_t points);

    // One more star for her, if it goes well; who pays more for it is sure.
    EForgeResult forgeShip(int32_t index, bool sure);

    // --- Remaking one into a better type ---
    // The types that can be made.
    std::vector<uint32_t> GetRemakeShipIDList() const;
    RemakeShipResult RemakeShip(uint32_t targetID, bool byGold, int32_t index);

    // --- The fleet ---
    _GameFleet gameFleet() const;
    int32_t numOfShipInFleet() const;
    _GameShip gameShipInFleetAtIndex(int32_t index) const;
    // Its places, and what the next one costs in reputation.
    int32_t getFleetCapacity() const;
    bool isFleetShipPlaceLocked(int32_t place) const;
    int64_t costForUnlockFleet() const;
    // One of `placeAnswers`.
    int32_t unlockFleet();
    // Spreads the sailors over the ships, and answers how many found no place.
    int64_t allotFleetSailor();
    // Ships by their index, the flagship first. The second sets sail with them, unless their number is wrong; whoever
    // stays ashore pays.
    _GameFleetCheck tryToSetFleet(std::span<const int32_t> ships) const;
    int32_t setFleet(std::span<const int32_t> ships);
};

ShipCommands& shipDesk();
