/*
 * Fills a popup with the player's own invitation code, set into a translated sentence, and an
 * explanation below it. The code is read once, when the popup is built.
 */
#include "ui/social/InviteCodeView.h"

#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "ui/toolkit/Place.h"

InviteCodeView::InviteCodeView() : Popup(380) {
    placeText(this, StringWithFormat(BWLocalizedString("STRING_0038"), Settings::invitationCode), {480, 420},
              fonts::large, inks::brown, Align::Center, 420);
    placeRichText(this, BWLocalizedString("STRING_0039"), {480, 300}, 400, fonts::normal, inks::bronze,
                  Align::Center);
}
