/*
 * Fills a card 450 points high with a map's demand on the adjutant, its area, its sale price and
 * the cost of its treasure. Selling and finding are left to the two callbacks.
 */
#include "ui/items/TreasureMapLayer.h"

#include "controller/AdjutantCommands.h"
#include "controller/BagCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "model/FunctionMgr.h"
#include "model/TreasureMgr.h"
#include "ui/toolkit/AreaPiece.h"

TreasureMapLayer::TreasureMapLayer(const _GameProp& map, const engine::Callback& onSell,
                                   const engine::Callback& onFind)
    : ThingCard(450, map.icon, map.name) {
    addLine(1, BWLocalizedString("STRING_5002"), 180);
    const bool canRead = adjutantDesk().gameAdjutantInFleet().explore >= map.requiredExplore;
    // top - 77 is the height of addLine(1). The caption has 180 of room from 382 on, so it ends
    // before 570.
    placeText(this, std::to_string(map.requiredExplore), {570, top - 77}, fonts::small, inks::dark, Align::Left)
        ->setColor(canRead ? signals::green : signals::crimson);
    addLine(2, map.produceArea);
    placeFrame(this, {368, 252, 224, 144});
    placeAreaPiece(this, map.mapID, map.search, {380, 264});

    addPrice("coin-icon.png", map.salePrice, {320, 212});
    addButton(BWLocalizedString("STRING_5011"), {360, 148}, onSell);
    // Null when no treasure has this id; then the price reads 0 and the button is disabled.
    const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(map.treasureID);
    addPrice("gold-icon.png", treasure ? treasure->getCostGold() : 0, {560, 212});
    addButton(BWLocalizedString("STRING_5036"), {600, 148}, onFind)
        ->setEnabled(treasure && FunctionMgr::singleton()->isOpen(Function::Shopping));
}
