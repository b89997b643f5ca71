#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "foundation/Lookup.h"

// What an activity is about, as the server numbers it.
enum _todayActivityType : int32_t {
    _todayActivityExchange = 1, // at any time
    _todayActivityGoldSpent = 2,
    _todayActivityReputationSpent = 3,
    // Nothing that the player does counts for it.
    _todayActivityAnnouncement = 4,
    _todayActivityIslandTaken = 5,   // of a grade
    _todayActivityIslandGrabbed = 6, // of a grade
    _todayActivityMineGuards = 7,
    _todayActivityBosses = 8,
    _todayActivitySailFund = 10,
};

// One activity that the server has announced for a time.
struct _TodayActivityData {
    int32_t kind = 0;
    std::string name, timeDescription, intro;
    // They scroll across the top bar when it opens and closes.
    std::string beginMarquee, endMarquee;
    int32_t beginTime = 0, endTime = 0;
    bool open = false;
    // The player has looked at it.
    bool seen = false;
    // What it is about; for spending, how much earns the award.
    int32_t target = 0;
    // In percent; for spending, how much is awarded.
    int32_t factor = 0;
    // In percent.
    int32_t chance = 0;
};

// Today's activities. They open and close by the server's clock.
class TodayActivity {
public:
    static TodayActivity* singleton();

    void AddActivityData(_TodayActivityData data) { activities.push_back(std::move(data)); }
    void ResetActivity() { activities.clear(); }
    // Every frame.
    void update();

    // --- What the player does ---
    // None while there is no such activity or it is closed.
    const _TodayActivityData* findOpen(int32_t kind, int32_t target) const;
    // Spending counts whatever the target says.
    static bool hasTarget(int32_t kind);
    // What battles bring more today: against a boss, and against the guards of the mine islands.
    float GetKillBoss(uint32_t shipID) const;
    float GetKillMineProtected(int32_t target) const;

    // --- The list that the player sees ---
    int32_t GetActivityAmount() const { return int32_t(activities.size()); }
    const _TodayActivityData* GetActivity(int32_t index) const { return elementAt(activities, index); }
    void SetTags(int32_t index, bool seen);
    // Something is going on that he has not looked at.
    bool GetHightLights() const;
    // The first stays, the open ones follow.
    void Sort();
    // Takes the sail fund off the list when the player can't buy it.
    void checkSailFundIsOpen();

private:
    const _TodayActivityData* findExactly(int32_t kind, int32_t target) const;

    std::vector<_TodayActivityData> activities;
};
