/*
 * Passes requests to the Java side and acts on its answers. A request for friends or for a
 * download raises a flag and asks for the player's own account; RequestMyPlatformSuccess then
 * stores that account and lets the flags choose what follows. The friends' answer comes second and
 * uses the id stored by the first. It compares the new list with the kept one to decide whether to
 * query the friends' game data.
 */
#include "foundation/FacebookController.h"

#include <algorithm>

#include "controller/GameNotices.h"
#include "controller/SocialCommands.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/Settings.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "platform/engine/Log.h"

namespace {

// As the server numbers the platforms.
constexpr int32_t facebook = 1;

} // namespace

FacebookController* FacebookController::singleton() {
    static FacebookController controller;
    return &controller;
}

bool FacebookController::IsBindPlatform() const {
    const bool bound = IsBindPlatformJNI();
    engine::log("FacebookController::IsBindPlatform() bool = %i", bound);
    return bound;
}

void FacebookController::BeginBindPlatform() { BeginBindPlatformJNI(); }

void FacebookController::LogoutFacebook() {
    haveMyInfo = false;
    LogoutFacebookJNI();
}

void FacebookController::inviteFriends(const std::string& text) {
    invitationText = text;
    inviteFriendsJNI(text);
}

void FacebookController::RequestMyPlatform() { RequestMyPlatformJNI(); }

void FacebookController::RequestFriendsInfo() {
    // Raised before the call, so that the answer finds it however soon it comes.
    friendsWanted = true;
    RequestMyPlatform();
}

void FacebookController::RequestForDownloadSave() {
    downloadWanted = true;
    RequestMyPlatform();
}

void FacebookController::RequestMyPlatformSuccess() {
    const auto name = getMyFacebookNameJNI();
    const auto id = getMyFacebookIdJNI();
    // Both are needed: when either is missing, the stored account stays as it was.
    if (name && id) {
        engine::log("FacebookController::RequestMyPlatformSuccess my name === %s", name->c_str());
        engine::log("FacebookController::RequestMyPlatformSuccess my id === %s", id->c_str());
        Settings::facebookNickName = *name;
        SocialInfo::singleton()->setPlatformUser(*id, *name);
        myID = *id;
        // A wanted download is announced in place of binding the account.
        if (downloadWanted) notices().NoticeBackFacebookID();
        else socialDesk().RequestBindSocialAccount(facebook, myID);
        if (friendsWanted) RequestFriendsInfoJNI();
    } else {
        engine::log("FacebookController::RequestMyPlatformSuccess  Null.");
    }
    // Cleared also when the answer was empty, so that a later plain request does not inherit old
    // wishes.
    friendsWanted = downloadWanted = false;
    haveMyInfo = true;
}

void FacebookController::RequestFriendsPlatformSuccess() {
    const int32_t size = getFriendNumJNI();
    engine::log("FacebookController::RequestFriendsPlatformSuccess %d friends", size);
    notices().NoticeShowMyNickName();
    socialDesk().RequestBindSocialAccount(facebook, myID);
    // Without friends the kept list stays as it is, and no game data is queried.
    if (size < 1) return BWHideActivityIndicator();

    Friends list;
    for (int32_t i = 0; i < size; ++i) {
        list.emplace_back(getFriendIdAtIndexJNI(i), getFriendNameAtIndexJNI(i));
        engine::log("friend %s is %s", list.back().first.c_str(), list.back().second.c_str());
    }
    const auto isKnown = [&](const auto& one) {
        // Compared by id alone, so a changed name does not make a friend new. With A and B kept, a
        // list of A, B and C leads to a query, while A alone is no reason for one.
        return std::ranges::find(friends, one.first, &Friends::value_type::first) != friends.end();
    };
    // Whoever has just joined is seen at once.
    if (!std::ranges::all_of(list, isKnown) || SocialInfo::singleton()->canRequestFriendsData()) {
        PackSend::singleton()->sendQueryFriendsGameData(facebook, list);
    } else {
        notices().NoticeDealWithFriends();
        PackSend::singleton()->sendRequestFriendsMSG(true);
        BWHideActivityIndicator();
    }
    // Last, because the list is given away here, and the comparison above needs the friends kept
    // before.
    SetAllFriendsID(std::move(list));
}
