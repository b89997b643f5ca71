#include "world/ResourceFight.h"

#include "model/FunctionMgr.h"
#include "platform/engine/Clock.h"

namespace {

void openSea(bool on) {
    for (const Function function : {Function::Bosses, Function::NpcShip, Function::AutoSailCities}) {
        FunctionMgr::singleton()->setOpen(function, on);
    }
}

} // namespace

ResourceFight* ResourceFight::singleton() {
    static ResourceFight fight;
    return &fight;
}

void ResourceFight::dealFunctionInResFight() { openSea(false); }
void ResourceFight::dealFunctionOutResFight() { openSea(true); }

void ResourceFight::onEnterBackGround() {
    if (isFighting()) leftAt = engine::Clock::seconds();
}

void ResourceFight::onEnterForeground() {
    if (isFighting()) awaySeconds += engine::Clock::seconds() - leftAt;
}
