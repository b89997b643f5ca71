/*
 * Places the round leave button and can highlight it for the guide.
 */
#include "ui/frame/LeaveBar.h"

#include "foundation/Global.h"
#include "ui/frame/RoundButton.h"

LeaveBar::LeaveBar(int touchPriority, const engine::Callback& onLeave)
    : button(placeRoundButton(placeMenu(this, touchPriority), "leave-button.png", {900, 50}, onLeave,
                              BWLocalizedString("STRING_1020"))) {}

// Another key gives false and leaves the button untouched.
bool LeaveBar::setHighlight(std::string_view key) {
    if (key != "leaveBar") return false;
    BWSetSpriteHighlight(button->sprite(), true);
    return true;
}
