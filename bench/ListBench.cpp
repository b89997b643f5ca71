// What a long list costs while it scrolls: 10,000 rows of an icon and three texts, dragged more than a row a frame.
// Counts the processor's time of moving the list and filling its rows, and of all that with the drawing.

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <vector>

#include "platform/engine/Director.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/Window.h"
#include "tests/Built.h"
#include "tests/GameFolder.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/XSTableView.h"

namespace {

constexpr uint32_t rows = 10'000;
constexpr int frames = 1000;
// The view is 180 high and a row 36, so exactly five rows fit; the last line printed sets that
// number beside the most rows that existed at once.
constexpr engine::Size rowSize{200, 36}, viewSize{200, 180};

class Row : public XSTableViewCell {
public:
    Row() {
        placePicture(this, "coin-icon.png", {38, 36});
        for (const engine::Point place : {engine::Point{120, 48}, {120, 21}, {340, 36}})
            texts.push_back(placeText(this, "", place));
    }
    // In the order of the places above. tableCellAtIndex relies on it when it fills 0, 1 and 2.
    std::vector<engine::Ref<engine::Label>> texts;
};

class Rows : public XSTableViewDataSource {
public:
    engine::Size cellSizeForTable(XSTableView*) override { return rowSize; }
    uint32_t numberOfCellsInTableView(XSTableView*) override { return rows; }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override {
        // All three texts are set for every index, so nothing stays of what a reused row showed
        // before. Index 100 gives "Goods 100", "in stock 23" and "700".
        const auto row = table->takeCell<Row>();
        row->texts[0]->setText("Goods " + std::to_string(index));
        row->texts[1]->setText("in stock " + std::to_string(index % 77));
        row->texts[2]->setText(std::to_string(index * 7));
        return row;
    }
};

double processorTime() {
    timespec now{};
    // Counts the time this thread runs on a processor, so sleeping or waiting adds nothing. 2 s
    // and 500,000 ns come out as 2000.5 ms.
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

} // namespace

int main() {
    engine::Files::setPackagePath(built("pack/package/"));
    const GameFolder folder;
    engine::SpriteFrames::load("gui-common.plist");
    const auto window = engine::Window::open("List", 960, 640, true);
    if (!window) return 1;
    engine::Renderer renderer;

    engine::Director& director = engine::Director::singleton();
    const auto scene = engine::make<engine::Node>();
    director.runScene(scene);
    Rows source;
    const auto list = XSTableView::viewWithDataSourceSize(&source, viewSize);
    scene->addChild(list);
    list->setTouchEnabled(true);
    list->reloadData();

    std::vector<double> moving, all;
    size_t mostRows = 0;
    for (int i = 0; i < frames; ++i) {
        renderer.beginFrame(960, 640);
        const double before = processorTime();
        director.touchDown(0, {100, 20});
        // 36 * 1.1 = 39.6 units a frame, so 1000 frames ask for a way of 1100 rows.
        director.touchMove(0, {100, 20 + rowSize.height * 1.1f});
        director.step(1.0f / 30);
        moving.push_back(processorTime() - before);
        scene->visit(renderer);
        // Counted from the same start as the time above, so it holds the moving as well as the
        // drawing.
        all.push_back(processorTime() - before);
        // Ends the drag after both times are taken, so that the next frame can put the finger down
        // at 20 again.
        director.touchCancel(0);
        renderer.endFrame();
        window->swap();
        size_t present = 0;
        // Goes through all 10,000 indices, which is why it stands outside the measured part.
        for (uint32_t row = 0; row < rows; ++row) present += list->cellAtIndex(row) != nullptr;
        mostRows = std::max(mostRows, present);
    }
    const auto median = [](std::vector<double>& times) {
        std::ranges::sort(times);
        return times[times.size() / 2];
    };
    // An offset of 180 - 10,000 * 36 = -359,820 counts as nothing scrolled, and every 36 above it
    // as one row.
    std::printf("%u rows, %d scrolled: %.3f ms a frame, with its drawing %.3f ms\n", rows,
                int((list->getContentOffset().y - viewSize.height) / rowSize.height + rows), median(moving),
                median(all));
    std::printf("at most %zu rows exist, where %d fit\n", mostRows, int(viewSize.height / rowSize.height));
    director.runScene(nullptr);
}
