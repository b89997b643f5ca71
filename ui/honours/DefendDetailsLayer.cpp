/*
 * Shows one defence activity and leads into its fight. The constructor lays out empty labels and
 * buttons, and updateActivity fills them from activityDesk; it runs again on activity news, on
 * boss data and after a cheer, so what is shown follows the desk. A cheer passes checks of gold
 * and count, then a confirmation, before it is sent. The fight starts at once if the boss is
 * known, or else once onUpdateWorldBossData brings the answer to a running wait.
 */
#include "ui/honours/DefendDetailsLayer.h"

#include "controller/ActivityCommands.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "model/ShipBase.h"
#include "online/PackSend.h"
#include "ui/battle/BattlefieldLayer.h"
#include "ui/frame/GoldStore.h"
#include "ui/frame/ShareBar.h"
#include "ui/honours/HeroLeaderboardLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/RichText.h"
#include "ui/toolkit/WindowBackground.h"
#include "world/RefreshFreeMode.h"

using engine::Point;

namespace {

constexpr int popupZ = 20;
constexpr float patience = 10;

} // namespace

DefendDetailsLayer::DefendDetailsLayer(int32_t activity, const engine::Callback& onClose) : activity(activity) {
    setTouchPriority(-138);
    hear({ListenerKind::Player, ObserverKind::ProtectActivityInfo});
    addChild(WindowBackground::window());
    placeTexts();
    placeAwards();
    placeButtons(onClose);
    gold = placeNode(this, engine::make<GoldBar>(GoldBar::Big), {480, 560});
    addChild(engine::make<ShareBar>(dialogPriority));
    // Has to come after the three place methods, because it writes into the labels and buttons
    // they create.
    updateActivity();
    BattlefieldLayer::readPicturesAhead({ShipBase::worldBoss});
}

void DefendDetailsLayer::placeTexts() {
    title = placeWords(this, "", {180, 572}, 290, sizes::normal, inks::dark);
    placePicture(this, "icon-bar.png", {120, 485});
    placePicture(this, "inspire-icon.png", {120, 485});
    placePicture(this, "defend-des-bg.png", {460, 485});
    effect = placeRichText(this, "", {215, 485}, 490, fonts::small, inks::cream, Align::Left);
    placeFrame(this, {70, 42, 820, 376});
    time = placeText(this, "", {105, 396}, fonts::small, inks::green, Align::Left, 750);
    intro = placeRichText(this, "", {105, 382}, 750, fonts::small, inks::olive);
}

void DefendDetailsLayer::placeAwards() {
    placeText(this, BWLocalizedString("STRING_DEFEND_10007"), {105, 301}, fonts::normal, inks::leather,
              Align::Left);
    for (size_t i = 0; i < awards.size(); ++i) {
        // The six rows step down by 35, from 267 to 92, and so stay above the red line at 60.
        const float y = 267 - 35 * float(i);
        const std::string tier = BWLocalizedString(StringWithFormat("STRING_DEFEND_1001%d", i));
        placeText(this, StringWithFormat(BWLocalizedString("STRING_DEFEND_10008"), tier), {105, y}, fonts::small,
                  inks::leather, Align::Left, 220);
        // Left empty here; updateActivity fills the row from the activity's award of the same
        // index.
        awards[i] = placeRichText(this, "", {330, y}, 420, fonts::small, inks::green, Align::Left);
        awards[i]->setScale(0.85f);
    }
    placeText(this, BWLocalizedString("STRING_DEFEND_10021"), {105, 60}, fonts::small, inks::red, Align::Left, 560);
}

void DefendDetailsLayer::placeButtons(const engine::Callback& onClose) {
    const auto menu = placeMenu(this);
    placePricedButton(menu, "cost-gold-button.png", {740, 575}, {this, &DefendDetailsLayer::onBuyGoldClick},
                      BWLocalizedString("STRING_1011"));
    inspire = placeButton(menu, "common-button-4.png", {820, 485}, {this, &DefendDetailsLayer::onInspireClick});
    // The caption, coin and price are children of the button, so their positions count from the
    // button and not from the screen.
    caption = placeText(inspire.get(), "", {60, 38}, fonts::raisedNormal, inks::cream, Align::Center, 104, 1);
    coin = placePicture(inspire.get(), "gold-icon-small.png", {40, 90}, 1);
    cost = placeText(inspire.get(), "", {60, 90}, fonts::normal, inks::straw, Align::Left, 50, 1);
    placeButton(menu, "common-button-bg-2.png", {790, 160}, {this, &DefendDetailsLayer::onHeroLeaderboardClick},
                BWLocalizedString("STRING_DEFEND_10018"));
    fight = placeButton(menu, "common-button-bg-2.png", {790, 90}, {this, &DefendDetailsLayer::onBeginFightClick},
                        BWLocalizedString("STRING_DEFEND_10003"));
    placeButton(menu, "close.png", {908, 586}, onClose);
}

void DefendDetailsLayer::updateFromPlayer(const _GamePlayer& player) { gold->updateGolds(player.gold, true); }

void DefendDetailsLayer::updateActivity() {
    const _GameDefendActivity view = activityDesk().getDefendActivityByIndex(activity);
    // At the maximum the coin and price disappear, yet the button stays enabled while the activity
    // is open. With a maximum of 10, a count of 9 still shows the price and 10 hides it.
    const bool canCheer = view.inspireCount < activityDesk().maxOfInspire(activity);
    title->setText(view.name);
    effect->setText(view.inspireEffect);
    time->setText(StringWithFormat(BWLocalizedString("STRING_DEFEND_10033"), view.time));
    intro->setText(StringWithFormat(BWLocalizedString("STRING_DEFEND_10006"), view.intro));
    // The rows stand 35 points apart, so pictures within the text are given a limit of 30.
    constexpr float tallestPicture = 30;
    for (size_t i = 0; i < awards.size(); ++i)
        awards[i]->setText(withSmallPictures(view.awards[i], tallestPicture));
    caption->setText(StringWithFormat(BWLocalizedString("STRING_DEFEND_10002"), view.inspireCount));
    coin->setVisible(canCheer);
    cost->setText(canCheer ? FormatNumber(view.inspireCost) : "");
    inspire->setEnabled(view.isOpen);
    fight->setEnabled(view.isOpen);
}

// --- A cheer for gold ---

void DefendDetailsLayer::onBuyGoldClick() { GoldStore::open(); }

void DefendDetailsLayer::onInspireClick() {
    // Reads the activity again at the tap, since price and count may have changed after the labels
    // were last filled.
    const _GameDefendActivity view = activityDesk().getDefendActivityByIndex(activity);
    // Exactly the price is enough: at a cost of 50, a captain with 50 goes on and one with 49 is
    // offered gold.
    if (playerDesk().gamePlayer().gold < view.inspireCost)
        return GoldStore::offer(StringWithFormat(BWLocalizedString("STRING_6014"), view.inspireCost));
    if (view.inspireCount >= activityDesk().maxOfInspire(activity))
        return (void)MessageBox::showOK(BWLocalizedString("STRING_DEFEND_10031"));
    // Nothing is spent here. The cheer goes out from onSureInspireClick, which the box calls on
    // confirmation.
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_DEFEND_10017"), view.inspireCost),
                                  {this, &DefendDetailsLayer::onSureInspireClick});
}

void DefendDetailsLayer::onSureInspireClick() {
    // The result picks the message, and the labels are filled again in both cases, so the count
    // and the next price match the desk.
    const bool works = activityDesk().defendInspire(activity);
    FloatMessage::showContent(BWLocalizedString(works ? "STRING_DEFEND_10016" : "STRING_DEFEND_10028"));
    updateActivity();
}

// --- The heroes, and the fight ---

void DefendDetailsLayer::onHeroLeaderboardClick() {
    // Takes away a leaderboard that is still open, so that two do not lie on one another.
    onHeroLeaderboardClose();
    heroes =
        engine::make<HeroLeaderboardLayer>(engine::Callback{this, &DefendDetailsLayer::onHeroLeaderboardClose});
    addChild(heroes, popupZ);
    heroes->show();
}

void DefendDetailsLayer::onHeroLeaderboardClose() {
    // Also runs when none is open, because onHeroLeaderboardClick calls it first, hence the check.
    // The reference holds the layer through its removal and is dropped afterwards.
    if (heroes) heroes->removeFromParent();
    heroes = nullptr;
}

void DefendDetailsLayer::onBeginFightClick() {
    const int32_t boss = RefreshFreeMode::singleton()->getAdjustWorldBossInfo().shipID;
    // With a world boss's ship already at hand there is nothing to wait for. Otherwise the wait
    // starts before the request goes out, and onUpdateWorldBossData begins the fight.
    if (RefreshFreeMode::checkShipIsWorldboss(uint32_t(boss))) return activityDesk().defendBeginFight(activity);
    answer.begin(patience);
    PackSend::singleton()->sendUpdateWorldBossData();
}

// An answer that comes later finds him reading, and changes nothing.
void DefendDetailsLayer::onUpdateWorldBossData() {
    updateActivity();
    if (!answer.isOn()) return;
    // Ended before the fight begins, so that a second answer stops at the check above and does not
    // start it twice.
    answer.end();
    activityDesk().defendBeginFight(activity);
}
