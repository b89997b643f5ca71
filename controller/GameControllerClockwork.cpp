/*
 * Drives everything that runs by time. updateAlways() serves timers, server queries and countdowns
 * in every frame, updateScene() moves the voyage and updateBattlefield() the battle. While
 * sailing, dayTimer turns seconds into game days: onDayPassed() lets the model live through the
 * day, compares the fleet before and after, and has announceDay() warn the screens. Scripts are
 * told of the voyage at a slower pace than the frames.
 */
#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "controller/Notify.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Time.h"
#include "online/PackSend.h"
#include "online/TodayActivity.h"
#include "script/ScriptMgr.h"
#include "world/ResourceFight.h"

// What happens by itself: every frame, every game day, every minute.

void GameController::updateAlways(float dt) {
    updateRecord(dt);
    updateServerTime(dt);
    if (Challenge* challenge = ChallengeController::singleton()->getCurChallenge()) challenge->update(dt);
    // The timer runs for 600 seconds, so the news is asked for once in ten minutes.
    if (newsTimer.advance(dt)) PackSend::singleton()->sendFloatMsgQuery();
    BuffSkillMgr::singleton()->updateRealDays();
    tellScripts(dt);

    // Observers of Countdown get three different events in each frame: this one, eventCountdown
    // and eventAchieveLoadCountDown.
    notify(ObserverKind::Countdown, &GameListener::eventConnectCountdown, dt);
    notify(ObserverKind::LoadRecordCountdown, &GameListener::eventLoadRecordCountdown, dt);
    notify(ObserverKind::RankDataCountdown, &GameListener::eventRankDataCountdown, dt);
    notify(ObserverKind::Countdown, &GameListener::eventCountdown, dt);
    notify(ObserverKind::MineIslandUpdateGoMyIsland, &GameListener::envetMineIslandUpdateMyIsland);
    notify(ObserverKind::Countdown, &GameListener::eventAchieveLoadCountDown, dt);
    ResourceFight::singleton()->update();
    TodayActivity::singleton()->update();
}

// Five times a second while he sails; after a pause at once.
void GameController::tellScripts(float dt) {
    constexpr float interval = 0.2f;
    // Time is added up even while he is in port or in battle, and is set to 0 only when the
    // scripts are told. After a battle of 30 seconds the sum is far above 0.2, so the first frame
    // at sea tells them at once.
    sinceScripts += dt;
    if (sinceScripts < interval || !isSailingActive() || isBattleRunning()) return;
    sinceScripts = 0;
    ScriptMgr::singleton()->onSailing();
}

void GameController::updateScene(float dt) {
    // At most one day passes in a frame, however long the frame took. The day comes before the
    // model's own update, so the listeners below see the results of both.
    if (dayTimer.advance(dt)) onDayPassed();
    GameModel::singleton()->updateScene(dt);
    notify({ListenerKind::SailAction, ListenerKind::Player, ListenerKind::Fleet});
}

void GameController::updateBattlefield(float dt) {
    BattleScene* battle = BattleScene::singleton();
    // Read before the update, because the end of a round shows only as a change of phase from
    // executing to orders within this one call.
    const _BattleSceneType before = battle->getPhase();
    notifySkillCountDown(battle->UpdateScene(dt));
    if (before == _BattleExecuting && battle->getPhase() == _BattleOrders)
        notify(ObserverKind::Battle, &GameListener::eventRoundOver);
}

// --- A day at sea ---

void GameController::onDayPassed() {
    // A record by value, taken before addDay() changes the fleet; announceDay() needs both states
    // to see which limit was crossed.
    const _GameFleet before = gameFleet();
    const int32_t result = GameModel::singleton()->getTime()->addDay();
    announceDay(before, result);
    notify({ListenerKind::Date, ListenerKind::Player});
    AdjutantMgr::singleton()->reduceAdjutantRetainDays();
}

// One notice a day at most: the worst.
void GameController::announceDay(const _GameFleet& before, int32_t result) {
    constexpr int32_t supplyRanOut = -1, nobodyLeft = -3;
    if (result == supplyRanOut) return notify(ObserverKind::Sail, &GameListener::eventNoFoodAtSea, 0);
    if (result == nobodyLeft) {
        // Level 0 means that nothing is left, both here and for the supply; levels 1 and 2 are
        // warnings before that.
        notify(ObserverKind::Sail, &GameListener::eventNoSailorAtSea, 0);
        // The current carries the empty ship back to port.
        return player().inPort(player().getInCity());
    }

    const _GameFleet after = gameFleet();
    const struct {
        int64_t before, after, maximum;
        double share;
        void (GameListener::*event)(int32_t);
        int32_t level;
    } warnings[] = {
        {before.supply, after.supply, before.supplyMax, 0.3, &GameListener::eventNoFoodAtSea, 1},
        {before.supply, after.supply, before.supplyMax, 0.1, &GameListener::eventNoFoodAtSea, 2},
        {before.sailor, after.sailor, before.sailorMax, 0.5, &GameListener::eventNoSailorAtSea, 1},
    };
    for (const auto& warning : warnings) {
        // A maximum of 0 counts as 1, which keeps the limit above zero.
        const double limit = warning.share * double(std::max<int64_t>(1, warning.maximum));
        // Only the day on which the limit is crossed gives a warning, not each day below it. With
        // room for 40 sailors the limit is 20: going from 21 to 20 warns, going from 20 to 19
        // stays silent.
        if (double(warning.before) > limit && double(warning.after) <= limit)
            return notify(ObserverKind::Sail, warning.event, warning.level);
    }
}
