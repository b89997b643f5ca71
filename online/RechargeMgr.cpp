/*
 * Follows the awards for buying gold from open to due to taken. The server's lists are read first,
 * then its purchase history is added to the sums, and later purchases are counted as they happen.
 * When a sum reaches its goal, CheckRecharge asks the server to agree; the answer moves the award
 * to the due list, and a claim with its own answer moves it to the taken list and hands out the
 * goods. The state field and the list an award sits in must change together.
 */
#include "online/RechargeMgr.h"

#include <algorithm>

#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "foundation/CalendarDay.h"
#include "foundation/JsonObject.h"
#include "foundation/Lookup.h"
#include "model/Player.h"
#include "online/PackSend.h"

using engine::Value;

namespace {

int32_t serverTime() { return gameClock().getServerTime(); }
// Days are reckoned from the server's clock, not the device's, so changing the device's time
// doesn't move an activity.
int32_t today() { return calendarDay(serverTime()); }

// These two types count the purchases of a single day, and their sums start over when the day
// changes.
bool isOfOneDay(const _rechargeData& activity) {
    return activity.type == _rechargeSingleDay || activity.type == _rechargeEveryDay;
}

// Conditions and awards are texts that hold JSON.
_rechargeData read(const Value& row, _actType state) {
    JsonObject conditions, awards;
    conditions.parseJson(row["conditions"].text());
    awards.parseJson(row["rewards"].text());
    const Value &period = conditions.parsedDict, &goals = period["conditionlist"];
    _rechargeData activity{
        .state = state,
        .type = _rechargeType(row["type"].toInt()),
        .id = row["id"].toInt(),
        .condition{
            .rechGold = goals.size() == 1 ? goals[0]["number"].toInt() : 0,
            .begDate = period["begintime"].toInt(),
            .endDate = period["endtime"].toInt(),
        },
    };
    for (const Value& entry : awards.parsedArray.list()) {
        const _GameAward award = AwardCommands::awardFromDict(entry);
        // Entries that awardFromDict reads as no award are dropped.
        if (award.type != _AwardTypeNone) activity.awards.push_back(award);
    }
    return activity;
}

} // namespace

RechargeMgr* RechargeMgr::singleton() {
    static RechargeMgr manager;
    return &manager;
}

// --- What the server answers ---

void RechargeMgr::initFromServer(const Value& reply) {
    CleanRecharge();
    recentTime = serverTime();
    const auto isOver = [](const _rechargeData& activity) {
        // Compares days, not seconds: an activity that ended earlier today isn't over until
        // tomorrow.
        return calendarDay(activity.condition.endDate) < today();
    };
    const auto addAll = [&](const char* key, _actType state, List& list) {
        for (const Value& row : reply[key].list()) {
            const _rechargeData activity = read(row, state);
            if (activity.type == _rechargeNone) continue;
            // Noted even when the activity is over and not listed, so that it can't come back
            // below as an open one.
            known.insert(activity.id);
            if (!isOver(activity)) list.push_back(activity);
        }
    };
    // Due and taken awards must be read before the open activities, because they fill the known
    // ids that the loop below checks.
    addAll("rewardslist", _actDue, due);
    addAll("completedlist", _actTaken, taken);
    dueAward = !due.empty();

    int32_t begin = INT32_MAX, end = 0;
    for (const Value& row : reply["activitieslist"].list()) {
        const _rechargeData activity = read(row, _actOpen);
        // An activity already due or taken isn't opened again, except the daily type, which can be
        // earned anew.
        const bool again = activity.type == _rechargeEveryDay || !known.contains(activity.id);
        if (activity.type == _rechargeNone || !again) continue;
        open.push_back(activity);
        if (isOver(activity)) continue;
        // Gathers one span that covers the activities still running: periods of 100 to 200 and 150
        // to 300 would ask for 100 to 300.
        begin = std::min(begin, activity.condition.begDate);
        end = std::max(end, activity.condition.endDate);
    }
    // Stable, so activities of the same type keep the server's order.
    std::ranges::stable_sort(open, {}, &_rechargeData::type);
    // end is still 0 when nothing runs, and no history is asked for.
    if (end != 0) PackSend::singleton()->sendQueryRechargeAward(begin, end);
}

void RechargeMgr::queryRecharge(const Value& reply) {
    for (const Value& purchase : reply["rech_list"].list()) {
        history[purchase["time"].toInt()] = purchase["gold"].toInt();
    }
    rechAnalysis();
    // The server may not have heard of an award that was due when he bought.
    CheckRecharge();
}

// Adds the history to the sums, so it counts on them being fresh from initFromServer. The first
// and single types are left alone.
void RechargeMgr::rechAnalysis() {
    for (_rechargeData& activity : open) {
        const bool ofOneDay = isOfOneDay(activity);
        if (!ofOneDay && activity.type != _rechargeTotal) continue;
        _rechCondition& condition = activity.condition;
        // upper_bound lies past the end date and lower_bound at the begin date, so purchases made
        // exactly on either second count.
        const auto end = history.upper_bound(condition.endDate);
        for (auto purchase = history.lower_bound(condition.begDate); purchase != end; ++purchase) {
            if (!ofOneDay || calendarDay(purchase->first) == today()) condition.rechedGold += purchase->second;
        }
    }
}

void RechargeMgr::rechargeAwardCre(const Value& reply) {
    const auto activity = std::ranges::find(open, reply["activityid"].toInt(), &_rechargeData::id);
    if (activity == open.end()) return;
    // Back from requested to open, whatever the answer. After a refusal CheckRecharge may
    // therefore ask again.
    activity->state = _actOpen;
    if (reply["result"].toInt() == 0) return;

    // Copied before the erase below, which would leave the iterator invalid.
    _rechargeData award = *activity;
    award.state = _actDue;
    // A daily activity stays in the open list, and its earlier copies go, so that its id appears
    // once among the due and taken awards.
    if (award.type == _rechargeEveryDay) {
        const auto isSame = [&](const _rechargeData& other) { return other.id == award.id; };
        std::erase_if(due, isSame);
        std::erase_if(taken, isSame);
    } else {
        open.erase(activity);
    }
    due.push_back(std::move(award));
    dueAward = true;
    notices().NoticeRechargeUpdate();
    if (!player().getOutsail()) notify(ListenerKind::City);
}

void RechargeMgr::rechargeAwardGet(const Value& reply) {
    // Set before the result is looked at, so a refused claim doesn't block the next one.
    claimReady = true;
    if (reply["result"].toInt() == 0) return notices().NoticeRechargeAward({});
    const auto claimed = std::ranges::find(due, reply["activityid"].toInt(), &_rechargeData::id);
    if (claimed == due.end()) return;

    _rechargeData award = std::move(*claimed);
    due.erase(claimed);
    award.state = _actTaken;
    taken.push_back(award);
    for (const _GameAward& each : award.awards) awardDesk().gainForGood(each);
    // Must follow the gains above, or the saved and uploaded record would lack them.
    recordDesk().saveAndUploadRecord();
    notices().NoticeRechargeAward(award);
    notify(ListenerKind::Player);
    notices().NoticeRechargeUpdate();
}

// --- What the player buys ---

void RechargeMgr::onFinishRecharge(int32_t gold) {
    const int32_t now = serverTime();
    // Worked out before recentTime is moved on, since the loop still needs to know that the day
    // has changed.
    const bool isNewDay = calendarDay(recentTime) != calendarDay(now);
    if (isNewDay) recentTime = now;
    for (_rechargeData& activity : open) {
        _rechCondition& condition = activity.condition;
        if (recentTime < condition.begDate || recentTime > condition.endDate) continue;
        Count& reached = condition.rechedGold;
        // With 60 counted so far and a purchase of 30, a one-day sum becomes 90 on the same day
        // but 30 on a new one. The single type keeps 60, the larger, and the total becomes 90.
        if (activity.type == _rechargeFirst || (isNewDay && isOfOneDay(activity))) reached = gold;
        else if (activity.type == _rechargeSingle) reached = std::max<int64_t>(reached, gold);
        else reached += gold;
    }
    CheckRecharge();
    notices().NoticeRechargeUpdate();
}

void RechargeMgr::CheckRecharge() {
    for (_rechargeData& activity : open) {
        const _rechCondition& condition = activity.condition;
        const bool runs = calendarDay(condition.begDate) <= today() && today() <= calendarDay(condition.endDate);
        // For the first type any purchase will do, so its goal is 1 gold whatever the condition
        // says.
        const int64_t needed = activity.type == _rechargeFirst ? 1 : int64_t{condition.rechGold};
        if (activity.state != _actOpen || !runs || condition.rechedGold < needed) continue;
        // Marks the activity so that later checks skip it until rechargeAwardCre has the answer.
        activity.state = _actRequested;
        PackSend::singleton()->sendCreaRechargeAward(activity.id);
    }
}

// Also the first step of initFromServer, so that a new reply replaces the lists instead of adding
// to them.
void RechargeMgr::CleanRecharge() {
    history.clear();
    known.clear();
    open.clear();
    due.clear();
    taken.clear();
}

// --- The list that the player sees ---

const _rechargeData* RechargeMgr::getRecharge(int32_t index) const {
    for (const List* list : {&due, &open, &taken}) {
        if (const _rechargeData* activity = elementAt(*list, index)) return activity;
        // Makes the index relative to the next list. With 2 due and 3 open, index 4 becomes 2, the
        // last open one, and index 5 ends as 0, the first taken one. The pointer returned holds
        // only until that list changes.
        index -= int32_t(list->size());
    }
    return nullptr;
}

void RechargeMgr::RechargeGet(int32_t index) {
    // Due awards head the visible list, so the index the player sees fits here unchanged; one
    // beyond them claims nothing.
    const _rechargeData* award = elementAt(due, index);
    if (!award) return;
    // Stays false until rechargeAwardGet brings the answer. The award stays in the due list until
    // then, too.
    claimReady = false;
    PackSend::singleton()->sendDeleRechargeAward(award->id);
}
