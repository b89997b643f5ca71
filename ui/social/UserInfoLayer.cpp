/*
 * Builds a card from one chat line: name, face, level, fleet power and two buttons, one of which
 * starts a private talk. All of it is placed once in the constructor from the copy in who, and the
 * same copy later serves the click.
 */
#include "ui/social/UserInfoLayer.h"

#include "foundation/Global.h"
#include "ui/social/Captain.h"
#include "ui/toolkit/Place.h"

UserInfoLayer::UserInfoLayer(const CChatData& line, const engine::Callback& onPrivateTalk)
    : Popup(360), who(line), onPrivateTalk(onPrivateTalk) {
    placeWords(this, captainName(who.name, who.roleID), {480, 444}, 400, sizes::normal, inks::brown, Align::Center);
    placePicture(this, "chat-head-bg.png", {303, 353});
    placePicture(this, captainFace(who.adjutantID), {303, 353});
    placeFrame(this, {370, 304, 310, 98});
    placeText(this, StringWithFormat(BWLocalizedString("STRING_CHAT_0010"), who.adjutantLevel), {390, 376},
              fonts::normal, inks::leather, Align::Left, 270);
    placeText(this, StringWithFormat(BWLocalizedString("STRING_CHAT_0011"), FormatNumber(who.fleetPower)),
              {390, 332}, fonts::normal, inks::leather, Align::Left, 270);
    placeButton(menu, "common-button-bg-2.png", {350, 220}, {this, &UserInfoLayer::onPrivateTalkCliked},
                BWLocalizedString("STRING_CHAT_0008"));
    // Nobody can be silenced yet.
    placeButton(menu, "common-button-bg-2.png", {610, 220}, nullptr, BWLocalizedString("STRING_CHAT_0009"))
        ->setEnabled(false);
}

void UserInfoLayer::onPrivateTalkCliked() {
    // The partner is set before the callback runs, so that the callback finds him already chosen.
    // He goes by the same captainName() that the card shows.
    CChatsManager::singleton()->setPrivateChatUser(who.roleID, captainName(who.name, who.roleID));
    onPrivateTalk();
}
