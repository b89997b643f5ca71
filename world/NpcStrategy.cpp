/*
 * Keeps fleets that sail by themselves in two maps by name, and moves them between reserve and
 * sea. A refresh draws ships at random, and setOut sends them from a port near the given city to
 * another; update moves those at sea, and removeFromSea brings one back. Merchants are made once,
 * while friends' and best players' fleets are made anew when their lists arrive, which empties
 * both maps. A ship changes maps as a whole map node, so its name must stay equal to its key.
 */
#include "world/NpcStrategy.h"

#include <algorithm>

#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/Player.h"
#include "model/ShipBase.h"
#include "online/CAchieve.h"
#include "online/SocialInfo.h"
#include "foundation/Settings.h"
#include "world/NpcMgr.h"
#include "world/Sail.h"

namespace {

constexpr int32_t usualCrowd = 3;
// The last one is the city itself.
constexpr int32_t lastNeighbour = 4;

constexpr struct {
    const char* name;
    uint32_t shipType;
} merchants[] = {
    {"RobotFleetName_001", 112004}, {"RobotFleetName_002", 114010}, {"RobotFleetName_003", 243018},
    {"RobotFleetName_004", 243021}, {"RobotFleetName_005", 114010}, {"RobotFleetName_006", 243021},
    {"RobotFleetName_007", 242013},
};

const City* anyNeighbour(const City& city) {
    return CCityManager::singleton()->GetCity(city.getAdjacentCityIDByIndex(randomIntBetween(0, lastNeighbour)));
}

} // namespace

// --- All fleets ---

void NpcStrategy::update(float dt) {
    // Who arrives or meets a storm leaves the sea.
    const auto fleets = atSea;
    // The loop runs over a copy, since an update may take ships out of atSea. The lookup skips
    // those that an earlier update in this round has removed.
    for (const auto& [name, ship] : fleets) {
        if (atSea.contains(name)) ship->update(dt);
    }
}

// An unknown name extracts an empty node, and inserting that reports false.
bool NpcStrategy::removeFromSea(const std::string& name) { return reserve.insert(atSea.extract(name)).inserted; }

// The index counts in order of names, so it shifts when a ship sets out or returns.
Robot* NpcStrategy::currentShipAtIndex(int32_t index) const {
    return FunctionMgr::singleton()->isOpen(Function::NpcShip) ? elementAt(atSea, index) : nullptr;
}

Robot* NpcStrategy::drawFromReserve() const {
    return elementAt(reserve, randomIntBetween(0, int32_t(reserve.size()) - 1));
}

void NpcStrategy::setOut(Robot& ship, const City& city) {
    // The goal is a neighbour of the start, not of the city. If either is null, the ship is left
    // untouched in the reserve.
    const City* start = anyNeighbour(city);
    const City* goal = start ? anyNeighbour(*start) : nullptr;
    if (!goal) return;
    ship.position = start->getPort();
    ship.startCity = start->getID();
    ship.destCity = goal->getID();
    ship.setNextAction(engine::make<Sail>(ship, goal->getPort()));
    atSea.insert(reserve.extract(ship.name));
}

// --- Merchants ---

RobotStrategy* RobotStrategy::singleton() {
    static RobotStrategy strategy;
    return &strategy;
}

// Runs at the first call of singleton(), so the merchants keep the localized names of that moment.
RobotStrategy::RobotStrategy() {
    for (const auto& merchant : merchants) {
        const auto ship = engine::make<Robot>();
        ship->name = BWLocalizedString(merchant.name);
        ship->shipTypeID = merchant.shipType;
        const ShipBase* type = ShipBase::GetShipBase(merchant.shipType);
        ship->speed = type ? type->getAttributes().speed : 0;
        reserve.emplace(ship->name, ship);
    }
}

void RobotStrategy::refresh(const City& city) {
    // Drawn once, before anybody sets out: with one merchant at sea, one or two more follow.
    for (int32_t more = randomIntBetween(1, usualCrowd - numberOnSea()); more > 0; --more) {
        Robot* merchant = drawFromReserve();
        if (!merchant) return;
        merchant->fleetSize = randomIntBetween(1, 3);
        setOut(*merchant, city);
    }
}

// --- Friends ---

FriendShipStrategy* FriendShipStrategy::singleton() {
    static FriendShipStrategy strategy;
    return &strategy;
}

void FriendShipStrategy::refresh(const City& city) {
    if (reserve.empty()) return;
    // With none at sea and two in reserve, min(3, 2) lets one or two set out.
    const int32_t most = std::min(usualCrowd - numberOnSea(), int32_t(reserve.size()));
    for (int32_t more = randomIntBetween(1, most); more > 0; --more) {
        if (Robot* ship = drawFromReserve()) setOut(*ship, city);
    }
}

void FriendShipStrategy::updateFriendshipBuffer(const std::vector<_visitFriend>& friends) {
    // Even an empty list counts as being online; hasFleets() tells whether anyone can sail.
    NpcMgr::singleton()->setNetState(_netWorkOnline);
    reserve.clear();
    atSea.clear();
    for (const _visitFriend& each : friends) {
        const UserInfo* user = SocialInfo::singleton()->getUserInfoAtID(each.platformID);
        if (!user || each.ships[0].id == 0) continue;
        const auto ship = engine::make<FriendShip>(each);
        ship->name = user->name;
        // Of two friends with the same name, emplace keeps the first.
        reserve.emplace(ship->name, ship);
    }
}

// --- The best players ---

AchievementStrategy* AchievementStrategy::singleton() {
    static AchievementStrategy strategy;
    return &strategy;
}

void AchievementStrategy::refresh(const City& city) {
    const size_t number = Settings::IsOpenEffect ? 2 : 1;
    // When two are wanted and one is left in reserve, none sets out.
    if (reserve.size() < number) return;
    for (size_t i = 0; i < number; ++i) {
        // The cast holds because updateTopAchieveShipBuffer puts only TopAchieveShip into this
        // reserve. Drawing the player's own fleet uses up the turn.
        auto* ship = static_cast<TopAchieveShip*>(drawFromReserve());
        // Nobody meets himself.
        if (ship && ship->owner.roleID != player().getRoleID()) setOut(*ship, city);
    }
}

Robot* AchievementStrategy::currentShipAtIndex(int32_t index) const {
    return FunctionMgr::singleton()->isOpen(Function::Social) ? NpcStrategy::currentShipAtIndex(index) : nullptr;
}

void AchievementStrategy::updateTopAchieveShipBuffer() {
    reserve.clear();
    atSea.clear();
    for (const _AchieveTopPlayer& captain : CAchieve::singleton()->getTopPlayers()) {
        if (captain.ships.empty()) continue;
        const auto ship = engine::make<TopAchieveShip>(captain);
        reserve.emplace(ship->name, ship);
    }
}
