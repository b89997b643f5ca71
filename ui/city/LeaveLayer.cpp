/*
 * Shows how full the fleet is and buys what it lacks before it sets sail. The buttons for sailors,
 * food and hull call the port's commands, and report turns the answer into a floating message; the
 * bars move only through updateFromFleet. The fourth button asks canLeave, warns of a badly
 * damaged ship and ends in putToSea, which hides the layer and posts messageSetSailFromCity.
 */
#include "ui/city/LeaveLayer.h"

#include "controller/CityCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/Player.h"
#include "platform/engine/Action.h"
#include "ui/city/PortWords.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/TRMessageBox.h"

using namespace engine::actions;

namespace {

// One of his ships wouldn't survive the next broadside.
bool hasWreck() {
    for (int32_t i = 0; i < shipDesk().numOfShipInFleet(); ++i) {
        const _GameShip ship = shipDesk().gameShipInFleetAtIndex(i);
        // Multiplying avoids a division: less than a fifth of full strength counts. With 100 in
        // full, 19 gives 95 and is a wreck, 20 gives 100 and is not.
        if (ship.curDurable * 5 < ship.attributes.durable) return true;
    }
    return false;
}

} // namespace

LeaveLayer::LeaveLayer(const engine::Callback& onClose) {
    setTouchPriority(dialogPriority);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ListenerKind::Fleet});

    const auto frame = DialogBackground::dialogWithHeight(400);
    frame->setPositionInPixels({276, 140});
    addChild(frame);
    placeText(this, BWLocalizedString("STRING_7001"), {536, 400}, fonts::normal, inks::brown, Align::Center, 440);
    menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    sailors = placeField("enlist-seaman-icon.png", "STRING_7002", 364, &LeaveLayer::onEnlistManClick, true);
    food = placeField("buy-supply-icon.png", "STRING_7003", 479, &LeaveLayer::onBuySupplyClick, true);
    hull = placeField("fix-ship-icon.png", "STRING_7004", 594, &LeaveLayer::onFixShipClick, true);
    sea = placeField("out-sea-icon.png", "STRING_7005", 709, &LeaveLayer::onOutSeaClick, false);
    placeButton(menu, "close.png", {780, 505}, onClose);
}

LeaveLayer::Supply LeaveLayer::placeField(const char* picture, const char* caption, float x,
                                          void (LeaveLayer::*onPress)(), bool withBar) {
    Supply supply;
    supply.button = placeButton(menu, "out-icon-bg.png", {x, 270}, {this, onPress});
    engine::Node* field = supply.button.get();
    const engine::Size size = supply.button->contentSizeInPixels();
    const auto icon = placePicture(field, picture, {size.width / 2, 0.62f * size.height}, 1);
    placeText(field, BWLocalizedString(caption), {size.width / 2, 0.15f * size.height}, fonts::small, inks::brown,
              Align::Center, size.width - 12, 1);
    // The way to sea has nothing to fill. Its icon sways instead, and bar stays unset, so fill
    // must not be called for it.
    if (!withBar) {
        icon->run(forever(sequence({rotateTo(1.5f, 10), rotateTo(1.5f, -10)})));
        return supply;
    }
    const auto back = placePicture(field, "progress-bar-bg.png", {size.width / 2, 0.32f * size.height}, 1);
    const engine::Size room = back->contentSizeInPixels();
    supply.bar = placePicture(back.get(), "progress-bar.png", {2, room.height / 2}, 1);
    // Held by its left edge, so that scaling stretches it to the right. It starts at nothing and
    // fill lets it grow.
    supply.bar->setAnchor(Align::Left);
    supply.bar->setScale(0, 1);
    return supply;
}

void LeaveLayer::fill(const Supply& supply, int64_t has, int64_t room) {
    // A limit of zero gives an empty bar instead of a division by zero, and more than the limit
    // still ends at full length: 30 of 120 gives 0.25, 150 of 120 gives 1.
    const float share = room > 0 ? std::min(1.0f, float(has) / float(room)) : 0;
    // A bar still moving from the last update would pull against the new one.
    supply.bar->stopActions();
    supply.bar->run(ease(engine::Ease::ExponentialOut, scaleTo(0.5f, share, 1)));
}

void LeaveLayer::updateFromFleet(const _GameFleet& fleet) {
    fill(sailors, fleet.sailor, fleet.sailorMax);
    fill(food, fleet.supply, fleet.supplyMax);
    fill(hull, fleet.durable, fleet.durableMax);
}

void LeaveLayer::updateAdjutantSp() {
    // The one before goes first, or two officers would stand on the same spot.
    if (officer) officer->removeFromParent();
    officer = AdjutantSprite::spriteOfFleet();
    // A game may bring officers whose pictures this one lacks.
    if (officer) placeNode(this, officer, {150, 320}, -1);
}

bool LeaveLayer::setHighlight(std::string_view key) {
    // The hull has no key here, so the guide can't point at it and onFixShipClick has no highlight
    // to clear.
    const struct {
        std::string_view key;
        const Supply& supply;
    } fields[] = {{"buysailor", sailors}, {"buysupply", food}, {"gosail", sea}};
    for (const auto& field : fields) {
        if (field.key != key) continue;
        BWSetSpriteHighlight(field.supply.button->sprite(), true);
        return true;
    }
    return false;
}

// --- What coins can do ---

// The key of its words takes the number of what happened.
void LeaveLayer::report(const PortPurchaseStatus& purchase, const char* words, int32_t firstRefusal) {
    std::string paid = FormatNumber(purchase.paid);
    if (purchase.saved > 0) paid += "<color=0,150,50>(-" + FormatNumber(purchase.saved) + ")<color=default>";
    const auto say = [&](int32_t number) { return BWLocalizedString(StringWithFormat(words, number)); };
    switch (purchase.status) {
    case PortPurchaseStatus::full: return FloatMessage::showContent(StringWithFormat(say(1), paid));
    case PortPurchaseStatus::coinsRanOut:
        return FloatMessage::showContent(
            StringWithFormat(say(2), paid, FormatNumber(purchase.units), FormatNumber(purchase.shortfall)));
    case PortPurchaseStatus::nothingToFill:
        return FloatMessage::showContent(BWLocalizedString("OUT_SEA_DESC_0401"));
    default:
        // Refusals are numbered in the order of their statuses, from coinsShort on. With
        // firstRefusal 3, coinsShort picks text 3 and the status one higher text 4; for the hull,
        // whose refusals begin at 4, they are 4 and 5.
        return FloatMessage::showContent(
            StringWithFormat(say(purchase.status - PortPurchaseStatus::coinsShort + firstRefusal), townHallName()));
    }
}

void LeaveLayer::onEnlistManClick() {
    report(cityDesk().gameAddSailor(), "OUT_SEA_DESC_020%d", 3);
    BWSetSpriteHighlight(sailors.button->sprite(), false);
}

void LeaveLayer::onBuySupplyClick() {
    report(cityDesk().gameAddSupply(), "OUT_SEA_DESC_030%d", 3);
    BWSetSpriteHighlight(food.button->sprite(), false);
}

void LeaveLayer::onFixShipClick() { report(cityDesk().gameAddDurable(), "OUT_SEA_DESC_010%d", 4); }

void LeaveLayer::onOutSeaClick() {
    if (!cityDesk().canLeave()) {
        // The officer stands here already.
        TRMessageBox::showOKWithNpc(BWLocalizedString("OUT_SEA_DESC_0405"), "");
        return;
    }
    // Without a wreck he sails at once; otherwise only confirming leads to putToSea.
    if (!hasWreck()) return putToSea();
    TRMessageBox::showConfirmCancelWithNpc(BWLocalizedString("OUT_SEA_DESC_0411"), "",
                                           {this, &LeaveLayer::putToSea});
}

void LeaveLayer::putToSea() {
    hideWithStyle(_HideStyleNone);
    BWSetSpriteHighlight(sea.button->sprite(), false);
    BWPostMessage(messageSetSailFromCity);
}
