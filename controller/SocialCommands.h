#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct INVATEITEMINFO;

// A friend, as his card shows him.
struct _friendInfo {
    std::string platformID, name;
    // Letters that he has left for the player.
    int32_t messageCount = 0;
};

// Friends, and the social platform on which the player has them.
class SocialCommands {
public:
    // --- The platform ---
    // It asks him who he is, and reports in its own time.
    void login();
    void logout();
    void RequestBindSocialAccount(int32_t platform, const std::string& id);
    // The game forgets who he is there, here and on the server.
    void clearPlatBindInfo();

    // --- Friends: those who play the game, and those whom he can invite ---
    int32_t getFriendInfoTotal() const;
    int32_t getNoDataUserTotal() const;
    // All empty outside the list.
    _friendInfo getUserInfoAtIndex(bool plays, int32_t index) const;
    // Who was invited names the code of his friend, once, and gets these awards.
    void SendInviteCodeGetAwards(const std::string& code, const std::vector<INVATEITEMINFO>& items);
};

SocialCommands& socialDesk();
