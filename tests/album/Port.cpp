#include "controller/GameController.h"
#include "model/AdjutantMgr.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/album/Album.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"

// The port and its houses.

namespace {

// A captain who has seen something of the world, and to whom everything is open.
void makeCaptain() {
    for (int i = 0; i < int(Function::count); ++i) FunctionMgr::singleton()->setOpen(Function(i));
    Player& captain = player();
    captain.setMoney(84'000);
    captain.setPrestige(900);
    GameModel::singleton()->setGold(640);
    captain.getFleet().changeCapacity(2);
    for (const uint32_t type : {121002u, 111001u, 131003u})
        captain.addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type));
    captain.getFleet().changeSailor(9);
    captain.getFleet().changeSupply(12);
    for (const uint32_t part : {1001u, 2001u, 3001u})
        if (auto made = Part::createPartWithAddAppend(part, true)) captain.addPart(std::move(made));
    captain.setShipMax(5);
    captain.addProperty(1001, false, 1);
    for (const uint32_t goods : {2001, 2002, 2003}) captain.addCargo(goods, 8, 40);
}

// The house of that name, from the port.
void enter(Album& album, const char* name) {
    GameView::singleton()->city()->hideCityWithNext(name);
    album.play(2);
}
void leave(Album& album) {
    album.tap({900, 50});
    album.play(2);
}

void showPort(Album& album) {
    album.beginGame(makeCaptain);
    album.play(2);
    album.save("open");
    album.press("Set sail");
    album.play(1);
    album.save("to-sea");
}
const Room port{"Port", showPort};

void showMarket(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "trade");
    album.save("room");
    album.press("Trade");
    album.play(1);
    album.save("book");
    album.tap({250, 460});
    album.tap({250, 460});
    album.play(1);
    album.save("buying");
    album.press("Buy");
    album.play(1);
    album.tap({640, 460});
    album.tap({640, 460});
    album.play(1);
    album.save("selling");
    album.press("Sell");
    album.play(1);
    album.tap({883, 589});
    album.play(1);
    album.press("News");
    album.play(1);
    album.save("chart");
}
const Room market{"Market", showMarket};

void showTownHall(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "government");
    album.save("room");
    album.press("Invest");
    album.play(1);
    album.save("investing");
}
const Room townHall{"Town hall", showTownHall};

void showPub(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "pub");
    album.save("room");
    album.press("Hire");
    album.play(1);
    album.save("guests");
    album.tap({730, 70});
    album.play(1);
    album.save("question");
    album.press("Yes");
    album.play(1);
    album.save("hired");
    album.tap({900, 575});
    album.play(1);
    leave(album);
    album.tap({40, 46});
    album.play(0.5f);
    album.tap({42, 376});
    album.play(1);
    album.save("officers");
    album.press("Train");
    album.play(1);
    album.save("exercises");
}
const Room pub{"Pub", showPub};

// Each of the yard's windows.
void showYard(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "ship");
    album.save("room");
    for (const char* window : {"Build", "Buy", "Fleet", "Ships", "Strengthen", "Remake"}) {
        album.press(window);
        album.play(1);
        album.save(window);
        album.tap({900, 578});
        album.play(1);
    }
    album.press("Parts");
    album.play(1);
    album.save("Parts");
}
const Room yard{"Shipyard", showYard};

} // namespace
