/*
 * Draws from tables by weight: a row's chance is its weight divided by the sum. The drops of a
 * fight chain such draws, first the sort of drop, then the goods or the level of a map, then the
 * map itself.
 */
#include "model/GameRandom.h"

#include "foundation/Chance.h"
#include "foundation/Held.h"

using engine::Value;

int32_t weightedIndex(const std::vector<int64_t>& weights) {
    int64_t sum = 0;
    for (const int64_t weight : weights) sum += weight;
    if (sum <= 0) return -1;
    // The roll starts at 1 so that a weight of 0 is never drawn. With weights 2, 0 and 5, a roll
    // of 3 becomes 1 after the first, passes the second and stops at index 2.
    int64_t roll = randomIntBetween(1, heldInt32(sum));
    for (size_t i = 0; i < weights.size(); ++i) {
        if (roll <= weights[i]) return int32_t(i);
        roll -= weights[i];
    }
    return -1;
}

const Value& weightedRow(const Value& rows, std::string_view weightColumn) {
    std::vector<int64_t> weights;
    for (const Value& row : rows.list()) weights.push_back(Count(row[weightColumn].toInt()));
    return rows[weightedIndex(weights)];
}

GameRandom* GameRandom::singleton() {
    static GameRandom random;
    return &random;
}

uint32_t GameRandom::randomTreasureMapWithLevel(int64_t level) const {
    // Levels count from 1, the table from 0.
    return weightedRow(treasureMapRates[level - 1], "Rate")["TreasureMapID"].toUnsigned();
}

uint32_t GameRandom::randomTreasureMapFromAllLevels(const Value& levelWeights) const {
    std::vector<int64_t> weights;
    for (const Value& weight : levelWeights.list()) weights.push_back(Count(weight.toInt()));
    return randomTreasureMapWithLevel(weightedIndex(weights) + 1);
}

NPCDrop GameRandom::randomGoodsFromArray(const Value& rows) {
    const Value& row = weightedRow(rows, "Rate");
    // No row was drawn, so nothing drops.
    if (row.isNone()) return {};
    const int32_t count = randomIntBetween(row["Minimum"].toInt(), row["Maximum"].toInt());
    return {NPCDrop::goods, row["GoodsID"].toUnsigned(), count};
}

NPCDrop GameRandom::randomFightNPCDrop(const Value& dropTable) const {
    // With rates 30 and 10, goods come three times in four.
    switch (weightedIndex({dropTable["GoodsRate"].toInt(), dropTable["TreasureMapRate"].toInt()})) {
    case 0: return randomGoodsFromArray(dropTable["DropGoods"]);
    case 1: return {NPCDrop::prop, randomTreasureMapFromAllLevels(dropTable["DropTreasureMap"]), 1};
    default: return {};
    }
}
