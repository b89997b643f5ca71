#pragma once

#include "ui/toolkit/Place.h"
#include "ui/toolkit/TabPages.h"

// The yard's store: ships, blueprints and parts. A tab is built when it is first shown.
class ShipStoreLayer : public ViewLayer {
public:
    ShipStoreLayer();

    // Before show(): 0 ships, 1 blueprints, 2 parts.
    void chooseTab(int tab) { current = tab; }
    void show() override;
    bool setHighlight(std::string_view key);

private:
    void onPageClick(int tab);
    void onCloseClick();

    TabPages pages;
    engine::Ref<Tabs> tabs;
    engine::Ref<Button> close;
    int current = 0;
};
