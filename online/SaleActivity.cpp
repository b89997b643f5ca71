/*
 * Keeps the goods of the hot sale and the server time at which they came. A caller asks
 * needDownloadGoods, then downloadGoodsForSale sends the query, and onDownloadGoodsCompleted
 * replaces the whole list with the answer. The getters hand out pointers into that list, so they
 * hold only until the next good answer.
 */
#include "online/SaleActivity.h"

#include <algorithm>

#include "controller/GameClock.h"
#include "online/PackSend.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

// Seconds of the server's clock.
constexpr int64_t freshFor = 300;

// Any type other than coin or rep counts as a prop.
_GameAward itemOf(const Value& row) {
    const std::string& type = row["item_type"].text();
    return {
        type == "coin"  ? _AwardTypeCoin
        : type == "rep" ? _AwardTypeReputation
                        : _AwardTypeProp,
        row["item_id"].toUnsigned(),
        row["item_num"].toInt(),
    };
}

} // namespace

SaleActivity* SaleActivity::singleton() {
    static SaleActivity sale;
    return &sale;
}

// An age of exactly 300 seconds is still fresh, 301 is not. Sending a query doesn't change the
// time, so this stays true until a good answer has come.
bool SaleActivity::needDownloadGoods() const { return gameClock().getServerTime() - downloadTime > freshFor; }

void SaleActivity::downloadGoodsForSale() { PackSend::singleton()->sendQueryGoodsForSale(); }

void SaleActivity::onDownloadGoodsCompleted(const Value& reply) {
    // A failed answer leaves the old goods and their time alone, so they soon count as stale and
    // are asked for again.
    if (reply["result"].toInt() != 0) return;
    goods.clear();
    for (const Value& row : reply["list"].list()) {
        goods.push_back({
            .id = row["id"].toUnsigned(),
            .iconID = row["icon_id"].toInt(),
            .name = row["name"].text(),
            .hot = row["hot"].toInt() != 0,
            .sale = row["sale"].toInt() != 0,
            .originalGold = row["original_gold"].toInt(),
            .gold = row["gold"].toInt(),
            .items = {itemOf(row)},
        });
    }
    downloadTime = gameClock().getServerTime();
}

const SaleItem* SaleActivity::getGoodsWithID(uint32_t id) const {
    const auto item = std::ranges::find(goods, id, &SaleItem::id);
    return item == goods.end() ? nullptr : &*item;
}
