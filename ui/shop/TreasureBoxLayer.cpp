/*
 * The lucky chest: its possible contents, and opening it for gold or for free. The contents are
 * drawn once, either at construction or when the ordered data arrives, and the free button, which
 * drawItems creates, doubles as the sign that this is done. Both ways of opening end in open,
 * which checks gold and room, takes what the box desk has drawn, and shows and announces it. They
 * differ in that gold brings a question first, while the free way goes straight on.
 */
#include "ui/shop/TreasureBoxLayer.h"

#include <algorithm>

#include "controller/BagCommands.h"
#include "controller/BoxCommands.h"
#include "controller/GameClock.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "model/Player.h"
#include "online/BoxAward.h"
#include "online/CFloatMsg.h"
#include "online/PackSend.h"
#include "online/TreasureBoxMgr.h"
#include "ui/frame/Purchase.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

constexpr engine::Color ink{63, 51, 3}, title{83, 10, 1};
constexpr int cardZ = 90;
// The keys 1 and 2 are the answers of tryToOpen, and the two must change together.
constexpr Refusal refusals[] = {{1, "STRING_02008", Refusal::GoldShort}, {2, "STRING_0047"}};

bool isThing(const _Award& award) { return award.type == _AwardTypeProp || award.type == _AwardTypeBox; }

// Each slot may bring one, and the bag must have room for all of them.
int32_t roomNeeded() {
    const auto& slots = boxDesk().mayGetFromBox();
    const auto canBeThing = [](const std::vector<_Award>& slot) { return std::ranges::any_of(slot, isThing); };
    // Counts the slots that may bring a property or a box, with a floor of 2: one such slot still
    // asks for 2 places, four ask for 4.
    return std::max(2, int32_t(std::ranges::count_if(slots, canBeThing)));
}

// Of things there is always one.
_GameAward whatCame(const _Award& award) {
    _GameAward got = asOneAward(award);
    if (isThing(award)) got.number = 1;
    return got;
}

} // namespace

TreasureBoxLayer::TreasureBoxLayer() {
    setVisible(false);
    hear({ObserverKind::TreasureBoxLoadFinish});
    placePicture(this, "treasure-box-bg.png", {478, 300});
    addChild(card, cardZ);
    // With the data at hand the free button exists from here on, and onEnter has nothing to order.
    if (boxDesk().treasureBoxDataInited()) drawItems();
}

void TreasureBoxLayer::onEnter() {
    Listening::onEnter();
    if (!free) contents.order([] { boxDesk().requestTreasureBoxData(); });
}

void TreasureBoxLayer::onExit() {
    contents.forget();
    Listening::onExit();
}

void TreasureBoxLayer::eventTreasureBoxLoadFinish() {
    // The second test keeps a later event from drawing everything again on top of the first.
    if (contents.arrive() && !free) drawItems();
}

// --- What it may hold ---

void TreasureBoxLayer::drawItems() {
    const auto menu = placeMenu(this);
    placeText(this, BWLocalizedString("STRING_02004-3"), {360, 485}, fonts::normal)->setColor(title);
    // Counts on across the slots, so that the things of all of them share one grid without gaps.
    int32_t things = 0;
    for (const std::vector<_Award>& slot : boxDesk().mayGetFromBox()) {
        for (const _Award& award : slot)
            if (isThing(award)) placeThing(menu, whatCame(award), things++);
    }
    placeText(this, BWLocalizedString("rep") + "/" + BWLocalizedString("coin"), {560, 322}, fonts::small)
        ->setColor(ink);
    placeButton(menu, "gui-coin-rep.png", {560, 262}, {this, &TreasureBoxLayer::onCoinRepClicked});

    placeText(this, BWLocalizedString("STRING_02004-2"), {798, 455}, fonts::normal)->setColor(ink);
    placePicture(this, "gui-treasurebox.png", {798, 345});
    placeRichText(this, StringWithFormat("<sprite=gold-icon.png>%d", boxDesk().getOpenTreasureBoxGoldCost()),
                  {797, 240}, 200, fonts::large, inks::dark, Align::Center);
    placeButton(menu, "common-button-bg-2.png", {800, 180}, {this, &TreasureBoxLayer::onOpenConfrim},
                BWLocalizedString("STRING_02004-1"));
    free = placeButton(menu, "common-button-bg-2.png", {360, 180}, {this, &TreasureBoxLayer::onOpenfree},
                       BWLocalizedString("STRING_02004-21"));
    // Whatever the name suggests, a true answer enables the button, and onOpenfree reads it the
    // same way.
    free->setEnabled(TreasureBoxMgr::singleton()->CantOpenFree());
    placeText(this, BWLocalizedString("STRING_02004-20"), {360, 132}, fonts::small)->setColor(ink);
}

void TreasureBoxLayer::placeThing(const engine::Ref<engine::Menu>& menu, const _GameAward& thing, int32_t number) {
    // Three to a row, from the top left. Number 4 is in column 4 % 3 = 1 and row 4 / 3 = 1, which
    // puts it at x 360 and y 262. The division has to stay in whole numbers, or the rows would
    // slant.
    const engine::Point place{160 + 200 * float(number % 3), 392 - 130 * float(number / 3)};
    const _GameProp prop = bagDesk().gamePropertyWithID(thing.subID);
    placeText(this, prop.name, place + engine::Point{0, 60}, fonts::small, inks::leather, Align::Center, 190)
        ->setColor(ink);
    // The tag carries the property's ID to onPropertyClicked, which has nothing else to tell the
    // buttons apart.
    placeButton(menu, prop.icon, place, {this, &TreasureBoxLayer::onPropertyClicked})->setTag(thing.subID);
}

void TreasureBoxLayer::onPropertyClicked(Button* thing) {
    card->explain({_AwardTypeProp, uint32_t(thing->tag()), 1});
}

void TreasureBoxLayer::onCoinRepClicked() {
    const auto heaps = engine::make<engine::Sprite>();
    heaps->setPicture("gui-coin-rep.png");
    // Reputation and coins together are no single award with an ID to look up, so the card is
    // handed its picture and words directly.
    card->updateShowDirectly(heaps, BWLocalizedString("rep") + "/" + BWLocalizedString("coin"),
                             BWLocalizedString("BOX_COIN_REP"));
    card->show();
}

// --- It opens ---

int32_t TreasureBoxLayer::tryToOpen(int64_t price) {
    // Gold is tested first, so a player short of both hears about the gold. A free opening passes
    // a price of 0, which leaves the room in the bag as the deciding test.
    if (playerDesk().gamePlayer().gold < price) return 1;
    return player().getPackage().emptySpace() < roomNeeded() ? 2 : 0;
}

int32_t TreasureBoxLayer::open(bool forFree) {
    // Tested here even when onOpenConfrim has done so, since gold and bag may have changed while
    // the question was open. A refusal returns before anything is drawn or the free time is set.
    if (const int32_t refusal = tryToOpen(forFree ? 0 : boxDesk().getOpenTreasureBoxGoldCost())) return refusal;
    // Server time, so the clock of the device has no say in when the next free opening is due.
    if (forFree) TreasureBoxMgr::singleton()->setFreeOpenTime(gameClock().getServerTime());
    std::string all;
    for (const _Award& drawn : boxDesk().openTreasureBox(forFree)) {
        const _GameAward got = whatCame(drawn);
        showGain(this, got, nullptr, cardZ);
        CFloatMsg::singleton()->PushForTreasureBox(got.type, got.subID, got.number);
        // Builds one list such as "A, B" for the message after the loop. Things go in by their
        // property name, other awards as award text.
        all += (all.empty() ? "" : ", ") +
               (isThing(drawn) ? bagDesk().gamePropertyWithID(got.subID).name : awardText(got));
        if (forFree) PackSend::singleton()->sendUploadGetAwardsLog(2);
    }
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_02004-4"), all));
    // A free opening has just set its time, so the button's state has to be worked out again.
    free->setEnabled(TreasureBoxMgr::singleton()->CantOpenFree());
    return 0;
}

void TreasureBoxLayer::onOpenConfrim() {
    // This price is for the first test and the question. open reads the cost again for itself.
    const int64_t price = boxDesk().getOpenTreasureBoxGoldCost();
    if (const int32_t refusal = tryToOpen(price)) return showRefusal(refusals, refusal);
    askToBuy(this, {.question = StringWithFormat(BWLocalizedString("STRING_02004-6"), FormatNumber(price)),
                    .command = [this] { return open(false); },
                    .refusals = refusals,
                    .onBought = [] { recordDesk().sendGoldOnly(); }});
}

void TreasureBoxLayer::onOpenfree() {
    // The button's state dates from the last drawing or opening, so the manager is asked again at
    // the click.
    if (!TreasureBoxMgr::singleton()->CantOpenFree()) return;
    buyNow({.command = [this] { return open(true); }, .refusals = refusals});
}
