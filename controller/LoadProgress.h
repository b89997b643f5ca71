#pragma once

#include <cstdint>
#include <string>

// Reads the small settings that are kept apart from the player's record: who the player is on this device, and the
// switches for sound and notices.
class LoadProgress {
public:
    static LoadProgress* singleton();

    // 0 for a player whom the server has not met.
    int64_t LoadRoleIDFromPilst() const;
    // Empty until he has joined the social platform.
    std::string LoadRoleNicknameFromPilst() const;
    // Reads the switches and applies them.
    void LoadSettingFile();
    // Replaces the list of read system messages, when one was stored.
    void LoadSysMsgKey();
    // Adds what this captain has in the file to the private chats.
    void loadPrivateChats();
};
