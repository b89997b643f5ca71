#include "ui/toolkit/QuestionBox.h"

#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

using engine::Callback;
using engine::make;
using engine::Ref;

namespace {

constexpr int contentZ = 20, menuZ = 50, panelZ = 50;
// Between the icon and the text, in node units.
constexpr float gap = 5;
constexpr const char* buttonPicture = "common-button-bg-2.png";

} // namespace

QuestionBox::QuestionBox(int32_t font, int32_t color)
    : panel(make<engine::Layer>()), menu(placeMenu(panel.get(), engine::Menu::defaultPriority, menuZ)),
      first(placeButton(menu, buttonPicture, {}, {this, &QuestionBox::onFirstClicked})),
      second(placeButton(menu, buttonPicture, {}, {this, &QuestionBox::onSecondClicked})),
      label(RichLabel::labelWithSize({}, BWFontBMPName(font))) {
    setVisible(false);
    addChild(panel, panelZ);
    label->setColor(BWForegroundColor(color));
    label->setAnchor({0, 1});
    panel->addChild(label, contentZ);
}

void QuestionBox::ask(const std::string& text, const Room& place, const Callback& first, const Callback& second,
                      const Ref<engine::Object>& object) {
    room = place;
    onFirst = first;
    onSecond = second;
    userObject = object;
    label->setText(text);
    setIcon(nullptr);
    show();
}

void QuestionBox::setButtons(const std::string& caption1, const std::string& caption2) {
    for (const auto& [button, caption] : {std::pair(first, caption1), std::pair(second, caption2)}) {
        button->setVisible(!caption.empty());
        button->setCaption(caption);
    }
}

void QuestionBox::setIcon(const Ref<engine::Sprite>& picture) {
    if (icon) icon->removeFromParent();
    icon = picture;
    float taken = 0;
    if (icon) {
        taken = icon->contentSize().width * icon->scaleX() + gap;
        icon->setAnchor({0, 0});
        icon->setPositionInPixels(room.icon);
        panel->addChild(icon, contentZ);
    }
    label->setBox({room.size.width - taken, room.size.height});
    label->setPosition(room.text / engine::pixelsPerUnit + engine::Point{taken, 0});
}

void QuestionBox::answer(const Callback& callback) {
    if (isShowing() || isHiding()) return;
    const uint32_t asked = question;
    tell(callback);
    if (question == asked) hide();
}

void QuestionBox::onHidden() {
    ++question;
    setIcon(nullptr);
    onFirst = onSecond = nullptr;
    userObject = nullptr;
}
