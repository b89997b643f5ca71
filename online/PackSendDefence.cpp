/*
 * Sends the queries and reports of the world boss defence, all under number 21 with a command from
 * 1 to 6. Where a message concerns the player, his role goes out through ownRoleNumber; the
 * activity comes from the caller, except in sendUpdateWorldBossData.
 */
#include "online/PackSend.h"
#include "online/Send.h"

// The defence against the world boss.

void PackSend::sendQueryProtectActivity() { send(21, 1, {}); }

void PackSend::sendDefendActivityHurt(int32_t damage, int32_t activityID) {
    send(21, 2, {{"role_id", ownRoleNumber()}, {"damage", damage}, {"activity_id", activityID}});
}

void PackSend::sendQueryProtectActivityState(int32_t activityID) { send(21, 3, {{"activity_id", activityID}}); }

void PackSend::sendInvigorateCount(int32_t activityID) {
    send(21, 4, {{"activity_id", activityID}, {"role_id", ownRoleNumber()}});
}

void PackSend::sendQueryActivityRank(int32_t activityID) {
    send(21, 5, {{"activity_id", activityID}, {"role_id", ownRoleNumber()}});
}

// There is one boss for all activities.
void PackSend::sendUpdateWorldBossData() { send(21, 6, {{"activity_id", 1}}); }
