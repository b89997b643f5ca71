// How long the library works for a frame of the fullest screens: the time of its own thread, without swapping the
// picture. Prints the usual frame and the worst one.

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <exception>

#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "bench/ChatScreens.h"
#include "bench/Frames.h"
#include "bench/OpeningScreens.h"
#include "bench/PortScreens.h"
#include "bench/ShopScreens.h"
#include "controller/BattleCommands.h"
#include "controller/GameListener.h"
#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameApplication.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/ServerConfig.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/Skills.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/SeaEventMgr.h"

namespace {

using engine::Point;

MyPlayer& ship() { return *GameModel::singleton()->getMyPlayer(); }

// The port's ship is gone, and so is the loading picture: from here on he sees each frame.
void measureSettingSail(Album& album) {
    // The wait for the world is not measured. The step handed over below does nothing, so what
    // counts is the frames that follow the world's appearance.
    BWPostMessage(messageSetSailFromCity);
    album.playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::World; });
    measureOpening(album, {"setting sail", 20, [](Album&) {}});
}

void measureBattleBegin(Album& album) {
    const Point here = ship().position;
    // The pirate is put where the ship is. His slot then names him in the notice and in the
    // message that starts the battle.
    const int32_t slot = PirateShipMgr::singleton()->addStoryPirate(434113, here, here, 3);
    notify(ObserverKind::Sail, &GameListener::eventEncounterPirate, slot);
    // He reads who it is.
    for (int i = 0; i < 60; ++i) frameMilliseconds();
    measureOpening(album, {"a battle begins", 100, [slot](Album&) {
                               BWPostMessage(messageEncounterManual,
                                             StringObjectWithFormat("%d@%d", slot, int32_t(ShipKind::Pirate)));
                           }});
    // The battle is ended as soon as it has begun, since the measurements after this one need the
    // sea again.
    album.playUntil([] { return battleDesk().isInBattle(); });
    battleDesk().endBattle();
    album.play(8);
}

void setSail(Album& album) {
    album.beginGame([] {
        openEverything();
        // The ship joins before crew and supplies are taken aboard, as both are loaded into the
        // fleet as it stands.
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(114010));
        player().getFleet().changeSailor(INT32_MAX);
        player().getFleet().changeSupply(INT32_MAX);
    });
    measureSettingSail(album);
}

// Everybody is in view.
void crowd() {
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    const Point here = ship().position;
    for (int32_t i = 0; i < PirateShipMgr::maxPirates; ++i) {
        // Six in a row, 150 apart and centred on the ship, with 130 between the rows. Number 8 is
        // in column 2 of row 1, at (-75, -65) from the ship.
        const Point place = here + Point{float(i % 6 * 150 - 375), float(i / 6 * 130 - 195)};
        pirates->addStoryPirate(433031, place, place, 1);
    }
    for (int32_t i = 0; i < 20; ++i) {
        // Four rows of five, 180 apart. Number 7 is at (0, -125) from the ship. The types run from
        // 1 to 6 and start over.
        const Point place = here + Point{float(i % 5 * 180 - 360), float(i / 5 * 130 - 255)};
        notices().eventAddSeaEvent(
            SeaEventMgr::singleton()->addEvent({.type = _SeaEventType(1 + i % 6), .position = place}));
    }
}

// Three against three: embers, a ghost beside each, and everybody is hit all the time.
void fight(Album& album) {
    Fleet& fleet = player().getFleet();
    // Room for the two ships added next. With the one from setSail they make three, and the crew
    // is then filled up again for all of them.
    fleet.increaseCapacity(2);
    for (int i = 0; i < 2; ++i) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(133009));
    fleet.changeSailor(INT32_MAX);
    const Point here = ship().position;
    BattleScene::singleton()->InitScene(434113, here, here + Point{100, 0}, 3, _BattlePirate);
    battleDesk().showBattle(0);
    album.play(3);
    // Both sides use both skills before the measuring starts, so that their effects are there from
    // the first frame.
    for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
        for (const uint32_t skill : {skills::embers, skills::ghost})
            notify(ObserverKind::Adjutant, &GameListener::eventEnmemyUseMilitarySkill, _skillUse{camp, skill});
    }
    const auto volley = [] {
        // Every place fires at the same place on the other side and reports a hit there. The sum
        // of both camps less the one that fires gives the other camp.
        for (const int32_t camp : {_CampPlayer, _CampEnemy}) {
            for (int32_t slot = 0; slot < BattleSide::places; ++slot) {
                for (const _AttackEffect::Kind kind : {_AttackEffect::volley, _AttackEffect::hit})
                    notify(ObserverKind::Battle, &GameListener::eventAttackEffectResult,
                           _AttackEffect{camp, slot, _CampPlayer + _CampEnemy - camp, slot, kind, 38});
            }
        }
    };
    // Guns need two seconds.
    measureFrames("the fullest battle", 300, 2, [&](int i) {
        // At frames 0, 60, 120, 180 and 240.
        if (i % 60 == 0) volley();
    });
}

void measureSeaAndBattle(Album& album) {
    setSail(album);
    // Sailing is held while the measurement sets the position itself, and let go below with the
    // same holds::shared.
    GameView::singleton()->setSailingActive(false, holds::shared);
    for (int i = 0; i < 90; ++i) frameMilliseconds();
    // From the middle of one tile to that of the next one, as fast as ships get.
    const Point home = ship().position;
    measureFrames("across the edge of a tile", 300, 8, [&](int i) {
        // Counted from home and not from the last position, so that nothing adds up: frame 299 is
        // 1196 units away.
        ship().position = home + Point{float(i) * 4, 0};
    });
    // Back to where the ship was, because the encounter and the taps below count on the
    // surroundings of that place.
    ship().position = home;
    album.play(0.1f);
    GameView::singleton()->setSailingActive(true, holds::shared);
    measureBattleBegin(album);
    measureOpening(album, {"a port's card opens", 20, [](Album& sea) { sea.tap({480, 430}); }});
    album.tap({706, 494});
    album.play();
    measureOpening(album, {"the chart opens", 20, [](Album& sea) { sea.tap({926, 48}); }});
    album.tap({918, 606});
    measureOpening(album, {"the door of a mine opens", 20, [](Album&) {
                               notify(ObserverKind::MineIslandArrivedPort,
                                      &GameListener::eventMineIslandArrivedProt, 2991);
                           }});
    album.tap({706, 589});
    // Held again before the sea is filled. The fight comes after everything else, since it leaves
    // its battle running.
    GameView::singleton()->setSailingActive(false, holds::shared);
    crowd();
    album.play(0.1f);
    measureFrames("the fullest sea", 300, 1);
    fight(album);
}

// The wall has its set-up open for a while before he begins.
void measureLevel(Album& album) {
    constexpr uint32_t battleAtSea = 13;
    album.beginGame([] {
        openEverything();
        player().getFleet().changeCapacity(2);
        for (int i = 0; i < 3; ++i) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(133009));
    });
    GameView::singleton()->city()->onChallengeClicked();
    album.play(1);
    GameView::singleton()->city()->showChallengeInitLayer(battleAtSea);
    for (int i = 0; i < 60; ++i) frameMilliseconds();
    measureOpening(album, {"a level's battle begins", 20, [battleAtSea](Album&) {
                               // The level's number leads the text, which comes out as
                               // "13,-1,0,1,2".
                               BWPostMessage(messageEnterChallenge,
                                             StringObjectWithFormat("%u,-1,0,1,2", battleAtSea));
                           }});
    // Without this, a level that never started would pass with the times of a quiet screen. The
    // exception makes play report a failure.
    if (!battleDesk().isInBattle()) throw std::runtime_error("the level has no battle");
}

// Each in a game of its own, since some screens are quicker the second time.
bool play(void (*measurements)(Album&)) {
    // Whatever is still in the buffer would be copied by the fork and printed twice.
    std::fflush(stdout);
    if (const pid_t process = ::fork()) {
        int outcome = 0;
        ::waitpid(process, &outcome, 0);
        // The status is 0 only after an exit with 0, so a process that died from a signal counts
        // as failed too.
        return outcome == 0;
    }
    // The seed and the clock are fixed before the game starts, so each run begins with the same
    // draws and the same time.
    engine::seedRandom(1);
    engine::Clock::set(1'700'000'000'000'000);
    const GameFolder data;
    GameApplication game;
    if (!engine::Director::singleton().start(game, {.headless = true})) ::_exit(1);
    ServerConfig::singleton()->clearHostInfo();
    Album album("");
    int outcome = 0;
    try {
        measurements(album);
    } catch (const std::exception& error) {
        // Goes to the standard output because main has sent the error output to /dev/null.
        std::puts(error.what());
        outcome = 1;
    }
    // _exit does not flush the buffers, so the printed lines would be lost without this. It also
    // skips the destructors of the game and its folder.
    std::fflush(stdout);
    ::_exit(outcome);
}

} // namespace

int main() {
    if (!std::freopen("/dev/null", "w", stderr)) return 1;
    // In the loop below play stands before isWell, so the remaining groups still run after one has
    // failed.
    bool isWell = true;
    for (const auto measurements :
         {measureOpeningScreens, measurePortScreens, measureSeaAndBattle, measureLevel, measureChat, measureShops})
        isWell = play(measurements) && isWell;
    return isWell ? 0 : 1;
}
