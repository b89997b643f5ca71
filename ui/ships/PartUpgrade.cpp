/*
 * A dialog that sets a part beside its next grade and lets the player improve or sell it.
 * setUpdate fills the window and remembers type and index; the clicks then work on whatever part
 * these two point at, so it has to be called before the window is shown. The part itself is not
 * kept but fetched from the desk again when it is needed.
 */
#include "ui/ships/PartUpgrade.h"

#include "controller/PartCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/PartNumbers.h"

PartUpgrade::PartUpgrade() {
    setTouchPriority(dialogPriority);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    addChild(DialogBackground::dialogWithHeight(480));
    name = placeText(this, "", {280, 510}, fonts::normal, inks::brown, Align::Left, 210);
    hull = placeText(this, "", {500, 510}, fonts::small, inks::brown, Align::Left, 170);
    now = placeSide("comp-upgrade-cur.png", 354);
    placePicture(this, "comp-upgrade-arrow.png", {480, 390});
    next = placeSide("comp-upgrade-next.png", 606);
    placeText(this, BWLocalizedString("STRING_2048"), {280, 270}, fonts::normal, inks::brown, Align::Left, 110);
    price = placeNode(this, engine::make<CoinBar>(CoinBar::Small, 150), {400, 256});
    placeText(this, BWLocalizedString("STRING_1010"), {280, 222}, fonts::normal, inks::brown, Align::Left, 110);
    purse = placeNode(this, engine::make<CoinBar>(CoinBar::Small, 150), {400, 208});
    const auto menu = placeMenu(this);
    upgrade = placeButton(menu, "common-button-bg-2.png", {370, 146}, {this, &PartUpgrade::onUpgradeClick},
                          BWLocalizedString("STRING_2036"));
    placeButton(menu, "common-button-bg-2.png", {590, 146}, {this, &PartUpgrade::onSellClick},
                BWLocalizedString("STRING_20749"));
    placeButton(menu, "close.png", {706, 534}, {this, &PartUpgrade::hide});
}

// Builds one half of the comparison around the middle x and hands back its labels, still empty.
// The lines go down in steps of 32 from 416, so the others stand at 384 and 352.
PartUpgrade::Side PartUpgrade::placeSide(const char* heading, float x) {
    Side side;
    placePicture(this, "comp-upgrade-bar.png", {x, 390});
    placePicture(this, heading, {x, 462}, 1);
    side.grade = placeText(this, "", {x, 464}, fonts::small, inks::cream, Align::Center, 170, 2);
    for (size_t i = 0; i < side.lines.size(); ++i)
        side.lines[i] =
            placeText(this, "", {x - 84, 416 - 32 * float(i)}, fonts::small, inks::dark, Align::Left, 168, 1);
    return side;
}

// Serves for opening the window and for drawing it again after an upgrade, when the same place
// holds new values.
void PartUpgrade::setUpdate(_PartType partType, int32_t partIndex, bool animate) {
    type = partType;
    index = partIndex;
    const _GamePart part = partDesk().gamePartByTypeIndex(type, index);
    const int64_t coins = playerDesk().gamePlayer().coins;
    // With exactly the price in the purse the upgrade is still possible.
    upgrade->setEnabled(!part.isMaxGrade && coins >= part.price);
    name->setText(part.name);
    hull->setText(BWLocalizedString("STRING_2047") + StringWithFormat(" %d/%d", part.curDurable, part.maxDurable));
    now.grade->setText(part.isMaxGrade ? "Max" : StringWithFormat("Lv %d", part.grade));
    next.grade->setText(part.isMaxGrade ? "-" : StringWithFormat("Lv %d", part.grade + 1));
    // Holds the additions that are not zero now. The first three find room, and rows without one
    // are blanked, since they may still show the part before.
    const std::vector<PartNumber> adds = partNumbers(part.append);
    for (size_t i = 0; i < now.lines.size(); ++i) {
        const bool isThere = i < adds.size();
        now.lines[i]->setText(isThere ? adds[i].name + StringWithFormat(" %+d", adds[i].value) : "");
        // The field is looked up by which and not by row, because the next grade may have its
        // zeros elsewhere. If speed is +5 now and +7 next, both stand in the same row.
        next.lines[i]->setText(!isThere ? ""
                               : part.isMaxGrade
                                   ? "-"
                                   : adds[i].name +
                                         StringWithFormat(" %+d", partNumber(part.nextAppend, adds[i].which)));
        if (!isThere) continue;
        // The present value colours both sides, so a row has one colour even where the next side
        // shows a dash.
        for (const Side* side : {&now, &next})
            side->lines[i]->setColor(BWForegroundColor(partColor(adds[i].value)));
    }
    if (part.isMaxGrade) price->setCoinNull();
    else price->updateCoins(part.price);
    purse->updateCoins(coins, animate);
}

// Any answer but done leaves the window as it was. After done the new grade and price are drawn,
// and the purse is told to animate to what is left.
void PartUpgrade::onUpgradeClick() {
    if (partDesk().gameUadatePart(type, index) == partAnswers::done) setUpdate(type, index, true);
}

// Asks first, naming the part and its sale price; the sale itself waits for onConfirmSell.
void PartUpgrade::onSellClick() {
    const _GamePart part = partDesk().gamePartByTypeIndex(type, index);
    MessageBox::showFree(
        StringWithFormat(BWLocalizedString("STRING_2312"), part.name, FormatNumber(part.salePrice)),
        BWLocalizedString("STRING_0002"), BWLocalizedString("STRING_0003"), {this, &PartUpgrade::onConfirmSell});
}

// Once the part is sold, type and index may point at another one, so the window closes instead of
// being drawn again.
void PartUpgrade::onConfirmSell() {
    partDesk().sellPartWithTypeAtIndex(type, index);
    hide();
}
