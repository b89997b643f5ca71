#include "tests/album/Album.h"
#include "tests/album/Newcomer.h"
#include "tests/album/WayIn.h"

// A new captain's first hour, from the launch screen to aunt Hattie's page, with a picture of each scene.

namespace {

void showFirstHour(Album& album) {
    album.openHarbour();
    comeIn(album);
    album.tap({792, 275});
    album.play(4.4f);
    for (int page = 0; page < 3; ++page) {
        album.tap({480, 320});
        album.play(2.5f);
    }
    Newcomer captain(album);
    captain.findShip();
    captain.fillHold();
    captain.findOfficer();
    captain.beatPardon();
    captain.dig();
    captain.redeemTicket();
}
const Room firstHour{"First hour", showFirstHour};

} // namespace
