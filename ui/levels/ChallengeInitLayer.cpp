/*
 * Lays out the sheet of one level and gathers what the player takes into it. The constructor
 * places the texts and a slot for each entry that the level marks as selectable. A tap on a slot
 * opens the chooser of officers or that of ships; its answer comes back through a callback and
 * ends in updateResources, which alone writes a slot's choice. The start button checks the
 * required slots, then has the loading screen call onChanllengeBeginImpl, which posts the level
 * and all four choices as one message.
 */
#include "ui/levels/ChallengeInitLayer.h"

#include <algorithm>

#include "controller/AdjutantCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/Value.h"
#include "ui/battle/BattlefieldLayer.h"
#include "ui/levels/ChallengePart.h"
#include "ui/officers/AdjutantCommission.h"
#include "ui/officers/Officer.h"
#include "ui/sea/WorldLayer.h"
#include "ui/ships/ShipCommission.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

// Slots 0 and 1. The two after the flagship need no names, because whatever isn't the officer's
// slot is treated as a ship's.
enum Slots : int32_t { officer, flagship };
constexpr int dialogZ = 50;
constexpr float left = 90, width = 780;
constexpr engine::Color darkRed{155, 0, 0};
// Counted from the choose button, not from the layer: the mark is the button's child.
constexpr engine::Point slotMiddle{70, 82};

void placeHeading(engine::Node* parent, const char* key, engine::Point place) {
    placeText(parent, BWLocalizedString(key), place, fonts::normal, inks::leather, Align::Left, width)
        ->setColor(darkRed);
}

} // namespace

ChallengeInitLayer::ChallengeInitLayer(const _GameChallenge& level, const engine::Callback& onReturn)
    : level(level), onReturn(onReturn) {
    setTouchPriority(-178);
    setTargetShowHideStyle(this, _ShowStyleSwingUp, _HideStyleSwingDown);
    addChild(WindowBackground::window());
    placePicture(this, "challenge-name-bar.png", {480, 552});
    placeText(this, level.name, {480, 553}, fonts::large, inks::cream, Align::Center, 390);
    placeFrame(this, {left - 20, 250, width + 40, 270});
    placeRichText(this, level.details, {left, 510}, width, fonts::normal, inks::dark);
    placePicture(this, "challenge-icon-bg.png", {812, 336})->setColor(levelColor(level.type));
    placePicture(this, StringWithFormat("challenge-icon-%u.png", level.id), {812, 336}, 1);
    placeHeading(this, "STRING_01005", {left, 378});
    placeRichText(this, level.successCondition, {left, 360}, width - 140, fonts::normal, inks::dark);
    placeNumbers();
    // Reading begins while the player is still choosing, and only for a level that names a map.
    if (level.sea.mapID) {
        WorldLayer::readPicturesAhead(level.sea.mapID, level.sea.place);
        BattlefieldLayer::readPicturesAhead(level.sea.shipTypes);
        engine::PictureReader::begin({"challenge-begin.png"});
    }

    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 1);
    placeButton(menu, "close.png", {908, 586}, {this, &ChallengeInitLayer::onCloseClick});
    placeButton(menu, "challenge-begin-button.png", {790, 130}, {this, &ChallengeInitLayer::onChanllengeBeginClick},
                BWLocalizedString("STRING_CHALLENGE_BEGIN"));
    float x = 160;
    // x moves on only past a slot that is shown, so the row has no gaps. If the level allows slots
    // 0 and 2, they stand at 160 and 310, yet keep their own numbers.
    for (int32_t slot = 0; slot < int32_t(slots.size()); ++slot) {
        if (!level.selectable[size_t(slot)]) continue;
        placeSlot(menu, slot, x);
        x += 150;
    }
    if (std::ranges::count(level.selectable, true)) placeHeading(this, "STRING_01007", {left, 228});
}

// Defined here, where AdjutantCommission and ShipCommission are complete types; the header only
// declares them.
ChallengeInitLayer::~ChallengeInitLayer() = default;

// What it lends, and what the stars cost.
void ChallengeInitLayer::placeNumbers() {
    // The line about stars is made first, and the starting coins are put in front of it only if
    // there are some, so the text has either one part or two.
    std::string numbers = StringWithFormat(BWLocalizedString("STRING_CHALLENGE_STARS"),
                                           FormatNumber(level.starPoints[0]), FormatNumber(level.starPoints[1]));
    if (level.startCoins > 0)
        numbers =
            StringWithFormat(BWLocalizedString("STRING_01006"), FormatNumber(level.startCoins)) + "\n" + numbers;
    placeRichText(this, numbers, {left, 302}, width - 140, fonts::small, inks::dark);
}

// All slots share the same two handlers, so each button carries its slot number as a tag, by which
// the handlers tell them apart.
void ChallengeInitLayer::placeSlot(const engine::Ref<engine::Menu>& menu, int32_t slot, float x) {
    // The captions are numbered on from here: slot 0 takes STRING_01029 and slot 3 takes
    // STRING_01032.
    constexpr int32_t firstCaption = 29;
    Slot& place = slots[size_t(slot)];
    place.choose =
        placeButton(menu, "choose-button-bg.png", {x, 140}, {this, &ChallengeInitLayer::onResourcesClick});
    place.choose->setTag(slot);
    place.cancel = placeButton(menu, "close-2.png", {x + 58, 198}, {this, &ChallengeInitLayer::onResourcesCancel});
    place.cancel->setTag(slot);
    place.mark = placePicture(place.choose.get(), "", slotMiddle, 1);
    placeText(place.choose.get(), BWLocalizedString(StringWithFormat("STRING_010%d", slot + firstCaption)),
              {70, 20}, fonts::small, inks::leather, Align::Center, 124, 2)
        ->setColor(darkRed);
    if (slot == flagship) placePicture(place.choose.get(), "flagship-icon.png", {24, 116}, 2);
    // Brings the slot into its empty state. It has to come after the cancel button and the mark
    // are made, since updateResources uses both.
    updateResources(slot, -1);
}

// --- Whom he takes along ---

std::vector<int32_t> ChallengeInitLayer::chosenShips() const {
    std::vector<int32_t> all;
    // Starts behind the officer, whose index belongs to another list than those of the ships.
    // Empty slots are left out: 7, -1 and 3 give 7 and 3.
    for (size_t slot = flagship; slot < slots.size(); ++slot)
        if (slots[slot].chosen >= 0) all.push_back(slots[slot].chosen);
    return all;
}

void ChallengeInitLayer::onResourcesClick(engine::MenuItem* choose) {
    // Kept for onShipSelect, which is told only the ship's index and not the slot that it is meant
    // for.
    currentSlot = int32_t(choose->tag());
    if (currentSlot == officer) {
        // Either chooser is made at the first need and kept for later visits. What is taken may
        // have changed since, so it is told anew before each showing.
        if (!officers)
            addChild(officers = engine::make<AdjutantCommission>(
                         engine::Callback{this, &ChallengeInitLayer::onAdjutantSelect}),
                     dialogZ);
        officers->setTaken(slots[officer].chosen);
        return officers->show();
    }
    if (!ships)
        addChild(ships = engine::make<ShipCommission>(engine::Callback{this, &ChallengeInitLayer::onShipSelect}),
                 dialogZ);
    ships->offerAll();
    ships->setTaken(chosenShips());
    ships->show();
}

void ChallengeInitLayer::onAdjutantSelect(int index) {
    // A tap on the officer who is already chosen changes nothing and leaves the chooser open.
    if (index == slots[officer].chosen) return;
    updateResources(officer, index);
    officers->hide();
}

// A ship is in one place only.
void ChallengeInitLayer::onShipSelect(int index) {
    // This looks at all ship slots, the current one included. If ship 4 is the flagship, a tap on
    // 4 for another slot does nothing and the chooser stays open.
    if (std::ranges::count(chosenShips(), index)) return;
    updateResources(currentSlot, index);
    ships->hide();
}

void ChallengeInitLayer::onResourcesCancel(engine::MenuItem* cancel) {
    updateResources(int32_t(cancel->tag()), -1);
}

// Keeps the choice, the cancel button and the picture in step, so a choice should be changed only
// through here. The slot must have been through placeSlot before.
void ChallengeInitLayer::updateResources(int32_t slot, int32_t index) {
    // How much of a ship's picture fits into the place.
    constexpr float shipScale = 0.44f;
    Slot& place = slots[size_t(slot)];
    place.chosen = index;
    place.cancel->setVisible(index >= 0);
    if (slot == officer) {
        place.mark->setPicture(index < 0 ? "chooose-button-mark-2.png"
                                         : officerIcon(adjutantDesk().gameAdjutantAtIndex(index).id));
        return;
    }
    // The index is a place in the player's list of ships; the file is numbered by the ship's
    // imageID instead.
    place.mark->setPicture(index < 0 ? "chooose-button-mark-1.png"
                                     : StringWithFormat("ship-%d.png", shipDesk().gameShipAtIndex(index).imageID));
    // The same sprite shows both the empty mark and the ship, so the scale has to go back to 1, or
    // the mark would stay small after a cancelled ship.
    place.mark->setScale(index < 0 ? 1 : shipScale);
}

// --- It begins ---

void ChallengeInitLayer::onChanllengeBeginClick() {
    // The first required slot that is still empty stops the start with a message, before anything
    // is loaded.
    for (size_t slot = 0; slot < slots.size(); ++slot)
        if (level.required[slot] && slots[slot].chosen < 0)
            return (void)MessageBox::showOK(BWLocalizedString("STRING_01013"));
    FloatMessage::clearAllMessageBox();
    LoadingLayer::singleton()->showWithDelegate({this, &ChallengeInitLayer::onChanllengeBeginImpl});
}

void ChallengeInitLayer::onChanllengeBeginImpl() {
    // The order is level, officer, flagship and the two other ships. The choices are list indices,
    // not ids, and an empty slot is sent as -1, as in "12,3,0,-1,-1".
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,%d,%d,%d,%d", level.id, slots[0].chosen,
                                                                slots[1].chosen, slots[2].chosen, slots[3].chosen));
}

void ChallengeInitLayer::onCloseClick() {
    if (level.inMatch) FloatMessage::showContent(BWLocalizedString("COM_STRING_1017"));
    // This comes last, as ChallengeSelectLayer answers it by removing this layer and giving up its
    // reference.
    onReturn();
}
