/*
 * Checks who holds the veil up, when its fades and flashes call back, and which dialog has the
 * shade behind it. An Ear counts the calls and keeps the last object, so a test can tell a call
 * that came twice or from the wrong fade.
 */
#include "ui/toolkit/Veil.h"

#include "tests/ui/GameStage.h"
#include "ui/toolkit/MessageBox.h"
#include "foundation/Settings.h"

using engine::make;

namespace {

struct VeilTest : GameStage {
    // The setting is shared by all tests, and a destructor puts it back even after a failed
    // assertion.
    ~VeilTest() override { Settings::IsOpenEffect = true; }
    const engine::Ref<Ear> ear = make<Ear>();
    Veil* const veil = Veil::singleton();
};

// The one who has the shade, or none.
engine::Node* shaded(std::initializer_list<engine::Node*> dialogs) {
    for (engine::Node* dialog : dialogs) {
        for (const auto& child : dialog->children()) {
            const auto sprite = dynamic_cast<engine::Sprite*>(child.get());
            // The shade is known by its stretch: a visible sprite directly in the dialog, more
            // than 8 times its own width.
            if (sprite && sprite->isVisible() && sprite->scaleX() > 8) return dialog;
        }
    }
    return nullptr;
}

} // namespace

TEST_F(VeilTest, StaysUpWhileAReasonIsLeft) {
    const struct {
        bool enable;
        // Each reason is taken back by itself: after 1 and 8, lowering 1 leaves the veil up for 8.
        // Raised with 0 it has no reason to stay, so any lowering takes it down.
        uint64_t reasons;
        bool isUp;
    } steps[] = {
        {true, 0, true},  {false, 0, false}, {true, 1, true}, {true, 8, true},   {false, 0, true},
        {false, 1, true}, {false, 8, false}, {true, 0, true}, {false, 8, false},
    };
    for (const auto& step : steps) {
        veil->setEnable(step.enable, step.reasons);
        EXPECT_EQ(veil->parent() != nullptr, step.isUp) << &step - steps;
    }
}

TEST_F(VeilTest, AFadeCallsOnceWithItsObject) {
    const auto object = make<engine::Object>(), later = make<engine::Object>();
    veil->setEnable(true);
    veil->screenFadeOutWithTime(0.4f, *ear, object);
    play(5);
    veil->screenFadeInWithTime(0.4f, *ear, later);
    // A fade of 0.4 seconds takes 12 frames. The first would have called by now, 16 frames after
    // its start, but the second replaced it and is only at its 11th.
    play(11);
    EXPECT_EQ(ear->calls, 0);
    play(10);
    EXPECT_EQ(ear->calls, 1);
    EXPECT_EQ(ear->last, later.get());
    veil->screenFadeInWithTime(0.4f, *ear);
    veil->setEnable(false);
    veil->setEnable(true);
    play(20);
    EXPECT_EQ(ear->calls, 1) << "lowering the veil ends it";
}

TEST_F(VeilTest, AFlashTakesASecondUnlessEffectsAreOff) {
    veil->brightVeilWithParentAndColor(layer.get(), 80, {255, 0, 0}, *ear);
    play(29);
    EXPECT_EQ(ear->calls, 0);
    play(3);
    EXPECT_EQ(ear->calls, 1);
    Settings::IsOpenEffect = false;
    veil->brightVeilWithParentAndColor(layer.get(), 80, {255, 0, 0}, *ear);
    // Without effects the call comes at once, before any frame.
    EXPECT_EQ(ear->calls, 2);
}

// A pirate has come alongside, and waits until it is over.
TEST_F(VeilTest, AFlashEndsAlsoWithinOneLongFrame) {
    veil->brightVeilWithParentAndColor(layer.get(), 80, {255, 0, 0}, *ear);
    play(1);
    // One step of two seconds jumps over the whole flash, which must still call, and only once.
    director.step(2);
    EXPECT_EQ(ear->calls, 1);
}

TEST_F(VeilTest, ADialogGetsItsShadeBack) {
    const auto dialog = show(make<engine::Layer>());
    veil->showBackVeilWithParent(dialog.get(), 20);
    const auto box = MessageBox::showOK("Sure?");
    EXPECT_EQ(shaded({dialog.get(), box}), box);
    veil->setEnable(true);
    veil->setEnable(false);
    EXPECT_EQ(shaded({dialog.get(), box}), box) << "what the veil did is over, the question is not";
    box->hide();
    EXPECT_EQ(shaded({dialog.get(), box}), dialog.get());
    const auto again = MessageBox::showOK("Sure?");
    // The dialog that would get the shade back is gone before the box closes, so nobody has it.
    dialog->removeFromParent();
    again->hide();
    EXPECT_EQ(shaded({dialog.get(), again}), nullptr);
}

TEST_F(VeilTest, TheLoadingPictureIsSeenBeforeTheWorkBegins) {
    LoadingLayer::singleton()->showWithDelegate(*ear);
    EXPECT_EQ(textsOf(*layer), BWLocalizedString("ACHIEVEMENT_0001") + BWLocalizedString("ACHIEVE_012"));
    EXPECT_EQ(ear->calls, 0);
    play(2);
    EXPECT_EQ(ear->calls, 1);
}
