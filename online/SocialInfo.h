#pragma once

#include <atomic>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "platform/engine/Value.h"
#include "world/OtherPlayers.h"

// A friend on the social platform.
struct UserInfo {
    std::string platformID, name;
    // 0 for one who doesn't play the game: he can be invited.
    int64_t roleID = 0;
    // Letters that he has left for the player.
    int32_t messageCount = 0;
    // His face, by its picture's name; empty until it has come.
    std::string headImage;
};

// The player among his friends: who he is on the social platform, and what the server last told of the others.
// Main thread only.
class SocialInfo {
public:
    static SocialInfo* singleton();
    static void cleanupSingleton();
    SocialInfo();

    // Empty until the platform has reported him.
    const std::string& getPlatformID() const { return platformID; }
    const std::string& getPlatformName() const { return platformName; }
    void setPlatformUser(std::string id, std::string name);

    // --- Friends: those who play, and those whom he can invite; each once ---
    const std::vector<UserInfo>& getFriends() const { return friends; }
    const std::vector<UserInfo>& getNoDataFriends() const { return strangers; }
    void AddUserInfoObj(UserInfo user) { add(friends, std::move(user)); }
    void AddNoDataUserObj(UserInfo user) { add(strangers, std::move(user)); }
    void removeNoDataFriInfo(const std::string& id);
    void ClearFriends();
    // Of either list; none for a stranger.
    const UserInfo* getUserInfoAtID(const std::string& id) const;

    // --- What friends show: ships, officer and treasures; their fleets are met at sea ---
    static constexpr size_t mostShown = 21;
    void AddVisitFriendObj(_visitFriend shown);
    const _visitFriend* GetVisitFriendFromArray(const std::string& id) const;
    void ClearFriendsGameData();
    void updataFriendShips() const;
    // Whether the ships of some friend are known; safe on every thread.
    static bool hasFriendsData() { return friendsDataHeld; }

    // The friends may be asked for once in six minutes of server time.
    bool canRequestFriendsData() const;
    void onFriendsData(int32_t serverTime);
    // Up to 20 of those who play, next to each other in the list.
    std::vector<std::string> FindRandFriendToDownload() const;

    // --- A visit ---
    // The friend whom he visits has got a present from him today, or was asked for one.
    bool presentGiven = false, presentAskedFor = false;

    // --- The mailbox ---
    // How many messages wait in it. The answer also says after how many seconds to ask again.
    const engine::Value& getMsgObject() const { return messageCounts; }
    void setMsgObject(engine::Value counts);
    bool areMessageCountsFresh() const;
    // Those, and the announcements that he hasn't read.
    int32_t unreadMessages = 0;

    // --- Faces ---
    // Of the friends who play (0), or of the others (1).
    void BeginLoadHeadImage(int32_t type);
    // A friend's face has come.
    void AddHeadImage(const std::string& id, const std::string& picture);
    // Captains who hold mine islands, by their platform ids.
    void addMineUserInfo(const std::string& id);
    void beginLoadHeadImageForMineUser();
    void addMineUserHeadsp(const std::string& id, const std::string& picture);
    // The picture's name; empty until it has come.
    std::string getMineUserHead(const std::string& id) const;
    void clearMineUserHeadsp() { mineOwners.clear(); }

private:
    static void add(std::vector<UserInfo>& list, UserInfo user);

    static std::unique_ptr<SocialInfo> instance;
    static inline std::atomic<bool> friendsDataHeld = false;

    std::string platformID, platformName;
    std::vector<UserInfo> friends, strangers;
    std::vector<_visitFriend> friendsData;
    bool friendsDataKnown = false;
    int32_t friendsDataTime = 0;
    engine::Value messageCounts;
    int64_t messageCountsTime = 0;
    int32_t messageInterval;
    // By their ids; the faces may still be on their way.
    std::map<std::string, std::string> mineOwners;
};
