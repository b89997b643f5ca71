#include "platform/engine/Director.h"
#include "tests/gallery/Exhibit.h"
#include "tests/gallery/Market.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/PagedScrollLayer.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Layer;
using engine::Point;

namespace {

engine::Director& director = engine::Director::singleton();

void tap(Point point) {
    director.touchDown(0, point);
    director.touchUp(0, point);
}

void buildList(Layer* stage) {
    Market::open(stage, Market::Form::Screen);
    tap({100, 200});
    director.touchDown(0, {305, 51}); // on "Buy"
}

void buildShortList(Layer* stage) { Market::open(stage, Market::Form::Screen, 3); }

// A finger holds it beyond its first row.
void buildPulledList(Layer* stage) {
    Market::open(stage, Market::Form::Screen);
    director.touchDown(0, {100, 200});
    director.touchMove(0, {100, 170});
}

void buildListOverScreen(Layer* stage) {
    Market::open(stage, Market::Form::Screen);
    Market::open(stage, Market::Form::Dialog);
    tap({240, 130});
}

void buildSlidingScreen(Layer* stage) {
    Market::open(stage, Market::Form::Screen);
    const auto dialog = engine::make<Market>(Market::Form::Dialog, 40);
    stage->addChild(dialog, 60);
    dialog->show();
}

// Two rows of three offers on each page.
engine::Ref<Layer> makePage(uint32_t page) {
    const auto layer = engine::make<Layer>();
    layer->setContentSize({100, 105});
    for (uint32_t i = 0; i < 6; ++i) {
        const Point corner{float(i % 3) * 200 + 10, float(1 - i / 3) * 210 + 5};
        const auto frame = FrameBackground::frameWithSizeHighlight({180, 200}, i == page);
        frame->setPositionInPixels(corner);
        layer->addChild(frame);
        const Ware& ware = wareAt(page + i);
        placePicture(layer.get(), ware.icon, corner + Point{90, 120});
        placeText(layer.get(), ware.name, corner + Point{90, 32}, 0, 3);
    }
    return layer;
}

void buildPager(Layer* stage) {
    const auto screen = engine::make<ViewLayer>();
    stage->addChild(screen);
    screen->addChild(WindowBackground::window());
    placeText(screen.get(), "Showroom", {480, 548}, 2, 2);
    const auto pager = engine::make<PagedScrollLayer>(std::vector{makePage(0), makePage(1), makePage(2)},
                                                      engine::Rect{90, 40, 300, 210});
    screen->addChild(pager);
    pager->addArrowTo(false, screen.get(), 50, {100, 290});
    pager->addArrowTo(true, screen.get(), 50, {850, 290});
    pager->moveToPage3(2);
}

void buildTurningPager(Layer* stage) {
    buildPager(stage);
    director.touchDown(0, {250, 150});
    director.touchMove(0, {180, 150});
}

constexpr Exhibit exhibits[] = {
    {"list", buildList},
    {"list-short", buildShortList},
    {"list-pulled", buildPulledList},
    {"list-over-screen", buildListOverScreen, 16},
    {"screen-slides-in", buildSlidingScreen, 4},
    {"pager", buildPager},
    {"pager-turning", buildTurningPager},
};

} // namespace

const std::span<const Exhibit> listsAndPagers = exhibits;
