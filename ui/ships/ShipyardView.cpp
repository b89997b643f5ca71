/*
 * Builds the yard's buttons and the windows behind them from one table, and the place in that
 * table ties together button, window and script call. A press goes through open() to enter(),
 * which records it, has window() build the layer if there is none, shows it and then tells the
 * script. Other windows come in by the public methods, some of which skip the record and the
 * script. Built windows are kept in an array, and only the remake window is thrown away before the
 * yard itself goes.
 */
#include "ui/ships/ShipyardView.h"

#include "controller/CityCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "platform/engine/PictureReader.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/ships/FleetLayer.h"
#include "ui/ships/PartsManage.h"
#include "ui/ships/ShipLayer.h"
#include "ui/ships/ShipLook.h"
#include "ui/ships/ShipMakeLayer.h"
#include "ui/ships/ShipStoreLayer.h"
#include "ui/ships/ShipTranspformLayer.h"
#include "ui/ships/StrengthenLayer.h"
#include "ui/toolkit/TRMessageBox.h"

using engine::Ref;

// A thing in the yard: how it looks, what the story must have opened, and the window behind it.
struct YardWindow {
    const char *key, *picture, *caption;
    engine::Point middle;
    // Of the picture's height.
    float captionAt;
    Function opensWith;
    int32_t track;
    // Gets the yard because some windows call back into it, as ShipTranspformLayer does to close
    // itself.
    Ref<ViewLayer> (*build)(ShipyardView& yard);
    // Called by enter() without a test for null, so a window with nothing to tell has an empty
    // function.
    void (*opened)();
};

namespace {

ScriptMgr* scripts() { return ScriptMgr::singleton(); }
uint32_t here() { return cityDesk().gameCity().id; }

// All ships that he may buy or make are shown at once; until he has chosen a window, they are read.
void readShipsAhead() {
    // Ships on sale come first, then the types to be made; a picture that both lists want is named
    // twice.
    std::vector<std::string> names;
    for (int32_t i = 0; i < shipDesk().numOfShipOnSale(); ++i)
        names.push_back(shipPicture(shipDesk().gameShipOnSaleAtIndex(i).imageID));
    for (const uint32_t target : shipDesk().GetRemakeShipIDList())
        names.push_back(shipPicture(shipDesk().gameBoatWithID(target).imageID));
    engine::PictureReader::begin(names);
}

// Places in the table below, for the windows that the code asks for by name. They must be changed
// together with the order of its rows.
constexpr size_t build = 0, store = 1, fleet = 2, ships = 3, remake = 5;
// Needs windowCount rows, since the constructor reads that many. The functions capture nothing,
// and so they fit into plain pointers and a constexpr table.
constexpr YardWindow yard[] = {
    {"shipmake",
     "build-ship-button.png",
     "STRING_2000",
     {144, 456},
     0.26f,
     Function::BuildShip,
     _TrackShipBuild,
     [](ShipyardView& view) -> Ref<ViewLayer> { return engine::make<ShipMakeLayer>(view); },
     [] { scripts()->onPrepareBuildShip(); }},
    {"shipstore",
     "buy-ship-button.png",
     "STRING_2001",
     {600, 290},
     0.25f,
     Function::ShipStore,
     _TrackShipBuy,
     [](ShipyardView&) -> Ref<ViewLayer> { return engine::make<ShipStoreLayer>(); },
     [] { scripts()->onEnterShipStore(here()); }},
    {"fleet",
     "fleet-button.png",
     "STRING_2002",
     {864, 480},
     0.14f,
     Function::Fleet,
     _TrackShipFleet,
     [](ShipyardView&) -> Ref<ViewLayer> { return engine::make<FleetLayer>(); },
     [] { scripts()->onOpenFleet(); }},
    {"ships",
     "ship-button.png",
     "STRING_2004",
     {820, 340},
     0.16f,
     Function::Ship,
     _TrackShipShip,
     [](ShipyardView&) -> Ref<ViewLayer> { return engine::make<ShipLayer>(); },
     [] { scripts()->onOpenShips(here()); }},
    {"strengthen",
     "strengthen-ship-button.png",
     "STRING_2014",
     {475, 360},
     0.24f,
     Function::Strengthen,
     _TrackShipShip,
     [](ShipyardView&) -> Ref<ViewLayer> { return engine::make<StrengthenLayer>(); },
     [] { scripts()->onOpenStrengthen(); }},
    {"remake",
     "evolve-ship-button.png",
     "STRING_2012",
     {144, 330},
     0.24f,
     Function::Remake,
     _TrackShipShip,
     [](ShipyardView& view) -> Ref<ViewLayer> { return engine::make<ShipTranspformLayer>(view); },
     [] { scripts()->onOpenRemake(); }},
    {"parts",
     "component-button.png",
     "STRING_2005",
     {860, 210},
     0.1f,
     Function::Part,
     _TrackShipPart,
     [](ShipyardView&) -> Ref<ViewLayer> { return engine::make<PartsManage>(); },
     [] {}},
};

} // namespace

ShipyardView::ShipyardView(CityContainer& hub)
    : House("shipyard", {"gui-shipyard-1", "gui-shipyard-2", "gui-stren", "gui-select"}, "STRING_1200%d",
            {200, 460}, {&hub, &CityContainer::onShipyardReturn}) {
    constexpr engine::Size size{143, 113};
    for (size_t i = 0; i < windowCount; ++i) {
        const YardWindow& row = yard[i];
        // The table gives the middle, placeThing() gets the corner: {144, 456} becomes {72.5,
        // 399.5}. The caption sits half across, here at 0.26 * 113 = 29.38 in height.
        buttons[i] = placeThing({row.key,
                                 row.picture,
                                 row.caption,
                                 row.middle - engine::Point{size.width, size.height} / 2,
                                 {size.width / 2, row.captionAt * size.height},
                                 row.opensWith},
                                {this, &ShipyardView::open});
        // The tag carries the row, by which open() finds the window again.
        buttons[i]->setTag(int64_t(i));
    }
    readShipsAhead();
}

// Builds the window at the first request and hands out the same one later. The array keeps it
// alive; showing it is left to the caller.
ViewLayer* ShipyardView::window(size_t index) {
    if (!windows[index]) addChild(windows[index] = yard[index].build(*this), windowZ);
    return windows[index].get();
}

void ShipyardView::open(engine::Object* pressed) {
    const auto* button = dynamic_cast<const Button*>(pressed);
    if (!button) return;
    stopHighlight(buttons[size_t(button->tag())]);
    enter(size_t(button->tag()));
}

void ShipyardView::enter(size_t index) {
    // Recorded before the test below, so a press on the fleet counts even when there are no ships.
    TrackMgr::singleton()->addTrackAction(yard[index].track);
    // Without ships the fleet window is neither built nor shown, and the script hears nothing.
    if (index == fleet && shipDesk().numOfBoat() == 0)
        return (void)TRMessageBox::showOK(BWLocalizedString("STRING_2310"));
    window(index)->show();
    // The script is told after show(), when the window is built and setHighlight() can reach into
    // it.
    yard[index].opened();
}

void ShipyardView::showStoreForPapers() {
    auto* const shop = static_cast<ShipStoreLayer*>(window(store));
    // The tab must be chosen before show(), which is what applies it. As enter() is passed by,
    // neither the record nor the script learns of this visit.
    shop->chooseTab(1);
    shop->show();
}

void ShipyardView::chooseNewShip() { static_cast<ShipLayer*>(window(ships))->chooseNewest(); }

// Shows the ships without the record and the script call; openNewShip() goes through enter() and
// makes both.
void ShipyardView::showNewShip() {
    window(ships)->show();
    chooseNewShip();
}

void ShipyardView::openNewShip() {
    enter(ships);
    chooseNewShip();
}

void ShipyardView::closeRemaking() {
    // The window may be missing, and it may itself be the caller. Clearing the entry makes
    // window() build a fresh one next time.
    if (windows[remake]) windows[remake]->removeFromParent();
    windows[remake] = nullptr;
}

bool ShipyardView::setHighlight(std::string_view key) {
    // A window not yet built is null, the cast keeps it null, and it is passed over. Open windows
    // are asked first and the yard's own buttons last.
    const auto make = dynamic_cast<ShipMakeLayer*>(windows[build].get());
    const auto shop = dynamic_cast<ShipStoreLayer*>(windows[store].get());
    if (make && make->setHighlight(key)) return true;
    if (shop && shop->setHighlight(key)) return true;
    // One button answers to a second key: "stren" stands for the row "strengthen".
    return House::setHighlight(key == "stren" ? "strengthen" : key);
}
