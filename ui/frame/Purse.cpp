/*
 * Shows the player's gold, reputation and, where wanted, coins, and opens the gold store at a
 * press. It listens for changes of the player, and each one renews all the counters it has.
 */
#include "ui/frame/Purse.h"

#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/Place.h"

Purse::Purse(const Places& places)
    : gold(engine::make<GoldBar>(GoldBar::Big)), reputation(engine::make<ReputationBar>(ReputationBar::Big)) {
    hear({ListenerKind::Player});
    // Without a place for coins the counter is never made, and the reference stays null.
    if (places.coins) coins = placeNode(this, engine::make<CoinBar>(CoinBar::Big), *places.coins);
    placeNode(this, gold, places.gold);
    placeNode(this, reputation, places.reputation);
    placePricedButton(placeMenu(this), "cost-gold-button.png", places.button, {this, &Purse::onBuyGoldClick},
                      BWLocalizedString("STRING_1011"));
}

void Purse::updateFromPlayer(const _GamePlayer& player) {
    // Null in a window without coins.
    if (coins) coins->updateCoins(player.coins, true);
    gold->updateGolds(player.gold, true);
    reputation->updateReputation(player.reputation);
}

void Purse::onBuyGoldClick() { GoldStore::open(); }
