/*
 * Lets the player put coins into the port or take relief from it, and shows his purse. Investing
 * runs from the button through the HowMany dialog, whose number showAmount follows, to
 * doInvestmentInCity and a message; the script hears of it when that message ends. Relief takes
 * the same way without a dialog. Player updates renew the purse and decide whether the relief
 * button is there.
 */
#include "ui/city/GovernmentLayer.h"

#include "controller/CityCommands.h"
#include "controller/GameListener.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "platform/engine/Action.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/toolkit/MessageBox.h"

namespace {

constexpr int beamZ = 20, barZ = 50;

uint32_t here() { return cityDesk().gameCity().id; }

// Money, marked up red when he hasn't got it, with what his officer adds.
std::string amountText(int64_t coins, bool canPay) {
    // What the officer adds is the skill's result less the coins: if 1000 coins become 1100, the
    // text gives 1000 and a green (+100). Without a gain the second part is left out.
    const int64_t with = int64_t(SkillTotalMgr::forPlayer(skills::investment, float(coins)));
    std::string text = (canPay ? "<color=96,73,45>" : "<color=255,0,0>") + FormatNumber(coins);
    if (with > coins) text += " <color=0,150,50>(+" + FormatNumber(with - coins) + ")";
    return text;
}

} // namespace

GovernmentLayer::GovernmentLayer(CityContainer& hub)
    : House("government", {"gui-goverment"}, "STRING_1400%d", {200, 440},
            {&hub, &CityContainer::onGovernmentReturn}) {
    hear({ListenerKind::Player});
    investment = placeThing({"investment", "relief-icon.png", "STRING_8002", {255, 55}, {95, 39}, Function::Invest},
                            {this, &GovernmentLayer::onInvestmentClick});
    // This one names no Function, so updateFromUnlock in House leaves its visibility to
    // updateFromPlayer. The investment button is shown or hidden there by Function::Invest.
    relief = placeThing({"relief", "investment-icon.png", "STRING_8003", {705, 145}, {85, 39}},
                        {this, &GovernmentLayer::onReliefClick});
    purse = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {728, 588}, barZ);
    placeInvesting();
    placeSunbeams();
}

// They come and go through the high windows, each in its own time.
void GovernmentLayer::placeSunbeams() {
    using namespace engine::actions;
    constexpr float begins[] = {0, 2, 4, 5}, round = 15;
    for (int32_t i = 0; i < 4; ++i) {
        const auto beam = placePicture(this, StringWithFormat("shine-%d.png", i), {960, 640}, beamZ);
        beam->setAnchor({1, 1});
        beam->setScale(10);
        // Each round lasts 15 seconds whatever the start: the third beam waits 4, fades and rests
        // for 8, then waits 3. So the beams keep their distance for ever. A start above 7 would
        // make the last wait negative.
        beam->run(forever(
            sequence({wait(begins[i]), fadeTo(2, 100), wait(2), fadeTo(4, 255), wait(round - begins[i] - 8)})));
    }
}

// --- Investing ---

void GovernmentLayer::placeInvesting() {
    investing = engine::make<HowMany>(BWLocalizedString("STRING_8002"),
                                      engine::Callback{this, &GovernmentLayer::onSureInvestmentClick},
                                      [this](int coins) { showAmount(coins); });
    addChild(investing, windowZ);
    engine::Node* on = investing.get();
    placeText(on, cityDesk().gameCity().name, {280, 450}, fonts::normal, inks::brown, Align::Left, 360);
    placeText(on, BWLocalizedString("STRING_8004"), {280, 390}, fonts::normal, inks::brown, Align::Left, 190);
    boom = placeText(on, "", {480, 390}, fonts::normal, inks::brown, Align::Left, 180);
    total = placeRichText(on, "", {280, 354}, 400, fonts::normal, inks::brown, Align::Left);
    placeText(on, BWLocalizedString("STRING_8005"), {280, 316}, fonts::normal, inks::brown, Align::Left, 200);
    placePicture(on, "coin-icon-small.png", {500, 316});
    amount = placeRichText(on, "", {524, 316}, 190, fonts::normal, inks::brown, Align::Left);
}

void GovernmentLayer::onInvestmentClick() {
    TrackMgr::singleton()->addTrackAction(_TrackGovInvest);
    stopHighlight(investment);
    const _GameCity city = cityDesk().gameCity();
    // The texts are filled at each press, since placeInvesting runs only once and the port's
    // figures may have changed since.
    boom->setText(FormatNumber(city.boom));
    total->setText(StringWithFormat(BWLocalizedString("STRING_8008"), FormatNumber(city.totalInvestment)));
    investing->ask(_GameCity::investmentStep, int(city.maxInvestment), _GameCity::investmentStep);
    ScriptMgr::singleton()->onPrepareInvest(city.id);
}

void GovernmentLayer::showAmount(int coins) {
    // Exactly enough coins count as enough. The same answer colours the sum and goes to the
    // dialog, so the two can't disagree.
    const bool canPay = playerDesk().gamePlayer().coins >= coins;
    amount->setText(amountText(coins, canPay));
    investing->setPossible(canPay);
}

void GovernmentLayer::onSureInvestmentClick() {
    // A refused investment ends here, with no message and no word to the script.
    if (!cityDesk().doInvestmentInCity(investing->number())) return;
    MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_8007"), cityDesk().gameCity().name),
                       {this, &GovernmentLayer::onInvestmentEnd});
}

void GovernmentLayer::onInvestmentEnd() { ScriptMgr::singleton()->onInvest(here()); }

// --- Relief ---

void GovernmentLayer::onReliefClick() {
    TrackMgr::singleton()->addTrackAction(_TrackGovAlms);
    stopHighlight(relief);
    // The button follows player updates, so the need is asked for again before coins are handed
    // out.
    if (!cityDesk().needReliefInCity()) return;
    const int32_t coins = cityDesk().playerGetReliefInCity();
    MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_8006"), FormatNumber(coins)),
                       {this, &GovernmentLayer::onReliefEnd});
}

void GovernmentLayer::onReliefEnd() { ScriptMgr::singleton()->onRelief(); }

void GovernmentLayer::updateFromPlayer(const _GamePlayer& player) {
    purse->updateCoins(player.coins, true);
    relief->setVisible(cityDesk().needReliefInCity());
}
