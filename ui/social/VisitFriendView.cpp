/*
 * Builds the screen of a visit in one go and opens the dialogs that start from it. The constructor
 * lays out the friend, his ships and his officer from shown and keeps only his platform ID, which
 * the later orders need. placeFriend() already looks him up by that ID, so it must be set before
 * the body runs. The buttons for presents and letters lead to openPresents() and
 * onLeaveMsgClick(), which go no further without a connection.
 */
#include "ui/social/VisitFriendView.h"

#include <algorithm>

#include "controller/ActivityCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "online/SocialInfo.h"
#include "platform/engine/Files.h"
#include "ui/frame/ShareBar.h"
#include "ui/officers/Officer.h"
#include "ui/sea/ShipSprite.h"
#include "ui/social/Captain.h"
#include "ui/social/Connection.h"
#include "ui/social/LetterLayer.h"
#include "ui/social/PresentView.h"
#include "ui/toolkit/Honour.h"
#include "ui/toolkit/Stars.h"
#include "ui/toolkit/WindowBackground.h"

using engine::make;

namespace {

constexpr int dialogZ = 100;

} // namespace

VisitFriendView::VisitFriendView(const _visitFriend& shown, const engine::Callback& onClose)
    : friendID(shown.platformID) {
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStyleSwingUp, _HideStyleNone);
    addChild(WindowBackground::window());
    placePicture(this, "social_bg.png", {35, 90})->setAnchor(Align::LowerLeft);
    placeFriend(shown);
    placeShips(shown);
    placeOfficer(shown.adjutant);
    const auto menu = placeMenu(this);
    const char* const picture = "common-button-bg-2.png";
    placeButton(menu, picture, {140, 145}, {this, &VisitFriendView::onPresentClick},
                BWLocalizedString("STRING_8028"));
    placeButton(menu, picture, {310, 145}, {this, &VisitFriendView::onDemandClick},
                BWLocalizedString("STRING_8029"));
    placeButton(menu, picture, {480, 145}, {this, &VisitFriendView::onLeaveMsgClick},
                BWLocalizedString("STRING_8030"));
    placeButton(menu, "close.png", {908, 586}, onClose);
    addChild(make<ShareBar>(engine::Menu::defaultPriority));
}

// --- What he shows ---

void VisitFriendView::placeFriend(const _visitFriend& shown) {
    constexpr float faceHeight = 76, middle = 330, room = 300;
    placePicture(this, "social_userInfo_bg.png", {280, 456});
    // SocialInfo may not know him. Then user is null, the officer's face stands in for his own,
    // and captainName() gets an empty name and role 0.
    const UserInfo* user = SocialInfo::singleton()->getUserInfoAtID(friendID);
    const bool hasFace = user && !user->headImage.empty();
    const auto face = placePicture(this, hasFace ? user->headImage : captainFace(shown.adjutant.id), {112, 456});
    // Brings pictures of different sizes to one height: one of 152 pixels gets scale 0.5. The
    // lower bound of 1 keeps an empty picture from causing a division by zero.
    face->setScale(faceHeight / std::max(1.0f, face->contentSizeInPixels().height));
    const std::string title = activityDesk().getHonorTitleByID(shown.honorID);
    placeNode(this, make<Honour>(title, inks::dark, room), {middle, 474});
    placeWords(this, captainName(user ? user->name : "", user ? user->roleID : 0), {middle, 438}, room,
               sizes::normal, inks::dark, Align::Center);
}

void VisitFriendView::placeShips(const _visitFriend& shown) {
    for (size_t i = 0; i < shown.ships.size(); ++i) {
        const _aPlayerShip& ship = shown.ships[i];
        // An empty place is skipped but keeps its room, as x comes from the index: ships in places
        // 0 and 2 stand at 150 and 510.
        if (ship.id == 0) continue;
        const float x = 150 + 180 * float(i);
        const auto sails = placeNode(this, make<ShipSprite>(shipDesk().gameBoatWithID(ship.id).imageID), {x, 280});
        sails->setHeading(_DirectionRight);
        sails->setScale(1.5f);
        placeNode(this, make<Stars>(int32_t(ship.forgeLevel), Stars::Places::All), {x, 212});
    }
    const bool hasShip = std::ranges::any_of(shown.ships, [](const _aPlayerShip& ship) { return ship.id != 0; });
    // An officer alone is enough to leave this text out.
    if (!hasShip && shown.adjutant.id == 0)
        placeRichText(this, BWLocalizedString("STRING_5035"), {480, 310}, 560, fonts::normal, inks::dark,
                      Align::Center);
}

void VisitFriendView::placeOfficer(const _DBAdjutant& officer) {
    if (officer.id == 0) return;
    constexpr float x = 822, room = 164;
    const std::string portrait = StringWithFormat("adjutant-%u.png", officer.id);
    const auto picture =
        placePicture(this, engine::Files::exists(portrait) ? portrait : "adjutant-00000.png", {590, 258});
    picture->setAnchor(Align::LowerLeft);
    picture->setScale(0.8f);
    // The quality is the hundreds digit of the ID: 10312 % 1000 is 312, and 312 / 100 is 3. Only 3
    // and 4 are passed on and colour the name; other digits become 0.
    const auto quality = int32_t(officer.id % 1000 / 100);
    showQuality(placePicture(this, "", {682, 492}), quality >= 3 && quality <= 4 ? quality : 0);
    const auto name = placeWords(this, officer.name, {x, 428}, room, sizes::normal, inks::dark, Align::Center);
    if (quality == 3) name->setColor(signals::blue);
    if (quality == 4) name->setColor(signals::purple);
    placeText(this, StringWithFormat("LV: %d", int64_t{officer.level}), {x, 390}, fonts::normal, inks::dark);
    const int64_t numbers[] = {officer.military, officer.trade, officer.explore};
    for (size_t i = 0; i < std::size(numbers); ++i) {
        // The index picks the caption, from STRING_2050 to STRING_2052, so the order of numbers
        // must match that of the texts.
        const std::string caption = BWLocalizedString(StringWithFormat("STRING_205%d", i));
        placeText(this, caption + ": " + std::to_string(numbers[i]), {x, 350 - 40 * float(i)}, fonts::normal,
                  inks::dark, Align::Center, room);
    }
    for (size_t i = 0; i < officer.skills.size(); ++i) {
        const engine::Point middle{632 + 110 * float(i), 173};
        // The frame is drawn for an empty skill too; the icon needs a skill other than 0 and a
        // file.
        placePicture(this, "icon-bar-2.png", middle);
        const std::string icon = StringWithFormat("skill-icon-%u.png", officer.skills[i]);
        if (officer.skills[i] != 0 && engine::Files::exists(icon))
            placePicture(this, icon, middle + engine::Point{0, 3});
    }
}

// --- What he can do there ---

void VisitFriendView::openPresents(bool asks) {
    if (!isConnected()) return;
    // asks is fixed when a PresentView is made, so each opening replaces the last dialog together
    // with its goods and choice.
    if (presents) presents->removeFromParent();
    presents = make<PresentView>(friendID, asks);
    addChild(presents, dialogZ);
    presents->show();
}

void VisitFriendView::onLeaveMsgClick() {
    if (!isConnected()) return;
    // The letter dialog is told its friend on each showing, so one is made at the first click and
    // used again.
    if (!board) {
        board = make<LetterLayer>();
        addChild(board, dialogZ);
    }
    board->showWithFriend(friendID);
}
