#pragma once

#include <cstdint>

// Keeps the player's record in its file.
class GameRecord {
public:
    static GameRecord* singleton() {
        static GameRecord record;
        return &record;
    }

    // Writes the treasures into the record that was saved last. -2 when saving is refused now, as it always is so
    // far.
    int32_t saveTreasuresOnly(int64_t /*roleID*/) { return -2; }
    // The same for the battles that he may still fight for mine islands.
    int32_t saveFightTimesOnly(int64_t /*roleID*/) { return -2; }
    // The same for his gold.
    int32_t saveGoldOnly(int64_t /*roleID*/) { return -2; }
};
