#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The player's settings, and what else the whole game knows of him. The settings' screen changes them.
struct Settings {
    // The four switches; they are on until the stored settings load.
    static inline bool IsOpenMusic = true;
    static inline bool IsOpenSound = true;
    static inline bool IsOpenEffect = true;
    static inline bool IsOpenLocalNotice = true;

    // Whether there is an announcement to show at the start.
    static inline bool isOpenBillBoard = true;
    // Where players review the app; the server tells.
    static inline std::string strReViewUrl;
    // The name on the bound social account.
    static inline std::string facebookNickName;
    // The player's own invitation code, and whether he came with another captain's.
    static inline std::string invitationCode;
    static inline bool usedInvitationCode = false;
    // The system messages that the player has read.
    static inline std::vector<int32_t> vecSysMsgKey;
};
