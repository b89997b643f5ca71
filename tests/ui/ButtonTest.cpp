/*
 * Taps a menu button through its states of chosen and enabled and counts the calls that come
 * through.
 */
#include "ui/toolkit/Button.h"

#include "tests/engine/Stage.h"
#include "ui/toolkit/Place.h"

namespace {

class ButtonTest : public Stage {
public:
    void onPress() { ++presses; }
    int presses = 0;
};

} // namespace

// An open tab stays deaf while the screen enables and disables its buttons.
TEST_F(ButtonTest, IsPressedOnlyWhenUsableAndNotChosen) {
    const auto tab =
        placeButton(placeMenu(scene.get(), -10), "", {200, 200}, {this, &ButtonTest::onPress}, "Ships");
    tab->setContentSize({60, 30});
    // Being chosen and being enabled are set apart and both are needed. The last case repeats the
    // first, to show that the button hears again after the deaf states.
    const struct {
        bool chosen, enabled;
        int presses;
    } cases[] = {{false, true, 1}, {true, true, 0}, {true, false, 0}, {false, false, 0}, {false, true, 1}};
    for (const auto& c : cases) {
        tab->setChosen(c.chosen);
        tab->setEnabled(c.enabled);
        presses = 0;
        tap({100, 100});
        EXPECT_EQ(presses, c.presses) << (c.chosen ? "chosen, " : "") << (c.enabled ? "enabled" : "disabled");
    }
}
