#include "controller/SocialCommands.h"

#include "online/PackSend.h"

void SocialCommands::RequestBindSocialAccount(int32_t platform, const std::string& id) {
    PackSend::singleton()->sendBindSocialAccountRequest(platform, id);
}
