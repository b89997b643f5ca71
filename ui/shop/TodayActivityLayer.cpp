/*
 * Shows the day's activities as a list with the details of the chosen one beside it. A touch
 * changes the choice, redraws the list and builds the details anew, and the activity's kind
 * decides which screen that is. Exchanges may first have to be fetched. Then the place stays empty
 * until the observer event comes, and a pending order is dropped as soon as the choice changes or
 * the layer is left.
 */
#include "ui/shop/TodayActivityLayer.h"

#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "online/TodayActivity.h"
#include "ui/shop/ActivityExcTableLayer.h"
#include "ui/shop/SailFundLayer.h"
#include "ui/toolkit/TitleCell.h"

namespace {

constexpr int detailZ = 50;

TodayActivity& today() { return *TodayActivity::singleton(); }

} // namespace

TodayActivityLayer::TodayActivityLayer() {
    hear({ObserverKind::FinishLoadActivityExc});
    // Rows find their activity by index, so the check and the sorting come before the table is
    // placed.
    today().checkSailFundIsOpen();
    today().Sort();
    list = placeTitles(this, this);
}

void TodayActivityLayer::onEnter() {
    Listening::onEnter();
    // Entering opens the first activity without SetTags. It takes a touch to tag one.
    chosen = 0;
    updateTodayActivityDetail();
}

void TodayActivityLayer::onExit() {
    exchange.forget();
    Listening::onExit();
}

// --- The activities ---

engine::Size TodayActivityLayer::cellSizeForTable(XSTableView*) { return TitleCell::rowSize; }
uint32_t TodayActivityLayer::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(today().GetActivityAmount());
}

engine::Ref<XSTableViewCell> TodayActivityLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<TitleCell>();
    if (const _TodayActivityData* activity = today().GetActivity(int32_t(index)))
        cell->show(activity->name, isMarked && int32_t(index) == chosen, activity->open && !activity->seen);
    return cell;
}

void TodayActivityLayer::tableCellTouched(XSTableView*, XSTableViewCell* row) {
    chosen = int32_t(row->objectID());
    isMarked = true;
    today().SetTags(chosen, true);
    // The rows read chosen, isMarked and the activity's state while they are redrawn, so all three
    // are set before this.
    list->refresh();
    updateTodayActivityDetail();
}

// --- The chosen one ---

void TodayActivityLayer::open(const engine::Ref<ViewLayer>& screen) {
    // One screen at a time: the old one goes before the new one comes. A null screen just clears
    // the place.
    if (detail) detail->removeFromParent();
    detail = screen;
    if (!screen) return;
    addChild(screen, detailZ);
    screen->show();
    // Beside it he chooses the next.
    screen->setTouchEnabled(false);
}

void TodayActivityLayer::updateTodayActivityDetail() {
    const _TodayActivityData* activity = today().GetActivity(chosen);
    // Without this, exchange data ordered for an earlier choice could open its table over the
    // activity chosen since.
    exchange.forget();
    open(nullptr);
    if (!activity) return;
    if (activity->kind == _todayActivityExchange) tryshowActivityExc();
    else if (activity->kind == _todayActivitySailFund) open(engine::make<SailFundLayer>());
    else showWords();
}

void TodayActivityLayer::showWords() {
    // Dereferenced unchecked, because updateTodayActivityDetail has already returned if there is
    // no such activity.
    const _TodayActivityData& activity = *today().GetActivity(chosen);
    const auto page = engine::make<ViewLayer>();
    placeFrame(page.get(), {296, 92, 600, 404});
    placeText(page.get(), activity.name, {596, 458}, fonts::large, inks::dark, Align::Center, 560);
    placeText(page.get(), activity.timeDescription, {596, 416}, fonts::normal, inks::darkGreen, Align::Center, 560);
    placeRichText(page.get(), activity.intro, {322, 376}, 548, fonts::normal, inks::dark);
    open(page);
}

void TodayActivityLayer::tryshowActivityExc() {
    // Data that is already there is shown at once. Otherwise eventFinishLoadActivityExc carries on
    // from here.
    if (shopDesk().isExchangeInited()) return initActExcTable();
    exchange.order([] { shopDesk().requestExchangeData(); });
}

void TodayActivityLayer::eventFinishLoadActivityExc() {
    if (exchange.arrive()) initActExcTable();
}

void TodayActivityLayer::initActExcTable() {
    // With no exchanges the page holds a single line of text instead of an empty table.
    if (shopDesk().numOfExchanges() > 0) return open(engine::make<ActivityExcTableLayer>());
    const auto page = engine::make<ViewLayer>();
    placeText(page.get(), BWLocalizedString("STRING_02004-13"), {596, 310}, fonts::normal, inks::brown,
              Align::Center, 580);
    open(page);
}
