/*
 * Prices and stocks one product on one city's market. Trading moves the turn volume, marketPrice
 * turns that volume into a unit price, and the buy and sale prices are both built on it. A monthly
 * refresh sets the stock from the city's boom, and getRestNumber widens it by the player's skills
 * before taking off what was bought.
 */
#include "model/Goods.h"

#include <algorithm>
#include <cmath>

#include "controller/ShopCommands.h"
#include "model/City.h"
#include "model/Product.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"

namespace {

constexpr int64_t hotFactor = 5;

// The kinds of goods of which trade skills find more.
struct TradeSkill {
    int32_t goodsType;
    int32_t basic, enhanced;
};
constexpr TradeSkill tradeSkills[] = {
    {20, skills::moreTimber, skills::masterTimber},
    {23, skills::moreArms, skills::masterArms},
    {24, skills::moreStones, skills::masterStones},
    {25, skills::moreWonders, skills::masterWonders},
};

} // namespace

bool Goods::InitGoods(uint32_t productID) {
    if (!Product::GetProduct(productID)) return false;
    *this = {};
    id = productID;
    return true;
}

const Product* Goods::getProduct() const { return Product::GetProduct(id); }

int64_t Goods::marketPrice(const City* city) const {
    int64_t unit = price;
    if (city) {
        // A booming city hardly feels a trade that would empty a village.
        const int64_t depth = std::max<int64_t>(1, 2 * city->getBoom());
        // With a boom of 500 the depth is 1000, so a base price of 50 and a turn volume of 100
        // give 50 * 1100 / 1000 = 55. Heavy selling could push the result to 0 or below, hence the
        // floor of 1.
        unit = std::max<int64_t>(1, price * (turnVolume + depth) / depth);
    }
    return hot ? hotFactor * heldInt32(unit) : unit;
}

int32_t Goods::getActualPriceForBuy(const City* city) const {
    return heldInt32(std::max<int64_t>(1, marketPrice(city)));
}

int32_t Goods::getActualPriceForSale(const City* city) const {
    const float scale = shopDesk().getTradeScale();
    return heldInt32(int64_t(float(heldInt32(marketPrice(city))) * scale));
}

int32_t Goods::getRestNumber() const {
    const Product* product = getProduct();
    int64_t available = deliquty;
    for (const TradeSkill& skill : tradeSkills) {
        if (!product || product->getType() != skill.goodsType) continue;
        // The enhanced skill works on what the basic one returned, so the two compound.
        for (const int32_t id : {skill.basic, skill.enhanced}) {
            available = int64_t(SkillTotalMgr::forPlayer(id, float(available)));
        }
    }
    return heldInt32(std::max<int64_t>(0, available - buyAmount));
}

void Goods::addTurnVolume(int32_t quantity, bool automatic) {
    // Sales come in as negative quantities: they lower the turn volume but give no stock back.
    if (quantity > 0 && !automatic) buyAmount += quantity;
    turnVolume = heldInt32(int64_t{turnVolume} + quantity);
}

void Goods::balanceTurnVolume() {
    // Division cuts toward zero, so from -4 to 4 the fifth is 0. A volume of 12 goes to 10, 8, 7,
    // 6.
    const int32_t fifth = turnVolume / 5;
    // The last few go one by one.
    turnVolume -= fifth ? fifth : (turnVolume > 0) - (turnVolume < 0);
}

void Goods::refreshDeliquty(const City* city) {
    buyAmount = 0;
    const Product* product = getProduct();
    if (!product || !city) return;
    const float worth = float(std::max<int64_t>(1, product->getWorth()));
    // The power flattens growth: a boom of 3200 and a worth of 100 give 32 to the 0.8, about 16
    // units.
    deliquty = int64_t(std::pow(float(city->getBoom()) / worth, 0.8f));
}
