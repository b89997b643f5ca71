/*
 * Shows five days of login awards, one row for each, and lets the player take the one that is due.
 * LoginActivity keeps the state: days below its level are taken, and the day equal to the level is
 * the next. show() draws the rows if the awards are there and orders them if not. Both their
 * arrival and a press on a get button lead to reloadLogin(), which builds all rows anew from that
 * state.
 */
#include "ui/shop/LoginLayer.h"

#include "controller/ActivityCommands.h"
#include "controller/BagCommands.h"
#include "controller/GameClock.h"
#include "foundation/Device.h"
#include "foundation/Global.h"
#include "online/LoginActivity.h"
#include "online/PackSend.h"
#include "ui/shop/AwardList.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/MessageBox.h"

namespace {

constexpr int32_t numOfDays = 5;
constexpr float top = 442, step = 78, iconSize = 46;
constexpr int listZ = 90;

LoginActivity& login() { return *LoginActivity::singleton(); }

// The last one is the finest.
const char* boxOf(int32_t day) {
    // Days count from 0, so the last of five is day 4.
    return day + 1 == numOfDays ? "gui-activity-top-nogeted.png" : "gui-activity-nogeted.png";
}

bool canTake(int32_t day) {
    // With level 2, only day 2, the third row, can be taken, and only while neither flag says that
    // today's award is gone.
    return day == login().getLevel() && !login().isTakenToday() && !login().isTakenOnServer();
}

} // namespace

LoginLayer::LoginLayer() {
    hear({ObserverKind::FinishLoadLoginAward});
    placePicture(this, "gui-activity-days.png", {478, 296});
    placeText(this, BWLocalizedString("STRING_01056"), {480, 494}, fonts::raisedNormal, inks::cream);
}

void LoginLayer::show() {
    ViewLayer::show();
    if (!login().isEmpty()) return reloadLogin();
    if (!g_NetworkState) return (void)MessageBox::showOK(BWLocalizedString("STRING_2096"));
    order();
}

void LoginLayer::onEnter() {
    Listening::onEnter();
    // It may be past midnight.
    gameClock().sendQueryServerTime();
    PackSend::singleton()->sendQueryLoginAwardLogToday();
}

void LoginLayer::onExit() {
    awards.forget();
    Listening::onExit();
}

void LoginLayer::order() {
    awards.order([] { activityDesk().sendQueryLoginAward(); });
}

// The server's clock calls here, too. It goes on when his line is back, and then there may be no awards yet.
void LoginLayer::eventFinishLoadLoginAward() {
    // Without awards there are no rows to draw, so they are ordered again instead.
    if (login().isEmpty()) return order();
    awards.arrive();
    reloadLogin();
}

void LoginLayer::reloadLogin() {
    // Comes first, because placeDay() reads the level and the taken flags for each row.
    login().updateStatus();
    // The rows and their menu hang under one layer, so removing it clears the old buttons too.
    if (days) days->removeFromParent();
    addChild(days = engine::make<engine::Layer>());
    const auto menu = placeMenu(days.get());
    for (int32_t day = 0; day < numOfDays; ++day) placeDay(menu, day);
}

void LoginLayer::placeDay(const engine::Ref<engine::Menu>& menu, int32_t day) {
    // Day 0 stands at 442 and day 4 at 442 - 78 * 4 = 130.
    const float y = top - step * float(day);
    const bool isTaken = day < login().getLevel(), isToday = canTake(day);
    const auto box = placeButton(menu, boxOf(day), {110, y}, {this, &LoginLayer::onShowClick});
    box->setScale(0.4f);
    // Box and get button both carry the day in their tag, which is all that the handlers learn of
    // the row.
    box->setTag(day);
    if (isTaken) placePicture(box.get(), "gui-activity-hasgettag.png", {100, 60}, 1)->setScale(2);

    placePicture(days.get(), isToday ? "gui-activity-dayindex.png" : "gui-activity-dayindexno.png", {228, y});
    placeText(days.get(), StringWithFormat(BWLocalizedString("STRING_01058"), day + 1), {228, y + 2}, fonts::normal,
              inks::dark, Align::Center, 110);
    float x = 330;
    for (const _GameAward& award : awardsInOrder(login().getDayAward(day))) {
        const auto icon = placePicture(days.get(), awardPicture(award), {x, y});
        // Brings pictures of different sizes to the same height of 46: one that is 92 high is
        // scaled by 0.5.
        icon->setScale(iconSize / icon->contentSizeInPixels().height);
        placeText(days.get(), FormatNumber(award.number), {x + 28, y}, fonts::normal, inks::dark, Align::Left, 84);
        x += 136;
    }
    const auto get = placeButton(menu, "common-button-bg-2.png", {800, y}, {this, &LoginLayer::onGetClick},
                                 BWLocalizedString(isTaken ? "STRING_01060" : "STRING_01059"));
    // The caption only tells taken days from the others. That a later day cannot be taken yet
    // shows in the disabled button alone.
    get->setEnabled(isToday);
    get->setTag(day);
}

void LoginLayer::onGetClick(Button* button) {
    const std::vector<_GameAward> today = login().getDayAward(int32_t(button->tag()));
    // The bag must have room for the whole award before the taking is tried.
    if (!bagDesk().canHoldGameAward(today)) return (void)MessageBox::showOK(BWLocalizedString("STRING_0047"));
    // This overload without a day answers whether the taking worked, and only then are the gains
    // shown. The rows are drawn again in either case.
    if (login().getDayAward())
        for (const _GameAward& award : today) showGain(this, award);
    reloadLogin();
}

void LoginLayer::onShowClick(Button* box) {
    const auto day = int32_t(box->tag());
    // Works for any day, taken or still to come, and shows the same box as the row.
    const auto list = engine::make<AwardList>(StringWithFormat(BWLocalizedString("STRING_01062"), day + 1),
                                              boxOf(day), 0.4f, login().getDayAward(day));
    addChild(list, listZ);
    list->show();
}
