#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum EShopClass : int32_t;
struct ExchangeItem;
struct SaleItem;
struct VipLevelData;

// Something on the shop's shelves.
struct _GameShopGoods {
    uint32_t id = 0;
    // An _AwardType: a prop, goods or a material.
    int32_t kind = 0;
    std::string name, icon, description;
    int64_t price = 0, count = 0;
};

// A buff that the player can buy.
struct _GameBuff {
    // 0 when the server doesn't know it.
    int32_t id = 0;
    std::string name, description;
    // 0 in gold, 1 in reputation, 2 in coins.
    int32_t payment = 0;
    int64_t price = 0;
    // It lasts game days (0), real days (1) or battles (2), and so many are left; also in words.
    bool isInEffect = false;
    int32_t term = 0, rest = 0;
    std::string status;
};

// In the shop.
namespace shopAnswers {
enum : int32_t { bought, goldShort, noRoom, reputationShort, holdFull };
}

// In the hot sale, and where one thing is given for others.
namespace offerAnswers {
enum : int32_t { accepted = 0, noOffer = -1, paymentShort = -2, bagFull = -3 };
}

// To who asks for a higher VIP level.
namespace vipAnswers {
enum : int32_t { risen, goldShort, highest, closed };
}

// Of the helpers.
namespace buffAnswers {
enum : int32_t { bought, goldShort, reputationShort, coinsShort, noBuff };
}

// What is sold for gold, and what comes with it. The server says what there is, and is asked again after some minutes.
class ShopCommands {
public:
    // --- The shop ---
    // The story has opened it, and he isn't in a level.
    bool isStoreOpen() const;
    bool isNeedDownloadShopGoods() const;
    void downloadShopGoods();
    int32_t numOfpapersInShoppingMall() const;
    int32_t numOfTrainingsInShoppingMall() const;
    int32_t numOfskillsAndGoodsInShoppingMall() const;
    // The screen counts the shelves of exercises and of skills and goods as 2 and 3.
    _GameShopGoods getGameGoodsPropInShelfAtIndex(int32_t shownShelf, int32_t index) const;
    // One of `shopAnswers`. What isn't on offer finds no room.
    int32_t buyInShoppingMallWithTypeAtIndex(EShopClass shelf, int32_t index);

    // --- The hot sale ---
    bool HotSaleInited() const;
    void requestHotSaleData();
    std::vector<SaleItem> GetDataFromHotSale() const;
    SaleItem getHotSaleDataWithID(uint32_t id) const;
    // Whether he can, and does: `offerAnswers`.
    int32_t tryBuyHotSale(uint32_t id) const;
    int32_t buyHotSale(uint32_t id);

    // --- One thing for others ---
    bool isExchangeInited() const;
    void requestExchangeData();
    int32_t numOfExchanges() const;
    ExchangeItem getExchangeAtIndex(int32_t index) const;
    // The same. The second also gets the offer, with what he still lacks as the numbers of its items.
    int32_t tryExchangeItem(uint32_t id) const;
    int32_t tryExchangeItem(uint32_t id, ExchangeItem& missing) const;
    int32_t exchangeItem(uint32_t id);

    // --- The player's VIP level ---
    // The server has said what the levels bring.
    bool isVipOpen() const;
    int32_t getPlayerVipLevel() const;
    VipLevelData getPlayerVipData(int32_t level) const;
    // One of `vipAnswers`.
    int32_t getVipQualification();
    // New faces in the pub, in gold.
    int32_t numOfRenovateEnlistGold() const;
    int32_t numOfRenovateEnlistMedals() const;
    // Its factors on prices, and on what battles teach; 1 without one.
    float getTradeScale() const;
    float getStoreDiscount() const;
    float getShipMakeDiscount() const;
    float getRefreshAdjutantDiscount() const;
    float getRemakeAdjutatDiscount() const;
    float getExpSacle() const;

    // --- Buffs ---
    std::vector<int32_t> getBuffIds() const;
    _GameBuff gameBuffById(int32_t id) const;
    // One of `buffAnswers`.
    int32_t buyBuffSkill(int32_t id);
};

ShopCommands& shopDesk();
