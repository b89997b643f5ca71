/*
 * Runs the trade book: the market's wares on the left, the player's on the right, and a dialog for
 * each direction. Touching a row again leads to askToBuy or askToSell, which keeps the row in
 * traded, fills the dialog and asks for a number. While it changes, followBuying or followSelling
 * recounts the lines; confirming calls buy or sell, which trade through the market desk and then
 * tell the script. Both dialogs share traded, so it must be set before either asks.
 */
#include "ui/city/TradelistLayer.h"

#include <algorithm>

#include "controller/CityCommands.h"
#include "controller/MarketCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/SoundManager.h"
#include "online/CVipManager.h"
#include "online/Collect.h"
#include "platform/engine/Action.h"
#include "script/ScriptMgr.h"
#include "ui/city/PortWords.h"
#include "ui/city/TradeRecord.h"
#include "ui/toolkit/MessageBox.h"

namespace {

constexpr engine::Color green{0, 150, 50};
// In percent of the usual price.
constexpr int64_t dear = 120, cheap = 80;

std::string icon(uint32_t goods) { return StringWithFormat("goods-icon-%u.png", goods); }
std::string nameOf(uint32_t goods) { return BWLocalizedString(StringWithFormat("GOODS_NAME_%u", goods)); }
// Per piece; negative when he paid more than the market gives.
int64_t gain(const _GameHoldGoods& ware) { return ware.salePrice - ware.cost; }

// Why he can't buy, by the answer.
constexpr const char* refusals[] = {"STRING_4021", "STRING_4022", "STRING_4023", "STRING_4024"};

} // namespace

// --- A row ---

TradeRow::TradeRow() {
    placeFrame(this, {3, 4, 344, 118}, false, -1);
    placePicture(this, "icon-bar.png", {67, 65});
    icon = placePicture(this, "", {67, 68});
    placePicture(this, "quantity-bar.png", {92, 23});
    count = placeText(this, "", {92, 25}, fonts::small, inks::cream);
    name = placeText(this, "", {132, 96}, fonts::normal, inks::dark, Align::Left, 190);
    extra = placeText(this, "", {}, fonts::normal, inks::dark, Align::Left);
    extra->setColor(green);
    kind = placeText(this, "", {132, 58}, fonts::normal, inks::leather, Align::Left, 100);
    trend = placeText(this, "", {242, 58}, fonts::small, inks::bronze, Align::Left, 90);
    word =
        placeText(this, BWLocalizedString("STRING_4007"), {132, 20}, fonts::normal, inks::brown, Align::Left, 70);
    placePicture(this, "coin-icon-small.png", {222, 22});
    price = placeText(this, "", {244, 20}, fonts::normal, inks::leather, Align::Left, 90);
    // The profit and its coin take the place of the trend, so a row shows one or the other.
    profitCoin = placePicture(this, "coin-icon-small.png", {222, 60});
    profit = placeText(this, "", {244, 58}, fonts::normal, inks::leather, Align::Left, 90);
}

void TradeRow::show(const _GameMarketGoods& ware) {
    // The member icon hides the function of that name, hence the two colons.
    icon->setPicture(::icon(ware.id));
    name->setText(nameOf(ware.id));
    extra->setText(ware.extraStock > 0 ? StringWithFormat("(+%d)", ware.extraStock) : "");
    // The name must be set first, since the extra stock stands 6 pixels behind its end. scaleX
    // allows for a narrowed name: 250 wide at 0.76 takes 190, so the extra begins at 328.
    extra->setPositionInPixels({138 + name->contentSizeInPixels().width * name->scaleX(), 96});
    kind->setText(BWLocalizedString(StringWithFormat("GOODS_TYPE_%d", ware.type)));
    trend->setText(StringWithFormat(BWLocalizedString("STRING_4030"), ware.pricePercent, "%"));
    price->setText(FormatNumber(ware.price));
    // Both bounds count: 120 percent is red already and 80 blue, while 81 to 119 keep the usual
    // colour.
    price->setColor(ware.pricePercent >= dear    ? signals::red
                    : ware.pricePercent <= cheap ? signals::blue
                                                 : BWForegroundColor(inks::leather));
    count->setText(StringWithFormat("%d", ware.stock));
    profit->setVisible(false);
    profitCoin->setVisible(false);
}

void TradeRow::show(const _GameHoldGoods& ware) {
    icon->setPicture(::icon(ware.id));
    name->setText(nameOf(ware.id));
    kind->setText(BWLocalizedString("STRING_4008"));
    profit->setText(FormatNumber(gain(ware)));
    profit->setColor(BWForegroundColor(gain(ware) < 0 ? inks::umber : inks::leather));
    price->setText(FormatNumber(ware.salePrice));
    count->setText(StringWithFormat("%d", ware.quantity));
}

// --- The book ---

TradelistLayer::TradelistLayer() {
    setTouchPriority(-158);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStyleSlideDown, _HideStyleSlideUp);
    hear({ListenerKind::MarketGoods, ListenerKind::HoldGoods, ListenerKind::Player});

    placePicture(this, "trade-bg.png", {480, 320});
    market = placeListWithoutFrame(this, this, {105, 80, 350, 450});
    hold = placeListWithoutFrame(this, this, {490, 80, 350, 450});
    placeText(this, BWLocalizedString("STRING_4003"), {250, 566}, fonts::raisedNormal, inks::cream);
    placeText(this, BWLocalizedString("STRING_4004"), {640, 566}, fonts::raisedNormal, inks::cream);
    load = placeText(this, "", {760, 566}, fonts::normal, inks::cream, Align::Left, 90);
    purse = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {360, 546});
    hint = placeText(this, BWLocalizedString("STRING_4005"), {480, 20}, fonts::normal, inks::cream);
    close = placeButton(placeMenu(this), "close.png", {883, 589}, {this, &TradelistLayer::onClose});

    buying = placeDeal("STRING_4019", &TradelistLayer::buy, &TradelistLayer::followBuying);
    selling = placeDeal("STRING_4020", &TradelistLayer::sell, &TradelistLayer::followSelling);
    // Looked up once, when the book is built. The words give only the surplus, so a tradeScale of
    // 105 reads as 5, and they stand in the selling dialog alone.
    if (const int32_t level = shopDesk().getPlayerVipLevel(); level > 0) {
        placeText(selling.dialog.get(),
                  StringWithFormat(BWLocalizedString("STRING_02025"), level,
                                   shopDesk().getPlayerVipData(level).tradeScale - 100),
                  {480, 504}, fonts::small, inks::red);
    }
}

TradelistLayer::Deal TradelistLayer::placeDeal(const char* caption, void (TradelistLayer::*onConfirm)(),
                                               void (TradelistLayer::*follow)()) {
    Deal deal;
    // The dialog passes its number along, but the follow methods read it from the dialog
    // themselves.
    deal.dialog = engine::make<HowMany>(BWLocalizedString(caption), engine::Callback{this, onConfirm},
                                        [this, follow](int) { (this->*follow)(); });
    engine::Node* on = deal.dialog.get();
    addChild(deal.dialog, 10);
    deal.picture = placePicture(on, "", {330, 450});
    deal.name = placeText(on, "", {480, 450}, fonts::normal, inks::brown, Align::Left, 210);
    // The confirming method tells which dialog this is. Selling gets its own captions and a profit
    // line; for buying deal.profit stays unset, so followBuying must leave it alone.
    const bool sells = onConfirm == &TradelistLayer::sell;
    // The caption, the coin and the number behind it.
    const auto line = [&](const char* key, engine::Point place, bool coins) {
        placeText(on, BWLocalizedString(key), place, fonts::normal, inks::brown, Align::Left, 92);
        if (coins) placePicture(on, "coin-icon-small.png", place + engine::Point{96, 2});
        // Without a coin the number moves up to where the coin would be: for a line at 272 it
        // starts at 368, with a coin at 390.
        return placeText(on, "", place + engine::Point{coins ? 118.f : 96.f, 0}, fonts::normal, inks::leather,
                         Align::Left, 90);
    };
    deal.price = line(sells ? "STRING_4015" : "STRING_4007", {272, 380}, true);
    if (sells) deal.profit = line("STRING_4016", {480, 380}, true);
    deal.quantity = line(sells ? "STRING_4017" : "STRING_4013", {272, 330}, false);
    deal.total = line(sells ? "STRING_4018" : "STRING_4014", {480, 330}, true);
    return deal;
}

bool TradelistLayer::setHighlight(std::string_view key) {
    if (key != "tradestoreclose") return false;
    BWSetSpriteHighlight(close->sprite(), true);
    return true;
}

void TradelistLayer::onShown() {
    using namespace engine::actions;
    SoundManager::singleton()->SoundPlay("sd-exchange-00.wav");
    // Reopening within the six seconds of blinking would otherwise lay a second run over the
    // first.
    hint->stopActions();
    hint->run(repeat(sequence({fadeTo(1, 60), fadeTo(1, 255)}), 3));
}

void TradelistLayer::onClose() {
    hide();
    SoundManager::singleton()->SoundPlay("sd-exchange-00.wav");
    BWSetSpriteHighlight(close->sprite(), false);
    // Answers the onTradeBegin that ExchangeLayer sends on opening.
    ScriptMgr::singleton()->onTradeEnd(cityDesk().gameCity().id);
}

void TradelistLayer::updateFromPlayer(const _GamePlayer& player) { purse->updateCoins(player.coins, true); }

void TradelistLayer::updateFromHoldGoods() {
    hold->refresh();
    // The load is taken from the fleet, not added up from the rows. Red means more than it can
    // carry; exactly full stays cream.
    const _GameFleet fleet = shipDesk().gameFleet();
    load->setText(StringWithFormat("%d/%d", fleet.burden, fleet.burdenMax));
    load->setColor(fleet.burden > fleet.burdenMax ? signals::red : BWForegroundColor(inks::cream));
}

// --- Its lists ---

uint32_t TradelistLayer::numberOfCellsInTableView(XSTableView* table) {
    // Two tables share these methods; whatever isn't market is taken for hold.
    return uint32_t(table == market.get() ? marketDesk().numOfMarketGoods() : marketDesk().numOfHoldGoods());
}

engine::Ref<XSTableViewCell> TradelistLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto row = table->takeCell<TradeRow>();
    if (table == market.get()) row->show(marketDesk().gameMarketGoodsAtIndex(int32_t(index)));
    else row->show(marketDesk().gameHoldGoodsAtIndex(int32_t(index)));
    return row;
}

void TradelistLayer::tableCellTouchedAgain(XSTableView* table, XSTableViewCell* cell) {
    // The cell's objectID serves as the row in its own list.
    const int32_t row = int32_t(cell->objectID());
    if (table == market.get()) askToBuy(row);
    else askToSell(row);
}

// --- Trade ---

void TradelistLayer::showWare(const Deal& deal, const _GameGoods& ware) const {
    deal.picture->setPicture(icon(ware.id));
    deal.name->setText(nameOf(ware.id));
}

void TradelistLayer::askToBuy(int32_t row) {
    // One number carries two answers: above zero it is the most he can buy, otherwise the reason
    // why not. -1 picks the first refusal, -4 the last; the clamp sends 0 to the first and
    // anything below -4 to the last, so the index stays within the four.
    const int64_t most = marketDesk().tryToBuyGoodsAtIndex(row);
    if (most <= 0) {
        const size_t reason = size_t(std::clamp<int64_t>(-most - 1, 0, 3));
        MessageBox::showOK(StringWithFormat(BWLocalizedString(refusals[reason]), townHallName()));
        return;
    }
    traded = row;
    showWare(buying, marketDesk().gameMarketGoodsAtIndex(row));
    buying.dialog->ask(1, int(most), int(most));
}

void TradelistLayer::followBuying() {
    const int64_t number = buying.dialog->number();
    // The price may depend on how many he takes, so it is asked for anew with each number. The
    // total is capped by his purse: 10 at 105 make 1050, but with 1000 coins it shows 1000.
    const int64_t price = marketDesk().priceWhenBuyingAtIndex(traded, int32_t(number));
    buying.price->setText(FormatNumber(price));
    buying.quantity->setText(FormatNumber(number));
    // For the last few the market takes what he has.
    buying.total->setText(FormatNumber(std::min(number * price, playerDesk().gamePlayer().coins)));
}

void TradelistLayer::buy() {
    // Read before the purchase, which may change what the row holds.
    const uint32_t ware = marketDesk().gameMarketGoodsAtIndex(traded).id;
    const int32_t number = buying.dialog->number();
    marketDesk().buyGoodsAtIndex(traded, number);
    SoundManager::singleton()->SoundPlay("sd-exchange-01.wav");
    ScriptMgr::singleton()->onBuyGoods(ware, number);
    Collect::singleton()->SetGoodsMaps(int32_t(ware));
}

void TradelistLayer::askToSell(int32_t row) {
    const _GameHoldGoods ware = marketDesk().gameHoldGoodsAtIndex(row);
    // A true answer from the script stops the sale before the dialog opens.
    if (ScriptMgr::singleton()->onPrepareSellGoods(ware.id)) return;
    traded = row;
    showWare(selling, ware);
    selling.dialog->ask(1, int(ware.quantity), int(ware.quantity));
}

void TradelistLayer::followSelling() {
    // The sale price doesn't depend on the number, so the whole profit is number times gain: 5
    // pieces bought at 80 and sold at 100 bring 100; bought at 110 they lose 50 and the sum turns
    // umber.
    const _GameHoldGoods ware = marketDesk().gameHoldGoodsAtIndex(traded);
    const int64_t number = selling.dialog->number();
    selling.price->setText(FormatNumber(ware.salePrice));
    selling.profit->setText(FormatNumber(number * gain(ware)));
    selling.profit->setColor(BWForegroundColor(gain(ware) < 0 ? inks::umber : inks::leather));
    selling.quantity->setText(FormatNumber(number));
    selling.total->setText(FormatNumber(number * ware.salePrice));
}

void TradelistLayer::sell() {
    // A copy from before the sale. The record needs its cost, area and id, and selling the last
    // piece may take the row away.
    const _GameHoldGoods ware = marketDesk().gameHoldGoodsAtIndex(traded);
    const int32_t number = selling.dialog->number();
    marketDesk().sellGoodsAtIndex(traded, number);
    // The profit of the whole lot goes in, not that of one piece. ExchangeLayer hands the record
    // in when the player leaves the market.
    TradeRecord::singleton()->recordSale(ware.id, number, ware.area, number * gain(ware));
    ScriptMgr::singleton()->onSellGoods(ware.id, number);
}
