#pragma once

#include <string>
#include <string_view>

#include "foundation/Lettering.h"
#include "platform/engine/Label.h"
#include "platform/engine/Menu.h"
#include "platform/engine/Sprite.h"

// A button as all screens have them. Beside its picture X.png lie X-pressed.png, X-selected.png and
// X-disabled.png; it shows the one for its state, and its caption goes along. Buttons stand in a menu, which has
// the touch priority:
//
//     const auto menu = placeMenu(this, -158);
//     placeButton(menu, "close.png", {880, 590}, {this, &Market::onClose});
//     buy = placeButton(menu, "common-button-bg-1.png", {480, 90}, {this, &Market::onBuy}, "Buy");
//     buy->setEnabled(canPay);
class Button : public engine::MenuItem {
public:
    Button(std::string_view picture, const engine::Callback& callback, const std::string& caption = "");

    // A long caption becomes smaller. Fonts as in foundation/Lettering.h.
    void setCaption(const std::string& text, int32_t font = fonts::raisedNormal);
    // Another picture, with its looks. Without one it is an invisible field until setContentSize().
    void setPicture(std::string_view picture);
    // The one that is chosen among several, as the open tab: it looks selected and takes no touch.
    void setChosen(bool on);
    bool isChosen() const { return chosen; }
    // What a guide highlights with BWSetSpriteHighlight().
    engine::Sprite* sprite() const { return face.get(); }

    void setEnabled(bool on) override;
    void select() override;
    void unselect() override;

private:
    void showState();

    std::string name;
    engine::Ref<engine::Sprite> face;
    engine::Ref<engine::BitmapLabel> caption;
    bool chosen = false, usable = true;
};
