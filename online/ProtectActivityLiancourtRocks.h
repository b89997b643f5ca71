#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "model/Award.h"

// The defence of a rock in the sea against the world boss. The server opens and closes it.
class ProtectActivityLiancourtRocks {
public:
    // --- As the server lists it ---
    int32_t id = 0;
    std::string name, timeText, intro;
    int32_t beginTime = 0, endTime = 0;
    std::string beginMarquee, successMarquee, failMarquee, beginFloatMsg;
    // One list for each tier, the best captain's first.
    std::vector<std::vector<_GameAward>> awards;

    // --- As it stands ---
    // How often the player has been encouraged, 0 to 10.
    int32_t invigorate = 0;
    // Who did most when the boss fell.
    std::string heroName;

    // The news tell of it only to captains whose story has brought them that far.
    static bool isWithinReach();
    bool GetOpenState() const { return open; }
    void OpenActivity();
    void CloseActivity() { open = false; }
    // What is cried out at the end, by whether the boss has fallen.
    std::string GetEndMarquee(const std::string& hero, bool fallen) const;

private:
    bool open = false;
};
