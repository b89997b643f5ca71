#pragma once

#include <cstdint>
#include <string>

#include "foundation/Held.h"

namespace engine {
class Value;
}

// A kind of goods.
class Product {
public:
    explicit Product(const engine::Value& row);

    static void initWithDictionary(const engine::Value& data);
    // None when there is no such product.
    static const Product* GetProduct(uint32_t id);
    // In the order of their ids.
    static const Product* getProductAtIndex(int32_t index);
    static int32_t numOfProducts();

    // The kind from which the price of supply follows.
    static constexpr int32_t supplies = 11;

    uint32_t getID() const { return id; }
    const std::string& getName() const { return name; }
    const std::string& getIcon() const { return icon; }
    int32_t getType() const { return type; }
    // The dearer, the fewer a market has.
    int64_t getWorth() const { return worth; }
    // The sea from which it is known.
    int32_t getArea() const { return area; }

private:
    uint32_t id;
    std::string name, icon;
    int32_t type;
    Count worth;
    int32_t area;
};
