/*
 * Shows the player's ships in a list and the chosen one large, with her hull, her numbers and her
 * part slots. The index chosen ties these together: a touch, chooseNewest or updateFromBoat sets
 * or corrects it, and showShip then reads that ship afresh from the desk and fills the fields.
 * Selling, repairing and fitting parts act on chosen too. The dialogs for repair and for parts are
 * made on first use and kept for later presses.
 */
#include "ui/ships/ShipLayer.h"

#include <algorithm>

#include "controller/PartCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "ui/ships/PartsManage.h"
#include "ui/ships/RepairView.h"
#include "ui/ships/ShipPlace.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr int dialogZ = 50;

// Where each of her numbers stands: its sign, and how wide its field is.
constexpr struct {
    // The hull and the places for parts have no row here, since placeNumbers gives the hull a
    // field of its own and the places appear as slots.
    ShipNumber number;
    engine::Point sign;
    float width;
} rows[] = {
    {_ShipLoad, {440, 420}, 88},   {_ShipSailors, {586, 420}, 88}, {_ShipSupply, {440, 376}, 120},
    {_ShipAttack, {440, 284}, 88}, {_ShipDefence, {586, 284}, 88}, {_ShipSpeed, {440, 244}, 88},
    {_ShipRange, {586, 244}, 88},  {_ShipGuns, {440, 204}, 120},
};

} // namespace

ShipLayer::ShipLayer() {
    setTouchPriority(-148);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ListenerKind::Boat, ListenerKind::Player});
    addChild(WindowBackground::window());
    count = placeText(this, "", {150, 62}, fonts::normal, inks::brown, Align::Center, 200);
    coins = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {260, 566});
    gold = placeNode(this, engine::make<GoldBar>(GoldBar::Big), {480, 566});
    ship = placeNode(
        this, engine::make<LargeShip>(engine::Point{230, 490}, engine::Point{230, 350}, engine::Point{230, 210}),
        {});
    // Must come before placeSlots, which puts its buttons into this menu.
    menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    placeNumbers();
    placeSlots();
    placePicture(this, "ship-list-bar.png", {820, 300});
    list = placeListWithoutFrame(this, &source, {726, 56, 190, 488});
    list->setTableDelegate(this);
    list->setCellHighlight(false);

    placeButton(menu, "close.png", {900, 580}, {this, &ShipLayer::hide});
    placePricedButton(menu, "cost-gold-button.png", {720, 580}, {this, &ShipLayer::onMorePlaces},
                      BWLocalizedString("STRING_2078"));
    repair = placeButton(menu, "common-button-bg-1.png", {645, 513}, {this, &ShipLayer::onRepairClick},
                         BWLocalizedString("STRING_20773"));
    sell = placeButton(menu, "common-button-bg-1.png", {150, 126}, {this, &ShipLayer::onSellClick},
                       BWLocalizedString("STRING_20749"));
}

void ShipLayer::placeNumbers() {
    placeFrame(this, {406, 482, 308, 60});
    placePicture(this, signOf(_ShipHull), {440, 512}, 1);
    hull = placeText(this, "", {464, 513}, fonts::small, inks::leather, Align::Left, 110, 1);
    placeText(this, BWLocalizedString("STRING_20760"), {560, 465}, fonts::small, inks::dark, Align::Center, 300);
    placeFrame(this, {406, 344, 308, 104});
    placeText(this, BWLocalizedString("STRING_20761"), {560, 328}, fonts::small, inks::dark, Align::Center, 300);
    placeFrame(this, {406, 176, 308, 136});
    for (const auto& row : rows) {
        placePicture(this, signOf(row.number), row.sign, 1);
        placeNode(this, ValueBackground::valueBarWithWidth(row.width), row.sign + engine::Point{24, -14}, 1);
        numbers[row.number] = placeText(this, "", row.sign + engine::Point{34, 0}, fonts::small, inks::leather,
                                        Align::Left, row.width - 16, 2);
    }
}

void ShipLayer::placeSlots() {
    placeFrame(this, {264, 40, 446, 124});
    for (size_t i = 0; i < slots.size(); ++i) {
        Slot& slot = slots[i];
        slot.button =
            placeButton(menu, "unselect-icon-2.png", {328 + 106 * float(i), 102}, {this, &ShipLayer::onCompClick});
        // The four buttons share one callback, and the tag tells it which of them was pressed.
        slot.button->setTag(int64_t(i));
        engine::Node* on = slot.button.get();
        slot.icon = placePicture(on, "", {52, 58}, 1);
        slot.empty = placeText(on, BWLocalizedString("STRING_2081"), {52, 58}, fonts::small, inks::cream,
                               Align::Center, 84, 2);
        slot.grade = placeText(on, "", {94, 26}, fonts::raisedSmall, inks::cream, Align::Right, 50, 2);
    }
}

void ShipLayer::onMorePlaces() { ShipPlace::offer(); }

void ShipLayer::show() {
    ViewLayer::show();
    updateFromBoat();
}

// Takes the last ship at the desk for the newest.
void ShipLayer::chooseNewest() {
    chosen = shipDesk().numOfBoat() - 1;
    updateFromBoat();
    // A container taller than the view gives a negative room, which is raised to 0: 488 - 900 =
    // -412 becomes 0, while 488 - 360 = 128 stays.
    const float room = list->getViewSize().height - list->getContainerSize().height;
    list->setContentOffset({0, std::max(room, 0.0f)});
}

void ShipLayer::updateFromPlayer(const _GamePlayer& player) {
    coins->updateCoins(player.coins, true);
    gold->updateGolds(player.gold, true);
}

void ShipLayer::updateFromBoat() {
    const int32_t ships = shipDesk().numOfBoat();
    count->setText(BWLocalizedString("STRING_2079") + StringWithFormat(" %d/%d", ships, shipDesk().maxnumOfBoat()));
    // After a sale the index may lie past the end: with chosen = 4 and four ships left, the first
    // ship is shown instead.
    if (chosen >= ships) chosen = 0;
    // ShipList reads the table's selected row while it fills a cell, so the selection is set
    // before the refresh. With no ships there is no row to select.
    if (ships > 0) list->select(uint32_t(chosen));
    list->refresh();
    showShip();
}

void ShipLayer::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    chosen = int32_t(cell->objectID());
    list->refresh();
    showShip();
}

void ShipLayer::showShip() {
    const _GameShip her = shipDesk().gameShipAtIndex(chosen);
    // An id of 0 means that there is no ship at this index; then both buttons are off and the
    // texts are emptied.
    const bool isThere = her.id != 0;
    sell->setEnabled(isThere);
    // A hull of 80/100 can be repaired, one of 100/100 can't.
    repair->setEnabled(isThere && her.curDurable != her.attributes.durable);
    if (isThere) ship->show(her);
    else ship->showNone();
    hull->setText(isThere ? StringWithFormat("%d/%d", her.curDurable, her.attributes.durable) : "");
    for (const auto& row : rows) numbers[row.number]->setText(isThere ? numberOf(her, row.number) : "");
    // Goes through all four slots, not just hers, so that those of the ship shown before are
    // hidden: with socketNum = 2, slots 0 and 1 stay and 2 and 3 go.
    for (int32_t i = 0; i < int32_t(slots.size()); ++i) showSlot(i, i < her.socketNum);
}

void ShipLayer::showSlot(int32_t number, bool isThere) {
    Slot& slot = slots[size_t(number)];
    slot.button->setVisible(isThere);
    // The desk is asked only about slots she has; the others get a default part.
    const _GamePart part = isThere ? partDesk().gamePartOnShipAtSlot(chosen, number) : _GamePart();
    // Kept in the slot because onCompClick later decides by it what a press means.
    slot.isUsed = part.id != 0;
    slot.button->setPicture(slot.isUsed ? "icon-bar-2.png" : "unselect-icon-2.png");
    slot.icon->setPicture(slot.isUsed ? StringWithFormat("component-icon-%u.png", part.id)
                                      : "unselect-icon-2-bg.png");
    slot.empty->setVisible(!slot.isUsed);
    slot.grade->setText(slot.isUsed ? StringWithFormat("Lv%d", part.grade) : "");
}

// --- Repairing and selling ---

void ShipLayer::onRepairClick() {
    // One dialog serves every ship, since changeRepairPop tells it the index at each press.
    if (!repairing) addChild(repairing = engine::make<RepairView>(), dialogZ);
    repairing->changeRepairPop(chosen);
}

void ShipLayer::onSellClick() {
    const _GameShip her = shipDesk().gameShipAtIndex(chosen);
    // Index 0 in the fleet is the flagship, by the same test that shows the flag in ShipCell. She
    // is refused before the price is even asked.
    if (her.indexInFleet == 0) return (void)MessageBox::showOK(BWLocalizedString("STRING_20831"));
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_2083"), FormatNumber(her.salePrice)),
                                  {this, &ShipLayer::onSureSellShip});
}

// Unlike the part handlers below, this doesn't redraw by itself; updateFromBoat is the method that
// copes with a shorter list.
void ShipLayer::onSureSellShip() { shipDesk().sellShipAtIndex(chosen); }

// --- Her parts ---

void ShipLayer::onCompClick(engine::Object* pressed) {
    const auto* button = dynamic_cast<const Button*>(pressed);
    if (!button) return;
    // Kept in a member because the answer, from the message box or the parts list, comes in a
    // later call that doesn't carry the slot.
    pressedSlot = int32_t(button->tag());
    // A used slot asks whether to take its part off; an empty one opens the list of parts.
    if (slots[size_t(pressedSlot)].isUsed)
        return (void)MessageBox::showConfirmCancel(BWLocalizedString("STRING_2082"),
                                                   {this, &ShipLayer::OnUninstallParts});
    if (!parts) {
        parts = engine::make<PartsManage>();
        parts->setSelectCallback({this, &ShipLayer::onPartsSelceted});
        addChild(parts, dialogZ);
    }
    parts->show();
}

void ShipLayer::OnUninstallParts() {
    partDesk().uninstallPartOnShip(chosen, pressedSlot);
    showShip();
}

void ShipLayer::onPartsSelceted(int row) {
    // The row goes to the desk together with the part type that the list reports. One answer,
    // hasOneOfThatType, brings a message; whatever the answer, the list closes and the ship is
    // drawn again.
    if (partDesk().equipPartOnShip(chosen, parts->getPartType(), row, pressedSlot) ==
        fittingAnswers::hasOneOfThatType)
        FloatMessage::showContent(BWLocalizedString("STRING_2084"));
    parts->hide();
    showShip();
}
