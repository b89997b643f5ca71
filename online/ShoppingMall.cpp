/*
 * Holds the shop's offers by shelf and sells them. downloadGoods sends a query,
 * onDownloadShopGoods fills the shelves from the answer, and buy checks room and purse before it
 * hands over the ware and takes the price. Times are seconds of the engine's clock, and loadedAt
 * is 0 while the offers are missing or outdated.
 */
#include "online/ShoppingMall.h"

#include "controller/AwardCommands.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/Award.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/PropertyMgr.h"
#include "online/CVipManager.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Value.h"

using engine::Clock;
using engine::Value;

namespace {

// An answer that hasn't come by then is lost.
constexpr int64_t patience = 28;

// buy returns these as plain numbers, so their order is part of its contract with the callers.
enum Purchase : int32_t { bought, goldShort, noRoom, reputationShort, holdFull };

// Tells whether the ware fits, without looking at the price. Ids without a template or product,
// and types that the shop can't hand out, give noRoom.
Purchase roomFor(_AwardType type, uint32_t id, int64_t count) {
    const Property* prop = PropertyMgr::singleton()->getTemplateByID(id);
    switch (type) {
    // Each piece takes a slot of its own here: 3 props need 3 free slots.
    case _AwardTypeProp: return prop && player().getPackageRestSlot() >= count ? bought : noRoom;
    case _AwardTypeMaterial:
        return prop && player().getPackage().canHoldMaterialWithCount(id, count, prop->type()) ? bought : noRoom;
    case _AwardTypeGoods:
        if (!Product::GetProduct(id)) return noRoom;
        return player().getFleet().freeBurden() >= count ? bought : holdFull;
    default: return noRoom;
    }
}

} // namespace

ShoppingMall* ShoppingMall::singleton() {
    static ShoppingMall mall;
    return &mall;
}

// --- The offers ---

bool ShoppingMall::isNeedDownload() const {
    // An interval of 0 switches off only the ageing; offers that were not loaded, or were
    // outdated, are still asked for.
    return loadedAt == 0 || (refreshInterval != 0 && Clock::seconds() - loadedAt >= refreshInterval);
}

void ShoppingMall::downloadGoods() {
    const int64_t now = Clock::seconds();
    // After 28 seconds without an answer the open request no longer blocks a new one.
    if (requestOpen && now - requestedAt < patience) return;
    requestOpen = true;
    requestedAt = now;
    PackSend::singleton()->sendQueryShopGoods();
}

void ShoppingMall::onDownloadShopGoods(const Value& reply) {
    requestOpen = false;
    const Value& offers = reply["goodslist"];
    // An empty answer keeps the old shelves and loadedAt, so the next check may ask again.
    if (reply["count"].toInt() < 1 || offers.size() == 0) return;
    // Pointers from PropertyAtIndexWithType end here.
    shelves = {};
    loadedAt = Clock::seconds();
    for (const Value& entry : offers.list()) parseGoods(entry);
}

void ShoppingMall::parseGoods(const Value& entry) {
    std::vector<ShoppingGoods>* shelf = elementAt(shelves, entry["shelf"].toInt());
    if (!shelf) return;
    // The discount is worked into the price now, fractions dropped: 99 at a discount of 0.5
    // becomes 49. If the discount changes later, the stored prices stay until the offers are
    // loaded anew.
    shelf->push_back({
        .id = entry["goods_id"].toUnsigned(),
        .type = _AwardType(entry["goods_type"].toInt()),
        .payment = entry["payment"].toInt(),
        .price = int64_t(entry["price"].toFloat() * CVipManager::singleton()->getStoreDiscount()),
        .count = entry["count"].toInt(),
        .name = BWLocalizedString(entry["goods_name"].text()),
        .description = BWLocalizedString(entry["description"].text()),
    });
}

const ShoppingGoods* ShoppingMall::PropertyAtIndexWithType(EShopClass shelf, int32_t index) const {
    const std::vector<ShoppingGoods>* offers = elementAt(shelves, shelf);
    return offers ? elementAt(*offers, index) : nullptr;
}

// --- Buying ---

int32_t ShoppingMall::buy(EShopClass shelf, int32_t index) {
    const ShoppingGoods* offer = PropertyAtIndexWithType(shelf, index);
    if (!offer) return noRoom;
    // Blueprints come one at a time.
    const bool paper = shelf == _ShopPapers;
    const _GameAward ware{paper ? _AwardTypeProp : offer->type, offer->id, paper ? Count(1) : offer->count};
    // The shelf decides the currency; the offer's payment field isn't asked.
    const bool forGold = shelf != _ShopSkillsAndGoods;
    const int64_t purse = forGold ? GameModel::singleton()->getGold() : player().getPrestige();

    const Purchase room = roomFor(ware.type, ware.subID, ware.number);
    // The order decides which answer the player gets: no room in the bag comes before a short
    // purse, and a short purse before a full hold. With too little gold and a full hold he gets 1,
    // not 4.
    if (room == noRoom) return noRoom;
    if (purse < offer->price) return forGold ? goldShort : reputationShort;
    if (room != bought) return room;
    awardDesk().gainAward(ware);
    if (forGold) GameModel::singleton()->ChangeGold(_Sub, uint32_t(offer->price));
    else player().costPrestige(offer->price);
    return bought;
}
