/*
 * Builds a battle out of what the player has met: a ship template, another player's fleet, an
 * island's holder, the world's boss or a challenge field. Each setup goes through musterFleet,
 * which empties the scene and fills the player's places; then the enemy's places are filled,
 * positions are set, and begin closes the setup. The order matters, because filling a place clears
 * its flags, and begin counts the ships it finds in the places. A setup that answers false has not
 * reached begin, so no battle is active through it.
 */
#include "battle/BattleCentres.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "foundation/Lookup.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "online/CAchieve.h"
#include "online/ProtectActivityMgr.h"
#include "ui/toolkit/FloatMessage.h"
#include "world/MineIslandMgr.h"
#include "world/MineNpcShip.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshFreeMode.h"
#include "world/ResourceFight.h"
#include "world/Robot.h"
#include "world/SceneMap.h"

namespace {

constexpr float fieldLength = 1000;

// Where the ships lie, seen from the middle of the field.
struct Formation {
    // Place 0 stands in the middle of its line, or at the corner on a diagonal heading, right
    // across from the enemy's place 0. Heading 0 puts the two at (0, -200) and (0, 200), 400
    // apart.
    std::array<engine::Point, BattleSide::places> own, enemy;
};
// By the heading on which the player meets the enemy.
constexpr std::array<Formation, 8> formations{{
    {{{{0, -200}, {200, -200}, {-200, -200}}}, {{{0, 200}, {200, 200}, {-200, 200}}}},
    {{{{-200, -200}, {0, -200}, {-200, 0}}}, {{{200, 200}, {200, 0}, {0, 200}}}},
    {{{{-200, 0}, {-200, -200}, {-200, 200}}}, {{{200, 0}, {200, -200}, {200, 200}}}},
    {{{{-200, 200}, {-200, 0}, {0, 200}}}, {{{200, -200}, {0, -200}, {200, 0}}}},
    {{{{0, 200}, {200, 200}, {-200, 200}}}, {{{0, -200}, {200, -200}, {-200, -200}}}},
    {{{{200, 200}, {200, 0}, {0, 200}}}, {{{-200, -200}, {-200, 0}, {0, -200}}}},
    {{{{200, 0}, {200, -200}, {200, 200}}}, {{{-200, 0}, {-200, -200}, {-200, 200}}}},
    {{{{200, -200}, {200, 0}, {0, -200}}}, {{{-200, 200}, {-200, 0}, {0, 200}}}},
}};

// Measured from the player to the enemy, since it becomes the player's own heading; lineUp turns
// it round for the enemy.
_Direction headingTo(engine::Point enemy) {
    const engine::Point way = enemy - GameModel::singleton()->getMyPlayer()->position;
    return BWDirectionByOffset(way.x, way.y);
}

engine::Point centreOfThisSea() {
    return battleCentre(GameModel::singleton()->getSceneMap()->getMapID(), BattleCentre::anyone);
}

// Call it after InitBatShip, which clears the flags that are set here.
void take(BattleShip& ship, engine::Point centre, const _ChallenAreaData::Place& place) {
    ship.position = centre + place.offset;
    ship.direction = place.direction;
    ship.flags = place.flags;
}

// The pointer leads into the island's own record and isn't a copy. Null when there is no such
// island at the current grade.
const _mineOccupyPlayer* holderOfIsland(int32_t islandID) {
    MineIsland* island =
        MineIslandMgr::singleton()->getMineIslandByGradeAndID(ResourceFight::singleton()->getAtGrade(), islandID);
    return island ? &island->occupier : nullptr;
}

// The cast gives null for another kind of ship as well as for a null pointer, so both count as no
// owner.
const _mineOccupyPlayer* ownerOfPatrol(int32_t pirateSlot) {
    const auto* patrol = dynamic_cast<MineNpcShip*>(PirateShipMgr::singleton()->currentPirateAtIndex(pirateSlot));
    return patrol ? &patrol->occupier : nullptr;
}

// What the best players' ships have more than others.
void announceFame() {
    // This only tells the player. The bonuses to hull and crew have been added by musterFleet
    // before.
    const CAchieve* fame = CAchieve::singleton();
    const std::pair<const char*, int32_t> bonuses[] = {
        {"STRING_4091", fame->GetAddPower()},
        {"STRING_4092", fame->GetAddArmor()},
        {"STRING_4093", fame->GetAddDurability()},
        {"STRING_4094", fame->GetAddSailor()},
    };
    for (const auto& [text, bonus] : bonuses) {
        if (bonus != 0) FloatMessage::showContent(StringWithFormat(BWLocalizedString(text), bonus));
    }
}

} // namespace

// The assignment through the base replaces just the BattleRecord part of the scene. The ship
// objects outlive it: Init empties them, and each side is rebuilt around the same pointers, with
// its other fields back at their defaults before begin adds to them.
void BattleScene::reset() {
    static_cast<BattleRecord&>(*this) = {};
    phase = _BattleNone;
    for (BattleSide& each : sides) {
        for (const auto& ship : each.ships) ship->Init();
        each = {.ships = each.ships};
    }
}

// --- Who fights ---

bool BattleScene::musterFleet() {
    reset();
    const CAchieve* fame = CAchieve::singleton();
    Fleet& fleet = player().getFleet();
    // Before the loop, which leaves out a ship without crew.
    fleet.allotSailor();
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        const Ship& ship = *fleet.getShipAtIndex(i);
        BattleShip& place = *side(_CampPlayer).ships[size_t(i)];
        // A ship left out leaves its place empty. The others don't move up, because a place and
        // its ship share one index.
        if (ship.getCurSailor() == 0 || !place.InitBatShip(ship)) continue;
        // Added to the maximum and to the present value, so a damaged ship lacks as much as
        // before: 300 of 500 with a bonus of 50 becomes 350 of 550.
        place.maxHull += fame->GetAddDurability();
        place.hull += fame->GetAddDurability();
        place.maxSailors += fame->GetAddSailor();
        place.sailors += fame->GetAddSailor();
    }
    return !fleet.isEmpty();
}

// --- The field ---

void BattleScene::lineUp(engine::Point centre, _Direction heading) {
    // The heading is the index into the table, so it must be from 0 to 7.
    const Formation& formation = formations[heading];
    for (size_t i = 0; i < BattleSide::places; ++i) {
        BattleShip& own = *side(_CampPlayer).ships[i];
        own.position = centre + formation.own[i];
        own.direction = heading;
        BattleShip& enemy = *side(_CampEnemy).ships[i];
        enemy.position = centre + formation.enemy[i];
        // Four eighths of a turn give the opposite way: heading 6 becomes 10 % 8 = 2.
        enemy.direction = _Direction((heading + 4) % 8);
    }
    // A square around the centre: for (3000, 2000) it runs from 2500 to 3500 and from 1500 to
    // 2500.
    area = {centre.x - fieldLength / 2, centre.y - fieldLength / 2, fieldLength, fieldLength};
}

void BattleScene::begin(_BattleCreateType battleKind) {
    for (BattleSide& each : sides) {
        // Place 0 leads its side, whether or not a ship lies there.
        each.flagship = each.ships[0].get();
        for (const auto& ship : each.ships) {
            if (!ship->isPlaced()) continue;
            each.shipCount += 1;
            // Taken from the attributes, so neither damage nor the hull bonus from fame enters
            // into it.
            each.totalDurable += ship->attributes.durable;
        }
    }
    const BattleSide& own = side(_CampPlayer);
    int64_t attack = 0;
    for (const auto& ship : own.ships) attack += ship->isPlaced() ? ship->attributes.attack : 0;
    // The lower limit of 1 prevents a division by 0 when no ship was placed. Attacks of 100 and
    // 121 give 221 / 2 = 110.
    averageAttack = attack / std::max(1, own.shipCount);

    kind = battleKind;
    seaPosition = GameModel::singleton()->getMyPlayer()->position;
    active = true;
    setPhase(_BattleOrders);
    if (kind != _BattleWorldBoss) announceFame();
}

// --- Each kind of battle ---

bool BattleScene::InitScene(uint32_t templateID, engine::Point centre, engine::Point enemyPosition, int32_t count,
                            _BattleCreateType battleKind) {
    if (!musterFleet()) return false;
    // The enemies share one template. A count above the places of a side is cut, and one of 0 or
    // less places nobody.
    for (int32_t i = 0; i < std::min(count, BattleSide::places); ++i) {
        side(_CampEnemy).ships[size_t(i)]->InitBatShip(templateID);
    }
    lineUp(centre, headingTo(enemyPosition));
    begin(battleKind);
    return true;
}

bool BattleScene::meetFleet(std::span<const _aPlayerShip> fleet, engine::Point centre, engine::Point enemyPosition,
                            _BattleCreateType battleKind) {
    if (!musterFleet()) return false;
    // Ships beyond the side's places are left out.
    for (size_t i = 0; i < std::min<size_t>(fleet.size(), BattleSide::places); ++i) {
        side(_CampEnemy).ships[i]->InitBatShip(fleet[i]);
    }
    lineUp(centre, headingTo(enemyPosition));
    begin(battleKind);
    return true;
}

bool BattleScene::InitScene(const FriendShip* ship) {
    // The null test must come first, since the arguments read the ship.
    return ship && meetFleet(ship->owner.ships, centreOfThisSea(), ship->position, _BattleFriend);
}

bool BattleScene::InitScene(const TopAchieveShip* ship) {
    if (!ship || !meetFleet(ship->owner.ships, centreOfThisSea(), ship->position, _BattleTopPlayer)) return false;
    // Set after meetFleet, because that resets the scene on its way.
    enemyName = ship->owner.name;
    return true;
}

bool BattleScene::InitScene(int32_t index, engine::Point enemyPosition, _BattleCreateType battleKind) {
    // The index is a pirate slot for a patrol, and an island's ID for the other kinds.
    const _mineOccupyPlayer* enemy = battleKind == _BattlePatrol ? ownerOfPatrol(index) : holderOfIsland(index);
    // Without a holder, that is with a roleID of 0 or less, the scene isn't even reset.
    return enemy && enemy->roleID > 0 && meetFleet(enemy->ships, mineField, enemyPosition, battleKind);
}

bool BattleScene::InitWorldBossScene() {
    if (!musterFleet()) return false;
    const _InvigorateProp courage = ProtectActivityMgr::singleton()->GetInvigorateProp();
    // Multiplies in 64 bits, so that large values don't overflow before the division. The fraction
    // is dropped: 250 raised by 25 percent is 31250 / 100 = 312.
    const auto raised = [](int64_t value, int32_t percent) { return int32_t(value * (100 + percent) / 100); };
    for (const auto& ship : side(_CampPlayer).ships) {
        if (!ship->isPlaced()) continue;
        // This has to precede begin, so that averageAttack includes the raise.
        ship->attributes.attack = raised(ship->attributes.attack, courage.attack);
        ship->attributes.defense = raised(ship->attributes.defense, courage.defense);
        // The bonus from fame is in the hull by now and is raised with it: 500 + 50, raised by 20
        // percent, makes 660.
        ship->hull = raised(ship->hull, courage.durable);
        ship->maxHull = raised(ship->maxHull, courage.durable);
    }
    const int32_t adjusted = RefreshFreeMode::singleton()->getAdjustWorldBossInfo().shipID;
    side(_CampEnemy).ships[0]->InitBatShip(adjusted > 0 ? uint32_t(adjusted) : ShipBase::worldBoss);
    // The heading is fixed, so it doesn't matter from where the player came.
    lineUp(battleCentre(9, BattleCentre::worldBoss), _DirectionUp);
    begin(_BattleWorldBoss);
    return true;
}

bool BattleScene::InitScene(const _ChallenAreaData& field) {
    if (!musterFleet()) return false;
    for (size_t i = 0; i < BattleSide::places; ++i) {
        BattleShip& own = *side(_CampPlayer).ships[i];
        const _ChallenAreaData::Place& start = field.ownEntries[i];
        // An offset of zero marks an unused entry, so no ship can start exactly in the middle.
        // musterFleet has already placed the player's ship, which is therefore taken out again.
        if (start.offset == engine::Point()) own.Init();
        else take(own, field.center, start);

        BattleShip& enemy = *side(_CampEnemy).ships[i];
        const _ChallenAreaData::Place& lair = field.enemyEntries[i];
        if (lair.offset != engine::Point() && enemy.InitBatShip(lair.shipID)) take(enemy, field.center, lair);
    }
    // The field brings its own area and positions, so lineUp isn't called.
    area = field.field();
    viewPoint1 = field.viewPoint1;
    viewPoint2 = field.viewPoint2;
    showsMiddle = field.showsMiddle;
    begin(_BattleChallenge);
    return true;
}
