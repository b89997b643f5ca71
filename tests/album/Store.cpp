#include "controller/GameController.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/album/Album.h"
#include "tests/album/Harbour.h"
#include "ui/shop/MohoDetailLayer.h"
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
    harbourAnswers(album, 14, 3, {{"NULL", "NULL"}});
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

} // namespace
