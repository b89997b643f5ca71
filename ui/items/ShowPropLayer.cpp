/*
 * Fills a ThingCard with one prop's origin, text and price, and leaves the sale to onSell.
 */
#include "ui/items/ShowPropLayer.h"

#include "controller/BagCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "model/Property.h"

ShowPropLayer::ShowPropLayer(const _GameProp& prop, const engine::Callback& onSell)
    : ThingCard(420, prop.icon, prop.name) {
    addLine(1, prop.produceArea);
    // A paper's text is asked of the ship desk by id; its own description isn't shown.
    if (prop.kind == _PropertyPaper) explain(shipDesk().getDescriptionOfPaper(prop.id), fonts::small);
    else explain(prop.description);
    addPrice("coin-icon.png", prop.salePrice, {290, 172});
    addButton(BWLocalizedString("STRING_5011"), {610, 172}, onSell);
}
