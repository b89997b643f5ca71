#pragma once

#include "ui/honours/Board.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Waiting.h"

// Who did most when the seas were last defended. The harbour is asked each time it opens.
class HeroLeaderboardLayer : public Listening<ViewLayer>, public XSTableViewDataSource {
public:
    // The callback closes it.
    explicit HeroLeaderboardLayer(const engine::Callback& onClose);

    void onEnter() override;
    void onDowonloadHeroFinish() override;

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

private:
    void updateContent();

    engine::Ref<engine::Label> time;
    // What the harbour has answered.
    engine::Ref<engine::Layer> content;
    engine::Ref<XSTableView> list;
    Waiting answer{Waiting::Wheel};
};
