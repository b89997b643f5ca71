#pragma once

#include <vector>

#include "ui/toolkit/Chooser.h"

// The player chooses one of his ships. Those that are taken already have a tick; whoever asks may refuse them.
class ShipCommission : public Chooser {
public:
    using Chooser::Chooser;

    // Only these, by their places among his ships; the answer counts them.
    void offer(std::vector<int32_t> ships) { offered = std::move(ships); }
    void offerAll();
    void setTaken(std::vector<int32_t> ships) { taken = std::move(ships); }
    const std::vector<int32_t>& getOffered() const { return offered; }

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(offered.size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

private:
    const char* whenEmpty() const override { return "STRING_2034"; }

    std::vector<int32_t> offered, taken;
};
