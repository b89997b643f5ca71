#pragma once

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/ViewLayer.h"

// A dialog with a list from which another screen lets the player choose: the first touch points at a row, the second one
// takes it. Whoever opened it hears the row, and closes the dialog when he accepts it.
class Chooser : public ViewLayer, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    explicit Chooser(const engine::Callback& onChoice);

    void show() override;
    void tableCellTouched(XSTableView* table, XSTableViewCell*) override { table->refresh(); }
    void tableCellTouchedAgain(XSTableView*, XSTableViewCell* cell) override { onChoice(int(cell->objectID())); }

protected:
    // What he reads when there is nothing to choose: where it comes from.
    virtual const char* whenEmpty() const = 0;

private:
    const Sheets pictures{"gui-select", "gui-stren"};
    const engine::Callback onChoice;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Label> hint;
    engine::Ref<RichLabel> nothing;
};
