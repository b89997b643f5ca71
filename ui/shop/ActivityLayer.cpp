/*
 * Builds a window of four pages in two forms. The short form shows only the page of daily awards
 * and removes itself when closed; the full form adds tabs, a purse and a medal count and leaves
 * closing to its caller. A private constructor sets up what both share. The pages are given as
 * functions that make them, and pages.show() picks one by the number of its tab.
 */
#include "ui/shop/ActivityLayer.h"

#include "controller/GameListener.h"
#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "model/Player.h"
#include "online/ExchangeActivity.h"
#include "online/MohoMgr.h"
#include "platform/engine/PictureReader.h"
#include "ui/frame/ShareBar.h"
#include "ui/shop/HotSaleLayer.h"
#include "ui/shop/LoginLayer.h"
#include "ui/shop/RechargeLayer.h"
#include "ui/shop/TodayActivityLayer.h"
#include "ui/toolkit/AwardShow.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

// The values are positions in the list of page makers and in the captions of the tabs, so all
// three must keep the same sequence.
enum Tab { Today, HotSale, EachDay, Bonus };
constexpr engine::Point closePlace{908, 586};
constexpr int inPort = -138, menuZ = 5, shareZ = 100;

} // namespace

ActivityLayer::ActivityLayer(int priority)
    : pages(this, {[] { return engine::make<TodayActivityLayer>(); }, [] { return engine::make<HotSaleLayer>(); },
                   [] { return engine::make<LoginLayer>(); }, [] { return engine::make<RechargeLayer>(); }}),
      menu(placeMenu(this, engine::Menu::defaultPriority, menuZ)) {
    setTouchPriority(priority);
    setTouchEnabled(true);
    addChild(WindowBackground::window());
    placePicture(this, "bunting.png", {480, 526});
    addChild(engine::make<ShareBar>(priority), shareZ);
}

ActivityLayer::ActivityLayer() : ActivityLayer(dialogPriority) {
    placeButton(menu, "close.png", closePlace, {this, &ActivityLayer::close});
    // Goes to the pages directly, since onPageClick() would also reach for medals and purse, which
    // are null in this form.
    pages.show(EachDay);
}

ActivityLayer::ActivityLayer(const engine::Callback& onClose) : ActivityLayer(inPort) {
    // Package news matters to this form alone, because only it counts medals.
    hear({ListenerKind::Package});
    placeButton(menu, "close.png", closePlace, onClose);
    purse = engine::make<Purse>(Purse::Places{
        .coins = engine::Point{80, 46}, .gold = {290, 46}, .reputation = {462, 46}, .button = {790, 62}});
    addChild(purse, 1);
    // Caption, bar, icon and number share a layer, so that onPageClick() can hide them in one
    // step.
    addChild(medals = engine::make<engine::Layer>(), 1);
    placeText(medals.get(), BWLocalizedString("STRING_07002"), {640, 62}, fonts::small, inks::dark, Align::Right);
    placePicture(medals.get(), "coin-bar.png", {730, 62});
    placePicture(medals.get(), "property-icon-5101.png", {676, 62})->setScale(0.5f);
    medalCount = placeText(medals.get(), "", {704, 62}, fonts::normal, inks::cream, Align::Left, 90);

    std::vector<std::string> captions;
    for (const char* key : {"STRING_01063", "STRING_01064", "STRING_01065", "STRING_01066"})
        captions.push_back(BWLocalizedString(key));
    placeTabs(menu, "ship-table-button.png", {204, 570}, {190, 0}, {this, &ActivityLayer::onPageClick}, captions);
    // Has to come after medals and purse are made, as it switches both.
    onPageClick(Today);
}

void ActivityLayer::readPicturesAhead() {
    std::vector<std::string> pictures{"gui-shipyard-1.png", "gui-activity.png", "gui-achieve.png",
                                      "gui-task.png",       "bunting.png",      "gui-activity-days.png"};
    // Adds the picture of each award, and of the costs only props and treasures. An offer that
    // asks for coins and one treasure thus adds two pictures.
    for (int32_t i = 0; i < shopDesk().numOfExchanges(); ++i) {
        const ExchangeItem offer = shopDesk().getExchangeAtIndex(i);
        pictures.push_back(awardPicture(offer.award));
        for (const _GameAward& item : offer.items)
            if (item.type == _AwardTypeProp || item.type == _AwardTypeTreasure)
                pictures.push_back(awardPicture(item));
    }
    engine::PictureReader::begin(pictures);
}

void ActivityLayer::onPageClick(int tab) {
    pages.show(size_t(tab));
    medals->setVisible(tab == Today);
    purse->setVisible(tab != Today);
}

void ActivityLayer::updateFromPackage() {
    // The label is null in the short form, and in the full one until its constructor has come that
    // far.
    if (medalCount) medalCount->setText(FormatNumber(player().getPackage().countOfPropertyWithID(MohoMgr::key)));
}
