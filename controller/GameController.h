#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <tuple>

#include "controller/ListenerRegistry.h"
#include "foundation/ModelLock.h"
#include "platform/engine/MainThread.h"

namespace engine {
class Object;
}
struct _AchieveTopPlayer;
struct _GameAdjutant;
struct _GameChallenge;

// The hub between the screens and the game: screens ask it for records of what they show, give it the player's
// commands, and hear from it what changed. The rooms below speak to the screens through it.
class GameController {
public:
    static GameController* singleton();
    static void cleanupSingleton();
    GameController();
    ~GameController();
    // Loads everything that the game stands on. Called once, at the start.
    void init();
    // 0 when both network threads run.
    int32_t startupCommunicationThread();

    // --- Who hears what ---
    // Gets the current state at once, and again after each change.
    void addListener(ListenerKind kind, GameListener* listener);
    void removeListener(ListenerKind kind, GameListener* listener) { registry.remove(kind, listener); }
    void addObserver(ObserverKind kind, GameListener* observer) { registry.add(kind, observer); }
    void removeObserver(ObserverKind kind, GameListener* observer) { registry.remove(kind, observer); }
    // Called by every listener as it is destroyed.
    static void forgetListener(GameListener* listener);

    // Tells all listeners of a kind the state as it is now.
    void notify(ListenerKind kind);
    // Sends one event to all of a kind:
    //
    //     notify(ObserverKind::Sail, &GameListener::eventEncounterPirate, slot);
    //
    // What another thread announces reaches the screens at the start of the next frame.
    template <class Kind, class... Parameters, class... Arguments>
    void notify(Kind kind, void (GameListener::*event)(Parameters...), const Arguments&... arguments) {
        if (engine::MainThread::isCurrent()) {
            ListenerRegistry::Round(registry, kind).tell(event, arguments...);
            return;
        }
        engine::MainThread::post([kind, event, copies = std::tuple(arguments...)] {
            const ModelLock lock;
            std::apply([&](const auto&... all) { singleton()->notify(kind, event, all...); }, copies);
        });
    }

    // --- The player's record ---
    // False when saving is refused now, or fails.
    bool saveRecord();
    void uploadAllRecord(bool reset);
    // Whether going to the background also uploads; the server says.
    bool uploadsInBackground() const { return backgroundUpload; }
    int64_t getPlayerRoleID() const;

    // --- Server ---
    void sendQueryServerTime();
    // In seconds, as the server last said; 0 before.
    int32_t getServerTime() const { return serverTime; }

    // --- Login: the app's version first, then the player's account ---
    void sendAppVersion();
    void beginLoadRecord() { initRoleID(); }
    bool initRoleID();
    bool isLoggedIn() const { return loggedIn; }

    // --- The social platform and the account ---
    void RequestBindSocialAccount(int32_t platform, const std::string& id);
    void NoticeLoginFacebook();
    void NoticeInviteFriendSucceed(const std::string& text);
    void NoticeBackFacebookID();
    void NoticeShowMyNickName();
    void NoticeDealWithFriends();
    void notifySocialReceiveMsgNum(const engine::Value& counts);
    // The face of that player has arrived.
    void NoticeDownLoadHeadImage(const std::string& id);
    void waitPlaydeckLoginComplete();
    void onPlaydeckLoginComplete(bool succeeded);
    void onShareSuccess();

    // By the account's name, the name on the social platform, or the role's number.
    std::string socialPlayer() const;

    // --- What the model announces ---
    void eventSeasonChanged(uint32_t season);
    void ShowMinePort(uint32_t cityID);
    void gameAdjutantDealSalary(const _GameAdjutantPaySalary& payment);
    void gameAdjutantLevelUp(const _GameAdjutantLevelUp& rise);
    void addAdjutantExperience(const _GameAdjutantAddExp& gain);
    void eventTargetChanged(int32_t skillSlot);
    void onMilitarySkillOver(const _skillUse& use);
    void notifySkillCountDown(const _updateSkillCountDownInfo& info);
    void playerUseTreasureSkillFloatInfo(uint32_t treasureID);
    void NoticeFloatMessageArrived();
    void NoticeTreasureStorageListSize();
    void NoticeDownLoadTreasureStorage();
    void NoticeDownLoadSwapList();
    void NoticDownLoadMySwapTreasureList();
    void NoticDownLoadSwapTreasureLeftList();
    void NoticeUpdateTreasureExchange();

    // --- What the model asks ---
    // 0 before there is a game.
    uint32_t getCurMapID() const;
    bool isInChallenge() const;
    // Factors of the player's VIP level on prices; 1 without one.
    float getTradeScale() const { return 1; }
    float getStoreDiscount() const { return 1; }
    float getShipMakeDiscount() const { return 1; }
    float getRefreshAdjutantDiscount() const { return 1; }

    // --- What screens show ---
    // All zero while nobody leads the fleet.
    _GameAdjutant gameAdjutantInFleet() const;
    // All zero in the real game.
    _GameChallenge getCurrentChallenge() const;
    // The captains with the most achievements; the server names them. Places count from 0, and for honours from 1.
    int32_t GetAchieveTopPlayerAmount() const { return 0; }
    _AchieveTopPlayer GetAchieveTopPlayer(int32_t place) const;
    std::string GetHonorByLeaderSort(int32_t place) const;

    // --- Awards ---
    // "prop", "part", "coin" and so on; no text for a type without a name.
    static std::string awardTypeToString(int32_t type);

private:
    void deliver(ListenerKind kind, ListenerRegistry::Round& round);

    // --- What the message bus brings ---
    bool NoticePlaydeckLoginComlpete(int32_t, engine::Object*);
    bool onExitGameByDisCon(int32_t, engine::Object*);
    bool onUpdateAppVersion(int32_t, engine::Object* reply);
    bool onRequestRoleID(int32_t, engine::Object* reply);
    bool onQueryServerTime(int32_t, engine::Object* reply);

    static inline GameController* alive = nullptr;

    ListenerRegistry registry;
    int32_t serverTime = 0;
    bool backgroundUpload = true;
    bool loggedIn = false;
};
