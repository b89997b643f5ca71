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

// What is sold for gold, and what comes with it. The server says what there is, and is asked again after some minutes.
class ShopCommands {
public:
    // --- The shop ---
    bool isNeedDownloadShopGoods() const;
    void downloadShopGoods();
    int32_t numOfpapersInShoppingMall() const;
    int32_t numOfTrainingsInShoppingMall() const;
    int32_t numOfskillsAndGoodsInShoppingMall() const;
    // The screen counts the shelves of exercises and of skills and goods as 2 and 3.
    _GameShopGoods getGameGoodsPropInShelfAtIndex(int32_t shownShelf, int32_t index) const;
    // 0 bought; 1 gold short; 2 there is no such offer, or no room for it; 3 reputation short; 4 the hold is full.
    int32_t buyInShoppingMallWithTypeAtIndex(EShopClass shelf, int32_t index);

    // --- The hot sale ---
    bool HotSaleInited() const;
    void requestHotSaleData();
    std::vector<SaleItem> GetDataFromHotSale() const;
    SaleItem getHotSaleDataWithID(uint32_t id) const;
    // 0 he can; -1 there is no such offer; -2 gold short; -3 the bag is full.
    int32_t tryBuyHotSale(uint32_t id) const;
    int32_t buyHotSale(uint32_t id);

    // --- One thing for others ---
    bool isExchangeInited() const;
    void requestExchangeData();
    int32_t numOfExchanges() const;
    ExchangeItem getExchangeAtIndex(int32_t index) const;
    // 0 he can; -1 there is no such offer; -2 something is short; -3 the bag is full. The second also gets the offer, with
    // what he still lacks as the numbers of its items.
    int32_t tryExchangeItem(uint32_t id) const;
    int32_t tryExchangeItem(uint32_t id, ExchangeItem& missing) const;
    int32_t exchangeItem(uint32_t id);

    // --- The player's VIP level ---
    int32_t getPlayerVipLevel() const;
    VipLevelData getPlayerVipData(int32_t level) const;
    // 0 he is one level higher; 1 he has to buy more gold; 2 there is none above; 3 VIP is closed.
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
    // 0 bought; 1 gold, 2 reputation, 3 coins short; 4 there is none.
    int32_t buyBuffSkill(int32_t id);
};

ShopCommands& shopDesk();
