/*
 * Shows the blueprints on sale page by page, with the finished ship's attributes and the materials
 * she needs, and sells the chosen one after a question.
 */
#include "ui/ships/BuyPaperLayer.h"

#include "controller/BagCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "model/Property.h"
#include "ui/toolkit/MessageBox.h"

BuyPaperLayer::BuyPaperLayer() {
    name = placeText(this, "", {270, 494}, fonts::normal, inks::brown, Align::Center, 330);
    price = placeNode(this, engine::make<CoinBar>(CoinBar::Small, 150), {194, 318});
    placeNode(this, materials, {134, 128});
    placePages({100, 350, 340, 130}, {100, 414}, {436, 414});
}

int32_t BuyPaperLayer::count() const { return shipDesk().numOfPaperOnSale(); }

void BuyPaperLayer::placeOn(engine::Layer* page, int32_t index) const {
    // Picture and name come from the bag's list, ship and price from the ship desk's. One index
    // serves both, so the two lists must keep the same order.
    placePicture(page, bagDesk().gamePropertyWithTypeOnSaleAtIndex(_PropertyPaper, index).icon, {170, 65})
        ->setScale(1.4f);
}

Offers::Offer BuyPaperLayer::showOffer(int32_t index) {
    const _GameBoat ship = shipDesk().gamePaperOnSaleAtIndex(index);
    attributes->updateShipAttribute(ship);
    materials->updateShipStuff(ship);
    return {bagDesk().gamePropertyWithTypeOnSaleAtIndex(_PropertyPaper, index).name, ship.price};
}

void BuyPaperLayer::ask(int32_t index) {
    const int64_t cost = shipDesk().gamePaperOnSaleAtIndex(index).price;
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_2304"), FormatNumber(cost)),
                                  {this, &BuyPaperLayer::onConfirmBuy});
}

void BuyPaperLayer::onConfirmBuy() {
    // The page is asked for again on confirming, so what is bought is whatever chosen() says at
    // that moment.
    const int32_t result = shipDesk().buyPaperAtIndex(chosen());
    // Only a lack of coins or of room is reported here; a purchase that succeeds brings no
    // message.
    if (result == yardAnswers::coinsShort) MessageBox::showOK(BWLocalizedString("STRING_2305"));
    if (result == yardAnswers::noRoom) MessageBox::showOK(BWLocalizedString("STRING_2306"));
}
