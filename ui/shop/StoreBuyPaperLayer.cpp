/*
 * Offers the ship blueprints of the shopping mall for gold, one to a page. Its overrides give the
 * base class the count, the picture, the name and price, and the purchase. Each of them fetches
 * the ship by its index again, so an index has to mean the same blueprint from showing to buying.
 */
#include "ui/shop/StoreBuyPaperLayer.h"

#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "online/ShoppingMall.h"
#include "ui/shop/StoreShelf.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/GoldBar.h"

StoreBuyPaperLayer::StoreBuyPaperLayer() : Offers(&_GamePlayer::gold) {
    name = placeText(this, "", {270, 490}, fonts::normal, inks::brown, Align::Center, 330);
    price = placeNode(this, engine::make<GoldBar>(GoldBar::Small, 150), {194, 318});
    placeNode(this, materials, {134, 128});
    placePages({100, 350, 340, 130}, {100, 414}, {436, 414});
}

int32_t StoreBuyPaperLayer::count() const { return shopDesk().numOfpapersInShoppingMall(); }

void StoreBuyPaperLayer::placeOn(engine::Layer* page, int32_t index) const {
    placePicture(page, shipDesk().getShipPaperInShoppingMallAtIndex(index).paperIcon, {170, 65})->setScale(1.4f);
}

Offers::Offer StoreBuyPaperLayer::showOffer(int32_t index) {
    const _GameBoat ship = shipDesk().getShipPaperInShoppingMallAtIndex(index);
    // Both panels are filled here along with the offer returned, so that they describe the same
    // ship.
    attributes->updateShipAttribute(ship);
    materials->updateShipStuff(ship);
    return {ship.name, ship.price};
}

void StoreBuyPaperLayer::ask(int32_t index) {
    const _GameBoat ship = shipDesk().getShipPaperInShoppingMallAtIndex(index);
    // The name is copied into the callback, because the local ship is gone by the time the
    // purchase is through. The page is then shown anew.
    askToBuyInStore(this, _ShopPapers, index, ship.price, ship.name, [this, name = ship.name] {
        FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_02007"), name));
        showPage();
    });
}
