/*
 * Shows one swap offer and carries out what its button stands for. The constructor makes the fixed
 * parts, and show() copies in an offer and its row, so that a cell can serve another row later.
 * Whether the offer is the player's own decides the heading, the caption and what a press does:
 * taking it back after a confirmation, or swapping at once.
 */
#include "ui/treasures/SwapBoardCell.h"

#include "controller/PlayerCommands.h"
#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "model/Storage.h"
#include "ui/toolkit/MessageBox.h"

namespace {

std::string withName(const char* text, uint32_t treasureID) {
    return StringWithFormat(BWLocalizedString(text), treasureDesk().gameTreasureWithID(treasureID).name);
}

} // namespace

// The comma expression places the pictures before the text that lies on them. The menu is declared
// before the button, so it exists when the button is put into it.
SwapBoardCell::SwapBoardCell()
    : owner((placePicture(this, "treasure-exchange-boad.png", {272, 103}),
             placePicture(this, "treasure-exchange-icon.png", {208, 92}),
             placeText(this, "", {272, 180}, fonts::small, inks::dark, Align::Center, 480))),
      menu(placeMenu(this)),
      button(placeButton(menu, "common-button-bg-1.png", {460, 92}, {this, &SwapBoardCell::onSwapClicked})) {}

bool SwapBoardCell::isOwn() const { return offer.roleID == playerDesk().getPlayerRoleID(); }

void SwapBoardCell::show(const Treasure_Swap_WaitSwap_tag& shown, int32_t row) {
    offer = shown;
    treasureRow = row;
    const auto place = [this](engine::Ref<TreasureNiche>& niche, float x, uint32_t treasureID) {
        // A reused cell still holds the niches of its former offer; they must leave the menu, or
        // old and new would lie on one another.
        if (niche) niche->removeFromParent();
        niche = placeNiche(menu, {x, 92});
        niche->show(treasureID);
    };
    place(offered, 93, offer.treasureID);
    place(wanted, 324, offer.swapedID);
    owner->setText(isOwn() ? BWLocalizedString("STRING_0074")
                           : StringWithFormat(BWLocalizedString("STRING_0085"), offer.roleID));
    button->setCaption(BWLocalizedString(isOwn() ? "SHARE_1002" : "STRING_2106"));
    // His own offer can be taken back at any time, another's only be taken if he has the treasure
    // that it asks for.
    button->setEnabled(isOwn() || treasureDesk().GetNumOfMyTreasureWithID(offer.swapedID) > 0);
}

void SwapBoardCell::onSwapClicked() {
    TrackMgr::singleton()->addTrackAction(_TrackTreasureSwap);
    // Either way a treasure goes there.
    if (treasureDesk().RequestGetStorageGoodsListsize(Storage::treasures) >= Storage::places)
        return (void)MessageBox::showOK(BWLocalizedString("STRING_21096"));
    // If the wait list answers with an id of 0, the press ends without a message or a request.
    if (treasureDesk().GetTreasureSwapFromWaitListAtIndex(offer.id).id == 0) return;
    if (isOwn())
        return (void)MessageBox::showConfirmCancel(withName("STRINT_2109", offer.treasureID),
                                                   {this, &SwapBoardCell::onSureCancelSwap});
    // Asked again, because he may have lost the treasure since the cell was filled.
    if (treasureDesk().GetNumOfMyTreasureWithID(offer.swapedID) < 1)
        return (void)MessageBox::showOK(withName("STRING_21102", offer.swapedID));
    treasureDesk().Request2CancelOrSwapTreasureSwap(false, treasureRow, offer.id);
    treasureDesk().RequestDownLoadTreasureSwapList(offer.treasureID);
}

void SwapBoardCell::onSureCancelSwap() {
    // True takes the offer back, where onSwapClicked passes false to swap. The row is -1 for an
    // offer from the list of his own.
    treasureDesk().Request2CancelOrSwapTreasureSwap(true, treasureRow, offer.id);
    MessageBox::showOK(withName("STRING_21091", offer.treasureID));
    treasureDesk().RequestDownLoadLeftTreasureSwapList();
}
