/*
 * Opens the captain's bag and tries its things: selling, reading maps, filling it up and opening a
 * box. Each step builds on the bag the one before left behind, because things are found by their
 * slot and not by name.
 */
#include "controller/AwardCommands.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/Award.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Package.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "tests/album/Album.h"
#include "tests/album/Harbour.h"

// The captain's bag, and what he does with the things in it.

namespace {

constexpr engine::Point drawer{40, 46}, bag{50, 460}, close{908, 586};
constexpr uint32_t plans = 1001, easyMap = 4001, hardMap = 4044, resin = 5001, seaChest = 6004;

// Seven columns and three rows make a page of 21. Slot 8 is at (240, 314), and slot 21 is at (120,
// 464) again, so turn the page first.
engine::Point slot(int32_t number) { return {120 + 120 * float(number % 7), 464 - 150 * float(number / 7 % 3)}; }

void openBag(Album& album) {
    album.tap(drawer);
    album.play();
    album.tap(bag);
    album.play(1);
}

void showBag(Album& album) {
    album.beginGame([] {
        FunctionMgr::singleton()->setOpen(Function::Shopping);
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
    });
    openBag(album);
    album.save("empty");
    player().addProperty(plans, false, 1);
    awardDesk().pickupItem(_AwardTypeProp, easyMap, 1, false);
    album.play();
    album.save("two");

    album.tapAndSave(slot(0), "plans");
    album.pressAndSave("Sell", "selling-one");
    album.press("No");
    album.play();
    album.tapAndSave(slot(1), "map");
    album.pressAndSave("Find", "no-gold");
    album.press("No");
    album.play();

    // The captain had no gold until now, which the refusal above needed.
    GameModel::singleton()->ChangeGold(_Add, 500);
    album.tap(slot(1));
    album.play(1);
    album.pressAndSave("Find", "find");
    album.press("Yes");
    album.play(0.3f);
    album.save("finding");
    album.play(3);
    album.tap({480, 60});
    album.play(1);

    player().addProperty(hardMap, false, 1);
    awardDesk().pickupItem(_AwardTypeProp, resin, 7, false);
    album.play();
    // The easy map was used up by "Find", so the hard one now has slot 1 and the resin slot 2.
    album.tapAndSave(slot(1), "hard-map");
    album.pressAndSave("Find", "cannot-read");
    album.press("OK");
    album.play();
    // Seven of a kind in one slot, so selling asks how many.
    album.tapAndSave(slot(2), "stack");
    album.pressAndSave("Sell", "selling-some");
    album.press("No");
    album.play();

    PropertyMgr* props = PropertyMgr::singleton();
    // Ids without a template are skipped. The limit of 7000 ends the search if the kinds run out
    // before the bag is full.
    for (uint32_t id = 1001; !player().getPackage().isFull() && id < 7000; ++id)
        if (props->getTemplateByID(id)) player().addProperty(id, false, 1);
    awardDesk().pickupItem(_AwardTypeCoin, 0, 1, false);
    album.tap(close);
    album.play();
    album.tapAndSave(bag, "full");
    album.drag({800, 300}, {200, 300});
    album.play(1);
    album.save("page-2");
    for (int i = 0; i < 2; ++i) {
        album.drag({800, 300}, {200, 300});
        album.play(1);
    }
    album.save("last-page");
}

// A box from the bag: what may lie inside, and its wheel.
void showBoxInBag(Album& album) {
    album.beginGame([] {
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        player().addProperty(seaChest, false, 1);
    });
    // The answer must be there before the box is opened, as the wheel needs it.
    harbourAnswers(album, 14, 3);
    openBag(album);
    album.tapAndSave(slot(0), "box");
    album.pressAndSave("Open", "wheel");
    album.pressAndSave("Leave", "back");
}

const Room bagRoom{"Bag", showBag}, boxRoom{"BagBox", showBoxInBag};

} // namespace
