#include "online/SocialInfo.h"

#include <algorithm>

#include "controller/GameController.h"
#include "platform/engine/Clock.h"
#include "platform/engine/UserDefaults.h"

namespace {

constexpr int32_t friendsDataInterval = 360;
constexpr int32_t messageInterval = 300;

} // namespace

std::unique_ptr<SocialInfo> SocialInfo::instance;

SocialInfo* SocialInfo::singleton() {
    if (!instance) instance = std::make_unique<SocialInfo>();
    return instance.get();
}

void SocialInfo::cleanupSingleton() {
    instance.reset();
    friendsDataHeld = false;
}

void SocialInfo::setPlatformUser(std::string id, std::string name) {
    platformID = std::move(id);
    platformName = std::move(name);
}

void SocialInfo::AddUserInfoObj(const UserInfo& user) {
    if (!getUserInfoAtID(user.platformID)) friends.push_back(user);
}

const UserInfo* SocialInfo::getUserInfoAtID(const std::string& id) const {
    const auto user = std::ranges::find(friends, id, &UserInfo::platformID);
    return user == friends.end() ? nullptr : &*user;
}

bool SocialInfo::canRequestFriendsData() const {
    return !friendsDataKnown ||
           GameController::singleton()->getServerTime() - friendsDataTime > friendsDataInterval;
}

void SocialInfo::onFriendsData(int32_t serverTime, int32_t friends) {
    friendsDataHeld = friends > 0;
    friendsDataKnown = true;
    friendsDataTime = serverTime;
}

void SocialInfo::setMsgObject(engine::Value counts) {
    messageCounts = std::move(counts);
    messageCountsTime = engine::Clock::seconds();
}

bool SocialInfo::areMessageCountsFresh() const {
    return engine::Clock::seconds() - messageCountsTime <=
           engine::UserDefaults::getInteger("SocialMsgInterval", messageInterval);
}
