/*
 * Links the social accounts with the screens and the server: requests leave through PackSend, and
 * news goes to the observers of the Social kind. The login wait has its own kind, and sharing is
 * only counted.
 */
#include "controller/GameController.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "platform/engine/Value.h"

// Only sends the request; nothing is returned, so the caller does not learn the outcome here.
void GameController::RequestBindSocialAccount(int32_t platform, const std::string& id) {
    PackSend::singleton()->sendBindSocialAccountRequest(platform, id);
}

void GameController::NoticeLoginFacebook() {
    notify(ObserverKind::Social, &GameListener::dealwithLoginFacebook);
    notify(ObserverKind::Social, &GameListener::eventAfterBindPlatform);
}

void GameController::NoticeInviteFriendSucceed(const std::string& text) {
    // Without a text neither the server nor the screens hear of the invitation.
    if (text.empty()) return;
    PackSend::singleton()->sendInviteFriendSucceed(1, text);
    notify(ObserverKind::Social, &GameListener::dealwithInviteFriendSucceed, text);
}

void GameController::NoticeBackFacebookID() { notify(ObserverKind::Social, &GameListener::dealwithBackFacebookID); }
void GameController::NoticeShowMyNickName() { notify(ObserverKind::Social, &GameListener::showMyNickName); }
void GameController::NoticeDealWithFriends() { notify(ObserverKind::Social, &GameListener::dealwithFriensInfo); }

void GameController::notifySocialReceiveMsgNum(const engine::Value& counts) {
    notify(ObserverKind::Social, &GameListener::receiveMsgNum, counts);
}

void GameController::NoticeDownLoadHeadImage(const std::string& id) {
    notify(ObserverKind::Social, &GameListener::dealwithHeadImage, id);
}

void GameController::waitPlaydeckLoginComplete() {
    notify(ObserverKind::WaitPlaydeckLoginComplete, &GameListener::eventWaitPlaydeckLoginComplete);
}

void GameController::onShareSuccess() { AchieveStatistics::singleton()->AddStatisticsShareGame(); }

// Picks the first name that exists: the account, then the platform name, then the role number.
// With both texts empty and role 42 the result is "42", so it is never empty.
std::string GameController::socialPlayer() const {
    const std::string account = PackSend::singleton()->getUserID();
    if (!account.empty()) return account;
    const std::string& platform = SocialInfo::singleton()->getPlatformName();
    return platform.empty() ? std::to_string(getPlayerRoleID()) : platform;
}
