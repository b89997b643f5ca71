/*
 * Counts the use of features by name, and reports these counts, purchases and spendings to the
 * server through PackSend. addTrackAction() raises the counts in memory, save() and load() carry
 * them to and from the user defaults, and upload() sends them as running totals without resetting
 * them. Purchases and spendings are not kept here; spent gold and reputation also go to today's
 * activities, and gold to the achievements.
 */
#include "foundation/TrackMgr.h"

#include <iterator>

#include "controller/AwardCommands.h"
#include "foundation/Format.h"
#include "foundation/Held.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "online/TodayActivity.h"
#include "online/TodayActivityStatistic.h"
#include "platform/engine/UserDefaults.h"

using engine::UserDefaults;

namespace {

// The names under which features are stored and sent, in the order of their numbers.
constexpr const char* names[] = {"exhibit",
                                 "leaderboard",
                                 "save",
                                 "share",
                                 "store",
                                 "social",
                                 "task",
                                 "challenge",
                                 "package",
                                 "adjutant",
                                 "increase_adjutant",
                                 "explore",
                                 "treasure_exchange",
                                 "treasure_swap",
                                 "exchange_succeed",
                                 "swap_succeed",
                                 "market_trade",
                                 "market_quotation",
                                 "gov_invest",
                                 "gov_alms",
                                 "ship_buy",
                                 "ship_build",
                                 "ship_fleet",
                                 "ship_ship",
                                 "ship_part",
                                 "ship_increase",
                                 "pub_employ",
                                 "renew_adjutant",
                                 "fight_boss",
                                 "fight_pirate",
                                 "fight_friend",
                                 "occupy_fight_pirate",
                                 "resource_occupy_fight",
                                 "resource_grab_fight",
                                 "fight_chiece"};
// The numbers run from 1 without a gap, so the last one equals the count of names. This catches a
// name that is missing or too many, but not two in the wrong order.
static_assert(std::size(names) == _TrackFightChiece);

} // namespace

TrackMgr* TrackMgr::singleton() {
    static TrackMgr manager;
    return &manager;
}

void TrackMgr::addTrackAction(int32_t action) {
    if (action < _TrackExhibit || action > _TrackFightChiece) return;
    // The numbers start at 1 and the array at 0. The first use of a feature creates its entry with
    // 0, so features that were not used have none.
    int32_t& count = actions[names[action - 1]];
    // Added in 64 bits, so a count at the 32-bit maximum does not overflow before heldInt32() sees
    // the sum.
    count = heldInt32(int64_t{count} + 1);
}

void TrackMgr::save() const {
    int32_t number = 0;
    // The map is sorted by name, so a new feature can shift the others: with "save" and "task"
    // stored as 0 and 1, a first "share" takes 1 and moves "task" to 2. That is why every pair is
    // written each time.
    for (const auto& [name, count] : actions) {
        UserDefaults::setString(StringWithFormat("ActionKey-%d", number), name);
        UserDefaults::setInteger(StringWithFormat("ActionValue-%d", number), count);
        ++number;
    }
    UserDefaults::setInteger("ActionCount", number);
}

void TrackMgr::load() {
    // The stored counts replace those in memory, so whatever was counted since the last save() is
    // lost here.
    actions.clear();
    // Without a stored count this is -1, and the loop does not run.
    const int32_t size = UserDefaults::getInteger("ActionCount", -1);
    for (int32_t number = 0; number < size; ++number) {
        const std::string name = UserDefaults::getString(StringWithFormat("ActionKey-%d", number));
        // A missing name ends the loading; the pairs after it are not read.
        if (name.empty()) break;
        actions[name] = UserDefaults::getInteger(StringWithFormat("ActionValue-%d", number));
    }
}

void TrackMgr::upload() const { PackSend::singleton()->sendTrackAction(actions); }

void TrackMgr::addPurchaseRecord(double money, int32_t gold, const std::string& order) {
    PackSend::singleton()->sendTrackPurchase(money, gold, order);
}

void TrackMgr::addRawConsumeRecord(const std::string& itemType, int32_t itemID, int32_t gold, int32_t reputation,
                                   int32_t coin, int32_t medal) {
    PackSend::singleton()->sendTrackConsume(itemType, itemID, gold, reputation, coin, medal);
    auto* activities = TodayActivityStatistic::singleton();
    // Zero and negative amounts go to the server but do not count as spent. Coins and medals are
    // only sent.
    if (gold >= 1) {
        activities->AccumulateActivity(_todayActivityGoldSpent, 0, gold);
        AchieveStatistics::singleton()->AccumulateUsingGold(gold);
    }
    if (reputation >= 1) activities->AccumulateActivity(_todayActivityReputationSpent, 0, reputation);
}

void TrackMgr::addConsumeRecord(int32_t awardType, int32_t itemID, int32_t gold, int32_t reputation) {
    addRawConsumeRecord(AwardCommands::awardTypeToString(awardType), itemID, gold, reputation, 0, 0);
}

void TrackMgr::recordPurchaseStepResult(int32_t step, double money, int32_t gold) {
    // A step without gold is not reported.
    if (gold != 0) PackSend::singleton()->sendPurchaseStepResult(step, money, gold);
}
