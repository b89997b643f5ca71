#include "tests/gallery/Market.h"

#include "foundation/Global.h"
#include "platform/engine/Director.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ValueBackground.h"
#include "ui/toolkit/Veil.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Point;
using engine::Ref;
using engine::Size;

namespace {

constexpr Size rowSize{200, 36};
constexpr Point firstRow{140, 240};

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
        price->setText(FormatNumber(ware.price));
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
    menu = placeMenu(this, touchPriority() - 20, 10);
    if (isDialog) buildDialog();
    else buildScreen();
    setTargetShowHideStyle(this, _ShowStyleSwingDown, _HideStyleSlideUp);
}

void Market::buildScreen() {
    addChild(WindowBackground::window());
    addTitle("Harbour market", {908, 586});
    addList({70, 150});

    const auto field = FrameBackground::frameWithSizeHighlight({380, 370}, true);
    field->setPositionInPixels({510, 150});
    addChild(field);
    picture = placePicture(this, "", {700, 386});
    picture->setScale(1.6f);
    name = placeText(this, "", {700, 268}, 1, 3);
    const auto bar = ValueBackground::valueBarWithWidth(160);
    bar->setPositionInPixels({636, 196});
    addChild(bar);
    placePicture(this, "coin-icon-small.png", {636, 209});
    price = placeText(this, "", {664, 209}, 0, 3);
    price->setAnchor({0, 0.5f});

    slider = engine::make<GlideLayer>(touchPriority() - 10);
    slider->setGlidPosition(280, 102);
    slider->setDelegate(this);
    addChild(slider);
    placeButton(menu, "common-button-bg-2.png", {610, 102}, nullptr, "Buy");
    placeButton(menu, "common-button-bg-2.png", {790, 102}, nullptr, "Sell")->setEnabled(false);
}

void Market::buildDialog() {
    addChild(DialogBackground::dialogWithHeight(540));
    addTitle("Choose a cargo", {706, 564});
    addList({270, 150});
    placeButton(menu, "common-button-bg-2.png", {380, 104}, nullptr, "Load");
    placeButton(menu, "common-button-bg-2.png", {580, 104}, nullptr, "Unload")->setEnabled(false);
}

void Market::addTitle(const std::string& title, Point close) {
    placeText(this, title, {480, 550}, 2, 2);
    placeButton(menu, "close.png", close, {this, &Market::onClose});
}

Ref<Market> Market::open(engine::Layer* stage, Form form, uint32_t count) {
    const auto market = engine::make<Market>(form, count);
    stage->addChild(market, form == Form::Dialog ? 60 : 50);
    market->show();
    market->finishMotion();
    if (form == Form::Dialog) {
        Veil::singleton()->showBackVeilWithParent(market.get(), -1);
    } else {
        engine::Director::singleton().touchDown(0, firstRow);
        engine::Director::singleton().touchUp(0, firstRow);
    }
    return market;
}

void Market::addList(Point corner) {
    const auto field = FrameBackground::frameWithSizeHighlight({420, 370}, false);
    field->setPositionInPixels(corner);
    addChild(field);
    const auto list = XSTableView::viewWithDataSourceSize(this, {200, 180});
    list->setPositionInPixels(corner + Point{10, 5});
    list->setTouchPriority(touchPriority() - 10);
    list->setTableDelegate(this);
    addChild(list);
    addManagedLayerWithTouchEnabled(list, true);
    list->reloadData();
}

Size Market::cellSizeForTable(XSTableView*) { return rowSize; }

Ref<XSTableViewCell> Market::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<GoodsCell>();
    cell->show(wareAt(index));
    return cell;
}

void Market::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    if (!slider) return;
    chosen = cell->objectID();
    const int stock = wareAt(chosen).stock;
    slider->setNum(1, stock);
    slider->setCurrentNum((stock + 1) / 2);
    onValueChanged(nullptr, slider->getCurrentNum());
}

void Market::onValueChanged(GlideLayer*, int quantity) {
    const Ware& ware = wareAt(chosen);
    picture->setPicture(ware.icon);
    name->setText(ware.name + std::string(" × ") + std::to_string(quantity));
    price->setText(FormatNumber(int64_t{quantity} * ware.price));
}
