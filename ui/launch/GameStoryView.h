#pragma once

#include <array>

#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"
#include "ui/toolkit/ViewLayer.h"

// The story before a new game: three pictures with a text below. Each tap turns a page, and the last one begins the
// game.
class GameStoryView : public ViewLayer {
public:
    GameStoryView();

    void touchEnded(engine::Touch&) override { fadeOutCurPage(); }
    // It fades, then comes the next. A page that still fades is turned at once.
    void fadeOutCurPage();

private:
    static constexpr size_t pageCount = 3;
    void showPage(size_t number);
    void showNextPage();

    std::array<engine::Ref<engine::Sprite>, pageCount> pictures;
    engine::Ref<engine::Label> text;
    size_t page = 0;
    bool isLeaving = false;
};
