#pragma once

#include <cstdint>

#include "platform/engine/Label.h"
#include "ui/toolkit/RichLabel.h"
#include "ui/toolkit/ViewLayer.h"

// The help: a small book of pages, each with a title and a text. The player turns them with the arrows, or by a tap on
// either half of the text; after the last page comes the first.
class HelpView : public ViewLayer {
public:
    static constexpr int32_t pageCount = 27;

    HelpView();
    void touchEnded(engine::Touch& touch) override;

private:
    void prePage() { turnTo(page - 1); }
    void nextPage() { turnTo(page + 1); }
    void turnTo(int32_t number);

    engine::Ref<engine::Label> title, pageNumber;
    engine::Ref<RichLabel> text;
    int32_t page = 1;
};
