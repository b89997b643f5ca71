#pragma once

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The plank along the lower edge at sea: where the ship is, what food and how many sailors are left, and what the
// captain can do there: explore, look at the chart, or see to his own mine island.
class SailingBar : public Listening<engine::Layer> {
public:
    // Whoever shows the chart gets the call of its button; the drawer is out of the way while the captain digs.
    SailingBar(engine::Node* drawer, const engine::Callback& onMap);

    // False when nothing of that name is there to point at.
    bool setHighlight(std::string_view key);
    // The captain has found a place where it is worth digging, and comes back from there.
    void onGoExcavation();
    void onExcavationQuit();

    void updateFromFleet(const _GameFleet& fleet) override;
    void updateFromSailAction() override;
    void envetMineIslandUpdateMyIsland() override;

private:
    struct Thing;
    void placeThings();
    void placeButtons();
    void showTips(Button* thing);
    void onExploreClicked();
    void onExploreReturn();
    void onGoMyIsland();
    void onMapClicked();

    const engine::Weak<engine::Node> drawer;
    const engine::Callback onMap;
    const engine::Ref<engine::Menu> menu;
    engine::Ref<engine::Label> place, food, sailors;
    engine::Ref<Button> explore, myIsland, map;
    engine::Ref<ViewLayer> quest, dig;
};
