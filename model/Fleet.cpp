/*
 * Keeps the numbers that the ships share, and cuts sailors and supply down to the ships' room when
 * the list of ships changes. The limits are summed anew from the ships' maximum attributes at each
 * call, without those lost in battle. Cargo is the exception: it may exceed the hold and is
 * reported, not cut. A day at sea eats supply first, and takes sailors once there is none.
 */
#include "model/Fleet.h"

#include "foundation/Lookup.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "world/PirateShipMgr.h"

namespace {

int64_t totalOf(const std::vector<Ship*>& ships, int32_t _AppendAttrib::*attribute) {
    int64_t sum = 0;
    for (const Ship* ship : ships) sum += ship->getMaxAttrib().*attribute;
    return std::max<int64_t>(0, sum);
}

} // namespace

Ship* Fleet::getShipAtIndex(int32_t index) const { return elementAt(ships, index); }
int64_t Fleet::getAttack() const { return totalOf(ships, &_AppendAttrib::attack); }

int64_t Fleet::total(int32_t _AppendAttrib::*attribute) const {
    // A lost ship whose hold still counts is set in lostShips only: she adds to the burden limit,
    // but no longer to those of sailors and supply.
    const auto& lost = attribute == &_AppendAttrib::burden ? lostHolds : lostShips;
    std::vector<Ship*> left;
    for (size_t i = 0; i < ships.size(); ++i) {
        if (!lost[i]) left.push_back(ships[i]);
    }
    return totalOf(left, attribute);
}

void Fleet::leaveExcessBehind() {
    // Setting a number to itself runs it through the limit: of 80 sailors with room for 60, 60
    // stay.
    changeSailor(sailor);
    changeSupply(supply);
}

void Fleet::loseShip(int32_t index, bool withHold) {
    if (!getShipAtIndex(index)) return;
    lostShips.set(size_t(index));
    lostHolds.set(size_t(index), withHold);
}

// --- Its ships ---

bool Fleet::addShipWithRefresh(Ship* ship) {
    if (!ship || numOfShips() >= capacity) return false;
    // Her index is the count before she is added, so the first ship gets 0 and is the flagship.
    ship->joinFleet(this, numOfShips());
    ships.push_back(ship);
    return true;
}

bool Fleet::removeShipWithCleanup(Ship* ship) {
    if (std::erase(ships, ship) == 0) return false;
    ship->leaveFleet();
    // The ships behind the gap have moved up and must learn their new indexes.
    for (int32_t i = 0; i < numOfShips(); ++i) ships[size_t(i)]->joinFleet(this, i);
    leaveExcessBehind();
    return true;
}

bool Fleet::replaceShip(Ship* old, Ship* fresh) {
    const auto place = std::ranges::find(ships, old);
    if (place == ships.end()) return false;
    old->leaveFleet();
    *place = fresh;
    fresh->joinFleet(this, int32_t(place - ships.begin()));
    leaveExcessBehind();
    return true;
}

int32_t Fleet::tryToSetShipsInFleet(const std::vector<Ship*>& proposed, Overload* over) const {
    if (proposed.empty() || int64_t(proposed.size()) > maxCapacity) return -1;
    // Above 0 is what does not fit: 50 sailors and 40 berths give 10.
    const Overload excess{burden - totalOf(proposed, &_AppendAttrib::burden),
                          sailor - totalOf(proposed, &_AppendAttrib::sailor),
                          supply - totalOf(proposed, &_AppendAttrib::supply)};
    if (over) *over = excess;
    if (excess.sailor > 0 || excess.supply > 0) return 1;
    return excess.burden > 0 ? 2 : 0;
}

int32_t Fleet::setShipsInFleet(const std::vector<Ship*>& proposed) {
    const int32_t result = tryToSetShipsInFleet(proposed);
    if (result < 0) return result;
    // All leave before the first one joins; otherwise a ship in both lists would be told to leave
    // after she had joined.
    for (Ship* ship : ships) ship->leaveFleet();
    ships.clear();
    for (Ship* ship : proposed) addShipWithRefresh(ship);
    leaveExcessBehind();
    return result;
}

// --- Spreading ---

int64_t Fleet::allotSailor() {
    int64_t rest = sailor;
    const auto board = [&rest](Ship* ship, int64_t number) {
        const int64_t room = ship->getMaxAttrib().sailor - ship->getCurSailor();
        number = std::max<int64_t>(0, std::min({number, room, rest}));
        ship->setCurSailor(ship->getCurSailor() + number);
        rest -= number;
    };
    // No ship without a helmsman; then by size, and the last few where there is room.
    for (Ship* ship : ships) {
        ship->setCurSailor(0);
        board(ship, 1);
    }
    // Held fixed, as rest shrinks with each boarding. With 30 and 10 berths and 23 sailors, one
    // each leaves 21; the shares are 15 and 5, and the last pass puts the remaining one on the
    // first ship: 17 and 6.
    const int64_t crew = rest;
    const int64_t room = std::max<int64_t>(1, getSailorMax());
    for (Ship* ship : ships) board(ship, crew * ship->getMaxAttrib().sailor / room);
    for (Ship* ship : ships) board(ship, rest);
    return rest;
}

void Fleet::allotDurable(int64_t points) {
    if (isEmpty() || points <= 0) return;
    const int64_t first = std::min<int64_t>(points, getFlagship()->getDamage());
    getFlagship()->repair(first);

    int64_t damage = 0;
    for (const Ship* ship : ships) damage += ship->getDamage();
    // With 50 points and damages of 20, 40 and 20, the flagship takes 20 and the other 30 split
    // into 20 and 10. Without damage the points become 0, and the return prevents a division by 0.
    points = std::min(points - first, damage);
    if (points == 0) return;
    for (Ship* ship : ships) ship->repair(points * ship->getDamage() / damage);
}

// --- A day at sea ---

int32_t Fleet::addDay() {
    if (sailor == 0) return -3;
    // Among the mine islands nobody counts the days.
    if (PirateShipMgr::singleton()->getMode() == _gameModeMine) return 0;
    if (supply > 0) {
        const float eaten = SkillTotalMgr::forPlayer(skills::rations, float(ShipBase::consume * sailor));
        const float need = SkillTotalMgr::forPlayer(skills::masterRations, eaten);
        // The fraction is cut from what remains: 10 less 2.5 leaves 7.
        supply = int64_t(float(supply) - need);
        return supply == 0 ? -1 : 0;
    }
    // A twentieth of the berths, not of the crew: with 100 berths 5 are lost a day, however few
    // are left.
    sailor -= std::max<int64_t>(1, getSailorMax() / 20);
    return sailor == 0 ? -3 : -2;
}

int64_t Fleet::distSkillDay() const {
    const int64_t eaten = ShipBase::consume * sailor;
    const int64_t need = int64_t(SkillTotalMgr::forPlayer(skills::rations, float(eaten)));
    if (need != eaten) return eaten - need;
    return eaten - int64_t(SkillTotalMgr::forPlayer(skills::masterRations, float(eaten)));
}
