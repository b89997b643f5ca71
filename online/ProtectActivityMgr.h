#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "online/ProtectActivityLiancourtRocks.h"

// What a captain's ships gain when he has been encouraged, in percent.
struct _InvigorateProp {
    int32_t attack = 0, defense = 0, durable = 0;
};

// A captain who has fought for the defence; rank 0 has no place.
struct _GameHeroContent {
    int32_t rank = 0;
    std::string name;
    int32_t damage = 0;
};

// The defence of the seas against the world boss. Before a fight the player may have himself encouraged for gold, up to
// ten times; it doesn't always work.
class ProtectActivityMgr {
public:
    // The one that encourages.
    static constexpr int32_t firstActivity = 1;
    static constexpr int32_t mostInvigorate = 10;

    static ProtectActivityMgr* singleton();

    void Clear() { *this = {}; }
    void AddProtectedActivity(ProtectActivityLiancourtRocks activity) {
        activities[activity.id] = std::move(activity);
    }
    // None when it is unknown.
    ProtectActivityLiancourtRocks* GetActivity(int32_t id);
    int32_t numOfActivity() const { return int32_t(activities.size()); }
    // Asks the server whether they are open.
    void QueryActivityState() const;
    // Its encouragement is over, too.
    void CloseActivity(int32_t id);

    // --- Encouragement: levels count from 0 ---
    void SetInvigorateData(size_t level, int32_t gold, int32_t percent, _InvigorateProp gain);
    // Of the next try; 0 when there is none.
    int32_t GetInVigorateCost() const;
    _InvigorateProp GetInvigorateProp() const;
    _InvigorateProp GetInvigorateNextProp() const;
    // 0 it has worked; -1 there is nothing more to win; -2 gold short; -3 it has not worked, and the gold is gone.
    int32_t BeginInvigorate();

    // --- Who did how much: the player himself comes first, and nobody while none has fought ---
    std::vector<_GameHeroContent> heroes;
    // When the server counted them.
    int32_t heroesTime = 0;
    _GameHeroContent getProtectRankeOwn() const { return heroes.empty() ? _GameHeroContent() : heroes.front(); }

private:
    struct Invigorate {
        int32_t gold = 0, percent = 0;
        _InvigorateProp gain;
    };
    // 0 to 10; -1 without the activity that encourages.
    int32_t level() const;

    std::map<int32_t, ProtectActivityLiancourtRocks> activities;
    std::array<Invigorate, mostInvigorate> steps;
};
