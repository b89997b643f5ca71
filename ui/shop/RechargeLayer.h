#pragma once

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The awards for buying gold: what each asks for, how far the player is, and what it brings. What is due can be claimed;
// the server hands it out.
class RechargeLayer : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    RechargeLayer();

    void show() override;
    void onExit() override;
    void eventRechargeUpdate() override;
    void eventGetRechAward(const _rechargeData& award) override;

    engine::Size cellSizeForTable(XSTableView* table) override;
    uint32_t numberOfCellsInTableView(XSTableView* table) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell* row) override;
    void tableCellTouchedAgain(XSTableView* table, XSTableViewCell* row) override { tableCellTouched(table, row); }

private:
    engine::Ref<engine::Label> nothing;
    engine::Ref<XSTableView> table;
};
