#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "platform/engine/Value.h"

// A draw by weights: the index of the one that was drawn, or -1.
int32_t weightedIndex(const std::vector<int64_t>& weights);
// The same among the rows of a table, with the weights in one of its columns; the empty value when none was drawn.
const engine::Value& weightedRow(const engine::Value& rows, std::string_view weightColumn);

// What a beaten ship leaves behind.
struct NPCDrop {
    enum Kind : int32_t { nothing, goods, prop, treasure, part };

    Kind kind = nothing;
    // 0 when nothing was drawn.
    uint32_t id = 0;
    int32_t count = 0;
};

// Draws treasure maps and spoils by the weights of the game's tables.
class GameRandom {
public:
    static GameRandom* singleton();

    void initWithData(const engine::Value& data) { treasureMapRates = data["TreasureMapRate"]; }

    // A treasure map's id, or 0.
    uint32_t randomTreasureMapWithLevel(int64_t level) const;
    // The weights of the levels, from 1 on.
    uint32_t randomTreasureMapFromAllLevels(const engine::Value& levelWeights) const;
    static NPCDrop randomGoodsFromArray(const engine::Value& rows);
    NPCDrop randomFightNPCDrop(const engine::Value& dropTable) const;

private:
    engine::Value treasureMapRates;
};
