/*
 * Books what ships lost in a battle bring or cost, and settles it when the battle ends.
 * payForEnemy and payForOwnShip write to the scene's record while it runs: experience, reputation
 * and the entries in gains. Supply and cargo of a lost ship leave the fleet at once, while
 * recorded finds wait for ExitScene, which first brings hulls and crew home and hands finds over
 * only after a victory. One skill softens the losses and another raises the winnings. A lost
 * automatic battle cuts the fleet directly, without the record.
 */
#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "battle/ChallengeController.h"
#include "controller/ActivityCommands.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/PlayerCommands.h"
#include "controller/ShopCommands.h"
#include "foundation/Chance.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "model/TreasureMgr.h"
#include "online/TodayActivity.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/Robot.h"

namespace {

constexpr uint32_t bossesWithoutDrops[] = {434094, 434121, 434122};

// The share of a loss that an officer can't avert.
float lostShare() { return SkillTotalMgr::forPlayer(skills::insurance, 1); }

// Multiplies before it divides, so that small shares survive whole-number division: 30 of 100, of
// a stock of 50, gives 1500 / 100 = 15, where dividing first would give 0. A whole of 0 gives 0.
int64_t shareOf(int64_t part, int64_t whole, int64_t of) { return whole > 0 ? part * of / whole : 0; }

// So many units of cargo go overboard, from batches drawn by lot.
std::vector<NPCDrop> loseCargo(int64_t units) {
    // Draws batch after batch until the units are covered or the hold is empty, so the entries may
    // add up to less than was asked. Their counts are negative, which marks them as losses in the
    // record.
    std::vector<NPCDrop> lost;
    while (units > 0 && !player().getCargo().empty()) {
        const Cargo& batch = anyOf(player().getCargo());
        // Read before reduceCargo, which changes the cargo that the reference points into.
        const uint32_t id = batch.getID();
        const int64_t taken = std::min(units, batch.getQuantity());
        player().reduceCargo(id, taken);
        lost.push_back({NPCDrop::goods, id, -int32_t(taken)});
        units -= taken;
    }
    return lost;
}

// What the officer learns from it.
int64_t experienceFor(const BattleShip& ship, _BattleCreateType kind) {
    // A hull of 1000 gives an officer of level 10 a base of 150. A base that is cut to 0, as 10 *
    // 1.5 / 20 is, still becomes 1 point through atLeastOne. Without an officer nobody learns.
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    if (!officer) return 0;
    const auto atLeastOne = [](double points) { return std::max<int64_t>(1, int64_t(points)); };
    const int64_t base = int64_t(ship.attributes.durable * 1.5 / double(officer->getLv()));
    const TodayActivity* today = TodayActivity::singleton();
    const ResourceFight* islands = ResourceFight::singleton();
    int64_t points = atLeastOne(double(base));
    // Each step cuts to a whole number and lifts it to at least 1 before the next, so the order
    // shows in small results: a base of 3 with factors 0.5 and then 2 gives 1 and then 2, not 3.
    if (kind == _BattleBoss) {
        points = atLeastOne(float(base) * PirateShipMgr::singleton()->getBossExpParam());
        points = atLeastOne(float(points) * today->GetKillBoss(ship.id));
    } else if (kind == _BattleOccupy || kind == _BattlePatrol) {
        points = atLeastOne(float(base) * islands->getRules().fightExpParam);
        if (kind == _BattlePatrol)
            points = atLeastOne(float(points) * today->GetKillMineProtected(islands->getAtGrade()));
    }
    return int64_t(float(points) * shopDesk().getExpSacle());
}

void announce(_BattleInfo::Kind kind, const NPCDrop& drop) {
    notices().NoticeAttackInfo(
        {.kind = kind, .value = int32_t(drop.id), .count = drop.count, .room = !player().isPackageFull()});
}

void dropOfPirate(uint32_t id) {
    BattleScene* battle = BattleScene::singleton();
    const engine::Value& table = battle->getDropThingData()[StringWithFormat("Ship-%u", id)];
    const NPCDrop drop = GameRandom::singleton()->randomFightNPCDrop(table);
    if (drop.id == 0) return;
    const bool isMap = drop.kind == NPCDrop::prop;
    if (isMap && challengeDesk().getCurrentChallenge().traits.maps == MapsFound::Nowhere) return;
    battle->AddDropToRecord(drop.kind, drop.id, drop.count);
    announce(isMap ? _BattleInfo::propFound : _BattleInfo::goodsFound, drop);
}

// With what the skill of the player's officer adds.
int64_t raised(int64_t number) {
    // Adding 0.5 before the cut rounds to the nearest: 10 with a skill of 0.26 gives 12.6, then
    // 13.1, then 13.
    return int64_t(float(number) * (1 + SkillTotalMgr::forPlayer(skills::spoils, 0)) + 0.5f);
}

void dropsOfBoss(uint32_t id) {
    if (std::ranges::count(bossesWithoutDrops, id)) return;
    // As his lists come: maps, goods, parts, plans.
    constexpr _BattleInfo::Kind notices[] = {_BattleInfo::propFound, _BattleInfo::goodsFound,
                                             _BattleInfo::bossPartFound, _BattleInfo::bossPropFound};
    for (int32_t list = 0; const _BattleInfo::Kind notice : notices) {
        NPCDrop drop = PirateShipMgr::BossDropByIDWithIndex(list++, id);
        if (drop.id == 0) continue;
        // The record keeps the bare count, because gainVictoryAward raises the goods in it later.
        // With 10 pieces and a skill of 0.2 the notice says 12; recording that 12 would pay out
        // 14.
        BattleScene::singleton()->AddDropToRecord(drop.kind, drop.id, drop.count);
        if (drop.kind == NPCDrop::goods) drop.count = int32_t(raised(drop.count));
        announce(notice, drop);
    }
}

} // namespace

// --- An enemy is lost ---

void BattleShip::payForEnemy() {
    BattleScene* battle = BattleScene::singleton();
    // Counted in every kind of battle. The kinds that return from the switch below get no
    // experience or reputation here, as both are added after those returns.
    battle->enemiesDestroyed += 1;
    switch (battle->kind) {
    case _BattleChallenge:
        if (Challenge* challenge = ChallengeController::singleton()->getCurChallenge())
            challenge->DeadinBattle(this);
        return;
    case _BattleGrab:
    case _BattleWorldBoss: return;
    case _BattleTopPlayer: {
        // Set, not added, so it stays the same however many of his ships sink: a rank number of 3
        // gives 35.
        battle->reputation = 50 - 5 * activityDesk().GetAchieveTopPlayerLeaderSort(battle->enemyName);
        notices().NoticeAttackInfo(activityDesk().DealAchieveDropThing());
        break;
    }
    default:
        if (battle->kind == _BattlePirate) dropOfPirate(id);
        if (battle->kind == _BattleBoss) dropsOfBoss(id);
        battle->reputation += ShipBase::GetShipBase(id)->getReputation();
    }
    battle->experience += experienceFor(*this, battle->kind);
}

// --- One of the player's is lost ---

void BattleShip::payForOwnShip() {
    BattleScene* battle = BattleScene::singleton();
    // A lost flagship gets no notice here; if the battle goes on, chooseFlagships tells of it
    // together with its successor.
    if (!isFlagship()) {
        notices().NoticeAttackInfo(
            {.kind = hull == 0 ? _BattleInfo::shipSunk : _BattleInfo::crewLost, .value = slot});
    }
    battle->shipsLost += 1;

    Fleet& fleet = player().getFleet();
    const float gone = lostShare();
    // The ship's part of the stock follows its part of the fleet's maximum. With 200 of 1000 and a
    // stock of 500 that is 100, and a lost share of 0.5 takes 50. It is worked out before loseShip
    // changes the fleet.
    const int64_t supply = shareOf(attributes.supply, fleet.getSupplyMax(), fleet.getSupply());
    const int64_t supplyLost = int64_t(float(supply) * gone);
    fleet.addSupply(-supplyLost);
    battle->supplyLost += supplyLost;
    // Friends leave each other's cargo alone.
    const bool withHold = battle->kind != _BattleFriend;
    if (withHold) {
        const int64_t cargo = shareOf(attributes.burden, fleet.getBurdenMax(), fleet.getBurden());
        for (const NPCDrop& lost : loseCargo(int64_t(float(cargo) * gone)))
            battle->AddDropToRecord(lost.kind, lost.id, lost.count);
    }
    fleet.loseShip(slot, withHold);

    Challenge* challenge = ChallengeController::singleton()->getCurChallenge();
    if (battle->kind == _BattleChallenge && challenge) challenge->DeadinBattleSelf(this);
}

// --- What it has brought ---

void BattleScene::AddDropToRecord(NPCDrop::Kind dropKind, uint32_t id, int32_t count) {
    if (id == 0) return;
    // 5 found and 3 lost stay two entries, 5 and -3, not one of 2. ExitScene depends on the sign
    // when it strikes the finds of a battle that wasn't won and keeps the losses, and
    // gainVictoryAward when it raises finds alone.
    const auto known = std::ranges::find_if(gains, [&](const NPCDrop& drop) {
        return drop.kind == dropKind && drop.id == id && (drop.count < 0) == (count < 0);
    });
    if (known == gains.end()) gains.push_back({dropKind, id, count});
    else known->count += count;
}

std::string BattleScene::getGainString() const {
    const float skill = SkillTotalMgr::forPlayer(skills::spoils, 0);
    int64_t goods = 0;
    for (const NPCDrop& drop : gains) goods += drop.kind == NPCDrop::goods ? std::max(0, drop.count) : 0;

    std::string list;
    const std::pair<const char*, int64_t> parts[] = {
        {"STRING_3101", experience}, {"STRING_02003", reputation}, {"STRING_3102", goods}};
    for (const auto& [name, number] : parts) {
        if (skill == 0 || number <= 0) continue;
        if (!list.empty()) list += ", ";
        list += BWLocalizedString(name) + StringWithFormat(" %.1f%%", skill * 100);
    }
    return list.empty() ? list : StringWithFormat(BWLocalizedString("ADJUTANTSKILL_RESIST"), list);
}

// --- The end ---

void BattleScene::ExitScene() {
    // Since active is cleared below, a second call ends here and nothing is paid twice. The fleet
    // comes home before the awards, because new experience can change the skill that softens its
    // losses.
    if (!active) return;
    SkillTotalMgr::singleton()->onBattleFinish();
    bringFleetHome();
    // Has to follow bringFleetHome, which would otherwise write the battle's hulls over the
    // revived ones.
    if (kind == _BattleWorldBoss) battleDesk().revivePlayerFleetFree();
    active = false;
    if (kind == _BattleFriend) {
        // Between friends it is about treasures alone.
        experience = reputation = 0;
        if (over == _OverWon) DealwithDropthingFormFriend();
    } else if (over == _OverWon) {
        gainVictoryAward();
    } else {
        // Whoever leaves the field leaves it behind.
        std::erase_if(gains, [](const NPCDrop& drop) { return drop.count > 0; });
    }
}

void BattleScene::bringFleetHome() {
    const float kept = 1 - lostShare();
    Fleet& fleet = player().getFleet();
    const int64_t crew = fleet.getSailor();
    int64_t survivors = 0;
    for (const auto& ship : side(_CampPlayer).ships) {
        Ship* home = ship->isPlaced() ? fleet.getShipAtIndex(ship->slot) : nullptr;
        if (!home) continue;
        const bool isSunk = ship->state == BattleShip::sunk;
        const _AppendAttrib& whole = ship->attributes;
        // A sunk ship returns with the kept share of its full hull and crew: 1000 points at a lost
        // share of 0.75 become 250. The others, fled ones included, keep what they have, with the
        // hull cut to its full value.
        home->setCurDurable(isSunk ? int64_t(float(whole.durable) * kept)
                                   : std::min<int64_t>(ship->hull, whole.durable));
        survivors += isSunk ? int64_t(float(whole.sailor) * kept) : int64_t{ship->sailors};
    }
    fleet.regainShips();
    fleet.changeSailor(survivors);
    sailorsLost = crew - fleet.getSailor();
}

void BattleScene::gainVictoryAward() {
    // Before he learns from it, and his skill grows.
    reputation = raised(reputation);
    experience = raised(experience);
    for (NPCDrop& drop : gains)
        if (drop.kind == NPCDrop::goods && drop.count > 0) drop.count = int32_t(raised(drop.count));

    playerDesk().addReputation(int32_t(reputation));
    Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    if (officer && experience > 0) officer->addExperience(experience);

    // What his bag can't hold stays in the water.
    std::erase_if(gains, [](const NPCDrop& drop) {
        // The test itself does the handing over: addProperty puts the thing in the bag, and a
        // refusal strikes the entry. The loop below therefore must not add it again.
        return drop.kind == NPCDrop::prop && !player().addProperty(drop.id, false, drop.count);
    });
    for (const NPCDrop& drop : gains) {
        switch (drop.kind) {
        case NPCDrop::part:
            if (auto part = Part::createPartWithAddAppend(drop.id, false)) player().addPart(std::move(part));
            break;
        case NPCDrop::goods: player().getDropThing(drop.id, drop.count); break;
        default: break;
        }
    }
}

void BattleScene::DealwithDropthingFormFriend() {
    const auto* ship = dynamic_cast<FriendShip*>(NpcMgr::singleton()->currentNpcAtIndex(encounterIndex));
    if (!ship) return;
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    // 20 without an officer. Each treasure has its own draw, and after four successes the rest are
    // passed over without one.
    const int32_t chance = 20 + (officer ? int32_t(officer->exploreInfluence()) : 0);
    int32_t left = 4;
    for (const uint32_t treasure : ship->owner.treasures) {
        if (treasure == 0 || left == 0 || randomIntBetween(0, 100) >= chance) continue;
        AddDropToRecord(NPCDrop::treasure, treasure, 1);
        // Given at once, because ExitScene doesn't call gainVictoryAward for friends; the record
        // entry alone would bring the player nothing.
        TreasureMgr::singleton()->addTreasureWithID(treasure, 1);
        --left;
    }
}

void BattleScene::ClearAllObjFailure() {
    const float kept = 1 - lostShare();
    Fleet& fleet = player().getFleet();
    fleet.changeSupply(int64_t(kept * float(fleet.getSupplyMax())));
    fleet.changeSailor(int64_t(kept * float(fleet.getSailorMax())));
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        Ship* ship = fleet.getShipAtIndex(i);
        ship->setCurDurable(int64_t(kept * float(ship->getMaxAttrib().durable)));
        const int64_t cargo = shareOf(ship->getMaxAttrib().burden, fleet.getBurdenMax(), fleet.getBurden());
        // When next to nothing is kept, the whole load is asked for at once, since shares that are
        // rounded down could leave a few units behind.
        loseCargo(kept > 0.001f ? int64_t(float(cargo) * (1 - kept)) : fleet.getBurden());
    }
}

// --- Challenging the best players ---

int32_t BattleScene::getTodayDefiantCount() {
    // The day is checked at reading; no timer clears the count. A count set while defiantTime is 0
    // or lies on an earlier day is gone at the next reading, so both must be set together.
    const int64_t now = gameClock().getServerTime();
    if (defiantTime == 0 || !BWIsSameDay(defiantTime, now)) defiantCount = 0;
    return int32_t(defiantCount);
}
