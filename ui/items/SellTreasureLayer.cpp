#include "ui/items/SellTreasureLayer.h"

#include "controller/GameController.h"

namespace {

// The reputation shows only where there are no coins.
SellLayer::Ware wareOf(uint32_t id) {
    const _GameTreasure treasure = GameController::singleton()->gameTreasureWithID(id);
    const int64_t owned = GameController::singleton()->numOfMyTreasureWithID(id);
    if (treasure.coinPrice > 0 || treasure.repPrice <= 0)
        return {treasure.name, "coin-icon-small.png", treasure.coinPrice, owned};
    return {treasure.name, "reputation-icon-small.png", treasure.repPrice, owned};
}

} // namespace

SellTreasureLayer::SellTreasureLayer(uint32_t treasureID) : SellLayer(wareOf(treasureID)), treasure(treasureID) {}

void SellTreasureLayer::sell(int number) {
    GameController::singleton()->sellTreasureWithIDAndNum(treasure, number);
    GameController::singleton()->NoticMyTreasureUpdate();
}
