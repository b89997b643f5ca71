#pragma once

#include "ui/toolkit/Chooser.h"

// The player chooses one of his officers. The one who has the task already has a tick.
class AdjutantCommission : public Chooser {
public:
    using Chooser::Chooser;

    // -1 for none.
    void setTaken(int32_t officer) { taken = officer; }

    engine::Size cellSizeForTable(XSTableView*) override { return {484, 138}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

private:
    const char* whenEmpty() const override { return "STRING_6020"; }

    int32_t taken = -1;
};
