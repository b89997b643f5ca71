/*
 * Plays the voyage home at the end of the first hour and photographs the story's scenes on the
 * way. The game begins as if the earlier scenes were over, sets sail by message and steers itself
 * to the next port, while listen waits for the scripts before each picture and a tap or an answer
 * moves the story on.
 */
#include "controller/GameController.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Format.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "tests/album/Album.h"
#include "ui/frame/GameView.h"
#include "world/MyPlayer.h"

// The way home at the end of the first hour: the story's people wait on the real sea.

namespace {

constexpr uint32_t harrowmouth = 2013, ironstrand = 2014;

// Frames pass faster here than scripts can speak.
void playUntil(Album& album, const std::function<bool()>& isSo) {
    // Scripts get their turn before the condition is read, so it sees what they have just done.
    album.playUntil([&] {
        ScriptMgr::singleton()->waitForScripts();
        return isSo();
    });
    album.play(1);
}

void listen(Album& album, const char* name) {
    // What waitForScripts returns is the condition here: the picture is taken after it has
    // returned true.
    playUntil(album, [] { return ScriptMgr::singleton()->waitForScripts(); });
    album.save(name);
}

void showWayHome(Album& album) {
    ScriptMgr* scripts = ScriptMgr::singleton();
    album.beginGame([&] {
        scripts->initialize();
        // The scripts are initialized before scenes are marked as ended, so that the marks last
        // and the story goes on after them.
        for (const char* scene : {"s1000", "s1010", "s1020", "s1030", "s1040", "s1050", "s1060", "s1070", "s1080",
                                  "s1090", "s1100", "s1110", "has officer"})
            scripts->setEnded(scene);
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        player().getFleet().changeSailor(INT32_MAX);
        player().getFleet().changeSupply(INT32_MAX);
        player().inPort(CCityManager::singleton()->GetCity(ironstrand));
    });
    BWPostMessage(messageSetSailFromCity);
    playUntil(album, [] {
        // The world may be shown while the view still switches, so both are checked before the
        // ship is sent off.
        return GameView::singleton()->getShown() == GameView::Screen::World &&
               !GameView::singleton()->isSwitching();
    });
    BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%u", harrowmouth));
    listen(album, "barrel");
    album.tap({480, 320});
    listen(album, "mapmaker");
    album.press("Nobody sings");
    listen(album, "comes-along");
    album.tap({480, 320});
    listen(album, "pardon");
    album.tap({480, 320});
    listen(album, "permission");
    album.tap({480, 320});
    playUntil(album, [] { return GameController::singleton()->isInBattle(); });
    album.save("battle");
}

const Room wayHome{"WayHome", showWayHome};

} // namespace
