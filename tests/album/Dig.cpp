/*
 * Photographs a treasure dig on two beaches and the ways it can go: a box, a blasted rock, a trap,
 * no bombs, no crew, a protecting officer and a corner without a way out. The ordinary beach is
 * reached through findBeach, the one against the tide by a challenge message. A Digger then picks
 * the route over the fields, and its walkTo tells whether there was one, so pictures without a
 * route are skipped.
 */
#include "controller/DigCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "platform/engine/Value.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "tests/album/Digger.h"
#include "ui/frame/GameView.h"
#include "world/MyPlayer.h"

// The beach where the first hour's treasure lies, and the one against the tide.

namespace {

constexpr uint32_t hoy = 111001, scrap = 4001;
constexpr int32_t lightFoot = 3008;
constexpr engine::Point cross{4160, 2240};

void makeCaptain() {
    openEverything();
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(hoy));
    player().getFleet().changeSailor(INT32_MAX);
    player().addCoins(5000);
    player().addProperty(scrap, false, 1);
    GameModel::singleton()->ChangeGold(_Add, 60);
}

// He sails to the cross on his map, and explores there.
void findBeach(Album& album) {
    album.beginGame(makeCaptain);
    album.setSail();
    album.play(1);
    // The ship is put on the cross directly, which saves the voyage; it has to be there before
    // Explore is pressed.
    GameModel::singleton()->getMyPlayer()->position = cross;
    album.press("Explore");
    album.play();
    album.press("Yes");
    album.play(2);
    album.tap({480, 60});
    album.play(1);
}

void showDig(Album& album) {
    findBeach(album);
    album.save("begin");
    Digger digger(album);
    if (digger.walkTo(Excavation::box)) {
        album.play(0.2f);
        album.save("walking");
        album.play(0.5f);
        album.save("box");
    }
    // Blasts up to three rocks and stops earlier when no way leads to another. Only the first
    // round is photographed.
    for (int i = 0; i < 3 && digger.walkTo(Excavation::rock); ++i) {
        album.play();
        if (i == 0) album.save("rock");
        // Until the notices have gone.
        album.play(4);
        album.press("Yes");
        album.play(0.3f);
        if (i == 0) album.save("blast");
        album.play(1);
    }
    if (digger.walkTo(Excavation::trap)) {
        album.play(0.6f);
        album.save("trap");
        album.play(1);
    }
    // Entered only once the bombs are used up, because the picture needs a rock that cannot be
    // blasted.
    if (digDesk().GameDigDataTotalInExcavate().bombs == 0 && digger.walkTo(Excavation::rock)) {
        album.play();
        album.save("no-bomb");
        album.pressAndSave("Yes", "bought");
        // Buying does not blast the rock. The digger still counts that field as his last one, so
        // the same field is tapped again to bring the question back.
        digger.tapAgain();
        album.play();
        album.press("Yes");
        album.play(1);
    }
    album.press("Leave");
    album.play();
    album.save("leave");
    album.press("No");
    album.play();
    // The treasure comes last, since finding it ends the dig.
    if (digger.walkTo(Excavation::treasure)) {
        album.play(1);
        album.save("found");
        album.pressAndSave("OK", "back-at-sea");
    }
}

// He digs himself in, or loses his crew.
void showUnlucky(Album& album) {
    findBeach(album);
    Digger digger(album);
    // The crew is changed only here, as findBeach still has to sail with the one from makeCaptain.
    player().getFleet().changeSailor(1);
    if (digger.walkTo(Excavation::trap)) {
        album.play(1);
        album.save("nobody-left");
    }
}

// An officer who smells traps.
void hireLightFoot() {
    auto officer = std::make_unique<Adjutant>();
    officer->setID(11101);
    officer->setName("Ann O'Hara");
    officer->setExplore(9000);
    // The manager owns the officer from here on, so the skill is set through the fleet's officer
    // and not through the moved pointer. The player's skills are updated last, when the
    // appointment and the skill are both in place.
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    AdjutantMgr::singleton()->appointFleetAdjutant(0);
    AdjutantMgr::singleton()->getFleetAdjutant()->setSkillIDByIndex(0, lightFoot);
    SkillTotalMgr::singleton()->updatePlayerSkills();
}

void showLightFoot(Album& album) {
    findBeach(album);
    hireLightFoot();
    if (!Digger(album).walkTo(Excavation::trap)) return;
    album.play(1);
    album.save("protected");
}

// He walks into a corner that he has dug up all around.
void showCorner(Album& album) {
    findBeach(album);
    // Columns and rows of a walk from 0, 0 that ends in the corner 0, 4. Its two neighbours, 0, 3
    // and 1, 4, have been dug by then, so no step is left. Field 1, 3 is tapped at 435, 405.
    for (const engine::Point field : {engine::Point{0, 1}, {0, 2}, {0, 3}, {1, 3}, {1, 4}, {0, 4}}) {
        album.tap(engine::Point{335, 105} + field * 100);
        album.play(1);
        if (album.says("Blast it")) album.press("Yes");
        album.play(2);
    }
    album.save("stuck");
}

void showTide(Album& album) {
    album.beginGame(makeCaptain);
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("7,0,0,-1,-1"));
    // Waits for the world to be shown, however long the change takes, and then lets the beach
    // settle.
    album.playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::World; });
    album.play(5);
    album.save("begin");
    Digger digger(album);
    if (digger.walkTo(Excavation::treasure)) {
        album.play(1.5f);
        album.save("next-beach");
    }
    album.pressAndSave("Leave", "leave");
    album.pressAndSave("Yes", "left");
}

const Room dig{"Dig", showDig}, unlucky{"DigUnlucky", showUnlucky}, tide{"DigTide", showTide},
    corner{"DigCorner", showCorner}, lightFooted{"DigLightFoot", showLightFoot};

} // namespace
