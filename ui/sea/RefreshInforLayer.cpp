/*
 * Sells one piece of market news for coins or gold and shows what either costs. The market desk
 * holds the offer: updateInfo copies it into the labels, and a click hands the means of payment to
 * RefreshInfor, whose answer goes to tell. Bought news ends in onEnd, and so does closing the
 * popup. While the desk reports a cooling time, a scheduled method writes the minutes left over
 * the status line.
 */
#include "ui/sea/RefreshInforLayer.h"

#include "controller/MarketCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "model/QuotationGenerator.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

constexpr float panelHeight = 420, innerWidth = 430;

} // namespace

RefreshInforLayer::RefreshInforLayer(const engine::Callback& onEnd) : Popup(panelHeight), onEnd(onEnd) {
    const auto line = [this](float y) {
        return placeText(this, "", {480, y}, fonts::normal, inks::dark, Align::Center, innerWidth);
    };
    placeRichText(this, BWLocalizedString("STRING_REFRESH_10001"), {480, 435}, innerWidth, fonts::normal,
                  inks::dark, Align::Center);
    status = line(364);
    left = line(332);
    coins = line(294);
    gold = line(262);
    forCoins =
        placeButton(menu, "common-button-bg-2.png", {370, 195}, {this, &RefreshInforLayer::onCoinRefreshClick},
                    BWLocalizedString("STRING_REFRESH_10006"));
    placeButton(menu, "common-button-bg-2.png", {590, 195}, {this, &RefreshInforLayer::onGoldRefreshClick},
                BWLocalizedString("STRING_REFRESH_10007"));
    updateInfo();
    // Comes after updateInfo, which has set the status colour that the countdown keeps.
    if (marketDesk().getRefreshCoolingTime() > 0) schedule({this, &RefreshInforLayer::updateCoolingTime});
}

void RefreshInforLayer::updateInfo() {
    const _GameGoodsRefresh offer = marketDesk().gameGoodsRefresh();
    const engine::Color color = offer.restByCoin > 0 ? BWForegroundColor(inks::darkGreen) : signals::red;
    status->setText(offer.restByCoin > 0 ? "" : BWLocalizedString("STRING_REFRESH_10009"));
    status->setColor(color);
    left->setText(StringWithFormat(BWLocalizedString("STRING_REFRESH_10003"), offer.restByCoin, offer.mostByCoin));
    left->setColor(color);
    coins->setText(StringWithFormat(BWLocalizedString("STRING_REFRESH_10004"), FormatNumber(offer.coins)));
    gold->setText(StringWithFormat(BWLocalizedString("STRING_REFRESH_10005"), offer.gold));
    // Any answer but possible disables the button. It is asked for only here, so the button can
    // change only at the start and when the waiting is over.
    forCoins->setEnabled(marketDesk().isCoinRefresh() == newsAnswers::possible);
}

void RefreshInforLayer::updateCoolingTime() {
    constexpr int64_t minute = 60;
    const int64_t seconds = marketDesk().getRefreshCoolingTime();
    // Rounds up to whole minutes: 61 seconds show as 2, and 60 seconds or a single one as 1, so a
    // countdown never shows 0.
    if (seconds > 0)
        return status->setText(
            StringWithFormat(BWLocalizedString("STRING_REFRESH_10002"), (seconds + minute - 1) / minute));
    // The time is up: the countdown stops itself, and updateInfo replaces its text and asks again
    // whether coins will do.
    unschedule({this, &RefreshInforLayer::updateCoolingTime});
    updateInfo();
}

void RefreshInforLayer::onCoinRefreshClick() { tell(marketDesk().RefreshInfor(newsPayments::coins)); }

void RefreshInforLayer::onGoldRefreshClick() {
    if (playerDesk().gamePlayer().gold < marketDesk().gameGoodsRefresh().gold)
        return GoldStore::offer(BWLocalizedString("STRING_6019"));
    const QuotationResult news = marketDesk().RefreshInfor(newsPayments::gold);
    // The deal is saved and sent before tell hands control to onEnd.
    if (news.success) {
        recordDesk().saveGoldOnly();
        recordDesk().sendGoldOnly();
    }
    tell(news);
}

void RefreshInforLayer::tell(const QuotationResult& news) {
    // A failure does not call onEnd, so the popup stays.
    if (!news.success) return FloatMessage::showContent(BWLocalizedString("STRING_REFRESH_10011"));
    FloatMessage::showContent(
        StringWithFormat(BWLocalizedString("STRING_REFRESH_10010"), news.cityName, news.goodsName, news.days));
    SoundManager::singleton()->SoundPlay("sd-exchange-01.wav");
    onEnd();
}
