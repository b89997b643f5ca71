/*
 * Keeps the pirates of the current mode in slots and the bosses in one flat table by sea, and
 * updates both. updateWithModel sets the mode and refreshPirates replaces the whole list; story
 * pirates are appended behind it. Encounters name a pirate by his slot, so a deleted one leaves a
 * gap until the next refresh or clear. Bosses outlast both, and their active flag decides whether
 * they are updated.
 */
#include "world/PirateShipMgr.h"

#include <algorithm>

#include "controller/GameNotices.h"
#include "foundation/Chance.h"
#include "foundation/Lookup.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "world/BossDrops.h"
#include "world/ChallengeWays.h"
#include "world/PirateNavigation.h"
#include "world/RefreshFreeMode.h"
#include "world/RefreshMineNpc.h"
#include "world/SceneMap.h"

namespace {

constexpr uint32_t hunterShip = 524043;

// They know their way from the start, and no battle begins with them.
template <class Shuttle>
PirateSlots huntersOfChallenge(int32_t level) {
    // Hunters get no tag. Each starts exactly at way.from, because his action only follows the
    // line's direction from where he is.
    PirateSlots hunters;
    for (const ChallengeWay& way : challengeWays) {
        if (way.level != level) continue;
        engine::Ref<PirateShip> hunter = RefreshFreeMode::PirateShipByID(hunterShip);
        if (!hunter) continue;
        hunter->speed = way.speed;
        hunter->position = way.from;
        hunter->faceTowards(way.to);
        hunter->setNextAction(engine::make<Shuttle>(*hunter, way.from, way.to));
        hunters.push_back(std::move(hunter));
    }
    return hunters;
}

PirateSlots whoComes(_gameModeType mode) {
    switch (mode) {
    case _gameModeSailing: return RefreshFreeMode::refreshPirates();
    case _gameModeChallenge10: return huntersOfChallenge<PirateNavigation_5>(10);
    case _gameModeChallenge15: return huntersOfChallenge<PirateNavigation_10>(15);
    case _gameModeMine: return RefreshMineNpc::refreshPirates();
    default: return {};
    }
}

} // namespace

PirateShipMgr* PirateShipMgr::singleton() {
    static PirateShipMgr manager;
    return &manager;
}

void PirateShipMgr::update(float dt) {
    // Whom they meet may change the list.
    for (int32_t i = 0; i < numberOfCurPirates(); ++i) {
        if (PirateShip* pirate = currentPirateAtIndex(i)) pirate->update(dt);
    }
    if (!FunctionMgr::singleton()->isOpen(Function::Bosses)) return;
    // Only the bosses of the present sea move; those elsewhere stand still until the player comes.
    for (int32_t slot = 0; slot < bossesPerArea; ++slot) {
        BossShip* boss = bossAtIndex(slot);
        if (boss && boss->active) boss->update(dt);
    }
}

// --- What the sea is for ---

void PirateShipMgr::updateWithModel(_gameModeType fresh) {
    mode = fresh;
    FunctionMgr* functions = FunctionMgr::singleton();
    // A battle for an island leaves the bosses as they are.
    if (mode <= _gameModeMine) functions->setOpen(Function::Bosses, mode == _gameModeSailing);
    // Must come before the refresh, which leaves the sea empty while pirates are closed.
    functions->setOpen(Function::Pirate);
    refreshPirates();
}

void PirateShipMgr::clear() {
    // Bosses stay as they are, and the scripts hear nothing of it.
    mode = _gameModeSailing;
    pirates.clear();
}

// --- Pirates ---

void PirateShipMgr::refreshPirates() {
    pirates.clear();
    if (FunctionMgr::singleton()->isOpen(Function::Pirate)) pirates = whoComes(mode);
    if (!pirates.empty()) notices().pirateShipRefreshTips();
    // Told last, and even when nobody came: pirates that a script adds now get the slots behind
    // the fresh ones.
    ScriptMgr::singleton()->onRefreshPirate();
}

PirateShip* PirateShipMgr::currentPirateAtIndex(int32_t index) const { return elementAt(pirates, index); }

bool PirateShipMgr::deletePirateByIndex(int32_t index) {
    if (!currentPirateAtIndex(index)) return false;
    // Erasing would shift the later slots away from their tags. With 1 deleted, the pirate tagged
    // 3 is still found at 3.
    pirates[size_t(index)] = nullptr;
    return true;
}

int32_t PirateShipMgr::addWaitPirate(uint32_t templateID, engine::Point place, engine::Point home,
                                     int32_t fleetSize) {
    // For a task boss the answer is his slot among the bosses of his sea, not an index into the
    // pirates.
    if (RefreshFreeMode::checkShipIsTaskBoss(templateID)) return addTaskBoss(templateID, place, fleetSize);
    const int32_t slot = addStoryPirate(templateID, place, home, fleetSize);
    // A failed addition gives -1, for which no pirate is found, and -1 is passed on.
    if (PirateShip* pirate = currentPirateAtIndex(slot))
        pirate->setNextAction(engine::make<WaitPirateAction>(*pirate));
    return slot;
}

int32_t PirateShipMgr::addStoryPirate(uint32_t templateID, engine::Point place, engine::Point home,
                                      int32_t fleetSize) {
    const int32_t slot = numberOfCurPirates();
    engine::Ref<PirateShip> pirate = RefreshFreeMode::PirateShipByID(templateID);
    // Emptied slots count towards maxPirates as well, since new pirates only go to the end.
    if (!pirate || slot >= maxPirates) return -1;
    pirate->position = place;
    pirate->home = home;
    pirate->fleetSize = fleetSize;
    pirate->tag = slot;
    pirates.push_back(std::move(pirate));
    return slot;
}

int32_t PirateShipMgr::addTaskBoss(uint32_t templateID, engine::Point place, int32_t fleetSize) {
    // The boss is sought in all seas, not just in the present one.
    BossShip* boss = RefreshFreeMode::checkShipIsTaskBoss(templateID) ? bossByID(templateID) : nullptr;
    if (!boss) return -1;
    boss->fleetSize = fleetSize;
    boss->waitAt(place);
    return boss->tag;
}

// --- Bosses ---

BossShip* PirateShipMgr::bossAtIndex(int32_t slot) const {
    // Maps count from 1 and areas from 0. Map 0 would give area -1 and a negative index, which
    // finds nobody.
    const uint32_t mapID = GameModel::singleton()->getSceneMap()->getMapID();
    return mapID <= areas ? bossAtIndex(int32_t(mapID) - 1, slot) : nullptr;
}

BossShip* PirateShipMgr::bossAtIndex(int32_t area, int32_t slot) const {
    // The seas lie one behind the other in the table, so a slot too large would name a boss of the
    // next sea.
    if (slot < 0 || slot >= bossesPerArea) return nullptr;
    return elementAt(bosses, int64_t{area} * bossesPerArea + slot);
}

BossShip* PirateShipMgr::bossByID(uint32_t templateID) const {
    const auto boss =
        std::ranges::find_if(bosses, [&](const auto& each) { return each && each->templateID == templateID; });
    return boss == bosses.end() ? nullptr : boss->get();
}

// Nothing is checked here: mapID must count from 1, the slot must be below bossesPerArea, and the
// boss must not be null. The tag is set first, because the move empties the Ref.
void PirateShipMgr::setBossShipAtIndex(uint32_t mapID, int32_t slot, engine::Ref<BossShip> boss) {
    boss->tag = slot;
    bosses[size_t(mapID - 1) * bossesPerArea + size_t(slot)] = std::move(boss);
}

void PirateShipMgr::bossRefresh() {
    for (const engine::Ref<BossShip>& boss : bosses) {
        // Task bosses are left out; they come through addTaskBoss.
        if (!boss || RefreshFreeMode::checkShipIsTaskBoss(boss->templateID)) continue;
        boss->active = true;
        boss->BegienNavigation();
    }
}

void PirateShipMgr::dismissTaskBosses() {
    for (const engine::Ref<BossShip>& boss : bosses) {
        // He only becomes inactive and keeps his place, so bossByID still finds him for the next
        // task.
        if (boss && RefreshFreeMode::checkShipIsTaskBoss(boss->templateID)) boss->active = false;
    }
}

NPCDrop PirateShipMgr::BossDropByIDWithIndex(int32_t list, uint32_t templateID) {
    // One roll is measured against the shares in turn. With 30 and 50 percent, a roll of 450 is
    // not below 300, leaves 150, and takes the second drop; 850 leaves 50 after both and gives an
    // empty drop. The order of the list therefore matters only for which rolls win.
    int32_t roll = randomIntBetween(1, 1000);
    for (const BossDrop& drop : bossDrops(templateID)) {
        const int32_t share = drop.percent * 10;
        if (roll < share) return drop.things[list];
        roll -= share;
    }
    return {};
}

void PirateShipMgr::onConstInit(const engine::Value& reply) {
    const int32_t percent = reply["bossExpParam"].toInt();
    // 150 percent becomes a factor of 1.5; zero or less falls back to 1, so experience is not
    // wiped out.
    bossExpParam = percent > 0 ? float(percent) / 100 : 1;
}
