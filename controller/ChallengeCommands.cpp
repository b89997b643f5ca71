/*
 * Serves the screens with the challenges: their list, the running one, its result and its wheel of
 * awards. The state lives in ChallengeController; this code turns it into plain views and changes
 * a few of its fields. A level's successCount leads through the messages: at 1 the win is news, at
 * 2 the player has read where the next one waits. From the launch screen a level can open only
 * after the record has been loaded, which a waiting listener takes care of.
 */
#include "controller/ChallengeCommands.h"

#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "controller/CityCommands.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "online/PackSend.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/MessageBox.h"

namespace {

// Levels are numbered from the id after this one, so id - beforeFirst is the number that players
// see. An unlockID that isn't above it opens nothing.
constexpr uint32_t beforeFirst = ChallengeRow::beforeFirst;

ChallengeController& levels() { return *ChallengeController::singleton(); }
// Null in the real game, so whoever uses it has to check.
Challenge* running() { return levels().getCurChallenge(); }

// He hasn't read yet what it leads to.
bool isNewWin(const Challenge& level) { return level.successCount == 1 && !level.openMessage.empty(); }

void tellWhereNextWaits(Challenge& won) {
    MessageBox::showOK(won.openMessage);
    // From 2 on isNewWin is false, which is what keeps this message from coming twice.
    won.successCount = 2;
}

_GameChallenge viewOf(const Challenge* challenge) {
    // No level gives a view with all defaults, such as id 0, which the screens get outside a
    // challenge.
    if (!challenge) return {};
    return {
        .id = challenge->id,
        .number = int32_t(challenge->id - beforeFirst),
        .type = challenge->type,
        .isLocked = challenge->isLocked,
        .level = challenge->level,
        .score = challenge->score,
        .name = challenge->name,
        .description = challenge->description,
        .details = challenge->details,
        .unlockCondition = challenge->unlockCondition,
        .successCondition = challenge->successCondition,
        .starPoints = {challenge->pointsBelowStar(2), challenge->pointsBelowStar(3)},
        .startCoins = challenge->startMoney,
        .selectable = challenge->selectable,
        .required = challenge->required,
        .hasUnlockTip = isNewWin(*challenge),
        .inMatch = challenge->inMatch,
        .turnLimit = challenge->turnLimit,
        .hasClock = challenge->timeLeft > 0,
        .traits = challenge->traits,
        .sea = challenge->sea(),
    };
}

// On the launch screen somebody wants to play a level, and waits for his record.
struct WayToLevel : GameListener {
    void eventFinishLoadRecord(bool loaded) override {
        // It takes itself off first, whether loading worked or not, so that a later load doesn't
        // throw the player into this level again.
        ListenerRegistry::singleton()->remove(ObserverKind::FinishLoadRecord, this);
        if (loaded) BWPostMessage(messageEnterGame, StringObjectWithFormat("%u", id));
    }
    uint32_t id = 0;
};

void enterGameFor(uint32_t id) {
    // The registry keeps a pointer to it beyond this call, so it has to be static.
    static WayToLevel way;
    if (!getAndroidNetworkState()) return (void)MessageBox::showOK(BWLocalizedString("STRING_2096"));
    way.id = id;
    // Removing it before adding keeps it registered once when the player taps again while he
    // waits. The id set last is the one that opens.
    ListenerRegistry::singleton()->remove(ObserverKind::FinishLoadRecord, &way);
    ListenerRegistry::singleton()->add(ObserverKind::FinishLoadRecord, &way);
    notify(ObserverKind::BeginLoadRecord, &GameListener::eventBeginLoadRecord);
    // What he has played without the server goes first, and so comes back.
    recordDesk().uploadAllRecord(false);
    recordDesk().downLoadAllRecord();
}

} // namespace

// --- The list ---

int32_t ChallengeCommands::numOfChallengeTotalWithType(int32_t type) const {
    return levels().getNumberByType(type);
}

_GameChallenge ChallengeCommands::gameChallengeAtIndexWithType(int32_t type, int32_t index) const {
    return viewOf(levels().getChallengeByType(type, index));
}

bool ChallengeCommands::IsShowMinePort() const { return !running() || !running()->traits.hidesMinePorts; }

void ChallengeCommands::onEnterChallengeInitLayer(uint32_t id) {
    // State 0 is the launch screen, where no record is loaded yet.
    if (playerDesk().getGameState() == 0) return enterGameFor(id);
    // The order matters: returnToPort already moves the player, so it is asked only when his game
    // can be saved. Without a city to return to nothing opens.
    if (recordDesk().canSaveRecord() && cityDesk().returnToPort())
        GameView::singleton()->enterChallengeInitLayer(id);
}

// --- The one that is played ---

bool ChallengeCommands::isInChallenge() const { return running(); }
_GameChallenge ChallengeCommands::getCurrentChallenge() const { return viewOf(running()); }
int64_t ChallengeCommands::getKillEnemyNum() const { return BattleScene::singleton()->enemiesDestroyed; }

void ChallengeCommands::SetCountDownInChallenge(bool hold) {
    // Outside a level this does nothing, like the other setters here, and the getters answer 0.
    if (running()) running()->countdownPaused = hold;
}

// --- A match against a friend ---

int32_t ChallengeCommands::getFindTrNumByFriend() const { return running() ? running()->friendTreasureCount : 0; }

void ChallengeCommands::SetFindTrNumByFriend(int32_t treasures) {
    if (running()) running()->friendTreasureCount = treasures;
}

int64_t ChallengeCommands::getFriendCoin() const { return running() ? running()->friendCoin : 0; }

void ChallengeCommands::setFriendCoin(int64_t coins) {
    if (running()) running()->friendCoin = coins;
}

// --- Afterwards ---

int32_t ChallengeCommands::getLastChallenge() const { return levels().lastID - 1; }

void ChallengeCommands::setSuccessCountInChallenge() {
    // This is about the level left last, which needn't be running any more. Setting 2 marks its
    // message as read, as tellWhereNextWaits does.
    if (Challenge* last = levels().getChallengeWithID(uint32_t(levels().lastID))) last->successCount = 2;
}

void ChallengeCommands::challengeUnlockTips(uint32_t id) {
    Challenge* won = levels().getChallengeWithID(id);
    // Only a passed level that really opens another one, and hasn't told so yet, gets past this.
    if (!won || !won->unlockTips || !won->passed || won->unlockID <= beforeFirst) return;
    won->unlockTips = false;
    // A first win with a message of its own shows that one. Otherwise the general text names the
    // opened level by its number: an unlockID of beforeFirst + 3 reads as 3.
    if (isNewWin(*won)) return tellWhereNextWaits(*won);
    MessageBox::showOK(StringWithFormat(BWLocalizedString("CHALLENGE_UNLOCK_DESC"), won->unlockID - beforeFirst));
}

void ChallengeCommands::tellWhatLastWinOpened() {
    // The list ends where no level is found at the index.
    for (int32_t i = 0; Challenge* won = levels().getChallengeAtIndex(i); ++i) {
        if (!isNewWin(*won)) continue;
        tellWhereNextWaits(*won);
        // If the next level is still locked, the tip stays due, and challengeUnlockTips gives it
        // when the player arrives in the city where that level waits.
        const Challenge* next = levels().getChallengeWithID(won->unlockID);
        // That has been said, too.
        if (next && !next->isLocked) won->unlockTips = false;
    }
}

_GameChallengeResult ChallengeCommands::getGamechallengeResult(uint32_t id) const {
    const Challenge* challenge = levels().getChallengeWithID(id);
    if (!challenge) return {};
    _GameChallengeResult result{.awardDataReady = challenge->awardDataReady};
    for (size_t i = 0; i < result.lines.size(); ++i) {
        result.lines[i] = {challenge->partLabels[i], challenge->partScores[i]};
        result.total += challenge->partScores[i];
    }
    // The stars are rated from the sum, so the loop has to be through: parts of 30, 20 and 10 are
    // rated as 60.
    result.level = challenge->rate(result.total);
    // An index below 0 means that no officer was brought, and his experience stays 0.
    if (levels().chosenAdjutantIndex >= 0) result.experience = challenge->adjutantExp;
    for (int32_t i = 0; i < Challenge::numOfAvailAwards(); ++i)
        result.awards.push_back(challenge->getAvailAwardAtIndex(i));
    return result;
}

void ChallengeCommands::requestChallengeAwardData(uint32_t id) {
    // The server is asked with the number from 1, not with the id.
    PackSend::singleton()->sendRequestChallengeAwardData(int32_t(id - beforeFirst));
}

int32_t ChallengeCommands::getChallengeAwardResult(uint32_t id, int32_t turn) {
    Challenge* challenge = levels().getChallengeWithID(id);
    if (!challenge) return 0;
    // Turn 0 is free. Any later one costs 18 gold: with 17 the answer is 0, nothing is taken and
    // the wheel doesn't turn.
    if (turn > 0) {
        GameModel* model = GameModel::singleton();
        if (model->getGold() < numofLotteryAgainGlod()) return 0;
        model->ChangeGold(_Sub, numofLotteryAgainGlod());
        notify(ListenerKind::Player);
        TrackMgr::singleton()->addRawConsumeRecord("chall award", turn, numofLotteryAgainGlod(), 0, 0, 0);
    }
    const int32_t place = challenge->getAward();
    // Gold is saved at once, before the player takes the award with getAward.
    recordDesk().saveGoldOnly();
    return place;
}

bool ChallengeCommands::getAward(uint32_t id) {
    Challenge* challenge = levels().getChallengeWithID(id);
    return challenge && challenge->keepAward();
}

void ChallengeCommands::sendWaitingPrize() {
    // A copy, because the letter points to the prize.
    const _GameAward prize = levels().waitingPrize;
    // A letter that can't be sent would be lost.
    if (prize.type == _AwardTypeNone || !recordDesk().isConnectedToServer()) return;
    PackSend::singleton()->sendSystemMessage(_PlatformGame, 0, BWLocalizedString("STRING_01035"), &prize);
    // The prize is cleared before the record is saved. Otherwise the saved game would still hold
    // it, and it would be sent again after the next start.
    levels().waitingPrize = {};
    recordDesk().saveAndUploadRecord();
}

// --- What the screens report to it ---

void ChallengeCommands::onPlayerEnterMarket() {
    if (running()) running()->onPlayerEnterMarket();
}

// Without a running level these answer false, which leaves the matter to the screen that asked.
bool ChallengeCommands::onPlayerEnterQuest() { return running() && running()->onPlayerEnterQuest(); }
bool ChallengeCommands::onNoSailor() { return running() && running()->onNoSailor(); }
bool ChallengeCommands::onExcavateExit(bool found) { return running() && running()->onExcavateExit(found); }
bool ChallengeCommands::onRefreshExcavate(bool found) { return running() && running()->onRefreshExcavate(found); }
bool ChallengeCommands::onAddCargo() { return running() && running()->onAddCargo(); }
bool ChallengeCommands::onShipMakeCompleted() { return running() && running()->onShipMakeCompleted(); }
