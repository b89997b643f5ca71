#include "controller/ActivityCommands.h"

#include "battle/BattleNotices.h"
#include "foundation/Lookup.h"
#include "online/AchieveStatistics.h"
#include "online/CAchieve.h"

namespace {

CAchieve& achievements() { return *CAchieve::singleton(); }

} // namespace

void ActivityCommands::onShareSuccess() { AchieveStatistics::singleton()->AddStatisticsShareGame(); }

// --- Titles ---

int32_t ActivityCommands::GetcurrentHonor() const { return achievements().GetCurrentHonor(); }

std::string ActivityCommands::getHonorTitleByID(int32_t honorID) const {
    return achievements().GetHonorFromServer(honorID);
}

// --- The captains with the most achievements ---

int32_t ActivityCommands::GetAchieveTopPlayerAmount() const {
    return int32_t(achievements().getTopPlayers().size());
}

_AchieveTopPlayer ActivityCommands::GetAchieveTopPlayer(int32_t place) const {
    const _AchieveTopPlayer* captain = elementAt(achievements().getTopPlayers(), place);
    return captain ? *captain : _AchieveTopPlayer();
}

std::string ActivityCommands::GetHonorByLeaderSort(int32_t place) const {
    return getHonorTitleByID(CAchieve::GetHonorByLeaderSort(place));
}

int32_t ActivityCommands::GetAchieveTopPlayerLeaderSort(const std::string& name) const {
    for (int32_t place = 0; place < GetAchieveTopPlayerAmount(); ++place) {
        if (GetAchieveTopPlayer(place).name == name) return place;
    }
    return 0;
}

_BattleInfo ActivityCommands::DealAchieveDropThing() { return achievements().DealAchieveDropThing(); }
