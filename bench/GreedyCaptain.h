/*
 * Plays the trading game by a greedy rule, one port at a time. At each port he empties the hold,
 * perhaps changes a ship, fills up crew and supply, and then picks a voyage by looking two legs
 * ahead. Planning works on plain sums of ship attributes and coins, so the same search judges both
 * the fleet he has and one he might buy. The player has to be in a city when a voyage begins,
 * since all plans start from there.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "content/tables/packer/SeaRoutes.h"
#include "controller/MarketCommands.h"
#include "model/CCityManager.h"
#include "model/Cargo.h"
#include "model/GameModel.h"
#include "model/NPCStore.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/Time.h"

// A captain who always sails where the next cargo pays best, and buys a greater ship as soon as she pays for herself.
// He trades as the screens do.
class GreedyCaptain {
public:
    // It runs after each trade and each of his days; he rests when it answers false.
    explicit GreedyCaptain(std::function<bool()> frame) : frame(std::move(frame)) {}

    // From one port to the next. False when he rests.
    bool makeVoyage() {
        // The order counts: the sale fills the purse for a ship, a new ship must be there before
        // crew and supply are filled up, and the cargo is planned last, with the coins that are
        // left.
        sellAll();
        if (!frame()) return false;
        improveFleet();
        player().addSailor();
        player().addSupply();
        const Voyage voyage = bestVoyage(fleetNow());
        for (const auto& [goods, number] : voyage.cargo) marketDesk().buyGoodsAtIndex(goods, number);
        return frame() && sail(voyage);
    }

private:
    // Without a destination it stands for staying in port: sail() then lets one day pass.
    struct Voyage {
        City* to = nullptr;
        int days = 0;
        double profit = 0;
        // By their places on the market's list.
        std::vector<std::pair<int32_t, int32_t>> cargo;
    };
    // What he plans with.
    struct Means {
        int64_t coins = 0, room = 0;
        double speed = 0;
        int64_t enduranceDays = 0;
    };

    static constexpr double secondsPerDay = 2;
    static constexpr int yearLength = 365;

    void sellAll() {
        // The first batch is sold each time, as the next one moves up into its place. The count is
        // taken beforehand, so the loop ends in any case.
        for (size_t batches = player().getCargo().size(); batches > 0; --batches)
            marketDesk().sellGoodsAtIndex(0, int32_t(player().getCargo().front().getQuantity()));
    }

    // --- Where to sail ---

    static Means meansOf(const std::vector<const _AppendAttrib*>& ships, int64_t coins) {
        Means means{.coins = coins};
        int64_t crew = 0, supply = 0;
        for (const _AppendAttrib* ship : ships) {
            means.room += ship->burden;
            crew += ship->sailor;
            supply += ship->supply;
        }
        // The first ship alone sets the speed of the fleet.
        if (!ships.empty()) means.speed = 5 + double(ships.front()->speed);
        // Whole days, rounded down: 90 supplies for a crew of 20 last 4 days. The 1 avoids a
        // division by zero without crew.
        means.enduranceDays = supply / std::max<int64_t>(1, crew);
        return means;
    }
    // Gives pointers to the ships' own attributes, not copies; improveFleet() finds the old ship
    // among them by address.
    static std::vector<const _AppendAttrib*> ships() {
        std::vector<const _AppendAttrib*> ships;
        const Fleet& fleet = player().getFleet();
        for (int32_t i = 0; i < fleet.numOfShips(); ++i) ships.push_back(&fleet.getShipAtIndex(i)->getMaxAttrib());
        return ships;
    }
    static Means fleetNow() { return meansOf(ships(), player().getMoney()); }

    // Of what pays in that port, the best first, until the hold or the purse is full.
    static Voyage voyageBetween(const City* here, City* to, int days, Means means) {
        std::vector<std::pair<int32_t, int32_t>> margins;
        for (int32_t i = 0; const Goods* goods = here->getSaleShownGoods(i); ++i) {
            const int32_t there = to->GetGoodsInCityWithID(goods->getID())->getActualPriceForSale(to);
            margins.emplace_back(there - goods->getActualPriceForBuy(here), i);
        }
        std::ranges::sort(margins, std::greater{}, [](const auto& each) { return each.first; });
        Voyage voyage{.to = to, .days = days};
        for (const auto& [margin, index] : margins) {
            const Goods* goods = here->getSaleShownGoods(index);
            const int64_t price = goods->getActualPriceForBuy(here);
            // With 1000 coins and room for 30, goods at 20 with a margin of 15 and 25 in stock
            // give 25 pieces and a profit of 375. That leaves 500 coins and room for 5, so the
            // next goods, at 40 with a margin of 10, add 5 pieces and 50.
            const int64_t number = std::min({means.coins / price, means.room, int64_t{goods->getRestNumber()}});
            // Goes on instead of stopping, because goods further down may be cheap enough for the
            // coins that remain.
            if (margin <= 0 || number <= 0) continue;
            voyage.cargo.emplace_back(index, int32_t(number));
            voyage.profit += double(margin) * double(number);
            means.coins -= number * price;
            means.room -= number;
        }
        return voyage;
    }

    // To all ports of this sea that he reaches with his supply.
    std::vector<Voyage> voyagesFrom(const City* here, const Means& means) {
        // Distances are worked out at the first visit to a city and kept, since the search asks
        // for the same cities again and again.
        std::map<std::string, double>& ways = distances[here->getID()];
        if (ways.empty()) ways = routes.distancesFrom(here->getName());
        const CCityManager* cities = CCityManager::singleton();
        std::vector<Voyage> voyages;
        for (int32_t i = 0; City* to = cities->cityInMapAtIndex(here->getMapID(), i); ++i) {
            if (to == here || !ways.contains(to->getName()) || means.speed == 0) continue;
            // At speed 10 a day covers 20, so a distance of 100 takes 5 days and one of 101 takes
            // 6.
            const int days = std::max(1, int(std::ceil(ways.at(to->getName()) / means.speed / secondsPerDay)));
            if (days < means.enduranceDays) voyages.push_back(voyageBetween(here, to, days, means));
        }
        return voyages;
    }

    // Together with the one that follows.
    Voyage bestVoyage(const Means& means, double* profitPerDay = nullptr) {
        Voyage best;
        // Below any real result, as a cargo never plans a loss. So even a pair of voyages without
        // profit is chosen over staying, and he gets away from a port where nothing pays.
        double most = -1;
        for (Voyage& first : voyagesFrom(player().getInCity(), means)) {
            Means later = means;
            later.coins += int64_t(first.profit);
            for (const Voyage& second : voyagesFrom(first.to, later)) {
                // 300 in 3 days and then 500 in 2 make 160 a day. Only the first leg is returned;
                // the second is planned anew on arrival.
                const double profit = (first.profit + second.profit) / (first.days + second.days);
                if (profit <= most) continue;
                most = profit;
                best = first;
            }
        }
        if (profitPerDay) *profitPerDay = std::max(0.0, most);
        return best;
    }

    bool sail(const Voyage& voyage) {
        for (int day = 0; day < std::max(voyage.days, 1); ++day) {
            GameModel::singleton()->getTime()->addDay();
            // When this fails on the way, he does not enter the port.
            if (!frame()) return false;
        }
        if (voyage.to) player().inPort(voyage.to);
        return true;
    }

    // --- His ships ---

    // Buys what brings in more than it costs until the year is over, in place of his smallest ship if need be.
    void improveFleet() {
        const int daysLeft = yearLength - int(GameModel::singleton()->getTime()->getDays());
        double profitNow = 0, profit = 0;
        bestVoyage(fleetNow(), &profitNow);
        // Only a full fleet gives up a ship; otherwise the new one is simply added.
        Ship* old =
            player().getFleet().numOfShips() >= player().getFleet().getCapacity() ? smallestShip() : nullptr;
        const ShipBase* best = nullptr;
        double bestGain = 0;
        for (int32_t i = 0; const ShipBase* type = NPCStore::singleton()->getShipOnSaleAtIndex(i); ++i) {
            const int64_t price = type->getShipPrice() - (old ? old->getPriceForSale() : 0);
            if (price > player().getMoney()) continue;
            std::vector<const _AppendAttrib*> after = ships();
            if (old) std::erase(after, &old->getMaxAttrib());
            after.push_back(&type->getAttributes());
            bestVoyage(meansOf(after, player().getMoney() - price), &profit);
            // A rise from 100 to 160 a day with 200 days left brings 12000; at a price of 9000 the
            // gain is 3000. The nearer the end of the year, the less a ship can earn back.
            const double gain = (profit - profitNow) * daysLeft - double(price);
            if (gain <= bestGain) continue;
            best = type;
            bestGain = gain;
        }
        if (!best) return;
        // Sold first, because the price above already counts on the berth and the money.
        if (old) player().sellShip(old);
        player().buyShip(best->getID());
    }

    static Ship* smallestShip() {
        const Fleet& fleet = player().getFleet();
        Ship* smallest = fleet.getFlagship();
        // Of equal ships the earlier one stays the smallest, the flagship first of all.
        for (int32_t i = 1; Ship* ship = fleet.getShipAtIndex(i); ++i)
            if (ship->getMaxAttrib().burden < smallest->getMaxAttrib().burden) smallest = ship;
        return smallest;
    }

    std::function<bool()> frame;
    // Must stand before routes, which is built from it: members are initialised in the order of
    // their declaration.
    std::vector<SeaPlan> seas = SeaPlan::readFolder(SEA_PLANS);
    SeaRoutes routes{seas};
    // By the id of the city he leaves, then by the name of the port he reaches.
    std::map<uint32_t, std::map<std::string, double>> distances;
};
