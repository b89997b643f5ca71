/*
 * Runs the steps by which the game starts, pauses, resumes and ends, mostly through the singletons
 * that own the data. Texts and fonts are loaded in setUpInstance, the first scene is made in
 * finishLaunching. The director's pause state links the later steps: enterBackground sets it,
 * enterForeground clears it, and leave reads it to avoid counting time twice.
 */
#include "foundation/GameApplication.h"

#include "controller/GameClock.h"
#include "controller/GameController.h"
#include "controller/RecordCommands.h"
#include "controller/SaveProgress.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/ModelLock.h"
#include "foundation/Settings.h"
#include "foundation/SoundManager.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "online/PackSend.h"
#include "platform/engine/Director.h"
#include "platform/engine/Log.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameScene.h"
#include "ui/frame/GameView.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"

using engine::Director;

namespace {

constexpr size_t longestVersion = 31;

// Where the disk is full, the server's copy is all that he has.
void saveForBackground() {
    // In this mode the record is neither saved nor uploaded, but enterBackground still goes on to
    // save the play time and the rest.
    if (PirateShipMgr::singleton()->getMode() == _gameModeOccupyBattle) return;
    if (recordDesk().uploadsInBackground()) recordDesk().saveAndUploadRecord();
    else recordDesk().saveRecord();
}

} // namespace

GameApplication::~GameApplication() {
    ScriptMgr::singleton()->release();
    BWGlobalCleanup();
}

bool GameApplication::setUpInstance() {
    GameView::readPicturesAhead();
    BWGlobalInitialize();
    return true;
}

bool GameApplication::finishLaunching() {
    Director& director = Director::singleton();
    const engine::Size screen = director.windowInPixels();
    engine::log("at begin w:%d and h:%d", int(screen.width), int(screen.height));

    GameController::singleton()->init();
    appVersion = getAppVersionJNI();
    // Holds the version to 31 bytes without splitting a character.
    appVersion.resize(wholeCharacters(appVersion, longestVersion));
    recordDesk().startupCommunicationThread();

    director.runScene(engine::make<GameScene>());
    return true;
}

void GameApplication::enterBackground() {
    // Pausing is also the mark by which leave knows that the play time has been saved.
    Director::singleton().pause();
    saveForBackground();
    SaveProgress::singleton()->savePlayTimeToPlist();
    TrackMgr::singleton()->save();
    ResourceFight::singleton()->onEnterBackGround();
}

void GameApplication::enterForeground() {
    Director::singleton().resume();
    // The network may have changed in the meantime, and getAndroidNetworkState reports only this
    // stored value.
    g_NetworkState = IsHaveInternetJNI();
    // Comes before the play time message, so that the count starts anew and leaves out the time in
    // the background.
    GameModel::singleton()->updateGameStartTime();
    PackSend::singleton()->sendGamePlayTimeMessage();
    PackSend::singleton()->sendQueryLoginAwardLogToday();
    gameClock().sendQueryServerTime();
    ResourceFight::singleton()->onEnterForeground();
}

void GameApplication::leave() {
    // In the background the time played has been added up already.
    if (Director::singleton().isPaused()) GameModel::singleton()->updateGameStartTime();
    // If the game was not paused, the time since the last start is still open and is added here.
    SaveProgress::singleton()->savePlayTimeToPlist();
    TrackMgr::singleton()->save();
    SaveProgress::singleton()->saveServerListToPlist();
    BSDAsyncSocket::singleton()->onDisconnect();
    Director::singleton().end();
}

// The model stays locked for the whole frame. Each beginFrame needs its endFrame on the same
// thread, or whoever else wants the lock waits forever.
void GameApplication::beginFrame() { ModelLock::mutex().lock(); }
void GameApplication::endFrame() { ModelLock::mutex().unlock(); }
void GameApplication::deliverMessages() { EngineExtension::singleton()->handleMsg(); }
void GameApplication::playClickSound(const char* file) { SoundManager::singleton()->SoundPlay(file); }

void GameApplication::onLowMemory() {
    // Returning to the foreground does not switch this on again.
    Settings::IsOpenEffect = false;
    BWRemoveUnusedSpriteTexture();
}
