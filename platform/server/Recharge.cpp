#include "platform/engine/Clock.h"
#include "platform/server/Calendar.h"
#include "platform/server/Mail.h"
#include "platform/server/Subjects.h"

// Awards for whoever buys gold. The game counts what its captain has bought and says when an award is due; here each
// is due and taken only once.

using engine::Clock;
using engine::Value;

namespace {

// This one every day, the others once in their period.
constexpr int32_t everyDay = 4;

// Which of an activity's awards is meant: the day's, or the period's.
int32_t roundOf(const Value& activity) {
    return activity["type"].toInt() == everyDay ? today() : dayOf(periodOf(activity, Clock::seconds()).begin);
}

// The oldest that waits for him, if the period still runs.
Value dueRound(Visitor& visitor, const Value& activity) {
    return visitor.database.value(
        "SELECT round FROM recharge_award WHERE role = ? AND activity = ? AND NOT taken"
        " AND round >= ? ORDER BY round",
        {visitor.role, activity["ID"].toInt(), dayOf(periodOf(activity, Clock::seconds()).begin)});
}

bool hasTaken(Visitor& visitor, const Value& activity) {
    return !visitor.database
                .value("SELECT 1 FROM recharge_award WHERE role = ? AND activity = ? AND taken AND round = ?",
                       {visitor.role, activity["ID"].toInt(), roundOf(activity)})
                .isNone();
}

JsonText activityText(const Value& activity) {
    const Period period = periodOf(activity, Clock::seconds());
    // Both are JSON in a text; the last second still belongs to the period.
    const JsonText conditions{{"begintime", period.begin},
                              {"endtime", period.end - 1},
                              {"conditionlist", std::vector<JsonText>{{{"number", activity["gold"].toInt()}}}}};
    JsonText text = rowText(activity, "type");
    text.add("conditions", conditions.text());
    text.add("rewards", JsonText::pickedFromAll(activity["Award"], awardMembers).text());
    return text;
}

JsonText tellState(Visitor& visitor, const Message&) {
    std::vector<JsonText> open, due, taken;
    for (const Value& activity : visitor.tables["Recharge"].list()) {
        const bool isDue = !dueRound(visitor, activity).isNone(), isTaken = hasTaken(visitor, activity);
        if (isDue) due.push_back(activityText(activity));
        if (isTaken) taken.push_back(activityText(activity));
        // Tomorrow's gold counts anew.
        if ((!isDue && !isTaken) || activity["type"].toInt() == everyDay) open.push_back(activityText(activity));
    }
    return {{"activitieslist", open}, {"rewardslist", due}, {"completedlist", taken}};
}

const Value& activityOf(Visitor& visitor, const Message& message) {
    return visitor.tables.row("Recharge", message["activityid"].toInt64());
}

JsonText answerAbout(const Value& activity, bool yes) {
    return {{"activityid", activity["ID"].text()}, {"result", int(yes)}};
}

// The captain has bought enough.
JsonText makeDue(Visitor& visitor, const Message& message) {
    const Value& activity = activityOf(visitor, message);
    if (activity.isNone()) return refused();
    const Value made = visitor.database.run(
        "INSERT OR IGNORE INTO recharge_award (role, activity, round) VALUES (?, ?, ?) RETURNING round",
        {visitor.role, activity["ID"].toInt(), roundOf(activity)});
    return answerAbout(activity, made.size() > 0);
}

JsonText take(Visitor& visitor, const Message& message) {
    const Value& activity = activityOf(visitor, message);
    const Value round = dueRound(visitor, activity);
    if (activity.isNone()) return refused();
    if (!round.isNone())
        visitor.database.run("UPDATE recharge_award SET taken = 1 WHERE role = ? AND activity = ? AND round = ?",
                             {visitor.role, activity["ID"].toInt(), round.toInt()});
    return answerAbout(activity, !round.isNone());
}

// The game asks for the period of its activities.
JsonText listPurchases(Visitor& visitor, const Message& message) {
    const Value purchases = visitor.database.run(
        "SELECT time, sum(gold) AS gold FROM purchase WHERE role = ? AND time BETWEEN ? AND ? GROUP BY time",
        {visitor.role, message["begin_time"].toInt64(), message["end_time"].toInt64()});
    return {{"rech_list", JsonText::pickedFromAll(purchases, "time gold")}};
}

constexpr MessageRow messages[] = {
    {16, 2, tellState, "roleid"},
    {16, 3, makeDue, "roleid"},
    {16, 4, take, "roleid"},
    {16, 5, listPurchases, "role_id"},
};

} // namespace

constinit const Subject rechargeSubject{messages};
