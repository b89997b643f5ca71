#pragma once

#include <string_view>

#include "platform/engine/Menu.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/ViewLayer.h"

// A card that opens over a screen, with its frame and a close button. It is hidden until show(), and pops up then.
//
//     class Arrival : public Popup {
//     public:
//         Arrival() : Popup(380) { placeText(this, BWLocalizedString("STRING_4009"), {480, 470}, fonts::large); }
//
//     protected:
//         void onClose() override;
class Popup : public Listening<ViewLayer> {
public:
    // In a dialog's frame, at least so many layout points high; docs/screens.md says how much room it leaves.
    explicit Popup(float height);
    // On a background of its own, around the middle of the screen.
    Popup(std::string_view background, engine::Point closeButton);

protected:
    // The player is done with it.
    virtual void onClose() { hide(); }

    // For its buttons. What is added later stands above them, so a card with lists says menu->setZ() once.
    const engine::Ref<engine::Menu> menu;

private:
    void begin(engine::Point closeButton);
};
