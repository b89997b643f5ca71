#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "controller/ActivityCommands.h"
#include "controller/AdjutantCommands.h"
#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/BattleCommands.h"
#include "controller/BoxCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/DigCommands.h"
#include "controller/GameListener.h"
#include "controller/IntervalTimer.h"
#include "controller/MarketCommands.h"
#include "controller/MineCommands.h"
#include "controller/PartCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
#include "controller/ShopCommands.h"
#include "controller/SocialCommands.h"
#include "controller/TaskCommands.h"
#include "controller/TreasureCommands.h"
#include "platform/engine/Geometry.h"

enum _Direction : int32_t;

struct _AttackEffect;
struct _BattleInfo;
struct _Challenge15_tips;
struct _rechargeData;

struct _GameDate {
    // Since the game began.
    uint32_t days = 0;
    uint32_t month = 0, day = 0;
    // 1 to 4.
    uint32_t season = 0;
};

struct _GamePlayer {
    int64_t roleID = 0;
    int64_t coins = 0, gold = 0, reputation = 0;
    // Of his ship on the sea map.
    engine::Point position;
    _Direction direction{};
};

// The hub between the screens and the game, and the one door to it: screens ask it for records of what they show,
// give it the player's commands, and hear from it what changed. The rooms below speak to the screens through it.
//
// Behind the door stands a desk for each thing: these classes hold the operations on it, and the records that they
// return. Screens never hold an object of the model, they get flat records by value. What does not exist is shown
// by a record with the id 0.
class GameController : public ActivityCommands,
                       public AdjutantCommands,
                       public AwardCommands,
                       public BagCommands,
                       public BattleCommands,
                       public BoxCommands,
                       public ChallengeCommands,
                       public CityCommands,
                       public DigCommands,
                       public MarketCommands,
                       public MineCommands,
                       public PartCommands,
                       public RecordCommands,
                       public SeaCommands,
                       public ShipCommands,
                       public ShopCommands,
                       public SocialCommands,
                       public TaskCommands,
                       public TreasureCommands {
public:
    static GameController* singleton();
    static void cleanupSingleton();
    GameController();
    ~GameController();
    // Loads everything that the game stands on. Called once, at the start.
    void init();

    // --- Who hears what ---
    // Gets the current state at once, and again after each change.
    void addListener(ListenerKind kind, GameListener* listener);
    void removeListener(ListenerKind kind, GameListener* listener);
    void addObserver(ObserverKind kind, GameListener* observer);
    void removeObserver(ObserverKind kind, GameListener* observer);

    // --- The game's clockwork: each is called every frame, with the seconds that it took ---
    // Always.
    void updateAlways(float dt);
    // While the player sails: every two seconds a day passes.
    void updateScene(float dt);
    // While a battle runs.
    void updateBattlefield(float dt);
    void onDayPassed();
    // Who sets sail has a whole day before him.
    void beginDay() { dayTimer.restart(); }
    // 1 while a game is being played, 0 on the launch screen.
    int32_t getGameState() const { return gameState; }
    void setGameState(int32_t state) { gameState = state; }

    // --- The server's clock ---
    void sendQueryServerTime();
    // Asks for its time once in so many seconds; below 1 it is once a minute.
    void setUpdateServerTime(float interval);
    // In seconds, as the server last said; 0 before.
    int32_t getServerTime() const { return serverTime; }
    void setServerTime(int32_t seconds) { serverTime = seconds; }

    // --- The calendar and the player ---
    _GameDate gameDate() const;
    _GamePlayer gamePlayer() const;
    int64_t getPlayerRoleID() const;
    // By the account's name, the name on the social platform, or the role's number.
    std::string socialPlayer() const;
    void addReputation(int32_t change);
    // His ship lies in the port of the city where he is, or was last.
    void setPlayerPositionAtLocalCity();

    // --- What happens at sea ---
    void eventSeasonChanged(uint32_t season);
    void onMyPlayerAutoSailOver();
    void encounterPirate(int32_t slot);
    void encounterBoss(int32_t slot);
    void pirateShipRefreshTips();
    void sailIntoPortDistance(uint32_t cityID);
    void enterMapEntry(uint32_t mapID, engine::Point appear);
    void eventAddSeaEvent(int32_t slot);
    void eventRemoveSeaEvent(int32_t slot);
    void ShowMinePort(uint32_t cityID);
    void updateIslandState(int32_t mineID);
    void excavationCountdown(int32_t seconds);

    // --- Officers ---
    void gameAdjutantDealSalary(const _GameAdjutantPaySalary& payment);
    void gameAdjutantLevelUp(const _GameAdjutantLevelUp& rise);
    void addAdjutantExperience(const _GameAdjutantAddExp& gain);
    void eventTargetChanged(int32_t skillSlot);

    // --- Battles and challenges ---
    void NoticeAttackInfo(const _BattleInfo& info);
    void NoticeAttackEffect(const _AttackEffect& effect);
    void onMilitarySkillOver(const _skillUse& use);
    void notifySkillCountDown(const _updateSkillCountDownInfo& info);
    void challenge_15_tips(const _Challenge15_tips& tips);
    void eventAccumulationWine(int32_t total);
    void onGetChallengeScore(const _GCChallengeInfo& score);
    const _GCChallengeInfo& gameGCChallengeInfo() const { return challengeScore; }
    // The player has not yet looked at the defence against the world boss.
    bool isDefendNews() const { return defendNews; }
    void setDefendNews(bool on) { defendNews = on; }
    // It is over, and who did how much.
    void noticeWorldBossFightFinish();
    void noticeDowanloadHeroFinish();

    // --- What comes from outside ---
    void NoticeFloatMessageArrived();
    // Asks the player to review the app, and thanks him when he goes there.
    void NoticeAppStoreEvaluate();
    void GoAppStoreEvaluate();
    // The server is in trouble, and has nothing more to say.
    void onExitGameByServerError();
    void NoticeRechargeUpdate();
    // What the player got; without an id the server has refused.
    void NoticeRechargeAward(const _rechargeData& award);
    void NoticeTreasureStorageListSize();
    void NoticeDownLoadTreasureStorage();
    void NoticeDownLoadSwapList();
    void NoticDownLoadMySwapTreasureList();
    void NoticDownLoadSwapTreasureLeftList();
    void NoticeUpdateTreasureExchange();
    // He has sold some.
    void NoticMyTreasureUpdate();
    void NoticeLoginFacebook();
    void NoticeInviteFriendSucceed(const std::string& text);
    void NoticeBackFacebookID();
    void NoticeShowMyNickName();
    void NoticeBindSocial(bool bound);
    void NoticeDealWithFriends();
    // The same, and some of them are asked what they show.
    void NoticeDownLoadFriends();
    void notifySocialReceiveMsgNum(const engine::Value& counts);
    // The face of that player has arrived.
    void NoticeDownLoadHeadImage(const std::string& id);
    void noticeDownloadChatsDataFinish();
    // The player has taken an achievement's award.
    void updateAchieveScore();

private:
    void hearMessages();
    void tellScripts(float dt);
    void announceDay(const _GameFleet& before, int32_t result);

    _GCChallengeInfo challengeScore;
    IntervalTimer dayTimer{2}, newsTimer{600};
    // From the login on.
    std::optional<IntervalTimer> heartbeat;
    float sinceScripts = 0;
    int32_t serverTime = 0;
    int32_t gameState = 0;
    bool defendNews = true;
};
