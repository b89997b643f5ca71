#include "tests/gallery/Market.h"

#include "foundation/Global.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Point;
using engine::Ref;
using engine::Size;

namespace {

constexpr Size rowSize{200, 36};

constexpr Ware wares[] = {
    {"goods-icon-1610.png", "Pepper", 251, 84},     {"component-icon-1001.png", "Bronze cannon", 9, 2310},
    {"treasure-icon-1.png", "Sunken bell", 2, 112}, {"property-icon-1001.png", "Sea chart", 140, 96},
    {"food-icon.png", "Smoked ham", 960, 4},        {"coin-icon.png", "Old coins", 84, 37},
};

class GoodsCell : public XSTableViewCell {
public:
    GoodsCell() {
        setContentSize(rowSize);
        icon = placePicture(this, "", {38, 36});
        stock = placeText(this, "", {74, 21}, 0, 1);
        name = placeText(this, "", {74, 48}, 1, 3);
        price = placeText(this, "", {384, 36}, 1, 3);
        name->setAnchor({0, 0.5f});
        stock->setAnchor({0, 0.5f});
        price->setAnchor({1, 0.5f});
    }
    void show(const Ware& ware) {
        icon->setPicture(ware.icon);
        icon->setScale(52 / icon->contentSizeInPixels().height);
        name->setText(ware.name);
        stock->setText("in stock " + std::to_string(ware.stock));
        price->setText(std::to_string(ware.price));
    }

private:
    Ref<engine::Sprite> icon;
    Ref<engine::BitmapLabel> name, stock, price;
};

} // namespace

const Ware& wareAt(uint32_t index) { return wares[index % std::size(wares)]; }

Market::Market(Form form, uint32_t count) : count(count) {
    const bool isDialog = form == Form::Dialog;
    setTouchPriority(isDialog ? -178 : -148);
    if (isDialog) addChild(DialogBackground::dialogWithHeight(540));
    else addChild(WindowBackground::window());
    placeText(this, isDialog ? "Choose a cargo" : "Harbour market", {480, 548}, 2, 2);
    const float left = isDialog ? 270 : 70;
    addList({left, 150});
    if (!isDialog) addField();

    const auto menu = placeMenu(this, touchPriority() - 20);
    placeButton(menu, "close.png", isDialog ? Point{706, 564} : Point{908, 586}, {this, &Market::onClose});
    buy = placeButton(menu, "common-button-bg-1.png", {left + 110, 106}, nullptr, "Buy");
    placeButton(menu, "common-button-bg-1.png", {left + 310, 106}, nullptr, "Sell")->setEnabled(false);
    setTargetShowHideStyle(this, _ShowStyleSwingDown, _HideStyleSlideUp);
}

Ref<Market> Market::open(engine::Layer* stage, Form form, uint32_t count) {
    const auto market = engine::make<Market>(form, count);
    stage->addChild(market, form == Form::Dialog ? 60 : 50);
    market->show();
    market->finishMotion();
    return market;
}

void Market::addList(Point corner) {
    const auto field = FrameBackground::frameWithSizeHighlight({420, 370}, false);
    field->setPositionInPixels(corner);
    addChild(field);
    list = XSTableView::viewWithDataSourceSize(this, {200, 180});
    list->setPositionInPixels(corner + Point{10, 5});
    list->setTouchPriority(touchPriority() - 10);
    list->setTableDelegate(this);
    addChild(list);
    addManagedLayerWithTouchEnabled(list, true);
    list->reloadData();
}

void Market::addField() {
    const auto field = FrameBackground::frameWithSizeHighlight({380, 370}, true);
    field->setPositionInPixels({510, 150});
    addChild(field);
    picture = placePicture(this, "", {700, 400});
    name = placeText(this, "Choose what to buy", {700, 300}, 1, 3);
    const auto bar = ValueBackground::valueBarWithWidth(160);
    bar->setPositionInPixels({630, 230});
    addChild(bar);
    placePicture(this, "coin-icon-small.png", {630, 243});
    price = placeText(this, "", {660, 243}, 0, 3);
    price->setAnchor({0, 0.5f});
}

Size Market::cellSizeForTable(XSTableView*) { return rowSize; }

Ref<XSTableViewCell> Market::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<GoodsCell>();
    cell->show(wareAt(index));
    return cell;
}

void Market::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    if (!picture) return;
    const Ware& ware = wareAt(cell->objectID());
    picture->setPicture(ware.icon);
    picture->setScale(1.6f);
    name->setText(ware.name);
    price->setText(std::to_string(ware.price));
}
