#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <utility>
#include <vector>

enum _mineIslandGrade : int32_t;
enum _queryPurposeType : int32_t;
enum _resFightInfoQueryType : int32_t;
struct _Award;
class Challenge;
struct _GameAward;

// Where friends are known from.
enum _PlatformType : int32_t { _PlatformGame, _PlatformFacebook };

// Writes the game's letters to its server: one method for each message, which fills a JSON object and queues its
// text. Answers come back on the message bus. Main thread only.
class PackSend {
public:
    static PackSend* singleton();
    PackSend();

    // The account platform's names for the player. The UDID proves who he is: never log it.
    std::string getUserID() const { return userID; }
    std::string getUDID() const { return UDID; }
    void setUserID(std::string id) { userID = std::move(id); }
    void setUDID(std::string id) { UDID = std::move(id); }

    // --- Launch and login ---
    void sendAppVersion();
    void sendUDID();
    // With the player's role once he is logged in, which tells a new connection whose it is.
    void sendQueryServerTime(bool loggedIn);
    void sendBindSocialAccountRequest(int32_t platform, const std::string& id);
    void sendQueryLoginAwardLogToday();
    void sendRequestGetAwardsLog();

    // --- Friends ---
    // How many messages wait for the player. Unless forced, counts of the last minutes are shown again, and the
    // answer is false.
    bool sendRequestFriendsMSG(bool force);
    // Pairs of platform id and name.
    void sendQueryFriendsGameData(int32_t platform,
                                  const std::vector<std::pair<std::string, std::string>>& friends);
    void sendInviteFriendSucceed(int32_t platform, const std::string& platformID);
    // Mail that the game itself writes, to the player when no role is named; it may bring a present.
    void sendSystemMessage(_PlatformType platform, int64_t toRole, const std::string& content,
                           const _GameAward* present = nullptr, int64_t fromRole = 0);

    // --- Mine islands: an island is named by its grade and its number ---
    void sendResourceFightAllMine(_mineIslandGrade grade);
    void sendResourceFightQueryMine(_mineIslandGrade grade, int32_t id, _queryPurposeType purpose);
    // Of the player himself.
    void sendResourceFightQueryMyResFightInfo(_resFightInfoQueryType purpose);
    // May he fight for it, or grab from it?
    void sendResourceChallengeFightMine(_mineIslandGrade grade, int32_t id);
    void sendResourceGrabFightMine(_mineIslandGrade grade, int32_t id);
    // How it ended, with the holder's role or 0. Whoever takes an island shows the others his fleet.
    void sendResourceFightSuc(_mineIslandGrade grade, int32_t id, int64_t holder);
    void sendResourceFightFailed(_mineIslandGrade grade, int32_t id, int64_t holder);
    // With the seconds of income that others have now grabbed from this holder.
    void sendGrabFightSuc(_mineIslandGrade grade, int32_t id, int64_t holder, int64_t grabbedSeconds);
    void sendGrabFightFailed(_mineIslandGrade grade, int32_t id, int64_t holder);
    void sendResourceFightEvacuate(_mineIslandGrade grade, int32_t id);
    // What became of his island is settled.
    void sendAfterDealState();
    // How long he has held islands today, and since when he holds this one.
    void sendOccupyTotalTime();
    void sendPlayerBeginOccupyTime(int64_t time);

    // --- Challenges ---
    // What the record keeps of a level.
    void sendChallengePass(const Challenge& level);

    // --- What happens to captains elsewhere ---
    void sendFloatMsgQuery();
    // The others read the format in their own language, with the thing's name. A finished text has none.
    void sendFloatMsg(const std::string& formatKey, const std::string& thingsKey);

    // --- Treasure boxes and award boxes ---
    void sendRequestTreasureBoxData();
    void sendRequestMohoData();
    // What was drawn, the how manieth opening of the day it was, and the item that it took; 0 for a treasure box.
    void sendOpenBoxResult(const std::vector<_Award>& awards, int32_t goldCost, int32_t count, int32_t usedItemID);

    // --- The shop, and what is offered for a time ---
    void sendQueryShopGoods();
    void sendQueryGoodsForSale();
    void sendQueryExchange();
    void sendQueryTodayActivity();
    void sendRequestSailFund(int64_t roleID, int32_t fundType, int32_t goldReturn, int32_t returnDays);
    // The lottery: a number from 1 to 32, for gold (1) or coins (2).
    void sendNumLuck(int32_t buyType, int32_t number);
    void sendQueryLastAndNewLuckNum();

    // --- Awards for coming back, and for buying gold ---
    void sendQueryLoginAward();
    // The level counts from 0.
    void sendLoginAwardLog(int32_t level, const std::vector<_GameAward>& awards);
    // 1 the day's VIP coins, 2 the day's free treasure box.
    void sendUploadGetAwardsLog(int32_t kind);
    void sendPlayerVipLogToServer(int32_t goldTotal, int32_t vipLevel);
    void sendActiviRechargeAward();
    // Such an award is due; the player claims it.
    void sendCreaRechargeAward(int32_t activityID);
    void sendDeleRechargeAward(int32_t activityID);
    // The purchases between two times.
    void sendQueryRechargeAward(int32_t begin, int32_t end);

    // --- The defence against the world boss ---
    void sendQueryProtectActivity();
    void sendQueryProtectActivityState(int32_t activityID);
    void sendDefendActivityHurt(int32_t damage, int32_t activityID);
    // The captain's fleet has been encouraged once more.
    void sendInvigorateCount(int32_t activityID);
    void sendQueryActivityRank(int32_t activityID);
    void sendUpdateWorldBossData();

    // --- Buffs that the player can buy ---
    void sendQueryBuff();
    void sendBuffSkillRecord(int32_t buffID, int32_t payment, int32_t price);

    // --- Usage ---
    void sendTrackAction(const std::map<std::string, int32_t>& counts);
    void sendTrackPurchase(double money, int32_t gold, const std::string& order);
    void sendTrackConsume(const std::string& itemType, int32_t itemID, int32_t gold, int32_t reputation,
                          int32_t coin, int32_t medal);
    void sendPurchaseStepResult(int32_t step, double money, int32_t gold);

    // --- The player's record ---
    void sendGamePlayTimeMessage(int64_t seconds);
    // What the runs so far have added up.
    void sendGamePlayTimeMessage();
    void downLoadAllRecord();

private:
    std::string deviceID, userID, UDID;
};
