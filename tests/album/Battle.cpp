#include "battle/BattleCentres.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/GameController.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "tests/album/Album.h"
#include "ui/frame/GameView.h"
#include "world/MyPlayer.h"

// A battle from its first look to the port to which the loser is towed.

namespace {

constexpr uint32_t cruiser = 133009, trader = 113007, frigate = 132006, sisters = 434050;

void makeCaptain() {
    player().getFleet().increaseCapacity(2);
    for (const uint32_t type : {cruiser, trader, frigate})
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type));
    Fleet& fleet = player().getFleet();
    fleet.changeSailor(fleet.getSailorMax());
    fleet.changeSupply(fleet.getSupplyMax());
    auto officer = std::make_unique<Adjutant>();
    officer->setID(2101);
    officer->setName("Ann O'Hara");
    officer->setMilitary(80);
    officer->setCurMaxExp(100'000);
    for (int32_t slot = 0; const int32_t skill : {1001, 1003, 1017}) officer->setSkillIDByIndex(slot++, skill);
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    AdjutantMgr::singleton()->appointFleetAdjutant(0);
}

void putToSea(Album& album) {
    album.beginGame(makeCaptain);
    BWPostMessage(messageSetSailFromCity);
    album.playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::World; });
    album.play(2);
}

BattleScene& scene() { return *BattleScene::singleton(); }

void meet(uint32_t type, int32_t count, _BattleCreateType kind = _BattlePirate) {
    const engine::Point ship = GameModel::singleton()->getMyPlayer()->position;
    SkillTotalMgr::singleton()->updateNpcSkills();
    scene().InitScene(type, battleCentre(GameController::singleton()->getCurMapID(), BattleCentre::anyone), ship + engine::Point{100, 0}, count, kind);
    GameController::singleton()->showBattle(0);
}

void showBattle(Album& album) {
    putToSea(album);
    meet(sisters, 3);
    album.play(0.2f);
    album.save("sweep");
    album.play(4);
    album.save("orders");
    album.tap({280, 320});
    album.play(0.3f);
    album.save("chosen");
    album.drag({280, 320}, {380, 360});
    album.save("dragged");
    album.press("Sail!");
    for (int i = 0; i < 10; ++i) {
        album.play(0.6f);
        album.save("round-" + std::to_string(i));
    }
}

const Room battle{"Battle", showBattle};

} // namespace
