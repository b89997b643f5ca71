#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/toolkit/ViewLayer.h"

class Button;

namespace engine {
class Callback;
class Menu;
}

// What lies under a finger on the chart, by name: ports, or mine islands. Who touches beside it closes it.
class CityListLayer : public ViewLayer {
public:
    struct Entry {
        int64_t tag = 0;
        std::string name;
        // Something is in fashion there.
        bool isHot = false;
        // Who holds the island, as a small sign; ports have none.
        std::string badge;
    };
    // The callback gets the entry's button, which has its tag.
    explicit CityListLayer(const engine::Callback& onChoice);

    // Beside the finger, in layout points.
    void updateList(const std::vector<Entry>& entries, engine::Point finger);
    // This one is chosen, and no other.
    void highlight(int64_t tag);

    void touchEnded(engine::Touch&) override { hide(); }

private:
    void place(const Entry& entry, engine::Point middle);

    const engine::Callback onChoice;
    engine::Ref<engine::Menu> menu;
};
