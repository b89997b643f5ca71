/*
 * Lets the player arrange on a draft which ships sail together, and hands it over when the window
 * closes. begin() sorts his ships into fleet, ordered by place, and ashore, the rows of the list;
 * both hold indices into the ship desk's boats. Touches move an index from one to the other, and
 * showFleet() draws the result. Only onCloseClick() and setFleetAndClose() bring the draft to the
 * desk, while opening a new place takes effect at once.
 */
#include "ui/ships/FleetLayer.h"

#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "script/ScriptMgr.h"
#include "ui/ships/ShipLook.h"
#include "ui/ships/ShipRow.h"
#include "ui/toolkit/Effects.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Stars.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr int effectZ = 60;
constexpr engine::Size placeSize{338, 120};
// The order also fixes the rows of the sums, so the arrays has and finds in showFleet() must keep
// to it.
constexpr ShipNumber carried[] = {_ShipLoad, _ShipSailors, _ShipSupply};

} // namespace

// --- A place ---

FleetPlace::FleetPlace(int32_t place, const engine::Ref<engine::Menu>& menu, const engine::Callback& onPress)
    : frame(placeFrame(this, {0, 0, placeSize.width, placeSize.height})) {
    empty = placePicture(this, "fleet-empty.png", {placeSize.width / 2, placeSize.height / 2});
    lock = placePicture(this, "fleet-lock.png", {placeSize.width / 2, placeSize.height / 2}, 1);
    placePicture(this, place == 0 ? "fleet-flagship-icon.png" : StringWithFormat("fleet-ship%d-icon.png", place),
                 {24, 98}, 4);
    // The button lies in the window's shared menu, not in this node, so it repeats the offsets
    // that FleetLayer gives the place. Place 1 stands at y 306 - 132 = 174, and its button's
    // middle at 174 + 60 = 234. The tag tells onFleetShipClick() which place was touched.
    const auto button = placeButton(menu, "", {}, onPress);
    button->setContentSize(placeSize / engine::pixelsPerUnit);
    button->setTag(place);
    button->setPositionInPixels({52 + placeSize.width / 2, 306 - 132 * float(place) + placeSize.height / 2});
}

// Whatever belongs to a ship hangs on one node, which is thrown away and built anew at each call;
// here may be null for a place without a ship.
void FleetPlace::show(const _GameShip* here, bool locked) {
    lock->setVisible(locked);
    empty->setVisible(!locked && !here);
    if (ship) ship->removeFromParent();
    ship = nullptr;
    if (!here) return;
    ship = placeNode(this, engine::make<engine::Node>(), {}, 2);
    placeShip(ship.get(), here->imageID, {88, 66}, 0.6f);
    placeNode(ship.get(), engine::make<Stars>(int32_t(here->forgeLevel), Stars::Places::Earned), {88, 22}, 1);
    placePicture(ship.get(), "fleet-ship-namr-bar.png", {170, 2}, 2);
    placeText(ship.get(), here->name, {170, 4}, fonts::small, inks::cream, Align::Center, 260, 3)
        ->setColor(nameColor(here->forgeLevel, inks::cream));
    for (size_t i = 0; i < std::size(carried); ++i) {
        // The rows stand at 98, 66 and 34.
        const float y = 98 - 32 * float(i);
        placePicture(ship.get(), signOf(carried[i]), {190, y});
        placeNode(ship.get(), ValueBackground::valueBarWithWidth(100), {212, y - 14});
        placeText(ship.get(), numberOf(*here, carried[i]), {222, y}, fonts::small, inks::leather, Align::Left, 84,
                  1);
    }
}

// --- The window ---

FleetLayer::FleetLayer() {
    setTouchPriority(-158);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ListenerKind::Boat, ListenerKind::Fleet, ListenerKind::Player});
    addChild(WindowBackground::window());
    placeText(this, BWLocalizedString("STRING_2069"), {220, 568}, fonts::normal, inks::dark, Align::Center, 300);
    for (size_t i = 0; i < sums.size(); ++i) {
        const float y = 524 - 36 * float(i);
        placePicture(this, signOf(carried[i]), {88, y}, 1);
        placeNode(this, ValueBackground::valueBarWithWidth(220), {114, y - 14});
        sums[i] = placeText(this, "", {128, y}, fonts::small, inks::leather, Align::Left, 200, 1);
    }
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 20);
    for (int32_t i = 0; i < int32_t(places.size()); ++i)
        places[size_t(i)] = placeNode(
            this, engine::make<FleetPlace>(i, menu, engine::Callback{this, &FleetLayer::onFleetShipClick}),
            {52, 306 - 132 * float(i)});
    placeText(this, BWLocalizedString("STRING_2068"), {436, 514}, fonts::normal, inks::brown, Align::Left, 230);
    placeText(this, BWLocalizedString("STRING_2067"), {900, 514}, fonts::small, inks::leather, Align::Right, 220);
    reputation = placeNode(this, engine::make<ReputationBar>(ReputationBar::Big), {660, 560});
    list = placeList(this, this, {420, 66, 494, 424});
    list->setCellHighlight(false);
    placeButton(menu, "close.png", {900, 580}, {this, &FleetLayer::onCloseClick});
}

engine::Size FleetLayer::cellSizeForTable(XSTableView*) { return ShipRow::size; }

void FleetLayer::updateFromPlayer(const _GamePlayer& player) { reputation->updateReputation(player.reputation); }

// Each opening starts from the fleet as the desk knows it, so nothing is left over from an earlier
// draft.
void FleetLayer::show() {
    begin();
    ViewLayer::show();
}

void FleetLayer::begin() {
    // Boats 0, 1 and 2 with places 1, -1 and 0, two of them in the fleet, give fleet {2, 0} and
    // ashore {1}. This relies on the places running from 0 without a gap, since a place that no
    // boat claims would keep index 0.
    fleet.assign(size_t(shipDesk().numOfShipInFleet()), 0);
    ashore.clear();
    for (int32_t i = 0; i < shipDesk().numOfBoat(); ++i) {
        const int32_t place = shipDesk().gameShipAtIndex(i).indexInFleet;
        if (place >= 0 && place < int32_t(fleet.size())) fleet[size_t(place)] = i;
        else ashore.push_back(i);
    }
    choose(std::nullopt);
    list->refresh();
    showFleet();
}

void FleetLayer::showFleet() {
    _AppendAttrib room;
    for (int32_t i = 0; i < int32_t(places.size()); ++i) {
        const bool isThere = i < int32_t(fleet.size());
        const _GameShip ship = isThere ? shipDesk().gameShipAtIndex(fleet[size_t(i)]) : _GameShip();
        // A place beyond the end of the draft gets null and shows as empty or locked.
        places[size_t(i)]->show(isThere ? &ship : nullptr, shipDesk().isFleetShipPlaceLocked(i));
        room.burden += ship.attributes.burden;
        room.sailor += ship.attributes.sailor;
        room.supply += ship.attributes.supply;
    }
    const _GameFleet aboard = shipDesk().gameFleet();
    // What is aboard comes from the desk's fleet, but the room from the draft, so he sees at once
    // whether the new choice can carry it. With 120 aboard and room for 100 the line reads 120/100
    // in red.
    const int64_t has[] = {aboard.burden, aboard.sailor, aboard.supply};
    const int64_t finds[] = {room.burden, room.sailor, room.supply};
    for (size_t i = 0; i < sums.size(); ++i) {
        sums[i]->setText(StringWithFormat("%d/%d", has[i], finds[i]));
        sums[i]->setColor(has[i] > finds[i] ? signals::red : BWForegroundColor(inks::leather));
    }
}

// --- Who sails along ---

engine::Ref<XSTableViewCell> FleetLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto row = table->takeCell<ShipRow>();
    // The row number is only a position in ashore; the boat's own index is stored there.
    row->show(shipDesk().gameShipAtIndex(ashore[index]), false, table->selectedRow() == index);
    return row;
}

void FleetLayer::tableCellTouchedAgain(XSTableView*, XSTableViewCell* cell) {
    const size_t row = cell->objectID();
    // The cell may carry a number that the list no longer reaches.
    if (row >= ashore.size()) return;
    // A new ship always joins behind the last one, so the fleet never gets a gap.
    const int32_t place = int32_t(fleet.size());
    if (place >= int32_t(places.size())) return (void)MessageBox::showOK(BWLocalizedString("STRING_2309"));
    if (shipDesk().isFleetShipPlaceLocked(place)) return askToUnlock(place);
    // The index goes over from one list to the other, so each boat stands in exactly one of them.
    // The selection is cleared because the rows below have moved up.
    fleet.push_back(ashore[row]);
    ashore.erase(ashore.begin() + long(row));
    list->select(std::nullopt);
    list->refresh();
    showFleet();
}

void FleetLayer::choose(std::optional<int32_t> place) {
    chosen = place;
    // An empty choice equals no place, so choose(std::nullopt) takes the mark off them all.
    for (int32_t i = 0; i < int32_t(places.size()); ++i) places[size_t(i)]->setChosen(place == i);
}

// The first touch chooses a place, the second one on it sends its ship ashore, and one on another place swaps the two.
void FleetLayer::onFleetShipClick(engine::Object* pressed) {
    const auto* button = dynamic_cast<const Button*>(pressed);
    if (!button) return;
    const int32_t place = int32_t(button->tag()), ships = int32_t(fleet.size());
    // A locked place leads to the question of opening it and never takes part in a swap.
    if (shipDesk().isFleetShipPlaceLocked(place)) {
        choose(place);
        return askToUnlock(place);
    }
    if (chosen == place) {
        if (place < ships) {
            ashore.push_back(fleet[size_t(place)]);
            // The ships behind move up: taking place 0 from {4, 7, 2} leaves {7, 2}, and boat 7
            // now has the flagship's place. On a place without a ship the second touch only ends
            // the choice.
            fleet.erase(fleet.begin() + place);
            list->refresh();
        }
    } else if (chosen && place < ships && *chosen < ships) {
        // Only the order changes, so the list ashore needs no refresh.
        std::swap(fleet[size_t(place)], fleet[size_t(*chosen)]);
    } else {
        // If nothing was chosen, or one of the two places has no ship, the touched place becomes
        // the choice.
        return choose(place);
    }
    choose(std::nullopt);
    showFleet();
}

// --- One more place ---

void FleetLayer::askToUnlock(int32_t place) {
    const int64_t cost = shipDesk().costForUnlockFleet();
    // unlockFleet() isn't told which place to open, so one further on is refused. With a capacity
    // of 2, place 2 goes on to the price and place 3 does not.
    if (shipDesk().getFleetCapacity() < place) return (void)MessageBox::showOK(BWLocalizedString("STRING_2319"));
    if (playerDesk().gamePlayer().reputation < cost)
        return (void)MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_2318"), FormatNumber(cost)));
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_2317"), FormatNumber(cost)),
                                  {this, &FleetLayer::onConfirmUnlockFleet});
}

void FleetLayer::onConfirmUnlockFleet() {
    // Only the place is opened. A ship he touched in the list stays ashore until he touches her
    // again.
    shipDesk().unlockFleet();
    showFleet();
}

// --- The new fleet counts ---

void FleetLayer::onCloseClick() {
    const _GameFleetCheck check = shipDesk().tryToSetFleet(fleet);
    // The window stays open so that he can correct the number.
    if (check.code == fleetAnswers::wrongNumber) return (void)MessageBox::showOK(BWLocalizedString("STRING_2309"));
    // Kept in a member because the confirm box calls setFleetAndClose() without arguments.
    leaversPay = check.pay;
    if (check.code != fleetAnswers::someStayAshore) return setFleetAndClose();
    // If some would stay ashore he is asked first, and until he agrees the fleet isn't set.
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_2311"), FormatNumber(leaversPay)),
                                  {this, &FleetLayer::setFleetAndClose});
}

void FleetLayer::setFleetAndClose() {
    shipDesk().setFleet(fleet);
    showPay();
    hide();
    ScriptMgr::singleton()->onCloseFleet();
}

void FleetLayer::showPay() {
    // Taken and set to 0 in one step, so the same pay isn't shown twice.
    const int64_t pay = std::exchange(leaversPay, 0);
    if (pay <= 0) return;
    // The coins are added to the parent, because this window is hidden right afterwards and would
    // take them with it.
    parent()->addChild(engine::make<Effects>(_AwardTypeCoin, 3, pay, ""), effectZ);
    SoundManager::singleton()->SoundPlay("sd-exchange-01.wav");
}
