#pragma once

#include <map>
#include <string_view>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/ViewLayer.h"

class BuffDetailLayer;

// The helpers that the player can buy: a bar that folds away at the screen's right edge, in port and at sea. While it is
// open his ship waits. There is none while nothing is on offer.
class BuffSkillBar : public Listening<ViewLayer> {
public:
    BuffSkillBar();

    bool setHighlight(std::string_view key);
    // Beside the open board: it folds away.
    void touchEnded(engine::Touch& touch) override;

    void eventQueryBuffRespond() override { recreateCell(); }
    void eventUpdateBuffStatus() override { recreateCell(); }
    void update(float seconds) override;

private:
    const Sheets pictures{"gui-buff-skill"};
    struct Cell {
        engine::Ref<Button> button;
        engine::Ref<engine::Label> rest;
        // What it says, and shall say.
        int32_t shown = 0, goal = 0, step = 0;
    };
    // Others are on offer, or last longer.
    void recreateCell();
    void placeCell(int32_t id, float x);
    void showRest(int32_t id);
    // What he has just bought is counted up.
    void countRest(int32_t id);
    void slide(bool open);
    void onExpandClick();
    void onExpandEnd();
    void onFoldClick();
    void onFoldEnd();
    void onItemClick(engine::Object* item);
    void onBuyClick();
    void onCancelClick();

    engine::Ref<engine::Sprite> board, shade;
    engine::Ref<engine::Menu> menu;
    engine::Ref<Button> unfold, fold;
    std::map<int32_t, Cell> cells;
    engine::Ref<BuffDetailLayer> detail;
};
