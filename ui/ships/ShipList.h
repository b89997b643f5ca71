#pragma once

#include "ui/toolkit/Place.h"

struct _GameShip;

// A ship in the list at a window's right edge.
class ShipCell : public XSTableViewCell {
public:
    ShipCell();
    void show(const _GameShip& ship, bool chosen);

private:
    const engine::Ref<engine::Sprite> bar, flagship;
    const engine::Ref<engine::Label> name;
    engine::Ref<engine::Node> picture, stars;
};

// All of the player's ships, for a window that shows the chosen one large.
class ShipList : public XSTableViewDataSource {
public:
    engine::Size cellSizeForTable(XSTableView*) override { return {190, 180}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
};
