/*
 * Keeps the product table in a vector sorted by id, which serves lookups by id through binary
 * search and by position. Loading replaces the whole table, so pointers to products taken before
 * it no longer hold.
 */
#include "model/Product.h"

#include <algorithm>
#include <vector>

#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "platform/engine/Log.h"
#include "platform/engine/Value.h"

namespace {

// In the order of their ids.
std::vector<Product> products;

// Gives the first product whose id is not smaller, which may be a larger one or the end; callers
// must compare the id themselves.
auto placeOf(uint32_t id) { return std::ranges::lower_bound(products, id, {}, &Product::getID); }

} // namespace

Product::Product(const engine::Value& row)
    : id(row["ID"].toUnsigned()), name(BWLocalizedString(StringWithFormat("GOODS_NAME_%u", id))),
      icon(StringWithFormat("goods-icon-%u.png", id)), type(row["Type"].toInt()), worth(row["Worth"].toInt()),
      area(row["Area"].toInt()) {}

void Product::initWithDictionary(const engine::Value& data) {
    // Data without this table leaves the products as they were.
    if (!data.has("Product")) return;
    products.clear();
    for (const engine::Value& row : data["Product"].list()) {
        Product product(row);
        const auto place = placeOf(product.id);
        // The first row of an id stays, and a later one is logged and dropped.
        if (place != products.end() && place->id == product.id) engine::log("Product Input Error");
        else products.insert(place, std::move(product));
    }
}

const Product* Product::GetProduct(uint32_t id) {
    const auto place = placeOf(id);
    return place != products.end() && place->id == id ? &*place : nullptr;
}

const Product* Product::getProductAtIndex(int32_t index) { return elementAt(products, index); }
int32_t Product::numOfProducts() { return int32_t(products.size()); }
