#pragma once

#include <cstdint>
#include <string>

#include "controller/ChallengeCommands.h"
#include "platform/engine/Geometry.h"

struct _AttackEffect;
struct _BattleInfo;
struct _Challenge15_tips;
struct _GameAdjutantAddExp;
struct _GameAdjutantLevelUp;
struct _GameAdjutantPaySalary;
struct _Message;
struct _rechargeData;
struct _skillUse;
struct _updateSkillCountDownInfo;
struct MessageInSelf;

namespace engine {
class Value;
}

// What the rooms below announce to the screens.
class GameNotices {
public:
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
    void enemyUseMilitarySkill(const _skillUse& use);
    void onMilitarySkillOver(const _skillUse& use);
    void notifySkillCountDown(const _updateSkillCountDownInfo& info);
    void challenge_15_tips(const _Challenge15_tips& tips);
    void eventAccumulationWine(int32_t total);
    // The player's rival in a match tells how far he is, and has a word to say when it is over.
    void eventGameCenterOtherData(const _Message& message);
    void eventGameCenterSelf(const MessageInSelf& message);
    void onGetChallengeScore(const _GCChallengeInfo& score);
    const _GCChallengeInfo& gameGCChallengeInfo() const { return challengeScore; }
    // The player has not yet looked at the defence against the world boss.
    bool isDefendNews() const { return defendNews; }
    void setDefendNews(bool on) { defendNews = on; }
    // It is over, and who did how much.
    void noticeWorldBossFightFinish();
    void noticeDowanloadHeroFinish();

    // --- What comes from outside ---
    void beginConnectServer();
    void NoticeFloatMessageArrived();
    // Asks the player to review the app, and thanks him when he goes there.
    void NoticeAppStoreEvaluate();
    void GoAppStoreEvaluate();
    // From now on it takes a day until he is asked: he has begun to play, or has no time for it now.
    void SetNextDayNotice();
    void CancelAppstoreEvaluate() { SetNextDayNotice(); }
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
    _GCChallengeInfo challengeScore;
    bool defendNews = true;
};

GameNotices& notices();
