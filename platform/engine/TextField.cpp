/*
 * Keeps what is typed apart from the placeholder and lets the label show the one that applies.
 * Each change stores its value first and then goes through show(), which picks text and colour by
 * whether anything is written. Insertions and deletions rebuild the whole input and hand it to
 * setInput().
 */
#include <algorithm>

#include "platform/engine/TextInput.h"

namespace engine {

TextField::TextField(const std::string& placeholder, std::string_view fontName, float size)
    : TextField(placeholder, fontName, size, {}, Align::Left) {}

TextField::TextField(const std::string& placeholder, std::string_view fontName, float size, Size box, Align align)
    : SystemLabel("", fontName, size, box, align), placeholder(placeholder) {
    show();
}

void TextField::setInput(const std::string& text) {
    written = text;
    show();
}

void TextField::setPlaceholder(const std::string& text) {
    placeholder = text;
    show();
}

void TextField::setPlaceholderColor(Color color) {
    placeholderColor = color;
    show();
}

void TextField::setColor(Color color) {
    inputColor = color;
    show();
}

void TextField::show() {
    SystemLabel::setColor(written.empty() ? placeholderColor : inputColor);
    const std::string& shown = written.empty() ? placeholder : written;
    if (text() != shown) setText(shown);
}

void TextField::textInserted(const std::string& text) { setInput(written + text); }

// The count is clamped at both ends: a negative one deletes nothing, and 5 bytes off a text of 3
// leave it empty.
void TextField::textDeleted(int bytes) {
    setInput(written.substr(0, written.size() - std::min(written.size(), size_t(std::max(bytes, 0)))));
}

void TextField::onExit() {
    closeKeyboard();
    SystemLabel::onExit();
}

} // namespace engine
