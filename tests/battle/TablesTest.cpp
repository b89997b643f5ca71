/*
 * Looks up what the level tables name, from ships and ports to parts and goods, in the game's
 * data. The ships of a battle level come from several lists and are gathered in a set first, so
 * one that stands in many places is looked up once for that level.
 */
#include <set>

#include "battle/BattleLevel.h"
#include "battle/TownChallenge.h"
#include "model/PartBase.h"
#include "model/Product.h"
#include "model/ShipBase.h"
#include "tests/model/GameTest.h"

namespace {

// Whatever the levels' tables name is in the game's data.
using LevelTables = GameTest;

// What a sunk ship comes back as, and that one after it.
void addStronger(uint32_t ship, std::set<uint32_t>& ships) {
    // The thousands digit decides how far it goes. 113007 has a 3 there, so 114010 is added, and
    // its 4 ends the loop; 111001 adds 112004, 113007 and 114010.
    for (; ship / 1000 % 10 < 4; ship += 1003) ships.insert(ship + 1003);
}

TEST_F(LevelTables, NameShipsThatSail) {
    for (const BattleLevel& level : battleLevels) {
        std::set<uint32_t> ships(level.strangers.begin(), level.strangers.end());
        for (const auto& enemy : level.area.enemyEntries) {
            ships.insert(enemy.shipID);
            if (level.returnStronger && enemy.shipID != 0) addStronger(enemy.shipID, ships);
        }
        for (const auto& successors : level.successors) ships.insert(successors.begin(), successors.end());
        ships.insert(level.latecomers.begin(), level.latecomers.end());
        ships.insert(level.area.escortShipID);
        // A 0 stands for no ship and has nothing to be found in the data.
        ships.erase(0);
        EXPECT_FALSE(ships.empty());
        for (const uint32_t ship : ships)
            EXPECT_TRUE(ShipBase::GetShipBase(ship)) << level.row.id << " has " << ship;
    }
}

TEST_F(LevelTables, NamePortsAndWhatTheySell) {
    for (const TownLevel& level : townLevels) {
        EXPECT_TRUE(CCityManager::singleton()->GetCity(level.row.startCity)) << level.row.id;
        for (const uint32_t ship : level.ships) EXPECT_TRUE(ShipBase::GetShipBase(ship)) << ship;
        for (const uint32_t part : level.parts) EXPECT_TRUE(PartBase::GetPartBase(part)) << part;
        for (const uint32_t goods : level.goods) EXPECT_TRUE(Product::GetProduct(goods)) << goods;
    }
}

} // namespace
