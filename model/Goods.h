#pragma once

#include <cstdint>

#include "foundation/Held.h"

class City;
class Product;

// One product on one city's market: its base price there, this month's stock, and the turn volume, which remembers
// what was traded lately and moves the price. The city owns its goods.
class Goods {
public:
    // False, and nothing changes, when there is no such product.
    bool InitGoods(uint32_t productID);
    const Product* getProduct() const;

    // What the player pays and gets for one unit.
    int32_t getActualPriceForBuy(const City* city) const;
    int32_t getActualPriceForSale(const City* city) const;

    // What the player may still buy this month, trade skills included.
    int32_t getRestNumber() const;

    // Cities trade with each other too; only the player's purchases count against the stock.
    void addTurnVolume(int32_t quantity, bool automatic);
    // Once a month the market forgets a fifth of what was traded, and gets a fresh stock.
    void balanceTurnVolume();
    void refreshDeliquty(const City* city);

    uint32_t getID() const { return id; }
    int64_t getPrice() const { return price; }
    void setPrice(int64_t number) { price = number; }
    // The month's stock, and what the player has bought of it.
    int64_t getDeliquty() const { return deliquty; }
    void setDeliquty(int64_t number) { deliquty = number; }
    int64_t getBuyAmount() const { return buyAmount; }
    void setBuyAmount(int64_t number) { buyAmount = number; }
    // Below 0 where more was sold than bought.
    int32_t getTurnVolume() const { return turnVolume; }
    void setTurnVolume(int32_t number) { turnVolume = number; }

    // On the market's list; scripts hide some.
    bool isShown() const { return shown; }
    void setShown(bool on) { shown = on; }
    // In fashion here, and five times as dear.
    bool isHot() const { return hot; }
    void setHot(bool on) { hot = on; }

private:
    int64_t marketPrice(const City* city) const;

    uint32_t id = 0;
    Count price = 1;
    Count deliquty, buyAmount;
    int32_t turnVolume = 0;
    bool shown = true, hot = false;
};
