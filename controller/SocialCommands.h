#pragma once

#include <cstdint>
#include <string>

// Friends, and the social platform on which the player has them.
class SocialCommands {
public:
    void RequestBindSocialAccount(int32_t platform, const std::string& id);
};
