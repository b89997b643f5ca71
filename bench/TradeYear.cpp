// Plays the year of a captain who has 10,000 coins and no ship, and always sails where the next cargo pays best, as
// often as YEARS says, each time with other luck. Writes a picture of the first year: his coins, and one good's price
// in three ports:
//
//     trade_year_bench PICTURE.svg [YEARS]

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <map>
#include <string>
#include <vector>

#include "content/tables/packer/SeaRoutes.h"
#include "model/Cargo.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/Ship.h"
#include "model/Time.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"

namespace {

constexpr uint32_t firstShip = 111001;
constexpr double secondsPerDay = 2;
constexpr size_t yearLength = 365;

// Whose price is drawn, and where.
constexpr uint32_t timber = 2001;
constexpr uint32_t watchedCities[] = {2013, 2014, 2017};

struct Voyage {
    City* to = nullptr;
    int days = 0;
    double profitPerDay = 0;
    std::vector<std::pair<Goods*, int32_t>> cargo;
};

class Captain {
public:
    void playYear() {
        player->setMoney(10'000);
        player->buyShip(firstShip);
        while (coins.size() < yearLength) {
            sellAll();
            player->addSailor();
            player->addSupply();
            const Voyage voyage = bestVoyage();
            for (const auto& [goods, number] : voyage.cargo) player->buyGoods(goods, number);
            sail(voyage);
        }
    }

    std::vector<double> coins;
    std::map<uint32_t, std::vector<double>> prices;

private:
    void sellAll() {
        for (size_t batches = player->getCargo().size(); batches > 0; --batches) {
            const Cargo& batch = player->getCargo().front();
            player->sellGoods(&batch, batch.getQuantity());
        }
    }

    int daysAtSea(double way) const {
        const double speed = 5 + double(player->getShipAtIndex(0)->getMaxAttrib().speed);
        return int(std::ceil(way / speed / secondsPerDay));
    }

    // Of what pays in that port, the best first, until the hold or the purse is full.
    Voyage voyageTo(City* to, int days) const {
        City* here = player->getInCity();
        std::vector<std::pair<int32_t, Goods*>> margins;
        for (int32_t i = 0; Goods* goods = here->getSaleShownGoods(i); ++i) {
            const int32_t there = to->GetGoodsInCityWithID(goods->getID())->getActualPriceForSale(to);
            margins.emplace_back(there - goods->getActualPriceForBuy(here), goods);
        }
        std::ranges::sort(margins, std::greater{}, [](const auto& each) { return each.first; });
        Voyage voyage{.to = to, .days = days};
        int64_t purse = player->getMoney(), room = player->getFleet().freeBurden();
        for (const auto& [margin, goods] : margins) {
            const int64_t price = goods->getActualPriceForBuy(here);
            const int64_t number = std::min({purse / price, room, int64_t{goods->getRestNumber()}});
            if (margin <= 0 || number <= 0) continue;
            voyage.cargo.emplace_back(goods, int32_t(number));
            voyage.profitPerDay += double(margin) * double(number) / days;
            purse -= number * price;
            room -= number;
        }
        return voyage;
    }

    Voyage bestVoyage() const {
        const City* here = player->getInCity();
        const std::map<std::string, double> ways = routes.distancesFrom(here->getName());
        const CCityManager* cities = CCityManager::singleton();
        Voyage best;
        for (int32_t i = 0; City* to = cities->cityInMapAtIndex(here->getMapID(), i); ++i) {
            if (to == here || !ways.contains(to->getName())) continue;
            const int days = daysAtSea(ways.at(to->getName()));
            const int64_t endurance =
                player->getFleet().getSupply() / std::max<int64_t>(1, player->getFleet().getSailor());
            if (days >= endurance) continue;
            Voyage voyage = voyageTo(to, days);
            if (!best.to || voyage.profitPerDay > best.profitPerDay) best = std::move(voyage);
        }
        return best;
    }

    void sail(const Voyage& voyage) {
        for (int day = 0; day < std::max(voyage.days, 1); ++day) {
            GameModel::singleton()->getTime()->addDay();
            coins.push_back(double(player->getMoney()));
            for (const uint32_t id : watchedCities) {
                City* city = CCityManager::singleton()->GetCity(id);
                prices[id].push_back(city->GetGoodsInCityWithID(timber)->getActualPriceForBuy(city));
            }
        }
        if (voyage.to) player->inPort(voyage.to);
    }

    Player* player = GameModel::singleton()->getPlayer();
    std::vector<SeaPlan> seas = SeaPlan::readFolder(SEA_PLANS);
    SeaRoutes routes{seas};
};

// One diagram of lines over the year, each with its name.
class Diagram {
public:
    Diagram(std::string title, int top) : title(std::move(title)), top(top) {}
    void add(const std::string& name, const std::vector<double>& values) {
        lines.emplace_back(name, values);
        highest = std::max(highest, *std::ranges::max_element(values));
    }

    std::string svg() const {
        constexpr const char* colours[] = {"#1b6ca8", "#c0392b", "#2e8b57"};
        std::string text = label(20, top - 10, "#333", title + ", up to " + std::to_string(int64_t(highest)));
        for (size_t i = 0; i < lines.size(); ++i) {
            const auto& [name, values] = lines[i];
            text += "<polyline fill='none' stroke='" + std::string(colours[i]) + "' points='";
            for (size_t day = 0; day < yearLength; ++day) {
                text += std::to_string(20 + 2 * day) + "," +
                        std::to_string(top + height * (1 - values[day] / highest)) + " ";
            }
            text += "'/>" + label(760, top + 20 + 20 * int(i), colours[i], name);
        }
        return text;
    }

private:
    static constexpr int height = 220;

    static std::string label(int x, int y, const std::string& colour, const std::string& text) {
        return "<text x='" + std::to_string(x) + "' y='" + std::to_string(y) + "' fill='" + colour + "'>" + text +
               "</text>\n";
    }

    std::string title;
    int top;
    double highest = 1;
    std::vector<std::pair<std::string, std::vector<double>>> lines;
};

void draw(const Captain& captain, const char* picture) {
    Diagram coins("His coins", 40), prices(Product::GetProduct(timber)->getName(), 320);
    coins.add("coins", captain.coins);
    for (const auto& [id, values] : captain.prices)
        prices.add(CCityManager::singleton()->GetCity(id)->getName(), values);
    std::ofstream(picture)
        << "<svg xmlns='http://www.w3.org/2000/svg' width='900' height='560' "
           "font-family='sans-serif' font-size='13'><rect width='900' height='560' fill='#fff'/>\n"
        << coins.svg() << prices.svg() << "</svg>\n";
}

} // namespace

int main(int count, char** arguments) {
    const int years = count == 3 ? std::atoi(arguments[2]) : 1;
    if (count < 2 || count > 3 || years < 1) {
        std::puts("usage: trade_year_bench PICTURE.svg [YEARS]");
        return 2;
    }
    const GameFolder folder;
    std::vector<double> ends;
    for (int year = 1; year <= years; ++year) {
        engine::seedRandom(uint64_t(year));
        GameModel* model = GameModel::singleton();
        model->loadBasicGameData();
        model->resetGameData();
        model->initNewGameInfo();
        Captain captain;
        captain.playYear();
        ends.push_back(captain.coins[yearLength - 1]);
        if (year == 1) draw(captain, arguments[1]);
    }
    std::ranges::sort(ends);
    std::printf("After a year he has %.0f coins at the least, %.0f in the middle, %.0f at the most.\n",
                ends.front(), ends[ends.size() / 2], ends.back());
}
