#pragma once

#include <string_view>

#include "platform/engine/Layer.h"

class FunctionBar;
class SailingBar;
class ViewLayer;

// What stands around the sea: the plank above, the drawer, the ship's strip below, and the chart while it is open.
class WorldMainGUI : public engine::Layer {
public:
    WorldMainGUI();

    // False when nothing of that name is there to point at.
    bool setHighlight(std::string_view key);

private:
    void onWorldMapClick();
    void onAreaMapClose();

    const engine::Ref<FunctionBar> functions;
    const engine::Ref<SailingBar> sailing;
    engine::Ref<ViewLayer> chart;
};
