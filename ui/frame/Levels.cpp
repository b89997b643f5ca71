/*
 * Leads a level or competition from its first picture to its result. The begin stages the port or
 * the sea and then plays a picture; the end plays one too, and its callback opens the result
 * screen or goes straight back to the port. What the callback needs is kept in ended, since it
 * gets no arguments. The session flag is cleared on each way back to the port, which for a result
 * screen means only after the captain has read it.
 */
#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "battle/TownChallenge.h"
#include "controller/ChallengeCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/SeaMusic.h"
#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "platform/engine/Texture.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "ui/levels/ChallengeEndLayer.h"
#include "ui/levels/InviteChallengeEndLayer.h"
#include "ui/sea/WorldLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/LoadingLayer.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/QuestionBox.h"
#include "ui/toolkit/TRMessageBox.h"

// A level or a competition begins, ends, and shows its result.

using namespace engine::actions;

namespace {

constexpr int sparksZ = 50, pictureZ = 80;
// Longer than any of its pictures.
constexpr float effectSeconds = 10;

// How a competition was left.
enum CompetitionExit : int32_t { _ExitPlayed = 1, _ExitGivenUp, _ExitRivalGone, _ExitLineBroken, _ExitNotHeld };

// These exits get a passing notice and still lead to the result screen.
constexpr struct {
    int32_t exitType;
    const char* notice;
} competitionNotices[] = {{_ExitGivenUp, "COM_STRING_1010"}, {_ExitRivalGone, "COM_STRING_1009"}};

} // namespace

// --- Its begin ---

void GameView::enterChallenge(uint32_t id) {
    const Challenge* level = ChallengeController::singleton()->getChallengeWithID(id);
    if (!level) return;
    FloatMessage::clearAllMessageBox();
    const bool isBattle = level->type == _ChallengeBattle || level->type == _ChallengeEscort;
    const uint32_t sea = seaDesk().getCurMapID();
    if (dynamic_cast<const TownChallenge*>(level)) stageCity()->showCity();
    else {
        WorldLayer* world = stageWorld(sea);
        // Needs the sea staged just above, because it acts on whatever world() returns.
        if (isBattle) enterBattlefield();
        else if (level->traits.isDig) world->onEnterExcavateLayer();
    }
    LoadingLayer::singleton()->hide();
    // A dig begins in silence, and a battle's music is not chosen here.
    if (level->traits.isDig) SoundManager::singleton()->MusicStopAll();
    else if (!isBattle) playSeaMusic(sea);
    showChallengeBeginEffect({this, &GameView::onEnterChallengeEffectEnd});
}

void GameView::showLevelPicture(const char* picture, bool isDark) {
    // Clears a picture that still stands, together with its waits, so there is one at the most.
    endLevelPicture();
    levelPicture = placePicture(curLayer.get(), picture, {480, 320}, pictureZ);
    levelPicture->setScale(3);
    levelPicture->run(ease(engine::Ease::BounceOut, scaleTo(0.8f, 1)));
    levelEffect.begin(effectSeconds);
    if (isDark) levelShade.begin(effectSeconds);
}

void GameView::endLevelPicture() {
    if (levelPicture) levelPicture->removeFromParent();
    levelPicture = nullptr;
    levelEffect.end();
    levelShade.end();
}

// Two sequences run side by side and both end after 2.2 seconds: one blows the picture up to 50
// times its width and a hundredth of its height, the other greys and fades it. The picture stays a
// child until endLevelPicture, which enterChallenge's callback calls.
void GameView::showChallengeBeginEffect(const engine::Callback& onEnd, const engine::Ref<engine::Object>& object) {
    showLevelPicture("challenge-begin.png", true);
    levelPicture->run(sequence({wait(2), scaleTo(0.2f, 50, 0.01f), call(onEnd, object)}));
    levelPicture->run(sequence({wait(1.8f), tintTo(0.2f, {192, 192, 192}), fadeOut(0.2f)}));
}

void GameView::onEnterChallengeEffectEnd() {
    endLevelPicture();
    FloatMessage::showContent(BWLocalizedString("STRING_010131"));
}

// --- Its end ---

void GameView::playLevelEnd(int32_t result, void (GameView::*onEnd)()) {
    closeQuestions();
    // His own game is back already, and he lies in port there.
    if (WorldLayer* sea = world()) sea->stop();
    showLevelPicture(result > 0   ? "challenge-win.png"
                     : result < 0 ? "challenge-lose.png"
                                  : "challenge-draw.png",
                     result <= 0);
    levelPicture->run(
        sequence({wait(1.4f), tintTo(0.6f, {192, 192, 192}), fadeOut(0.6f), wait(0.2f), call({this, onEnd})}));
    levelPicture->run(sequence({wait(1.4f), scaleTo(0.6f, 1.04f), scaleTo(0.6f, 1)}));
    const auto sparks = result > 0 ? engine::Particles::create("ps-challenge-win.plist") : nullptr;
    // Sparks belong to a win alone, and the end goes on without them if they can't be created.
    // They lie below the picture, at 50 against 80.
    if (!sparks) return;
    sparks->setRemovesWhenFinished(true);
    sparks->setPositionInPixels({480, 320});
    curLayer->addChild(sparks, sparksZ);
}

void GameView::exitChallenge(uint32_t id, bool won) {
    // Fields not named here fall back to their defaults, so no exitType of an earlier competition
    // remains.
    ended = {.id = id, .won = won};
    playLevelEnd(won ? 1 : -1, &GameView::onLevelEnded);
}

void GameView::onLevelEnded() {
    endLevelPicture();
    if (ended.won) {
        const auto result = engine::make<ChallengeEndLayer>(ended.id);
        stage(Screen::Result, result);
        result->show();
        SoundManager::singleton()->MusicPlayImmediately("bgm-06.mp3", false);
        return;
    }
    // A lost level has no result screen, so its session ends here; a won one stays open until
    // ChallengeEndReturn2.
    ChallengeController::singleton()->inChallengeSession = false;
    stageCity()->showChallenge(true);
    // What it would have taken.
    if (const Challenge* lost = ChallengeController::singleton()->getChallengeWithID(ended.id))
        FloatMessage::showContent(lost->successCondition);
    ScriptMgr::singleton()->onChallengeFailed(ended.id);
}

void GameView::ChallengeEndReturn2(uint32_t id) {
    ChallengeController::singleton()->inChallengeSession = false;
    ChallengeController::singleton()->waitingPrize = {};
    // The board beside the levels counts what is uploaded.
    recordDesk().uploadAllRecord(false);
    stageCity()->showChallenge(false);
    // The script hears of the success once the port stands again.
    ScriptMgr::singleton()->onChallengeSucceed(id);
}

// --- Competitions ---

void GameView::exitCompetition(uint32_t id, int32_t exitType) {
    ended = {.id = id, .exitType = exitType};
    // Nobody can be invited yet, so a rival has nothing to show.
    int32_t result = challengeDesk().getGamechallengeResult(id).total > 0 ? 1 : 0;
    // How it was left outweighs the points. A total of 120 counts as won when played to the end
    // but as lost when given up, and a total of 0 is still won when the rival is gone.
    if (exitType == _ExitRivalGone || exitType == _ExitNotHeld) result = 1;
    if (exitType == _ExitGivenUp || exitType == _ExitLineBroken) result = -1;
    playLevelEnd(result, &GameView::onCompetitionEnded);
}

void GameView::onCompetitionEnded() {
    endLevelPicture();
    for (const auto& row : competitionNotices)
        if (row.exitType == ended.exitType) FloatMessage::showContent(BWLocalizedString(row.notice));
    // In these two cases there is no result to show: a box gives the reason, and the way leads
    // straight to the port.
    if (ended.exitType == _ExitLineBroken || ended.exitType == _ExitNotHeld) {
        TRMessageBox::showOK(
            BWLocalizedString(ended.exitType == _ExitLineBroken ? "COM_STRING_1002" : "COM_STRING_1001"));
        return InviteChallengeEndReturn();
    }
    const auto result = engine::make<InviteChallengeEndLayer>(ended.id);
    stage(Screen::Result, result);
    result->show();
}

void GameView::InviteChallengeEndReturn() {
    ChallengeController::singleton()->inChallengeSession = false;
    stageCity()->showChallenge(true);
}

void GameView::inviteChallengeAgain(uint32_t id) {
    InviteChallengeEndReturn();
    // city() gives something only while the port is shown, so the return above has to come first.
    city()->showChallengeInitLayer(id);
}

// --- The floating fortress ---

void GameView::enterWorldBossBattleScene() {
    constexpr uint32_t battleground = 9;
    FloatMessage::clearAllMessageBox();
    const auto sea = engine::make<WorldLayer>(_BattleWorldBoss);
    // The map is entered before the layer is staged, so the sea is set up when it takes the place
    // of the old screen.
    sea->enterMap(battleground);
    stage(Screen::World, sea);
    LoadingLayer::singleton()->hide();
    // The hold goes to the sea that is shown; set before stage, it would miss this one.
    setSailingActive(false, holds::shared);
}
