/*
 * Fills a table with the ships on offer, where a row number is a place in offered and the value
 * found there is the ship's index at the desk.
 */
#include "ui/ships/ShipCommission.h"

#include <algorithm>
#include <numeric>

#include "controller/ShipCommands.h"
#include "ui/ships/ShipRow.h"

void ShipCommission::offerAll() {
    offered.resize(size_t(shipDesk().numOfBoat()));
    std::iota(offered.begin(), offered.end(), 0);
}

engine::Size ShipCommission::cellSizeForTable(XSTableView*) { return ShipRow::size; }

engine::Ref<XSTableViewCell> ShipCommission::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto row = table->takeCell<ShipRow>();
    const int32_t ship = offered[index];
    // taken holds ship indices too, not rows.
    const bool isTaken = std::ranges::find(taken, ship) != taken.end();
    row->show(shipDesk().gameShipAtIndex(ship), isTaken, table->selectedRow() == index);
    return row;
}
