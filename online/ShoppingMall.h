#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "foundation/Held.h"

namespace engine {
class Value;
}

enum _AwardType : int32_t;

// The shelves of the shop. Nothing is ever put on the last two.
enum EShopClass : int32_t {
    _ShopPapers,
    _ShopTrainings,      // for gold
    _ShopSkillsAndGoods, // for reputation
    _ShopCoins,
    _ShopReputation,
};

// One offer: so many of a prop, a product or a material for one price.
struct ShoppingGoods {
    uint32_t id = 0;
    _AwardType type{};
    // What it is paid with, as the server numbers it: 0 gold.
    int32_t payment = 0;
    Count price, count;
    std::string name, description;
};

// The shop. Its offers come from the server, and are asked for again when they are some minutes old.
class ShoppingMall {
public:
    static ShoppingMall* singleton();

    bool isNeedDownload() const;
    // The prices are others now: the next visit asks for them.
    void outdate() { loadedAt = 0; }
    // In seconds; 0 keeps the offers for as long as the game runs.
    void setRefreshInterval(int32_t seconds) { refreshInterval = seconds; }
    // Does nothing while an answer may still come.
    void downloadGoods();
    void onDownloadShopGoods(const engine::Value& reply);

    int32_t numOfpapers() const { return int32_t(shelves[_ShopPapers].size()); }
    int32_t numOfTrainings() const { return int32_t(shelves[_ShopTrainings].size()); }
    int32_t numOfskillsAndGoods() const { return int32_t(shelves[_ShopSkillsAndGoods].size()); }
    const ShoppingGoods* PropertyAtIndexWithType(EShopClass shelf, int32_t index) const;

    // 0 bought; 1 gold short; 2 there is no such offer, or no room for it in the bag; 3 reputation short; 4 no room for
    // it in the hold.
    int32_t buy(EShopClass shelf, int32_t index);

private:
    void parseGoods(const engine::Value& entry);

    std::array<std::vector<ShoppingGoods>, 3> shelves;
    int64_t loadedAt = 0, requestedAt = 0;
    int32_t refreshInterval = 600;
    bool requestOpen = false;
};
