/*
 * Sells out of one stack of the bag, remembered by its id and looked up as an index at each sale.
 */
#include "ui/items/SellPackgePropLayer.h"

#include "controller/BagCommands.h"
#include "controller/ThingsInBag.h"

SellPackgePropLayer::SellPackgePropLayer(const _GameProp& prop)
    : SellLayer({.name = prop.name, .price = prop.salePrice, .most = prop.count}), prop(prop.id) {}

void SellPackgePropLayer::sell(int number) { bagDesk().sellPropertyInPackageAtIndex(indexInPackage(prop), number); }
