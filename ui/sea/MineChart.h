#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "ui/sea/CityListLayer.h"
#include "ui/toolkit/Place.h"

// The mine waters on the chart: four pages of 25 islands each, with arrows between them.
class MineChart : public engine::Node {
public:
    // The menu carries its arrows.
    explicit MineChart(const engine::Ref<engine::Menu>& menu);

    // The page on which the player's ship is.
    void showShip();
    // Who holds the islands that lie near a finger, in layout points.
    std::vector<CityListLayer::Entry> islandsAt(engine::Point finger) const;
    // The first choice marks it; the same one again means it.
    bool choose(int32_t island);

private:
    enum Page { LowerLeft = 1, LowerRight, UpperLeft, UpperRight };
    static Page getUserPage();
    engine::Point getShowPoint(engine::Point onMap) const;
    void turn(Button* arrow);
    void updateMineIcon();

    const engine::Ref<engine::Label> label;
    const engine::Ref<engine::Sprite> ship, marker;
    std::array<engine::Ref<Button>, 4> arrows;
    Page page = LowerLeft;
    int32_t chosen = -1;
    std::vector<engine::Ref<engine::Sprite>> icons;
};
