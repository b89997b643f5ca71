/*
 * Switches pages by hiding those already built, then building the wanted one if needed and showing
 * it.
 */
#include "ui/toolkit/TabPages.h"

#include <utility>

// The slots are counted from the member builds, which is declared before pages; the parameter has
// been moved from by then.
TabPages::TabPages(ViewLayer* window, std::vector<Build> all, int z)
    : window(window), builds(std::move(all)), z(z), pages(builds.size()) {}

void TabPages::show(size_t number) {
    hide();
    auto& page = pages[number];
    if (!page) window->addChild(page = builds[number](), z);
    page->show();
    // What nothing on it takes belongs to the window.
    page->setTouchEnabled(false);
}

void TabPages::hide() {
    for (const auto& page : pages)
        if (page) page->hideWithStyle(_HideStyleNone);
}
