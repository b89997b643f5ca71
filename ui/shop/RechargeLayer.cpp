/*
 * Fills a table with the recharge awards that the activity desk holds, and tells what has come
 * when one is handed out. The row number ties it together: it picks the data for the cell, comes
 * back as the cell's object ID on a touch, and then picks the kind and the awards for the list
 * that opens. Of the two observer events, one refreshes the rows and the other shows the gains.
 * Showing and leaving the layer set the marks in RechargeMgr.
 */
#include "ui/shop/RechargeLayer.h"

#include "controller/ActivityCommands.h"
#include "controller/AwardCommands.h"
#include "foundation/Global.h"
#include "online/RechargeMgr.h"
#include "ui/shop/AwardList.h"
#include "ui/shop/RechargeCell.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

namespace {

constexpr int listZ = 90;

} // namespace

RechargeLayer::RechargeLayer() {
    hear({ObserverKind::RechargeUpdate, ObserverKind::RechargeAward});
    nothing = placeText(this, BWLocalizedString("STRING_01067"), {480, 310}, fonts::normal, inks::brown,
                        Align::Center, 800);
    // The width is that of a row, so the table runs from x 52 to 908. A height of 412 holds two
    // rows of 180 and part of a third.
    table = placeListWithoutFrame(this, this, {52, 98, RechargeCell::rowSize.width, 412});
    table->setCellHighlight(false);
}

void RechargeLayer::show() {
    ViewLayer::show();
    nothing->setVisible(activityDesk().GetSizeofRecharge() == 0);
    table->reloadData();
    // Without rows the mark is left as it was.
    if (activityDesk().GetSizeofRecharge() > 0) RechargeMgr::singleton()->setClaimReady(true);
}

void RechargeLayer::onExit() {
    Listening::onExit();
    // He has seen what is due.
    RechargeMgr::singleton()->setDueAward(false);
}

void RechargeLayer::eventRechargeUpdate() { table->refresh(); }

void RechargeLayer::eventGetRechAward(const _rechargeData& data) {
    // A reply of this type has nothing to list, so one message ends it before the loop.
    if (data.type == _rechargeNone) return (void)MessageBox::showOK(BWLocalizedString("STRING_2330"));
    for (const _GameAward& award : data.awards) {
        showGain(this, award);
        const std::string icon = awardDesk().iconTextWithAward(award);
        // Awards without icon text are called by name instead, so the message never has a gap
        // there.
        FloatMessage::showContent(StringWithFormat(
            BWLocalizedString("STRING_2332"), rechargeTitle(data.type),
            icon.empty() ? awardDesk().nameWithAward(award.type, award.subID) : icon, FormatNumber(award.number)));
    }
}

engine::Size RechargeLayer::cellSizeForTable(XSTableView*) { return RechargeCell::rowSize; }
uint32_t RechargeLayer::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(activityDesk().GetSizeofRecharge());
}

engine::Ref<XSTableViewCell> RechargeLayer::tableCellAtIndex(XSTableView* list, uint32_t index) {
    const auto row = list->takeCell<RechargeCell>();
    row->updateRecharge(int32_t(index));
    return row;
}

void RechargeLayer::tableCellTouched(XSTableView*, XSTableViewCell* row) {
    const auto index = int32_t(row->objectID());
    const int32_t kind = activityDesk().GetRechargeType(index);
    const auto list = engine::make<AwardList>(rechargeTitle(kind), rechargePicture(kind), 0.5f,
                                              activityDesk().GetRechargeAward(index));
    addChild(list, listZ);
    list->show();
}
