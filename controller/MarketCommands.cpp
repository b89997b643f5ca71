/*
 * Turns the model's cities, goods and cargo into plain views for the screens, and carries out the
 * player's trades and his purchases of market news. Reading calls look the object up by city and
 * index each time and copy it into a view, so a screen holds no pointers into the model. Calls
 * that trade change the player first and tell the listeners afterwards, because these are given
 * the state as it is at that moment. An index counts within the list as it stands now and may mean
 * something else after a trade.
 */
#include "controller/MarketCommands.h"

#include <algorithm>

#include "controller/ChallengeCommands.h"
#include "controller/Notify.h"
#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/QuotationGenerator.h"

namespace {

// No product gives an empty view with ID 0.
_GameGoods viewOf(const Product* product) {
    if (!product) return {};
    return {product->getID(), product->getName(), product->getIcon(), product->getType(), product->getArea()};
}

// Without a city, or with nothing at that index, the view is empty. The city is passed on to the
// price as well, since what a buyer pays depends on it.
_GameMarketGoods viewOf(const City* city, int32_t index) {
    const Goods* goods = city ? city->getSaleShownGoods(index) : nullptr;
    if (!goods) return {};
    // The percentage sets the actual price against the usual one in whole numbers: 120 against 80
    // gives 120 * 100 / 80 = 150. A usual price of 0 gives 0 instead of a division by zero.
    const int64_t price = goods->getActualPriceForBuy(city), usual = goods->getPrice();
    // The extra stock is what remains beyond the ordinary supply. With 90 left to buy, a supply of
    // 100 and 30 bought, the ordinary rest is 70 and the extra 20. Once 110 are bought the
    // ordinary rest is held at 0, not -10, so all that is left counts as extra.
    const int64_t stock = goods->getRestNumber();
    return {
        viewOf(goods->getProduct()),
        price,
        usual > 0 ? price * 100 / usual : 0,
        stock,
        stock - std::max<int64_t>(0, goods->getDeliquty() - goods->getBuyAmount()),
    };
}

// To be called after the trade is done. The market's listeners get a single event for goods they
// already show, while the player, hold and fleet listeners get their state anew.
void tellTraders() {
    notify(ListenerKind::Player);
    notify(ListenerKind::MarketGoods, &GameListener::updateExistMarketGoods);
    notify({ListenerKind::HoldGoods, ListenerKind::Fleet});
}

} // namespace

_GameGoods MarketCommands::gameGoodsByID(uint32_t id) const { return viewOf(Product::GetProduct(id)); }

// --- Markets ---

int32_t MarketCommands::numOfMarketGoods() const { return numOfMarketGoodsInCity(player().getInCityID()); }

int32_t MarketCommands::numOfMarketGoodsInCity(uint32_t cityID) const {
    const City* city = CCityManager::singleton()->GetCity(cityID);
    return city ? city->numOfSaleShownGoods() : 0;
}

_GameMarketGoods MarketCommands::gameMarketGoodsAtIndex(int32_t index) const {
    return viewOf(player().getInCity(), index);
}

_GameMarketGoods MarketCommands::gameMarketGoodsAtIndexInCity(int32_t index, uint32_t cityID) const {
    return viewOf(CCityManager::singleton()->GetCity(cityID), index);
}

bool MarketCommands::isSaleGoods(uint32_t cityID, uint32_t goodsID) const {
    const City* city = CCityManager::singleton()->GetCity(cityID);
    return city && city->isSaleGoods(goodsID);
}

int64_t MarketCommands::tryToBuyGoodsAtIndex(int32_t index) const {
    const City* city = player().getInCity();
    // Outside a city the answer is 0, which is none of the refusals in `tradeAnswers`, as those
    // are negative.
    return city ? player().tryBuyGoods(city->getSaleShownGoods(index)) : 0;
}

int64_t MarketCommands::priceWhenBuyingAtIndex(int32_t index, int32_t amount) const {
    const City* city = player().getInCity();
    const Goods* goods = city ? city->getSaleShownGoods(index) : nullptr;
    // 0 stands for no city or no goods at that index.
    return goods ? player().priceWhenBuying(*goods, amount) : 0;
}

void MarketCommands::buyGoodsAtIndex(int32_t index, int32_t amount) {
    const City* city = player().getInCity();
    if (!city) return;
    // The outcome of the purchase isn't looked at, so the screens and the challenges are told
    // whenever the player is in a city.
    player().buyGoods(city->getSaleShownGoods(index), amount);
    tellTraders();
    challengeDesk().onAddCargo();
}

// --- The hold ---

int32_t MarketCommands::numOfHoldGoods() const { return int32_t(player().getCargo().size()); }

_GameHoldGoods MarketCommands::gameHoldGoodsAtIndex(int32_t index) const {
    const Cargo* batch = elementAt(player().getCargo(), index);
    // The sale price comes from the goods of the local city, not from the batch. A batch without
    // such goods gives an empty view, although it still counts in numOfHoldGoods.
    const Goods* goods = batch ? batch->getGoodsInLocalCity() : nullptr;
    if (!goods) return {};
    return {
        viewOf(batch->getProduct()),
        goods->getActualPriceForSale(player().getInCity()),
        batch->getCost(),
        batch->getQuantity(),
    };
}

void MarketCommands::sellGoodsAtIndex(int32_t index, int32_t amount) {
    const Cargo* batch = elementAt(player().getCargo(), index);
    if (!batch) return;
    player().sellGoods(batch, amount);
    tellTraders();
}

// --- News of the market ---

_GameGoodsRefresh MarketCommands::gameGoodsRefresh() const {
    const QuotationGenerator* news = QuotationGenerator::singleton();
    return {
        .restByCoin = news->restNumGenerateByCoin(),
        .mostByCoin = news->getMaxNumGenerateByCoin(),
        .coins = news->getCoinForGenerate(),
        .gold = news->getGoldForGenerate(),
    };
}

int64_t MarketCommands::getRefreshCoolingTime() const {
    return QuotationGenerator::singleton()->restTimeForNextGenerateByCoin();
}

int32_t MarketCommands::isCoinRefresh() const {
    const QuotationGenerator* news = QuotationGenerator::singleton();
    // The first reason that applies is the answer: a player who is short of coins and has none
    // left today hears only about the coins. The waiting time comes last, as it matters only if
    // one is left.
    if (player().getMoney() < news->getCoinForGenerate()) return newsAnswers::coinsShort;
    if (news->restNumGenerateByCoin() == 0) return newsAnswers::noneLeftToday;
    return news->restTimeForNextGenerateByCoin() > 0 ? newsAnswers::notYet : newsAnswers::possible;
}

QuotationResult MarketCommands::RefreshInfor(int32_t payment) {
    QuotationGenerator* news = QuotationGenerator::singleton();
    // Both prices are read before anything is generated, because each news for coins costs more
    // than the one before. If this one costs 100 and the next 200, reading the price afterwards
    // would take 200.
    const int64_t coins = news->getCoinForGenerate(), gold = news->getGoldForGenerate();
    QuotationResult result;
    if (payment == newsPayments::coins && isCoinRefresh() == newsAnswers::possible) {
        result = news->generateByCoin();
        // Nothing has been paid yet, so a failure costs the player nothing and leaves no record.
        if (!result.success) return result;
        player().addCoins(-coins);
        TrackMgr::singleton()->addRawConsumeRecord("quotation", int32_t(news->getNumGenerateByCoin()), 0, 0,
                                                   int32_t(coins), 0);
    } else if (payment == newsPayments::gold && GameModel::singleton()->getGold() >= gold) {
        result = news->generateByGold();
        // Gold too is taken only after the news has come.
        if (result.success) GameModel::singleton()->ConsumeGold(int32_t(gold), "quotation");
    }
    if (result.success) notify(ListenerKind::Player);
    return result;
}
