#pragma once

#include <cstdint>

#include "ui/toolkit/Place.h"

struct _AchieveAwards;

// What a place on the honours' board brings: awards each week, and for the first three a title and stronger ships.
class AchieveViewLayer : public ViewLayer {
public:
    // On the current layer.
    static void Show(int32_t place);
    AchieveViewLayer();

    void show() override;
    void onHidden() override;

private:
    void updateLayer(int32_t place);
    // At that height, in layout points.
    void placeAwards(const _AchieveAwards& awards, float y);
    void placeBonus(int32_t place, const _AchieveAwards& awards);
    void onCloseClicked() { hide(); }

    // Its panel, and on it what belongs to the place.
    engine::Ref<engine::Layer> panel, content;
};
