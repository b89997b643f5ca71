/*
 * Keeps the announced activities, opens and closes them by server time, and answers what applies
 * right now. update switches the open flags, shows the marquees and has TodayActivityStatistic
 * settle what closes; the find methods and the battle factors look only at open entries. The
 * list's order is what the player sees, so sorting or removing changes the indexes that
 * GetActivity and SetTags take.
 */
#include "online/TodayActivity.h"

#include <algorithm>
#include <functional>
#include <iterator>

#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "model/FunctionMgr.h"
#include "online/CFloatMsg.h"
#include "online/SailFundActivity.h"
#include "online/TodayActivityStatistic.h"
#include "world/RefreshFreeMode.h"

TodayActivity* TodayActivity::singleton() {
    static TodayActivity activities;
    return &activities;
}

void TodayActivity::update() {
    if (playerDesk().getGameState() == 0) return;
    const int32_t now = gameClock().getServerTime();
    bool changed = false;
    for (_TodayActivityData& activity : activities) {
        // Its open flag is left as it was when the entry was added.
        if (activity.kind == _todayActivityExchange) continue;
        // Both bounds are exclusive: an activity from 100 to 200 opens at 101 and closes at 201.
        // One that can't close yet stays open and is tried again at the next update.
        const bool opens = !activity.open && activity.beginTime < now && now < activity.endTime;
        // Not in a battle or a level: he is paid at the end, and that has to be kept.
        const bool closes =
            activity.open && (now < activity.beginTime || activity.endTime < now) && recordDesk().canSaveRecord();
        if (!opens && !closes) continue;
        // Opening needs a closed entry and closing an open one, so just one of the two is true
        // here, and opens is the new state in both cases.
        activity.open = opens;
        changed = true;
        const std::string& marquee = opens ? activity.beginMarquee : activity.endMarquee;
        // A captain whose port shows no activities yet would wonder what the news mean.
        if (!marquee.empty() && FunctionMgr::singleton()->isOpen(Function::ActiveIcon))
            CFloatMsg::singleton()->PushFloatMsg(marquee);
        if (closes) TodayActivityStatistic::singleton()->FinishActivity(activity.kind);
    }
    // One notice for all changes of this pass.
    if (changed) notices().NoticeFloatMessageArrived();
}

// --- What the player does ---

bool TodayActivity::hasTarget(int32_t kind) {
    constexpr int32_t withoutTarget[] = {_todayActivityGoldSpent, _todayActivityReputationSpent,
                                         _todayActivityAnnouncement, _todayActivityBosses};
    return std::ranges::find(withoutTarget, kind) == std::end(withoutTarget);
}

// For kinds without a target the first open entry of the kind is taken, whatever its own target.
const _TodayActivityData* TodayActivity::findOpen(int32_t kind, int32_t target) const {
    if (hasTarget(kind)) return findExactly(kind, target);
    const auto found = std::ranges::find_if(
        activities, [&](const _TodayActivityData& activity) { return activity.open && activity.kind == kind; });
    return found == activities.end() ? nullptr : &*found;
}

// Compares the target even for kinds that hasTarget excludes. GetKillBoss relies on this to tell
// one boss from another.
const _TodayActivityData* TodayActivity::findExactly(int32_t kind, int32_t target) const {
    const auto found = std::ranges::find_if(activities, [&](const _TodayActivityData& activity) {
        return activity.open && activity.kind == kind && activity.target == target;
    });
    return found == activities.end() ? nullptr : &*found;
}

float TodayActivity::GetKillBoss(uint32_t shipID) const {
    if (!RefreshFreeMode::checkShipIsBoss(shipID)) return 1;
    // One for him alone comes before one for all of them.
    const _TodayActivityData* hunt = findExactly(_todayActivityBosses, int32_t(shipID));
    // Target 0 stands for all bosses. A factor of 150 gives 1.5; without a hunt the result is 1,
    // which changes nothing.
    if (!hunt) hunt = findExactly(_todayActivityBosses, 0);
    return hunt ? float(hunt->factor) / 100 : 1;
}

float TodayActivity::GetKillMineProtected(int32_t target) const {
    const _TodayActivityData* hunt = findOpen(_todayActivityMineGuards, target);
    return hunt ? float(hunt->factor) / 100 : 1;
}

// --- The list that the player sees ---

void TodayActivity::SetTags(int32_t index, bool seen) {
    if (_TodayActivityData* activity = elementAt(activities, index)) activity->seen = seen;
}

bool TodayActivity::GetHightLights() const {
    return std::ranges::any_of(activities,
                               [](const _TodayActivityData& activity) { return activity.open && !activity.seen; });
}

void TodayActivity::Sort() {
    // Open entries move up and keep their order among themselves, as do the closed ones: A, b, C,
    // d, E with b and d closed becomes A, C, E, b, d. The size check matters because begin() + 1
    // isn't valid on an empty list.
    if (activities.size() > 1)
        std::stable_partition(activities.begin() + 1, activities.end(), std::mem_fn(&_TodayActivityData::open));
}

// Works on the list as it stands, so an offer added afterwards stays until the next call.
// SailFundActivity calls this when its terms arrive.
void TodayActivity::checkSailFundIsOpen() {
    const SailFundActivity* fund = SailFundActivity::singleton();
    if (fund->getIsOpen() && !fund->getIsBuyed()) return;
    const auto offer = std::ranges::find(activities, _todayActivitySailFund, &_TodayActivityData::kind);
    if (offer != activities.end()) activities.erase(offer);
}
