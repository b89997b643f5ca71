#pragma once

#include <cstdint>
#include <string_view>

#include "platform/engine/Value.h"

// One row of a table, drawn by the weights in one of its columns; the empty value when nothing was drawn.
const engine::Value& weightedRow(const engine::Value& rows, std::string_view weightColumn);

// What a beaten pirate leaves behind.
struct NPCDrop {
    enum Kind : int32_t { nothing, goods, treasureMap };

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
