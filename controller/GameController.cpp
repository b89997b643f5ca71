#include "controller/GameController.h"

#include <memory>

#include "controller/LoadProgress.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/EngineExtension.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"

namespace {

std::unique_ptr<GameController> instance;

} // namespace

GameController* GameController::singleton() {
    if (!alive) instance = std::make_unique<GameController>();
    return alive;
}

void GameController::cleanupSingleton() { instance.reset(); }

GameController::GameController() {
    alive = this;
    hearMessages();
}

GameController::~GameController() {
    BWRemoveConsumer(this);
    alive = nullptr;
}

void GameController::init() {
    TrackMgr::singleton()->load();
    GameModel* model = GameModel::singleton();
    model->loadBasicGameData();
    model->resetGameData();
    model->readStoryData();
    model->checkCollectionSlk();
}

int32_t GameController::startupCommunicationThread() { return BSDAsyncSocket::singleton()->startSendRecvThread(); }

// --- Who hears what ---

GameListener::~GameListener() { GameController::forgetListener(this); }

void GameController::forgetListener(GameListener* listener) {
    if (alive) alive->registry.forget(listener);
}

void GameController::addListener(ListenerKind kind, GameListener* listener) {
    ListenerRegistry::Round first(registry, listener);
    deliver(kind, first);
    if (first.reaches(listener)) registry.add(kind, listener);
}

void GameController::notify(ListenerKind kind) {
    if (!engine::MainThread::isCurrent()) {
        engine::MainThread::post([kind] {
            const ModelLock lock;
            singleton()->notify(kind);
        });
        return;
    }
    ListenerRegistry::Round round(registry, kind);
    deliver(kind, round);
}

void GameController::deliver(ListenerKind kind, ListenerRegistry::Round& round) {
    switch (kind) {
    case ListenerKind::Date: return round.tell(&GameListener::updateFromDate, gameDate());
    case ListenerKind::MarketGoods: return round.tell(&GameListener::updateFromMarketGoods);
    case ListenerKind::HoldGoods: return round.tell(&GameListener::updateFromHoldGoods);
    case ListenerKind::Player: return round.tell(&GameListener::updateFromPlayer, gamePlayer());
    case ListenerKind::Boat: return round.tell(&GameListener::updateFromBoat);
    case ListenerKind::Fleet: return round.tell(&GameListener::updateFromFleet, gameFleet());
    case ListenerKind::City: return round.tell(&GameListener::updateFromCity, gameCity());
    case ListenerKind::SailAction: return round.tell(&GameListener::updateFromSailAction);
    case ListenerKind::Package: return round.tell(&GameListener::updateFromPackage);
    case ListenerKind::Adjutant: return round.tell(&GameListener::updateFromAdjutant);
    case ListenerKind::Part: return round.tell(&GameListener::updateFromPart);
    case ListenerKind::Excavation: return round.tell(&GameListener::updateFromExcavation);
    case ListenerKind::GCChallengeInfo: return round.tell(&GameListener::updateFromGCChallengeInfo, challengeScore);
    case ListenerKind::Unlock: return round.tell(&GameListener::updateFromUnlock);
    case ListenerKind::Lottery: return round.tell(&GameListener::updateFromLottery);
    case ListenerKind::count: return;
    }
}

// --- The player's record ---

// There is no game yet whose record could be kept.
bool GameController::saveRecord() { return false; }
void GameController::uploadAllRecord(bool) {}

int64_t GameController::getPlayerRoleID() const {
    const Player* player = GameModel::singleton()->getPlayer();
    return player ? player->getRoleID() : LoadProgress::singleton()->LoadRoleIDFromPilst();
}

// --- Server ---

void GameController::sendQueryServerTime() { PackSend::singleton()->sendQueryServerTime(loggedIn); }
