#include "controller/ActivityCommands.h"

#include "battle/BattleNotices.h"
#include "foundation/Lookup.h"
#include "online/AchieveStatistics.h"
#include "online/CAchieve.h"

void ActivityCommands::onShareSuccess() { AchieveStatistics::singleton()->AddStatisticsShareGame(); }

int32_t ActivityCommands::GetAchieveTopPlayerAmount() const {
    return int32_t(CAchieve::singleton()->getTopPlayers().size());
}

_AchieveTopPlayer ActivityCommands::GetAchieveTopPlayer(int32_t place) const {
    const _AchieveTopPlayer* captain = elementAt(CAchieve::singleton()->getTopPlayers(), place);
    return captain ? *captain : _AchieveTopPlayer();
}

std::string ActivityCommands::GetHonorByLeaderSort(int32_t) const { return ""; }

int32_t ActivityCommands::GetAchieveTopPlayerLeaderSort(const std::string& name) const {
    for (int32_t place = 0; place < GetAchieveTopPlayerAmount(); ++place) {
        if (GetAchieveTopPlayer(place).name == name) return place;
    }
    return 0;
}

// The server names no spoils yet.
_BattleInfo ActivityCommands::DealAchieveDropThing() { return {}; }
