#pragma once

#include <cstdint>
#include <vector>

#include "world/OtherPlayers.h"

// The achievements and their titles. There are none to reach yet.
class CAchieve {
public:
    static CAchieve* singleton() {
        static CAchieve achievements;
        return &achievements;
    }

    void Clear() {}

    // --- The captains with the most achievements, the first place first ---
    const std::vector<_AchieveTopPlayer>& getTopPlayers() const { return topPlayers; }
    void AddAchieveTopPlayer(const _AchieveTopPlayer& captain) { topPlayers.push_back(captain); }
    void ClearTopPlayer() { topPlayers.clear(); }

    // What fame adds to each of the player's ships in battle.
    int32_t GetAddPower() const { return 0; }
    int32_t GetAddArmor() const { return 0; }
    int32_t GetAddDurability() const { return 0; }
    int32_t GetAddSailor() const { return 0; }

private:
    std::vector<_AchieveTopPlayer> topPlayers;
};
