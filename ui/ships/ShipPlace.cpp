/*
 * Sells one more ship place: offer() refuses at the limit or else names the price, and a
 * confirmation leads to buy(), which reads the purse afresh and, when gold is short, turns to the
 * gold store, except during a challenge.
 */
#include "ui/ships/ShipPlace.h"

#include "controller/ChallengeCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

void ShipPlace::offer() {
    // The confirmation calls back after offer() has returned, so its target is kept for good.
    static const auto place = engine::make<ShipPlace>();
    TrackMgr::singleton()->addTrackAction(_TrackShipIncrease);
    if (shipDesk().maxnumOfBoat() >= shipDesk().maxOfPlayerShipLast())
        return (void)MessageBox::showOK(BWLocalizedString("STRING_2091"));
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_2090"), shipDesk().numofAddShipMaxCostGold()),
        {place.get(), &ShipPlace::buy});
}

void ShipPlace::buy() {
    if (playerDesk().gamePlayer().gold >= shipDesk().numofAddShipMaxCostGold())
        return shipDesk().addMaxLimitOfShip(1);
    // Nobody buys gold in the middle of a level.
    if (challengeDesk().isInChallenge()) return FloatMessage::showContent(BWLocalizedString("STRING_05005"));
    GoldStore::offer(BWLocalizedString("STRING_6019"));
}
