/*
 * Steers pirates, bosses and challenge hunters, one step per update. Pirates and bosses run
 * through states: those on the move watch for the player, remember a contact, and tell the notices
 * of it at the next update, with the ship's tag. A pirate lying in wait tells it at once, and
 * hunters shuttle between two points and act on the player directly. All measure their distance to
 * the player's ship, which must therefore exist before they are updated. Screens and scripts can
 * step in through setState.
 */
#include "world/PirateNavigation.h"

#include "battle/ChallengeController.h"
#include "controller/GameNotices.h"
#include "foundation/Chance.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "world/BossShip.h"
#include "world/MyPlayer.h"
#include "world/PirateShip.h"
#include "world/RefreshFreeMode.h"

namespace {

// How near the player must be to be caught, and to be seen.
constexpr float contact = 50, sight = 100;
// How far from his home a pirate goes, and how far he chases.
constexpr float patrolRange = 200, chaseRange = 300;
constexpr float chaseHaste = 1.5f;
// He looks at all headings but his own.
constexpr int32_t allHeadings = 7;

constexpr uint32_t shuttleGoods = 1802;

engine::Point wayToPlayer(const Entity& ship) {
    return GameModel::singleton()->getMyPlayer()->position - ship.position;
}
bool isPlayerWithin(const Entity& ship, float distance) { return wayToPlayer(ship).length() < distance; }
_Direction headingAlong(engine::Point way) { return BWDirectionByOffset(way.x, way.y); }

} // namespace

// --- Pirates of the open sea ---

// Whoever has just got away from him may leave first. The story's pirates meet him from farther off than others.
PirateNavigation::PirateNavigation(PirateShip& pirate, _Direction direction)
    : pirate(pirate), direction(direction),
      state(isPlayerWithin(pirate, sight) ? _PirateWaitingContact : _PiratePatrol) {}

void PirateNavigation::update(float dt) {
    Action::update(dt);
    finished = stopRequested;
    if (finished) return;
    turnGradually(pirate, direction);
    switch (state) {
    case _PirateStay: return stay(dt);
    case _PiratePatrol: return patrol(dt);
    case _PirateChase: return chase(dt);
    // The state changes before the call, so that one set by a listener is not overwritten.
    case _PirateContact: state = _PirateEngaged; return notices().encounterPirate(pirate.tag);
    case _PirateWaitingContact:
        // He minds the player again only from 200 away, twice his sight; otherwise the chase would
        // start anew at once.
        if (!isPlayerWithin(pirate, patrolRange)) state = _PiratePatrol;
        return;
    // An engaged pirate who is updated again comes here and returns to his patrol.
    default: state = _PiratePatrol;
    }
}

void PirateNavigation::stay(float dt) {
    // All pirates wait by one clock.
    static float waited = 0;
    // Each waiting pirate adds its dt to the same sum, so with three of them it passes 1 three
    // times as fast. The one who passes it leaves and resets it for the others.
    if (isPlayerWithin(pirate, contact)) {
        state = _PirateContact;
    } else if ((waited += dt) > 1) {
        waited = 0;
        state = _PiratePatrol;
    }
}

void PirateNavigation::patrol(float dt) {
    const float way = float(pirate.getSpeed()) * dt;
    const _Direction heading = pirate.direction;
    pirate.position = pirate.pointAhead(heading, way);
    direction = heading;
    if (const engine::Point home = pirate.home - pirate.position; home.length() > patrolRange) {
        const _Direction homeward = headingAlong(home);
        // Eight headings make a circle, and 2 to 6 means more than one step off the way home.
        // Heading 1 with home at 6 gives (1 - 6 + 8) % 8 = 3, so he turns to 5, 6 or 7.
        const int32_t off = (heading - homeward + 8) % 8;
        if (off >= 2 && off <= 6) turnTo((homeward + randomIntBetween(-1, 1) + 8) % 8);
        pirate.position = pirate.pointAhead(direction, way);
    }
    if (!pirate.canPass(pirate.position)) avoidLand(heading, way);
    // Contact is tested first, since whoever is within 50 is also within 100.
    if (isPlayerWithin(pirate, contact)) state = _PirateContact;
    else if (isPlayerWithin(pirate, sight)) state = _PirateChase;
}

void PirateNavigation::chase(float dt) {
    // A speed of 40 and a dt of 0.05 give 40 * 1.5 * 0.05 = 3, against 2 on patrol.
    const float way = float(pirate.getSpeed()) * chaseHaste * dt;
    pirate.position = pirate.pointAhead(pirate.direction, way);
    if (!pirate.canPass(pirate.position)) avoidLand(direction, way);

    const engine::Point home = pirate.home - pirate.position;
    // Distance from home comes first: beyond 300 he gives up even a player within reach.
    if (home.length() > chaseRange) {
        state = _PirateStay;
    } else if (isPlayerWithin(pirate, contact)) {
        state = _PirateContact;
    } else if (isPlayerWithin(pirate, sight)) {
        turnTo(headingAlong(wayToPlayer(pirate)));
    } else {
        state = _PiratePatrol;
        turnTo(headingAlong(home));
    }
}

// Sets both the wanted and the actual heading, so no gradual turn is left over. Callers bring the
// number into 0 to 7 first.
void PirateNavigation::turnTo(int32_t heading) { direction = pirate.direction = _Direction(heading); }

void PirateNavigation::avoidLand(_Direction heading, float way) {
    // The wanted heading follows the one found around the land; else the next update would turn
    // him back.
    if (pirate.sailAround(heading, way, allHeadings)) direction = pirate.direction;
}

void WaitPirateAction::update(float dt) {
    Action::update(dt);
    const bool isNear = isPlayerWithin(pirate, contact);
    // While the player stays near, neither branch runs, so the encounter is told once. Leaving the
    // reach arms it again, whatever state was set meanwhile.
    if (state == _PirateWaiting && isNear) {
        state = _PirateWaitingContact;
        notices().encounterPirate(pirate.tag);
    } else if (!isNear) {
        state = _PirateWaiting;
    }
}

// --- Bosses ---

BossNavigation::BossNavigation(BossShip& boss) : boss(boss) { headFor(1); }

void BossNavigation::headFor(int32_t next) {
    corner = next;
    target = boss.path[size_t(corner)];
}

void BossNavigation::restart() {
    // The round begins at corner 0 or 2. A boss bound for 1 starts at 2, facing left, and heads
    // for 3; any other starts at 0, facing right, and heads for 1.
    const int32_t start = corner == 1 ? 2 : 0;
    boss.position = boss.path[size_t(start)];
    boss.direction = start == 2 ? _DirectionLeft : _DirectionRight;
    headFor(start + 1);
    // Whoever has just got away from him may leave first.
    state = isPlayerWithin(boss, contact) ? _PirateWaitingContact : _PiratePatrol;
}

void BossNavigation::update(float dt) {
    Action::update(dt);
    if (state == _PirateContact) {
        state = _PirateEngaged;
        return notices().encounterBoss(boss.tag);
    }
    if (state == _PirateWaitingContact && !isPlayerWithin(boss, contact)) state = _PiratePatrol;
    if (state != _PiratePatrol) return;
    if (!RefreshFreeMode::checkShipIsTaskBoss(boss.templateID)) sailRound(dt);
    if (isPlayerWithin(boss, contact)) state = _PirateContact;
}

void BossNavigation::sailRound(float dt) {
    constexpr float interval = 0.05f;
    boss.position = boss.pointAhead(boss.direction, float(boss.getSpeed()) * dt);
    // The pause after a turn keeps him from being judged against the next corner at once.
    if (elapsed < interval || !hasPassed()) return;
    elapsed = 0;
    headFor((corner + 1) % 4);
    boss.faceTowards(target);
}

// On one axis is enough: he only knows eight headings.
bool BossNavigation::hasPassed() const {
    // A negative product means that the corner lies behind him on that axis. Heading (1, 0) with
    // (-3, 5) left gives -3: passed, though 5 remain on the other axis.
    const engine::Point heading = BWOffsetByDirection(boss.direction), rest = target - boss.position;
    return heading.x * rest.x < 0 || heading.y * rest.y < 0;
}

// --- Hunters of the challenges ---

void PirateNavigation_5::update(float dt) {
    constexpr float caught = 30, turningPoint = 20;
    Action::update(dt);
    // He follows the direction of the line and does not aim at its end, so he must start on it.
    pirate.position += (to - from).normalized() * (float(pirate.getSpeed()) * dt);
    if (isPlayerWithin(pirate, caught)) encounter();
    if ((to - pirate.position).length() < turningPoint) {
        // Four of eight headings is a half turn: 6 becomes (6 + 4) % 8 = 2. Swapping the ends
        // sends him back.
        pirate.direction = _Direction((pirate.direction + 4) % 8);
        std::swap(from, to);
    }
}

void PirateNavigation_5::encounter() {
    if (Challenge* challenge = ChallengeController::singleton()->getCurChallenge()) challenge->finish(false);
}

void PirateNavigation_10::encounter() {
    const int64_t number = player().getCargoNumberByID(shuttleGoods);
    // This runs at each update while the player is near; the check keeps the message from
    // repeating once the cargo is gone.
    if (number == 0) return;
    player().reduceCargo(shuttleGoods, number);
    notices().challenge_15_tips({.kind = _Challenge15_tips::robbed});
}
