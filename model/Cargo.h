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

    uint32_t id;
    // What one unit has cost on average.
    Count cost;
    Count quantity;
};
