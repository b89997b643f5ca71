/*
 * Looks up name, price and stock by id for the sale dialog, then sells over the same desk and
 * gives notice afterwards.
 */
#include "ui/items/SellTreasureLayer.h"

#include "controller/GameNotices.h"
#include "controller/TreasureCommands.h"

namespace {

// The reputation shows only where there are no coins.
SellLayer::Ware wareOf(uint32_t id) {
    const _GameTreasure treasure = treasureDesk().gameTreasureWithID(id);
    const int64_t owned = treasureDesk().numOfMyTreasureWithID(id);
    // A treasure without either price, 0 and 0, also goes this way and stands at 0 coins.
    if (treasure.coinPrice > 0 || treasure.repPrice <= 0)
        return {treasure.name, "coin-icon-small.png", treasure.coinPrice, owned};
    return {treasure.name, "reputation-icon-small.png", treasure.repPrice, owned};
}

} // namespace

SellTreasureLayer::SellTreasureLayer(uint32_t treasureID) : SellLayer(wareOf(treasureID)), treasure(treasureID) {}

void SellTreasureLayer::sell(int number) {
    treasureDesk().sellTreasureWithIDAndNum(treasure, number);
    notices().NoticMyTreasureUpdate();
}
