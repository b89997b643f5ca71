#pragma once

#include "model/PartBase.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

class PartUpgrade;

// The parts that the player owns, by their types. He touches one twice to improve or sell it, or to fit it where somebody
// asks for one.
class PartsManage : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    PartsManage();

    // Who wants one gets its place among those of the shown type.
    void setSelectCallback(const engine::Callback& callback) { selected = callback; }
    _PartType getPartType() const { return type; }

    void show() override;
    void updateFromPart() override;
    engine::Size cellSizeForTable(XSTableView*) override { return {312, 124}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouchedAgain(XSTableView*, XSTableViewCell* cell) override;

private:
    void onComponentClick(int tab);
    void showWhetherEmpty();

    engine::Callback selected;
    _PartType type = 0;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Label> hint;
    engine::Ref<RichLabel> nothing;
    engine::Ref<Tabs> tabs;
    engine::Ref<PartUpgrade> improving;
};
