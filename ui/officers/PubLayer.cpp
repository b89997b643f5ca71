/*
 * Puts two things to click into the pub's house view, one for enlisting officers and one for the
 * lottery, and opens a window for each. The enlist window is made once and kept, while the lottery
 * is made anew each time and dropped when it closes.
 */
#include "ui/officers/PubLayer.h"

#include "online/PackSend.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/officers/EnlistLayer.h"
#include "ui/shop/LotteryView.h"

PubLayer::PubLayer(CityContainer& hub)
    : House("pub", {"gui-pub"}, "STRING_1300%d", {200, 460}, {&hub, &CityContainer::onPubReturn}) {
    hire = placeThing({"enlist", "hire-adjutant-button.png", "STRING_6009", {505, 325}, {95, 34}, Function::Enlist},
                      {this, &PubLayer::onEnlistClick});
    lottery =
        placeThing({"lottery", "lottery-rukoutubiao.png", "STRING_8116", {205, 225}, {91, 34}, Function::Lottery},
                   {this, &PubLayer::onLotteryClick});
    // What has been drawn last, and his own numbers.
    PackSend::singleton()->sendQueryLastAndNewLuckNum();
}

// The enlist window gets the key first, if it has been made; the house sees only what that window
// declines.
bool PubLayer::setHighlight(std::string_view key) {
    if (guests && guests->setHighlight(key)) return true;
    return House::setHighlight(key);
}

void PubLayer::onEnlistClick() {
    if (!guests) addChild(guests = engine::make<EnlistLayer>(), windowZ);
    stopHighlight(hire);
    guests->show();
    ScriptMgr::singleton()->onPrepareEnlist();
}

void PubLayer::onLotteryClick() {
    stopHighlight(lottery);
    // A second click while the lottery is open adds no second window.
    if (game) return;
    game = engine::make<LotteryView>(engine::Callback{this, &PubLayer::onLotteryClose});
    addChild(game, windowZ);
}

void PubLayer::onLotteryClose() {
    game->removeFromParent();
    game = nullptr;
}
