#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "foundation/Held.h"
#include "model/Cargo.h"
#include "model/Fleet.h"
#include "model/Package.h"
#include "model/PartBase.h"

class Adjutant;
class City;
class Goods;
class Part;
class Ship;
class ShipBase;

// What came of hiring sailors, buying supply or repairing the fleet in port.
struct PortPurchaseStatus {
    enum Status : int32_t {
        full = 1,
        coinsRanOut,  // some were bought
        coinsShort,   // for a single one
        poor,         // the same, and the player has hardly anything to sell
        nothingToFill // there is no ship
    };

    Status status = full;
    Count paid, saved, units;
    // The price of what is still missing.
    Count shortfall;
    // The share that the fleet has now, 0 to 1.
    float fill = 0;
};

// One stroke of luck in building a ship.
struct _ShipMakeResult {
    // 0 attack, 1 defense, 2 speed, 3 durable, 4 burden, 5 supply.
    int8_t kind = 0;
    int32_t bonus = 0;
};

// The player's own state: his money and good name, his ships and parts, what lies in his hold and his bag; and his
// trade with the cities. A command answers with a small number, and changes nothing when it refuses.
class Player {
public:
    static constexpr int64_t maxCoins = 2'000'000'000;
    static constexpr int32_t maxParts = 290;
    static constexpr int32_t maxOfPlayerShipLast() { return 8; }
    static constexpr int32_t numofAddShipMaxCostGold() { return 100; }

    Player();
    ~Player();

    // His account on the game server.
    int64_t getRoleID() const { return roleID; }
    void setRoleID(int64_t id) { roleID = id; }
    // When he may be asked to review the app; 0 once he has.
    int32_t getAppStoreEvaluate() const { return appStoreEvaluate; }
    void setAppStoreEvaluate(int32_t time) { appStoreEvaluate = time; }

    // --- Money and good name ---
    int64_t getMoney() const { return money; }
    void setMoney(int64_t coins) { money = coins; }
    void addCoins(int64_t change);
    int64_t getPrestige() const { return prestige; }
    void setPrestige(int64_t number) { prestige = number; }
    void addReputation(int64_t change) { prestige += change; }
    void costPrestige(int64_t number) { prestige -= number; }
    // With the cargo, at the prices of the city where he is.
    int64_t totalCapital() const;
    bool NeedRelief() const { return totalCapital() < 10'000; }

    // --- Where he is ---
    // None when there is no such city.
    City* getInCity() const;
    // The city where he is or was last.
    uint32_t getInCityID() const { return inCityID; }
    void setInCityID(uint32_t cityID) { inCityID = cityID; }
    // At sea.
    bool getOutsail() const { return outsail; }
    void inPort(const City* city);
    void outPort() { outsail = true; }
    // Nobody may sail a map outside 0 to 9.
    int32_t getMapPermit(int32_t mapID) const;
    void setMapPermitWithValue(int32_t mapID, int32_t value);

    // --- Props: true when the bag took them ---
    Package& getPackage() { return package; }
    bool isPackageFull() const { return package.isFull(); }
    int32_t getPackageRestSlot() const { return package.emptySpace(); }
    // What doesn't stack comes once at least; when the bag fills up, the rest is lost.
    bool addProperty(uint32_t templateID, bool notForSale, Count number);
    // Onto the stacks of its kind, all or nothing.
    bool addMaterialProperty(uint32_t templateID, Count number);
    // From the city store: 0 bought; -1 coins short; -2 the bag is full.
    int32_t buyPropertyWithTypeAtIndex(_PropertyType type, int32_t index);

    // --- Goods, in the city where he is ---
    // How many he can buy now; 0 without goods; -1 he cannot pay one; -2 the hold is full; -3 none left; -4 he has
    // no ship.
    int64_t tryBuyGoods(const Goods* goods) const;
    int64_t trySellGoods(const Cargo* batch) const { return batch ? batch->getQuantity() : 0; }
    // What one costs when he takes so many: the market feels it before he pays.
    int64_t priceWhenBuying(Goods goods, int64_t number) const;
    // 0 when some were traded, or none were wanted; else as above.
    int64_t buyGoods(Goods* goods, Count want);
    int64_t sellGoods(const Cargo* batch, Count want);
    // In the order first bought.
    const std::vector<Cargo>& getCargo() const { return cargo; }
    // Until the cargo next changes.
    const Cargo* getCargoByID(uint32_t productID) const;
    int64_t getCargoNumberByID(uint32_t productID) const { return trySellGoods(getCargoByID(productID)); }
    void addCargo(uint32_t productID, Count number, Count unitPrice);
    void reduceCargo(uint32_t productID, Count number);
    // Plunder costs nothing.
    void getDropThing(uint32_t productID, Count number) { addCargo(productID, number, 0); }

    // --- Ships ---
    Fleet& getFleet() { return fleet; }
    int32_t numOfShips() const { return int32_t(ships.size()); }
    Ship* getShipAtIndex(int32_t index) const;
    // -1 for a ship that is not his.
    int32_t findShipIndexInPlayer(const Ship* ship) const;
    // How many he may own.
    int64_t getShipMax() const { return shipMax; }
    void setShipMax(int64_t number) { shipMax = number; }
    bool isNoSpaceForShip() const { return numOfShips() >= shipMax; }
    // 100 gold for each raise, which the caller has checked.
    void addMaxLimit(int32_t number);
    // False when there is no space; the fleet takes it only while a place is free.
    bool addShipAutoInFleetAndRefresh(std::unique_ptr<Ship> ship, bool toFleet = true);
    // True when it now sails in the fleet, or did before.
    bool addExistingShipToFleet(int32_t index);
    // True when it was his. Its parts stay his.
    bool removeShipWithCleanup(Ship* ship);
    // The same, and the new one becomes the last of his ships. In the fleet she takes the old one's place.
    void replaceShip(Ship* old, std::unique_ptr<Ship> fresh);
    // 0 bought; -1 coins short; -2 no space; -3 unknown type.
    int32_t buyShip(uint32_t shipTypeID);
    void sellShip(Ship* ship);

    // --- Building a ship from its blueprint ---
    // What it asks of each material; good customers need less.
    static std::array<int32_t, 6> materialsFor(const ShipBase& type);
    // Sets false where the hold lacks a material.
    bool CheckMaterEnough(const ShipBase* type, std::array<bool, 6>& enough) const;
    // 0 yes; -1 materials short; -2 no space; -3 unknown type.
    int32_t tryToMakeShip(uint32_t shipTypeID) const;
    // The same. An adjutant brings more luck; results without a bonus stay as they are.
    int32_t MakeShip(uint32_t shipTypeID, const Adjutant* adjutant, std::array<_ShipMakeResult, 10>& results);

    // --- Parts ---
    int32_t numOfParts() const { return int32_t(parts.size()); }
    // How many he can buy: five for each place for a ship.
    int64_t getPartMax() const { return 5 * shipMax; }
    Part* getPartAtIndex(int32_t index) const { return getPartByTypeIndex(0, index); }
    // Of one type; 0 stands for all.
    int32_t getOneKindPartNum(_PartType type) const;
    Part* getPartByTypeIndex(_PartType type, int32_t index) const;
    // Beyond the limit it is lost.
    void addPart(std::unique_ptr<Part> part);
    // True when it was his.
    bool removePart(Part* part);
    bool sellPart(Part* part);
    // 0 bought; -1 coins short; -2 he may buy no more; -3 unknown type.
    int32_t buyPart(uint32_t partTypeID);
    // 0 better; -1 coins short; -3 no part, or at the top grade.
    int32_t upgradePart(Part* part);

    // --- In port ---
    PortPurchaseStatus addSailor();
    PortPurchaseStatus addSupply();
    PortPurchaseStatus addDurable();
    // Repairs the whole fleet for free.
    void addFullDurable();
    // 0 repaired; -1 coins short; -2 no ship.
    int32_t repairShip(Ship* ship, int64_t points);
    float supplyUnitPrice() const;
    // For 1 more place: 0 raised; -1 reputation short; -2 all three are open.
    int32_t increaseFleetCapacity();

private:
    PortPurchaseStatus fillUp(int64_t has, int64_t maximum, float basePrice, float price);

    BigCount roleID;
    BigCount money = 5000;
    Count prestige;
    uint32_t inCityID = 0;
    bool outsail = false;
    Count shipMax = 3;
    int32_t appStoreEvaluate = 0;
    // By map id; the home waters are free.
    std::array<int32_t, 10> mapPermits{0, 0, 1, 1};
    Package package;
    std::vector<Cargo> cargo;
    Fleet fleet;
    std::vector<std::unique_ptr<Ship>> ships;
    std::vector<std::unique_ptr<Part>> parts;
};

// The player of the running game.
Player& player();
