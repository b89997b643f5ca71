#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "foundation/JavaCalls.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Files.h"
#include "foundation/Settings.h"

// What is kept apart from the player's record. Each value is described once: its key, where it comes from and where it
// goes. SaveProgress and LoadProgress walk the same rows.
template <class Stored>
struct SavedField {
    std::string_view key;
    Stored (*get)();
    void (*set)(Stored stored);
};

// The switches of the settings. They are on until the player turns them off.
inline constexpr SavedField<bool> savedSwitches[] = {
    {"OpenMusic", [] { return Settings::IsOpenMusic; },
     [](bool on) { SoundManager::singleton()->MusicSetEnabled(Settings::IsOpenMusic = on); }},
    {"OpenSound", [] { return Settings::IsOpenSound; },
     [](bool on) { SoundManager::singleton()->SoundSetEnabled(Settings::IsOpenSound = on); }},
    {"OpenEffect", [] { return Settings::IsOpenEffect; }, [](bool on) { Settings::IsOpenEffect = on; }},
    {"OpenLocalNotice", [] { return Settings::IsOpenLocalNotice; },
     [](bool on) { setNotificationOnOffJNI(Settings::IsOpenLocalNotice = on); }},
};

// Who the player is on this device, as a text.
inline constexpr std::string_view savedRoleID = "roleID";
// What he is called on the social platform.
inline constexpr std::string_view savedNickname = "fbNickname";
// The system messages that he has read: how many, and each by its place.
inline constexpr std::string_view savedMessageCount = "MsgKeyCountInt";
inline constexpr std::string_view savedMessage = "SysMsgKey-%d";

// What he and others have written to each other in private: a file, with one list that bears his role.
inline constexpr std::string_view savedPrivateChats = "save0.dat";
inline std::string privateChatsOf(int64_t roleID) { return std::to_string(roleID) + "_PrivateChats"; }

inline std::string GetFullPath(std::string_view name) {
    return engine::Files::writablePath() + "save/" + std::string(name);
}
