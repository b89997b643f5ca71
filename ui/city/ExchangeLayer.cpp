/*
 * Opens two windows from the market room: the trade book, built at once, and the quotation chart,
 * built at its first opening. Each press is counted, clears its button's highlight, shows the
 * window and tells the script. One visit frames one TradeRecord: entering empties it, leaving
 * hands it in.
 */
#include "ui/city/ExchangeLayer.h"

#include "controller/CityCommands.h"
#include "foundation/TrackMgr.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/city/TradeRecord.h"
#include "ui/sea/InformationLayer.h"

ExchangeLayer::ExchangeLayer(CityContainer& hub)
    : House("market", {"gui-trade"}, "STRING_1100%d", {200, 460}, {&hub, &CityContainer::onMarketReturn}) {
    information =
        placeThing({"hotMarket", "info-button.png", "STRING_4002", {570, 220}, {91, 45}, Function::Quotation},
                   {this, &ExchangeLayer::onHotMarketClick});
    trade = placeThing({"tradestore", "trade-button.png", "STRING_4001", {220, 220}, {91, 45}},
                       {this, &ExchangeLayer::onMeTradeClick});
    book = placeNode(this, engine::make<TradelistLayer>(), {}, windowZ);
}

ExchangeLayer::~ExchangeLayer() = default;

// The record is one shared object, so what an earlier visit left in it must go before anything is
// sold.
void ExchangeLayer::onEnter() {
    TradeRecord::singleton()->reset();
    House::onEnter();
}

void ExchangeLayer::onExit() {
    House::onExit();
    TradeRecord::singleton()->submit();
}

// The book is asked even while hidden, the chart only once it exists and shows. The first that
// knows the key ends the search.
bool ExchangeLayer::setHighlight(std::string_view key) {
    return book->setHighlight(key) || (chart && chart->isVisible() && chart->setHighlight(key)) ||
           House::setHighlight(key);
}

void ExchangeLayer::onMeTradeClick() {
    TrackMgr::singleton()->addTrackAction(_TrackMarketTrade);
    stopHighlight(trade);
    book->show();
    ScriptMgr::singleton()->onTradeBegin(cityDesk().gameCity().id);
}

void ExchangeLayer::onHotMarketClick() {
    TrackMgr::singleton()->addTrackAction(_TrackMarketQuotation);
    stopHighlight(information);
    if (!chart) {
        const auto staysOpen = [] { return ScriptMgr::singleton()->onCloseQuotation(); };
        chart = placeNode(this, engine::make<InformationLayer>(staysOpen), {}, windowZ);
    }
    chart->show();
    ScriptMgr::singleton()->onOpenQuotation();
}
