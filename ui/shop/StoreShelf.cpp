/*
 * The card shelves of the store and the purchase question that the blueprint page shares with
 * them. One class serves both shelves: the shelf value given to the constructor decides the price
 * icon, the count, the goods and the wording of the question. A touch on a card leads through ask
 * to askToBuyInStore, the shop desk does the buying, and its answer is either looked up in the
 * refusals or followed by a message.
 */
#include "ui/shop/StoreShelf.h"

#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "model/Award.h"
#include "online/ShoppingMall.h"
#include "ui/frame/Purchase.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

// The keys are the shop desk's own answers. An answer that is added there needs its line here to
// be explained to the player.
constexpr Refusal refusals[] = {{shopAnswers::goldShort, "STRING_02008", Refusal::GoldShort},
                                {shopAnswers::noRoom, "STRING_02009"},
                                {shopAnswers::reputationShort, "STRING_02010"},
                                {shopAnswers::holdFull, "STRING_02012"}};

// The controller counts the shown shelves from 1.
_GameShopGoods offerOn(EShopClass shelf, int32_t index) {
    return shopDesk().getGameGoodsPropInShelfAtIndex(shelf + 1, index);
}

void tellWhatCame(const _GameShopGoods& goods) {
    // Cargo is told with its amount even when it is one. Other goods are named alone when single:
    // one book gives STRING_02007, five give STRING_02017 with the 5.
    const bool isCargo = goods.kind == _AwardTypeGoods;
    if (!isCargo && goods.count == 1)
        return FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_02007"), goods.name));
    FloatMessage::showContent(
        StringWithFormat(BWLocalizedString(isCargo ? "STRING_02011" : "STRING_02017"), goods.name, goods.count));
}

} // namespace

void askToBuyInStore(engine::Object* tab, EShopClass shelf, int32_t index, int64_t price, const std::string& name,
                     const std::function<void()>& onBought) {
    // Skills and goods cost reputation, the other shelves gold, and the question has to name the
    // right one.
    const char* question = shelf == _ShopSkillsAndGoods ? "STRING_02006" : "STRING_02005";
    askToBuy(tab, {.question = StringWithFormat(BWLocalizedString(question), FormatNumber(price), name) +
                               vipPriceLine(shopDesk().getStoreDiscount()),
                   .command = [=] { return shopDesk().buyInShoppingMallWithTypeAtIndex(shelf, index); },
                   .refusals = refusals,
                   .onBought = onBought});
}

StoreShelf::StoreShelf(EShopClass shelf)
    : OfferCards(shelf == _ShopSkillsAndGoods ? "reputation-icon-small.png" : "gold-icon-small.png", {292, 62}),
      shelf(shelf) {
    // The cards are placed here and not by the base constructor: the overrides of this class can't
    // be reached until the base is built, and they read shelf.
    placeCards();
}

StoreBuyBookLayer::StoreBuyBookLayer() : StoreShelf(_ShopTrainings) {}
StoreBuyComponentLayer::StoreBuyComponentLayer() : StoreShelf(_ShopSkillsAndGoods) {}

int32_t StoreShelf::count() const {
    // Anything but trainings is counted as skills and goods, so a third kind of shelf would need
    // its own branch.
    return shelf == _ShopTrainings ? shopDesk().numOfTrainingsInShoppingMall()
                                   : shopDesk().numOfskillsAndGoodsInShoppingMall();
}

OfferCards::Card StoreShelf::cardOf(int32_t index) const {
    const _GameShopGoods goods = offerOn(shelf, index);
    return {goods.icon, goods.name, goods.price};
}

void StoreShelf::fill(engine::Node* card, int32_t index) const {
    constexpr float size = 0.72f, width = 172;
    // The text is wrapped before it is shrunk: 172 / 0.72 is about 239 wide, and scaled by 0.72 it
    // fills the 172 meant for it.
    placeRichText(card, offerOn(shelf, index).description, {154, 122}, width / size, fonts::small, inks::dark,
                  Align::UpperLeft, 1)
        ->setScale(size);
}

void StoreShelf::ask(int32_t index) {
    const _GameShopGoods goods = offerOn(shelf, index);
    // The goods are copied, so the message tells what was asked for even if the shelf has changed
    // meanwhile.
    askToBuyInStore(this, shelf, index, goods.price, goods.name, [goods] { tellWhatCame(goods); });
}
