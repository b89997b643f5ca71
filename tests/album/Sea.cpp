/*
 * Puts ships, marks and weather around the captain's own ship and pictures them. setSail() begins
 * a game with a manned and supplied ship and takes her out, and every room starts with it. After
 * that, things are placed relative to where she lies, so that they fall within the view wherever
 * the harbour is. Changes go partly through the managers and partly through notices that the
 * screen hears, and some need both.
 */
#include <array>

#include "controller/GameNotices.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "platform/engine/Value.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/frame/GameView.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/SeaEventMgr.h"

// The sea, and all that is on it.

namespace {

using engine::Point;

constexpr uint32_t hoy = 111001;

// Asks the model at each call, so no pointer to the ship is kept while maps change.
MyPlayer& ship() { return *GameModel::singleton()->getMyPlayer(); }

void makeCaptain() {
    openEverything();
    // The ship joins before sailors and supplies are handed out, as it is the fleet that takes
    // them.
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(hoy));
    player().getFleet().changeSailor(INT32_MAX);
    player().getFleet().changeSupply(INT32_MAX);
}

void setSail(Album& album) {
    album.beginGame(makeCaptain);
    album.setSail();
    album.play(1);
}

void sailTo(Album& album, uint32_t sea, Point place) {
    // Sea and place travel as one text: sea 3 at the middle gives "3,1024.000000,1024.000000".
    BWPostMessage(messageChangeMap, StringObjectWithFormat("%u,%f,%f", sea, place.x, place.y));
    album.play(0.5f);
}

void showHomeWaters(Album& album) {
    setSail(album);
    album.save("home");
    album.tap({300, 200});
    album.play(0.3f);
    album.save("tapped");
    album.play(3);
    album.save("under-way");
}

void showSeas(Album& album) {
    setSail(album);
    for (uint32_t sea = 1; sea <= 9; ++sea) {
        const City* port = CCityManager::singleton()->cityInMapAtIndex(sea, 0);
        // A sea without a city has no port to go to, so the ship is put at {1024, 1024} instead.
        sailTo(album, sea, port ? port->getPort() : Point{1024, 1024});
        album.save(std::to_string(sea));
    }
}

void showShips(Album& album) {
    setSail(album);
    const Point here = ship().position;
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    for (int32_t i = 0; i < 3; ++i) {
        // Spread to the left and right, in turn above and below: the offsets are {-300, -170},
        // {-50, 180} and {200, -170}.
        const Point place = here + Point{-300 + 250 * float(i), i % 2 ? 180.0f : -170.0f};
        pirates->addStoryPirate(std::array{433031u, 434032u, 434050u}[size_t(i)], place, place, i + 1);
    }
    album.play();
    album.save("pirates");
}

void showMarks(Album& album) {
    setSail(album);
    const Point here = ship().position;
    for (int32_t type = 1; type <= 6; ++type) {
        // Six marks, 130 apart, from -390 for type 1 to 260 for type 6. Odd types lie at 170 and
        // even ones at -170, so neighbours don't crowd each other. Types 4 to 6 are marked as
        // scripted.
        const Point place = here + Point{-390 + 130 * float(type - 1), type % 2 ? 170.0f : -170.0f};
        // addEvent() only enters the event and returns its slot. The notice with that slot is what
        // tells the screen of it.
        notices().eventAddSeaEvent(SeaEventMgr::singleton()->addEvent(
            {.type = _SeaEventType(type), .position = place, .scripted = type > 3}));
    }
    album.play();
    album.save("all");
    // Placed right where the ship is, so she meets it without sailing.
    const int32_t slot =
        SeaEventMgr::singleton()->addEvent({.type = _SeaEventCastaway, .position = ship().position});
    notices().eventAddSeaEvent(slot);
    album.play(1.5f);
    album.save("met");
    album.tap({480, 60});
    album.play();
    album.save("reward");
}

// Notices, the spyglass, and what the sky does.
void showTalk(Album& album) {
    setSail(album);
    ship().position = ship().position + Point{0, -200};
    player().addCoins(5000);
    album.press("Explore");
    album.play();
    album.save("explore");
    album.press("Yes");
    album.play(0.5f);
    album.save("spyglass");
    album.play(1);
    album.save("found");
    album.tap({480, 60});
    album.play();
    notices().encounterPirate(0);
    album.play(0.3f);
    album.save("alarm");
    album.play(1.5f);
    album.save("encounter");
}

void showSky(Album& album) {
    setSail(album);
    ship().position = ship().position + Point{0, -200};
    // The ship is held back, so that seasons and weather pass over the same water and the pictures
    // can be compared.
    GameView::singleton()->setSailingActive(false, holds::shared);
    for (uint32_t season = 1; season <= 4; ++season) {
        notices().eventSeasonChanged(season);
        album.play(3);
        album.save("season-" + std::to_string(season));
        album.play(5);
    }
    // It rains and clears up again.
    for (int i = 1; i <= 4; ++i) {
        // Time goes on for 36 seconds in this loop. Filled up before every 9 of them, the supplies
        // can't run low and bring something else onto the screen.
        player().getFleet().changeSupply(INT32_MAX);
        album.play(9);
        album.save("sky-" + std::to_string(i));
    }
    sailTo(album, 1, CCityManager::singleton()->cityInMapAtIndex(1, 0)->getPort());
    album.play(2.5f);
    album.save("discovery");
}

const Room talk{"SeaTalk", showTalk};
const Room sky{"SeaSky", showSky};
const Room home{"Sea", showHomeWaters};
const Room seas{"SeaMaps", showSeas};
const Room ships{"SeaShips", showShips};
const Room marks{"SeaMarks", showMarks};

} // namespace
