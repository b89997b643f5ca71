#pragma once

#include <array>

#include "ui/honours/Board.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Waiting.h"

struct BoardKind;

// Who stands where among all captains: by honours, riches, fleets, challenges, officers and treasures. Above the list is
// the player himself, below it how his place has changed.
class LeaderBoardView : public Listening<ViewLayer>, public XSTableViewDataSource {
public:
    // The callback closes it.
    explicit LeaderBoardView(const engine::Callback& onClose);

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

    void onEnter() override;
    void eventRankDataArrived() override;

private:
    void open(int32_t number);
    void showContent();
    void showChange();
    void onSilence();
    void onViewClick(engine::MenuItem* place);

    const Sheets pictures{"gui-ranke"};
    const BoardKind* kind = nullptr;
    engine::Ref<Tabs> tabs;
    std::array<engine::Ref<engine::Label>, 6> captions;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Node> headers;
    engine::Ref<BoardLine> own;
    engine::Ref<Button> award;
    engine::Ref<RichLabel> change, silence;
    Waiting answer{Waiting::Wheel | Waiting::Shade | Waiting::Veil, this};
};
