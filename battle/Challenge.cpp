#include "battle/Challenge.h"

#include <algorithm>

#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Time.h"
#include "platform/engine/Value.h"

void Challenge::init() {
    elapsedTime = 0;
    succeeded = finished = false;
    adjutantExp = curLevel = friendTreasureCount = 0;
    partScores = {};
    countdownPaused = false;
    friendCoin = startMoney;
    turnLimit = 99;
}

void Challenge::update(float seconds) {
    elapsedTime += seconds;
    daysUsed = int32_t(GameModel::singleton()->getTime()->getDays());
}

void Challenge::setSucceed(bool won) {
    succeeded = won;
    if (won) passed = true;
}

void Challenge::finish(bool won) {
    if (finished) return;
    finished = true;
    setSucceed(won);
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", id));
}

void Challenge::over() {
    if (succeeded) {
        const int64_t points = calculateScore();
        calAdjExp(points);
        curLevel = rate(points);
        level = std::max<int64_t>(level, curLevel);
        successCount += 1;
    } else if (successCount == 1) {
        successCount = 2;
    }
}

int32_t Challenge::rate(int64_t points) const {
    if (points < thresholds[1]) return 0;
    if (points <= thresholds[2]) return 1;
    return points <= thresholds[3] ? 2 : 3;
}

void Challenge::calAdjExp(int64_t points) {
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    if (officer) adjutantExp = heldInt32(points / (officer->getLv() + 1) / 10);
}
