/*
 * Draws a list row from a strip, an optional sign and two copies of the title, one for the full
 * width and one that leaves room for the sign. show() fills both copies and setSign() decides
 * which is seen, so the two can be called in either order.
 */
#include "ui/toolkit/TitleCell.h"

#include "foundation/Global.h"

namespace {

constexpr engine::Rect listBox{44, 84, TitleCell::rowSize.width, 440};
constexpr engine::Point middle{TitleCell::rowSize.width / 2, TitleCell::rowSize.height / 2};
constexpr engine::Point linePlace{273, 300};
constexpr float titleRoom = 196, signX = 30, signWidth = 44;

// A long one takes two lines.
engine::Ref<engine::SystemLabel> placeTitle(engine::Node* parent, float room) {
    // The room is given in pixels, the label wants units.
    const engine::Size box{room / engine::pixelsPerUnit, 0};
    const auto label = engine::make<engine::SystemLabel>(
        "", BWDefaultBoldFontName(), BWDefaultFontSize(sizes::tiny), box, engine::SystemLabel::Align::Center);
    // Both boxes end at the same right edge: 196 wide is centred at 112 and spans 14 to 210; 152
    // wide is centred at 134 and spans 58 to 210.
    return placeNode(parent, label, {middle.x + (titleRoom - room) / 2, middle.y + 1});
}

} // namespace

TitleCell::TitleCell()
    : strip(placePicture(this, "title-strip.png", middle)), sign(placePicture(this, "", {signX, middle.y})),
      title(placeTitle(this, titleRoom)), titleBesideSign(placeTitle(this, titleRoom - signWidth)) {
    setSign("");
}

void TitleCell::show(const std::string& text, bool isChosen, bool isNew) {
    strip->setPicture(isChosen ? "title-strip-selected.png" : "title-strip.png");
    // Choosing a new row stops its pulsing.
    BWSetSpriteHighlight(strip.get(), isNew && !isChosen);
    for (const auto& label : {title, titleBesideSign}) {
        label->setText(text);
        label->setColor(BWForegroundColor(isChosen ? inks::cream : inks::dark));
    }
}

void TitleCell::setSign(std::string_view picture) {
    const bool has = !picture.empty();
    sign->setVisible(has);
    // An empty name only hides the sprite, which keeps its last picture.
    if (has) sign->setPicture(picture);
    title->setVisible(!has);
    titleBesideSign->setVisible(has);
}

engine::Ref<XSTableView> placeTitles(ViewLayer* screen, XSTableViewDataSource* source) {
    placePicture(screen, "line-v.png", linePlace);
    const auto list = placeListWithoutFrame(screen, source, listBox);
    // The chosen strip has a picture of its own to mark it.
    list->setCellHighlight(false);
    return list;
}
