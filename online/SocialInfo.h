#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/engine/Value.h"

// A friend on the social platform who plays the game.
struct UserInfo {
    std::string platformID, name;
    int64_t roleID = 0;
};

// The player among his friends: who he is on the social platform, and what the server last told of the others.
// Main thread only.
class SocialInfo {
public:
    static SocialInfo* singleton();
    static void cleanupSingleton();

    // Empty until the platform has reported him.
    const std::string& getPlatformID() const { return platformID; }
    const std::string& getPlatformName() const { return platformName; }
    void setPlatformUser(std::string id, std::string name);

    // Each friend once.
    void AddUserInfoObj(const UserInfo& user);
    const UserInfo* getUserInfoAtID(const std::string& id) const;

    // The friends' ships and treasures may be asked for once in six minutes of server time.
    bool canRequestFriendsData() const;
    void onFriendsData(int32_t serverTime, int32_t friends);
    // Whether the ships of some friend are known; safe on every thread.
    static bool hasFriendsData() { return friendsDataHeld; }

    // How many messages wait in the mailbox; the server is asked again when the counts are some minutes old.
    const engine::Value& getMsgObject() const { return messageCounts; }
    void setMsgObject(engine::Value counts);
    bool areMessageCountsFresh() const;

private:
    static std::unique_ptr<SocialInfo> instance;
    static inline std::atomic<bool> friendsDataHeld = false;

    std::string platformID, platformName;
    std::vector<UserInfo> friends;
    bool friendsDataKnown = false;
    int32_t friendsDataTime = 0;
    engine::Value messageCounts;
    int64_t messageCountsTime = 0;
};
