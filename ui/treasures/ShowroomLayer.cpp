/*
 * Sets up the cabinet: backdrop, close button, tabs and the four pages behind them. A press on a
 * tab reaches onTab, which shows the page of the same number, so the tabs must stand in the same
 * order as the page makers in the constructor. The first page is opened at once.
 */
#include "ui/treasures/ShowroomLayer.h"

#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "model/Storage.h"
#include "model/TreasureMgr.h"
#include "platform/engine/PictureReader.h"
#include "ui/frame/ShareBar.h"
#include "ui/toolkit/Place.h"
#include "ui/treasures/MyTreasuresLayer.h"
#include "ui/treasures/TreasureExchangeLayer.h"
#include "ui/treasures/TreasureNiche.h"
#include "ui/treasures/TreasureRewardLayer.h"
#include "ui/treasures/TreasureStorageLayer.h"

using engine::Ref;

namespace {

constexpr int showroomPriority = -178;
constexpr int menuZ = 20, shareZ = 100;

// The tabs stand on the frame's upper edge, two at each side of the name.
constexpr struct {
    const char* caption;
    float x;
} tabs[] = {{"STRING_2102", 110}, {"STRING_2103", 258}, {"STRING_2104", 635}, {"STRING_2105", 783}};
constexpr float tabHeight = 530;

} // namespace

// The sheet member is declared before the pages, so it is built before them and destroyed after
// them.
ShowroomLayer::ShowroomLayer(const engine::Callback& onClose)
    : pages(this, {engine::make<MyTreasuresLayer>, engine::make<TreasureRewardLayer>,
                   engine::make<TreasureExchangeLayer>, engine::make<TreasureStorageLayer>}) {
    setTouchPriority(showroomPriority);
    setTouchEnabled(true);
    setTargetShowHideStyle(this, _ShowStyleSlideUp, _HideStyleSwingDown);

    placePicture(this, "treasure-bg.png", {480, 320});
    placePicture(this, BWLocalizedStringNeedPrefix("treasure-room-name.png"), {447, 570});
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, menuZ);
    placeButton(menu, "close.png", {893, 530}, onClose);
    std::vector<Ref<Button>> buttons;
    for (const auto& tab : tabs)
        buttons.push_back(
            placeButton(menu, "treasure-tab1.png", {tab.x, tabHeight}, nullptr, BWLocalizedString(tab.caption)));
    // The buttons have no callback of their own; the Tabs node takes them over and reports through
    // onTab.
    menu->addChild(engine::make<Tabs>(std::move(buttons), engine::Callback{this, &ShowroomLayer::onTab}));
    pages.show(0);
    // The swap dialog and the swap board hold the size of this storage's list against its places,
    // so it is asked for here, whichever tab is opened later.
    treasureDesk().RequestDownloadGoodsListInStorage(Storage::treasures);
}

void ShowroomLayer::readPicturesAhead() {
    std::vector<std::string> names{"gui-showroom.png"};
    // Covers the icons of the first page of treasures, the one that the cabinet opens with. The
    // list may have fewer than eight entries, hence the test for null.
    for (size_t i = 0; i < shelfPlaces; ++i)
        if (const Treasure* treasure = TreasureMgr::singleton()->getTreasureFromListAtIndex(int32_t(i)))
            names.push_back(treasure->getIcon());
    engine::PictureReader::begin(names);
}

void ShowroomLayer::addShareUI() { addChild(engine::make<ShareBar>(dialogPriority), shareZ); }
