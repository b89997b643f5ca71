/*
 * Lays out the head and the text of a card from its upper edge down, so that the same offsets
 * serve cards of different heights. The constructor places picture and name, further calls add the
 * rest, and openOver shows the card. Each button carries in its tag the index of its action, and
 * onButton finds the action by it.
 */
#include "ui/items/ThingCard.h"

#include "foundation/Global.h"

namespace {

constexpr int dialogZ = 60;
constexpr float left = 256, width = 448, besideIcon = 382;
// From the card's upper edge to the lower edge of its picture, and to the end of the text.
constexpr float head = 118, textEnd = 306;

} // namespace

// The screen's middle is at 320, so a height of 420 puts top at 530.
ThingCard::ThingCard(float height, std::string_view icon, const std::string& name)
    : Popup(height), top(320 + height / 2) {
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    const auto slot = placePicture(this, "icon-bar.png", {316, top - 67});
    slot->setScale(0.85f);
    placePicture(slot.get(), icon, {55, 55});
    placeText(this, name, {besideIcon, top - 44}, fonts::normal, inks::dark, Align::Left, 296);
}

engine::Ref<engine::Label> ThingCard::addLine(int number, const std::string& text, float room) {
    return placeText(this, text, {besideIcon, top - 50 - 27 * float(number)}, fonts::small, inks::dark, Align::Left,
                     room);
}

void ThingCard::explain(const std::string& text, int32_t font) {
    // With top at 530 the frame reaches from 224 up to 412, 188 high.
    placeFrame(this, {left, top - textEnd, width, textEnd - head}, true);
    placeRichText(this, text, {left + 20, top - head - 14}, width - 40, font, inks::umber);
}

void ThingCard::addPrice(std::string_view coin, int64_t price, engine::Point place) {
    placePicture(this, coin, place);
    placeText(this, FormatNumber(price), place + engine::Point{32, 2}, fonts::normal, inks::leather, Align::Left,
              150);
}

engine::Ref<Button> ThingCard::addButton(const std::string& caption, engine::Point place,
                                         const engine::Callback& onPress) {
    const auto button = placeButton(menu, "common-button-bg-2.png", place, {this, &ThingCard::onButton}, caption);
    // Taken before the push: the first button gets 0, which is where its action lands.
    button->setTag(int64_t(actions.size()));
    actions.push_back(onPress);
    return button;
}

void ThingCard::onButton(Button* button) {
    hide();
    actions[size_t(button->tag())]();
}

void ThingCard::openOver(engine::Node* over) {
    screen = over;
    over->addChild(this, dialogZ);
    show();
}
