/*
 * Runs a window with three tabs, whose captions, opening conditions and page builders come from
 * one table. The number of a tab is its place in that table, and the tab buttons, the pages and
 * the remembered choice all use it. chooseTab() only notes a number; show() hides the tabs that
 * are not open yet and then applies it.
 */
#include "ui/ships/ShipStoreLayer.h"

#include "controller/CityCommands.h"
#include "foundation/Global.h"
#include "model/FunctionMgr.h"
#include "script/ScriptMgr.h"
#include "ui/ships/BuyComponentLayer.h"
#include "ui/ships/BuyPaperLayer.h"
#include "ui/ships/BuyShipLayer.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr struct {
    const char* caption;
    Function opensWith;
    engine::Ref<ViewLayer> (*build)();
} kinds[] = {
    {"STRING_2006", Function::BuyShip, []() -> engine::Ref<ViewLayer> { return engine::make<BuyShipLayer>(); }},
    {"STRING_2007", Function::BuyPaper, []() -> engine::Ref<ViewLayer> { return engine::make<BuyPaperLayer>(); }},
    {"STRING_2008", Function::BuyPart,
     []() -> engine::Ref<ViewLayer> { return engine::make<BuyComponentLayer>(); }},
};
// The place of BuyComponentLayer in kinds; it must move with that row.
constexpr int parts = 2;

} // namespace

ShipStoreLayer::ShipStoreLayer() : pages(this, {kinds[0].build, kinds[1].build, kinds[2].build}) {
    setTouchPriority(-158);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStyleSwingDown, _HideStyleNone);
    addChild(WindowBackground::window());
    placePicture(this, "line-h.png", {480, 536});
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 60);
    std::vector<std::string> captions;
    for (const auto& kind : kinds) captions.push_back(BWLocalizedString(kind.caption));
    tabs = placeTabs(menu, "ship-table-button.png", {210, 570}, {196, 0}, {this, &ShipStoreLayer::onPageClick},
                     captions);
    close = placeButton(menu, "close.png", {900, 574}, {this, &ShipStoreLayer::onCloseClick});
}

void ShipStoreLayer::show() {
    ViewLayer::show();
    // Asked at every showing, because a function may have opened since the window was built.
    for (int i = 0; i < int(std::size(kinds)); ++i)
        tabs->button(i)->setVisible(FunctionMgr::singleton()->isOpen(kinds[i].opensWith));
    // The last tab is remembered, so a store that is shown again returns to it unless chooseTab()
    // came between.
    tabs->choose(current);
}

void ShipStoreLayer::onPageClick(int tab) {
    current = tab;
    BWSetSpriteHighlight(tabs->button(tab)->sprite(), false);
    pages.show(size_t(tab));
}

// False means that the key is not known here, and the yard then tries its own buttons.
bool ShipStoreLayer::setHighlight(std::string_view key) {
    if (key == "buyshipclose") BWSetSpriteHighlight(close->sprite(), true);
    else if (key == "buyPartTab") BWSetSpriteHighlight(tabs->button(parts)->sprite(), true);
    else return false;
    return true;
}

void ShipStoreLayer::onCloseClick() {
    hide();
    BWSetSpriteHighlight(close->sprite(), false);
    ScriptMgr::singleton()->onLeaveShipStore(cityDesk().gameCity().id);
}
