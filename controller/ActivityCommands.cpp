#include "controller/ActivityCommands.h"

#include "online/AchieveStatistics.h"

void ActivityCommands::onShareSuccess() { AchieveStatistics::singleton()->AddStatisticsShareGame(); }

_AchieveTopPlayer ActivityCommands::GetAchieveTopPlayer(int32_t) const { return {}; }
std::string ActivityCommands::GetHonorByLeaderSort(int32_t) const { return ""; }
