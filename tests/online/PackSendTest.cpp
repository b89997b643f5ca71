/*
 * Calls the senders one after another and compares all that went out with a list of expected
 * letters. Each is written as class/command and then the JSON body, so a missing, extra or
 * reordered letter fails the test, and so does a changed order of keys. Some calls are there
 * because they must send nothing. The letters depend on state set between the calls, such as the
 * role id, platform user, friends and stored play time, so moving a call can change its text.
 */
#include "online/PackSend.h"

#include "battle/Challenge.h"
#include "model/AdjutantMgr.h"
#include "model/Award.h"
#include "model/Ship.h"
#include "online/CInviteCode.h"
#include "online/SocialInfo.h"
#include "platform/engine/UserDefaults.h"
#include "tests/model/OnlineTest.h"

namespace {

struct PackSendTest : OnlineTest {
    PackSendTest() {
        // Play time is read from these stored values, and the first test counts on finding none at
        // the start.
        engine::UserDefaults::reload();
        // An id beyond 32 bits, whose largest unsigned value is 4,294,967,295, shows which letters
        // carry it whole, as text.
        player()->setRoleID(5'000'000'000);
        SocialInfo::singleton()->setPlatformUser("fb-1", "Ann");
    }
    // Destroys the friend list together with the platform user, so a friend added by one test is
    // unknown to the next.
    ~PackSendTest() override { SocialInfo::cleanupSingleton(); }

    PackSend sender;
};

TEST_F(PackSendTest, SaysWhoThePlayerIsAndHowHePlays) {
    // Sent before the ids are known: the UDID is empty and "playdeckUserID" is left out. The same
    // call a few lines down has both.
    sender.sendUDID();
    sender.setUserID("ann");
    sender.setUDID("udid-a");
    sender.sendUDID();
    sender.downLoadAllRecord();
    sender.downLoadAllRecordWithPlat();
    // With false the letter holds only the client's time; with true it also says who asks.
    sender.sendQueryServerTime(false);
    sender.sendQueryServerTime(true);
    sender.sendFacebookID();
    sender.sendBindSocialAccountRequest(1, "fb-1");
    sender.sendUnBindPlatform();
    sender.sendRequestGoldRectify();
    // Two calls but a single 10/4 letter in the list: the number passed decides what goes out.
    sender.sendCheckHaveRecordMessage(3);
    sender.sendCheckHaveRecordMessage(2);
    // The step number becomes a word: 1 is "success" and 12 falls under "others". Money is written
    // with six decimals.
    sender.sendPurchaseStepResult(1, 4.99, 60);
    sender.sendPurchaseStepResult(12, 0, 60);
    sender.sendTrackAction({{"sail", 3}, {"save", 1}});
    Challenge level(9);
    level.isLocked = false;
    level.score = 1234;
    sender.sendChallengePass(level);
    // Without a stored play time nothing is sent. The same call after "90" has been stored gives
    // the 10/5 letter.
    sender.sendGamePlayTimeMessage();
    engine::UserDefaults::setString("GameplayTime", "90");
    sender.sendGamePlayTimeMessage();
    EXPECT_EQ(
        letterTexts(),
        (std::vector<std::string>{
            R"(1/1 {"deviceid":"","UDID":"","device":200,"AppVersion":""})",
            R"(1/1 {"deviceid":"","UDID":"udid-a","playdeckUserID":"ann","device":200,"AppVersion":""})",
            R"(10/7 {"udid":"udid-a","AppVersion":"","deviceid":""})",
            R"(10/7 {"udid":"udid-a","AppVersion":"","deviceid":"","platform_type":1,"platform_id":"fb-1"})",
            R"(17/1 {"client_time":"1700000000"})",
            R"(17/1 {"client_time":"1700000000","roleid":"5000000000","deviceid":""})",
            R"(1/2 {"platform_type":1,"role_id":"5000000000","platform_id":"fb-1","platform_name":"Ann"})",
            R"(1/6 {"platform_type":1,"platform_id":"fb-1"})", R"(1/8 {"platform_type":1,"role_id":"5000000000"})",
            R"(1/7 {"role_id":"5000000000"})", R"(10/4 {"role_id":"5000000000"})",
            R"(9/4 {"role_id":"5000000000","optype":"success","money":4.990000,"gold":60})",
            R"(9/4 {"role_id":"5000000000","optype":"others","money":0.000000,"gold":60})",
            R"(9/1 {"role_id":"5000000000","sail":3,"save":1})",
            R"(6/1 {"RoleID":"5000000000","ID":9,"Lock":0,"UnlockTips":1,"Passed":0,"Score":1234,"Level":0,"SuccessCount":0})",
            R"(10/5 {"role_id":"5000000000","play_time":"90"})"}));
}

TEST_F(PackSendTest, WritesToFriendsAndTheirMailboxes) {
    const _GameAward wood{_AwardTypeProp, 5001, 3}, sailors{_AwardTypeSailor, 0, 9};
    // The quotes in the name must arrive escaped, or the body would no longer be valid JSON.
    sender.sendQueryFriendsGameData(1, {{"fb-2", "Bob \"Hook\""}});
    // An empty list still makes a letter here, unlike the request for random friends on the next
    // line, which stays silent until a friend has been added.
    sender.sendQueryFriendsGameData(1, {});
    sender.sendRandFrends();
    SocialInfo::singleton()->AddUserInfoObj({.platformID = "fb-2"});
    sender.sendRandFrends();
    sender.sendVisitFrend("fb-2");
    sender.sendInviteFriend(1, "fb-3");
    sender.sendInviteCodeAward("AB12C", {{"coin", 500, 0}});
    // A time of 0 leaves "timestamp" out; the next call passes 1 and gets it, as text.
    sender.sendQueryMessage(1, "fb-2", "", 0, false);
    sender.sendQueryMessage(1, "fb-1", "fb-2", 1, true);
    sender.sendLeaveFriendMessage(1, "fb-1", "fb-2", "Ahoy!");
    sender.sendDeleteLeaveMessage(1, "fb-1", {7, 9});
    // This letter has no body at all, hence the bare "2/4 " in the list.
    sender.sendRequestPresentGoods();
    sender.sendPresentGoodsTofriend({"fb-2", "fb-3"}, 4);
    sender.sendQueryPresents(1, "fb-1", 0);
    sender.sendAcceptRequireMessage(1, "fb-1", {}, true);
    // With receiver 0 the message goes to the player's own id and names no sender. The next one
    // goes to role 6, and the id given last appears as "role_id1".
    sender.sendSystemMessage(_PlatformFacebook, 0, "For you", &wood);
    sender.sendSystemMessage(_PlatformFacebook, 6, "A crew", &sailors, 5'000'000'000);
    sender.sendQuerySystemMessage(1, 0);
    sender.sendDeleteSystemMessage(1, {3});
    EXPECT_EQ(
        letterTexts(),
        (std::vector<std::string>{
            R"(2/11 {"platform_type":1,"platform_id":"fb-1","role_id":"5000000000","friends_id":[{"id":"fb-2","name":"Bob \"Hook\""}]})",
            R"(2/11 {"platform_type":1,"platform_id":"fb-1","role_id":"5000000000","friends_id":[]})",
            R"(2/2 {"platform_type":1,"friends_id":["fb-2"]})",
            R"(2/1 {"platform_type":1,"role_id":"5000000000","friend_id":"fb-2"})",
            R"(2/19 {"platform_type":1,"role_id":"5000000000","platform_id":"fb-3"})",
            R"(2/21 {"RoleID":"5000000000","invitationcode":"AB12C","list":[{"type":"coin","num":500,"itemid":0}]})",
            R"(2/7 {"platform_type":1,"platform_id":"fb-2","friend_id":"","read":false})",
            R"(2/7 {"platform_type":1,"platform_id":"fb-1","friend_id":"fb-2","read":true,"timestamp":"1"})",
            R"(2/8 {"platform_type":1,"platform_id":"fb-1","friend_id":"fb-2","content":"Ahoy!"})",
            R"(2/13 {"platform_type":1,"platform_id":"fb-1","records":[7,9]})", "2/4 ",
            R"(2/5 {"platform_type":1,"platform_id":"fb-1","present_record":4,"friends_id":["fb-2","fb-3"]})",
            R"(2/9 {"platform_type":1,"platform_id":"fb-1"})",
            R"(2/16 {"platform_type":1,"platform_id":"fb-1","accept":true,"records":[]})",
            R"(2/18 {"platform_type":1,"role_id2":"5000000000","content":"For you","present":{"type":"prop","id":5001,"number":3}})",
            R"(2/18 {"platform_type":1,"role_id1":"5000000000","role_id2":"6","content":"A crew","present":{"id":0,"number":9}})",
            R"(2/12 {"platform_type":1,"role_id":"5000000000","read":true})",
            R"(2/14 {"role_id":"5000000000","platform_type":1,"records":[3]})"}));
}

TEST_F(PackSendTest, SpeaksToAllCaptains) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    // Taken from the ship itself, so the expected text follows the ship's data when that changes.
    const int32_t power = player()->getFleet().getFlagship()->getMaxAttrib().attack;
    sender.sendWorldChatData("Ahoy!");
    // From here on the player has no platform name, so the private message is signed
    // "ID:5000000000" where the world chat said "Ann".
    SocialInfo::singleton()->setPlatformUser("", "");
    // Receiver 0 is nobody, so this letter must not go out.
    sender.sendPrivateChatData(0, "", "To nobody", 0);
    sender.sendPrivateChatData(6, "Bob", "Psst", 1);
    sender.sendFloatMsg("STRING_0033", "SHIP_NAME_334024");
    // This letter and the buff record write the role id as a number, of which the low 32 bits
    // remain: 5,000,000,000 - 4,294,967,296 = 705,032,704.
    sender.sendRankeRequest(8);
    sender.sendBuffSkillRecord(3, 2, 30);
    // Without a role id the request for world chats sends nothing, while the app version still
    // goes out.
    player()->setRoleID(0);
    sender.requestWorldChatsData();
    sender.sendAppVersion();
    const std::string line = R"(40/1 {"role_id":"5000000000","name":"Ann","adj":0,"adj_level":0,"fleet_power":)" +
                             std::to_string(power) + R"(,"content":"Ahoy!"})";
    EXPECT_EQ(
        letterTexts(),
        (std::vector<std::string>{
            line,
            R"(40/2 {"role_id1":"5000000000","role_id2":"6","name1":"ID:5000000000","name2":"Bob","adj":0,"content":"Psst","check":1})",
            R"(11/1 {"role_id":"5000000000","format_key":"STRING_0033","things_key":"SHIP_NAME_334024"})",
            R"(12/1 {"type":8,"RoleID":705032704})",
            R"(20/2 {"buff_id":3,"role_id":705032704,"time_stamp":1700000000,"payment":2,"price":30})",
            R"(1/4 {"AppVersion":"","ChannelPlatform":3080})"}));
}

// The player logs in once. Connections come and go.
TEST_F(PackSendTest, SaysOnEachNewConnectionWhoSpeaks) {
    // The 17/1 letter with the role id goes ahead of the first query and isn't repeated before the
    // second, since the connection is still the same.
    sender.introduceConnections();
    sender.sendFloatMsgQuery();
    sender.sendFloatMsgQuery();
    EXPECT_EQ(letterTexts(), (std::vector<std::string>{
                                 R"(17/1 {"client_time":"1700000000","roleid":"5000000000","deviceid":""})",
                                 R"(11/2 {"role_id":"5000000000"})",
                                 R"(11/2 {"role_id":"5000000000"})",
                             }));
}

} // namespace
