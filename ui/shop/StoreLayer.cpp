/*
 * The store window: a purse, four tabs and the pages behind them. If the goods must still be
 * fetched, they are ordered once the window is shown, and the first three tabs stay without a page
 * until a reply brings some. The chest's page doesn't wait for them, as it orders its own
 * contents. Leaving drops an order that is still out.
 */
#include "ui/shop/StoreLayer.h"

#include "controller/BagCommands.h"
#include "controller/BoxCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/Value.h"
#include "ui/frame/Purse.h"
#include "ui/shop/StoreBuyPaperLayer.h"
#include "ui/shop/StoreShelf.h"
#include "ui/shop/TreasureBoxLayer.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

// The place of TreasureBoxLayer among the pages and of STRING_02004 among the captions. Pages and
// captions share one order, so moving a tab means changing both lists and this number.
constexpr int chestTab = 3;

} // namespace

StoreLayer::StoreLayer(const engine::Callback& onClose)
    : pages(this,
            {[] { return engine::make<StoreBuyPaperLayer>(); }, [] { return engine::make<StoreBuyBookLayer>(); },
             [] { return engine::make<StoreBuyComponentLayer>(); },
             [] { return engine::make<TreasureBoxLayer>(); }}),
      stocked(!shopDesk().isNeedDownloadShopGoods()) {
    setTouchPriority(-198);
    setTargetShowHideStyle(this, _ShowStyleSwingDown, _HideStyleNone);
    hear({ObserverKind::ShoppingMall});
    addChild(WindowBackground::window());
    placePicture(this, "bunting.png", {480, 526});
    const auto sign = placePicture(this, "store-button.png", {92, 62});
    sign->setScale(0.5f);
    placeText(this, BWLocalizedString("STRING_02000"), {124, 62}, fonts::normal, inks::brown, Align::Left, 110);
    addChild(engine::make<Purse>(Purse::Places{.gold = {536, 46}, .reputation = {352, 46}, .button = {790, 62}}),
             1);
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 5);
    std::vector<std::string> captions;
    for (const char* key : {"STRING_02001", "STRING_02002", "STRING_02003", "STRING_02004"})
        captions.push_back(BWLocalizedString(key));
    tabs =
        placeTabs(menu, "ship-table-button.png", {180, 570}, {190, 0}, {this, &StoreLayer::onPageClick}, captions);
    placeButton(menu, "close.png", {908, 586}, onClose);
    tabs->choose(0);
}

void StoreLayer::readPicturesAhead() {
    std::vector<std::string> pictures{"gui-shipyard-1.png", "gui-shipyard-2.png", "gui-shop.png", "bunting.png",
                                      "treasure-box-bg.png"};
    // The chest's pictures depend on what it may hold. Awards with a propID of 0 name no property
    // and add no icon.
    for (const std::vector<_Award>& slot : boxDesk().mayGetFromBox())
        for (const _Award& award : slot)
            if (award.propID != 0) pictures.push_back(bagDesk().gamePropertyWithID(award.propID).icon);
    engine::PictureReader::begin(pictures);
}

void StoreLayer::onPageClick(int tab) {
    // Before the goods are there, tab 2 hides the pages while tab 3 shows the chest.
    if (stocked || tab == chestTab) pages.show(size_t(tab));
    else pages.hide();
}

void StoreLayer::onShown() {
    if (!stocked) goods.order([] { shopDesk().downloadShopGoods(); });
}

void StoreLayer::eventRespondShopGoods(const engine::Value& reply) {
    // The order is settled before the reply is read. A count below 1 leaves the store unstocked
    // and its first three tabs empty.
    if (!goods.arrive() || reply["count"].toInt() < 1) return;
    stocked = true;
    // The tab chosen while waiting was left without a page. Going through the click again brings
    // it up without another touch.
    onPageClick(tabs->chosen());
}

void StoreLayer::onExit() {
    // If the store is shown again while still unstocked, onShown places a new order.
    goods.forget();
    Listening::onExit();
}
