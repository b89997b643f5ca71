/*
 * Shows six material amounts in two columns. updateShipStuff() fills them from a ship and
 * setNull() puts dashes in their place; the captions are set once and stay.
 */
#include "ui/ships/ShipStuffBar.h"

#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ValueBackground.h"

namespace {
// The order on the screen: wood, iron, copper, tin, silver, lead.
constexpr size_t rowOf[] = {0, 1, 2, 4, 5, 3};
}

ShipStuffBar::ShipStuffBar(bool checksHold) : checksHold(checksHold) {
    placeFrame(this, {0, 0, 272, 142}, true);
    placePicture(this, "attribute-title-bar.png", {136, 146}, 1);
    placeText(this, BWLocalizedString("STRING_2013"), {136, 148}, fonts::small, inks::dark, Align::Center, 108, 2);
    for (size_t i = 0; i < values.size(); ++i) {
        // The whole division i / 2 gives the line and the remainder the column: i = 3 stands in
        // the right column at 110 - 38 = 72.
        const float column = float(i % 2), y = 110 - 38 * float(i / 2);
        placeText(this, BWLocalizedString(StringWithFormat("STRING_2014%d", i)), {14 + 132 * column, y},
                  fonts::small, inks::dark, Align::Left, 56, 1);
        placeNode(this, ValueBackground::valueBarWithWidth(58), {76 + 128 * column, y - 14}, 1);
        values[i] = placeText(this, "", {84 + 128 * column, y}, fonts::small, inks::brown, Align::Left, 46, 2);
    }
}

void ShipStuffBar::updateShipStuff(const _GameBoat& ship) {
    for (size_t i = 0; i < values.size(); ++i) {
        // Captions follow the screen, amounts the ship's own order: the fourth cell, i = 3, reads
        // materials[4], and the last reads materials[3]. The colour must use the same index as the
        // amount.
        values[i]->setText(StringWithFormat("%d", ship.materials[rowOf[i]]));
        values[i]->setColor(!checksHold || ship.enough[rowOf[i]] ? BWForegroundColor(inks::brown) : signals::red);
    }
}

void ShipStuffBar::setNull() {
    for (const auto& value : values) {
        value->setText("-");
        value->setColor(BWForegroundColor(inks::brown));
    }
}
