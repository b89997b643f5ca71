/*
 * Goes through the store, the cards of the award boxes and their wheel, with the harbour's answers
 * supplied by the test. makeCaptain() fixes money, prestige and gold, so that prices and refusals
 * come out the same each time. When an answer is given matters as much as what it says: the
 * pictures of waiting and turning exist only because it comes after them.
 */
#include "controller/GameClock.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/OpenEverything.h"
#include "tests/album/Album.h"
#include "tests/album/Harbour.h"
#include "ui/shop/MohoDetailLayer.h"
#include "ui/shop/MohoErnieLayer.h"
#include "ui/toolkit/CurrentLayer.h"

// The store, and the award boxes with their wheel.

namespace {

void makeCaptain() {
    // Comes first, so that the sums set below stand, whatever this has given him.
    openEverything();
    player().setMoney(84'000);
    player().setPrestige(900);
    GameModel::singleton()->setGold(320);
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
}

void showBoxes(Album& album) {
    album.beginGame(makeCaptain);
    // Arranged before the first card opens, so that the answers are there when they are wanted.
    harbourAnswers(album, 14, 3);
    for (int32_t box = 6001; box <= 6004; ++box) {
        // Held here as well as by the layer, so the card is still there for hide() after it was
        // shown.
        const auto card = engine::make<MohoDetailLayer>(box);
        currentLayer()->addChild(card, 60);
        card->show();
        album.play(1);
        album.save(std::to_string(box));
        card->hide();
        album.play(1);
    }
}
const Room boxes{"Boxes", showBoxes};

constexpr engine::Point lever{788, 400}, take{202, 175}, leave{900, 50};

engine::Ref<MohoErnieLayer> openWheel(Album& album, int32_t box) {
    const auto wheel = engine::make<MohoErnieLayer>(box, nullptr);
    currentLayer()->addChild(wheel, 60);
    wheel->show();
    album.play(1);
    return wheel;
}

void showWheel(Album& album) {
    album.beginGame(makeCaptain);
    harbourAnswers(album, 14, 3);
    // Given before the wheel opens, so that it has boxes to turn for from the start.
    player().addMaterialProperty(6003, 3);
    openWheel(album, 6003);
    album.save("still");
    album.tapAndSave(lever, "turning");
    // Sent only after the picture of the turning wheel. The 6 seconds then let it come to rest on
    // the prize.
    album.reply(14, 2, {});
    album.play(6);
    album.save("won");
    // The second turn asks first, and this time no reply is sent by hand. After 7 seconds the
    // picture shows the refund.
    album.tapAndSave(lever, "again");
    album.press("Yes");
    album.play(7);
    album.save("refunded");
    album.press("OK");
    album.play(1);
    album.tapAndSave(leave, "leaving");
    album.pressAndSave("Yes", "taken");
}
const Room wheelRoom{"BoxesWheel", showWheel};

constexpr engine::Point storeButton{893, 598}, close{908, 586};

void openStore(Album& album) {
    album.tap(storeButton);
    album.play(1);
}

void showStore(Album& album) {
    album.beginGame(makeCaptain);
    gameClock().setServerTime(1'700'000'000);
    openStore(album);
    // Must be saved before the answer is arranged in the next line, or there would be no waiting
    // to see.
    album.save("waiting");
    harbourAnswers(album, 18, 1);
    album.play(1);
    album.save("blueprints");
    album.pressAndSave("Buy", "blueprint-question");
    album.pressAndSave("Yes", "blueprint-bought");
    album.pressAndSave("Training", "training");
    album.pressAndSave("Reputation", "reputation");
    // Down from 900, just before the purchase, so that it is refused for want of prestige. Set any
    // earlier, it could spoil the purchase of the blueprint.
    player().setPrestige(59);
    album.press("Buy");
    album.play(1);
    album.pressAndSave("Yes", "reputation-refused");
    album.press("OK");
    album.play(1);
    album.press("Treasures");
    album.play(1);
    harbourAnswers(album, 14, 1);
    album.save("chest");
    album.press("For free");
    album.play(0.5f);
    album.save("chest-free");
    album.play(4);
    album.pressAndSave("Open", "chest-question");
    album.pressAndSave("Yes", "chest-opened");
}
const Room store{"Store", showStore};

} // namespace
