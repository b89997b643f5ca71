/*
 * Opens the shipyard's windows and goes through what can be done in them: buying, building,
 * repairing, remaking and strengthening. inYard() brings a new captain to one window, and the
 * rooms go on from there by captions and by places on the screen. Shortages and damage are made by
 * changing the player's things directly, at the moment when the next press will show them. So the
 * order of steps matters: many a picture depends on what was bought, fitted or used up before it.
 */
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "tests/album/Album.h"
#include "tests/album/InPort.h"

// The shipyard's windows, with all that can be said in them.

namespace {

using engine::Point;

// Shared by all the windows here that are closed by a tap, and tied to the layout: if the button
// moves, the taps miss and the next window is pressed under an open one.
constexpr Point closeButton{900, 578};

void inYard(Album& album, const char* window) {
    album.beginGame(makeCaptain);
    enter(album, "ship");
    album.press(window);
    album.play(1);
}

void press(Album& album, const char* caption, const char* picture) { album.pressAndSave(caption, picture); }

// Each window as it opens.
void showYard(Album& album) {
    album.beginGame(makeCaptain);
    enter(album, "ship");
    album.save("room");
    // The caption of the button is also the name of the picture, so a changed caption changes
    // both.
    for (const char* window : {"Build", "Buy", "Fleet", "Ships", "Strengthen", "Remake", "Parts"}) {
        press(album, window, window);
        album.tap(closeButton);
        album.play(1);
    }
}
const Room yard{"Shipyard", showYard};

void showStore(Album& album) {
    inYard(album, "Buy");
    press(album, "Blueprints", "blueprints");
    press(album, "Buy", "question");
    press(album, "Yes", "bought");
    press(album, "Parts", "parts");
    // The purse is emptied to 10 only now, since the blueprint above had to be paid for. The
    // question about the part then comes to a captain with hardly any money.
    player().setMoney(10);
    press(album, "Buy", "part-question");
}
const Room store{"Yard store", showStore};

void showBuilding(Album& album) {
    inYard(album, "Buy");
    album.press("Blueprints");
    album.play(1);
    album.press("Buy");
    album.play(1);
    album.press("Yes");
    album.play(1);
    album.tap(closeButton);
    album.play(1);
    // The blueprint is bought by now but no materials have been given, which is the case to be
    // shown here.
    press(album, "Build", "material-short");
    album.tap(closeButton);
    album.play(1);
    // He leaves and comes back, so that the yard is entered anew with the materials already in his
    // hold.
    leave(album);
    // The materials are numbered without gaps from firstMaterial, so counting up from it reaches
    // all of them.
    for (uint32_t i = 0; i < ShipBase::numOfMaterials; ++i) player().addCargo(ShipBase::firstMaterial + i, 25, 10);
    enter(album, "ship");
    press(album, "Build", "ready");
    press(album, "Who builds?", "no-officer");
    album.tap({570, 576});
    album.play(1);
    press(album, "Build her!", "begins");
    // Building is pictured twice on its way: 4 seconds after it began, and 8 seconds later, when
    // the ship is done and the question can be answered.
    album.play(4);
    album.save("fifth-second");
    album.play(8);
    album.save("floats");
    press(album, "Yes", "new-ship");
}
const Room building{"Yard building", showBuilding};

void showFleet(Album& album) {
    inYard(album, "Fleet");
    album.tap({740, 460});
    album.tapAndSave({740, 460}, "swap");
}
const Room fleet{"Yard fleet", showFleet};

void showShips(Album& album) {
    inYard(album, "Ships");
    // Damaged behind the window's back. The ship is tapped only after this, so that her page opens
    // with the new figure and offers the repair.
    player().getShipAtIndex(0)->setCurDurable(20);
    album.tap({820, 300});
    album.play(1);
    album.tapAndSave({820, 480}, "damaged");
    press(album, "Repair", "repairing");
    press(album, "No", "slots");
    press(album, "Empty", "parts-to-fit");
    album.press("Long nines");
    album.press("Long nines");
    album.play(1);
    album.tap(closeButton);
    album.play(1);
    // Depends on the part fitted just before: without it there would be none in use to show.
    press(album, "Parts", "part-in-use");
    press(album, "Figures", "no-figures");
}
const Room ships{"Yard ships", showShips};

void showRemaking(Album& album) {
    constexpr Point oldShip{708, 126}, firstRow{350, 460};
    inYard(album, "Remake");
    // Two of each are given before the old ship is tapped, so that the remaking can go through.
    for (const uint32_t material : {5001u, 5002u}) player().addMaterialProperty(material, 2);
    album.tapAndSave(oldShip, "which");
    album.tap(firstRow);
    album.tapAndSave(firstRow, "ready");
    press(album, "Remake", "remade");
    press(album, "Yes", "new-ship");
    album.tap(closeButton);
    album.play(1);
    // The same window once more, and a tap on the same place: the old ship went into the first
    // remaking, and the picture shows what is left to choose.
    album.press("Remake");
    album.play(1);
    album.tapAndSave(oldShip, "no-ship");
}
const Room remaking{"Yard remaking", showRemaking};

void showStars(Album& album) {
    inYard(album, "Strengthen");
    press(album, "Make sure", "question");
    press(album, "Yes", "sure");
    press(album, "Strengthen", "price");
    press(album, "Yes", "begins");
    album.play(3);
    album.save("new-star");
}
const Room stars{"Yard stars", showStars};

} // namespace
