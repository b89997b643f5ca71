#include "ui/toolkit/TitleCell.h"

#include "foundation/Global.h"

namespace {

constexpr engine::Rect listBox{44, 84, TitleCell::rowSize.width, 440};
constexpr engine::Point middle{TitleCell::rowSize.width / 2, TitleCell::rowSize.height / 2};
constexpr engine::Point linePlace{273, 300};
constexpr float titleRoom = 196, signX = 30, signWidth = 44;
constexpr int32_t small = 2;

} // namespace

TitleCell::TitleCell()
    : strip(placePicture(this, "title-strip.png", middle)), sign(placePicture(this, "", {signX, middle.y})),
      title(placeWords(this, "", middle, titleRoom, small, 3, Align::Center)) {
    setSign("");
}

void TitleCell::show(const std::string& text, bool isChosen, bool isNew) {
    strip->setPicture(isChosen ? "title-strip-selected.png" : "title-strip.png");
    BWSetSpriteHighlight(strip.get(), isNew && !isChosen);
    title->setText(text);
    title->setColor(BWForegroundColor(isChosen ? 0 : 3));
}

void TitleCell::setSign(std::string_view picture) {
    const bool has = !picture.empty();
    sign->setVisible(has);
    if (has) sign->setPicture(picture);
    title->setRoom((has ? titleRoom - signWidth : titleRoom) / engine::pixelsPerUnit);
    title->setPositionInPixels(has ? engine::Point{middle.x + signWidth / 2, middle.y} : middle);
}

engine::Ref<XSTableView> placeTitles(ViewLayer* screen, XSTableViewDataSource* source) {
    placePicture(screen, "line-v.png", linePlace);
    const auto list = placeListWithoutFrame(screen, source, listBox);
    list->setCellHighlight(false);
    return list;
}
