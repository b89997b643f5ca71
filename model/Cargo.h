#pragma once

#include <cstdint>

#include "foundation/Held.h"

class Goods;
class Product;

// A batch of one product in the player's hold.
class Cargo {
public:
    Cargo(uint32_t productID, int64_t cost, int64_t quantity) : id(productID), cost(cost), quantity(quantity) {}

    const Product* getProduct() const;
    // The same goods on the market of the city where the player is.
    Goods* getGoodsInLocalCity() const;

    uint32_t getID() const { return id; }
    // What one unit has cost on average.
    int64_t getCost() const { return cost; }
    void setCost(int64_t number) { cost = number; }
    int64_t getQuantity() const { return quantity; }
    void setQuantity(int64_t number) { quantity = number; }

private:
    uint32_t id;
    Count cost, quantity;
};
