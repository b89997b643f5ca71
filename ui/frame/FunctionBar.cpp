/*
 * Runs the captain's buttons from one table: a touch carries the door's index as tag to
 * onDoorClicked, which looks up what to count, what to build and which script hook to call. There
 * open puts the screen in the slot of its door and stops the ship; the callbacks given to the
 * screens lead back to close, which empties the slot and lets the ship go on. The store over an
 * officer's screen goes through put alone, so the ship is left as it was.
 */
#include "ui/frame/FunctionBar.h"

#include <algorithm>

#include "controller/AdjutantCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/Notify.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "platform/engine/Action.h"
#include "script/ScriptMgr.h"
#include "ui/frame/ChallengeIcon.h"
#include "ui/frame/GameView.h"
#include "ui/frame/MenuLayer.h"
#include "ui/frame/RoundButton.h"
#include "ui/items/PackageLayer.h"
#include "ui/logbook/CollectionView.h"
#include "ui/officers/AdjutantManage.h"
#include "ui/shop/StoreLayer.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/treasures/ShowroomLayer.h"

using engine::Callback;
using engine::Ref;

// A button, the name by which the guide knows it, and what it opens.
struct FunctionBar::DoorRow {
    std::string_view key;
    const char* picture;
    Ref<ViewLayer> (*build)(FunctionBar& bar);
    // Added to menuZ + 1 in put: the store's 50 gives 53, above the officers' 4.
    int z;
    // What is counted, and what scripts hear.
    int32_t usage;
    void (ScriptHooks::*opened)();
};

namespace {

constexpr int drawerZ = 1, menuZ = 2;

} // namespace

// Has to follow the order of the enum Door, since the index in this table is the door itself.
constexpr std::array<FunctionBar::DoorRow, FunctionBar::Door::count> FunctionBar::doors{{
    {"package", "function-button-1.png",
     [](FunctionBar& bar) -> Ref<ViewLayer> {
         return engine::make<PackageLayer>(Callback{&bar, &FunctionBar::onPackageClose});
     },
     0, _TrackPackage, &ScriptHooks::onOpenPackage},
    {"adj", "function-button-2.png",
     [](FunctionBar& bar) -> Ref<ViewLayer> {
         // Two callbacks: one to leave, one by which an officer's screen opens the store over
         // itself.
         return engine::make<AdjutantManage>(Callback{&bar, &FunctionBar::onAdjutantManageClose},
                                             Callback{&bar, &FunctionBar::onShowStore});
     },
     1, 0, &ScriptHooks::onOpenAdjutant},
    {"showroom", "function-button-3.png",
     [](FunctionBar& bar) -> Ref<ViewLayer> {
         return engine::make<ShowroomLayer>(Callback{&bar, &FunctionBar::onShowroomReturn});
     },
     0, _TrackExhibit, nullptr},
    {"", "tujiantubiao.png",
     [](FunctionBar& bar) -> Ref<ViewLayer> {
         return engine::make<CollectionView>(Callback{&bar, &FunctionBar::onCollectClose});
     },
     90, 0, nullptr},
    {"log", "function-button-4.png", [](FunctionBar&) -> Ref<ViewLayer> { return engine::make<MenuLayer>(); }, 0, 0,
     nullptr},
    {"store", "store-button.png",
     [](FunctionBar& bar) -> Ref<ViewLayer> {
         return engine::make<StoreLayer>(Callback{&bar, &FunctionBar::onStoreReturn});
     },
     50, _TrackStore, nullptr},
}};

FunctionBar::FunctionBar(const engine::Callback& onDrawer) : drawer(engine::make<engine::Layer>()) {
    hear({ListenerKind::Unlock});
    placePicture(this, "function-push-bar.png", {0, 0})->setAnchor(Align::LowerLeft);
    placeDrawer();
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, menuZ);
    showButton = placeButton(menu, "function-show-button.png", {40, 46}, {this, &FunctionBar::show});
    hideButton = placeButton(menu, "function-hide-button.png", {40, 46}, {this, &FunctionBar::hide});
    buttons[Store] = placeRoundButton(menu, doors[Store].picture, {893, 598}, {this, &FunctionBar::onDoorClicked},
                                      BWLocalizedString("STRING_1019"));
    buttons[Store]->setTag(Store);
    if (challengeDesk().isInChallenge()) placeNode(this, engine::make<ChallengeIcon>(), {90, -10}, menuZ);
    hide();
    // Stored only after hide, whose last step calls it: the owner is not told of a drawer while it
    // is still building this bar.
    this->onDrawer = onDrawer;
}

// --- The drawer ---

void FunctionBar::placeDrawer() {
    constexpr float bottom = 88, top = 420, step = 77.5f;
    // It grows out of the handle.
    drawer->setAnchor({0, bottom / BWRenderSize().height});
    addChild(drawer, drawerZ);
    placePicture(drawer.get(), "function-pop-bar.png", {0, bottom})->setAnchor(Align::LowerLeft);
    const auto menu = placeMenu(drawer.get());
    // Store is the last door and hangs outside the drawer, so this places the five before it, from
    // 420 down to 110.
    for (size_t i = 0; i < Store; ++i) {
        buttons[i] =
            placeButton(menu, doors[i].picture, {8, top - step * float(i)}, {this, &FunctionBar::onDoorClicked});
        buttons[i]->setAnchor(Align::LowerLeft);
        buttons[i]->setScale(0.8f);
        buttons[i]->setTag(int64_t(i));
    }
}

void FunctionBar::show() {
    ShowroomLayer::readPicturesAhead();
    PackageLayer::readPicturesAhead();
    StoreLayer::readPicturesAhead();
    AdjutantManage::readPicturesAhead();
    BWSetSpriteHighlight(showButton->sprite(), false);
    showButton->setVisible(false);
    hideButton->setVisible(true);
    drawer->setVisible(true);
    // From a tenth of its height, measured from the anchor at 88 points, to the whole in a quarter
    // of a second.
    drawer->setScale(1, 0.1f);
    drawer->run(engine::actions::scaleTo(0.25f, 1, 1));
    // Called last, so that isDrawerOpen already answers true to whoever hears it.
    onDrawer();
}

void FunctionBar::hide() {
    showButton->setVisible(true);
    hideButton->setVisible(false);
    drawer->setVisible(false);
    onDrawer();
}

void FunctionBar::updateFromUnlock() { buttons[Store]->setVisible(shopDesk().isStoreOpen()); }

bool FunctionBar::setHighlight(std::string_view key) {
    const auto door = std::ranges::find(doors, key, &DoorRow::key);
    const auto officers = dynamic_cast<AdjutantManage*>(screens[Adjutants].get());
    if (officers && officers->setHighlight(key)) return true;
    // An empty key would match the collection's empty name, and so is turned away here. An open
    // officers' screen has been asked first, even then.
    if (key.empty() || (door == doors.end() && key != "func")) return false;
    // For func there is no door and the index would lie past the end, so the choice is made before
    // the lookup.
    BWSetSpriteHighlight((key == "func" ? showButton : buttons[size_t(door - doors.begin())])->sprite(), true);
    return true;
}

// --- What it opens ---

void FunctionBar::onDoorClicked(Button* button) {
    const auto door = Door(button->tag());
    BWSetSpriteHighlight(button->sprite(), false);
    if (door == Adjutants && adjutantDesk().numOfMyAdjutant() < 1)
        return (void)MessageBox::showOK(BWLocalizedString("STRING_6020"));
    if (doors[door].usage) TrackMgr::singleton()->addTrackAction(doors[door].usage);
    open(door);
    // After open, so that the screen is in its slot when the script runs.
    if (doors[door].opened) (ScriptMgr::singleton()->*doors[door].opened)();
}

void FunctionBar::open(Door door) {
    put(door, doors[door].build(*this));
    GameView::singleton()->setSailingActive(false, holds::shared);
}

void FunctionBar::put(Door door, const Ref<ViewLayer>& screen) {
    if (screens[door]) screens[door]->removeFromParent();
    screens[door] = screen;
    if (!screen) return;
    addChild(screen, menuZ + 1 + doors[door].z);
    screen->show();
}

void FunctionBar::close(Door door) {
    put(door, nullptr);
    GameView::singleton()->setSailingActive(true, holds::shared);
}

void FunctionBar::onPackageClose() {
    close(Package);
    ScriptMgr::singleton()->onClosePackage();
}

void FunctionBar::onAdjutantManageClose() {
    // A script that answers true keeps the screen open, and nothing below happens.
    if (ScriptMgr::singleton()->onCloseAdjutant()) return;
    // Counted on leaving; the table therefore has 0 for this door.
    TrackMgr::singleton()->addTrackAction(_TrackAdjutant);
    close(Adjutants);
    // After close, which gives up this bar's reference to the screen; before, its pictures could
    // still be in use.
    BWRemoveUnusedSpriteTexture();
    ScriptMgr::singleton()->onLeaveAdjView();
    notify(ListenerKind::City);
}

void FunctionBar::onShowroomReturn() { close(Showroom); }
void FunctionBar::onCollectClose() { close(Collection); }
void FunctionBar::onStoreReturn() { close(Store); }

// Over an officer's lessons: there the ship waits on.
void FunctionBar::onShowStore(int32_t tab) {
    const auto store = engine::make<StoreLayer>(Callback{this, &FunctionBar::onStoreReturn2});
    store->onShowBuy(tab);
    put(Store, store);
}
// Unlike onStoreReturn it does not set the ship sailing, because the officers' screen is still
// open below.
void FunctionBar::onStoreReturn2() { put(Store, nullptr); }
