/*
 * Fills up the fleet's sailors, supply and durability for coins, and opens further fleet places
 * for reputation. The three bulk purchases share one path: each works out what the fleet has, what
 * it can hold and two unit prices, before and after skills; fillUp decides the number and takes
 * the coins; the caller then hands the units to the fleet. Whoever calls fillUp must therefore
 * pass on its units, or the player has paid for nothing.
 */
#include <algorithm>
#include <limits>

#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/City.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "platform/engine/Log.h"

// What a port does for the player's fleet: sailors, supply, repairs.

namespace {

// Whoever owns no more than this, cargo included, is poor.
constexpr int64_t poverty = 5000;

} // namespace

// Pays for as much as the coins allow; the caller hands it out.
PortPurchaseStatus Player::fillUp(int64_t has, int64_t maximum, float basePrice, float price) {
    using enum PortPurchaseStatus::Status;
    // This comes before the test for a full fleet, as without ships both numbers are 0 and would
    // count as full.
    if (maximum <= 0) return {.status = nothingToFill};
    const int64_t missing = maximum - has;
    if (missing <= 0) return {.status = full, .fill = 1};

    PortPurchaseStatus result;
    const float coins = float(money);
    if (coins > price * float(missing)) {
        result.units = missing;
    } else if (coins > price) {
        result.status = coinsRanOut;
        // With 100 coins, a price of 3 and 50 missing, he gets 33 for 99 coins, and the other 17
        // leave a shortfall of 51. A price of 0 doesn't reach this division: with coins in hand
        // the branch above gives all, and with none the branch below applies.
        result.units = int64_t(coins / price);
    } else {
        result.status = totalCapital() <= poverty ? poor : coinsShort;
    }
    const float units = float(result.units);
    result.paid = int64_t(price * units);
    result.saved = int64_t((basePrice - price) * units);
    if (result.status == coinsRanOut) result.shortfall = int64_t((float(missing) - units) * price);
    result.fill = float(has + result.units) / float(maximum);
    addCoins(-result.paid);
    return result;
}

PortPurchaseStatus Player::addSailor() {
    const City* city = getInCity();
    const float basePrice = float(city ? city->getBoom() / 100 : 0);
    const float price = SkillTotalMgr::forPlayer(skills::cheapSailors, basePrice);
    const PortPurchaseStatus result = fillUp(fleet.getSailor(), fleet.getSailorMax(), basePrice, price);
    fleet.addSailor(result.units);
    return result;
}

PortPurchaseStatus Player::addSupply() {
    const float basePrice = supplyUnitPrice() * 50 / 100;
    float price = SkillTotalMgr::forPlayer(skills::cheapSupplies, basePrice);
    // The second skill is asked only when the first took off less than 0.01, so the two discounts
    // don't add up.
    if (basePrice - price < 0.01f) price = SkillTotalMgr::forPlayer(skills::masterCheapSupplies, basePrice);
    const PortPurchaseStatus result = fillUp(fleet.getSupply(), fleet.getSupplyMax(), basePrice, price);
    fleet.addSupply(result.units);
    return result;
}

PortPurchaseStatus Player::addDurable() {
    int64_t has = 0, maximum = 0;
    // The ships are summed as one, and the first empty place ends the count.
    for (int32_t i = 0; const Ship* ship = fleet.getShipAtIndex(i); ++i) {
        has += ship->getCurDurable();
        maximum += ship->getMaxAttrib().durable;
    }
    const PortPurchaseStatus result = fillUp(has, maximum, Ship::GetBaseRepairValue(), Ship::GetRepairValue());
    fleet.allotDurable(result.units);
    return result;
}

void Player::addFullDurable() { fleet.allotDurable(std::numeric_limits<int64_t>::max()); }

int32_t Player::repairShip(Ship* ship, int64_t points) {
    if (!ship) return -2;
    // He pays for no more than the ship's damage, and a negative number counts as 0.
    points = std::clamp<int64_t>(points, 0, ship->getDamage());
    const int64_t cost = Ship::GetRePairByData(points);
    if (money < cost) return -1;
    ship->repair(points);
    addCoins(-cost);
    return 0;
}

// From what the city's own supplies cost.
float Player::supplyUnitPrice() const {
    const City* city = getInCity();
    int64_t sum = 0, count = 0;
    for (int32_t i = 0; city && i < city->numOfGoodsInCity(); ++i) {
        const Goods* goods = city->getGoodsInCityAtIndex(i);
        if (goods->getProduct()->getType() != Product::supplies) continue;
        engine::log("id:%u,price:%d", goods->getID(), int32_t(goods->getPrice()));
        sum += goods->getPrice();
        ++count;
    }
    // Without a city or supplies there is no average to take. Otherwise two supplies at 90 and 110
    // give 200 * 0.05 / 2 = 5, and an officer with a trade of 125 divides that by 1.25, which
    // leaves 4. addSupply charges half of it before skills.
    if (count == 0) return 0;
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    const float influence = officer ? 1 + 0.002f * float(officer->getTrade()) : 1;
    return float(sum) * 0.05f / float(count) / influence;
}

int32_t Player::increaseFleetCapacity() {
    const int64_t cost = fleet.costForIncreaseCapacity();
    if (fleet.getCapacity() >= Fleet::maxCapacity) return -2;
    if (prestige < cost) return -1;
    costPrestige(cost);
    fleet.increaseCapacity(1);
    return 0;
}
