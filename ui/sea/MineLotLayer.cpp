/*
 * Shows a mine city's name, description and yield, the battles left and the price of more. The
 * constructor only lays out fixed texts, empty labels and buttons; updateMineByID then fills them
 * for one city. The battle count and price come from the mine desk at that call and again when a
 * player update arrives. Both ways out hide the popup, but only closing lets the ship sail on;
 * entering posts the mine's grade instead.
 */
#include "ui/sea/MineLotLayer.h"

#include "controller/CityCommands.h"
#include "controller/GameListener.h"
#include "controller/MineCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/sea/MineBattles.h"
#include "ui/sea/MineYield.h"
#include "ui/sea/Sailing.h"
#include "world/CMineLotCollect.h"
#include "world/MineRecords.h"

namespace {

constexpr float left = 260, width = 440;

int32_t gradeOf(uint32_t cityID) { return CMineLotCollect::getGradeByCityID(cityID); }

} // namespace

MineLotLayer::MineLotLayer() : Popup(590) {
    hear({ListenerKind::Player});
    placePicture(this, "gui-mine-lot-title.png", {480, 560})->setScale(1.5f, 1);
    name = placeText(this, "", {480, 561}, fonts::large, inks::dark, Align::Center, 300);
    description = placeRichText(this, "", {left, 524}, width, fonts::normal, inks::dark);
    placeText(this, BWLocalizedString("STRING_4036"), {left, 392}, fonts::normal, inks::darkRed, Align::Left,
              width);
    placeText(this, BWLocalizedString("STRING_4039"), {left, 216}, fonts::normal, inks::darkRed, Align::Left,
              width);
    battles = placeText(this, "", {left, 180}, fonts::normal, inks::dark, Align::Left, 270);
    buy = placeButton(menu, "gui-mine-buybattle.png", {620, 190}, {this, &MineLotLayer::onBuyClick});
    price = placeText(buy.get(), "", {98, 31}, fonts::raisedNormal, inks::cream, Align::Center, 100, 1);
    placeButton(menu, "common-button-bg-2.png", {480, 92}, {this, &MineLotLayer::onEnterClick},
                BWLocalizedString("STRING_4037"));
}

void MineLotLayer::updateMineByID(uint32_t cityID) {
    city = cityID;
    const _GameCity port = cityDesk().gameCityByID(cityID);
    name->setText(port.name);
    description->setText(port.description);
    // The yield node is built for one grade and can't be refilled. On a second call the old one
    // has to go first, or two tables would lie over each other.
    if (yield) yield->removeFromParent();
    yield = placeNode(this, engine::make<MineYield>(_mineIslandGrade(gradeOf(cityID))), {480, 308});
    showBattles();
}

// --- Battles ---

void MineLotLayer::showBattles() {
    const int64_t cost = mineDesk().getBuyFightTimesGoldCost();
    battles->setText(StringWithFormat(BWLocalizedString("STRING_4040"), mineDesk().getFightTimes()));
    price->setText(StringWithFormat(BWLocalizedString("STRING_4035"), cost));
    buy->setPicture(cost > 0 ? "gui-mine-buybattle.png" : "gui-mine-buybattle-disable.png");
    // A cost of zero or less means that nothing can be bought: picture and touch change together,
    // while the text still shows the number.
    buy->setEnabled(cost > 0);
}

void MineLotLayer::onBuyClick() { MineBattles::offer(); }

// --- In, or away ---

void MineLotLayer::onEnterClick() {
    hide();
    // The grade is worked out from the city last given to updateMineByID and travels as decimal
    // text, so whoever receives the message has to parse it.
    BWPostMessage(messageEnterMine, StringObjectWithFormat("%d", gradeOf(city)));
    ScriptMgr::singleton()->onEnterMining();
}

void MineLotLayer::onClose() {
    hide();
    sailOn();
}
