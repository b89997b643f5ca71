#include "world/ResourceFight.h"

#include "platform/engine/Clock.h"

ResourceFight* ResourceFight::singleton() {
    static ResourceFight fight;
    return &fight;
}

void ResourceFight::onEnterBackGround() {
    if (isFighting()) leftAt = engine::Clock::seconds();
}

void ResourceFight::onEnterForeground() {
    if (isFighting()) awaySeconds += engine::Clock::seconds() - leftAt;
}
