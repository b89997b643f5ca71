#pragma once

#include <cstdint>

// Keeps the player's record in its file.
class GameRecord {
public:
    static GameRecord* singleton() {
        static GameRecord record;
        return &record;
    }

    // Writes the treasures into the record as it was last saved. -2 when there is no saving now, and there is none
    // yet.
    int32_t saveTreasuresOnly(int64_t /*roleID*/) { return -2; }
};
