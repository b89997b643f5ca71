/*
 * Trades goods between the player's hold and the market of his city, and ends each trade by
 * telling the player, market and hold listeners, who must hear of it only after the model has
 * changed.
 */
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "model/City.h"
#include "model/GameModel.h"
#include "model/Player.h"

// The market of the city where the player is, and his hold.

void GameController::buyGoodsAtIndex(int32_t index, int32_t amount) {
    Player* player = GameModel::singleton()->getPlayer();
    const City* city = player->getInCity();
    if (!city) return;
    player->buyGoods(city->getSaleShownGoods(index), amount);
    tellTraders();
    // Only a purchase is reported to a running challenge; outside one the pointer is null and
    // nothing happens.
    if (Challenge* challenge = ChallengeController::singleton()->getCurChallenge()) challenge->onAddCargo();
}

void GameController::sellGoodsAtIndex(int32_t index, int32_t amount) {
    Player* player = GameModel::singleton()->getPlayer();
    const std::vector<Cargo>& cargo = player->getCargo();
    // With three cargoes the indices 0 to 2 pass; an empty hold refuses every index.
    if (index < 0 || size_t(index) >= cargo.size()) return;
    player->sellGoods(&cargo[size_t(index)], amount);
    tellTraders();
}

void GameController::tellTraders() {
    notify(ListenerKind::Player);
    // Names its method because a trade changes only stock numbers, so the listeners need not
    // rebuild their list.
    notify(ListenerKind::MarketGoods, &GameListener::updateExistMarketGoods);
    notify(ListenerKind::HoldGoods);
}
