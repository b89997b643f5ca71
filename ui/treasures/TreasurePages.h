#pragma once

#include <vector>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// A tab of the showroom that has pages. Above them stands how many treasures the captain has, below them which page is
// open. Whatever he does, he stays on his page while there is one.
class TreasurePages : public Listening<ViewLayer> {
public:
    // Where the pages stand on the screen.
    explicit TreasurePages(const engine::Rect& window);

    void show() override;

protected:
    virtual std::vector<engine::Ref<engine::Layer>> makePages() = 0;
    void refresh();

private:
    void changePageShow(int page);

    const engine::Rect window;
    const engine::Ref<engine::Label> total, number;
    engine::Ref<PagedScrollLayer> pager;
    int32_t currentPage = 1;
};
