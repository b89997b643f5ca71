/*
 * Runs a fleet that patrols between two mine islands and decides at the start of a leg whose ships
 * it shows. The first leg is set by setOut; after that update watches for the arrival and reSail
 * picks the next pair of islands. The owner follows from the island of departure: a captain's
 * fleet if he holds it with ships, otherwise the guards of the grade. New starts and ends are
 * chosen among islands that no other patrol uses, which spreads the fleets out.
 */
#include "world/MineNpcShip.h"

#include <algorithm>

#include "controller/MineCommands.h"
#include "foundation/Chance.h"
#include "model/ShipBase.h"
#include "world/MineIslandMgr.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshMineNpc.h"
#include "world/ResourceFight.h"
#include "world/Sail.h"

namespace {

engine::Point placeOf(int32_t island) { return mineDesk().getReachablePointByIslandID(island); }

const MineIsland* islandHere(int32_t id) {
    return MineIslandMgr::singleton()->getMineIslandByGradeAndID(ResourceFight::singleton()->getAtGrade(), id);
}

// None for guards. A captain may hold an island without any ship.
const _mineOccupyPlayer* fleetAt(const MineIsland* island) {
    if (!island || !island->isHeld() || island->isPlayers() || island->occupier.ships.empty()) return nullptr;
    return &island->occupier;
}

// The first island where no patrol begins, or where none ends.
int32_t untaken(const std::vector<int32_t>& islands, int32_t MineNpcShip::*end) {
    // The member pointer lets one search serve both ends of a patrol. The answer is -1 when every
    // island is taken.
    const PirateShipMgr* patrols = PirateShipMgr::singleton();
    const auto isTaken = [&](int32_t island) {
        for (int32_t slot = 0; slot < patrols->numberOfCurPirates(); ++slot) {
            // Other kinds of pirate ships share this list; the cast gives null for them.
            const auto* patrol = dynamic_cast<const MineNpcShip*>(patrols->currentPirateAtIndex(slot));
            if (patrol && patrol->*end == island) return true;
        }
        return false;
    };
    const auto island = std::ranges::find_if_not(islands, isTaken);
    return island == islands.end() ? -1 : *island;
}

} // namespace

// --- Whose it is ---

bool MineNpcShip::becomeGuards() {
    const uint32_t guard =
        MineIslandMgr::singleton()->mineDataByGrade(ResourceFight::singleton()->getAtGrade()).pirateID;
    const ShipBase* ship = ShipBase::GetShipBase(guard);
    if (!ship) return false;
    become(*ship);
    occupier = {};
    return true;
}

void MineNpcShip::becomeFleetOf(const _mineOccupyPlayer& captain) {
    // Needs at least one ship, which fleetAt has checked for both callers.
    const _aPlayerShip& flagship = captain.ships.front();
    templateID = flagship.id;
    name = captain.nickname;
    speed = flagship.attributes.speed;
    fleetSize = int32_t(captain.ships.size());
    occupier = captain;
}

// --- Where it sails ---

bool MineNpcShip::setOut(int32_t from, int32_t to) {
    // Meant for guards; becomeFleetOf replaces it with the captain's own number of ships.
    fleetSize = randomIntBetween(2, 3);
    if (const _mineOccupyPlayer* captain = fleetAt(islandHere(from))) becomeFleetOf(*captain);
    else if (!becomeGuards()) return false;
    position = placeOf(from);
    sail(from, to);
    return true;
}

void MineNpcShip::sail(int32_t from, int32_t to) {
    sourceIsland = from;
    destIsland = to;
    setNextAction(engine::make<Sail>(*this, placeOf(to)));
}

void MineNpcShip::update(float dt) {
    constexpr float reach = 50;
    PirateShip::update(dt);
    // Checked after the base class has updated the ship, so an arrival within 50 units starts the
    // next leg in the same frame.
    if ((placeOf(destIsland) - position).length() <= reach) reSail();
}

void MineNpcShip::reSail() {
    const std::vector<int32_t> islands = RefreshMineNpc::generateNearIslands();
    int32_t from = destIsland;
    // The player has sailed on, and it turns up near him again.
    if (!std::ranges::count(islands, from)) {
        from = untaken(islands, &MineNpcShip::sourceIsland);
        position = placeOf(from);
    }
    // This fleet's destIsland still holds the old goal here. If the fleet is among the listed
    // patrols, the island it has just reached counts as taken and isn't chosen again.
    sail(from, untaken(islands, &MineNpcShip::destIsland));

    fleetSize = randomIntBetween(2, 3);
    const MineIsland* island = islandHere(from);
    if (const _mineOccupyPlayer* captain = fleetAt(island)) becomeFleetOf(*captain);
    // From the player's own island it comes as it was.
    else if (island && !island->isPlayers()) becomeGuards();
}

void MineNpcShip::BegienNavigation() {
    position = placeOf(destIsland);
    // The numbers are passed by value, so sail can swap the two members: a patrol from 3 to 8
    // starts again at 8 and heads for 3.
    sail(destIsland, sourceIsland);
}
