#pragma once

#include <cstdint>
#include <ctime>
#include <map>
#include <set>
#include <vector>

#include "foundation/Held.h"
#include "model/Award.h"

namespace engine {
class Value;
}

// Which purchases of gold count.
enum _rechargeType : int32_t {
    _rechargeNone = -1,
    _rechargeFirst,
    _rechargeSingle,    // the largest
    _rechargeSingleDay, // all of one day
    _rechargeTotal,
    _rechargeEveryDay, // all of one day, and again the next day
};

enum _actType : int32_t {
    _actNone = -1,
    _actOpen,
    _actDue, // may be claimed
    _actTaken,
    _actRequested, // the server has to agree that it is due
};

struct _rechCondition {
    Count rechedGold, rechGold;
    // In seconds, by the server's clock.
    int32_t begDate = 0, endDate = 0;
};

// An award for buying gold.
struct _rechargeData {
    _actType state = _actNone;
    _rechargeType type = _rechargeNone;
    int32_t id = 0;
    _rechCondition condition;
    std::vector<_GameAward> awards;
};

// The awards for buying gold. The game counts what the player buys, and tells the server when one is due; the server
// agrees, and again when he claims it.
class RechargeMgr {
public:
    static RechargeMgr* singleton();

    // --- What the server answers ---
    void initFromServer(const engine::Value& reply);
    // The purchases so far.
    void queryRecharge(const engine::Value& reply);
    void rechargeAwardCre(const engine::Value& reply);
    void rechargeAwardGet(const engine::Value& reply);

    void onFinishRecharge(int32_t gold);
    // Tells the server what is due now.
    void CheckRecharge();
    // The player has left the game.
    void CleanRecharge();

    // --- The list that the player sees: what is due, then the open ones, then the taken ones ---
    int32_t getSizeOfRech() const { return int32_t(due.size() + open.size() + taken.size()); }
    // None outside the list.
    const _rechargeData* getRecharge(int32_t index) const;
    // Claims a due award.
    void RechargeGet(int32_t index);

    // The city shows that one waits.
    bool hasDueAward() const { return dueAward; }
    void setDueAward(bool on) { dueAward = on; }
    // Not while the server has a claim to answer.
    bool isClaimReady() const { return claimReady; }
    void setClaimReady(bool on) { claimReady = on; }

private:
    using List = std::vector<_rechargeData>;

    void rechAnalysis();

    std::map<int32_t, Count> history;
    // Arrived as due or taken.
    std::set<int32_t> known;
    List open, due, taken;
    // The day that the sums of one day belong to.
    int32_t recentTime = 0;
    bool dueAward = false, claimReady = true;
};
