#include "ui/social/PlatformFriends.h"

#include <algorithm>

#include "controller/SaveProgress.h"
#include "controller/SocialCommands.h"
#include "foundation/FacebookController.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "foundation/Settings.h"
#include "model/Player.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "script/ScriptMgr.h"
#include "ui/social/Captain.h"
#include "ui/social/InviteCodeView.h"
#include "ui/social/InviteGetAwardView.h"
#include "ui/social/MessagaDataLayer.h"
#include "ui/social/VisitFriendView.h"
#include "ui/toolkit/MessageBox.h"

using engine::make;
using engine::Ref;

namespace {

constexpr int32_t perPage = 8;
constexpr float patience = 10;
constexpr int pagerZ = 20, arrowZ = 50, visitZ = 60, codeZ = 90;

SocialInfo* social() { return SocialInfo::singleton(); }

// As his platform shows him, or else his officer.
std::string faceOf(const std::string& id) {
    const UserInfo* user = social()->getUserInfoAtID(id);
    if (user && !user->headImage.empty()) return user->headImage;
    const _visitFriend* shown = social()->GetVisitFriendFromArray(id);
    return captainFace(shown ? shown->adjutant.id : 0);
}

std::string nameOf(const _friendInfo& who) {
    const UserInfo* user = social()->getUserInfoAtID(who.platformID);
    return captainName(who.name, user ? user->roleID : 0);
}

} // namespace

// --- A friend ---

friendInfoPart::friendInfoPart(const _friendInfo& who, bool plays, const engine::Callback& onFriend,
                               const engine::Callback& onLetters)
    : who(who), onFriend(onFriend), onLetters(onLetters) {
    placePicture(this, "social_user_bg.png", {})->setAnchor(Align::LowerLeft);
    face = placePicture(this, "", {65, 97});
    showFace();
    placeWords(this, nameOf(who), {65, 155}, 110, sizes::tiny, inks::leather, Align::Center);
    const auto menu = placeMenu(this);
    placeButton(menu, "social_userinfo_button.png", {65, 32}, {this, &friendInfoPart::onButton},
                BWLocalizedString(plays ? "STRING_8027" : "STRING_1205"));
    if (who.messageCount > 0)
        letters = placeButton(menu, "social_userInfo_icon.png", {112, 128}, {this, &friendInfoPart::onUserInfo});
}

void friendInfoPart::showFace() {
    constexpr float height = 76;
    face->setPicture(faceOf(who.platformID));
    face->setScale(height / std::max(1.0f, face->contentSizeInPixels().height));
}

void friendInfoPart::onUserInfo() {
    letters->setVisible(false);
    onLetters(this);
}

// --- The page ---

PlatformFriends::PlatformFriends() : wasBound(FacebookController::singleton()->IsBindPlatform()) {
    hear({ObserverKind::Social});
    placePicture(this, "social_bg.png", {35, 100})->setAnchor(Align::LowerLeft);
    placeBindLayer();
    placeFriendsLayer();
    bindLayer->setVisible(!wasBound);
    friendsLayer->setVisible(wasBound);
    placeWords(this, "ID:" + std::to_string(player().getRoleID()), {58, 72}, 160, sizes::tiny, inks::dark,
               Align::LowerLeft);
    nickname = placeWords(this, "", {58, 47}, 160, sizes::tiny, inks::bronze, Align::LowerLeft);
}

void PlatformFriends::placeBindLayer() {
    bindLayer = placeNode(this, make<engine::Node>(), {});
    placePicture(bindLayer.get(), "social_facebookicon.png", {100, 480});
    placeButton(placeMenu(bindLayer.get()), "common-button-bg-3.png", {500, 350},
                {this, &PlatformFriends::onBindPlatformClick}, BWLocalizedString("STRING_8025"));
    placeFrame(bindLayer.get(), {250, 160, 500, 100});
    placeRichText(bindLayer.get(), BWLocalizedString("STRING_8026"), {500, 210}, 460, fonts::normal, inks::umber,
                  Align::Center);
}

void PlatformFriends::placeFriendsLayer() {
    constexpr float bottom = 55;
    const char* const picture = "common-button-bg-2.png";
    friendsLayer = placeNode(this, make<engine::Node>(), {});
    placePicture(friendsLayer.get(), "social_facebookicon.png", {100, 480});
    const auto menu = placeMenu(friendsLayer.get());
    placeButton(menu, picture, {305, bottom}, {this, &PlatformFriends::OnGetInviteAwards},
                BWLocalizedString("STRING_0049"));
    placeButton(menu, picture, {480, bottom}, {this, &PlatformFriends::OnShowMyInviteCode},
                BWLocalizedString("STRING_0048"));
    add = placeButton(menu, picture, {655, bottom}, {this, &PlatformFriends::onAddFriendInfo},
                      BWLocalizedString("STRING_8022"));
    back = placeButton(menu, picture, {655, bottom}, {this, &PlatformFriends::onNoDataFriendLayer},
                       BWLocalizedString("STRING_0007"));
    back->setVisible(false);
    mail = placeButton(menu, picture, {830, bottom}, {this, &PlatformFriends::onUserInfo},
                       BWLocalizedString("STRING_8023"));
    letters = placeNode(friendsLayer.get(), make<LetterCount>(), {872, 84});
    nobody = placeText(friendsLayer.get(), BWLocalizedString("FRIENDS_NOBODY"), {480, 320}, fonts::normal,
                       inks::dark, Align::Center, 640);
    nobody->setVisible(false);
}

void PlatformFriends::onEnter() {
    Listening::onEnter();
    if (wasBound) {
        server.begin(patience);
        FacebookController::singleton()->RequestFriendsInfo();
    }
    PackSend::singleton()->sendRequestFriendsMSG(false);
}

void PlatformFriends::onExit() {
    Listening::onExit();
    SaveProgress::singleton()->saveRoleNicknametoPilst(Settings::facebookNickName);
}

void PlatformFriends::showMyNickName() {
    constexpr int32_t width = 11;
    nickname->setText(getStringWithLength(social()->getPlatformName(), width));
}

// --- Who he is on the platform ---

void PlatformFriends::onBindPlatformClick() { FacebookController::singleton()->BeginBindPlatform(); }

void PlatformFriends::dealwithLoginFacebook() {
    server.begin(patience);
    showFriendsLayer();
    FacebookController::singleton()->RequestFriendsInfo();
}

void PlatformFriends::eventBindSocailIdReq(bool bound) {
    if (!bound) return;
    if (!wasBound) showFriendsLayer();
    PackSend::singleton()->sendFacebookID();
}

// The mailbox lies in their place.
void PlatformFriends::showFriendsLayer() {
    bindLayer->setVisible(false);
    friendsLayer->setVisible(!mailbox);
}

// --- Friends ---

void PlatformFriends::showList(bool plays) {
    playing = plays;
    add->setVisible(playing);
    back->setVisible(!playing);
    if (pager) pager->moveToPage2(1);
    dealwithFriensInfo();
}

void PlatformFriends::dealwithFriensInfo() {
    server.end();
    const int32_t page = pager ? pager->getCurrentPage() : 1;
    if (pager) pager->removeFromParent();
    pager = nullptr;
    cards.clear();
    const auto pages = makePages();
    nobody->setVisible(pages.empty());
    if (pages.empty()) return;
    pager = make<PagedScrollLayer>(pages, engine::Rect{20, 50, 440, 210});
    friendsLayer->addChild(pager, pagerZ);
    pager->addArrowTo(false, friendsLayer.get(), arrowZ, {72, 310});
    pager->addArrowTo(true, friendsLayer.get(), arrowZ, {880, 310});
    pager->moveToPage3(std::min(page, int32_t(pages.size())));
    social()->BeginLoadHeadImage(playing ? 0 : 1);
}

std::vector<Ref<engine::Layer>> PlatformFriends::makePages() {
    constexpr int32_t columns = 4;
    const int32_t number = playing ? socialDesk().getFriendInfoTotal() : socialDesk().getNoDataUserTotal();
    std::vector<Ref<engine::Layer>> pages;
    for (int32_t i = 0; i < number; ++i) {
        if (i % perPage == 0) {
            pages.push_back(make<engine::Layer>());
            pages.back()->setContentSize({440, 210});
        }
        const auto card = make<friendInfoPart>(socialDesk().getUserInfoAtIndex(playing, i), playing,
                                               engine::Callback{this, &PlatformFriends::onFriend},
                                               engine::Callback{this, &PlatformFriends::onLetters});
        const int32_t column = i % columns, row = i % perPage / columns;
        placeNode(pages.back().get(), card, {115 + 170 * float(column), 225 - 190 * float(row)});
        cards[card->who.platformID] = card;
    }
    return pages;
}

void PlatformFriends::dealwithHeadImage(const std::string& id) {
    if (friendInfoPart* card = lookUp(cards, id)) card->showFace();
}

void PlatformFriends::dealwithInviteFriendSucceed(const std::string& id) {
    social()->removeNoDataFriInfo(id);
    if (!playing) dealwithFriensInfo();
}

void PlatformFriends::onFriend(friendInfoPart* card) {
    const std::string& id = card->who.platformID;
    if (!playing) return PackSend::singleton()->sendInviteFriend(_PlatformFacebook, id);
    server.begin(patience);
    PackSend::singleton()->sendVisitFrend(id);
    ScriptMgr::singleton()->onVisitFriend();
}

void PlatformFriends::receiveVisitFriend(const _visitFriend& shown) {
    server.end();
    onReturnVisitFriend();
    visit = make<VisitFriendView>(shown, engine::Callback{this, &PlatformFriends::onReturnVisitFriend});
    addChild(visit, visitZ);
    visit->show();
    AchieveStatistics::singleton()->AddStatisticsVisitFriendsPerson(shown.platformID);
}

void PlatformFriends::onReturnVisitFriend() {
    if (visit) visit->removeFromParent();
    visit = nullptr;
}

// --- Letters ---

void PlatformFriends::receiveMsgNum(const engine::Value& counts) {
    if (counts["result"].toInt() != 0) return;
    const int64_t waiting =
        counts["num_leave_msg"].toInt64() + counts["num_present"].toInt64() + counts["num_require"].toInt64();
    letters->show(waiting);
    BWSetSpriteHighlight(mail->sprite(), waiting > 0);
}

void PlatformFriends::openMail(bool hasNews, const std::string& friendID) {
    if (mailbox) return;
    mailbox = make<MessagaDataLayer>(hasNews);
    addChild(mailbox, pagerZ);
    bindLayer->setVisible(false);
    friendsLayer->setVisible(false);
    mailbox->showWithFriend(friendID);
}

void PlatformFriends::onSysMsgClicked() { openMail(true, ""); }

// --- Codes ---

void PlatformFriends::openCode(const Ref<ViewLayer>& dialog) {
    if (code) code->removeFromParent();
    code = dialog;
    addChild(code, codeZ);
    code->show();
}

void PlatformFriends::OnShowMyInviteCode() { openCode(make<InviteCodeView>()); }

void PlatformFriends::OnGetInviteAwards() {
    if (Settings::usedInvitationCode) return (void)MessageBox::showOK(BWLocalizedString("STRING_0070"));
    openCode(make<InviteGetAwardView>());
}
