#include "ui/toolkit/Place.h"

#include "foundation/Global.h"

engine::Ref<engine::Sprite> placePicture(engine::Node* parent, std::string_view name, engine::Point place, int z) {
    const auto picture = engine::make<engine::Sprite>();
    if (!name.empty()) picture->setPicture(name);
    picture->setPositionInPixels(place);
    parent->addChild(picture, z);
    return picture;
}

engine::Ref<engine::BitmapLabel> placeText(engine::Node* parent, const std::string& text, engine::Point place,
                                           int32_t font, int32_t color, int z) {
    const auto label = engine::make<engine::BitmapLabel>(text, BWFontBMPName(font));
    label->setColor(BWForegroundColor(color));
    label->setPositionInPixels(place);
    parent->addChild(label, z);
    return label;
}

engine::Ref<engine::Menu> placeMenu(engine::Node* parent, int touchPriority, int z) {
    const auto menu = engine::make<engine::Menu>();
    menu->setTouchPriority(touchPriority);
    parent->addChild(menu, z);
    return menu;
}

engine::Ref<Button> placeButton(const engine::Ref<engine::Menu>& menu, std::string_view picture,
                                engine::Point place, const engine::Callback& callback, const std::string& caption) {
    const auto button = engine::make<Button>(picture, callback, caption);
    button->setPositionInPixels(place);
    menu->addChild(button);
    return button;
}
