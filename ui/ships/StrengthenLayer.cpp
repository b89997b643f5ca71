/*
 * Lets the player pick a ship and pay for an attempt to give her one more star, with gold as an
 * extra price for certainty. The picked row, chosen, and the flag sureSuccess are the state that
 * the handlers share, while the data of the next level is looked up afresh through nextStar().
 * News of the fleet, a touch on a row or the choice of certainty leads to showShip(), which fills
 * the numbers, sets the buttons and ends in showPrice(). Questions are answered through callbacks,
 * which read the desk again instead of keeping a ship.
 */
#include "ui/ships/StrengthenLayer.h"

#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "model/CForge.h"
#include "model/Ship.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GoldStore.h"
#include "ui/ships/NewStar.h"
#include "ui/ships/ShipLook.h"
#include "ui/ships/ShipPlace.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr int effectZ = 60;

// What a star makes better.
constexpr struct {
    // Row i of the window shows entry i, so the table must have as many entries as rows has
    // places, and its sequence is the one from top to bottom. The member pointer picks the
    // matching gain out of getGains().
    ShipNumber number;
    int32_t _AppendAttrib::*attribute;
} improved[] = {
    {_ShipLoad, &_AppendAttrib::burden},     {_ShipAttack, &_AppendAttrib::attack},
    {_ShipDefence, &_AppendAttrib::defense}, {_ShipSpeed, &_AppendAttrib::speed},
    {_ShipRange, &_AppendAttrib::range},     {_ShipHull, &_AppendAttrib::durable},
};

// What the player is told of an attempt. The stars are those that she has, or had hoped for.
constexpr struct {
    EForgeResult result;
    const char* text;
    // Added to the level that the ship has when report() is called. A failed attempt from level 3
    // therefore names the stars of level 4, while a successful one needs no addition, because the
    // ship is read again after forging.
    int64_t starsMore = 0;
} reports[] = {
    {EForgeResult::Forged, "STRING_05003"},      {EForgeResult::AtTheTop, "STRING_05001"},
    {EForgeResult::CoinsShort, "STRING_05002"},  {EForgeResult::GoldShort, "STRING_05005"},
    {EForgeResult::Failed, "STRING_05004", 1},   {EForgeResult::NoSuchLevel, "CHECK_DATA_FAILED"},
    {EForgeResult::ShipDamaged, "STRING_05006"},
};

// Shows the text of the row that matches the result. A result without a row is passed over in
// silence, so a new one needs an entry above.
void report(EForgeResult result, const _GameShip& ship) {
    for (const auto& row : reports) {
        if (row.result != result) continue;
        FloatMessage::showContent(
            StringWithFormat(BWLocalizedString(row.text), ship.name, starsText(ship.forgeLevel + row.starsMore)));
    }
}

} // namespace

StrengthenLayer::StrengthenLayer() {
    setTouchPriority(-148);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    hear({ListenerKind::Boat, ListenerKind::Player});
    addChild(WindowBackground::window());
    coins = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {230, 566});
    gold = placeNode(this, engine::make<GoldBar>(GoldBar::Big), {450, 566});
    placePicture(this, "gui-stren-bg1.png", {241, 306});
    ship = placeNode(
        this, engine::make<LargeShip>(engine::Point{241, 484}, engine::Point{241, 310}, engine::Point{241, 116}),
        {}, 1);
    placeNumbers();
    placePicture(this, "ship-list-bar.png", {820, 320});
    list = placeListWithoutFrame(this, &source, {726, 84, 190, 470});
    // The layer takes the touches itself, in tableCellTouched(); source is handed over above for
    // the rows.
    list->setTableDelegate(this);
    list->setCellHighlight(false);
    count = placeText(this, "", {820, 58}, fonts::small, inks::brown, Align::Center, 190);

    const auto menu = placeMenu(this, engine::Menu::defaultPriority, 10);
    makeSure = placeButton(menu, "common-button-bg-2.png", {560, 210}, {this, &StrengthenLayer::onSuccessClick},
                           BWLocalizedString("STRING_2217"));
    strengthen = placeButton(menu, "common-button-bg-2.png", {560, 110},
                             {this, &StrengthenLayer::onStrengthenClick}, BWLocalizedString("STRING_2220"));
    placePricedButton(menu, "cost-gold-button.png", {690, 580}, {this, &StrengthenLayer::onMorePlaces},
                      BWLocalizedString("STRING_2078"));
    placeButton(menu, "close.png", {900, 580}, {this, &StrengthenLayer::onCloseClick});
}

void StrengthenLayer::placeNumbers() {
    placePicture(this, "gui-stren-bg2.png", {560, 306});
    placeText(this, BWLocalizedString("STRING_2215"), {540, 515}, fonts::small, inks::dark, Align::Center, 90, 1);
    placeText(this, BWLocalizedString("STRING_2216"), {624, 515}, fonts::small, inks::dark, Align::Center, 84, 1);
    for (size_t i = 0; i < rows.size(); ++i) {
        // The first row stands at 480 and each further one 35 lower, which puts the sixth at 480 -
        // 35 * 5 = 305.
        const float y = 480 - 35 * float(i);
        placePicture(this, signOf(improved[i].number), {470, y}, 1);
        placeNode(this, ValueBackground::valueBarWithWidth(100), {492, y - 14}, 1);
        rows[i].value = placeText(this, "", {504, y}, fonts::small, inks::dark, Align::Left, 80, 2);
        rows[i].gain = placeText(this, "", {604, y}, fonts::small, inks::green, Align::Left, 70, 2);
    }
    placeText(this, BWLocalizedString("STRING_2219"), {520, 260}, fonts::normal, inks::dark, Align::Center, 110, 1);
    rate = placeText(this, "", {620, 260}, fonts::normal, inks::red, Align::Center, 80, 1);
    placeText(this, BWLocalizedString("STRING_2218"), {490, 161}, fonts::small, inks::dark, Align::Center, 70, 1);
    placeNode(this, ValueBackground::valueBarWithWidth(130), {532, 147}, 1);
    currency = placePicture(this, "coin-icon-small.png", {544, 161}, 2);
    price = placeText(this, "", {566, 161}, fonts::small, inks::brown, Align::Left, 92, 2);
}

void StrengthenLayer::onMorePlaces() { ShipPlace::offer(); }

void StrengthenLayer::show() {
    ViewLayer::show();
    // The constructor leaves the labels empty, and the fleet may have changed while the window was
    // hidden, so each opening fills it again.
    updateFromBoat();
}

void StrengthenLayer::onCloseClick() {
    // A certainty that was chosen but not used ends with the window. Nothing is lost by that,
    // since onSureAddSuccessCick() only sets the flag.
    sureSuccess = false;
    hide();
    ScriptMgr::singleton()->onCloseStrengthen();
}

void StrengthenLayer::updateFromPlayer(const _GamePlayer& player) {
    coins->updateCoins(player.coins, true);
    gold->updateGolds(player.gold, true);
    // The colour of the price depends on what the purse holds, so it has to follow each change of
    // coins or gold.
    showPrice();
}

void StrengthenLayer::updateFromBoat() {
    const int32_t ships = shipDesk().numOfBoat();
    count->setText(BWLocalizedString("STRING_2221") + StringWithFormat(" %d/%d", ships, shipDesk().maxnumOfBoat()));
    // The fleet may have shrunk: with chosen at 4 and three ships left, the choice returns to row
    // 0. In an empty fleet it is 0 as well, and there is no row to select.
    if (chosen >= ships) chosen = 0;
    if (ships > 0) list->select(uint32_t(chosen));
    list->refresh();
    showShip();
}

void StrengthenLayer::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    const int32_t row = int32_t(cell->objectID());
    // Certainty is chosen for one ship. Another row drops it, a second touch on the same row keeps
    // it.
    if (row != chosen) sureSuccess = false;
    chosen = row;
    list->refresh();
    showShip();
}

// --- What a star would bring ---

const CForgeData* StrengthenLayer::nextStar() const {
    // An id of 0 stands for no ship. A ship of level 2 is looked up with level 3. The result can
    // be null, and callers have to test it before they read a price or a gain.
    const _GameShip her = shipDesk().gameShipAtIndex(chosen);
    return her.id == 0 ? nullptr : CForge::singleton()->FindForgeData(her.id, her.forgeLevel + 1);
}

void StrengthenLayer::showShip() {
    const _GameShip her = shipDesk().gameShipAtIndex(chosen);
    const CForgeData* next = nextStar();
    if (her.id != 0) ship->show(her);
    else ship->showNone();
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i].value->setText(her.id != 0 ? numberOf(her, improved[i].number) : "");
        // Reads the field that the table names for this row. Without a next level, or with a gain
        // of 0, the green label stays empty instead of showing +0.
        const int32_t gain = next ? next->getGains().*improved[i].attribute : 0;
        rows[i].gain->setText(gain > 0 ? StringWithFormat("+%d", gain) : "");
    }
    // Certainty goes before the rate in the data: a rate of 35 reads 35%, and 100% once certainty
    // is chosen. With neither certainty nor a next level it reads 0%.
    rate->setText(StringWithFormat("%d%%", sureSuccess ? 100 : next ? next->getRate() : 0));
    // Stays enabled at the top level too, so that a touch there can tell the player that the ship
    // has all her stars.
    strengthen->setEnabled(her.id != 0);
    // Certainty needs a next level to try for, and it can be chosen only once for an attempt.
    makeSure->setEnabled(next && her.forgeLevel < Ship::maxForgeLevel && !sureSuccess);
    showPrice();
}

void StrengthenLayer::showPrice() {
    const CForgeData* next = nextStar();
    const bool forGold = next && next->isForGold();
    // The level's own price is either in gold or in coins. The gold for certainty is not part of
    // it and appears only in the questions.
    const int64_t cost = !next ? 0 : forGold ? next->getCostGold() : next->getCost();
    const _GamePlayer purse = playerDesk().gamePlayer();
    currency->setPicture(forGold ? "gold-icon-small.png" : "coin-icon-small.png");
    price->setText(next ? FormatNumber(cost) : "");
    // Red means that the purse is short in the currency of this level: 700 coins against a price
    // of 800 are red, exactly 800 are brown.
    price->setColor(BWForegroundColor((forGold ? purse.gold : purse.coins) < cost ? inks::red : inks::brown));
}

// --- To try it ---

void StrengthenLayer::onStrengthenClick() {
    const _GameShip her = shipDesk().gameShipAtIndex(chosen);
    if (her.id == 0) return;
    if (her.forgeLevel >= Ship::maxForgeLevel) return report(EForgeResult::AtTheTop, her);
    const CForgeData* next = nextStar();
    if (!next) return;
    const bool forGold = next->isForGold();
    // Adds up all the gold that this attempt takes. With 50 for certainty and a gold price of 30
    // it is 80; with a price in coins and certainty it is 50, and without certainty 0.
    const int64_t inGold = (sureSuccess ? next->getGold() : 0) + (forGold ? next->getCostGold() : 0);
    // Where no gold is at stake, the attempt goes ahead without a question.
    if (inGold <= 0) return onSureStrenClick();
    const std::string stars = starsText(next->getLevel()), golden = FormatNumber(inGold);
    // For a price in gold the sum already holds both parts. For a price in coins the question also
    // gets the coins as a fourth value.
    const std::string question = forGold
                                     ? StringWithFormat(BWLocalizedString("STRING_2225"), her.name, stars, golden)
                                     : StringWithFormat(BWLocalizedString("STRING_2223"), her.name, stars, golden,
                                                        FormatNumber(next->getCost()));
    MessageBox::showConfirmCancel(question, {this, &StrengthenLayer::onSureStrenClick});
}

void StrengthenLayer::onSureStrenClick() {
    // Also runs as the answer to the question, and the fleet may be a different one by then.
    if (shipDesk().gameShipAtIndex(chosen).id == 0) return;
    const EForgeResult result = shipDesk().forgeShip(chosen, sureSuccess);
    // Only an attempt that took place uses up the certainty. After a refusal, such as too few
    // coins, it is kept for the next try.
    const bool isOver = result == EForgeResult::Forged || result == EForgeResult::Failed;
    if (isOver) sureSuccess = false;
    if (result == EForgeResult::Forged) addChild(engine::make<NewStar>(), effectZ);
    updateFromBoat();
    // Reads the ship again, because the level in an earlier copy would not have the new star.
    report(result, shipDesk().gameShipAtIndex(chosen));
}

void StrengthenLayer::onSuccessClick() {
    const _GameShip her = shipDesk().gameShipAtIndex(chosen);
    const CForgeData* next = nextStar();
    // Comes before the other tests, so a damaged ship is told about her hull first: 90 of 100 is
    // enough to be turned away.
    if (her.curDurable < her.attributes.durable) return report(EForgeResult::ShipDamaged, her);
    if (!next || sureSuccess) return;
    // He must own the gold for certainty and also the level's price if that is in gold. With 50
    // and 30 he needs 80, although the question names only the 50.
    const int64_t needed = next->getGold() + (next->isForGold() ? next->getCostGold() : 0);
    if (playerDesk().gamePlayer().gold < needed) return GoldStore::offer(BWLocalizedString("STRING_6019"));
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_2222"), FormatNumber(next->getGold())),
                                  {this, &StrengthenLayer::onSureAddSuccessCick});
}

void StrengthenLayer::onSureAddSuccessCick() {
    // Takes no gold here. The flag goes to forgeShip() with the next attempt, and until then
    // showShip() shows 100% and disables the button.
    sureSuccess = true;
    showShip();
}
