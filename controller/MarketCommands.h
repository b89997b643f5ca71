#pragma once

#include <cstdint>
#include <string>

struct QuotationResult;

// A kind of goods.
struct _GameGoods {
    uint32_t id = 0;
    std::string name, icon;
    int32_t type = 0;
    // The sea from which it is known.
    int32_t area = 0;
};

// What a city's market sells of it.
struct _GameMarketGoods : _GameGoods {
    int64_t price = 0;
    // Of what it mostly costs there.
    int64_t pricePercent = 0;
    // What the player may still buy this month, and how much of that is his officer's doing.
    int64_t stock = 0, extraStock = 0;
};

// What lies in the player's hold.
struct _GameHoldGoods : _GameGoods {
    // What a unit brings in this city, and what it has cost.
    int64_t salePrice = 0, cost = 0;
    int64_t quantity = 0;
};

// News of the market for coins, a few a day, or for gold. Each for coins costs more than the one before.
struct _GameGoodsRefresh {
    int64_t restByCoin = 0, mostByCoin = 0;
    int64_t coins = 0, gold = 0;
};

// Why he can't buy.
namespace tradeAnswers {
enum : int32_t { cantPay = -1, holdFull = -2, noneLeft = -3, noShip = -4 };
}

// To who wants news of the market for coins.
namespace newsAnswers {
enum : int32_t { possible = 1, coinsShort = -1, noneLeftToday = -2, notYet = -3 };
}

// How he pays for them.
namespace newsPayments {
enum : int32_t { coins = 1, gold = 2 };
}

// The markets, the player's hold, and his trade in the city where he is. Each trade is of up to so many of what the
// list shows at that place.
class MarketCommands {
public:
    _GameGoods gameGoodsByID(uint32_t id) const;

    // --- Markets: here, and in any city ---
    int32_t numOfMarketGoods() const;
    int32_t numOfMarketGoodsInCity(uint32_t cityID) const;
    _GameMarketGoods gameMarketGoodsAtIndex(int32_t index) const;
    _GameMarketGoods gameMarketGoodsAtIndexInCity(int32_t index, uint32_t cityID) const;
    bool isSaleGoods(uint32_t cityID, uint32_t goodsID) const;
    // How many he can buy now, or one of `tradeAnswers`.
    int64_t tryToBuyGoodsAtIndex(int32_t index) const;
    // What one costs when he takes so many.
    int64_t priceWhenBuyingAtIndex(int32_t index, int32_t amount) const;
    void buyGoodsAtIndex(int32_t index, int32_t amount);

    // --- The hold ---
    int32_t numOfHoldGoods() const;
    _GameHoldGoods gameHoldGoodsAtIndex(int32_t index) const;
    void sellGoodsAtIndex(int32_t index, int32_t amount);

    // --- News of the market: something comes into fashion somewhere, and the player hears where ---
    _GameGoodsRefresh gameGoodsRefresh() const;
    // Seconds until he can next have some for coins.
    int64_t getRefreshCoolingTime() const;
    // One of `newsAnswers`.
    int32_t isCoinRefresh() const;
    // For one of `newsPayments`.
    QuotationResult RefreshInfor(int32_t payment);
};

MarketCommands& marketDesk();
