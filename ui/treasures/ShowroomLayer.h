#pragma once

#include <array>

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/ViewLayer.h"

// The treasure cabinet: the captain's own treasures, what he gets for them, what others swap, and what the server keeps
// for him. Each of these is a tab, built when it is first opened.
class ShowroomLayer : public ViewLayer {
public:
    // Whoever opens it takes it away again.
    explicit ShowroomLayer(const engine::Callback& onClose);

    // For the launch screen.
    void addShareUI();

private:
    struct TabRow;
    static const std::array<TabRow, 4> rows;

    void onTab(int number);

    const Sheets pictures{"gui-showroom"};
    engine::Ref<Tabs> tabs;
    std::array<engine::Ref<ViewLayer>, 4> screens;
    engine::Ref<ViewLayer> open;
};
