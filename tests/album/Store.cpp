#include "controller/GameController.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/album/Album.h"
#include "tests/album/Harbour.h"
#include "ui/shop/MohoDetailLayer.h"
#include "ui/shop/MohoErnieLayer.h"
#include "ui/toolkit/CurrentLayer.h"

// The store, and the award boxes with their wheel.

namespace {

void makeCaptain() {
    for (int i = 0; i < int(Function::count); ++i) FunctionMgr::singleton()->setOpen(Function(i));
    player().setMoney(84'000);
    player().setPrestige(900);
    GameModel::singleton()->setGold(320);
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
}

void showBoxes(Album& album) {
    album.beginGame(makeCaptain);
    harbourAnswers(album, 14, 3);
    for (int32_t box = 6001; box <= 6004; ++box) {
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
    player().addMaterialProperty(6003, 3);
    openWheel(album, 6003);
    album.save("still");
    album.tap(lever);
    album.play(1);
    album.save("turning");
    album.reply(14, 2, {});
    album.play(6);
    album.save("won");
    album.tap(lever);
    album.play(1);
    album.save("again");
    album.press("Yes");
    album.play(7);
    album.save("refunded");
    album.press("OK");
    album.play(1);
    album.tap(leave);
    album.play(1);
    album.save("leaving");
    album.press("Yes");
    album.play(1);
    album.save("taken");
}
const Room wheelRoom{"BoxesWheel", showWheel};

constexpr engine::Point storeButton{893, 598}, close{908, 586};

void openStore(Album& album) {
    album.tap(storeButton);
    album.play(1);
}

void showStore(Album& album) {
    album.beginGame(makeCaptain);
    GameController::singleton()->setServerTime(1'700'000'000);
    openStore(album);
    album.save("waiting");
    harbourAnswers(album, 18, 1);
    album.play(1);
    album.save("blueprints");
    album.press("Buy");
    album.play(1);
    album.save("blueprint-question");
    album.press("Yes");
    album.play(1);
    album.save("blueprint-bought");
    album.press("Training");
    album.play(1);
    album.save("training");
    album.press("Reputation");
    album.play(1);
    album.save("reputation");
    player().setPrestige(59);
    album.press("Buy");
    album.play(1);
    album.press("Yes");
    album.play(1);
    album.save("reputation-refused");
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
    album.press("Open");
    album.play(1);
    album.save("chest-question");
    album.press("Yes");
    album.play(1);
    album.save("chest-opened");
}
const Room store{"Store", showStore};

} // namespace
