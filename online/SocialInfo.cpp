/*
 * Remembers the player's friends, what they show, the counts of his mailbox and the faces of mine
 * owners. Callers fill the lists from answers that come in; the time checks tell them when to ask
 * again, and Resource fetches the faces, which return through AddHeadImage or addMineUserHeadsp.
 * The flag friendsDataHeld mirrors the shown data for other threads, so each change to that data
 * has to keep it right.
 */
#include "online/SocialInfo.h"

#include <algorithm>
#include <cstdlib>

#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "foundation/Chance.h"
#include "foundation/Lookup.h"
#include "online/Resource.h"
#include "platform/engine/Clock.h"
#include "platform/engine/UserDefaults.h"
#include "world/NpcStrategy.h"

namespace {

constexpr int32_t friendsDataInterval = 360;
constexpr int32_t usualMessageInterval = 300;
constexpr size_t friendsPerDownload = 20;

// Works on const and changeable lists alike. The pointer holds only until the list changes.
template <class List>
auto* findByID(List& list, const std::string& id) {
    const auto found = std::ranges::find(list, id, &std::ranges::range_value_t<List>::platformID);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

std::unique_ptr<SocialInfo> SocialInfo::instance;

SocialInfo* SocialInfo::singleton() {
    if (!instance) instance = std::make_unique<SocialInfo>();
    return instance.get();
}

void SocialInfo::cleanupSingleton() {
    instance.reset();
    // The flag is static and outlives the instance, so it would go on reporting data that is gone.
    friendsDataHeld = false;
}

// Until the server names an interval, the stored setting applies, or else 300 seconds.
SocialInfo::SocialInfo()
    : messageInterval(engine::UserDefaults::getInteger("SocialMsgInterval", usualMessageInterval)) {}

void SocialInfo::setPlatformUser(std::string id, std::string name) {
    platformID = std::move(id);
    platformName = std::move(name);
}

// --- Friends ---

void SocialInfo::add(std::vector<UserInfo>& list, UserInfo user) {
    // A second entry with the same id is dropped; the first one stays as it was.
    if (!findByID(list, user.platformID)) list.push_back(std::move(user));
}

void SocialInfo::removeNoDataFriInfo(const std::string& id) {
    std::erase_if(strangers, [&](const UserInfo& user) { return user.platformID == id; });
}

void SocialInfo::ClearFriends() {
    friends.clear();
    strangers.clear();
}

const UserInfo* SocialInfo::getUserInfoAtID(const std::string& id) const {
    // Friends who play come first, should an id be in both lists.
    const UserInfo* user = findByID(friends, id);
    return user ? user : findByID(strangers, id);
}

// --- What friends show ---

void SocialInfo::AddVisitFriendObj(_visitFriend shown) {
    // From the 22nd on, further friends are dropped without a word.
    if (friendsData.size() >= mostShown) return;
    friendsData.push_back(std::move(shown));
    // Set after the entry is in the list, so the flag doesn't announce data before it is there.
    friendsDataHeld = true;
}

const _visitFriend* SocialInfo::GetVisitFriendFromArray(const std::string& id) const {
    return findByID(friendsData, id);
}

void SocialInfo::ClearFriendsGameData() {
    friendsData.clear();
    friendsDataHeld = false;
}

void SocialInfo::updataFriendShips() const { FriendShipStrategy::singleton()->updateFriendshipBuffer(friendsData); }

bool SocialInfo::canRequestFriendsData() const {
    // The first request is free. The distance is taken without its sign, so a server time that has
    // jumped back by more than 360 seconds also allows a new one.
    return !friendsDataKnown || std::abs(gameClock().getServerTime() - friendsDataTime) > friendsDataInterval;
}

void SocialInfo::onFriendsData(int32_t serverTime) {
    friendsDataKnown = true;
    friendsDataTime = serverTime;
}

// Picks a run of neighbours at a random start. With 50 friends the start is drawn with the bounds
// 0 and 30, which leaves 20 from even the last start; with 12 both bounds are 0 and the whole list
// is taken.
std::vector<std::string> SocialInfo::FindRandFriendToDownload() const {
    const size_t number = std::min(friends.size(), friendsPerDownload);
    const auto first = friends.begin() + randomIntBetween(0, int32_t(friends.size() - number));
    std::vector<std::string> ids;
    std::transform(first, first + ptrdiff_t(number), std::back_inserter(ids),
                   [](const UserInfo& user) { return user.platformID; });
    return ids;
}

// --- The mailbox ---

void SocialInfo::setMsgObject(engine::Value counts) {
    // Read before counts is moved away below. Without a positive interval the former one stays.
    if (const int32_t interval = counts["interval"].toInt(); interval > 0) messageInterval = interval;
    messageCounts = std::move(counts);
    messageCountsTime = engine::Clock::seconds();
}

bool SocialInfo::areMessageCountsFresh() const {
    return std::abs(engine::Clock::seconds() - messageCountsTime) <= messageInterval;
}

// --- Faces ---

void SocialInfo::BeginLoadHeadImage(int32_t type) {
    std::vector<std::string> ids;
    for (const UserInfo& user : type == _HeadImageFriends ? friends : strangers) ids.push_back(user.platformID);
    Resource::singleton()->beginLoadImage(type, ids);
}

void SocialInfo::AddHeadImage(const std::string& id, const std::string& picture) {
    for (std::vector<UserInfo>* list : {&friends, &strangers}) {
        if (UserInfo* user = findByID(*list, id)) user->headImage = picture;
    }
    // The notice goes out even if neither list knows the id.
    notices().NoticeDownLoadHeadImage(id);
}

void SocialInfo::addMineUserInfo(const std::string& id) {
    // A captain already entered keeps the face that has come for him.
    if (!id.empty()) mineOwners.try_emplace(id);
}

void SocialInfo::beginLoadHeadImageForMineUser() {
    std::vector<std::string> ids;
    for (const auto& [id, face] : mineOwners) {
        // Asks only for faces that are still missing.
        if (face.empty()) ids.push_back(id);
    }
    Resource::singleton()->beginLoadImage(_HeadImageMineOwners, ids);
}

void SocialInfo::addMineUserHeadsp(const std::string& id, const std::string& picture) {
    std::string* face = lookUp(mineOwners, id);
    // A face may arrive after clearMineUserHeadsp has emptied the map; it is then dropped without
    // a notice.
    if (!face) return;
    *face = picture;
    notices().NoticeDownLoadHeadImage(id);
}

std::string SocialInfo::getMineUserHead(const std::string& id) const {
    const std::string* face = lookUp(mineOwners, id);
    return face ? *face : "";
}
