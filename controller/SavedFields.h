#pragma once

#include <string_view>

#include "foundation/JavaCalls.h"
#include "foundation/SoundManager.h"
#include "ui/toolkit/SysSetting.h"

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
    {"OpenMusic", [] { return SysSetting::IsOpenMusic; },
     [](bool on) { SoundManager::singleton()->MusicSetEnabled(SysSetting::IsOpenMusic = on); }},
    {"OpenSound", [] { return SysSetting::IsOpenSound; },
     [](bool on) { SoundManager::singleton()->SoundSetEnabled(SysSetting::IsOpenSound = on); }},
    {"OpenEffect", [] { return SysSetting::IsOpenEffect; }, [](bool on) { SysSetting::IsOpenEffect = on; }},
    {"OpenLocalNotice", [] { return SysSetting::IsOpenLocalNotice; },
     [](bool on) { setNotificationOnOffJNI(SysSetting::IsOpenLocalNotice = on); }},
};

// Who the player is on this device, as a text.
inline constexpr std::string_view savedRoleID = "roleID";
// The system messages that he has read: how many, and each by its place.
inline constexpr std::string_view savedMessageCount = "MsgKeyCountInt";
inline constexpr std::string_view savedMessage = "SysMsgKey-%d";
