/*
 * Keeps the player's text as UTF-8 in written and shows it with a label and a cursor. Each change
 * of text, placeholder or colour ends in adjustField(), which alone decides what the label shows
 * and where it stands. Taps open and close the keyboard, whose events switch the cursor and change
 * the text.
 */
#include "ui/toolkit/BWTextField.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/Action.h"
#include "platform/engine/Touch.h"
#include "platform/engine/Utf8.h"

using engine::Point;
using engine::Ref;

namespace {

constexpr engine::Color placeHolderColor{127, 127, 127};
// A finger that moves farther is no tap.
constexpr float tapReach = 20;

} // namespace

Ref<BWTextField> BWTextField::textFieldWithPlaceHolder(engine::Size size, const std::string& placeHolder,
                                                       const std::string& fontName, float fontSize) {
    return engine::make<BWTextField>(size, placeHolder, fontName, fontSize);
}

BWTextField::BWTextField(engine::Size size, const std::string& placeHolder, const std::string& fontName,
                         float fontSize)
    : placeHolder(placeHolder), line(engine::make<engine::SystemLabel>("", fontName, fontSize)),
      cursor(engine::make<engine::ColorLayer>(engine::white, 255, engine::Size{2, fontSize})) {
    setAnchor({0.5f, 0.5f});
    setContentSize(size);
    setClipBox(size.box());
    setTouchEnabled(true);
    // touchBegan() takes every touch, also those beside the field, so that a tap there can close
    // the keyboard. Without swallowing, what lies below can still get them.
    setTouchSwallows(false);
    line->setAnchor({0, 0.5f});
    addChild(line);
    cursor->setVisible(false);
    addChild(cursor);
    using namespace engine::actions;
    cursor->run(forever(sequence({fadeOut(0.25f), fadeIn(0.25f)})));
    adjustField();
}

void BWTextField::setInput(const std::string& text) {
    written.clear();
    // Going through textInserted() holds this text to maxLength too; an empty one still redraws,
    // and the placeholder comes back.
    textInserted(text);
}

void BWTextField::setPlaceHolder(const std::string& text) {
    placeHolder = text;
    adjustField();
}

void BWTextField::setColor(engine::Color color) {
    Node::setColor(color);
    cursor->setColor(color);
    adjustField();
}

void BWTextField::textInserted(const std::string& text) {
    // Counts characters and not bytes, by leaving out the bytes inside a character: "né" has 3
    // bytes but counts as 2. Text beyond maxLength is dropped.
    auto length = std::ranges::count(written, false, engine::isInsideCharacter);
    for (std::string_view rest = text; !rest.empty() && length < maxLength; ++length)
        engine::appendCharacter(written, engine::takeCharacter(rest));
    adjustField();
}

void BWTextField::textDeleted(int bytes) {
    // A negative count removes nothing, and one beyond the length removes all.
    written.erase(written.size() - std::min(written.size(), size_t(std::max(bytes, 0))));
    adjustField();
}

// The end of the text and the cursor stay in sight.
void BWTextField::adjustField() {
    const std::string& shown = written.empty() ? placeHolder : written;
    if (line->text() != shown) line->setText(shown);
    line->setColor(written.empty() ? placeHolderColor : color());
    const float end = written.empty() ? 0 : line->contentSize().width, room = contentSize().width;
    // With room 100 and a cursor of 2, a text of 40 starts at 0; one of 150 starts at -52, which
    // puts the cursor at 98, just inside.
    const float start = std::min(0.0f, room - cursor->contentSize().width - end), middle = contentSize().height / 2;
    line->setPosition({start, middle});
    cursor->setPosition({start + end, middle - cursor->contentSize().height / 2});
}

void BWTextField::touchEnded(engine::Touch& touch) {
    const Point way = touch.location() - touch.startLocation();
    // A drag leaves the keyboard as it is. Fractions are cut off first, so 20.9 still counts as a
    // tap.
    if (std::trunc(std::abs(way.x)) > tapReach || std::trunc(std::abs(way.y)) > tapReach) return;
    const Point finger = toNodeSpace(touch.location());
    if (contentSize().box().contains(finger)) openIME();
    else closeIME();
}

void BWTextField::keyboardOpened() { cursor->setVisible(true); }
void BWTextField::keyboardClosed() { cursor->setVisible(false); }

void BWTextField::onExit() {
    // Closed first, so that the keyboard does not stay open for a field that has left the screen.
    closeIME();
    Node::onExit();
}
