/*
 * Counts what the player does for open activities and pays medals for spending once they end.
 * AccumulateActivity copies the activity's terms into a record, so that it can still be paid when
 * the announced list has been replaced. FinishActivity settles one kind as it closes,
 * ProcessClosedAcitvity all whose time is over. Paid records are removed before the save, or a
 * reload would pay them again. The two save string methods carry the records through the player's
 * record.
 */
#include "online/TodayActivityStatistic.h"

#include <algorithm>

#include "controller/GameClock.h"
#include "controller/RecordCommands.h"
#include "foundation/Global.h"
#include "foundation/Held.h"
#include "model/Award.h"
#include "model/Property.h"
#include "online/PackSend.h"
#include "online/TodayActivity.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Value;

namespace {

// Only these kinds are paid in medals here.
bool isSpending(int32_t kind) { return kind == _todayActivityGoldSpent || kind == _todayActivityReputationSpent; }

} // namespace

TodayActivityStatistic* TodayActivityStatistic::singleton() {
    static TodayActivityStatistic statistic;
    return &statistic;
}

// --- What the player has done ---

const TodayActivityStatistic::TodayActivityStatisticData* TodayActivityStatistic::find(int32_t kind,
                                                                                       int32_t target) const {
    // Spending is matched by kind alone, as its target is a threshold and not a thing that was
    // hit.
    const auto found = std::ranges::find_if(records, [&](const TodayActivityStatisticData& record) {
        return record.kind == kind && (!TodayActivity::hasTarget(kind) || record.target == target);
    });
    return found == records.end() ? nullptr : &*found;
}

void TodayActivityStatistic::AccumulateActivity(int32_t kind, int32_t target, int32_t amount) {
    const _TodayActivityData* activity = TodayActivity::singleton()->findOpen(kind, target);
    if (!activity) return;
    // A known record keeps its own times and terms; only the progress grows.
    if (const auto* known = find(kind, target)) {
        // find gives a const pointer, so its position leads back to the changeable entry.
        auto& record = records[known - records.data()];
        // Added in 64 bits, so the sum can't overflow before heldInt32 gets it.
        record.progress = heldInt32(int64_t{record.progress} + amount);
        return;
    }
    // Takes the activity's target, not the argument: for spending, payFor divides by it.
    records.push_back(
        {activity->beginTime, activity->endTime, amount, activity->name, kind, activity->target, activity->factor});
}

int32_t TodayActivityStatistic::GetMineActivityData(int32_t kind, int32_t target) const {
    const auto* record = find(kind, target);
    return record ? record->progress : 0;
}

// --- What he gets for it ---

bool TodayActivityStatistic::payFor(const TodayActivityStatisticData& record) {
    // Also guards the division below against 0.
    if (record.target <= 0) return false;
    // Only full targets count: 2500 spent at a target of 1000 and a factor of 5 gives 2 * 5 = 10
    // medals, and the remaining 500 earn nothing.
    const Count medals = int64_t{record.progress / record.target} * record.factor;
    if (medals == 0) return false;
    const std::string text = StringWithFormat(BWLocalizedString("STRING_07004"), record.title, medals);
    const _GameAward present{_AwardTypeProp, things::medal, medals};
    FloatMessage::showContent(text);
    PackSend::singleton()->sendSystemMessage(_PlatformGame, 0, text, &present);
    return true;
}

void TodayActivityStatistic::FinishActivity(int32_t kind) {
    // Without the server the letter would be lost. The next list pays, too.
    if (!recordDesk().isConnectedToServer()) return;
    const auto* record = isSpending(kind) ? find(kind, 0) : nullptr;
    // If nothing was earned the record stays here; ProcessClosedAcitvity removes it once its time
    // is over.
    if (!record || !payFor(*record)) return;
    records.erase(records.begin() + (record - records.data()));
    recordDesk().saveAndUploadRecord();
}

void TodayActivityStatistic::ProcessClosedAcitvity() {
    // The end of a level or a battle may bring back the game from before, and that would be paid again.
    if (!recordDesk().canSaveRecord()) return;
    const int32_t now = gameClock().getServerTime();
    bool settled = false;
    std::erase_if(records, [&](const TodayActivityStatisticData& record) {
        // Both ends still belong to the activity, in line with update, which closes it only after
        // endTime.
        if (record.beginTime <= now && now <= record.endTime) return false;
        // Ended records of taken islands go without pay; those of other kinds without spending
        // stay.
        if (!isSpending(record.kind)) return record.kind == _todayActivityIslandTaken;
        payFor(record);
        // Assigns and returns true: a spending record goes even if it earned no medals, and the
        // change is saved once after the loop.
        return settled = true;
    });
    if (settled) recordDesk().saveAndUploadRecord();
}

// --- The player's record ---

JsonText TodayActivityStatistic::GetStatisticsSaveString() const {
    // SetSattisticsSaveString reads the same keys, so a key has to change in both places.
    std::vector<JsonText> list;
    for (const TodayActivityStatisticData& record : records) {
        list.push_back({
            {"activity_type", record.kind},
            {"activity_data", record.progress},
            {"time_begin", record.beginTime},
            {"time_end", record.endTime},
            {"data1", record.target},
            {"data2", record.factor},
            {"title", record.title},
        });
    }
    return list;
}

void TodayActivityStatistic::SetSattisticsSaveString(const Value& saved) {
    // The saved list replaces what was counted so far; nothing is merged.
    records.clear();
    for (const Value& entry : saved.list()) {
        const TodayActivityStatisticData record{
            .beginTime = entry["time_begin"].toInt(),
            .endTime = entry["time_end"].toInt(),
            .progress = entry["activity_data"].toInt(),
            .title = entry["title"].text(),
            .kind = entry["activity_type"].toInt(),
            .target = entry["data1"].toInt(),
            .factor = entry["data2"].toInt(),
        };
        // Times and progress aren't compared: of two entries with the same kind, target and factor
        // the first stays, even if the second has counted more.
        const bool known = std::ranges::any_of(records, [&](const TodayActivityStatisticData& other) {
            return other.kind == record.kind && other.target == record.target && other.factor == record.factor;
        });
        if (!known) records.push_back(record);
    }
}
