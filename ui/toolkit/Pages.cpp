/*
 * Deals things out over new pages, perPage on each, and centres each thing in its column.
 */
#include "ui/toolkit/Pages.h"

std::vector<engine::Ref<engine::Layer>> pagesOf(size_t things, size_t perPage, engine::Size page,
                                                const std::function<engine::Ref<engine::Node>(size_t)>& make) {
    std::vector<engine::Ref<engine::Layer>> pages;
    for (size_t i = 0; i < things; ++i) {
        if (i % perPage == 0) {
            pages.push_back(engine::make<engine::Layer>());
            pages.back()->setContentSize(page / engine::pixelsPerUnit);
        }
        const auto thing = make(i);
        const float column = page.width / float(perPage);
        // Three on a page 600 wide stand at 100, 300 and 500. A last page with fewer keeps these
        // columns, so its things stand at the left.
        thing->setPositionInPixels({column * (float(i % perPage) + 0.5f), page.height / 2});
        pages.back()->addChild(thing);
    }
    return pages;
}
