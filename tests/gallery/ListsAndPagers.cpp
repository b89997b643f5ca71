/*
 * Builds the pictures of lists and pagers, at rest and in the middle of a gesture. Most builders
 * open a screen with openMarket or openCargo and then send touches through the Director, as a
 * finger would. Several leave the finger down on purpose, so that the pressed or dragged state is
 * in the picture; main.cpp cancels the fingers afterwards. All goods come from someWares, which
 * gives the same rows for the same count.
 */
#include "controller/PlayerCommands.h"
#include "foundation/TextTools.h"
#include "platform/engine/Director.h"
#include "tests/gallery/Exhibit.h"
#include "tests/gallery/Market.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/PagedScrollLayer.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Veil.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Layer;
using engine::Point;

namespace {

engine::Director& director = engine::Director::singleton();

void tap(Point point) {
    director.touchDown(0, point);
    director.touchUp(0, point);
}

std::vector<Ware> someWares(size_t count) {
    static const Ware wares[] = {
        {"goods-icon-1610.png", "Pepper", "Anne Bonnet", 251, 84},
        {"component-icon-1001.png", "Long bronze cannon, gilded", "Διονύσιος", 9, 2310},
        {"treasure-icon-1.png", "Sunken bell", "東方の船長", 2, 112},
        {"property-icon-4001.png", "Sea chart", "WWWWWWWWWWWWWWWWWWWWWWWW", 140, 96},
        {"food-icon.png", "Smoked ham", "Олександра", 960, 4},
        {"coin-icon.png", "Old coins", captainName(" ", 1000234), 84, 37},
    };
    std::vector<Ware> some;
    // The six wares repeat in turn, so a list can be of any length: the last of 40 is number 39 %
    // 6 = 3, the sea chart.
    for (size_t i = 0; i < count; ++i) some.push_back(wares[i % std::size(wares)]);
    return some;
}

// A list in a dialog over a screen.
class CargoDialog : public ViewLayer, public XSTableViewDataSource {
public:
    CargoDialog() {
        setTouchPriority(dialogPriority);
        addChild(DialogBackground::dialogWithHeight(540));
        placeText(this, "Choose a cargo", {480, 550}, fonts::large, inks::brown);
        // The list's data source is this dialog itself. That works inside the constructor because
        // the wares below are initialised before its body runs.
        placeList(this, this, {280, 155, 400, 360});
        const auto menu = placeMenu(this);
        placeButton(menu, "close.png", {706, 564}, {this, &CargoDialog::hide});
        placeButton(menu, "common-button-bg-2.png", {380, 104}, nullptr, "Load");
        placeButton(menu, "common-button-bg-2.png", {580, 104}, nullptr, "Unload")->setEnabled(false);
        setTargetShowHideStyle(this, _ShowStyleSwingDown, _HideStyleSlideUp);
    }
    engine::Size cellSizeForTable(XSTableView*) override { return {400, 72}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(wares.size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override {
        const auto row = table->takeCell<WareRow>();
        // show() sets the picture and all four texts, so a cell that held another ware before
        // keeps nothing of it.
        row->show(wares[index]);
        return row;
    }

private:
    const std::vector<Ware> wares = someWares(40);
};

void buildList(Layer* stage) {
    openMarket(stage);
    tap({100, 170});
    // No touchUp follows: after the finished tap, a second touch is still held when the picture is
    // taken.
    director.touchDown(0, {100, 130});
}

void buildShortList(Layer* stage) { openMarket(stage, 3); }

// A finger holds it beyond its first row.
void buildPulledList(Layer* stage) {
    openMarket(stage);
    director.touchDown(0, {100, 200});
    director.touchMove(0, {100, 170});
}

void buildListOverScreen(Layer* stage) {
    openMarket(stage);
    openCargo(stage);
    tap({240, 130});
}

void buildSlidingScreen(Layer* stage) {
    openMarket(stage);
    // This doesn't go through openCargo, as finishMotion there would end the slide. With 4 frames
    // of 1/30 second the picture is taken about 0.13 seconds after show().
    const auto dialog = engine::make<CargoDialog>();
    stage->addChild(dialog, 60);
    dialog->show();
}

// Two rows of three offers on each page.
engine::Ref<Layer> makePage(uint32_t page) {
    const auto wares = someWares(10);
    const auto layer = engine::make<Layer>();
    layer->setContentSize({100, 105});
    for (uint32_t i = 0; i < 6; ++i) {
        // The first three offers take the upper row: offer 0 has its corner at {10, 215}, offer 4
        // at {210, 5}. The subtraction is unsigned, so a seventh offer would wrap round instead of
        // starting a third row.
        const Point corner{float(i % 3) * 200 + 10, float(1 - i / 3) * 210 + 5};
        placeFrame(layer.get(), {corner.x, corner.y, 180, 200}, i == page);
        // Each page starts one ware later than the page before, so neighbours can be told apart.
        // The highest index is 2 + 5 = 7, within the ten wares made above.
        const Ware& ware = wares[page + i];
        placePicture(layer.get(), ware.icon, corner + Point{90, 120});
        placeText(layer.get(), ware.name, corner + Point{90, 32}, fonts::small, inks::dark, Align::Center, 160);
    }
    return layer;
}

void buildPager(Layer* stage) {
    const auto screen = engine::make<ViewLayer>();
    stage->addChild(screen);
    screen->addChild(WindowBackground::window());
    placeText(screen.get(), "Showroom", {480, 548}, fonts::large, inks::brown);
    const auto pager = placePager(screen.get(), {makePage(0), makePage(1), makePage(2)}, {180, 80, 600, 420});
    pager->addArrowTo(false, screen.get(), 50, {100, 290});
    pager->addArrowTo(true, screen.get(), 50, {850, 290});
    pager->moveToPage3(2);
}

void buildTurningPager(Layer* stage) {
    buildPager(stage);
    director.touchDown(0, {250, 150});
    // The finger has gone 70 to the left and stays down, which holds the pager between touch and
    // release.
    director.touchMove(0, {180, 150});
}

// The first entry needs a lambda because openMarket takes a second argument, and a function
// pointer doesn't carry its default.
constexpr Exhibit exhibits[] = {
    {"market", [](Layer* stage) { openMarket(stage); }},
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

void openMarket(Layer* stage, size_t wares) {
    const auto market = engine::make<Market>(someWares(wares), someWares(2));
    stage->addChild(market, 50);
    market->show();
    // Ends the opening motion at once, so that the touches and the picture that follow meet the
    // screen in its final place after a single frame.
    market->finishMotion();
    market->updateFromPlayer({.coins = 48'120});
}

void openCargo(Layer* stage) {
    const auto dialog = engine::make<CargoDialog>();
    stage->addChild(dialog, 60);
    dialog->show();
    dialog->finishMotion();
    Veil::singleton()->showBackVeilWithParent(dialog.get(), -1);
}
