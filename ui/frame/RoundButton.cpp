/*
 * Places a button with a localized picture and writes its caption across the middle of the lower
 * edge.
 */
#include "ui/frame/RoundButton.h"

#include "foundation/Global.h"

engine::Ref<Button> placeRoundButton(const engine::Ref<engine::Menu>& menu, std::string_view picture,
                                     engine::Point place, const engine::Callback& callback,
                                     const std::string& caption) {
    constexpr float rim = 2;
    const auto button = placeButton(menu, BWLocalizedString(picture), place, callback);
    // The place counts from the button's own corner: on a button 80 wide the caption stands at 40,
    // 2.
    placeText(button.get(), caption, {button->contentSizeInPixels().width / 2, rim}, fonts::raisedNormal,
              inks::cream, Align::Center, 0, 1);
    return button;
}
