/*
 * Trades goods between the player's hold and the market of the city where he is. Buying first
 * finds the most that coins, stock and hold permit, prices the wanted number on a copy of the
 * goods, then changes market, money and cargo. A sale is paid before its own volume reaches the
 * market. The fleet's burden and the cargo list change together in addCargo and reduceCargo, which
 * keep one batch for a product.
 */
#include <algorithm>

#include "model/City.h"
#include "model/Player.h"
#include "model/Product.h"
#include "online/Collect.h"

// The player's trade: what he buys and sells, and what lies in his hold.

int64_t Player::totalCapital() const {
    BigCount capital = money;
    City* city = getInCity();
    for (const Cargo& batch : cargo) {
        const Goods* goods = city ? city->GetGoodsInCityWithID(batch.getID()) : nullptr;
        if (goods) capital += batch.getQuantity() * goods->getActualPriceForSale(city);
    }
    return capital;
}

int64_t Player::tryBuyGoods(const Goods* goods) const {
    if (!goods) return 0;
    // Whole units only: 1000 coins at a price of 300 pay for 3. With 2 in stock and 1 free place
    // in the hold, the answer is 1. The order of the checks decides which refusal he gets when
    // several apply.
    const int64_t affordable = money / goods->getActualPriceForBuy(getInCity());
    if (affordable == 0) return -1;
    const int64_t available = std::min<int64_t>(affordable, goods->getRestNumber());
    if (available == 0) return -3;
    if (fleet.isEmpty()) return -4;
    const int64_t fitting = std::min(available, fleet.freeBurden());
    return fitting > 0 ? fitting : -2;
}

int64_t Player::priceWhenBuying(Goods goods, int64_t number) const {
    // The goods came by value, so this volume moves the price of the copy and not the market.
    goods.addTurnVolume(int32_t(number), false);
    return goods.getActualPriceForBuy(getInCity());
}

int64_t Player::buyGoods(Goods* goods, Count want) {
    const int64_t possible = tryBuyGoods(goods);
    if (possible <= 0) return possible;
    City* city = getInCity();
    const int64_t number = std::min<int64_t>(want, possible);
    if (!city || number == 0) return 0;
    const int64_t price = priceWhenBuying(*goods, number);
    goods->addTurnVolume(int32_t(number), false);
    city->addTradeVolume(int32_t(number));
    addCoins(-number * price);
    addCargo(goods->getID(), number, price);
    return 0;
}

int64_t Player::sellGoods(const Cargo* batch, Count want) {
    Goods* goods = batch ? batch->getGoodsInLocalCity() : nullptr;
    City* city = getInCity();
    const int64_t number = std::min<int64_t>(want, trySellGoods(batch));
    if (!goods || !city || number == 0) return 0;
    addCoins(number * goods->getActualPriceForSale(city));
    // This may erase the batch, so the pointer must not be used from here on; goods and number
    // were taken from it before.
    reduceCargo(goods->getID(), number);
    goods->addTurnVolume(-int32_t(number), false);
    city->addTradeVolume(-int32_t(number));
    return 0;
}

const Cargo* Player::getCargoByID(uint32_t productID) const {
    const auto batch = std::ranges::find(cargo, productID, &Cargo::getID);
    return batch == cargo.end() ? nullptr : &*batch;
}

void Player::addCargo(uint32_t productID, Count number, Count unitPrice) {
    if (number == 0 || !Product::GetProduct(productID)) return;
    fleet.addBurden(number);
    const auto batch = std::ranges::find(cargo, productID, &Cargo::getID);
    if (batch == cargo.end()) {
        cargo.emplace_back(productID, unitPrice, number);
        Collect::singleton()->SetGoodsMaps(int32_t(productID));
        return;
    }
    const int64_t total = batch->getQuantity() + number;
    // The cost becomes the weighted average, rounded down: 10 at 100 and 30 at 200 give 7000 / 40
    // = 175. Plunder at 0 pulls it down.
    batch->setCost((batch->getCost() * batch->getQuantity() + number * unitPrice) / total);
    batch->setQuantity(total);
}

void Player::reduceCargo(uint32_t productID, Count number) {
    const auto batch = std::ranges::find(cargo, productID, &Cargo::getID);
    if (batch == cargo.end()) return;
    const int64_t taken = std::min<int64_t>(number, batch->getQuantity());
    fleet.addBurden(-taken);
    batch->setQuantity(batch->getQuantity() - taken);
    if (batch->getQuantity() == 0) cargo.erase(batch);
}
