#pragma once

#include <array>
#include <optional>
#include <string>

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"

class ItemSlot;
class PrizeShowLayer;
struct _GameTask;

// The task book: what he has taken on at the left, at the right what the chosen one wants and what it pays. Finished ones
// pulse until he takes their reward.
class TaskLayer : public ViewLayer, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    // The callback closes it.
    explicit TaskLayer(const engine::Callback& onClose);

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell* cell) override;

private:
    void placePage();
    void showTask(int32_t row);
    void showActions(const _GameTask& task);
    void showAwards(const _GameTask& task);
    // The list has changed; he stays near where he was.
    void showRest();
    // Where the task stands that the page shows. A script may have changed the log meanwhile; none when it has gone.
    std::optional<int32_t> rowOfShown() const;

    void onGiveUpClick();
    void onSureGiveUpClick();
    void onGetAwardClick();
    void onGoClick();
    void onAwardClick(Button* thing);

    const Sheets pictures{"gui-task"};
    engine::Ref<XSTableView> list;
    engine::Ref<RichLabel> goal, description;
    engine::Ref<engine::Label> goalCaption, awardCaption, goWhen;
    engine::Ref<Button> giveUp, take, go;

    struct Thing {
        engine::Ref<ItemSlot> slot;
        engine::Ref<Button> button;
    };
    std::array<Thing, 3> things;
    std::array<engine::Ref<RichLabel>, 3> sums;
    engine::Ref<PrizeShowLayer> prize;

    int32_t chosen = 0;
    std::string shownTask;
};
