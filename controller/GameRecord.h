#pragma once

#include <cstdint>

// Keeps the player's record in its file. So far it refuses: 0 would be success.
class GameRecord {
public:
    static GameRecord* singleton() { return inUse; }
    // Another one keeps the record for now; none: the game's own does again.
    static void use(GameRecord* record);
    virtual ~GameRecord() = default;

    // The whole game, into the file and back. What was there before a load is gone.
    virtual int32_t saveAllGameRecord(int64_t /*roleID*/) { return -2; }
    virtual int32_t loadAllGameRecord(int64_t /*roleID*/) { return -2; }
    // Writes the challenges into the record that was saved last.
    virtual void saveChallengesOnly(int64_t /*roleID*/) {}
    // Writes the treasures into the record that was saved last. -2 when saving is refused now.
    int32_t saveTreasuresOnly(int64_t /*roleID*/) { return -2; }
    // The same for the battles that he may still fight for mine islands.
    int32_t saveFightTimesOnly(int64_t /*roleID*/) { return -2; }
    // The same for his gold.
    int32_t saveGoldOnly(int64_t /*roleID*/) { return -2; }

private:
    static GameRecord* inUse;
};
