/*
 * Sells things to the player: goods of the shop, hot sales, exchanges of several things for one,
 * and buffs; it also passes on what his VIP level gives him. Shop goods and buffs are bought by
 * their own managers, and this code tells listeners afterwards. Hot sales and exchanges are
 * carried out here: a check that changes nothing comes first, then payment, then the award, then
 * the notice and the record. Offers are handed out as copies, and an empty one, with id 0 for an
 * exchange, means there is none.
 */
#include "controller/ShopCommands.h"

#include <algorithm>

#include "battle/BuffSkillMgr.h"
#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/Notify.h"
#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "model/AdjutantMgr.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureMgr.h"
#include "online/CVipManager.h"
#include "online/ExchangeActivity.h"
#include "online/MohoMgr.h"
#include "online/PackSend.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "script/ScriptMgr.h"

namespace {

ShoppingMall& mall() { return *ShoppingMall::singleton(); }
SaleActivity& sale() { return *SaleActivity::singleton(); }
ExchangeActivity& exchange() { return *ExchangeActivity::singleton(); }
CVipManager& vip() { return *CVipManager::singleton(); }

// Turns a pointer into a value, and null into an empty record. The caller's copy stays as it is
// when the list behind the pointer changes.
template <class Record>
Record copyOf(const Record* record) {
    return record ? *record : Record();
}

// The receipt comes with the mail.
void sendReceipt(const ShoppingGoods& goods) {
    // Payment 0 means gold. No receipt is sent for other payments, for free goods, or for goods
    // that aren't props, whose names could not be looked up in the bag's terms below.
    if (goods.payment != 0 || goods.price == 0 || goods.type != _AwardTypeProp) return;
    const std::string name = bagDesk().gamePropertyWithID(goods.id).name;
    PackSend::singleton()->sendSystemMessage(
        _PlatformGame, 0, StringWithFormat(BWLocalizedString("STRING_8068"), goods.price, name, 1));
}

// --- What an exchange takes ---

bool endsList(const _GameAward& item) { return item.type == _AwardTypeNone && item.number == 0; }

// -1 for what nobody can hand over.
int64_t held(const _GameAward& item) {
    // The -1 makes such an item short whatever the number: even 0 of it leaves 1 lacking in
    // tryExchangeItem, so the exchange is refused.
    switch (item.type) {
    case _AwardTypeProp: return player().getPackage().countOfPropertyWithID(item.subID);
    case _AwardTypeCoin: return player().getMoney();
    case _AwardTypeGold: return GameModel::singleton()->getGold();
    case _AwardTypeReputation: return player().getPrestige();
    case _AwardTypeTreasure: return treasureDesk().GetNumOfMyTreasureWithID(item.subID);
    default: return -1;
    }
}

// Call it after tryExchangeItem has accepted, as it doesn't check what the player has. The last
// case is for treasures; types that held can't count have been refused by then.
void take(const _GameAward& item) {
    switch (item.type) {
    case _AwardTypeProp: player().getPackage().removeWithAlignMaterialProp(item.subID, item.number); break;
    case _AwardTypeCoin: player().addCoins(-item.number); break;
    case _AwardTypeGold: GameModel::singleton()->ChangeGold(_Sub, uint32_t(item.number)); break;
    case _AwardTypeReputation: player().costPrestige(item.number); break;
    default: TreasureMgr::singleton()->delTreasureWithID(item.subID, item.number);
    }
}

} // namespace

// --- The shop ---

bool ShopCommands::isStoreOpen() const {
    return FunctionMgr::singleton()->isOpen(Function::Shopping) && !challengeDesk().isInChallenge();
}

bool ShopCommands::isNeedDownloadShopGoods() const { return mall().isNeedDownload(); }
void ShopCommands::downloadShopGoods() { mall().downloadGoods(); }
int32_t ShopCommands::numOfpapersInShoppingMall() const { return mall().numOfpapers(); }
int32_t ShopCommands::numOfTrainingsInShoppingMall() const { return mall().numOfTrainings(); }
int32_t ShopCommands::numOfskillsAndGoodsInShoppingMall() const { return mall().numOfskillsAndGoods(); }

_GameShopGoods ShopCommands::getGameGoodsPropInShelfAtIndex(int32_t shownShelf, int32_t index) const {
    // Shelves are shown with numbers one higher than their class. Blueprints have a view of their
    // own in ShipCommands, so any shelf but these two gives an empty answer.
    const EShopClass shelf = EShopClass(shownShelf - 1);
    if (shelf != _ShopTrainings && shelf != _ShopSkillsAndGoods) return {};
    const ShoppingGoods* goods = mall().PropertyAtIndexWithType(shelf, index);
    if (!goods) return {};
    _GameShopGoods view{
        .id = goods->id,
        .kind = goods->type,
        .name = goods->name,
        .icon = awardDesk().iconFileNameWithAward(goods->type, goods->id),
        .description = goods->description,
        .price = goods->price,
        .count = goods->count,
    };
    // Goods of this type bring their own name and text, and keep the icon found above. The others
    // are looked up as props: the prop's icon replaces it, while name and description only fill in
    // where the shop left them empty.
    if (goods->type == _AwardTypeGoods) return view;
    const _GameProp prop = bagDesk().gamePropertyWithID(goods->id);
    view.icon = prop.icon;
    if (view.name.empty()) view.name = prop.name;
    if (view.description.empty()) view.description = prop.description;
    return view;
}

int32_t ShopCommands::buyInShoppingMallWithTypeAtIndex(EShopClass shelf, int32_t index) {
    // Copied before buying, because the steps after it need type, id and price, and the shelf may
    // no longer show the same thing at this index.
    const ShoppingGoods goods = copyOf(mall().PropertyAtIndexWithType(shelf, index));
    const int32_t refusal = mall().buy(shelf, index);
    if (refusal != shopAnswers::bought) return refusal;
    notify(ListenerKind::Player);
    ScriptMgr::singleton()->onPurchase(goods.type, goods.id);
    sendReceipt(goods);
    const int32_t price = int32_t(goods.price);
    const bool forGold = goods.payment == 0;
    // The price goes into one of two columns: 50 in gold is recorded as 50 and 0, 50 in the other
    // payment as 0 and 50.
    TrackMgr::singleton()->addConsumeRecord(goods.type, int32_t(goods.id), forGold ? price : 0,
                                            forGold ? 0 : price);
    return 0;
}

// --- The hot sale ---

bool ShopCommands::HotSaleInited() const { return !sale().needDownloadGoods(); }
void ShopCommands::requestHotSaleData() { sale().downloadGoodsForSale(); }

std::vector<SaleItem> ShopCommands::GetDataFromHotSale() const {
    std::vector<SaleItem> offers;
    for (int32_t i = 0; i < sale().numOfGoods(); ++i) offers.push_back(*sale().getGoodsAtIndex(i));
    return offers;
}

SaleItem ShopCommands::getHotSaleDataWithID(uint32_t id) const { return copyOf(sale().getGoodsWithID(id)); }

int32_t ShopCommands::tryBuyHotSale(uint32_t id) const {
    const SaleItem* offer = sale().getGoodsWithID(id);
    if (!offer) return offerAnswers::noOffer;
    // Gold is checked before the bag, so a player who lacks both hears of the payment. With 80
    // gold he is refused an offer of 100; with exactly 100 he passes.
    if (GameModel::singleton()->getGold() < offer->gold) return offerAnswers::paymentShort;
    // The items are judged together, since they are handed over together.
    return player().getPackage().canHoldGameAward(offer->items) ? offerAnswers::accepted : offerAnswers::bagFull;
}

int32_t ShopCommands::buyHotSale(uint32_t id) {
    const int32_t refusal = tryBuyHotSale(id);
    if (refusal != offerAnswers::accepted) return refusal;
    // A copy, so that the price and the items are the same from here to the record, whatever
    // happens to the list of offers.
    const SaleItem offer = getHotSaleDataWithID(id);
    GameModel::singleton()->ChangeGold(_Sub, uint32_t(offer.gold));
    for (const _GameAward& award : offer.items) awardDesk().gainAward(award);
    notify({ListenerKind::Player, ListenerKind::Package});
    TrackMgr::singleton()->addRawConsumeRecord("hot sale", int32_t(id), int32_t(offer.gold), 0, 0, 0);
    return offerAnswers::accepted;
}

// --- One thing for others ---

bool ShopCommands::isExchangeInited() const { return !exchange().needDownloadItems(); }
void ShopCommands::requestExchangeData() { exchange().downloadItems(); }
int32_t ShopCommands::numOfExchanges() const { return exchange().numOfItems(); }
ExchangeItem ShopCommands::getExchangeAtIndex(int32_t index) const {
    return copyOf(exchange().getItemAtIndex(index));
}

int32_t ShopCommands::tryExchangeItem(uint32_t id) const {
    // For callers who need just the answer; the list of what is lacking is thrown away.
    ExchangeItem missing;
    return tryExchangeItem(id, missing);
}

int32_t ShopCommands::tryExchangeItem(uint32_t id, ExchangeItem& missing) const {
    missing = copyOf(exchange().getItemWithID(id));
    if (missing.id == 0) return offerAnswers::noOffer;
    // An item without type and number ends the list, and it goes together with whatever follows
    // it. If there is none, nothing is erased.
    missing.items.erase(std::ranges::find_if(missing.items, endsList), missing.items.end());

    // The loop overwrites the numbers in missing, yet later rounds must add up the numbers first
    // asked for, so these are kept apart.
    const std::vector<_GameAward> wanted = missing.items;
    bool isShort = false;
    for (size_t i = 0; i < wanted.size(); ++i) {
        // One thing may be asked for twice.
        int64_t lacking = -held(wanted[i]);
        // Adds up what is asked of the same thing up to this row. With 2 in the bag and 3 asked
        // twice, the first row lacks 3 - 2 = 1, the second 6 - 2 = 4.
        for (size_t j = 0; j <= i; ++j) {
            if (wanted[j].type == wanted[i].type && wanted[j].subID == wanted[i].subID) lacking += wanted[j].number;
        }
        isShort |= lacking > 0;
        // No row lacks more than it asks: the 4 of that example becomes 3, and with the 1 above it
        // makes the 4 that are missing in all. A number of 0 or less means that the row is
        // covered.
        missing.items[i].number = std::min<int64_t>(lacking, wanted[i].number);
    }
    // A full bag is reported ahead of a short payment, but missing is filled in either way. Room
    // is measured with the payment still in the bag, so places it would free don't count.
    if (!player().getPackage().canHoldGameAward({missing.award})) return offerAnswers::bagFull;
    return isShort ? offerAnswers::paymentShort : offerAnswers::accepted;
}

int32_t ShopCommands::exchangeItem(uint32_t id) {
    const int32_t refusal = tryExchangeItem(id);
    if (refusal != offerAnswers::accepted) return refusal;
    const ExchangeItem offer = copyOf(exchange().getItemWithID(id));
    // These sums serve the record alone; the payment itself is made by take, item by item.
    int32_t gold = 0, reputation = 0, coins = 0, medals = 0;
    for (const _GameAward& item : offer.items) {
        // This copy comes straight from the offer and still has its end mark, unlike the list that
        // tryExchangeItem has shortened.
        if (endsList(item)) break;
        take(item);
        const int32_t number = int32_t(item.number);
        if (item.type == _AwardTypeGold) gold += number;
        if (item.type == _AwardTypeReputation) reputation += number;
        if (item.type == _AwardTypeCoin) coins += number;
        // Medals are an ordinary prop in the bag, known by this id; other props that are handed
        // over don't appear in the record.
        if (item.type == _AwardTypeProp && item.subID == MohoMgr::key) medals += number;
    }
    awardDesk().gainAward(offer.award);
    notify({ListenerKind::Player, ListenerKind::Package});
    TrackMgr::singleton()->addRawConsumeRecord("exchange", int32_t(id), gold, reputation, coins, medals);
    return offerAnswers::accepted;
}

// --- The player's VIP level ---

bool ShopCommands::isVipOpen() const { return vip().isVipOpen(); }
int32_t ShopCommands::getPlayerVipLevel() const { return vip().getPlayerVipLevel(); }
VipLevelData ShopCommands::getPlayerVipData(int32_t level) const { return vip().getPlayerVipData(level); }
int32_t ShopCommands::getVipQualification() { return vip().getVipQualification(); }

int32_t ShopCommands::numOfRenovateEnlistGold() const {
    // The discount is the share still to be paid, not the share taken off. Fractions are dropped
    // in the player's favour: a price of 25 at 0.5 would be 12.
    return int32_t(float(AdjutantMgr::refreshGold) * getRefreshAdjutantDiscount());
}

int32_t ShopCommands::numOfRenovateEnlistMedals() const {
    return int32_t(float(AdjutantMgr::refreshMedals) * getRefreshAdjutantDiscount());
}

float ShopCommands::getTradeScale() const { return vip().getTradeScale(); }
float ShopCommands::getStoreDiscount() const { return vip().getStoreDiscount(); }
float ShopCommands::getShipMakeDiscount() const { return vip().getShipMakeDiscount(); }
float ShopCommands::getRefreshAdjutantDiscount() const { return vip().getRefreshAdjutantDiscount(); }
float ShopCommands::getRemakeAdjutatDiscount() const { return vip().getRemakeAdjutatDiscount(); }
float ShopCommands::getExpSacle() const { return vip().getExpSacle(); }

// --- Buffs ---

std::vector<int32_t> ShopCommands::getBuffIds() const { return BuffSkillMgr::singleton()->getBuffIds(); }

_GameBuff ShopCommands::gameBuffById(int32_t id) const {
    // Effect, rest and status are read at this moment and don't follow the buff afterwards, so ask
    // again to show them anew. An unknown id gives an empty view.
    const BuffSkill* buff = BuffSkillMgr::singleton()->lookUpBuffById(id);
    if (!buff) return {};
    return {
        .id = buff->id,
        .name = buff->title,
        .description = buff->description,
        .payment = buff->payment,
        .price = buff->price,
        .isInEffect = buff->getIsEffect(),
        .term = buff->term,
        .rest = buff->getStatusValue(),
        .status = buff->getStatusSting(),
    };
}

int32_t ShopCommands::buyBuffSkill(int32_t id) {
    const int32_t refusal = BuffSkillMgr::singleton()->buyBuffSkill(id);
    // The manager has taken the payment by now, so the player's figures are told anew; after a
    // refusal there is nothing to tell.
    if (refusal == buffAnswers::bought) notify(ListenerKind::Player);
    return refusal;
}
