#include "model/Cargo.h"

#include "model/City.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Product.h"

const Product* Cargo::getProduct() const { return Product::GetProduct(id); }

Goods* Cargo::getGoodsInLocalCity() const {
    City* city = GameModel::singleton()->getPlayer()->getInCity();
    return city ? city->GetGoodsInCityWithID(id) : nullptr;
}
