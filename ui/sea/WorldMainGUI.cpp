#include "ui/sea/WorldMainGUI.h"

#include "foundation/Device.h"
#include "foundation/Global.h"
#include "script/ScriptMgr.h"
#include "ui/frame/EmptyPlace.h"
#include "ui/frame/FunctionBar.h"
#include "ui/frame/GameView.h"
#include "ui/frame/NoNetBar.h"
#include "ui/frame/SailingBar.h"
#include "ui/frame/ShareBar.h"
#include "ui/frame/TopBar.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr int barZ = 20, chartZ = 30;
constexpr uint64_t shared = 1;

} // namespace

WorldMainGUI::WorldMainGUI()
    : functions(engine::make<FunctionBar>()),
      sailing(engine::make<SailingBar>(functions.get(), engine::Callback{this, &WorldMainGUI::onWorldMapClick})) {
    addChild(engine::make<TopBar>(), barZ);
    addChild(engine::make<ShareBar>(engine::Menu::defaultPriority), barZ);
    if (!g_NetworkState) placeNode(this, engine::make<NoNetBar>(), {0, -16}, barZ);
    addChild(sailing, barZ);
    addChild(functions, barZ);
}

bool WorldMainGUI::setHighlight(std::string_view key) {
    return functions->setHighlight(key) || sailing->setHighlight(key);
}

void WorldMainGUI::onWorldMapClick() {
    onAreaMapClose();
    chart = engine::make<EmptyPlace>(BWLocalizedString("STRING_1022"), BWLocalizedString("STRING_0007"),
                                     engine::Callback{this, &WorldMainGUI::onAreaMapClose});
    addChild(chart, chartZ);
    GameView::singleton()->setSailingActive(false, shared);
}

void WorldMainGUI::onAreaMapClose() {
    if (!chart || ScriptMgr::singleton()->onPrepareCloseChart()) return;
    chart->removeFromParent();
    chart = nullptr;
    GameView::singleton()->setSailingActive(true, shared);
    ScriptMgr::singleton()->onCloseChart();
}
