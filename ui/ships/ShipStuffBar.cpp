#include "ui/ships/ShipStuffBar.h"

#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ValueBackground.h"

namespace {
// The order on the screen: wood, iron, copper, tin, silver, lead.
constexpr size_t rowOf[] = {0, 1, 2, 4, 5, 3};
}

ShipStuffBar::ShipStuffBar(bool checksHold) : checksHold(checksHold) {
    placeFrame(this, {0, 0, 272, 142}, true);
    placePicture(this, "attribute-title-bar.png", {136, 146}, 1);
    placeText(this, BWLocalizedString("STRING_2013"), {136, 148}, 0, 3, Align::Center, 108, 2);
    for (size_t i = 0; i < values.size(); ++i) {
        const float column = float(i % 2), y = 110 - 38 * float(i / 2);
        placeText(this, BWLocalizedString(StringWithFormat("STRING_2014%d", i)), {14 + 132 * column, y}, 0, 3,
                  Align::Left, 60, 1);
        placeNode(this, ValueBackground::valueBarWithWidth(58), {76 + 128 * column, y - 14}, 1);
        values[i] = placeText(this, "", {84 + 128 * column, y}, 0, 2, Align::Left, 46, 2);
    }
}

void ShipStuffBar::updateShipStuff(const _GameBoat& ship) {
    constexpr engine::Color red{255, 0, 0};
    for (size_t i = 0; i < values.size(); ++i) {
        values[i]->setText(StringWithFormat("%d", ship.materials[rowOf[i]]));
        values[i]->setColor(!checksHold || ship.enough[rowOf[i]] ? BWForegroundColor(2) : red);
    }
}

void ShipStuffBar::setNull() {
    for (const auto& value : values) {
        value->setText("-");
        value->setColor(BWForegroundColor(2));
    }
}
