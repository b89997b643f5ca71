#pragma once

#include <functional>
#include <vector>

#include "ui/toolkit/ViewLayer.h"

// The screens behind a window's tabs, of which one is shown. Each is built when the player first wants to see it, and
// lives as long as the window:
//
//     pages{this, {[] { return engine::make<Plans>(); }, [this] { return engine::make<Lessons>(this); }}}
//     ...
//     void Store::onTab(int number) { pages.show(size_t(number)); }
class TabPages {
public:
    using Build = std::function<engine::Ref<ViewLayer>()>;
    TabPages(ViewLayer* window, std::vector<Build> builds, int z = 10);

    void show(size_t number);
    void hide();
    // None until it is shown for the first time.
    ViewLayer* page(size_t number) const { return pages[number].get(); }

private:
    ViewLayer* const window;
    const std::vector<Build> builds;
    const int z;
    std::vector<engine::Ref<ViewLayer>> pages;
};
