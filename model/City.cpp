/*
 * Keeps the state of one port: market, fashions and growth. The market is one list of goods sorted
 * by product id; the sale list and the fashions hold pointers into it, so it must keep its size
 * and order as long as the city lives. Investments gather in totalInvestment until develop turns
 * them into boom and grade, and clearCityState goes back to the values kept from the table.
 */
#include "model/City.h"

#include <algorithm>

#include "battle/ChallengeController.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/FunctionMgr.h"
#include "model/Product.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "platform/engine/Value.h"

namespace {

constexpr int64_t topGrade = 10;
// A city of grade 3 has a boom from 20,000 on.
constexpr int64_t boomPerGrade = 10'000;

// Added to the position, which is thus a corner of the picture: a city at (100, 200) has its
// middle at (185, 285).
constexpr engine::Point middleOfPicture{85, 85};

engine::Point pointOf(const engine::Value& row, const std::string& name) {
    return {row[name + "X"].toFloat(), row[name + "Y"].toFloat()};
}

} // namespace

// Members are set in the order of their declaration, and mapID, name and description need id
// before them. The map is the id without its last three digits: city 3012 lies on map 3.
City::City(const engine::Value& row)
    : id(row["ID"].toUnsigned()), mapID(id / 1000), name(BWLocalizedString(StringWithFormat("CITY_NAME_%u", id))),
      description(BWLocalizedString(StringWithFormat("CITY_DESC_%u", id))), spriteName(row["SpriteName"].text()),
      type(row["Type"].toInt()), district(row["District"].toInt()), reputation(row["Reputation"].toInt()),
      position(pointOf(row, "Position")), port(pointOf(row, "Port")), posInChart(pointOf(row, "PosInChart")),
      trade(pointOf(row, "Trade")), shipyard(pointOf(row, "Shipyard")), pub(pointOf(row, "Pub")),
      government(pointOf(row, "Government")), backgroundID(row["BackgroundID"].toInt()),
      adjacent{row["Adjacent1"].toUnsigned(), row["Adjacent2"].toUnsigned(), row["Adjacent3"].toUnsigned(),
               row["Adjacent4"].toUnsigned()},
      grade(row["Level"].toInt()), goods(size_t(Product::numOfProducts())) {
    setBoom(row["Development"].toInt());
    oldGrade = grade;
    oldBoom = boom;
    for (int32_t i = 0; i < Product::numOfProducts(); ++i) {
        goods[size_t(i)].InitGoods(Product::getProductAtIndex(i)->getID());
    }
    for (const engine::Value& product : row["GoodsForSale"].list()) {
        if (Goods* sold = GetGoodsInCityWithID(product.toUnsigned())) saleGoods.push_back(sold);
    }
}

// --- The market ---

Goods* City::GetGoodsInCityWithID(uint32_t productID) {
    // A binary search, which works only while the goods stand in ascending order of id, as the
    // constructor takes them from Product.
    const auto place = std::ranges::lower_bound(goods, productID, {}, &Goods::getID);
    return place != goods.end() && place->getID() == productID ? &*place : nullptr;
}

Goods* City::getGoodsInCityAtIndex(int32_t index) const { return elementAt(saleGoods, index); }

bool City::isSaleGoods(uint32_t productID) const {
    return std::ranges::find(saleGoods, productID, &Goods::getID) != saleGoods.end();
}

int32_t City::numOfSaleShownGoods() const { return int32_t(std::ranges::count_if(saleGoods, &Goods::isShown)); }

Goods* City::getSaleShownGoods(int32_t index) const {
    for (Goods* sold : saleGoods) {
        // Only a shown entry lowers the index: in a list of shown, hidden, shown, index 1 gives
        // the third entry.
        if (sold->isShown() && index-- == 0) return sold;
    }
    return nullptr;
}

void City::setSaleGoodsShow(uint32_t productID, bool on) {
    const auto sold = std::ranges::find(saleGoods, productID, &Goods::getID);
    if (sold != saleGoods.end()) (*sold)->setShown(on);
}

void City::setAllSaleGoodsShow(bool on) {
    for (Goods* sold : saleGoods) sold->setShown(on);
}

// --- Fashions ---

void City::HotGoods::cool() {
    if (goods) goods->setHot(false);
    *this = {};
}

bool City::addHotGoods(uint32_t productID, int32_t days) {
    Goods* fresh = GetGoodsInCityWithID(productID);
    // The product is known to exist here, so a match means that it is in fashion already and can't
    // be a free slot. Its days are not extended.
    if (!fresh || days < 1 || std::ranges::find(hotGoods, fresh, &HotGoods::goods) != hotGoods.end()) return false;
    const auto free = std::ranges::find(hotGoods, nullptr, &HotGoods::goods);
    if (free == hotGoods.end()) return false;
    fresh->setHot(true);
    *free = {fresh, days};
    return true;
}

City::HotGoods City::getHotGoodsAtIndex(int32_t index) const {
    return index == 0 || index == 1 ? hotGoods[size_t(index)] : HotGoods{};
}

void City::passDays(int32_t number) {
    for (HotGoods& hot : hotGoods) {
        hot.restDays -= number;
        if (hot.restDays == 0) hot.cool();
    }
    // Keeps a lone fashion in slot 0.
    if (!hotGoods[0].goods) std::swap(hotGoods[0], hotGoods[1]);
}

// --- Growth ---

void City::setBoom(int64_t number) { boom = std::min(number, topGrade * boomPerGrade); }

int64_t City::getMaxInvestment() const { return grade * grade * 100'000; }

void City::gainInvestment(int64_t amount) {
    totalInvestment += int64_t(SkillTotalMgr::forPlayer(skills::investment, float(amount)));
}

// Spends the month's investment grade by grade. At grade 1 with a boom of 5,000, an investment of
// 100,000 pays 5,000 points at 16 each, which is 80,000, and lifts the city to grade 2 with a boom
// of 10,000. The other 20,000 buy 312 points at 64 each, so the boom ends at 10,312. Coins too few
// for a point, or left over at the top grade, are lost.
void City::develop() {
    int64_t coins = totalInvestment;
    totalInvestment = 0;
    while (grade < topGrade) {
        // A point of boom costs more in a greater city.
        const int64_t pointPrice = 16 * grade * grade;
        // At grade 0 both price and need are 0, so an investment of 0 or more passes on to grade 1
        // and never reaches the division.
        const int64_t need = (grade * boomPerGrade - boom) * pointPrice;
        if (coins < need) {
            boom += coins / pointPrice;
            return;
        }
        coins -= need;
        boom = grade * boomPerGrade;
        grade += 1;
    }
}

// Belongs after develop in the monthly round, because it drops the investment that develop spends.
void City::balance() {
    totalInvestment = 0;
    for (Goods& each : goods) each.balanceTurnVolume();
    for (Goods* sold : saleGoods) sold->refreshDeliquty(this);
}

void City::clearCityState() {
    showCity = vieBuy = false;
    totalInvestment = 0;
    tradeVolume = 0;
    boom = oldBoom;
    grade = oldGrade;
    for (HotGoods& hot : hotGoods) hot.cool();
}

// --- The sea around it ---

float City::distanceTo(engine::Point point) const { return (position + middleOfPicture - point).length(); }

bool City::isInPortDistance(engine::Point point, float* distance) const {
    const float way = distanceTo(point);
    // Written before the range check, so the caller learns the distance of a ship too far away as
    // well.
    if (distance) *distance = way;
    if (way > portDistance) return false;
    if (Challenge* challenge = ChallengeController::singleton()->getCurChallenge()) challenge->onReachCity(id);
    return FunctionMgr::singleton()->isOpen(Function::EnterCity);
}

uint32_t City::getAdjacentCityIDByIndex(int32_t index) const {
    return index >= 0 && index < int32_t(adjacent.size()) ? adjacent[size_t(index)] : id;
}
