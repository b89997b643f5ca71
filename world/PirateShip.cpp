/*
 * Gives a pirate the data of his ship type, sends him on patrol with a random heading, and lists
 * his possible drops. These are looked up by templateID, so become or its like must come first.
 */
#include "world/PirateShip.h"

#include "battle/BattleScene.h"
#include "foundation/Chance.h"
#include "foundation/Format.h"
#include "model/ShipBase.h"
#include "world/PirateNavigation.h"

void PirateShip::become(const ShipBase& ship) {
    templateID = ship.getID();
    name = ship.getName();
    speed = ship.getAttributes().speed;
}

void PirateShip::BegienNavigation() {
    direction = _Direction(randomIntBetween(_DirectionUp, _DirectionUpLeft));
    setNextAction(engine::make<PirateNavigation>(*this, direction));
}

std::vector<NPCDrop> PirateShip::getAllDropThings() const {
    const engine::Value& table =
        BattleScene::singleton()->getDropThingData()[StringWithFormat("Ship-%u", templateID)];
    std::vector<NPCDrop> drops;
    const engine::Value& maps = table["DropTreasureMap"];
    // The place in the list is the prop's number, and the value only switches it on: [0, 5, 0, 1]
    // yields props 1 and 3.
    for (size_t i = 0; i < maps.size(); ++i) {
        if (maps[i].toInt() > 0) drops.push_back({NPCDrop::prop, uint32_t(i)});
    }
    for (const engine::Value& goods : table["DropGoods"].list()) {
        drops.push_back({NPCDrop::goods, goods["GoodsID"].toUnsigned()});
    }
    return drops;
}
