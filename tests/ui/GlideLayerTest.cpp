/*
 * Drives a slider from 1 to 10 by touches and checks the values it holds and reports. The fixture
 * is the slider's delegate itself and strings the reports together, a space behind each, so one
 * comparison tells the values, their order and how many reports came. The slider is put on the
 * stage as a member, before the constructor's body sets its range.
 */
#include "ui/toolkit/GlideLayer.h"

#include "tests/ui/GameStage.h"

namespace {

class GlideLayerTest : public GameStage, public GlideDelegate {
protected:
    GlideLayerTest() {
        slider->setNum(1, 10);
        slider->setDelegate(this);
    }
    void onValueChanged(GlideLayer*, int value) override { heard += std::to_string(value) + " "; }
    void drag(float from, float to) {
        director.touchDown(0, {from, 160});
        director.touchMove(0, {to, 160});
        director.touchUp(0, {to, 160});
    }

    // Its bar is 150 wide, from 165 to 315; the buttons stand 23 beyond.
    const engine::Ref<GlideLayer> slider = show(engine::make<GlideLayer>(-10), {240, 160});
    static constexpr engine::Point minus{142, 160}, plus{338, 160};
    std::string heard;
};

} // namespace

TEST_F(GlideLayerTest, FollowsTheFinger) {
    // The bar spans 165 to 315, so 270 lies 105 of 150 along it, which gives 7. Places beyond the
    // ends hold at 1 and 10. A drag from 120 begins left of the minus button and stays unheard,
    // though it ends on the bar.
    const struct {
        int start;
        float from, to;
        const char* heard;
    } cases[] = {
        {5, 240, 240, "5 "}, // a trembling finger changes nothing
        {5, 240, 270, "7 "}, {5, 240, 0, "1 "}, {5, 240, 480, "10 "}, {5, 120, 240, ""},
    };
    for (const auto& c : cases) {
        slider->setCurrentNum(c.start);
        heard.clear();
        drag(c.from, c.to);
        EXPECT_EQ(heard, c.heard) << c.from << " to " << c.to;
    }
}

TEST_F(GlideLayerTest, ButtonsStopAtTheEnds) {
    slider->setCurrentNum(9);
    for (int i = 0; i < 2; ++i) tap(plus);
    tap(minus);
    EXPECT_EQ(heard, "10 10 9 ");
    // The value was 9, above the new top, and comes down to 5.
    slider->setNum(1, 5);
    EXPECT_EQ(slider->getCurrentNum(), 5);
    slider->setNum(1, 0); // nothing to buy
    tap(plus);
    drag(240, 300);
    EXPECT_EQ(heard, "10 10 9 ");
}

TEST_F(GlideLayerTest, TheFirstFingerHasTheKnob) {
    slider->setCurrentNum(5);
    director.touchDown(0, {240, 160});
    director.touchDown(1, {300, 160});
    director.touchMove(1, {310, 160});
    EXPECT_EQ(slider->getCurrentNum(), 5);
    director.touchMove(0, {270, 160});
    EXPECT_EQ(slider->getCurrentNum(), 7);
    director.touchUp(0, {270, 160});
    drag(270, 240);
    EXPECT_EQ(slider->getCurrentNum(), 5) << "the next finger has it";
}
