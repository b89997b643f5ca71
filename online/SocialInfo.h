#pragma once

#include <memory>
#include <string>

// The player among his friends: who he is on the social platform. Main thread only.
class SocialInfo {
public:
    static SocialInfo* singleton();
    static void cleanupSingleton();

    // Empty until the platform has reported him.
    const std::string& getPlatformID() const { return platformID; }
    const std::string& getPlatformName() const { return platformName; }
    void setPlatformUser(std::string id, std::string name);

private:
    static std::unique_ptr<SocialInfo> instance;

    std::string platformID, platformName;
};
