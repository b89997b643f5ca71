#include "platform/engine/Director.h"
#include "tests/gallery/Exhibit.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/NeophyteLayer.h"
#include "ui/toolkit/NpcDialog.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/Veil.h"

using engine::Layer;
using engine::Sprite;

namespace {

engine::Director& director = engine::Director::singleton();
// Frames until a box stands.
constexpr int popUp = 16;

void buildOK(Layer* stage) {
    openMarket(stage);
    MessageBox::showOK("The hold is full. Sell something first.");
}

void buildLongOK(Layer* stage) {
    openMarket(stage);
    std::string news = "News from the admiralty.";
    for (const char* port : {"Port Amber", "Saltmere", "Old Haven", "Cape Sorrow", "Marisol"}) {
        news +=
            std::string("\nPirates were seen off ") + port +
            " at dawn: three sails, no flag. Merchants are advised to sail together and to keep their guns dry.";
    }
    MessageBox::showOK(news);
}

void buildConfirm(Layer* stage) {
    openMarket(stage);
    MessageBox::showConfirmCancel(
        "Do you really want to sell all <color=160,0,0>84 sacks of pepper<color=default> for "
        "<sprite=coin-icon-small.png>13,188? In Port Amber they would bring twice as much.",
        nullptr)
        ->setIcon(Sprite::create("goods-icon-1610.png"));
}

void buildLottery(Layer* stage) {
    openMarket(stage);
    MessageBox::showLotteryMsg("One more turn of the wheel costs coins or gold.", nullptr, nullptr, nullptr,
                               nullptr);
}

// Gold is chosen, and a finger is on "Yes".
void buildLotteryChosen(Layer* stage) {
    buildLottery(stage);
    for (int i = 0; i < popUp; ++i) director.step(1.0f / 30);
    director.touchDown(0, {240, 169});
    director.touchUp(0, {240, 169});
    director.touchDown(0, {188, 107});
}

// The first one is about to go.
void buildNotices(Layer* stage) {
    openMarket(stage);
    FloatMessage::showContent("The log is written.");
    for (int i = 0; i < 110; ++i) director.step(1.0f / 30);
    FloatMessage::showContent("The wind has turned.");
    FloatMessage::showContent("You have gained <sprite=coin-icon-small.png>1,250.");
}

void buildLongNotice(Layer* stage) {
    openMarket(stage);
    FloatMessage::showContent("The wind has turned, and the captain of the guard says that nobody leaves the port "
                              "before the tide.");
}

// A list in a dialog over a screen, a box over both, and a notice.
void buildAll(Layer* stage) {
    openMarket(stage);
    openCargo(stage);
    MessageBox::showConfirmCancel("Take the cargo on board?", nullptr);
    FloatMessage::showContent("You have gained <sprite=coin-icon-small.png>1,250.");
}

void buildAdjutant(Layer* stage) {
    openMarket(stage);
    TRMessageBox::showOK(
        "Captain, we have no ship yet. Let us go to the shipyard and see what our money can buy: a "
        "small one that floats is better than a large one that doesn't.");
}

void buildAdjutantAsks(Layer*) {
    TRMessageBox::showFreeWithNpc("A pirate! Shall we fight, or run before the wind?", "To the guns!", "Run",
                                  "adjutant-21313.png", nullptr);
}

void buildKeeper(Layer* stage) {
    stage->addChild(
        engine::make<NpcDialog>("Welcome to Port Amber, captain. What can I do for you today? The beer is "
                                "fresh and the news is old.",
                                engine::Point{100, 230}));
}

void buildFlash(Layer* stage) {
    openMarket(stage);
    Veil::singleton()->setEnable(true);
    Veil::singleton()->brightVeilWithParentAndColor(stage, 80, {255, 0, 0});
}

void buildFade(Layer* stage) {
    openMarket(stage);
    Veil::singleton()->setEnable(true);
    Veil::singleton()->screenFadeOutWithTime(0.4f);
}

void buildLoading(Layer*) { LoadingLayer::singleton()->showWithDelegate(nullptr); }
void buildGuide(Layer*) { NeophyteLayer::show(_NeophyteCity); }

constexpr Exhibit exhibits[] = {
    {"box-ok", buildOK, popUp},
    {"box-ok-long", buildLongOK, popUp},
    {"box-pops-up", buildOK, 6},
    {"box-confirm", buildConfirm, popUp},
    {"box-lottery", buildLottery, popUp},
    {"box-lottery-chosen", buildLotteryChosen},
    {"notices", buildNotices, 14},
    {"notice-long", buildLongNotice, popUp},
    {"box-over-all", buildAll, popUp},
    {"adjutant", buildAdjutant, popUp},
    {"adjutant-asks", buildAdjutantAsks, popUp},
    {"keeper", buildKeeper},
    {"veil-flash", buildFlash, 8},
    {"veil-fade", buildFade, 8},
    {"loading", buildLoading},
    {"guide", buildGuide, popUp},
};

} // namespace

const std::span<const Exhibit> boxesAndNotices = exhibits;
