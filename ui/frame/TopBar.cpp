/*
 * Shows the date, three counters, running news and, in some levels, the score of the player and
 * his rival. The constructor builds the parts and fills the counters from playerDesk; later
 * changes come in through the update and event methods. A changed counter goes from
 * updateFromPlayer through showGetEffects to step, which moves its label until updateValues writes
 * the exact numbers. News is pulled from CFloatMsg one message at a time, and each message calls
 * for the next. The gold store hangs on the bar's parent, and sailing is switched off while it is
 * open.
 */
#include "ui/frame/TopBar.h"

#include <cmath>
#include <utility>

#include "battle/Challenge.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameClock.h"
#include "controller/PlayerCommands.h"
#include "controller/RivalMessage.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "online/CFloatMsg.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "ui/frame/BuyGoldLayer.h"
#include "ui/frame/GameView.h"
#include "ui/frame/Tooltip.h"

using namespace engine::actions;
using engine::Point;

// What the player has. Points on the plank are lower left corners; only the coins turn around their middle.
struct TopBar::Field {
    // Points at the member of _GamePlayer that this row shows, so the same loops serve coins, gold
    // and reputation.
    int64_t _GamePlayer::*value;
    const char *picture, *turning, *tip;
    Point place, middle, number;
    // Of the number.
    float room;
    // Where it sparks when he gains some.
    Point sparks, burst;
    // Thousands are parted by commas.
    bool grouped;
};
constexpr std::array<TopBar::Field, 3> TopBar::fields{{
    {&_GamePlayer::coins,
     "coin-bar.png",
     "coin_turning.amt.plist",
     "TIPS_1004",
     {450, 50},
     {470, 66},
     {496, 51},
     136,
     {570, 20},
     {500, 20},
     true},
    {&_GamePlayer::gold,
     "gold-bar.png",
     "gold_turning.amt.plist",
     "TIPS_1005",
     {660, 50},
     {680, 66},
     {708, 51},
     92,
     {790, 20},
     {720, 20},
     true},
    {&_GamePlayer::reputation,
     "reputation-bar.png",
     "repu_turning.amt.plist",
     "TIPS_1003",
     {310, 50},
     {330, 66},
     {352, 51},
     82,
     {420, 20},
     {350, 20},
     false},
}};

namespace {

constexpr int newsZ = 1, menuZ = 2, numberZ = 3, goldStoreZ = 100;
// The index of the gold row in TopBar::fields. showTips compares button tags with it, so it must
// follow if the rows are reordered.
constexpr size_t gold = 1;
constexpr float newsSeconds = 60;
// The news run between the plank and the port's name, from one round button to the other.
constexpr float newsMiddle = 24, newsHeight = 36;

std::string numberText(int64_t value, bool grouped) {
    return grouped ? FormatNumber(value) : std::to_string(value);
}

// In node units: from the share button to the store's, or to the edge.
engine::Rect newsWindow() {
    // With the store open the window is 423 - 58 = 365 units wide. Its height is twice newsMiddle,
    // so its middle falls on the line where the strip is centred.
    const float left = 58, right = shopDesk().isStoreOpen() ? 423 : engine::screenSize.width;
    return {left, 0, right - left, 2 * newsMiddle / engine::pixelsPerUnit};
}

} // namespace

TopBar::TopBar() : menu(placeMenu(this, engine::Menu::defaultPriority, menuZ)) {
    setPositionInPixels({0, 552});
    hear({ListenerKind::Date, ListenerKind::Player, ListenerKind::Unlock, ObserverKind::Challenge,
          ObserverKind::GameCenterSelf, ObserverKind::FloatMessageArrived});
    placePicture(this, "top-bar.png", {0, 40})->setAnchor(Align::LowerLeft);
    placeThings();
    placeCounters();
    placeTicker();
    placeLevelScore();
}

void TopBar::placeThings() {
    const engine::Callback tips{this, &TopBar::showTips};
    season = placeButton(menu, "season-icon-1.png", {132, 38}, tips);
    season->setAnchor(Align::LowerLeft);
    placeButton(menu, "calendar-icon.png", {182, 40}, tips)->setAnchor(Align::LowerLeft);
    date = placeText(this, "", {230, 51}, fonts::normal, inks::cream, Align::LowerLeft, 76, numberZ);
    buyGold = placeButton(menu, "increase-button.png", {810, 43}, {this, &TopBar::buyGoldClick});
    buyGold->setAnchor(Align::LowerLeft);
}

void TopBar::placeCounters() {
    const _GamePlayer player = playerDesk().gamePlayer();
    for (size_t i = 0; i < fields.size(); ++i) {
        const Field& field = fields[i];
        const auto pill = placeButton(menu, field.picture, field.place, {this, &TopBar::showTips});
        pill->setAnchor(Align::LowerLeft);
        // The tag is the row in fields, by which showTips finds the tip. It takes a negative tag
        // to mean a button that is no counter.
        pill->setTag(int64_t(i));
        Counter& counter = counters[i];
        // Starting from the present value keeps the first updateFromPlayer from taking the whole
        // fortune for a gain and playing the effects for it.
        counter.value = player.*field.value;
        counter.turning = placeNode(this, engine::make<EntitySprite>(), field.middle, numberZ);
        counter.turning->animations.addAnimationFromFile(field.turning, "play");
        counter.turning->setAppointSpriteFrame("play", 0);
        counter.label = placeText(this, numberText(counter.value, field.grouped), field.number, fonts::normal,
                                  inks::cream, Align::LowerLeft, field.room, numberZ);
    }
}

// --- The date, and what things mean ---

void TopBar::updateFromDate(const _GameDate& today) {
    date->setText(StringWithFormat("%2u/%u", today.day, today.month));
    // shownSeason starts at 1 to match the picture that placeThings has set, so the picture
    // changes only when the season does.
    if (today.season == shownSeason) return;
    shownSeason = today.season;
    season->setPicture(StringWithFormat("season-icon-%u.png", shownSeason));
}

void TopBar::showTips(Button* thing) {
    constexpr float below = -6;
    const bool isCounter = thing->tag() >= 0;
    // The season's number is appended to the key: season 2 gives TIPS_10012.
    const std::string key = isCounter               ? fields[size_t(thing->tag())].tip
                            : thing == season.get() ? StringWithFormat("TIPS_1001%u", shownSeason)
                                                    : "TIPS_1002";
    showTooltip(this, thing, BWLocalizedString(key), below);
    if (thing->tag() == int64_t(gold) && shopDesk().isStoreOpen()) buyGoldClick();
}

// --- What he has ---

void TopBar::updateFromPlayer(const _GamePlayer& player) {
    for (size_t i = 0; i < fields.size(); ++i) {
        const int64_t fresh = player.*fields[i].value;
        // The counter takes the new value at once, and only its label lags behind while it is
        // counted. An unchanged counter has its label rewritten, except the one being counted,
        // which would otherwise jump to its end.
        const int64_t old = std::exchange(counters[i].value, fresh);
        if (fresh != old) showGetEffects(i, old, fresh - old);
        else if (!counting.isOn || counting.number != i)
            counters[i].label->setText(numberText(fresh, fields[i].grouped));
    }
}

void TopBar::showGetEffects(size_t number, int64_t old, int64_t change) {
    // There is one count for all three counters, so a new change takes it over from the one that
    // was running. The label left behind is put right by updateValues when the new count ends.
    // From 100 to 350, value starts at 100, target is 350 and change is 250.
    counting = {.isOn = true, .number = number, .value = double(old), .target = old + change, .change = change};
    const struct {
        const char* file;
        Point place;
        float scale;
    } bursts[] = {{"ps-get-effects-00.plist", fields[number].sparks, 1},
                  {"ps-seaevent-end.plist", fields[number].burst, 1.2f}};
    for (const auto& burst : bursts) {
        const auto sparks = engine::Particles::create(burst.file);
        if (!sparks) continue;
        sparks->setRemovesWhenFinished(true);
        sparks->setScale(burst.scale * g_scale);
        placeNode(this, sparks, burst.place, numberZ);
    }
    counters[number].turning->setAnimation("play", false, true, 0);
    SoundManager::singleton()->SoundPlay("sd-exchange-01.wav");
    schedule({this, &TopBar::step});
}

// A loss is shown at once.
void TopBar::step(float seconds) {
    // Up to 119 a call adds 6, above that a twentieth of the change, each time plus the seconds
    // passed. A gain of 1000 adds 50 a call and ends on the 20th; 120 is the first change whose
    // twentieth is 6, so the two rules meet there. A loss starts above its target and therefore
    // ends on the first call.
    constexpr int64_t smallChange = 119, frames = 20;
    counting.value += seconds;
    counting.value += counting.change <= smallChange ? 6 : double(counting.change / frames);
    if (counting.value < double(counting.target)) {
        counters[counting.number].label->setText(
            numberText(int64_t(counting.value), fields[counting.number].grouped));
        return;
    }
    unschedule({this, &TopBar::step});
    counting.isOn = false;
    // Writes every label from its stored value, so the last number is exact even though the count
    // overshoots its target.
    updateValues();
}

void TopBar::updateValues() {
    for (size_t i = 0; i < fields.size(); ++i)
        counters[i].label->setText(numberText(counters[i].value, fields[i].grouped));
}

// --- News ---

void TopBar::placeTicker() {
    newsStrip = placePicture(this, "msg-bg.png", {480, newsMiddle}, newsZ);
    const engine::Size size = newsStrip->contentSizeInPixels();
    // The check keeps a picture without size from being divided by. One of 480 by 18 pixels would
    // be stretched to twice its size both ways, to cover 960 by 36.
    if (size.width > 0) newsStrip->setScale(960 / size.width, newsHeight / size.height);
    newsStrip->setOpacity(200);
    news = placeWords(this, "", {}, 0, sizes::normal, inks::white, Align::Left, newsZ);
    // Hides both nodes, so it can only come after they are made.
    stopTicker();
}

void TopBar::onEnter() {
    Listening::onEnter();
    // Messages that came while the bar was off the screen are still queued, and no event will tell
    // of them again.
    if (CFloatMsg::singleton()->GetFloatMsgAmount() > 0) showFloatingMessage();
}

void TopBar::onExit() {
    // Clears tickerRuns as well; if it stayed set, eventFloatMessageArrived would start nothing
    // after the bar's return.
    stopTicker();
    Listening::onExit();
}

void TopBar::eventFloatMessageArrived() {
    // While a message runs, a new one stays in the queue. showFloatingMessage fetches it when the
    // present one has gone.
    if (!tickerRuns) showFloatingMessage();
}

void TopBar::showFloatingMessage() {
    std::string text;
    if (!CFloatMsg::singleton()->PopFloatMsg(text)) return stopTicker();
    tickerRuns = true;
    // The wait below ends before the move does, so the last message's move is still under way here
    // and would pull the new text along.
    news->stopActions();
    news->setText(text);
    const engine::Rect window = newsWindow();
    const engine::Point begin{window.x + window.width, window.middle().y};
    news->setClipBox(window, ClipSpace::Parent);
    news->setPosition(begin);
    const float length = news->contentSize().width, wayOut = -1.5f * length;
    news->run(ease(engine::Ease::SineOut, moveTo(newsSeconds, {wayOut, begin.y})));
    // It slows down on its way, and the last letter is gone long before it stands still.
    const float unseen = (window.width + length) / (begin.x - wayOut);
    // SineOut covers sin(t * pi / 2) of the way by the time share t, and asin turns that round. A
    // share of 0.78 is reached after about 34 of the 60 seconds, and then the next message is
    // asked for.
    news->run(sequence(
        {wait(newsSeconds * std::asin(unseen) / std::asin(1.0f)), call({this, &TopBar::showFloatingMessage})}));
    newsStrip->setVisible(true);
    news->setVisible(true);
}

void TopBar::stopTicker() {
    tickerRuns = false;
    news->stopActions();
    newsStrip->setVisible(false);
    news->setVisible(false);
}

// --- Levels ---

void TopBar::placeLevelScore() {
    const _GameChallenge level = challengeDesk().getCurrentChallenge();
    if (level.traits.carriesWine)
        wine = placeText(this, "", {732, -30}, fonts::raisedNormal, inks::cream, Align::LowerLeft, 220);
    // Comes after wine, because the rival's place, first value and wording depend on whether there
    // is a wine label. With wine he starts at 0, in a trade match at the stored friend coin.
    if (level.inMatch && (wine || level.type == _ChallengeTrade)) {
        rival = placeText(this, "", {wine ? 732.0f : 690.0f, -60}, fonts::raisedNormal, inks::cream,
                          Align::LowerLeft, 240);
        showRival(wine ? 0 : challengeDesk().getFriendCoin());
    }
    // Must come last: it chooses its wording by whether rival exists.
    eventAccumulationWine(0);
}

void TopBar::eventAccumulationWine(int32_t total) {
    // Levels without wine have no such label, so the event passes without effect;
    // eventInviteGameMessage does the same without a rival.
    if (!wine) return;
    const std::string words = BWLocalizedString(rival ? "STRING_01052" : "STRING_01042");
    wine->setText(StringWithFormat(words, FormatNumber(total)));
}

void TopBar::showRival(int64_t value) {
    const std::string words = BWLocalizedString(wine ? "STRING_01043" : "STRING_01041");
    rival->setText(StringWithFormat(words, FormatNumber(value)));
}

void TopBar::eventInviteGameMessage(const _Message& message) {
    if (!rival) return;
    // Outside the wine level the rival's coins are stored, so that a bar built later in the match
    // starts from them in placeLevelScore.
    if (!wine) challengeDesk().setFriendCoin(message.value);
    showRival(message.value);
}

// --- Gold for sale ---

void TopBar::updateFromUnlock() { buyGold->setVisible(shopDesk().isStoreOpen()); }

void TopBar::buyGoldClick() {
    // Both the plus button and a click on the gold counter lead here, so a store already open is
    // replaced rather than covered by a second.
    if (goldStore) goldStore->removeFromParent();
    const auto store = engine::make<BuyGoldLayer>(engine::Callback{this, &TopBar::onGoldStoreReturn});
    parent()->addChild(store, goldStoreZ);
    store->show();
    goldStore = store;
    // onGoldStoreReturn switches sailing on again under the same hold, so the store has to call
    // back when it closes.
    GameView::singleton()->setSailingActive(false, holds::shared);
}

void TopBar::onGoldStoreReturn() {
    if (goldStore) goldStore->removeFromParent();
    goldStore = nullptr;
    GameView::singleton()->setSailingActive(true, holds::shared);
}
