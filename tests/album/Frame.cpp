#include "tests/album/Album.h"

// What stands around every screen.

namespace {

void showFirstPort(Album& album) {
    album.beginGame();
    album.save("port");
}

const Room firstPort{"Frame", showFirstPort};

} // namespace
