/*
 * Works out what a fund pays back and sells one to the player. readFundList takes the terms from
 * the server; buySailFund charges the price and splits the return: the first day's gold goes out
 * at once with a letter, the rest as a request with a daily amount and a number of days. One
 * bought flag covers all kinds, and TodayActivity reads it together with open to decide whether
 * the offer stays in its list.
 */
#include "online/SailFundActivity.h"

#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "foundation/Held.h"
#include "foundation/Lookup.h"
#include "model/Award.h"
#include "model/GameModel.h"
#include "online/CFloatMsg.h"
#include "online/PackSend.h"
#include "online/TodayActivity.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/MessageBox.h"

using engine::Value;

// In single precision, as all shares of money.
int32_t SailFund::firstReturn() const {
    const float share = float(rate) / 100;
    // With 1000 gold at 25 percent over 3 days, two later days take 250 each, and 1000 * (1 - 2 *
    // 0.25) = 500 is left for the first. The cast drops fractions.
    return heldInt32(int64_t(float(totalReturn) * (1 - float(days - 1) * share)));
}

int32_t SailFund::dailyReturn() const {
    // A fund of one day has no later days: firstReturn already gives the whole sum.
    return days > 1 ? heldInt32(int64_t(float(totalReturn) * (float(rate) / 100))) : 0;
}

SailFundActivity* SailFundActivity::singleton() {
    static SailFundActivity activity;
    return &activity;
}

void SailFundActivity::readFundList(const Value& list) {
    open = list["isOpen"].toInt() != 0;
    // Needs the new open flag, so it follows the assignment. It also runs for a closed fund, as
    // that is when the offer must leave the list.
    TodayActivity::singleton()->checkSailFundIsOpen();
    if (!open) return;
    for (const int32_t kind : {1, 2, 3}) {
        const Value& terms = list[std::to_string(kind)];
        if (!terms.isDict()) continue;
        // A kind that is already known keeps the terms it came with first; a later list doesn't
        // change them.
        funds.try_emplace(kind, terms["gold_price"].toInt(), terms["gold_return"].toInt(), terms["rate"].toInt(),
                          terms["days"].toInt());
    }
}

const SailFund* SailFundActivity::getFundInfo(int32_t kind) const { return lookUp(funds, kind); }

void SailFundActivity::buySailFund(int32_t index) {
    const int32_t kind = index + 1;
    const SailFund* fund = getFundInfo(kind);
    if (!fund) return;
    if (bought) {
        MessageBox::showOK(BWLocalizedString("STRING_SAILFUND_BUYED"));
        return;
    }
    // Without the server nobody would pay him back.
    if (!recordDesk().isConnectedToServer()) {
        MessageBox::showOK(BWLocalizedString("STRING_2096"));
        return;
    }
    // Flag and price are both settled before the upload below, so that one record holds the two
    // together.
    bought = true;
    GameModel::singleton()->ConsumeGold(fund->price, "SailFund");
    notify(ListenerKind::Player);
    recordDesk().saveAndUploadRecord();

    const std::string name = BWLocalizedString(StringWithFormat("STRING_SAILFUND_%d", kind));
    const std::string news = StringWithFormat("STRING_SAILFUND_BUY_MSG_%d", kind);
    CFloatMsg::singleton()->PushFloatMsg(
        StringWithFormat(BWLocalizedString(news), playerDesk().socialPlayer(), name));
    PackSend* letters = PackSend::singleton();
    // The text's key goes out here, not the finished text that the player himself sees.
    letters->sendFloatMsg(news, name);

    const _GameAward first{_AwardTypeGold, 0, fund->firstReturn()};
    const std::string text = StringWithFormat(BWLocalizedString("STRING_SAILFUND_FIRST"), name, first.number);
    MessageBox::showOK(text);
    letters->sendSystemMessage(_PlatformGame, 0, text, &first);
    // In the example of 1000 gold this asks for 250 on each of 2 days.
    letters->sendRequestSailFund(playerDesk().getPlayerRoleID(), kind, fund->dailyReturn(), fund->days - 1);
}
