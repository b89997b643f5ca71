/*
 * Plays the beginning of the game as a newcomer would, by touching what the screen shows him. The
 * story methods are built from errands in port, voyages and battles, and these from a few basic
 * moves. Nearly all of them end in listen(), which waits until he may touch something and answers
 * whatever he is asked, so the next step finds a quiet screen. Progress is read from the desks and
 * from the scenes that ScriptMgr has ended. Loops that could go on for ever count their tries and
 * throw with a complaint, and the number in scenes orders the saved names.
 */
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
#include "controller/ShipCommands.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"
#include "script/ScriptMgr.h"
#include "tests/album/Album.h"
#include "tests/album/Digger.h"
#include "ui/battle/BattleEndLayer.h"
#include "ui/frame/GameView.h"
#include "ui/frame/GuideView.h"
#include "ui/items/ExcavateLayer.h"
#include "ui/sea/SceneMapLayer.h"
#include "ui/toolkit/HowMany.h"
#include "ui/toolkit/NeophyteLayer.h"
#include "ui/toolkit/QuestionBox.h"
#include "ui/toolkit/Veil.h"

namespace {

using engine::Point;

constexpr uint32_t harrowmouth = 2013, ironstrand = 2014, tarnHollow = 2012, highAnselm = 2017;
constexpr Point fishwifesCross{4160, 2240}, middle{480, 320};

// The last that is drawn of those that are so.
template <class Kind>
const Kind* seen(const std::function<bool(const Kind&)>& isSo = [](const Kind&) { return true; }) {
    const Kind* found = nullptr;
    eachSeen<Kind>(*engine::Director::singleton().scene(), [&](const Kind& one) {
        if (isSo(one)) found = &one;
    });
    return found;
}

bool hasHeard(const char* scene) { return ScriptMgr::singleton()->hasEnded(scene); }
bool isInPort() { return GameView::singleton()->getShown() == GameView::Screen::City; }
bool isIn(uint32_t port) { return isInPort() && cityDesk().gameCity().id == port; }
int64_t coins() { return playerDesk().gamePlayer().coins; }

// He tries again and again, but not for ever.
void expectPatience(int tries, int patience, const std::string& complaint) {
    // Counting from 0, a patience of 10 allows ten tries and throws when the eleventh would begin.
    if (tries >= patience) throw std::runtime_error(complaint);
}

} // namespace

// --- The story ---

void Newcomer::findShip() {
    // Ends the opening talk first, since follow() throws if its button isn't there yet.
    listen();
    follow("Town hall");
    follow("Relief");
    leaveHouse();
    follow("Shipyard");
    press("Buy");
    press("Buy");
    closeWindow();
    leaveHouse();
}

void Newcomer::fillHold() {
    follow("Market");
    press("Trade");
    buy("Sailcloth");
    buy("Heather ale");
    closeWindow();
    leaveHouse();
    // The blinking button is pressed here, so putToSea() finds "To sea!" on the screen and doesn't
    // press "Set sail" again.
    follow("Set sail");
    putToSea();
}

void Newcomer::findOfficer() {
    sailTo(ironstrand);
    follow("Market");
    press("Trade");
    sellAll();
    closeWindow();
    leaveHouse();
    press("Pub");
    follow("Hire");
    hire();
    closeWindow();
    leaveHouse();
    follow();
    follow();
    follow();
    closeWindow();
}

// He waits between the two ports, also for those who have lost against him.
void Newcomer::beatPardon() {
    // He must be in a port, as carry() trades before it sails. A voyage ends in the port it was
    // meant for, so the two branches take turns until the scene s1140 has ended.
    for (int voyages = 0; !hasHeard("s1140"); ++voyages) {
        expectPatience(voyages, 10, "nobody polite waits for him");
        if (isIn(ironstrand)) carry({"Bar iron", "Black powder"}, harrowmouth);
        else carry({"Sailcloth", "Heather ale"}, ironstrand);
    }
}

void Newcomer::dig() {
    // His coins may all lie in the hold, and a search costs some.
    trade({});
    for (int digs = 0; !hasHeard("s1150"); ++digs) {
        expectPatience(digs, 10, "he finds no treasure");
        // Steered anew for each dig, because a fight or a tow may have taken him away. If he is
        // still near, this costs no touch.
        steerTo(fishwifesCross);
        press("Explore");
        Digger(album).walkTo(Excavation::treasure);
        wait(1);
        album.save(StringWithFormat("%02d-treasure", scenes));
        listen();
        // There was no way to it.
        if (seen<ExcavateLayer>()) press("Leave");
    }
}

// The task book knows the way.
void Newcomer::redeemTicket() {
    constexpr int64_t ticketAndFood = 8000;
    sailTo(harrowmouth);
    // A round trip ends in Harrowmouth again, where the next one buys its first cargo.
    while (coins() < ticketAndFood) {
        carry({"Sailcloth", "Heather ale"}, ironstrand);
        carry({"Bar iron", "Black powder"}, harrowmouth);
    }
    // Sells all and buys nothing, so his money stays in coins for the ticket.
    carry({}, tarnHollow);
    for (int legs = 0; !isIn(highAnselm); ++legs) {
        expectPatience(legs, 10, "his task book doesn't lead him to High Anselm");
        // A leg may end in a lost battle and a foreign port, so he puts to sea again and asks the
        // book anew.
        if (isInPort()) putToSea();
        press("Tasks");
        press("Sail there");
        arrive();
    }
    album.save(StringWithFormat("%02d-end", scenes));
    if (!hasHeard("s2400")) throw std::runtime_error("the story doesn't go on");
}

// --- His eyes and his finger ---

void Newcomer::wait(float seconds) {
    // Time is played frame by frame, and only an unbroken stretch counts: while the veil takes the
    // touches, isFree starts again at 0. If the veil stays for two seconds, wait(1) takes about
    // three. After 120 seconds in all he gives up.
    constexpr float frame = 1.0f / 30, patience = 120;
    float time = 0;
    for (float isFree = 0; isFree < seconds; isFree += frame, time += frame) {
        if (time > patience) throw std::runtime_error("he may touch nothing, and reads: " + album.texts());
        album.play(frame);
        ScriptMgr::singleton()->waitForScripts();
        if (Veil::singleton()->isTouchEnabled()) isFree = 0;
    }
}

void Newcomer::listen() {
    wait(1);
    // An answer may bring the next question, so he waits a second after each and looks again until
    // answer() finds nothing to do.
    for (int answers = 0; answer(); ++answers) {
        expectPatience(answers, 100, "he is asked for ever, and reads: " + album.texts());
        wait(1);
    }
}

// Does one thing at most and tells whether there may be more. A page is touched away before a
// question is looked for, and with neither on the screen the scripts decide. Only questions raise
// the number: a page after question 07 is saved as 07-page.
bool Newcomer::answer() {
    if (seen<NeophyteLayer>()) {
        album.save(StringWithFormat("%02d-page", scenes));
        album.tap(middle);
        return true;
    }
    const QuestionBox* question = seen<QuestionBox>();
    if (!question) return ScriptMgr::singleton()->waitForScripts();
    album.save(StringWithFormat("%02d", ++scenes));
    reply(*question, true);
    return true;
}

// The first button agrees, the last one doesn't; where there is none, a touch goes on.
void Newcomer::reply(const QuestionBox& question, bool agrees) {
    const engine::MenuItem* button = nullptr;
    eachSeen<engine::MenuItem>(question, [&](const engine::MenuItem& item) {
        // With Yes and No, agreeing keeps Yes, and refusing overwrites it with No. A single button
        // serves for both.
        if (!button || !agrees) button = &item;
    });
    if (button) album.pressMiddle(*button);
    else album.tap(middle);
}

// Answers all that follows the touch, and agrees to it. Where a question must still be seen
// afterwards, album.press() and wait() are used instead.
void Newcomer::press(const std::string& caption) {
    album.press(caption);
    listen();
}

// Unlike press(), it insists on guidance: the button must have exactly this caption and also an
// additive sprite, which is the shine. Without both it throws, so a story that stops guiding him
// is noticed.
void Newcomer::follow(const std::string& caption) {
    const auto* button = seen<engine::MenuItem>([&](const engine::MenuItem& item) {
        bool isMeant = false, blinks = false;
        eachSeen<engine::Label>(item, [&](const engine::Label& label) { isMeant |= label.text() == caption; });
        eachSeen<engine::Sprite>(item, [&](const engine::Sprite& sprite) { blinks |= sprite.isAdditive(); });
        return isMeant && blinks;
    });
    if (!button) throw std::runtime_error("nobody shows him \"" + caption + "\", and he reads: " + album.texts());
    album.pressMiddle(*button);
    listen();
}

void Newcomer::follow() {
    album.pressShining();
    listen();
}

void Newcomer::closeWindow() {
    album.pressPicture("close.png");
    listen();
}

// --- In port ---

void Newcomer::leaveHouse() { press("Leave"); }

void Newcomer::sellAll() {
    // What is sold leaves the hold, so index 0 is the next ware until nothing is left.
    while (marketDesk().numOfHoldGoods() > 0) {
        // What he has stands beside what is for sale, and is drawn later.
        const std::string ware = marketDesk().gameHoldGoodsAtIndex(0).name;
        album.press(ware);
        album.press(ware);
        wait(1);
        press("Sell");
    }
}

// As much as he can. He looks through the list.
void Newcomer::buy(const std::string& ware) {
    // He looks at twenty places in the list and moves it by 60 between them. If the ware isn't
    // found, he goes on without it and without a complaint.
    for (int rows = 0; rows < 20; ++rows) {
        if (album.says(ware)) {
            album.press(ware);
            album.press(ware);
            // Waits without listening, because listen() would answer the question box before the
            // checks below could see it.
            wait(1);
            if (seen<HowMany>()) return press("Buy");
            // He is told why he can't have it.
            if (seen<QuestionBox>()) return listen();
        }
        album.drag({250, 200}, {250, 260});
        wait(0.3f);
    }
}

// The first one whom he can pay.
void Newcomer::hire() {
    // The count of his officers tells whether the hiring worked. If not, the list is dragged on to
    // the next guest; if he has an officer already, nothing is pressed.
    for (int guests = 0; adjutantDesk().numOfMyAdjutant() == 0; ++guests) {
        expectPatience(guests, 10, "all officers are too dear for him");
        press("Hire");
        album.drag({840, 300}, {560, 300});
        wait(1);
    }
}

void Newcomer::takeRelief() {
    press("Town hall");
    press("Relief");
    leaveHouse();
}

void Newcomer::trade(std::initializer_list<const char*> wares) {
    // His officer has cost him more than he thought.
    if (cityDesk().needReliefInCity()) takeRelief();
    press("Market");
    press("Trade");
    // Selling comes first, for it gives the coins and the room for buying. The wares are bought in
    // the order given, each as far as he can, so the first has the first claim on both.
    sellAll();
    for (const char* ware : wares) buy(ware);
    closeWindow();
    leaveHouse();
}

void Newcomer::carry(std::initializer_list<const char*> wares, uint32_t port) {
    trade(wares);
    sailTo(port);
}

void Newcomer::putToSea() {
    // What the sea has given him is too much for her.
    if (shipDesk().gameFleet().burden > shipDesk().gameFleet().burdenMax) trade({});
    if (!album.says("To sea!")) press("Set sail");
    // "To sea!" must come last, since it leaves the window that has the other three.
    for (const char* wish : {"Repair", "Sailors", "Supplies", "To sea!"}) press(wish);
    wait(3);
    listen();
    if (isInPort()) throw std::runtime_error("he can't put to sea, and reads: " + album.texts());
}

// --- At sea ---

void Newcomer::sailTo(uint32_t port) {
    // One leg may not be enough, as arrive() also returns after a battle. Then the course is set
    // again, up to ten times. If he is in the port already, nothing happens.
    for (int legs = 0; !isIn(port); ++legs) {
        expectPatience(legs, 10, "he never arrives in " + cityDesk().gameCityByID(port).name);
        if (isInPort()) putToSea();
        setCourse(port);
        arrive();
    }
}

void Newcomer::setCourse(uint32_t port) {
    album.press("Chart");
    wait(1);
    // The place is found by its id: Ironstrand, 2014, is touched as city-2014.
    album.touch(StringWithFormat("city-%u", port));
    wait(1);
    const std::string name = cityDesk().gameCityByID(port).name;
    album.press(name);
    wait(1);
    album.press(name);
    wait(1);
    album.touch("autosail");
}

// Returns after a battle, in a port, or when the ship has stopped, so callers must check where he
// is. A round that finds her moved leaves still at 1, and four unmoved rounds after it make 5 and
// end the waiting. Each round lasts a second at least, through listen().
void Newcomer::arrive() {
    constexpr int tooLong = 5;
    Point place;
    for (int still = 0; !isInPort() && still < tooLong; ++still) {
        if (meet()) return;
        const Point now = playerDesk().gamePlayer().position;
        if (now != place) still = 0;
        place = now;
    }
    wait(2);
    listen();
}

// True if there was a battle, which is over by then.
bool Newcomer::meet() {
    listen();
    const bool fights = battleDesk().isInBattle();
    if (fights) fight();
    return fights;
}

// He touches the water, again and again.
void Newcomer::steerTo(Point place) {
    constexpr float near = 35;
    if (isInPort()) putToSea();
    for (int turns = 0; (playerDesk().gamePlayer().position - place).length() > near; ++turns) {
        expectPatience(turns, 100, "he can't steer there, and reads: " + album.texts());
        const Point wish = onScreen(place);
        // A place far away lies outside the screen, so the touch is held between 120 and 840
        // across and 130 and 540 up. A wish at 2000, 320 becomes 840, 320: the right direction,
        // one stretch at a time.
        album.tap({std::clamp(wish.x, 120.0f, 840.0f), std::clamp(wish.y, 130.0f, 540.0f)});
        meet();
        // Whoever loses is towed there.
        if (isInPort()) putToSea();
    }
}

// --- In battle ---

// Each ship goes beside the nearest enemy, and shows her broadside.
void Newcomer::fight() {
    wait(5);
    // listen() is the loop's last step, so it also runs after "continue" and lets the time pass
    // until orders are wanted. Only rounds with orders are counted.
    for (int rounds = 0; battleDesk().isInBattle() && !seen<BattleEndLayer>(); listen()) {
        if (BattleScene::singleton()->getPhase() != _BattleOrders) continue;
        expectPatience(rounds, 100, "the battle has no end");
        giveOrders();
        album.save(StringWithFormat("%02d-round-%d", scenes, ++rounds));
        album.press("Sail!");
    }
    leaveBattle();
}

void Newcomer::leaveBattle() {
    wait(2);
    // His officer says how it ended.
    listen();
    album.save(StringWithFormat("%02d-battle-end", scenes));
    // A question is refused here before closeWindow() can listen, because listen() would agree to
    // it.
    for (int tries = 0; seen<BattleEndLayer>(); ++tries) {
        expectPatience(tries, 60, "he can't leave the battle, and reads: " + album.texts());
        // His gold stays in his purse.
        if (const auto* revival = seen<QuestionBox>()) reply(*revival, false);
        else closeWindow();
        wait(1);
    }
    wait(3);
    // What the defeated are taught.
    while (seen<GuideView>()) closeWindow();
    listen();
}

void Newcomer::giveOrders() {
    // A broadside carries that far for sure.
    constexpr float distance = 110;
    const BattleScene& battle = *BattleScene::singleton();
    // All ships get the same foe, the first that live() gives. There must be one, so this is
    // called only while orders are wanted.
    const BattleShip& foe = *battle.side(_CampEnemy).live().front();
    for (const BattleShip* ship : battle.side(_CampPlayer).live()) {
        const _GameFightShip record = battleDesk().GameFightShipInPlayerAtIndex(ship->slot);
        const Point way = foe.position - ship->position, ahead = way.normalized();
        // Stops 110 short of the foe, but goes no further than she can reach. At 300 away with a
        // reach of 120, the 190 wanted become 120; at 60 away the step is -50, and she backs off.
        const float step = std::clamp(way.length() - distance, -float(record.reach), float(record.reach));
        const Point place = ship->position + ahead * step;
        lookAt(ship->position);
        album.tap(onScreen(ship->position));
        album.drag(onScreen(ship->position), onScreen(place));
        // He turns her so that the enemy lies abeam.
        lookAt(place);
        // A quarter turn from the line to the foe: if he lies at 1, 0, the touch goes 100 towards
        // 0, 1. It is reckoned after lookAt(), which has moved the view.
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
    // The part of the sea in view is scaled to a screen 960 wide. With a view from 1000, 500 that
    // is 1920 wide, the place 1960, 1140 comes to 480, 320. A sea must be shown, since its width
    // is the divisor.
    constexpr float width = 960;
    const engine::Rect seen = view();
    return (place - Point{seen.x, seen.y}) * (width / seen.width);
}

// He pulls the water until the place is in the middle, or as far as the battle reaches.
void Newcomer::lookAt(Point place) {
    const Point way = onScreen(place) - Point{480, 320};
    // The finger starts on the side the place lies on, which leaves it room to pull across. For a
    // place at 700, 320 it goes from 710 to 490, and the water moves 220 to the left.
    const Point free{way.x < 0 ? 250.0f : 710.0f, 130};
    album.drag(free, free - way);
}
