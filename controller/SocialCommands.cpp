/*
 * Passes the player's wishes about his social account and friends on to the platform, the server
 * and the stored friend lists. It holds no state of its own: friends are read from SocialInfo
 * whenever they are asked for, and requests go out through PackSend without a result for the
 * caller.
 */
#include "controller/SocialCommands.h"

#include "controller/GameNotices.h"
#include "foundation/FacebookController.h"
#include "foundation/Lookup.h"
#include "foundation/Settings.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"

// --- The platform ---

void SocialCommands::login() { FacebookController::singleton()->BeginBindPlatform(); }
void SocialCommands::logout() { FacebookController::singleton()->LogoutFacebook(); }

void SocialCommands::RequestBindSocialAccount(int32_t platform, const std::string& id) {
    PackSend::singleton()->sendBindSocialAccountRequest(platform, id);
}

// The name and the platform user are emptied before the notice goes out, so whoever reads them on
// hearing it finds them already gone. The server is told last.
void SocialCommands::clearPlatBindInfo() {
    Settings::facebookNickName.clear();
    SocialInfo::singleton()->setPlatformUser("", "");
    notices().NoticeShowMyNickName();
    PackSend::singleton()->sendUnBindPlatform();
}

// --- Friends ---

int32_t SocialCommands::getFriendInfoTotal() const { return int32_t(SocialInfo::singleton()->getFriends().size()); }

int32_t SocialCommands::getNoDataUserTotal() const {
    return int32_t(SocialInfo::singleton()->getNoDataFriends().size());
}

// The index counts within the list that the flag chooses, so it has to go with the total of that
// same list.
_friendInfo SocialCommands::getUserInfoAtIndex(bool plays, int32_t index) const {
    const SocialInfo* social = SocialInfo::singleton();
    const UserInfo* user = elementAt(plays ? social->getFriends() : social->getNoDataFriends(), index);
    return user ? _friendInfo{user->platformID, user->name, user->messageCount} : _friendInfo();
}

void SocialCommands::SendInviteCodeGetAwards(const std::string& code, const std::vector<INVATEITEMINFO>& items) {
    PackSend::singleton()->sendInviteCodeAward(code, items);
}
