/*
 * Looks the batch's id up anew at each call; outside a city there are no local goods.
 */
#include "model/Cargo.h"

#include "model/City.h"
#include "model/Player.h"
#include "model/Product.h"

const Product* Cargo::getProduct() const { return Product::GetProduct(id); }

Goods* Cargo::getGoodsInLocalCity() const {
    City* city = player().getInCity();
    return city ? city->GetGoodsInCityWithID(id) : nullptr;
}
