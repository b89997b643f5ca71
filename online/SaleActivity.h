#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "foundation/Held.h"
#include "foundation/Lookup.h"
#include "model/Award.h"

namespace engine {
class Value;
}

// Something at a lower price than usual.
struct SaleItem {
    uint32_t id = 0;
    int32_t iconID = 0;
    std::string name;
    bool hot = false, sale = false;
    Count originalGold, gold;
    std::vector<_GameAward> items;
};

// The hot sale: what the server offers for gold today. It is asked for again after some minutes.
class SaleActivity {
public:
    static SaleActivity* singleton();

    bool needDownloadGoods() const;
    void downloadGoodsForSale();
    void onDownloadGoodsCompleted(const engine::Value& reply);

    int32_t numOfGoods() const { return int32_t(goods.size()); }
    const SaleItem* getGoodsAtIndex(int32_t index) const { return elementAt(goods, index); }
    const SaleItem* getGoodsWithID(uint32_t id) const;

private:
    std::vector<SaleItem> goods;
    int64_t downloadTime = 0;
};
