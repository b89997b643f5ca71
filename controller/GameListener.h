#pragma once

#include <cstdint>
#include <string>

namespace engine {
class Value;
}

struct _AttackEffect;
struct _BattleInfo;
struct _Challenge15_tips;
struct _CityShow;
struct _GameAdjutantAddExp;
struct _GameAdjutantLevelUp;
struct _GameAdjutantPaySalary;
struct _GameCity;
struct _GameDate;
struct _GameFleet;
struct _GameMapEntry;
struct _GamePlayer;
struct _GCChallengeInfo;
struct _Message;
struct _rechargeData;
struct _skillUse;
struct _updataInfo;
struct _updateSkillCountDownInfo;
struct _visitFriend;
struct MessageInSelf;

// clang-format off
// A piece of the game's state: its listeners get it at once and again after every change.
enum class ListenerKind {
    Date, MarketGoods, HoldGoods, Player, Boat, Fleet, City, SailAction, Package, Adjutant, Part, Excavation,
    GCChallengeInfo, Unlock, Lottery,
    count
};

// A stream of events: its observers hear from the next one on.
enum class ObserverKind {
    Time, Sail, Adjutant, Battle, Challenge, Countdown, LoadRecordCountdown, GameCenterSelf, SaveGame, Social,
    TreasureStorage, SwapTreasure, ExchangeTreasure, UpDownRecord, NetWork, AppStoreEvaluate, BeginLoadRecord,
    FinishLoadRecord, NeedUpdate, FloatMessageArrived, WaitPlaydeckLoginComplete, PlaydeckLoginComplete,
    RankDataArrived, RankDataCountdown, StopProcess, MineOccupyFinish, MineOccupyQuaryResult,
    MineOccupyChallengeResult, MineIslandUpdateState, MineIslandArrivedPort, MineIslandUpdateGoMyIsland,
    RectifyGold, TreasureBoxLoadFinish, HotSaleLoadDataFinish, Moho, FinishLoadLoginAward, RechargeUpdate,
    RechargeAward, ShoppingMall, Achieve, AchieveScore, BuffSkill, BeginConnectServer, FinishLoadActivityExc,
    SkillLayer, ProtectActivityInfo, Lottery, SellTreasure, ChatSystem,
    count
};
// clang-format on

// What a screen can hear of the game. It overrides what it wants to know, and registers with the controller for
// the kinds that send it; when it is destroyed it leaves all lists by itself. Records live only during the call.
class GameListener {
public:
    GameListener() = default;
    GameListener(const GameListener&) = delete;
    GameListener& operator=(const GameListener&) = delete;
    virtual ~GameListener();

    // --- The game's state, one for each listener kind ---
    virtual void updateFromDate(const _GameDate&) {}
    virtual void updateFromMarketGoods() {}
    // To the same listeners, when only the numbers in stock have changed.
    virtual void updateExistMarketGoods() {}
    virtual void updateFromHoldGoods() {}
    virtual void updateFromPlayer(const _GamePlayer&) {}
    virtual void updateFromFleet(const _GameFleet&) {}
    virtual void updateFromCity(const _GameCity&) {}
    virtual void updateFromBoat() {}
    virtual void updateFromSailAction() {}
    virtual void updateFromPackage() {}
    virtual void updateFromAdjutant() {}
    virtual void updateFromPart() {}
    virtual void updateFromExcavation() {}
    virtual void updateFromGCChallengeInfo(const _GCChallengeInfo&) {}
    virtual void updateFromUnlock() {}
    virtual void updateFromLottery() {}

    // --- Time ---
    virtual void eventSeasonChanged(uint32_t /*season*/) {}

    // --- Sail ---
    // 0 supply has run out; 1 and 2 it fell below 30 % and 10 %.
    virtual void eventNoFoodAtSea(int32_t /*level*/) {}
    // 0 there are none left; 1 they fell below half.
    virtual void eventNoSailorAtSea(int32_t /*level*/) {}
    virtual void eventDiscoverCity(uint32_t /*cityID*/) {}
    virtual void eventSetCittShow(const _CityShow&) {}
    virtual void eventShowMinePort(uint32_t /*cityID*/) {}
    virtual void eventInCityPortDistance(uint32_t /*cityID*/) {}
    virtual void eventEncounterPirate(int32_t /*slot*/) {}
    virtual void eventEncounterBoss(int32_t /*slot*/) {}
    virtual void eventRefreshPirateShip() {}
    virtual void eventInMapEntry(const _GameMapEntry&) {}
    virtual void eventRemoveSeaEvent(int32_t /*slot*/) {}
    virtual void eventAddSeaEvent(int32_t /*slot*/) {}
    virtual void eventOnAutoSail() {}
    virtual void eventOnAutoSailOver() {}

    // --- Adjutant ---
    virtual void eventAdjutantLevelUp(const _GameAdjutantLevelUp&) {}
    virtual void eventAdjutantAddExperience(const _GameAdjutantAddExp&) {}
    virtual void eventAdjutantDealSalary(const _GameAdjutantPaySalary&) {}
    virtual void eventEnmemyUseMilitarySkill(const _skillUse&) {}
    virtual void eventMilitarySkillOver(const _skillUse&) {}

    // --- Battle ---
    virtual void eventRoundOver() {}
    virtual void eventAttackEffectResult(const _AttackEffect&) {}
    virtual void eventBattleSceneInfo(const _BattleInfo&) {}
    virtual void updateSkillCountDownInfo(const _updateSkillCountDownInfo&) {}
    virtual void eventEndBattle() {}
    virtual void AutoAttackWin(const _GameAdjutantAddExp&) {}
    virtual void AutoAttackFailure() {}
    virtual void onDowonloadHeroFinish() {}
    virtual void worldBossFightFinish() {}
    // SkillLayer
    virtual void eventTargetSkillIndexChanged(int32_t /*slot*/) {}
    // BuffSkill
    virtual void eventBuffOverDur() {}
    virtual void eventQueryBuffRespond() {}
    virtual void eventUpdateBuffStatus() {}

    // --- Challenge ---
    virtual void eventChallenge15Tips(const _Challenge15_tips&) {}
    virtual void eventAccumulationWine(int32_t /*total*/) {}
    virtual void onDownloadChallengeAwardFinish() {}
    // GameCenterSelf
    virtual void eventGameCenterInSelf(const MessageInSelf&) {}
    virtual void eventInviteGameMessage(const _Message&) {}

    // --- Countdown, every frame; LoadRecordCountdown and RankDataCountdown have one each ---
    virtual void eventConnectCountdown(float /*dt*/) {}
    virtual void eventCountdown(float /*dt*/) {}
    virtual void eventAchieveLoadCountDown(float /*dt*/) {}
    virtual void eventExcavationCountdown(int32_t /*seconds*/) {}
    virtual void eventLoadRecordCountdown(float /*dt*/) {}
    virtual void eventRankDataCountdown(float /*dt*/) {}

    // --- The player's record: SaveGame, UpDownRecord, BeginLoadRecord, FinishLoadRecord ---
    // 0 the server has it.
    virtual void eventSaveGame(int32_t /*result*/) {}
    virtual void eventLocalSaveGame(int32_t /*result*/) {}
    virtual void eventRespondUpCheckHaveRecord(const engine::Value& /*reply*/) {}
    virtual void eventRespondDownCheckHaveRecord(const engine::Value& /*reply*/) {}
    virtual void eventDownloadSaveCompleted(int32_t /*result*/) {}
    virtual void eventBeginLoadRecord() {}
    virtual void eventFinishLoadRecord(bool /*loaded*/) {}

    // --- The way into the game: one kind each, of the same name ---
    virtual void eventBeginConnectServer() {}
    virtual void eventDealNeedUpdate(const _updataInfo&) {}
    virtual void eventWaitPlaydeckLoginComplete() {}
    virtual void eventPlaydeckLoginComplete(bool /*succeeded*/) {}
    virtual void eventStopProcess() {}
    virtual void eventRectifyGold(const engine::Value& /*reply*/) {}
    virtual void eventFloatMessageArrived() {}
    virtual void eventAppStoreEvaluate() {}

    // --- Social: friends, letters and presents ---
    virtual void dealwithFriensInfo() {}
    virtual void showMyNickName() {}
    virtual void dealwithHeadImage(const std::string& /*id*/) {}
    virtual void dealwithLoginFacebook() {}
    virtual void eventAfterBindPlatform() {}
    virtual void eventBindSocailIdReq(bool /*bound*/) {}
    virtual void dealwithBackFacebookID() {}
    virtual void dealwithInviteFriendSucceed(const std::string& /*text*/) {}
    virtual void receiveVisitFriend(const _visitFriend&) {}
    virtual void receiveMsgNum(const engine::Value& /*counts*/) {}
    virtual void eventGetPresentList(const engine::Value& /*reply*/) {}
    virtual void eventGivePresent(const engine::Value& /*reply*/) {}
    virtual void eventRequirePresent(const engine::Value& /*reply*/) {}
    virtual void eventLeaveMessage(int32_t /*result*/) {}
    virtual void eventQueryMessage(const engine::Value& /*reply*/) {}
    virtual void eventQueryPresents(const engine::Value& /*reply*/) {}
    virtual void eventQueryRequires(const engine::Value& /*reply*/) {}
    virtual void eventQuerySystemMessage(const engine::Value& /*reply*/) {}
    virtual void eventDeleteLeaveMessage(const engine::Value& /*reply*/) {}
    virtual void eventDeleteSystemMessage(const engine::Value& /*reply*/) {}
    virtual void eventDeletePresentMessage(const engine::Value& /*reply*/) {}
    virtual void eventDeleteRequireMessage(const engine::Value& /*reply*/) {}
    virtual void eventRespondRequireMessage(const engine::Value& /*reply*/) {}
    // ChatSystem
    virtual void eventDownloadChatsDataFinish() {}

    // --- Treasures: TreasureStorage, SwapTreasure, ExchangeTreasure, SellTreasure ---
    virtual void dealwithTreasureStorageList() {}
    virtual void dealwithTheNoticeofTreasureSotrageSize() {}
    virtual void dealwithSwapTreasureList() {}
    virtual void dealwithTreasureLeftList() {}
    virtual void dealwithMyTreasureSwapList() {}
    virtual void UpdateTreasureExchange() {}
    virtual void UpdateMyTreasure() {}

    // --- The mine islands: the kinds that begin with Mine ---
    virtual void eventBeginQueryOccupyBegin() {}
    virtual void eventMineOccupyQuaryResult(int32_t /*result*/) {}
    virtual void eventMineOccupyChallengeResult(int32_t /*result*/) {}
    virtual void eventMineGrabResult(int32_t /*result*/) {}
    virtual void eventMineChoosed(int32_t /*mineID*/) {}
    virtual void eventMineStateUpdate(int32_t /*mineID*/) {}
    virtual void eventMineIslandArrivedProt(int32_t /*mineID*/) {}
    virtual void envetMineIslandUpdateMyIsland() {}

    // --- Awards, shops and activities: what the server sent has arrived ---
    virtual void eventFinishLoadLoginAward() {}
    virtual void eventTreasureBoxLoadFinish() {}
    virtual void eventHotSaleDataLoadFinish() {}
    virtual void eventGetMohoDataFinish() {}
    virtual void eventRespondShopGoods(const engine::Value& /*reply*/) {}
    virtual void eventRechargeUpdate() {}
    virtual void eventGetRechAward(const _rechargeData&) {}
    virtual void eventFinishLoadActivityExc() {}
    virtual void eventProtectActivityInfor() {}
    virtual void onUpdateWorldBossData() {}
    virtual void eventRankDataArrived() {}
    virtual void onDownloadAchieveFinish() {}
    virtual void eventUpdateAchieveScore() {}
};
