/*
 * Prices a search at sea, runs it and pays for it. The maps in the bag come first, and supplies
 * are looked for only when none of them fits the spot. A successful dig turns the map into an
 * excavation, which stays until quitExcavation drops it or another replaces it. The result code
 * passes up unchanged, and a miss or a refused dig costs as much as a find.
 */
#include "model/Adventure.h"

#include <algorithm>
#include <utility>

#include "controller/ChallengeCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/Excavation.h"
#include "model/Player.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "model/TreasureMgr.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Random.h"

namespace {

int64_t leadersExplore() {
    const Adjutant* leader = AdjutantMgr::singleton()->getFleetAdjutant();
    return leader ? leader->getExplore() : 0;
}

} // namespace

// Defined here because destroying the unique_ptr needs the complete Excavation, which the header
// only declares.
Adventure::Adventure() = default;
Adventure::~Adventure() = default;

int64_t Adventure::coinForExploring() const {
    const Fleet& fleet = player().getFleet();
    // An empty hold counts as 1 supply: with 200 of 500 left and 50 sailors the price is 3 * (300
    // + 50) = 1050.
    const int64_t used = fleet.getSupplyMax() - std::max<int64_t>(1, fleet.getSupply());
    return std::max<int64_t>(1, 3 * (used + fleet.getSailor()));
}

int32_t Adventure::exploreAtSea(engine::Point point) {
    // Fixed before the search, since supply found there would lower the price.
    const int64_t cost = int64_t(SkillTotalMgr::forPlayer(skills::scouting, float(coinForExploring())));
    if (player().getMoney() < cost) return -1;
    // Paid last: whoever leaves the game in the middle of a dig comes back to before it, and pays when he digs again.
    const int32_t found = searchAt(point);
    player().addCoins(-cost);
    return found;
}

int32_t Adventure::searchAt(engine::Point point) {
    const uint32_t seaMapID = seaDesk().getCurMapID();
    const Package& bag = player().getPackage();
    for (int32_t i = 0; const Property* prop = bag.getPropertyWithTypeAtIndex(_PropertyTreasureMap, i); ++i) {
        const auto& map = static_cast<const TreasureMap&>(*prop);
        // The first map that fits decides, even if its dig fails.
        if (map.canBeDiscovered(seaMapID, point)) return digAt(map, point);
    }
    return searchSupplies();
}

int32_t Adventure::digAt(const TreasureMap& map, engine::Point point) {
    const int64_t explore = leadersExplore();
    if (explore < map.getRequiredExplore()) return -3;
    // At distance 199 with explore 100 this is 10000 / 200 * 1.2 = 60, so rolls of 1 to 60
    // succeed. Up to distance 99 no roll can miss.
    const float chance = 10'000 / (map.getDistanceFrom(point) + 1) * (1 + 0.002f * float(explore));
    if (float(engine::random32() % 100 + 1) > chance) return -2;
    // Whoever leaves the game in the middle of the dig comes back to here.
    recordDesk().saveQuietly();
    createExcavation(map);
    player().getPackage().removePropery(&map);
    return 2;
}

int32_t Adventure::searchSupplies() {
    Fleet& fleet = player().getFleet();
    // Whole twentieths of what is missing: 130 short gives 6, and fewer than 20 short gives
    // nothing.
    const int64_t found = (fleet.getSupplyMax() - fleet.getSupply()) / 20;
    if (found <= 0) return 0;
    suppliesFound = found;
    fleet.addSupply(found);
    return 1;
}

void Adventure::createExcavation(const TreasureMap& map) { excavation = std::make_unique<Excavation>(map); }

void Adventure::quitExcavation() { excavation.reset(); }

void Adventure::saveFind() {
    // Nothing is saved while he digs.
    std::unique_ptr<Excavation> over = std::exchange(excavation, nullptr);
    recordDesk().saveQuietly();
    excavation = std::move(over);
}

void Adventure::winTreasure(const Treasure& treasure) {
    player().addReputation(treasure.getReputation());
    if (Adjutant* leader = AdjutantMgr::singleton()->getFleetAdjutant()) leader->addExperience(treasure.getExp());
    TreasureMgr::singleton()->addTreasureWithID(treasure.getID(), 1);
    if (!challengeDesk().isInChallenge())
        AchieveStatistics::singleton()->AddStatisticsCollectTreasureCategory(int32_t(treasure.getID()));
}
