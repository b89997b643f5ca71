/*
 * Adds a port's card to the area map: choosing a port fills the card, shows it and tells the
 * script, and hiding the chart hides the card too.
 */
#include "ui/sea/InformationLayer.h"

#include "script/ScriptMgr.h"
#include "ui/sea/CityListLayer.h"
#include "ui/sea/HotPopLayer.h"

namespace {

constexpr int cardZ = 100;

} // namespace

InformationLayer::InformationLayer(std::function<bool()> staysOpen)
    : AreaMap(std::move(staysOpen)), card(engine::make<HotPopLayer>()) {
    addChild(card, cardZ);
}

void InformationLayer::onSelectCity(uint32_t cityID) {
    // Filled before it is shown, so it doesn't open with the last port.
    card->updateCity(cityID, canSailThere());
    card->show();
    ScriptMgr::singleton()->onOpenCityDetail(cityID);
}

void InformationLayer::hide() {
    card->hideWithStyle(_HideStyleNone);
    cities->hideWithStyle(_HideStyleNone);
    AreaMap::hide();
}

bool InformationLayer::setHighlight(std::string_view key) {
    return key == "autosail" ? card->highlightGo() : AreaMap::setHighlight(key);
}
