/*
 * Finds things in the player's bag by id, and trades a treasure map and gold for the treasure to
 * which it leads. canFindTreasure only looks and names the first obstacle; findTreasure asks it
 * again before it pays, so a caller needn't have asked. After the change the package is saved and
 * the listeners are told.
 */
#include "controller/ThingsInBag.h"

#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/Adventure.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureMap.h"
#include "model/TreasureMgr.h"

// Searches from the front. The result is good only until the bag changes, so it is looked up anew
// for each use.
int32_t indexInPackage(uint32_t id) {
    const Package& bag = player().getPackage();
    for (int32_t i = 0; i < bag.numOfProperties(); ++i) {
        if (bag.getPropertyAtIndex(i)->getID() == id) return i;
    }
    return -1;
}

// --- Finding ---

Finding canFindTreasure(uint32_t mapID) {
    // The cast gives null for a thing that isn't a map, and keeps a null pointer null; both end as
    // NoMap.
    const auto* map =
        dynamic_cast<const TreasureMap*>(player().getPackage().getPropertyAtIndex(indexInPackage(mapID)));
    const Treasure* treasure = map ? TreasureMgr::singleton()->getTreasureWithID(map->getTreasureID()) : nullptr;
    if (!treasure) return Finding::NoMap;
    // The order decides the answer: with 400 gold for a cost of 500 it is GoldShort, even if the
    // leader couldn't read the map either.
    if (GameModel::singleton()->getGold() < treasure->getCostGold()) return Finding::GoldShort;
    const Adjutant* leader = AdjutantMgr::singleton()->getFleetAdjutant();
    // Without a leader the skill counts as 0, which is enough only for a map that requires none.
    if ((leader ? leader->getExplore() : 0) < map->getRequiredExplore()) return Finding::CantRead;
    return treasure->getNumOfObtained() < Treasure::mostOwned ? Finding::Possible : Finding::Enough;
}

Finding findTreasure(uint32_t mapID) {
    const Finding answer = canFindTreasure(mapID);
    if (answer != Finding::Possible) return answer;
    Package& bag = player().getPackage();
    // The plain cast holds because canFindTreasure has just found a map under this id, and the bag
    // hasn't changed since.
    const auto* map = static_cast<const TreasureMap*>(bag.getPropertyAtIndex(indexInPackage(mapID)));
    // Looked up while the map is still in the bag, since the map knows which treasure it is; after
    // the removal only the treasure is used.
    const Treasure* treasure = TreasureMgr::singleton()->getTreasureWithID(map->getTreasureID());
    GameModel::singleton()->ConsumeGold(int32_t(treasure->getCostGold()), "treasure");
    bag.removePropery(map);
    Adventure::winTreasure(*treasure);
    recordDesk().savePackageOnly();
    notify({ListenerKind::Package, ListenerKind::Player, ListenerKind::Adjutant});
    return answer;
}
