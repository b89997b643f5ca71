#pragma once

#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// What the harbour has announced for today: at the left the activities, beside them the chosen one in words, or the
// things that are exchanged, or the sail funds.
class TodayActivityLayer : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    TodayActivityLayer();

    void onEnter() override;
    void onExit() override;
    void eventFinishLoadActivityExc() override;

    engine::Size cellSizeForTable(XSTableView* table) override;
    uint32_t numberOfCellsInTableView(XSTableView* table) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell* row) override;

private:
    void updateTodayActivityDetail();
    void showWords();
    void tryshowActivityExc();
    void initActExcTable();
    void open(const engine::Ref<ViewLayer>& screen);

    engine::Ref<XSTableView> list;
    // Of the chosen activity.
    engine::Ref<ViewLayer> detail;
    // None is marked until he touches one.
    int32_t chosen = 0;
    bool isMarked = false;
    Delivery exchange;
};
