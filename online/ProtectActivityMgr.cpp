/*
 * Holds the activities by id and runs the encouragement bought for gold. The steps table gives
 * price, chance and gain, and the first activity's invigorate count is the index into it. A try
 * checks the step and the gold, draws, takes the gold, saves, and raises the count only on
 * success.
 */
#include "online/ProtectActivityMgr.h"

#include "controller/RecordCommands.h"
#include "foundation/Lookup.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "online/PackSend.h"
#include "platform/engine/Random.h"

ProtectActivityMgr* ProtectActivityMgr::singleton() {
    static ProtectActivityMgr manager;
    return &manager;
}

ProtectActivityLiancourtRocks* ProtectActivityMgr::GetActivity(int32_t id) { return lookUp(activities, id); }

void ProtectActivityMgr::QueryActivityState() const {
    for (const auto& [id, activity] : activities) PackSend::singleton()->sendQueryProtectActivityState(id);
}

void ProtectActivityMgr::CloseActivity(int32_t id) {
    ProtectActivityLiancourtRocks* activity = GetActivity(id);
    if (!activity) return;
    activity->invigorate = 0;
    activity->CloseActivity();
}

// --- Encouragement ---

void ProtectActivityMgr::SetInvigorateData(size_t level, int32_t gold, int32_t percent, _InvigorateProp gain) {
    // A level beyond the table is ignored.
    if (level < steps.size()) steps[level] = {gold, percent, gain};
}

int32_t ProtectActivityMgr::level() const {
    const ProtectActivityLiancourtRocks* activity = lookUp(activities, firstActivity);
    return activity ? activity->invigorate : -1;
}

int32_t ProtectActivityMgr::GetInVigorateCost() const {
    // The count is also the index of the next step. At count 3 the next try is steps[3] and the
    // gain already won is steps[2]; at 10 no step is left.
    const Invigorate* next = elementAt(steps, level());
    return next ? next->gold : 0;
}

_InvigorateProp ProtectActivityMgr::GetInvigorateProp() const {
    // At count 0 this asks for index -1, finds nothing and yields a gain of zeros.
    const Invigorate* last = elementAt(steps, level() - 1);
    return last ? last->gain : _InvigorateProp();
}

_InvigorateProp ProtectActivityMgr::GetInvigorateNextProp() const {
    const Invigorate* next = elementAt(steps, level());
    return next ? next->gain : _InvigorateProp();
}

int32_t ProtectActivityMgr::BeginInvigorate() {
    const Invigorate* next = elementAt(steps, level());
    if (!next) return -1;
    GameModel* model = GameModel::singleton();
    if (model->getGold() < next->gold) return -2;
    // The draw runs from 0 to 99, so 30 percent wins on 0 to 29, 0 never wins and 100 always does.
    const bool works = int32_t(engine::random32() % 100) < next->percent;
    model->ChangeGold(_Sub, uint32_t(next->gold));
    TrackMgr::singleton()->addRawConsumeRecord("invigorate", works, next->gold, 0, 0, 0);
    // The gold is taken and saved before the result is looked at, because a failed try costs as
    // much as a good one.
    recordDesk().saveGoldOnly();
    if (!works) return -3;
    // GetActivity can't give null here: without the first activity level() is -1, no step is
    // found, and the method has returned already.
    ++GetActivity(firstActivity)->invigorate;
    PackSend::singleton()->sendInvigorateCount(firstActivity);
    return 0;
}
