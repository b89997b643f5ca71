/*
 * Builds the two texts that an achievement shows: its task with the progress so far, and the
 * notice when its award is taken. GetDescription finds the text by contType and looks in a table
 * for whether a name belongs in it and where; the progress comes from the statistics by way of
 * getProgress.
 */
#include <algorithm>

#include "controller/AwardCommands.h"
#include "foundation/Global.h"
#include "online/CAchieve.h"

// What the player reads of an achievement.

namespace {

// Some texts name what counts.
enum class Named { first, last, withPlace };

// Named tells the order of the format's arguments: first is name, progress, goal; last is
// progress, goal, name; withPlace is like first, with the port after the goal. A type without a
// row gets progress and goal alone. The localized texts have to take their values in that same
// order.
constexpr struct {
    _AchieveStatisticsTargetType type;
    Named named;
    const char* nameKey;
} namings[] = {
    {_AchievePiratesBeaten, Named::first, "SHIP_NAME_%d"},
    {_AchievePirateStreak, Named::first, "SHIP_NAME_%d"},
    {_AchieveShipForge, Named::first, "SHIP_NAME_%d"},
    {_AchieveGoodsSold, Named::first, "GOODS_NAME_%d"},
    {_AchieveSeaEvents, Named::first, "STRING_4086_%d"},
    {_AchieveMineResources, Named::withPlace, "PROPERTY_NAME_%d"},
    {_AchieveMineGuardsBeaten, Named::last, "CITY_NAME_%d"},
    {_AchieveMineGuardStreak, Named::last, "CITY_NAME_%d"},
    {_AchieveSoldInSea1, Named::last, "GOODS_NAME_%d"},
    {_AchieveSoldInSea2, Named::last, "GOODS_NAME_%d"},
    {_AchieveSoldInSea4, Named::last, "GOODS_NAME_%d"},
};

// Where the mine islands yield a material.
std::string minePortOf(int32_t materialID) {
    constexpr struct {
        int32_t material;
        const char* port;
    } ports[] = {{5001, "CITY_NAME_2991"}, {5002, "CITY_NAME_1991"}, {5003, "CITY_NAME_1992"}};
    for (const auto& [material, port] : ports) {
        if (material == materialID) return BWLocalizedString(port);
    }
    // Other materials leave the place empty.
    return "";
}

} // namespace

std::string CAchieveData::GetDescription() const {
    const std::string format = BWLocalizedString(StringWithFormat("STRING_4075_%d", contType));
    // Capped at the goal: 120 of 100 shows as 100.
    const std::string progress = FormatNumber(std::min(getProgress(), condGoal)), goal = FormatNumber(condGoal);
    for (const auto& naming : namings) {
        if (naming.type != contType) continue;
        const std::string name = BWLocalizedString(StringWithFormat(naming.nameKey, condParam));
        if (naming.named == Named::last) return StringWithFormat(format, progress, goal, name);
        if (naming.named == Named::first) return StringWithFormat(format, name, progress, goal);
        return StringWithFormat(format, name, progress, goal, minePortOf(condParam));
    }
    return StringWithFormat(format, progress, goal);
}

std::string CAchieveData::GetShowString() const {
    return StringWithFormat(BWLocalizedString("STRING_4076"), name, point, awardDesk().iconTextWithAward(award),
                            award.number);
}
