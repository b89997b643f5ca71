/*
 * Draws one list cell for a ship. The constructor places what stays the same from ship to ship,
 * with empty labels for the numbers, and show() then fills those labels and rebuilds the picture
 * and the stars.
 */
#include "ui/ships/ShipRow.h"

#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "ui/ships/ShipLook.h"
#include "ui/toolkit/Stars.h"

namespace {

// The constructor and show() walk this table and the seven labels of numbers by one index, so both
// need the same length and order.
constexpr struct {
    ShipNumber number;
    const char* caption;
    engine::Point place;
} rows[] = {
    {_ShipLoad, "STRING_2063", {168, 126}},   {_ShipSailors, "STRING_2064", {322, 126}},
    {_ShipSupply, "STRING_2065", {168, 98}},  {_ShipAttack, "STRING_2070", {168, 46}},
    {_ShipDefence, "STRING_2071", {322, 46}}, {_ShipSpeed, "STRING_2072", {168, 18}},
    {_ShipRange, "STRING_2073", {322, 18}},
};

} // namespace

ShipRow::ShipRow()
    : frame(placeFrame(this, {2, 2, size.width - 4, size.height - 8}, false, -1)),
      name(placeText(this, "", {84, 156}, fonts::normal, inks::brown, Align::Center, 150, 2)),
      tick(placePicture(this, "selected-icon.png", {460, 160}, 3)) {
    tick->setScale(0.8f);
    placeText(this, BWLocalizedString("STRING_20760"), {168, 154}, fonts::small, inks::dark, Align::Left, 260);
    placeText(this, BWLocalizedString("STRING_20761"), {168, 72}, fonts::small, inks::dark, Align::Left, 260);
    for (size_t i = 0; i < numbers.size(); ++i) {
        placeText(this, BWLocalizedString(rows[i].caption), rows[i].place, fonts::small, inks::brown, Align::Left,
                  88);
        // The number begins 94 to the right of its caption: for the load, 168 + 94 = 262.
        numbers[i] =
            placeText(this, "", rows[i].place + engine::Point{94, 0}, fonts::small, inks::dark, Align::Left, 54);
    }
}

void ShipRow::show(const _GameShip& ship, bool chosen, bool touched) {
    frame->setHighlight(touched);
    tick->setVisible(chosen);
    name->setText(ship.name);
    name->setColor(nameColor(ship.forgeLevel, inks::brown));
    for (size_t i = 0; i < numbers.size(); ++i) numbers[i]->setText(numberOf(ship, rows[i].number));
    // Picture and stars are made anew for each ship, so the former ones must go first or they
    // would pile up in the cell. Both are null at the first call.
    for (const auto& piece : {picture, stars})
        if (piece) piece->removeFromParent();
    picture = placeShip(this, ship.imageID, {84, 84}, 0.75f, 1);
    stars = placeNode(this, engine::make<Stars>(int32_t(ship.forgeLevel), Stars::Places::Earned), {84, 20}, 2);
}
