/*
 * Shows the bag as pages of slots and leads from a touched thing to the dialog that fits it. Slot
 * number i stands for the thing at index i in the bag, across all pages, and the slots are built
 * once and then refilled whenever the bag changes. A touch copies the thing into "chosen", and the
 * later steps, such as selling, opening or finding, work from that copy. Buying what a map leads
 * to takes two steps: a check with a question, then the purchase itself.
 */
#include "ui/items/PackageLayer.h"

#include "controller/AdjutantCommands.h"
#include "controller/BagCommands.h"
#include "controller/BoxCommands.h"
#include "controller/ThingsInBag.h"
#include "foundation/Global.h"
#include "model/Award.h"
#include "model/Package.h"
#include "model/Property.h"
#include "model/TreasureMgr.h"
#include "platform/engine/PictureReader.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameView.h"
#include "ui/frame/GoldStore.h"
#include "ui/items/SellPackgePropLayer.h"
#include "ui/items/ShowPropLayer.h"
#include "ui/items/TreasureMapLayer.h"
#include "ui/shop/MohoDetailLayer.h"
#include "ui/shop/MohoErnieLayer.h"
#include "ui/toolkit/Effects.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/WindowBackground.h"

using engine::make;
using engine::Point;
using engine::Size;

namespace {

constexpr int bagPriority = -188, dialogZ = 60, effectZ = 70;
// 7 by 3 makes 21 things on a page. fillPage writes that many slots for each page, so the capacity
// has to be a whole number of pages.
constexpr int32_t columns = 7, rows = 3, perPage = columns * rows;
constexpr Size cell{120, 150};

} // namespace

PackageLayer::PackageLayer(const engine::Callback& onClose) {
    setTouchPriority(bagPriority);
    setTargetShowHideStyle(this, _ShowStyleSlideUp, _HideStyleNone);
    hear({ListenerKind::Package, ObserverKind::Adjutant});
    addChild(WindowBackground::window());
    placePicture(this, "function-button-1.png", {440, 566})->setScale(0.6f);
    placeText(this, BWLocalizedString("STRING_1001"), {474, 566}, fonts::large, inks::brown, Align::Left);
    room = placeText(this, "", {66, 562}, fonts::small, inks::brown, Align::Left);
    placePicture(this, "tray.png", {46, 86})->setAnchor(Align::LowerLeft);
    placePages();
    placeButton(placeMenu(this), "close.png", {908, 586}, onClose);
}

void PackageLayer::readPicturesAhead() {
    // The tray also serves as the first name to compare with, so names.back() is valid from the
    // start. Only neighbours are compared, which is enough because of the order in the bag.
    std::vector<std::string> names{"tray.png"};
    for (int32_t i = 0; i < bagDesk().numOfPropertiesInPackage(); ++i) {
        // Equal things lie side by side.
        if (std::string icon = bagDesk().gamePropertyInPackageAtIndex(i).icon; icon != names.back())
            names.push_back(std::move(icon));
    }
    engine::PictureReader::begin(names);
}

void PackageLayer::placePages() {
    std::vector<engine::Ref<engine::Layer>> pages;
    for (int32_t i = 0; i < Package::capacity; ++i) {
        const int32_t place = i % perPage;
        if (place == 0) {
            // The pager takes a page's size for that of a thing.
            pages.push_back(make<engine::Layer>());
            pages.back()->setContentSize(cell / engine::pixelsPerUnit);
            // One mark for each page, 50 pixels apart: 405, 455, 505.
            marks.push_back(placePicture(this, "page-unselect.png", {405 + 50 * float(marks.size()), 64}));
        }
        // Things run from the top left, while y grows upwards, so the row is turned round. Index
        // 23 is place 2 on the second page: column 2 of the top row, with its middle at (300,
        // 375).
        const Point middle{cell.width * (float(place % columns) + 0.5f),
                           cell.height * (float(rows - 1 - place / columns) + 0.5f)};
        slots.push_back(placeNode(pages.back().get(), make<ItemSlot>(), middle));
    }
    pager = placePager(this, pages, {60, 89, columns * cell.width, rows * cell.height});
    pager->setPageShownCallback({this, &PackageLayer::changePageShow});
    pager->setItemTapCallback({this, &PackageLayer::onGoodsClick});
    changePageShow(pager->getCurrentPage());
}

void PackageLayer::changePageShow(int page) {
    // The pager counts its pages from 1, the marks from 0.
    for (size_t i = 0; i < marks.size(); ++i)
        marks[i]->setPicture(int(i) + 1 == page ? "page-select.png" : "page-unselect.png");
}

// The page that he sees at once, the others one in a frame: a full bag has many pictures.
void PackageLayer::updateFromPackage() {
    // The pager's number is brought down to 0 for fillPage. The count then starts over, so a
    // change that comes halfway through refills every page, this one included.
    fillPage(pager->getCurrentPage() - 1);
    filled = 0;
    schedule({this, &PackageLayer::fillNextPage});
    room->setText(StringWithFormat(BWLocalizedString("STRING_BAG_ROOM"), bagDesk().numOfPropertiesInPackage(),
                                   Package::capacity));
}

void PackageLayer::fillNextPage() {
    fillPage(filled++);
    // "filled" has already moved on, so the timer stops right after the last page.
    if (filled == pager->getPageCount()) unschedule({this, &PackageLayer::fillNextPage});
}

void PackageLayer::fillPage(int32_t page) {
    // Goes through all places of the page, not just those in use, so that what was shown there
    // before is replaced.
    for (int32_t i = page * perPage; i < (page + 1) * perPage; ++i) {
        const _GameProp prop = bagDesk().gamePropertyInPackageAtIndex(i);
        // Only materials and medals show a number; other kinds get an empty one.
        const bool stacks = prop.kind == _PropertyMaterial || prop.kind == _PropertyMedal;
        slots[size_t(i)]->setIcon(prop.icon);
        slots[size_t(i)]->setCount(stacks ? std::to_string(prop.count) : "");
    }
}

// At sea the crew says it already.
void PackageLayer::eventAdjutantLevelUp(const _GameAdjutantLevelUp& rise) {
    if (!GameView::singleton()->world())
        FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_03004"), rise.name, rise.level));
}

// --- What he touches ---

void PackageLayer::onGoodsClick(int index) {
    chosen = bagDesk().gamePropertyInPackageAtIndex(index);
    // An id of 0 means that the place is empty.
    if (chosen.id == 0) return;
    const engine::Callback sell{this, &PackageLayer::onSellClicked};
    if (chosen.kind == _PropertyTreasureMap)
        return make<TreasureMapLayer>(chosen, sell, engine::Callback{this, &PackageLayer::onFindClicked})
            ->openOver(this);
    if (!boxDesk().isPorpTypeOfMoho(int32_t(chosen.id))) return make<ShowPropLayer>(chosen, sell)->openOver(this);
    // The touch has no effect as long as the desk says that this box is not ready.
    if (!boxDesk().isMohoInit(int32_t(chosen.id))) return;
    const auto card =
        make<MohoDetailLayer>(int32_t(chosen.id), engine::Callback{this, &PackageLayer::onOpenMohoClick}, sell);
    addChild(card, dialogZ);
    card->show();
}

void PackageLayer::onOpenMohoClick() {
    // The wheel gets updateFromPackage as its callback, so the slots can be filled afresh from
    // there.
    const auto wheel =
        make<MohoErnieLayer>(int32_t(chosen.id), engine::Callback{this, &PackageLayer::updateFromPackage});
    addChild(wheel, dialogZ);
    wheel->show();
}

void PackageLayer::onSellClicked() {
    if (chosen.notForSale) return void(MessageBox::showOK(BWLocalizedString("STRING_8009")));
    make<SellPackgePropLayer>(chosen)->openOver(this);
}

// --- A treasure for gold ---

void PackageLayer::onFindClicked() {
    const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(chosen.treasureID);
    // Each obstacle has its own answer, and a missing map ends it silently. Nothing is paid yet;
    // the treasure's price is read only after the switch has let it through.
    switch (canFindTreasure(chosen.id)) {
    case Finding::NoMap: return;
    case Finding::GoldShort: return GoldStore::offer(BWLocalizedString("STRING_6019"));
    case Finding::CantRead: return void(MessageBox::showOK(BWLocalizedString("STRING_5012")));
    case Finding::Enough: return void(MessageBox::showOK(BWLocalizedString("STRING_5038")));
    case Finding::Possible: break;
    }
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_5039"), treasure->getCostGold()),
                                  {this, &PackageLayer::onSureFindClicked});
}

void PackageLayer::onSureFindClicked() {
    // The purchase gives its own answer, since gold or bag may have changed while the question was
    // open. Anything but Possible stops here, before a find is announced.
    if (findTreasure(chosen.id) != Finding::Possible) return;
    const Treasure& found = *TreasureMgr::singleton()->getTreasureWithID(chosen.treasureID);
    const _GameAdjutant officer = adjutantDesk().gameAdjutantInFleet();
    TRMessageBox::showOK(StringWithFormat(BWLocalizedString(officer.id ? "STRING_5024_1" : "STRING_5024_2"),
                                          found.getCostGold(), found.getIcon(), found.getName(),
                                          found.getReputation(), officer.name, found.getExp()),
                         {this, &PackageLayer::onFindEnd});
    // Lies above the dialogs, 70 against 60.
    addChild(make<Effects>(_AwardTypeTreasure, 1, 1, found.getIcon()), effectZ);
}

// The script is told once the player has answered the message, not at the purchase.
void PackageLayer::onFindEnd() { ScriptMgr::singleton()->onExcavationEnd(1); }
