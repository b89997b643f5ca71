#include "tests/album/Newcomer.h"

#include <algorithm>
#include <stdexcept>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/CityCommands.h"
#include "controller/MarketCommands.h"
#include "controller/PlayerCommands.h"
#include "platform/engine/Director.h"
#include "script/ScriptMgr.h"
#include "tests/album/Album.h"
#include "tests/album/Digger.h"
#include "ui/frame/GameView.h"
#include "ui/sea/SceneMapLayer.h"

namespace {

using engine::Point;

constexpr uint32_t harrowmouth = 2013, ironstrand = 2014, tarnHollow = 2012;
constexpr Point fishwifesCross{4160, 2240};

} // namespace

void Newcomer::wait(float seconds) {
    constexpr float frame = 1.0f / 30;
    for (float time = 0; time < seconds; time += frame) {
        album.play(frame);
        ScriptMgr::singleton()->waitForScripts();
    }
}

void Newcomer::listen() {
    constexpr const char* answers[] = {"Pay the bill", "Nobody sings", "Put in", "I will!", "Yes"};
    wait(1);
    while (ScriptMgr::singleton()->waitForScripts() || album.says("Touch to go on") || album.says("Put in") ||
           album.says("I will!")) {
        album.save(StringWithFormat("%02d", ++scenes));
        const auto answer = std::ranges::find_if(answers, [&](const char* each) { return album.says(each); });
        if (answer != std::end(answers)) album.press(*answer);
        else album.tap({480, 320});
        wait(1);
    }
}

void Newcomer::follow() {
    album.pressShining();
    wait(2);
    listen();
}

void Newcomer::press(const char* caption) {
    album.press(caption);
    wait(1);
    listen();
}

void Newcomer::leaveHouse() {
    album.press("Leave");
    wait(2);
    listen();
}

void Newcomer::readPage() {
    album.save(StringWithFormat("%02d-page", scenes));
    album.tap({480, 320});
    wait(1);
}

void Newcomer::findShip() {
    listen();
    readPage();
    follow();
    follow();
    press("OK");
    leaveHouse();
    follow();
    press("Buy");
    press("Buy");
    press("Yes");
    readPage();
    closeWindow();
    leaveHouse();
}

void Newcomer::fillHold() {
    follow();
    readPage();
    press("Trade");
    buy("Sailcloth");
    buy("Heather ale");
    closeBook();
    leaveHouse();
    follow();
    prepareShip();
    readPage();
}

void Newcomer::findOfficer() {
    sailTo(ironstrand);
    follow();
    press("Trade");
    sellAll();
    closeBook();
    leaveHouse();
    press("Pub");
    readPage();
    follow();
    hire();
    closeWindow();
    leaveHouse();
    follow();
    follow();
    follow();
    closeWindow();
}

// The first one whom he can pay.
void Newcomer::hire() {
    constexpr int guests = 4;
    for (int guest = 0; guest < guests; ++guest) {
        press("Hire");
        press("Yes");
        if (adjutantDesk().numOfMyAdjutant() > 0) return;
        press("OK");
        album.drag({840, 300}, {560, 300});
        wait(1);
    }
    throw std::runtime_error("all officers are too dear for him");
}

void Newcomer::sailHome() {
    takeRelief();
    press("Market");
    press("Trade");
    buy("Bar iron");
    buy("Black powder");
    closeBook();
    leaveHouse();
    press("Set sail");
    prepareShip();
    sailTo(harrowmouth);
}

void Newcomer::sailTo(uint32_t port) {
    album.press("Chart");
    wait(1);
    album.touch(StringWithFormat("city-%u", port));
    wait(1);
    const std::string name = cityDesk().gameCityByID(port).name;
    album.press(name);
    wait(1);
    album.press(name);
    wait(1);
    album.touch("autosail");
    arrive(name);
}

// He touches the water, again and again.
void Newcomer::steerTo(Point place) {
    constexpr float near = 25;
    for (int turns = 0; (playerDesk().gamePlayer().position - place).length() > near; ++turns) {
        if (turns == 60) throw std::runtime_error("he can't steer there, and reads: " + album.texts());
        const Point wish = onScreen(place);
        album.tap({std::clamp(wish.x, 120.0f, 840.0f), std::clamp(wish.y, 130.0f, 540.0f)});
        wait(1);
        listen();
        // Other pirates are less polite.
        if (battleDesk().isInBattle()) fight();
    }
}

void Newcomer::dig() {
    steerTo(fishwifesCross);
    follow();
    press("Yes");
    if (!Digger(album).walkTo(Excavation::treasure)) throw std::runtime_error("he can't reach the treasure");
    wait(1);
    album.save(StringWithFormat("%02d-treasure", scenes));
    press("OK");
    wait(2);
    listen();
}

// The task book knows the way.
void Newcomer::redeemTicket() {
    sailTo(harrowmouth);
    press("Market");
    press("Trade");
    sellAll();
    buy("Flax");
    closeBook();
    leaveHouse();
    press("Set sail");
    prepareShip();
    sailTo(tarnHollow);
    press("Set sail");
    prepareShip();
    press("Tasks");
    press("Sail there");
    arrive("High Anselm");
    album.save(StringWithFormat("%02d-end", scenes));
    if (!ScriptMgr::singleton()->hasEnded("s2400")) throw std::runtime_error("the story doesn't go on");
}

void Newcomer::arrive(const std::string& port) {
    constexpr int patience = 100;
    for (int seconds = 0; GameView::singleton()->getShown() != GameView::Screen::City; ++seconds) {
        if (seconds == patience) throw std::runtime_error("he never arrives in " + port);
        wait(1);
        listen();
        if (battleDesk().isInBattle()) return fight();
    }
    wait(2);
    listen();
}

// Each ship goes beside the nearest enemy, and shows her broadside.
void Newcomer::fight() {
    wait(5);
    int rounds = 0;
    while (battleDesk().isInBattle()) {
        const BattleScene& battle = *BattleScene::singleton();
        if (battle.getPhase() == _BattleOrders) {
            giveOrders();
            album.save(StringWithFormat("%02d-round-%d", scenes, ++rounds));
            album.press("Sail!");
        }
        wait(1);
        if (album.says("Victory!")) break;
        if (rounds == 40) throw std::runtime_error("the battle has no end");
    }
    album.tap({480, 320});
    wait(2);
    album.save(StringWithFormat("%02d-victory", scenes));
    closeWindow();
    wait(4);
    listen();
}

void Newcomer::giveOrders() {
    // A broadside carries that far for sure.
    constexpr float distance = 110;
    const BattleScene& battle = *BattleScene::singleton();
    const BattleShip& foe = *battle.side(_CampEnemy).live().front();
    for (const BattleShip* ship : battle.side(_CampPlayer).live()) {
        const _GameFightShip record = battleDesk().GameFightShipInPlayerAtIndex(ship->slot);
        const Point way = foe.position - ship->position, ahead = way.normalized();
        const float step = std::clamp(way.length() - distance, -float(record.reach), float(record.reach));
        const Point place = ship->position + ahead * step;
        lookAt(ship->position);
        album.tap(onScreen(ship->position));
        album.drag(onScreen(ship->position), onScreen(place));
        // He turns her so that the enemy lies abeam.
        lookAt(place);
        album.tap(onScreen(place + Point{-ahead.y, ahead.x} * 100));
    }
}

engine::Rect Newcomer::view() const {
    engine::Rect view;
    eachSeen<SceneMapLayer>(*engine::Director::singleton().scene(),
                            [&](const SceneMapLayer& sea) { view = sea.viewRect(); });
    return view;
}

// In a battle he sees more of the sea.
Point Newcomer::onScreen(Point place) const {
    constexpr float width = 960;
    const engine::Rect seen = view();
    return (place - Point{seen.x, seen.y}) * (width / seen.width);
}

// He pulls the water until the place is in the middle, or as far as the battle reaches.
void Newcomer::lookAt(Point place) {
    const Point way = onScreen(place) - Point{480, 320};
    const Point free{way.x < 0 ? 250.0f : 710.0f, 130};
    album.drag(free, free - way);
}

void Newcomer::sellAll() {
    while (marketDesk().numOfHoldGoods() > 0) {
        const Point firstWare{640, 460};
        album.tap(firstWare);
        album.tap(firstWare);
        wait(1);
        press("Sell");
    }
}

void Newcomer::buy(const char* ware) {
    // He looks through the list.
    for (int rows = 0; rows < 20 && !album.says(ware); ++rows) album.drag({250, 200}, {250, 330});
    album.drag({250, 200}, {250, 260});
    wait(1);
    album.press(ware);
    album.press(ware);
    wait(1);
    press("Buy");
}

// His officer has cost him more than he thought.
void Newcomer::takeRelief() {
    press("Town hall");
    press("Relief");
    press("OK");
    leaveHouse();
}

void Newcomer::closeWindow() {
    album.tap({900, 578});
    wait(1);
}

void Newcomer::closeBook() {
    album.tap({883, 589});
    wait(1);
}

void Newcomer::prepareShip() {
    for (const char* wish : {"Sailors", "Supplies", "To sea!"}) {
        album.press(wish);
        wait(1);
    }
    wait(4);
    listen();
}
