/*
 * Checks how a fleet shares repairs and sailors among its ships, and how its limits follow when
 * ships change, leave or are lost. The fixture's sail() builds a ship with given maxima and adds
 * it to the fleet, which works on pointers to ships owned by the fixture. Crew, supply and cargo
 * are totals of the fleet; allotSailor spreads the crew over the ships only when it is called.
 */
#include <deque>

#include <gtest/gtest.h>

#include "model/Fleet.h"
#include "model/Ship.h"

namespace {

struct FleetTest : testing::Test {
    // The first of them leads.
    Ship& sail(const _AppendAttrib& maxima) {
        Ship& ship = ships.emplace_back(0);
        ship.setMaxAttrib(maxima);
        ship.repairFully();
        // Capacity grows first, because the fleet must have room for the ship before she is added.
        fleet.changeCapacity(int64_t(ships.size()));
        fleet.addShipWithRefresh(&ship);
        return ship;
    }

    // The fleet refers to these ships by address. A deque does not move its elements when it grows
    // at the end, as a vector could, and being declared first it outlives the fleet.
    std::deque<Ship> ships;
    Fleet fleet;
};

TEST_F(FleetTest, RepairsTheFlagshipFirst) {
    for (int i = 0; i < 3; ++i) sail({.durable = 100});
    // The ships begin with damage of 30, 10 and 30. Of 50 points the flagship takes 30, and the
    // other 20 are split in proportion to damage, 5 and 15. A negative amount does nothing.
    const struct {
        int64_t points, damage[3];
    } cases[] = {
        {-5, {30, 10, 30}}, {20, {10, 10, 30}}, {30, {0, 10, 30}}, {50, {0, 5, 15}}, {INT64_MAX, {0, 0, 0}},
    };
    for (const auto& c : cases) {
        for (int i : {0, 1, 2}) ships[i].setCurDurable(i == 1 ? 90 : 70);
        fleet.allotDurable(c.points);
        for (int i : {0, 1, 2}) EXPECT_EQ(ships[i].getDamage(), c.damage[i]) << c.points << " points, ship " << i;
    }
}

TEST_F(FleetTest, SailorsBoardEveryShipAndThenBySize) {
    for (const int32_t size : {10, 20, 70}) sail({.sailor = size});
    // Each ship gets one sailor while there are enough, and the rest go by size. Of 50, three are
    // placed first; 47 split 10:20:70 and rounded down give 4, 9 and 32, and the two left over go
    // to the first ship, making 7, 10 and 33.
    const struct {
        int64_t crew, aboard[3];
    } cases[] = {
        {0, {0, 0, 0}},
        {2, {1, 1, 0}},
        {50, {7, 10, 33}},
        {100, {10, 20, 70}},
    };
    for (const auto& c : cases) {
        fleet.changeSailor(c.crew);
        EXPECT_EQ(fleet.allotSailor(), 0);
        for (int i : {0, 1, 2}) {
            EXPECT_EQ(ships[i].getCurSailor(), c.aboard[i]) << c.crew << " sailors, ship " << i;
        }
    }
}

TEST_F(FleetTest, AShipTakesItsRoomWithIt) {
    sail({.burden = 100, .sailor = 20, .supply = 50});
    Ship& second = sail({.burden = 200, .sailor = 30, .supply = 70});
    fleet.changeSailor(45);
    fleet.changeSupply(999);
    fleet.addBurden(250);
    EXPECT_EQ(fleet.getSupply(), 120);

    // Reducing a ship that sails in the fleet lowers the fleet's limit at once: 20 + 20 leaves
    // room for 40 of the 45 sailors.
    second.decreaseMaxAttrib({.sailor = 10});
    EXPECT_EQ(fleet.getSailor(), 40);
    EXPECT_TRUE(fleet.removeShipWithCleanup(&ships[0]));
    EXPECT_EQ(fleet.getFlagship(), &second);
    EXPECT_EQ(second.getIndexInFleet(), 0);
    EXPECT_EQ(fleet.getSailor(), 20);
    EXPECT_EQ(fleet.getSupply(), 70);
    // Crew and supply are cut to the remaining ship's room but cargo is not, so 200 - 250 gives a
    // negative figure.
    EXPECT_EQ(fleet.freeBurden(), -50) << "the cargo stays aboard";
    EXPECT_FALSE(fleet.removeShipWithCleanup(&ships[0]));
}

TEST_F(FleetTest, HasNoRoomOnShipsThatBattlesHaveCost) {
    for (int i = 0; i < 3; ++i) sail({.burden = 100, .sailor = 20, .supply = 50});
    // The flag decides whether her cargo room is lost too. Room for sailors and supply goes in
    // both cases, which leaves that of one ship.
    fleet.loseShip(0, true);
    fleet.loseShip(2, false); // a friend leaves her the cargo
    EXPECT_EQ(fleet.getBurdenMax(), 200);
    EXPECT_EQ(fleet.getSailorMax(), 20);
    EXPECT_EQ(fleet.getSupplyMax(), 50);
    fleet.regainShips();
    EXPECT_EQ(fleet.getBurdenMax() + fleet.getSailorMax() + fleet.getSupplyMax(), 510);
}

TEST_F(FleetTest, TellsWhatAProposedFleetLeavesBehind) {
    Ship& large = sail({.burden = 100, .sailor = 60, .supply = 60});
    Ship& small = sail({.burden = 40, .sailor = 20, .supply = 20});
    // The small ship holds 40 cargo and 20 sailors, so 90 and 50 are 50 and 30 too much. Too many
    // sailors give 1 even when cargo is over as well, and 2 means cargo alone. An empty or
    // oversized list is refused with no overload reported.
    const struct {
        int64_t burden, crew;
        std::vector<Ship*> ships;
        int32_t result;
        int64_t tooMuch, tooMany;
    } cases[] = {
        {90, 50, {&large}, 0, 0, 0},
        {90, 20, {&small}, 2, 50, 0},
        {90, 50, {&small}, 1, 50, 30},
        {0, 0, {}, -1, 0, 0},
        {0, 0, {&large, &small, &large, &small}, -1, 0, 0},
    };
    for (const auto& c : cases) {
        fleet.setBurden(c.burden);
        fleet.changeSailor(c.crew);
        Fleet::Overload over;
        EXPECT_EQ(fleet.tryToSetShipsInFleet(c.ships, &over), c.result)
            << c.ships.size() << " ships, crew " << c.crew;
        EXPECT_EQ(over.burden, c.tooMuch);
        EXPECT_EQ(over.sailor, c.tooMany);
    }

    // A refused list leaves the present fleet as it was.
    EXPECT_EQ(fleet.setShipsInFleet({}), -1);
    EXPECT_EQ(fleet.numOfShips(), 2);
    // The order of the list decides the places, so its first ship becomes the flagship; a ship
    // left out gets index -1.
    fleet.setShipsInFleet({&small, &large});
    EXPECT_EQ(fleet.getFlagship(), &small);
    EXPECT_EQ(large.getIndexInFleet(), 1);
    fleet.setShipsInFleet({&small});
    EXPECT_EQ(large.getIndexInFleet(), -1);
}

TEST_F(FleetTest, EatsAndThenDies) {
    sail({.sailor = 100, .supply = 100});
    fleet.changeSailor(10);
    fleet.changeSupply(23);
    // Ten sailors eat ten units a day. On the third day 3 are not enough, but that day only
    // empties the stores; after it five sailors die each day, and a fleet without a crew keeps
    // answering -3.
    const struct {
        int32_t result;
        int64_t supply, crew;
    } days[] = {
        {0, 13, 10}, {0, 3, 10}, {-1, 0, 10}, {-2, 0, 5}, {-3, 0, 0}, {-3, 0, 0},
    };
    for (const auto& day : days) {
        EXPECT_EQ(fleet.addDay(), day.result);
        EXPECT_EQ(fleet.getSupply(), day.supply);
        EXPECT_EQ(fleet.getSailor(), day.crew);
    }
}

} // namespace
