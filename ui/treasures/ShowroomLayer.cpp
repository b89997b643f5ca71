#include "ui/treasures/ShowroomLayer.h"

#include "controller/GameController.h"
#include "foundation/Global.h"
#include "model/Storage.h"
#include "ui/frame/ShareBar.h"
#include "ui/treasures/MyTreasuresLayer.h"
#include "ui/treasures/TreasureExchangeLayer.h"
#include "ui/treasures/TreasureRewardLayer.h"
#include "ui/treasures/TreasureStorageLayer.h"

using engine::Ref;

struct ShowroomLayer::TabRow {
    const char* caption;
    engine::Point place;
    Ref<ViewLayer> (*build)();
};

namespace {

constexpr int showroomPriority = -178, sharePriority = -256;
constexpr int screenZ = 20, shareZ = 100;

template <class Screen>
Ref<ViewLayer> build() {
    return engine::make<Screen>();
}

} // namespace

// On the frame's upper edge.
constexpr std::array<ShowroomLayer::TabRow, 4> ShowroomLayer::rows{{
    {"STRING_2102", {110, 530}, build<MyTreasuresLayer>},
    {"STRING_2103", {258, 530}, build<TreasureRewardLayer>},
    {"STRING_2104", {635, 530}, build<TreasureExchangeLayer>},
    {"STRING_2105", {783, 530}, build<TreasureStorageLayer>},
}};

ShowroomLayer::ShowroomLayer(const engine::Callback& onClose) {
    setTouchPriority(showroomPriority);
    setTouchEnabled(true);
    setTargetShowHideStyle(this, _ShowStyleSlideUp, _HideStyleSwingDown);

    placePicture(this, "treasure-bg.png", {480, 320});
    placePicture(this, BWLocalizedStringNeedPrefix("treasure-room-name.png"), {447, 570});
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    placeButton(menu, "close.png", {893, 530}, onClose);
    std::vector<Ref<Button>> buttons;
    for (const TabRow& row : rows)
        buttons.push_back(
            placeButton(menu, "treasure-tab1.png", row.place, nullptr, BWLocalizedString(row.caption)));
    tabs = engine::make<Tabs>(std::move(buttons), engine::Callback{this, &ShowroomLayer::onTab});
    menu->addChild(tabs);
    tabs->choose(0);
    GameController::singleton()->RequestDownloadGoodsListInStorage(Storage::treasures);
}

void ShowroomLayer::onTab(int number) {
    if (open) open->removeFromParent();
    open = screens[size_t(number)];
    if (!open) open = screens[size_t(number)] = rows[size_t(number)].build();
    addChild(open, screenZ);
}

void ShowroomLayer::addShareUI() { addChild(engine::make<ShareBar>(sharePriority), shareZ); }
