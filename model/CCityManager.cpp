/*
 * Keeps the cities of all seas, loads them with their prices, and moves their trade and fashions
 * on as days pass. The list cities holds the objects, while maps and byID only point into it, by
 * sea and by ID. Prices are matched to cities by their position in the sea lists, so these must be
 * filled first and keep their order. Trading and new fashions concern the sea where the player is,
 * but fashions spread from city to city wherever they are.
 */
#include "model/CCityManager.h"

#include <algorithm>

#include "controller/GameNotices.h"
#include "controller/SeaCommands.h"
#include "foundation/CSlkReader.h"
#include "foundation/Chance.h"
#include "foundation/Encode.h"
#include "foundation/Lookup.h"
#include "model/FunctionMgr.h"
#include "model/Product.h"
#include "online/Collect.h"
#include "platform/engine/Log.h"
#include "platform/engine/Random.h"
#include "platform/engine/Value.h"

namespace {

constexpr float discoveryDistance = 200;

constexpr struct {
    std::string_view name;
    uint32_t cityID;
} miningAreas[] = {
    {"mining area 1", 2991},
    {"mining area 2", 1991},
    {"mining area 3", 1992},
};

int32_t daysToNextTrade() { return randomIntBetween(1, 5); }

} // namespace

CCityManager* CCityManager::singleton() {
    static CCityManager manager;
    return &manager;
}

CCityManager::CCityManager() : daysToAutoTrade(daysToNextTrade()) {}

// --- The game's tables ---

void CCityManager::initWithDictionary(const engine::Value& data) {
    // Without a city table the cities already loaded stay as they are.
    if (!data.has("City")) return;
    byID.clear();
    maps = {};
    cities.clear();
    for (const engine::Value& row : data["City"].list()) {
        // The thousands of an ID name the sea: city 2991 lies in sea 2.
        const uint32_t mapID = row["ID"].toUnsigned() / 1000;
        if (mapID >= maps.size()) {
            engine::log("There is no sea for city %s", row["ID"].text().c_str());
            continue;
        }
        // Pointers to this element are kept below, so it must not move when later rows are added.
        City& city = cities.emplace_back(row);
        maps[mapID].push_back(&city);
        // With a repeated ID the first city keeps the entry here, though the second still stands
        // in its sea's list.
        if (!byID.emplace(city.getID(), &city).second) engine::log("city Input Error");
    }
    readPrices();
}

// One row for each product; from column 2 on it has the price in each city.
void CCityManager::readPrices() {
    CSlkReader table;
    if (!table.ReadFromFile(Encode::singleton()->checkedPath("slk/GoodsPrice.slk"))) return;
    for (uint32_t row = 2; table.GotoNextLine(row) != 2; ++row) {
        int32_t productID = 0;
        if (!table.GetIntField(1, productID)) continue;
        // The column follows from cityAtIndex: if sea 1 has 30 cities, the first of sea 2 has
        // index 30 and its price in column 32.
        for (int32_t i = 0; City* city = cityAtIndex(i); ++i) {
            Goods* goods = city->GetGoodsInCityWithID(uint32_t(productID));
            int32_t price = 0;
            if (goods && table.GetIntField(i + 2, price)) goods->setPrice(price);
        }
    }
}

// --- Who is where ---

City* CCityManager::GetCity(uint32_t id) const { return lookUp(byID, id); }

const std::vector<City*>& CCityManager::citiesOfMap(uint32_t mapID) const {
    static const std::vector<City*> none;
    return mapID < maps.size() ? maps[mapID] : none;
}

const std::vector<City*>& CCityManager::citiesHere() const { return citiesOfMap(seaDesk().getCurMapID()); }

int32_t CCityManager::numOfCitiesInMap(uint32_t mapID) const { return int32_t(citiesOfMap(mapID).size()); }

City* CCityManager::cityInMapAtIndex(uint32_t mapID, int32_t index) const {
    return elementAt(citiesOfMap(mapID), index);
}

// Counts through the seas in order, starting at sea 1. With 30 cities there, index 35 becomes
// index 5 of sea 2.
City* CCityManager::cityAtIndex(int32_t index) const {
    for (uint32_t mapID = 1; mapID < maps.size(); ++mapID) {
        if (City* city = cityInMapAtIndex(mapID, index)) return city;
        index -= numOfCitiesInMap(mapID);
    }
    return nullptr;
}

int32_t CCityManager::numOfFoundCitiesInMap(uint32_t mapID) const {
    return int32_t(std::ranges::count_if(citiesOfMap(mapID), &City::getShowCity));
}

City* CCityManager::FindNewCity(engine::Point point) {
    if (!FunctionMgr::singleton()->isOpen(Function::FindCity)) return nullptr;
    for (City* city : citiesHere()) {
        // Takes the first hidden city in range in list order, not the nearest, and one for each
        // call. Mine ports are passed over here; OpenMiningArea reveals them.
        if (city->getShowCity() || city->isMinePort() || city->distanceTo(point) >= discoveryDistance) continue;
        city->setShowCity(true);
        Collect::singleton()->SetCityMaps(int32_t(city->getID()));
        return city;
    }
    return nullptr;
}

void CCityManager::OpenMiningArea(std::string_view name) {
    for (const auto& area : miningAreas) {
        City* city = area.name == name ? GetCity(area.cityID) : nullptr;
        if (!city) continue;
        city->setShowCity(true);
        notices().ShowMinePort(city->getID());
    }
}

// --- The calendar ---

void CCityManager::passDays(int32_t number) {
    if (number <= 0) return;
    // A long voyage still brings a single round of trade: with 2 days left and 10 passing, the
    // counter drops to -8, and the new wait is drawn afresh without the 8 days over.
    daysToAutoTrade -= number;
    if (daysToAutoTrade <= 0) {
        autoTrade();
        daysToAutoTrade = daysToNextTrade();
    }
    for (City& city : cities) city.passDays(number);
}

void CCityManager::autoTrade() {
    if (!FunctionMgr::singleton()->isOpen(Function::AutoTrade)) return;
    // A copy, because shuffling the sea's own list would change what cityAtIndex returns.
    std::vector<City*> traders = citiesHere();
    const size_t number = size_t(randomIntBetween(25, 30));
    shuffle(traders);
    traders.resize(std::min(number, traders.size()));
    for (City* city : traders) {
        for (int32_t i = 0; Goods* goods = city->getGoodsInCityAtIndex(i); ++i) {
            const int32_t quantity = randomIntBetween(500, 1300);
            // Each product is as likely to gain volume as to lose it.
            goods->addTurnVolume(randomIntBetween(1, 100) <= 50 ? quantity : -quantity, true);
        }
    }
}

void CCityManager::balance() {
    for (City& city : cities) {
        city.develop();
        city.balance();
    }
}

void CCityManager::refreshHotGoods() {
    // A new fashion can arise only when no neighbour took up an old one.
    if (!spreadHotGoods()) createHotGoods();
}

// From each city with a fashion to any of its neighbours.
bool CCityManager::spreadHotGoods() {
    // Gathered before anything spreads, so a city that catches its first fashion in this round
    // does not pass it on until the next.
    std::vector<City*> origins;
    for (const auto& [id, city] : byID) {
        if (city->getHotGoodsAtIndex(0).goods) origins.push_back(city);
    }
    bool spread = false;
    for (const City* city : origins) {
        for (int32_t side = 0; side < 4; ++side) {
            City* neighbour = GetCity(city->getAdjacentCityIDByIndex(side));
            if (!neighbour || !neighbour->followsFashions() || randomIntBetween(1, 100) > 10) continue;
            for (int32_t slot = 0; slot < 2; ++slot) {
                const City::HotGoods hot = city->getHotGoodsAtIndex(slot);
                if (!hot.goods) continue;
                // Between half and one and a half times what is left at the origin: 20 days there
                // give 10 to 30 here.
                const int32_t days = randomIntBetween(int32_t(hot.restDays / 2), heldInt32(hot.restDays * 3 / 2));
                spread |= neighbour->addHotGoods(hot.goods->getID(), days);
            }
        }
    }
    return spread;
}

// Where the player buys much, the odds are better.
void CCityManager::createHotGoods() {
    const auto& here = citiesHere();
    // Otherwise the draw below would run from 0 to -1.
    if (Product::numOfProducts() == 0) return;
    for (City* city : here) {
        const float bought = float(city->getTradeVolume()) / float(std::max<int64_t>(1, city->getBoom()) * 12);
        // With 20 cities, a trade volume of 600 and a boom of 100, this is 1 / 20 + 600 / 1200 *
        // 0.5 = 0.3.
        const float odds = 1 / float(here.size()) + bought * 0.5f;
        if (float(engine::random32() % 100'001) * 0.00001f > odds) continue;
        const Product* product = Product::getProductAtIndex(randomIntBetween(0, Product::numOfProducts() - 1));
        // One new fashion ends the round; if the city does not take it, the next one gets its
        // chance.
        if (city->addHotGoods(product->getID(), City::fashionDays)) return;
    }
}

void CCityManager::clearCityState() {
    for (City& city : cities) city.clearCityState();
}
