#pragma once

#include <cstdint>
#include <memory>

#include "foundation/Held.h"
#include "platform/engine/Geometry.h"

class Excavation;
class Treasure;
class TreasureMap;

// Exploring at sea: it costs coins, and finds the spot of a treasure map that the player owns, some supply, or
// nothing.
class Adventure {
public:
    Adventure();
    ~Adventure();

    int64_t coinForExploring() const;
    // 2 an excavation begins; 1 supply was found; 0 nothing; -1 coins short; -2 missed the spot of an owned map;
    // -3 the adjutant does not know enough to dig there.
    int32_t exploreAtSea(engine::Point point);
    // How much the last lucky exploration found.
    int64_t getSuppliesFound() const { return suppliesFound; }

    // None while the player does not dig.
    Excavation* getExcavation() const { return excavation.get(); }
    void createExcavation(const TreasureMap& map);
    void quitExcavation();
    // The treasure is found, and he may close the game while he reads of it.
    void saveFind();

    // The player has it: that makes him known, and his officer has learnt something.
    static void winTreasure(const Treasure& treasure);

private:
    int32_t searchAt(engine::Point point);
    int32_t digAt(const TreasureMap& map, engine::Point point);
    int32_t searchSupplies();

    Count suppliesFound;
    std::unique_ptr<Excavation> excavation;
};
