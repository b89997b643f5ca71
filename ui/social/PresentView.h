#pragma once

#include "platform/engine/Value.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"
#include "ui/toolkit/Waiting.h"

// The player chooses what he gives to a friend, or what he would like to get from him.
class PresentView : public Popup {
public:
    PresentView(const std::string& friendID, bool asks);
    void show() override;

    void eventGetPresentList(const engine::Value& reply) override;
    void eventGivePresent(const engine::Value& reply) override;
    void eventRequirePresent(const engine::Value& reply) override;

private:
    void placeGoods(const engine::Value& presents);
    void onGoodsClick(Button* goods);
    void onOKClick();
    // He hears how it went, and the dialog closes.
    void tell(const std::string& text);

    const std::string friendID;
    const bool asks;
    // The server's number of the present; 0 for none.
    int32_t choice = 0;
    // His own order is under way.
    bool sends = false;
    Waiting server{Waiting::Wheel};
    engine::Ref<engine::Menu> goods;
    engine::Ref<engine::Sprite> tick;
    engine::Ref<Button> ok;
};
