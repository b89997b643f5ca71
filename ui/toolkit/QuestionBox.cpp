/*
 * Lays out a text with an optional icon and two buttons, and carries the answer back to whoever
 * asked. ask() stores the room, the callbacks and the object, then places the content and shows
 * the box. A click runs through answer(), which calls back and then hides; onHidden() drops the
 * icon, callbacks and object, so each question has to bring its own.
 */
#include "ui/toolkit/QuestionBox.h"

#include <cmath>

#include "foundation/Global.h"
#include "ui/toolkit/CurrentLayer.h"
#include "ui/toolkit/Place.h"

using engine::Callback;
using engine::make;
using engine::Ref;

namespace {

constexpr int contentZ = 20, menuZ = 50, panelZ = 50;
// Nobody can read smaller letters.
constexpr float smallestScale = 0.5f;
// Between the icon and the text, in node units.
constexpr float gap = 5;
constexpr const char *agreePicture = "agree-button.png", *otherPicture = "common-button-bg-2.png";

} // namespace

// Members are initialised in the order of their declaration: the panel must come before the menu,
// and the menu before the buttons placed on it.
QuestionBox::QuestionBox(int32_t font, int32_t color)
    : panel(make<engine::Layer>()), menu(placeMenu(panel.get(), engine::Menu::defaultPriority, menuZ)),
      first(placeButton(menu, agreePicture, {}, {this, &QuestionBox::onFirstClicked})),
      second(placeButton(menu, otherPicture, {}, {this, &QuestionBox::onSecondClicked})), font(font),
      label(RichLabel::labelWithSize({}, BWFontBMPName(font))) {
    setVisible(false);
    setBackKeyEnabled(true);
    addChild(panel, panelZ);
    label->setColor(BWForegroundColor(color));
    label->setAnchor({0, 0.5f});
    panel->addChild(label, contentZ);
}

void QuestionBox::ask(const std::string& text, const Room& place, const Callback& first, const Callback& second,
                      const Ref<engine::Object>& object) {
    // The parameters first and second hide the buttons of the same name in here.
    room = place;
    onFirst = first;
    onSecond = second;
    userObject = object;
    label->setText(text);
    placeContent();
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
    if (icon) panel->addChild(icon, contentZ);
    placeContent();
}

void QuestionBox::placeContent() {
    const engine::Rect& area = room.area;
    const engine::Size space = engine::Size{area.width, area.height} / engine::pixelsPerUnit;
    // The icon and text are centred as one. In a space 300 wide, an icon of 40 takes 45 with its
    // gap; a text 155 wide then puts the icon at 50 and the text at 95, with 50 left over on the
    // right.
    const float taken = icon ? icon->contentSize().width * icon->scaleX() + gap : 0;
    fitText({space.width - taken, space.height});
    const engine::Size text = label->contentSize() * label->scaleX();
    engine::Point left = engine::Point{area.x, area.y + area.height} / engine::pixelsPerUnit;
    left += room.centred ? engine::Point{(space.width - taken - text.width) / 2, -space.height / 2}
                         : engine::Point{0, -text.height / 2};
    // Letters are sharp at whole pixels.
    left = {std::floor(left.x), std::floor(left.y)};
    label->setPosition(left + engine::Point{taken, 0});
    if (!icon) return;
    icon->setAnchor({0, 0.5f});
    icon->setPosition(left);
}

void QuestionBox::fitText(engine::Size space) {
    // The box is used again, so the scale and font of the last text have to go first.
    label->setScale(1);
    label->setBox(space);
    label->setFont(BWFontBMPName(font));
    if (label->contentSize().height > space.height) label->setFont(BWFontBMPName(fonts::small));
    // Tries 0.9, 0.81 and so on down to about 0.53; a text that is still too high then stays so.
    // The box grows as the letters shrink, so that lines still use the full width.
    for (float scale = 0.9f; label->contentSize().height * label->scaleY() > space.height && scale > smallestScale;
         scale *= 0.9f) {
        label->setScale(scale);
        label->setBox(space / scale);
    }
}

void QuestionBox::answer(const Callback& callback) {
    if (isShowing() || isHiding()) return;
    // Only onHidden() raises the count. If it has changed, the callback has already hidden this
    // box, and a question asked since then must stay open.
    const uint32_t asked = question;
    tell(callback);
    if (question == asked) hide();
}

void QuestionBox::onBackKey() {
    // The second button's callback decides if that button is visible, otherwise the first one's.
    // Where it is set, the key does nothing.
    if (!(second->isVisible() ? onSecond : onFirst)) hide();
}

void QuestionBox::onHidden() {
    ++question;
    if (icon) icon->removeFromParent();
    icon = nullptr;
    onFirst = onSecond = nullptr;
    userObject = nullptr;
}

std::vector<Ref<QuestionBox>> openQuestions() {
    std::vector<Ref<QuestionBox>> open;
    for (const auto& child : currentLayer()->children())
        if (const auto box = dynamic_cast<QuestionBox*>(child.get()); box && box->isVisible() && !box->isHiding())
            open.emplace_back(box);
    return open;
}

void closeQuestions() {
    // The list holds references of its own, so the loop doesn't depend on the layer's children
    // while boxes hide.
    for (const auto& box : openQuestions()) box->hide();
}
