/*
 * Decides which computer-steered fleets are on the sea and hands them out by index. Ordinary
 * fleets come from one of two strategies, friends or robots, while achievement fleets are kept
 * apart and run beside them. Every call asks for the current strategy anew, so a change of the
 * network's state switches the visible fleets at once.
 */
#include "world/NpcMgr.h"

#include <algorithm>

#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "foundation/Settings.h"
#include "world/NpcStrategy.h"

namespace {

// Around them the fleets of a sea set out.
constexpr uint32_t firstPorts[] = {1011, 2001, 4014, 5002, 7001, 8001, 9012};

} // namespace

NpcMgr* NpcMgr::singleton() {
    static NpcMgr manager;
    return &manager;
}

NpcStrategy* NpcMgr::strategy() const {
    FriendShipStrategy* friends = FriendShipStrategy::singleton();
    // Friends need both the online state and fleets to show; otherwise robots sail.
    if (netState == _netWorkOnline && friends->hasFleets()) return friends;
    return RobotStrategy::singleton();
}

void NpcMgr::generateNpc(const City* city) {
    if (!FunctionMgr::singleton()->isOpen(Function::NpcShip)) return clear();
    if (!city) return;
    strategy()->refresh(*city);
    AchievementStrategy::singleton()->refresh(*city);
}

void NpcMgr::crossingRefresh(uint32_t mapID) {
    for (const uint32_t port : firstPorts) {
        // The thousands of a port's number are its map: 4014 / 1000 is 4. A map without a port in
        // the list gets no new fleets here.
        if (port / 1000 == mapID) generateNpc(CCityManager::singleton()->GetCity(port));
    }
}

void NpcMgr::update(float dt) {
    strategy()->update(dt);
    AchievementStrategy::singleton()->update(dt);
}

// Also those that the network's state has taken out of sight: they belong to the sea that one leaves.
void NpcMgr::clear() {
    RobotStrategy::singleton()->clear();
    FriendShipStrategy::singleton()->clear();
    AchievementStrategy::singleton()->clear();
}

void NpcMgr::removeFromSea(const std::string& name) { strategy()->removeFromSea(name); }

int32_t NpcMgr::numberOfNpcOnSea() const {
    if (!FunctionMgr::singleton()->isOpen(Function::NpcShip)) return 0;
    const int32_t number = strategy()->numberOnSea();
    // With the effects switched off, at most one ordinary fleet is counted.
    return Settings::IsOpenEffect ? number : std::min(number, 1);
}

Robot* NpcMgr::currentNpcAtIndex(int32_t index) const { return strategy()->currentShipAtIndex(index); }

Robot* NpcMgr::fleetAtIndex(int32_t index) const {
    const int32_t ordinary = numberOfNpcOnSea();
    // Achievement fleets follow the ordinary ones: with 5 of those, index 7 is achievement fleet
    // 2.
    return index < ordinary ? currentNpcAtIndex(index)
                            : AchievementStrategy::singleton()->currentShipAtIndex(index - ordinary);
}
