/*
 * Shows up to two sale offers, each as a large button with its first award, the old price and the
 * new one. On entering, the layer draws the goods if the desk has them; otherwise it orders them
 * and draws when eventHotSaleDataLoadFinish() is called. A press takes the offer's ID from the
 * button's tag, checks for a full bag and hands question, command and price to askToBuy().
 * Whatever is drawn hangs under content, so that it can be replaced as a whole.
 */
#include "ui/shop/HotSaleLayer.h"

#include <algorithm>

#include "controller/AwardCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Device.h"
#include "foundation/Global.h"
#include "online/SaleActivity.h"
#include "ui/frame/Purchase.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/MessageBox.h"

namespace {

constexpr size_t places = 2;
constexpr float firstPlace = 270, step = 420;

// Serves twice: for the check before the question, and for the answer to the purchase itself.
constexpr Refusal refusals[] = {{offerAnswers::paymentShort, "STRING_6014", Refusal::GoldShort},
                                {offerAnswers::bagFull, "STRING_2323"}};

// What has a heap of its own.
constexpr struct {
    _AwardType type;
    const char* heap;
} heaps[] = {{_AwardTypeCoin, "sale-coin-icon.png"}, {_AwardTypeReputation, "sale-rep-icon.png"}};

std::string pictureOf(const _GameAward& award) {
    // Searches the table by type. A type without an entry falls back to the common picture of the
    // award.
    const auto heap = std::ranges::find(heaps, award.type, [](const auto& each) { return each.type; });
    return heap == std::end(heaps) ? awardPicture(award) : heap->heap;
}

std::string nameOf(const _GameAward& award) {
    const std::string name = awardDesk().nameWithAward(award.type, award.subID);
    // A prop goes by its name alone; other awards get a star and their number behind it.
    return award.type == _AwardTypeProp ? name : name + "*" + FormatNumber(award.number);
}

// front() on an empty list is undefined, so an offer without items yields a default award instead.
_GameAward firstOf(const SaleItem& offer) { return offer.items.empty() ? _GameAward() : offer.items.front(); }

} // namespace

HotSaleLayer::HotSaleLayer() { hear({ObserverKind::HotSaleLoadDataFinish}); }

void HotSaleLayer::onEnter() {
    Listening::onEnter();
    if (shopDesk().HotSaleInited()) return LoodSaleGoods();
    // Without a network nothing is ordered. The next time the layer is entered, it tries again.
    if (!g_NetworkState) return (void)MessageBox::showOK(BWLocalizedString("STRING_209635"));
    offers.order([] { shopDesk().requestHotSaleData(); });
}

void HotSaleLayer::onExit() {
    // He may leave the page while an order is still under way.
    offers.forget();
    Listening::onExit();
}

void HotSaleLayer::eventHotSaleDataLoadFinish() {
    offers.arrive();
    LoodSaleGoods();
}

void HotSaleLayer::LoodSaleGoods() {
    // The goods can be drawn more than once, on entering and on arrival. The old layer goes first,
    // or the new one would lie on top of it.
    if (content) content->removeFromParent();
    addChild(content = engine::make<engine::Layer>());
    const std::vector<SaleItem> sale = shopDesk().GetDataFromHotSale();
    if (sale.empty()) {
        placeText(content.get(), BWLocalizedString("STRING_01068"), {480, 310}, fonts::normal, inks::brown,
                  Align::Center, 800);
        return;
    }
    placePicture(content.get(), "gui-activity-days.png", {478, 296});
    placeText(content.get(), BWLocalizedString("STRING_03006"), {480, 484}, fonts::raisedLarge, inks::cream);
    placeText(content.get(), BWLocalizedString("STRING_03007"), {480, 444}, fonts::normal, inks::dark);
    placeText(content.get(), BWLocalizedString("STRING_03008"), {480, 140}, fonts::normal, inks::dark);
    const auto menu = placeMenu(content.get());
    // Offers beyond the second are left out. The first stands at 270, the second at 270 + 420 =
    // 690.
    for (size_t i = 0; i < std::min(places, sale.size()); ++i)
        placeOffer(menu, sale[i], firstPlace + step * float(i));
}

void HotSaleLayer::placeOffer(const engine::Ref<engine::Menu>& menu, const SaleItem& offer, float x) {
    constexpr float y = 300;
    const auto field = placeButton(menu, "hotsale-xianshizhekou.png", {x, y}, {this, &HotSaleLayer::onTryBuy});
    field->setTag(offer.id);
    const _GameAward award = firstOf(offer);
    // From here on the parts are children of the button, so their places count from the button and
    // not from the window.
    placeText(field.get(), nameOf(award), {196, 170}, fonts::normal, inks::cream, Align::Center, 250, 1);
    placePicture(field.get(), "icon-bar.png", {80, 80}, 1);
    placePicture(field.get(), pictureOf(award), {80, 80}, 2);
    const struct {
        const char* caption;
        int64_t gold;
        float y;
    } prices[] = {{"STRING_01064_1", offer.originalGold, 108}, {"STRING_01064_2", offer.gold, 54}};
    // The address test below is true for the first entry only, which makes the old price cream and
    // the new one yellow. It needs price to be a reference, as a copy would have another address.
    for (const auto& price : prices) {
        placePicture(field.get(), "coin-bar.png", {240, price.y}, 1);
        placePicture(field.get(), "gold-icon.png", {166, price.y}, 2);
        placeText(field.get(), StringWithFormat("%s: %d", BWLocalizedString(price.caption), price.gold),
                  {194, price.y}, fonts::normal, &price == prices ? inks::cream : inks::yellow, Align::Left, 110,
                  2);
    }
}

void HotSaleLayer::onTryBuy(Button* pressed) {
    const auto id = uint32_t(pressed->tag());
    // Only a full bag ends the matter before the question. For any other answer he is asked, and
    // askToBuy() gets the price and the refusals.
    if (shopDesk().tryBuyHotSale(id) == offerAnswers::bagFull) return showRefusal(refusals, offerAnswers::bagFull);
    const SaleItem offer = shopDesk().getHotSaleDataWithID(id);
    askToBuy(this, {.question =
                        StringWithFormat(BWLocalizedString("STRING_02004-11"), offer.gold, nameOf(firstOf(offer))),
                    .command = [id] { return shopDesk().buyHotSale(id); },
                    .refusals = refusals,
                    .onBought =
                        [this, offer] {
                            // The button showed just the first item, but here each item of the
                            // offer gets its gain. The offer is held as a copy, apart from the
                            // sale data.
                            for (const _GameAward& award : offer.items) showGain(this, award);
                        },
                    .price = offer.gold});
}
