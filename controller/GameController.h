#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>

#include "controller/IntervalTimer.h"
#include "controller/ListenerRegistry.h"
#include "controller/ViewRecords.h"
#include "foundation/ModelLock.h"
#include "platform/engine/MainThread.h"

namespace engine {
class Object;
}

enum _AwardType : int32_t;
enum _BattleSceneType : int32_t;
struct _AttackEffect;
struct _BattleInfo;
struct _Challenge15_tips;
struct _GameAward;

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

    // --- The game's clockwork: each is called every frame, with the seconds that it took ---
    // Always.
    void updateAlways(float dt);
    // While the player sails: every two seconds a day passes.
    void updateScene(float dt);
    // While a battle runs.
    void updateBattlefield(float dt);
    void onDayPassed();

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
    // Asks for its time once in so many seconds; below 1 it is once a minute.
    void setUpdateServerTime(float interval);
    // In seconds, as the server last said; 0 before.
    int32_t getServerTime() const { return serverTime; }

    // --- Login: the app's version first, then the player's account ---
    void sendAppVersion();
    void beginLoadRecord() { initRoleID(); }
    bool initRoleID();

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
    void onGetChallengeScore(const _GCChallengeInfo& score);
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

    // --- What the sea and its battles announce ---
    void onMyPlayerAutoSailOver();
    void encounterPirate(int32_t slot);
    void encounterBoss(int32_t slot);
    void pirateShipRefreshTips();
    void sailIntoPortDistance(uint32_t cityID);
    void enterMapEntry(uint32_t mapID, engine::Point appear);
    void eventAddSeaEvent(int32_t slot);
    void eventRemoveSeaEvent(int32_t slot);
    void challenge_15_tips(const _Challenge15_tips& tips);
    void eventAccumulationWine(int32_t total);
    void excavationCountdown(int32_t seconds);
    void NoticeAttackInfo(const _BattleInfo& info);
    void NoticeAttackEffect(const _AttackEffect& effect);
    void onResourceFightFM(const std::string& text);

    // --- The player and his fleet ---
    _GameDate gameDate() const;
    _GamePlayer gamePlayer() const;
    void addReputation(int32_t change);
    _GameFleet gameFleet() const;
    int32_t numOfShipInFleet() const;
    _GameShip gameShipInFleetAtIndex(int32_t index) const;
    _GameShip gameShipAtIndex(int32_t index) const;
    _GameBoat gameBoatWithID(uint32_t shipTypeID) const;
    _GameAdjutant gameAdjutantInFleet() const;

    // --- Cities and seas ---
    // Where the player is, or was last.
    _GameCity gameCity() const;
    _GameCity gameCityByID(uint32_t cityID) const;
    int32_t numOfCitiesInMap(uint32_t mapID) const;
    _GameCity gameCityInMapAtIndex(uint32_t mapID, int32_t index) const;
    // 0 before there is a game.
    uint32_t getCurMapID() const;
    // Among the mine islands.
    bool isLotMap() const { return getCurMapID() == 3; }

    // --- The market: up to so many of what the list shows there ---
    void buyGoodsAtIndex(int32_t index, int32_t amount);
    void sellGoodsAtIndex(int32_t index, int32_t amount);

    // --- Props and treasures, whether the player has them or not ---
    _GameProp gamePropertyWithID(uint32_t id) const;
    _GameTreasure gameTreasureWithID(uint32_t id) const;

    // --- What the model asks ---
    bool isInChallenge() const;
    // Factors of the player's VIP level on prices; 1 without one.
    float getTradeScale() const { return 1; }
    float getStoreDiscount() const { return 1; }
    float getShipMakeDiscount() const { return 1; }
    float getRefreshAdjutantDiscount() const { return 1; }

    // --- What screens show ---
    // All zero in the real game.
    _GameChallenge getCurrentChallenge() const;
    // The captains with the most achievements; the server names them. Places count from 0, and for honours from 1.
    int32_t GetAchieveTopPlayerAmount() const { return 0; }
    _AchieveTopPlayer GetAchieveTopPlayer(int32_t place) const;
    std::string GetHonorByLeaderSort(int32_t place) const;

    // --- Battles ---
    // Begins a phase of the turn.
    void SetBattleState(_BattleSceneType phase);

    // --- Awards ---
    // Gives it to the player without telling the screens.
    void gainAward(const _GameAward& award);
    // The types' names in letters from the server: "prop", "part", "coin" and so on. Some types have none.
    static std::string awardTypeToString(int32_t type);
    static _AwardType awardStringToType(std::string_view name);
    static _GameAward awardFromDict(const engine::Value& dict);
    // Pictures of an award: a frame of the common sheet for what has no id, and a file. No text for none.
    std::string iconFrameNameWithAward(int32_t type, uint32_t id) const;
    std::string iconFileNameWithAward(int32_t type, uint32_t id) const;

private:
    void deliver(ListenerKind kind, ListenerRegistry::Round& round);

    // After each trade.
    void tellTraders();
    void announceDay(const _GameFleet& before, int32_t result);

    // --- What the message bus brings ---
    void hearMessages();
    bool NoticePlaydeckLoginComlpete(int32_t, engine::Object*);
    bool onExitGameByDisCon(int32_t, engine::Object*);
    bool onUpdateAppVersion(int32_t, engine::Object* reply);
    bool onRequestRoleID(int32_t, engine::Object* reply);
    bool onQueryServerTime(int32_t, engine::Object* reply);

    // Some listeners outlive it when the program ends.
    static inline GameController* alive = nullptr;

    ListenerRegistry registry;
    _GCChallengeInfo challengeScore;
    IntervalTimer dayTimer{2}, newsTimer{600};
    // From the login on.
    std::optional<IntervalTimer> heartbeat;
    int32_t serverTime = 0;
    bool backgroundUpload = true;
    bool loggedIn = false;
};
