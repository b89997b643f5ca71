#pragma once

#include <array>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Waiting.h"

class DropList;

// His achievements in five categories, with the awards that wait for him, and the title that others read beneath his
// name. A category pulses while an award waits in it.
class AchieveView : public Listening<ViewLayer>, public XSTableViewDataSource {
public:
    // The callback closes it.
    explicit AchieveView(const engine::Callback& onClose);

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

    void onDownloadAchieveFinish() override;
    void eventUpdateAchieveScore() override;

private:
    static constexpr int32_t categories = 5;

    void placeCategories(const engine::Ref<engine::Menu>& menu);
    void updateSubButtonHighlight();
    void onSubItemClicked(Button* category);
    void onSilence();

    void onGainClicked(engine::MenuItem* button);

    void showTitle();
    void onMyTitleClicked();
    void onTitleItemSelect(int32_t row);

    const Sheets pictures{"gui-achieve"};
    // Counted from 1.
    int32_t category = 1;
    std::array<engine::Ref<Button>, categories> buttons;
    engine::Ref<engine::Sprite> marker;
    engine::Ref<XSTableView> list;
    engine::Ref<engine::Label> finished, score;
    engine::Ref<RichLabel> silence;
    engine::Ref<engine::Node> title;
    engine::Ref<DropList> titles;
    Waiting answer{Waiting::Wheel | Waiting::Shade | Waiting::Veil, this};
};
