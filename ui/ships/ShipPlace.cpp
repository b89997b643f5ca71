#include "ui/ships/ShipPlace.h"

#include "controller/GameController.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

void ShipPlace::offer() {
    static const auto place = engine::make<ShipPlace>();
    TrackMgr::singleton()->addTrackAction(_TrackShipIncrease);
    const GameController* game = GameController::singleton();
    if (game->maxnumOfBoat() >= game->maxOfPlayerShipLast())
        return (void)MessageBox::showOK(BWLocalizedString("STRING_2091"));
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_2090"), game->numofAddShipMaxCostGold()),
        {place.get(), &ShipPlace::buy});
}

void ShipPlace::buy() {
    GameController* game = GameController::singleton();
    if (game->gamePlayer().gold >= game->numofAddShipMaxCostGold()) return game->addMaxLimitOfShip(1);
    // Nobody buys gold in the middle of a level.
    if (game->isInChallenge()) return FloatMessage::showContent(BWLocalizedString("STRING_05005"));
    GoldStore::offer(BWLocalizedString("STRING_6019"));
}
