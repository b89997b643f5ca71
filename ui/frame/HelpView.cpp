/*
 * Shows one numbered help page at a time; arrows and taps both end in turnTo, which sets the
 * title, the text and the page number together.
 */
#include "ui/frame/HelpView.h"

#include "foundation/Global.h"
#include "platform/engine/Touch.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr engine::Rect textField{262, 224, 436, 232};

} // namespace

HelpView::HelpView() {
    setTouchPriority(dialogPriority);
    setVisible(false);
    addChild(DialogBackground::dialogWithHeight(400));
    title = placeText(this, "", {480, 478}, fonts::normal, inks::dark, Align::Center, 400);
    text = placeRichText(this, "", {480, 448}, 416, fonts::small, inks::umber, {0.5f, 1});
    pageNumber = placeWords(this, "", {480, 182}, 90, sizes::normal, inks::grey, Align::Center);
    const auto menu = placeMenu(this);
    placeButton(menu, "arrow-left.png", {390, 182}, {this, &HelpView::prePage});
    placeButton(menu, "arrow-right.png", {570, 182}, {this, &HelpView::nextPage});
    placeButton(menu, "close.png", {706, 494}, {this, &HelpView::hide});
    // Comes last, because it writes into the labels placed above.
    turnTo(1);
}

void HelpView::turnTo(int32_t number) {
    // Wraps at both ends: 0 becomes 27 and 28 becomes 1.
    page = (number + pageCount - 1) % pageCount + 1;
    title->setText(BWLocalizedString(StringWithFormat("HELP_TITLE_%d", page)));
    text->setText(BWLocalizedString(StringWithFormat("HELP_DESC_%d", page)));
    pageNumber->setText(StringWithFormat("%d/%d", page, pageCount));
}

void HelpView::touchEnded(engine::Touch& touch) {
    // The touch comes in units but textField is in pixels, hence the factor. The halves meet at x
    // = 480.
    const engine::Point finger = toNodeSpace(touch.location()) * engine::pixelsPerUnit;
    if (!textField.contains(finger)) return;
    if (finger.x < textField.x + textField.width / 2) prePage();
    else nextPage();
}
