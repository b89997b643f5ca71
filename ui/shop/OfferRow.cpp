/*
 * Builds the common row of an offer list, and the list itself. A derived row fills its fields
 * through show(), which may be called again, and answers the button in onPress().
 */
#include "ui/shop/OfferRow.h"

#include "foundation/Global.h"

namespace {
constexpr float iconSize = 76;
}

// The comma places the background before the icon, so that it lies behind; the members are const
// and must be set here.
OfferRow::OfferRow(const char* caption)
    : icon((placePicture(this, "gui-achieve-item-suc.png", {320, 54})->setScale(0.9f, 1),
            placePicture(this, "", {58, 54}))),
      name(placeText(this, "", {110, 74}, fonts::normal, inks::dark, Align::Left, 370)),
      costs(placeRichText(this, "", {110, 36}, 380, fonts::small, inks::dark, Align::Left)) {
    placeButton(placeMenu(this), "gui-achieve-gain-ok.png", {554, 54}, {this, &OfferRow::onPress},
                BWLocalizedString(caption));
}

void OfferRow::show(const std::string& picture, const std::string& title, const std::string& price) {
    icon->setPicture(picture);
    icon->setScale(iconSize / icon->contentSizeInPixels().height);
    name->setText(title);
    costs->setText(price);
}

engine::Ref<XSTableView> placeOffers(ViewLayer* screen, XSTableViewDataSource* source, float height) {
    const auto list = placeListWithoutFrame(screen, source, {284, 84, OfferRow::rowSize.width, height});
    list->setCellHighlight(false);
    return list;
}
