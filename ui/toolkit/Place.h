#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"
#include "ui/toolkit/Button.h"

// Puts pictures, texts and buttons on a screen. Points are layout points, 960 x 640 of them, from the parent's
// lower-left corner; things stand with their middle there, until their anchor is changed:
//
//     placePicture(this, "coin-icon.png", {320, 480});
//     price = placeText(this, FormatNumber(84), {350, 480});
//     price->setAnchor({0, 0.5f});

// Without a name it is empty until setPicture().
engine::Ref<engine::Sprite> placePicture(engine::Node* parent, std::string_view name, engine::Point place,
                                         int z = 0);

// Fonts as in BWFontBMPName(), colours as in BWForegroundColor().
engine::Ref<engine::BitmapLabel> placeText(engine::Node* parent, const std::string& text, engine::Point place,
                                           int32_t font = 1, int32_t color = 1, int z = 0);

// The menu that carries a screen's buttons. Its touch priority lies below the screen's.
engine::Ref<engine::Menu> placeMenu(engine::Node* parent, int touchPriority, int z = 0);
engine::Ref<Button> placeButton(const engine::Ref<engine::Menu>& menu, std::string_view picture,
                                engine::Point place, const engine::Callback& callback,
                                const std::string& caption = "");
