#include "controller/ShipCommands.h"

#include <algorithm>

#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"

namespace {

_GameBoat viewOf(const ShipBase* type) {
    if (!type) return {};
    return {
        .id = type->getID(),
        .imageID = type->getImageID(),
        .name = type->getName(),
        .socketNum = type->getSocketNum(),
        .attributes = type->getAttributes(),
        .materials = type->getMaterials(),
        .guns = int32_t{type->getFront()} + 2 * int32_t{type->getSide()},
        .price = type->getShipPrice(),
    };
}

_GameShip viewOf(const Ship* ship) {
    const ShipBase* type = ship ? ShipBase::GetShipBase(ship->getID()) : nullptr;
    if (!type) return {};
    _GameShip view{viewOf(type)};
    view.attributes = ship->getMaxAttrib();
    view.price = ship->GetShipPrice();
    view.indexInFleet = ship->getIndexInFleet();
    view.curDurable = ship->getCurDurable();
    view.forgeLevel = ship->getForgeLevel();
    view.salePrice = ship->getPriceForSale();
    return view;
}

} // namespace

_GameBoat ShipCommands::gameBoatWithID(uint32_t shipTypeID) const {
    return viewOf(ShipBase::GetShipBase(shipTypeID));
}

_GameShip ShipCommands::gameShipAtIndex(int32_t index) const { return viewOf(player().getShipAtIndex(index)); }

// --- The fleet ---

_GameFleet ShipCommands::gameFleet() const {
    const Fleet& fleet = player().getFleet();
    _GameFleet view{
        .burdenMax = fleet.getBurdenMax(),
        .burden = fleet.getBurden(),
        .supplyMax = fleet.getSupplyMax(),
        .supply = fleet.getSupply(),
        .sailorMax = fleet.getSailorMax(),
        .sailor = fleet.getSailor(),
    };
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        const Ship* ship = fleet.getShipAtIndex(i);
        view.durableMax += ship->getMaxAttrib().durable;
        view.durable += ship->getCurDurable();
    }
    view.durable = std::min(view.durable, view.durableMax);
    return view;
}

int32_t ShipCommands::numOfShipInFleet() const { return player().getFleet().numOfShips(); }

_GameShip ShipCommands::gameShipInFleetAtIndex(int32_t index) const {
    return viewOf(player().getFleet().getShipAtIndex(index));
}
