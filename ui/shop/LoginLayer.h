#pragma once

#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The awards for coming back, five days in a row. Today's can be taken; the box of each day tells what is in it.
class LoginLayer : public Listening<ViewLayer> {
public:
    LoginLayer();

    void show() override;
    void onEnter() override;
    void onExit() override;
    void eventFinishLoadLoginAward() override;

private:
    void order();
    void reloadLogin();
    void placeDay(const engine::Ref<engine::Menu>& menu, int32_t day);
    void onGetClick(Button* button);
    void onShowClick(Button* box);

    // Another state of the row takes the place of all that stands on it.
    engine::Ref<engine::Layer> days;
    Delivery awards;
};
