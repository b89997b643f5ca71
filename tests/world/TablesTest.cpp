/*
 * Walks through the tables of pirates, bosses, guide steps and sea events and looks up what they
 * name in the game's data, so that a wrong id shows here and not at sea. Sets gather the ids first
 * where the same one can come up repeatedly.
 */
#include <set>

#include "model/PartBase.h"
#include "model/Product.h"
#include "model/PropertyMgr.h"
#include "model/ShipBase.h"
#include "tests/model/GameTest.h"
#include "world/BossDrops.h"
#include "world/BossPaths.h"
#include "world/GuidePath.h"
#include "world/RefreshFreeMode.h"
#include "world/RefreshPoints.h"
#include "world/SeaEvent.h"

namespace {

// Whatever the sea's tables name is in the game's data.
using TablesTest = GameTest;

// Goods and ship parts have tables of their own; every other kind is looked up as a property.
bool exists(const NPCDrop& drop) {
    switch (drop.kind) {
    case NPCDrop::goods: return Product::GetProduct(drop.id);
    case NPCDrop::part: return PartBase::GetPartBase(drop.id);
    default: return PropertyMgr::singleton()->getTemplateByID(drop.id);
    }
}

TEST_F(TablesTest, PiratesHaveShips) {
    // This pirate is added by hand; the rest come from the refresh points, without those of weight
    // 0.
    std::set<uint32_t> pirates{524043};
    for (const RefreshPoint& point : refreshPoints) {
        for (const auto& each : point.rule.pirates) {
            if (each.weight > 0) pirates.insert(each.pirate);
        }
    }
    for (const uint32_t id : pirates) EXPECT_TRUE(RefreshFreeMode::PirateShipByID(id)) << id;
}

TEST_F(TablesTest, BossesHaveShipsAndLeaveThings) {
    for (const BossPath& path : bossPaths) {
        EXPECT_TRUE(ShipBase::GetShipBase(path.boss)) << path.boss;
        // A boss has an empty list of drops exactly when its path waits for a task.
        EXPECT_EQ(bossDrops(path.boss).empty(), path.waitsForTask()) << path.boss;
        for (const BossDrop& drop : bossDrops(path.boss)) {
            // Things with a chance of 0 percent may name an id that does not exist.
            for (const NPCDrop& thing : drop.things)
                EXPECT_TRUE(drop.percent == 0 || exists(thing)) << path.boss << " leaves " << thing.id;
        }
    }
    EXPECT_TRUE(ShipBase::GetShipBase(534901)) << "the world's boss";
}

TEST_F(TablesTest, TheGuideLeadsToPorts) {
    std::set<uint32_t> cities;
    for (int32_t step = 0; step < 20'000; ++step) cities.insert(GuidePath::GetDestinationCity(step));
    // 0 means that a step has no destination. It must turn up at least once, and it goes before
    // the ids are looked up as cities.
    EXPECT_EQ(cities.erase(0), 1u);
    for (const uint32_t id : cities) EXPECT_TRUE(CCityManager::singleton()->GetCity(id)) << id;
}

TEST_F(TablesTest, SeaEventsHaveTexts) {
    // With an empty hold event 504 would answer "NULL" and its real text would go unchecked.
    player()->addCargo(2001, 99, 0);
    for (uint32_t id = 100; id < 700; ++id) {
        const std::string text = HandleSeaEvent(id).text;
        EXPECT_FALSE(text.starts_with("SEA_EVENT_")) << text;
    }
}

} // namespace
