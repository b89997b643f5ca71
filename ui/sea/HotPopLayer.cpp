/*
 * Fills a port's card on the chart from the city data, with one of two bodies: the goods lists of
 * a market, or the yield of the mine grade behind the port. The constructor builds the market part
 * once. After that updateCity switches between the bodies and keeps the port's ID, which
 * startAutoSail sends out when the go button is pressed, so updateCity has to run before the card
 * is shown.
 */
#include "ui/sea/HotPopLayer.h"

#include "controller/CityCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/City.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/sea/MineYield.h"
#include "ui/sea/PortGoods.h"
#include "world/CMineLotCollect.h"
#include "world/MineRecords.h"

using engine::Rect;

namespace {

constexpr float cardHeight = 590, innerWidth = 430;
constexpr int buttonZ = 10;
constexpr Rect goodsBox{264, 68, MarketGoodsList::rowSize.width, 340}, hotBox{558, 130, HotGoodsList::width, 278};

} // namespace

HotPopLayer::HotPopLayer()
    : Popup(cardHeight), go(placeButton(menu, "go-button.png", {628, 88}, {this, &HotPopLayer::startAutoSail},
                                        BWLocalizedString("STRING_5302"))),
      market(engine::make<ViewLayer>()) {
    // The market layer is added to the card later than the menu; the higher Z keeps the go button
    // above it.
    menu->setZ(buttonZ);
    title = placeText(this, "", {480, 575}, fonts::large, inks::green, Align::Center, 380);
    name = placeText(this, "", {480, 538}, fonts::large, inks::dark, Align::Center, innerWidth);
    description = placeRichText(this, "", {480, 490}, innerWidth, fonts::small, inks::brown, Align::Center);
    addChild(market);
    placeMarket();
}

void HotPopLayer::placeMarket() {
    placeText(market.get(), BWLocalizedString("STRING_4012"), {goodsBox.middle().x, 434}, fonts::normal,
              inks::leather, Align::Center, 270);
    placeText(market.get(), BWLocalizedString("STRING_4029"), {hotBox.middle().x, 434}, fonts::normal,
              inks::leather, Align::Center, 140);
    goodsList = placeList(market.get(), &goods, goodsBox);
    hotList = placeList(market.get(), &hotGoods, hotBox);
    goodsList->setCellHighlight(false);
    hotList->setCellHighlight(false);
    noFashion = placeRichText(market.get(), BWLocalizedString("STRING_4025"), hotBox.middle(), 130, fonts::small,
                              inks::brown, Align::Center);
}

void HotPopLayer::updateCity(uint32_t cityID, bool canSailThere) {
    city = cityID;
    const _GameCity port = cityDesk().gameCityByID(cityID);
    const bool isMine = port.type == minePort;
    go->setVisible(canSailThere);
    market->setVisible(!isMine);
    // The yield node is made anew for a mine port, so the one from the last call goes first;
    // otherwise it would stay over the next port's market.
    if (mine) mine->removeFromParent();
    mine = nullptr;
    // A mine port has its name in the title and an empty line below; a market port has a fixed
    // title, and its name below.
    title->setText(isMine ? port.name : BWLocalizedString("STRING_4009"));
    name->setText(isMine ? "" : port.name);
    description->setText(isMine ? StringWithFormat(BWLocalizedString("STRING_4070"), port.name) : port.description);
    // The lists aren't reloaded for a mine port, as their layer is hidden.
    if (isMine) return showMine(cityID);
    goods.setCityId(cityID);
    goodsList->reloadData();
    hotGoods.setCityId(cityID);
    hotList->reloadData();
    noFashion->setVisible(hotGoods.isEmpty());
}

void HotPopLayer::showMine(uint32_t port) {
    mine = placeNode(this, engine::make<engine::Node>(), {480, 300});
    placeText(mine.get(), BWLocalizedString("STRING_4071"), {0, 110}, fonts::normal, inks::leather, Align::Center,
              innerWidth);
    placeFrame(mine.get(), {-180, -85, 360, 170});
    placeNode(mine.get(), engine::make<MineYield>(_mineIslandGrade(CMineLotCollect::getGradeByCityID(port))), {});
}

bool HotPopLayer::highlightGo() {
    // The button is out of sight when the card is closed, or when updateCity hid it because the
    // ship can't sail there.
    if (!go->isVisibleInTree()) return false;
    BWSetSpriteHighlight(go->sprite(), true);
    return true;
}

void HotPopLayer::startAutoSail() {
    // The port travels as decimal text: port 17 is sent as "17".
    BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%d", city));
    BWSetSpriteHighlight(go->sprite(), false);
    ScriptMgr::singleton()->onAutoSailingBegin();
}
