/*
 * Leads a challenge from its data through an attempt to the award. init() resets the attempt,
 * startInPort() or startVoyage() places the player, update() keeps the time, finish() fixes the
 * outcome and posts the exit message, and over() settles score, level and what gets unlocked.
 * score, level and passed hold the best over all attempts, while partScores, curLevel and
 * succeeded belong to the latest. For the award, requestAwardDataCallBack() fills the slots,
 * getAward() draws one and keepAward() hands it over.
 */
#include "battle/Challenge.h"

#include <algorithm>
#include <numeric>

#include "battle/ChallengeController.h"
#include "controller/AwardCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/Time.h"
#include "online/PackSend.h"
#include "platform/engine/Random.h"
#include "platform/engine/Value.h"
#include "world/AutoSailCityRecord.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

// An entry of the server's list of awards.
_Award awardFrom(const engine::Value& entry, uint32_t probability) {
    const int32_t type = AwardCommands::awardStringToType(entry["type"].text());
    const uint32_t id = entry["award_id"].toUnsigned(), number = entry["count"].toUnsigned();
    _Award award{.probability = probability};
    // The id or the count goes into the field of its kind. For other kinds the type isn't set,
    // while the probability stays.
    switch (type) {
    case _AwardTypeProp: award.propID = id; break;
    case _AwardTypePart: award.partID = id; break;
    case _AwardTypeCoin: award.coin = number; break;
    case _AwardTypeGold: award.gold = number; break;
    default: return award;
    }
    award.type = _AwardType(type);
    return award;
}

} // namespace

// Props and parts come singly, whatever the count; coins and gold have a number but no id.
_GameAward namedAward(const _Award& award) {
    switch (award.type) {
    case _AwardTypeProp: return {award.type, award.propID, 1};
    case _AwardTypePart: return {award.type, award.partID, 1};
    case _AwardTypeCoin: return {award.type, _GameAward::noID, int64_t{award.coin}};
    case _AwardTypeGold: return {award.type, _GameAward::noID, award.gold};
    default: return {};
    }
}

void Challenge::initWithData(const engine::Value& row) {
    // The keys contain the id, as in CHALLENGE_3_NAME, so the id must be set before this is
    // called.
    const auto text = [this](const char* topic) {
        return BWLocalizedString(StringWithFormat("CHALLENGE_%u_%s", id, topic));
    };
    name = text("NAME");
    details = text("DETAILS");
    description = text("DESCRIPTION");
    unlockCondition = text("UNLOCKCONDITION");
    successCondition = text("SUCCESSCONDITION");
    openMessage = text("OPENMESSAGE");
    for (size_t i = 0; i < captions.size(); ++i) partLabels[i] = BWLocalizedString(captions[i]);

    unlockID = row["UnlockID"].toUnsigned();
    for (size_t i = 0; i < thresholds.size(); ++i) thresholds[i] = row["Score" + std::to_string(i)].toInt();
    constexpr const char* choices[] = {"SelAdjutant", "SelFlagship", "SelShip1", "SelShip2"};
    for (size_t i = 0; i < selectable.size(); ++i) {
        const int32_t choice = row[choices[i]].toInt();
        // 0 means no choice, 1 that the player may choose, 2 that he must. Other values leave both
        // flags as they were.
        if (choice < 0 || choice > 2) continue;
        selectable[i] = choice > 0;
        required[i] = choice == 2;
    }
    // Comes after the thresholds, which rate() compares with.
    level = rate(score);
}

// --- An attempt ---

void Challenge::init() {
    // Just what belongs to one attempt is reset; score, level, passed and successCount stay.
    elapsedTime = timeLeft = 0;
    succeeded = finished = false;
    adjutantExp = curLevel = daysUsed = friendTreasureCount = competitionExit = 0;
    partScores = {};
    countdownPaused = false;
    friendCoin = startMoney;
    turnLimit = 99;
    inMatch = rivalCapable && challengeDesk().selfMatchSucceed();
}

void Challenge::startInPort() {
    const GameModel* model = GameModel::singleton();
    player().setPrestige(0);
    player().setMoney(startMoney);
    City* port = CCityManager::singleton()->GetCity(startCity);
    // Without the port, prestige and money are set already, but the player stays where he was.
    if (!port) return;
    player().setInCityID(startCity);
    port->setShowCity(true);
    model->getSceneMap()->loadByMapID(port->getMapID());
    model->getMyPlayer()->position = port->getPort();
}

void Challenge::startVoyage(_gameModeType hunters, uint32_t destination) {
    if (City* port = CCityManager::singleton()->GetCity(destination)) port->setShowCity(true);
    // He is put into the port first, since the voyage begins by leaving it. Pirates, sea events,
    // other ships and sailing records are then set up anew for this voyage.
    startInPort();
    player().outPort();
    player().addFullDurable();
    PirateShipMgr::singleton()->updateWithModel(hunters);
    SeaEventMgr::singleton()->generateEvents();
    NpcMgr::singleton()->clear();
    AutoSailCityRecord::singleton()->clearUp();
}

void Challenge::update(float seconds) {
    elapsedTime += seconds;
    // Read from the game's calendar, not summed up from seconds.
    daysUsed = int32_t(GameModel::singleton()->getTime()->getDays());
}

void Challenge::setSucceed(bool won) {
    succeeded = won;
    // A later defeat doesn't take passed back.
    if (won) passed = true;
}

void Challenge::finish(bool won) {
    // The first call decides. Later ones are ignored, even with the other outcome, so the exit
    // message goes out once until init() opens a new attempt.
    if (finished) return;
    finished = true;
    setSucceed(won);
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", id));
}

void Challenge::over() {
    inMatch = false;
    if (!succeeded) {
        // So a successCount of 1 lasts just until the next attempt is over, whether lost or won.
        if (successCount == 1) successCount = 2;
        return;
    }
    const int64_t points = calculateScore();
    calAdjExp(points);
    curLevel = rate(points);
    // curLevel may be lower than before; level keeps the best.
    level = std::max<int64_t>(level, curLevel);
    successCount += 1;

    const ChallengeController* levels = ChallengeController::singleton();
    // A challenge that still waits stays locked, and an unlockID that belongs to none unlocks
    // nothing.
    if (Challenge* next = levels->getChallengeWithID(unlockID); next && next->waitsIn == 0) next->isLocked = false;
    if (const Challenge* reported = levels->getChallengeWithID(reports))
        PackSend::singleton()->sendChallengePass(*reported);
}

// --- Its result ---

int64_t Challenge::keepScore(const std::array<int64_t, 3>& parts) {
    // Returns this attempt's total, while score keeps the best: parts of 300, 200 and 50 return
    // 550 and leave a score of 700 alone.
    partScores = parts;
    const int64_t total = std::accumulate(parts.begin(), parts.end(), int64_t{0});
    score = std::max<int64_t>(score, total);
    return total;
}

int32_t Challenge::rate(int64_t points) const {
    // With thresholds 1 to 3 at 100, 200 and 300: 99 points give 0, 100 and 200 give 1, 201 and
    // 300 give 2, and 301 gives 3.
    if (points < thresholds[1]) return 0;
    if (points <= thresholds[2]) return 1;
    return points <= thresholds[3] ? 2 : 3;
}

void Challenge::calAdjExp(int64_t points) {
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    // 5'000 points with an officer of level 9 give 5'000 / 10 / 10 = 50. The + 1 keeps level 0
    // from dividing by 0. Without an officer the 0 from init() stays.
    if (officer) adjutantExp = heldInt32(points / (officer->getLv() + 1) / 10);
}

// --- Awards ---

void Challenge::requestAwardDataCallBack(const engine::Value& reply) {
    // Each challenge has its own column of weights, counted from beforeFirst: the second one reads
    // challenge_2.
    const std::string weight = StringWithFormat("challenge_%u", id - beforeFirst);
    size_t slot = 0;
    for (const engine::Value& entry : reply["awardlist"].list()) {
        const int32_t probability = entry[weight].toInt();
        // Entries without weight here are passed over, and those beyond the last slot are dropped.
        // A short list leaves the remaining slots untouched.
        if (probability > 0 && slot < awards.size()) awards[slot++] = awardFrom(entry, uint32_t(probability));
    }
    randomArrangeAwards();
    awardDataReady = true;
}

void Challenge::randomArrangeAwards() {
    // The probability moves with its award, so mixing changes the places, not the odds.
    for (_Award& award : awards) std::swap(award, awards[engine::random32() % awards.size()]);
}

int32_t Challenge::getAward() {
    std::vector<int64_t> weights;
    for (const _Award& award : awards) weights.push_back(award.probability);
    currentAward = weightedIndex(weights);
    // The prize waits there by name until keepAward() has handed it over.
    ChallengeController::singleton()->waitingPrize = namedAward(getAvailAwardAtIndex(currentAward));
    return currentAward;
}

bool Challenge::keepAward() {
    // Without a draw it is the first one.
    const _Award award = getAvailAwardAtIndex(std::max(currentAward, 0));
    switch (award.type) {
    case _AwardTypeProp:
        // If the prop can't be added, the prize goes on waiting and nothing is saved, so the call
        // can be repeated.
        if (!player().addProperty(award.propID, false, 1)) return false;
        break;
    case _AwardTypePart: player().addPart(Part::createPartWithAddAppend(award.partID, true)); break;
    case _AwardTypeCoin: player().addCoins(award.coin); break;
    case _AwardTypeGold: GameModel::singleton()->ChangeGold(_Add, award.gold); break;
    default: break;
    }
    // Handed over and no longer waiting: both are done before the record is saved.
    ChallengeController::singleton()->waitingPrize = {};
    recordDesk().saveRecord();
    return true;
}

_Award Challenge::getAvailAwardAtIndex(int32_t index) const {
    // An index outside the list gives an empty award instead of an error.
    const _Award* award = elementAt(awards, index);
    return award ? *award : _Award();
}
