#pragma once

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

class ContinueSailBar;

// The cities to which the ship last sailed by itself. A touch beside them closes the list.
class SailCityListLayer : public ViewLayer {
public:
    explicit SailCityListLayer(ContinueSailBar* owner);
    void updateCityList();
    void touchEnded(engine::Touch& touch) override;

private:
    const engine::Weak<ContinueSailBar> owner;
    const engine::Ref<engine::Texture> pictures;
    engine::Ref<engine::Menu> menu;
};

// Offers to sail on by itself to one of those cities, and is out of the way while the ship does so.
class ContinueSailBar : public Listening<engine::Layer> {
public:
    ContinueSailBar();

    void eventOnAutoSail() override;
    void eventOnAutoSailOver() override;
    void onCityItemClicked(Button* city);

private:
    void onContinueSailClicked();
    void slideAway();
    void slideTo(engine::Point place);

    engine::Ref<Button> button;
    engine::Ref<SailCityListLayer> cities;
    bool isAway = false;
};
