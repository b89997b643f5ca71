/*
 * Prepares a captain with ships, parts and goods, and moves him between the port and its houses.
 * The two seconds after each step let the screens change, so callers can go on at once.
 */
#include "tests/album/InPort.h"

#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"

// Honours.cpp and Levels.cpp keep captains of their own under this name, in unnamed namespaces, so
// they don't clash.
void makeCaptain() {
    openEverything();
    Player& captain = player();
    captain.setMoney(84'000);
    captain.setPrestige(900);
    GameModel::singleton()->setGold(640);
    captain.getFleet().changeCapacity(2);
    for (const uint32_t type : {121002u, 111001u, 131003u})
        captain.addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type));
    captain.getFleet().changeSailor(9);
    captain.getFleet().changeSupply(12);
    // A part that can't be made comes back null and is left out.
    for (const uint32_t part : {1001u, 2001u, 3001u})
        if (auto made = Part::createPartWithAddAppend(part, true)) captain.addPart(std::move(made));
    captain.setShipMax(5);
    captain.addProperty(1001, false, 1);
    for (const uint32_t goods : {2001, 2002, 2003}) captain.addCargo(goods, 8, 40);
}

// Needs the port on the screen; leave brings it back.
void enter(Album& album, const char* name) {
    GameView::singleton()->city()->hideCityWithNext(name);
    album.play(2);
}
void leave(Album& album) {
    album.tap({900, 50});
    album.play(2);
}
