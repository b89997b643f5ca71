/*
 * Shows one port on a card and acts on the player's choice there. The constructor builds the fixed
 * parts and leaves name, description and goods blank, so updateCityByID must fill them before the
 * card is of use. That method also keeps the city's id, which onGoClick later needs to decide
 * between sailing to the port and entering it. Closing the card and pressing the button both hide
 * it and call sailOn.
 */
#include "ui/sea/ArriveLayer.h"

#include "controller/CityCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/FunctionMgr.h"
#include "platform/engine/Value.h"
#include "ui/sea/Sailing.h"

namespace {

constexpr float cardHeight = 400, innerWidth = 430;
// The goods stand left of the button.
constexpr engine::Point goodsMiddle{390, 252}, toSail{626, 232};
constexpr float goodsStep = 140;

} // namespace

ArriveLayer::ArriveLayer() : Popup(cardHeight) {
    placeButton(menu, "go-button.png", toSail, {this, &ArriveLayer::onGoClick}, BWLocalizedString("STRING_5302"));
    placeText(this, BWLocalizedString("STRING_4009"), {480, 480}, fonts::large, inks::green, Align::Center, 380);
    name = placeText(this, "", {480, 440}, fonts::large, inks::bronze, Align::Center, innerWidth);
    description = placeRichText(this, "", {480, 392}, innerWidth, fonts::small, inks::brown, Align::Center);
    placeText(this, BWLocalizedString("STRING_4032"), {goodsMiddle.x, 335}, fonts::normal, inks::red, Align::Center,
              260);
    noFashion = placeText(this, BWLocalizedString("STRING_4033"), goodsMiddle, fonts::normal, inks::brown,
                          Align::Center, 260);
    for (Goods& thing : goods) {
        thing.slot = placeNode(this, engine::make<ItemSlot>(), goodsMiddle);
        thing.days = placeText(thing.slot.get(), "", {0, -90}, fonts::small, inks::bronze, Align::Center, 136);
    }
}

void ArriveLayer::updateCityByID(uint32_t cityID) {
    city = cityID;
    const _GameCity port = cityDesk().gameCityByID(cityID);
    name->setText(port.name);
    description->setText(port.description);
    size_t count = 0;
    for (const auto& hot : port.hotGoods) {
        if (hot.id == 0) continue;
        // Entries with id 0 are gaps. Counting only the others packs them to the front, so slots 0
        // to count - 1 are the filled ones and the rest get hidden below.
        const Goods& thing = goods[count++];
        thing.slot->setIcon(StringWithFormat("goods-icon-%u.png", hot.id));
        thing.slot->setLine(BWLocalizedString(StringWithFormat("GOODS_NAME_%u", hot.id)));
        thing.days->setText(StringWithFormat(BWLocalizedString("STRING_4027"), hot.restDays));
    }
    noFashion->setVisible(count == 0);
    for (size_t i = 0; i < goods.size(); ++i) {
        goods[i].slot->setVisible(i < count);
        // Two goods stand half a step to either side of the middle: 390 - 70 = 320 and 390 + 70 =
        // 460. A single one stays at 390. The place is set anew each time, since the card is used
        // again for other ports.
        const float aside = count == 2 ? goodsStep * (float(i) - 0.5f) : 0;
        goods[i].slot->setPositionInPixels(goodsMiddle + engine::Point{aside, 0});
    }
}

void ArriveLayer::onClose() {
    hide();
    sailOn();
}

void ArriveLayer::onGoClick() {
    hideWithStyle(_HideStyleNone);
    sailOn();
    // The card is already gone and sailOn has run by now, so in any other state the press does no
    // more than close it.
    if (playerDesk().getGameState() != 1) return;
    // Away from the port the press sets a course for it and ends here. Only a ship already in port
    // gets to the entry below, and then only if that function is open.
    if (!cityDesk().isInCityPort(city, playerDesk().gamePlayer().position))
        return seaDesk().myPlayerAutoSail(cityDesk().gameCityByID(city).port);
    if (FunctionMgr::singleton()->isOpen(Function::EnterCity))
        BWPostMessage(messageArriveAtCity, StringObjectWithFormat("%u", city));
}
