#pragma once

#include <cstdint>

// Reads the small settings that are kept apart from the player's record: who the player is on this device, and the
// switches for sound and notices.
class LoadProgress {
public:
    static LoadProgress* singleton();

    // 0 for a player whom the server has not met.
    int64_t LoadRoleIDFromPilst() const;
    // Reads the switches and applies them.
    void LoadSettingFile();
    // Replaces the list of read system messages, when one was stored.
    void LoadSysMsgKey();
};
