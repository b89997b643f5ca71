/*
 * Joins a text field and a button into one line, and leaves the sending to the function given at
 * construction. setField() and setButton() must come before the other calls, which use field and
 * button without a test.
 */
#include "ui/social/WritingLine.h"

#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

engine::Ref<BWTextField> placeField(engine::Node* parent, const engine::Rect& box, const std::string& placeHolder,
                                    int length) {
    // The field takes its size in node units, so that of box is divided; its place stays in layout
    // points for placeNode().
    const auto field = BWTextField::textFieldWithPlaceHolder(
        engine::Size{box.width, box.height} / engine::pixelsPerUnit, placeHolder, BWDefaultBoldFontName(),
        BWDefaultFontSize(sizes::normal));
    field->setAnchor(Align::LowerLeft);
    field->setColor(BWForegroundColor(inks::dark));
    field->maxLength = length;
    return placeNode(parent, field, {box.x, box.y});
}

void WritingLine::setField(const engine::Rect& box, const std::string& placeHolder, int length) {
    field = placeField(this, box, placeHolder, length);
}

void WritingLine::setButton(const engine::Ref<engine::Menu>& menu, std::string_view picture, engine::Point place,
                            const std::string& caption) {
    button = placeButton(menu, picture, place, {this, &WritingLine::onSend}, caption);
}

void WritingLine::setSendable(bool on) { button->setEnabled(on); }
void WritingLine::clear() { field->setInput(""); }

void WritingLine::onSend() {
    field->closeIME();
    // A copy, because input() refers to the field's own text, which may change while send runs.
    const std::string text = field->input();
    if (send(text)) clear();
}
