#pragma once

#include <cstdint>
#include <string>

#include "world/OtherPlayers.h"

struct _BattleInfo;

// What players do beside sailing and trading: achievements, titles, leader boards, the activities of the day.
class ActivityCommands {
public:
    void onShareSuccess();

    // --- Titles ---
    // The one that the player wears; 0 for none.
    int32_t GetcurrentHonor() const;
    // Empty for an unknown one.
    std::string getHonorTitleByID(int32_t honorID) const;

    // --- The captains with the most achievements; the server names them ---
    int32_t GetAchieveTopPlayerAmount() const;
    // Places count from 0, and for honours from 1.
    _AchieveTopPlayer GetAchieveTopPlayer(int32_t place) const;
    std::string GetHonorByLeaderSort(int32_t place) const;
    // 0 also when he isn't among them.
    int32_t GetAchieveTopPlayerLeaderSort(const std::string& name) const;
    // What one of them leaves behind when he is beaten.
    _BattleInfo DealAchieveDropThing();
};
