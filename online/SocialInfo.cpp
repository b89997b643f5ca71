#include "online/SocialInfo.h"

std::unique_ptr<SocialInfo> SocialInfo::instance;

SocialInfo* SocialInfo::singleton() {
    if (!instance) instance = std::make_unique<SocialInfo>();
    return instance.get();
}

void SocialInfo::cleanupSingleton() { instance.reset(); }

void SocialInfo::setPlatformUser(std::string id, std::string name) {
    platformID = std::move(id);
    platformName = std::move(name);
}
