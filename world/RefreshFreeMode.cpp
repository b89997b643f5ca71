/*
 * Draws the pirates of free sailing for the current sea, and builds the bosses from the rows of
 * the ship table. Bosses go straight into their places at PirateShipMgr, while pirates are
 * returned as a list of slots. A refresh point's rule yields only a ship's ID; PirateShipByID
 * turns it into a pirate if the ship is known and counts as one. The ships must therefore be
 * loaded before the first refresh.
 */
#include "world/RefreshFreeMode.h"

#include <algorithm>

#include "foundation/Chance.h"
#include "model/GameModel.h"
#include "model/ShipBase.h"
#include "platform/engine/Value.h"
#include "world/PirateNavigation.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshPoints.h"
#include "world/SceneMap.h"

namespace {

// Ships that anybody can buy, and that pirates sail all the same.
constexpr uint32_t boughtByPirates[] = {233028, 234022, 242020, 243014};

// The listed ships pass whatever their supply is; other ships need a supply of 0 and no boss path.
bool isPirate(const ShipBase& ship) {
    if (std::ranges::count(boughtByPirates, ship.getID())) return true;
    return ship.getAttributes().supply == 0 && !RefreshFreeMode::checkShipIsBoss(ship.getID());
}

// In the widest seas some places stay free.
size_t numberOfPirates(uint32_t sea, size_t places) {
    // The table has 22 places for sea 4 and 17 for sea 5. It must keep at least 15 and 10, or
    // resize would append null points, which refreshPirates dereferences.
    switch (sea) {
    case 4: return 15;
    case 5: return 10;
    default: return places;
    }
}

uint32_t drawPirate(const RefreshRule& rule) {
    std::vector<int64_t> weights;
    for (const auto& each : rule.pirates) weights.push_back(each.weight);
    return rule.pirates[weightedIndex(weights)].pirate;
}

engine::Ref<BossShip> buildBoss(const BossPath& path, const ShipBase& ship) {
    const auto boss = engine::make<BossShip>();
    boss->become(ship);
    boss->price = int32_t(ship.getShipPrice());
    // A boss who waits for a task gets his place and path like the others, but starts inactive.
    boss->active = !path.waitsForTask();
    std::ranges::copy(path.corners, boss->path.begin());
    boss->position = path.corners[0];
    boss->faceTowards(path.corners[1]);
    boss->setNextAction(engine::make<BossNavigation>(*boss));
    return boss;
}

} // namespace

RefreshFreeMode* RefreshFreeMode::singleton() {
    static RefreshFreeMode mode;
    return &mode;
}

void RefreshFreeMode::initTemplatesWithData(const engine::Value& data) {
    for (const engine::Value& row : data["Ship"].list()) {
        const BossPath* path = findBossPath(row["ID"].toUnsigned());
        if (path)
            PirateShipMgr::singleton()->setBossShipAtIndex(path->sea, path->slot, buildBoss(*path, ShipBase(row)));
    }
}

engine::Ref<PirateShip> RefreshFreeMode::PirateShipByID(uint32_t templateID) {
    const ShipBase* ship = ShipBase::GetShipBase(templateID);
    if (!ship || !isPirate(*ship)) return nullptr;
    const auto pirate = engine::make<PirateShip>();
    pirate->become(*ship);
    return pirate;
}

PirateSlots RefreshFreeMode::refreshPirates() {
    const uint32_t sea = GameModel::singleton()->getSceneMap()->getMapID();
    std::vector<const RefreshPoint*> points;
    for (const RefreshPoint& point : refreshPoints) {
        if (point.sea == sea) points.push_back(&point);
    }
    // Shuffled before the cut, so that chance decides which places stay free.
    shuffle(points);
    points.resize(numberOfPirates(sea, points.size()));

    PirateSlots pirates;
    for (const RefreshPoint* point : points) {
        engine::Ref<PirateShip> pirate = PirateShipByID(drawPirate(point->rule));
        if (pirate) {
            pirate->position = pirate->home = point->place;
            // The size before the push is this slot's index. Empty slots count too: if the second
            // draw yields nobody, the third pirate still has tag 2.
            pirate->tag = int32_t(pirates.size());
            pirate->fleetSize = randomIntBetween(1, 3);
            pirate->BegienNavigation();
        }
        pirates.push_back(std::move(pirate));
    }
    return pirates;
}
