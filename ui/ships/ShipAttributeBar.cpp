/*
 * Lays out a ship's values in a grid and later fills or tints the same labels; a label's index is
 * the ShipNumber it shows, and the constructor and both updates depend on that order.
 */
#include "ui/ships/ShipAttributeBar.h"

#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ValueBackground.h"

ShipAttributeBar::ShipAttributeBar(bool withBackground) {
    if (withBackground) {
        placePicture(this, "attribute-bar.png", {170, 142});
        placeText(this, BWLocalizedString("STRING_2011"), {166, 260}, fonts::normal, inks::brown, Align::Center,
                  300);
    }
    // Two columns 160 apart, with rows going down by 40: i = 5 falls in column 1, row 2, so at
    // {160, 130}.
    for (int32_t i = 0; i < numberOfShipNumbers; ++i) {
        const engine::Point place{160 * float(i % 2), 210 - 40 * float(i / 2)};
        placePicture(this, signOf(ShipNumber(i)), place + engine::Point{40, 0});
        placeNode(this, ValueBackground::valueBarWithWidth(105), place + engine::Point{65, -14});
        values[size_t(i)] =
            placeText(this, "", place + engine::Point{75, -1}, fonts::small, inks::brown, Align::Left, 86, 1);
    }
}

void ShipAttributeBar::updateShipAttribute(const _GameBoat& ship) {
    for (int32_t i = 0; i < numberOfShipNumbers; ++i) values[size_t(i)]->setText(numberOf(ship, ShipNumber(i)));
}

void ShipAttributeBar::updateColorWithAttribute(const _GameBoat& change) {
    const _AppendAttrib& by = change.attributes;
    // Must follow the order of ShipNumber. The 0 holds the place of _ShipGuns, whose label
    // therefore stays brown whatever the change says.
    const int64_t changes[] = {by.attack, by.defense, by.speed,  by.range, by.durable,
                               by.burden, by.sailor,  by.supply, 0,        change.socketNum};
    for (size_t i = 0; i < values.size(); ++i)
        values[i]->setColor(BWForegroundColor(changes[i] > 0   ? inks::darkGreen
                                              : changes[i] < 0 ? inks::darkRed
                                                               : inks::brown));
}
