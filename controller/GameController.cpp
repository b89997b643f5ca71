#include "controller/GameController.h"

#include <memory>

#include "controller/LoadProgress.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/TrackMgr.h"
#include "model/Award.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "platform/engine/Value.h"

namespace {

// Made on the first call together with the controller, so that the message bus, which it uses from its first moment
// on, outlives it.
std::unique_ptr<GameController>& holder() {
    static auto controller = std::make_unique<GameController>();
    return controller;
}

} // namespace

GameController* GameController::singleton() {
    if (!alive) {
        std::unique_ptr<GameController>& held = holder();
        if (!held) held = std::make_unique<GameController>();
        alive = held.get();
    }
    return alive;
}

void GameController::cleanupSingleton() {
    if (alive) holder().reset();
}

void GameController::init() {
    TrackMgr::singleton()->load();
    // From here on the time played counts.
    GameModel::singleton()->updateGameStartTime();
    LoadProgress::singleton()->LoadSettingFile();
}

int32_t GameController::startupCommunicationThread() { return BSDAsyncSocket::singleton()->startSendRecvThread(); }

// --- Who hears what ---

GameListener::~GameListener() { GameController::forgetListener(this); }

void GameController::forgetListener(GameListener* listener) {
    if (alive) alive->registry.forget(listener);
}

void GameController::addListener(ListenerKind kind, GameListener* listener) {
    ListenerRegistry::Round round(registry, {listener});
    deliver(kind, round);
    registry.add(kind, listener);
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
    case ListenerKind::MarketGoods: return round.tell(&GameListener::updateFromMarketGoods);
    case ListenerKind::HoldGoods: return round.tell(&GameListener::updateFromHoldGoods);
    case ListenerKind::Boat: return round.tell(&GameListener::updateFromBoat);
    case ListenerKind::SailAction: return round.tell(&GameListener::updateFromSailAction);
    case ListenerKind::Package: return round.tell(&GameListener::updateFromPackage);
    case ListenerKind::Adjutant: return round.tell(&GameListener::updateFromAdjutant);
    case ListenerKind::Part: return round.tell(&GameListener::updateFromPart);
    case ListenerKind::Excavation: return round.tell(&GameListener::updateFromExcavation);
    case ListenerKind::Unlock: return round.tell(&GameListener::updateFromUnlock);
    case ListenerKind::Lottery: return round.tell(&GameListener::updateFromLottery);
    default: return;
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

// --- The social platform and the account ---

void GameController::RequestBindSocialAccount(int32_t platform, const std::string& id) {
    PackSend::singleton()->sendBindSocialAccountRequest(platform, id);
}

void GameController::NoticeLoginFacebook() {
    notify(ObserverKind::Social, &GameListener::dealwithLoginFacebook);
    notify(ObserverKind::Social, &GameListener::eventAfterBindPlatform);
}

void GameController::NoticeInviteFriendSucceed(const std::string& text) {
    if (text.empty()) return;
    PackSend::singleton()->sendInviteFriendSucceed(1, text);
    notify(ObserverKind::Social, &GameListener::dealwithInviteFriendSucceed, text);
}

void GameController::NoticeBackFacebookID() {
    notify(ObserverKind::Social, &GameListener::dealwithBackFacebookID);
}
void GameController::NoticeShowMyNickName() { notify(ObserverKind::Social, &GameListener::showMyNickName); }
void GameController::NoticeDealWithFriends() { notify(ObserverKind::Social, &GameListener::dealwithFriensInfo); }

void GameController::notifySocialReceiveMsgNum(const engine::Value& counts) {
    notify(ObserverKind::Social, &GameListener::receiveMsgNum, counts);
}

void GameController::NoticeDownLoadHeadImage(const std::string& id) {
    notify(ObserverKind::Social, &GameListener::dealwithHeadImage, id);
}

void GameController::waitPlaydeckLoginComplete() {
    notify(ObserverKind::WaitPlaydeckLoginComplete, &GameListener::eventWaitPlaydeckLoginComplete);
}

void GameController::onShareSuccess() { AchieveStatistics::singleton()->AddStatisticsShareGame(); }

// --- Awards ---

std::string GameController::awardTypeToString(int32_t type) {
    switch (type) {
    case _AwardTypeProp: return "prop";
    case _AwardTypePart: return "part";
    case _AwardTypeCoin: return "coin";
    case _AwardTypeGold: return "gold";
    case _AwardTypeReputation: return "rep";
    case _AwardTypeGoods: return "goods";
    case _AwardTypeTreasure: return "treasure";
    case _AwardTypeExperience: return "exp";
    default: return {};
    }
}
