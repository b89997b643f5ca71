/*
 * Puts together a swap offer and sends it. The wanted treasure is fixed when the dialog is made;
 * the given one starts as 0 and comes in through SetSelectID, which the second dialog calls back,
 * and only then can the offer button be pressed. The press checks ownership, room and pairing in
 * turn, and the dialog closes only after the request has gone out.
 */
#include "ui/treasures/FirstSwapTreasureLayer.h"

#include <algorithm>

#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "model/Storage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/treasures/SecondSwapTreasureLayer.h"

namespace {

constexpr int dialogZ = 100;

} // namespace

FirstSwapTreasureLayer::FirstSwapTreasureLayer(uint32_t wanted) : Popup(360), wanted(wanted) {
    placeText(this, BWLocalizedString("STRING_2104"), {480, 450}, fonts::large, inks::brown, Align::Center, 300);
    slot =
        placeNiche(menu, {340, 330}, TreasureNiche::Bright, {this, &FirstSwapTreasureLayer::onSelectTreasureClick});
    slot->setCaption(BWLocalizedString("STRING_2108"));
    placePicture(this, "treasure-exchange-icon.png", {480, 330});
    placeNiche(menu, {620, 330})->show(wanted);
    offer =
        placeButton(menu, "common-button-bg-2.png", {480, 220},
                    {this, &FirstSwapTreasureLayer::onRequestAddNewTreasureSwap}, BWLocalizedString("STRING_2106"));
    offer->setEnabled(false);
}

void FirstSwapTreasureLayer::onSelectTreasureClick() {
    // The second dialog is a child of this one and removes itself once hidden, so each press makes
    // a new one. If nothing is confirmed there, the earlier choice stays.
    const auto choice =
        engine::make<SecondSwapTreasureLayer>(wanted, engine::Callback{this, &FirstSwapTreasureLayer::SetSelectID});
    addChild(choice, dialogZ);
    choice->show();
}

void FirstSwapTreasureLayer::SetSelectID(int treasureID) {
    given = uint32_t(treasureID);
    slot->setCaption("");
    slot->show(given);
    offer->setEnabled(true);
}

// His own open offers take up places just as stored treasures do. With one place left and one
// offer open, the sum equals Storage::places and there is no room.
bool FirstSwapTreasureLayer::hasRoomForSwap() const {
    constexpr int32_t own = -1;
    return treasureDesk().RequestGetStorageGoodsListsize(Storage::treasures) +
               treasureDesk().GetTreasureSwapRightListSize(own) <
           Storage::places;
}

// Whatever is refused, he may try again.
void FirstSwapTreasureLayer::onRequestAddNewTreasureSwap() {
    const auto refuse = [](const std::string& reason) { MessageBox::showOK(reason); };
    if (treasureDesk().GetNumOfMyTreasureWithID(given) < 1)
        return refuse(
            StringWithFormat(BWLocalizedString("STRING_21102"), treasureDesk().gameTreasureWithID(given).name));
    if (!hasRoomForSwap()) return refuse(BWLocalizedString("STRING_21096"));
    // Here the pairing is looked up from the given treasure, whereas the second dialog looked it
    // up from the wanted one.
    if (!std::ranges::count(treasureDesk().CheckTreasureSwapConditon(given), wanted))
        return refuse(BWLocalizedString("STRING_21103"));
    treasureDesk().RequestAddNewTreasureSwap(given, wanted);
    hide();
}
