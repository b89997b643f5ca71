#pragma once

#include <cstdint>
#include <string>

// Keeps the small settings that LoadProgress reads, and the time that the player has spent in the game.
class SaveProgress {
public:
    static SaveProgress* singleton();

    void saveRoleIDtoPilst();
    void saveRoleNicknametoPilst(const std::string& nickname);
    void saveSettingFile();
    void saveSysMsgKey();
    void savePrivateChats();
    // Adds the time since the game started or came back to what was stored.
    void savePlayTimeToPlist();
    // Nothing: the next start downloads the list anew.
    void saveServerListToPlist() {}
    int64_t getCurrentSecondTime() const;
};
