#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <utility>
#include <vector>

class Challenge;
class JsonText;

enum _mineIslandGrade : int32_t;
enum _queryPurposeType : int32_t;
enum _resFightInfoQueryType : int32_t;
struct _Award;
struct _GameAward;
struct INVATEITEMINFO;

// Where friends are known from.
enum _PlatformType : int32_t { _PlatformGame, _PlatformFacebook };

// Writes the game's letters to its server: one method for each message, which names its members in their order and
// queues them as JSON. Answers come back on the message bus. Main thread only.
class PackSend {
public:
    static PackSend* singleton();
    PackSend();

    // The account platform's names for the player. The UDID proves who he is: never log it.
    std::string getUserID() const { return userID; }
    std::string getUDID() const { return UDID; }
    void setUserID(std::string id) { userID = std::move(id); }
    void setUDID(std::string id) { UDID = std::move(id); }

    // --- Account and time ---
    void sendAppVersion();
    void sendUDID();
    // With the player's role once he is logged in, which tells a new connection whose it is.
    void sendQueryServerTime(bool loggedIn);
    // From the login on each new connection begins by saying so.
    void introduceConnections() const;
    void sendDeviceToken();
    // Gold that the server owes him, or he the server.
    void sendRequestGoldRectify();
    // The player's id on the social platform, and his name there.
    void sendBindSocialAccountRequest(int32_t platform, const std::string& id);
    void sendFacebookID();
    void sendUnBindPlatform();
    void sendQueryLoginAwardLogToday();
    void sendRequestGetAwardsLog();

    // --- The player's record ---
    // Whether the server has one, asked before an upload (1) or a download (2).
    void sendCheckHaveRecordMessage(int32_t kind);
    void downLoadAllRecord();
    // The same, for one who is known by his social platform.
    void downLoadAllRecordWithPlat();
    // Neither leaves while nothing may be saved. The whole game; and his gold and what stands about himself, between
    // two of those.
    void uploadAllRecord(bool reset);
    void sendGoldSave();
    void sendGamePlayTimeMessage(int64_t seconds);
    // What the runs so far have added up.
    void sendGamePlayTimeMessage();

    // --- Challenges ---
    // What the record keeps of a level.
    void sendChallengePass(const Challenge& level);
    // What can be won in it.
    void sendRequestChallengeAwardData(int32_t levelID);

    // --- Usage ---
    void sendTrackAction(const std::map<std::string, int32_t>& counts);
    void sendTrackPurchase(double money, int32_t gold, const std::string& order);
    void sendTrackConsume(const std::string& itemType, int32_t itemID, int32_t gold, int32_t reputation,
                          int32_t coin, int32_t medal);
    void sendPurchaseStepResult(int32_t step, double money, int32_t gold);

    // --- Friends ---
    // Pairs of platform id and name.
    void sendQueryFriendsGameData(int32_t platform,
                                  const std::vector<std::pair<std::string, std::string>>& friends);
    // What some of them show; nothing when he has none.
    void sendRandFrends();
    void sendVisitFrend(const std::string& friendID);
    void sendInviteFriend(int32_t platform, const std::string& platformID);
    void sendInviteFriendSucceed(int32_t platform, const std::string& platformID);
    void sendInviteCodeAward(const std::string& code, const std::vector<INVATEITEMINFO>& items);
    // How many messages wait for the player. Unless forced, counts of the last minutes are shown again, and the
    // answer is false.
    bool sendRequestFriendsMSG(bool force);

    // --- Mailboxes: lists go on from a time, or begin with the newest at 0; records are their entries' ids ---
    // Letters on a captain's board. A friend's id leaves only those of his.
    void sendQueryMessage(int32_t platform, const std::string& platformID, const std::string& friendID,
                          int64_t time, bool read);
    void sendLeaveFriendMessage(int32_t platform, const std::string& platformID, const std::string& friendID,
                                const std::string& content);
    void sendDeleteLeaveMessage(int32_t platform, const std::string& platformID,
                                const std::vector<int32_t>& records);
    // Presents: what can be given or asked for, and those that came. Deleting them brings what they hold.
    void sendRequestPresentGoods();
    void sendPresentGoodsTofriend(const std::vector<std::string>& friends, int32_t record);
    void sendDemandGoodsForfriend(const std::vector<std::string>& friends, int32_t record);
    void sendQueryPresents(int32_t platform, const std::string& platformID, int64_t time);
    void sendDeletePresentMessage(int32_t platform, const std::string& platformID,
                                  const std::vector<int32_t>& records);
    // What friends ask for.
    void sendQueryRequires(int32_t platform, const std::string& platformID, int64_t time);
    void sendAcceptRequireMessage(int32_t platform, const std::string& platformID,
                                  const std::vector<int32_t>& records, bool accept);
    void sendDeleteRequireMessage(int32_t platform, const std::string& platformID,
                                  const std::vector<int32_t>& records);
    // Mail that the game itself writes, to the player when no role is named; it may bring a present.
    void sendSystemMessage(_PlatformType platform, int64_t toRole, const std::string& content,
                           const _GameAward* present = nullptr, int64_t fromRole = 0);
    void sendQuerySystemMessage(int32_t platform, int64_t time);
    void sendDeleteSystemMessage(int32_t platform, const std::vector<int32_t>& records);

    // --- Chat, notices, leaderboards ---
    void sendWorldChatData(const std::string& content);
    void sendPrivateChatData(int64_t toRole, const std::string& toName, const std::string& content, int32_t check);
    void requestWorldChatsData();
    void requestPrivateChatsData();
    // The others read the format in their own language, with the thing's name. A finished text has none.
    void sendFloatMsg(const std::string& formatKey, const std::string& thingsKey);
    void sendFloatMsgQuery();
    void sendRankeRequest(int32_t board);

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

    // --- Achievements ---
    void sendQueryAchieve();
    // The captains with the most of them.
    void sendQueryTopTenPlayer();

private:
    JsonText introduction() const;

    std::string deviceID, userID, UDID;
};
