/*
 * Tries what the placing helpers build: a row of tabs of which one is open, and a dialog that
 * keeps touches from the screen beneath. Pieces are placed in coordinates twice as large as those
 * of a tap.
 */
#include "ui/toolkit/Place.h"

#include "tests/ui/GameStage.h"

namespace {

struct PlaceTest : GameStage {
    void onTab(int number) { chosen.push_back(number); }
    std::vector<int> chosen;
    const engine::Ref<Ear> ear = engine::make<Ear>();
};

} // namespace

TEST_F(PlaceTest, OneTabIsChosen) {
    const auto tabs = placeTabs(placeMenu(layer.get()), "common-button-bg-1.png", {200, 300}, {200, 0},
                                {this, &PlaceTest::onTab}, {"Buy", "Sell", "Swap"});
    const auto look = [&tabs] {
        std::string look;
        for (int i = 0; i < 3; ++i) look += tabs->button(i)->isChosen() ? "x" : "-";
        return look;
    };
    EXPECT_EQ(look(), "x--");
    // The tabs stand at 200, 400 and 600, so at 100, 200 and 300 for a tap. The first is open
    // already and the second is tapped twice, which leaves the reports 1 and 2.
    for (const float x : {100.0f, 200.0f, 200.0f, 300.0f}) tap({x, 150});
    EXPECT_EQ(chosen, (std::vector{1, 2})) << "the open one can't be pressed";
    EXPECT_EQ(look(), "--x");
    // Choosing a tab from the code is reported just as a tap is.
    tabs->choose(0);
    EXPECT_EQ(chosen.back(), 0);
    EXPECT_EQ(look(), "x--");
}

// The gold dialog opens over the store, whose page arrows lie under its packs.
TEST_F(PlaceTest, ADialogAndAllOnItComeBeforeTheScreen) {
    struct Page : engine::Layer {};
    const auto store = show(engine::make<ViewLayer>()), dialog = show(engine::make<ViewLayer>());
    store->setTouchPriority(-198);
    dialog->setTouchPriority(dialogPriority);
    const auto pager = placePager(store.get(), {engine::make<Page>(), engine::make<Page>()}, {100, 100, 700, 400});
    pager->addArrowTo(true, store.get(), 50, {480, 300});
    const auto pack = placeButton(placeMenu(dialog.get()), "common-button-bg-2.png", {480, 300}, *ear);
    for (const auto& screen : {store, dialog}) screen->show();
    tap({240, 150});
    EXPECT_EQ(ear->calls, 1);
    // The arrow lies exactly under the pack. Even a disabled button must keep the tap from it.
    pack->setEnabled(false);
    tap({240, 150});
    EXPECT_EQ(pager->getCurrentPage(), 1) << "nothing shines through";
    dialog->hide();
    tap({240, 150});
    EXPECT_EQ(pager->getCurrentPage(), 2);
}
