#include "online/PackSend.h"

#include <gtest/gtest.h>

#include "battle/Challenge.h"
#include "foundation/BSDAsyncSocket.h"
#include "online/SocialInfo.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Files.h"
#include "platform/engine/UserDefaults.h"
#include "tests/TemporaryFolder.h"
#include "tests/Wire.h"

// What the server gets to read, member by member.
TEST(PackSend, WritesWhatTheServerReads) {
    const TemporaryFolder folder;
    engine::Files::setWritablePath(folder.path);
    engine::UserDefaults::reload();
    engine::Clock::set(1'700'000'000'000'000);
    const Listener harbour;
    useServerAt(harbour.port);
    BSDAsyncSocket::singleton()->onDisconnect();
    BSDAsyncSocket::singleton()->startSendRecvThread();

    PackSend letters;
    letters.sendUDID();
    letters.setUserID("ann");
    letters.setUDID("udid-a");
    letters.sendUDID();
    letters.downLoadAllRecord();
    letters.sendQueryServerTime(false);
    letters.sendPurchaseStepResult(1, 4.99, 60);
    letters.sendPurchaseStepResult(12, 0, 60);
    letters.sendGamePlayTimeMessage();
    engine::UserDefaults::setString("GameplayTime", "90");
    letters.sendGamePlayTimeMessage();
    SocialInfo::singleton()->setPlatformUser("fb-1", "Ann");
    letters.sendQueryFriendsGameData(1, {{"fb-2", "Bob \"Hook\""}});
    letters.sendQueryFriendsGameData(1, {});
    letters.sendQueryBuff();
    letters.sendBuffSkillRecord(3, 2, 30);
    Challenge level(9);
    level.isLocked = false;
    level.score = 1234;
    letters.sendChallengePass(level);

    const struct {
        int32_t messageClass, command;
        const char* text;
    } expected[] = {
        {1, 1, R"({"deviceid":"","UDID":"","device":200,"AppVersion":""})"},
        {1, 1, R"({"deviceid":"","UDID":"udid-a","playdeckUserID":"ann","device":200,"AppVersion":""})"},
        {10, 7, R"({"udid":"udid-a","AppVersion":"","deviceid":""})"},
        {17, 1, R"({"client_time":"1700000000"})"},
        {9, 4, R"({"role_id":"0","optype":"success","money":4.990000,"gold":60})"},
        {9, 4, R"({"role_id":"0","optype":"others","money":0.000000,"gold":60})"},
        {10, 5, R"({"role_id":"0","play_time":"90"})"},
        {2, 11,
         R"({"platform_type":1,"platform_id":"fb-1","role_id":"0","friends_id":[{"id":"fb-2","name":"Bob \"Hook\""}]})"},
        {2, 11, R"({"platform_type":1,"platform_id":"fb-1","role_id":"0","friends_id":[]})"},
        {20, 1, ""},
        {20, 2, R"({"buff_id":3,"role_id":0,"time_stamp":1700000000,"payment":2,"price":30})"},
        {6, 1,
         R"({"RoleID":"0","ID":9,"Lock":0,"UnlockTips":1,"Passed":0,"Score":1234,"Level":0,"SuccessCount":0})"},
    };
    Wire server = harbour.accept();
    for (const auto& message : expected) {
        const auto heard = server.hear();
        ASSERT_TRUE(heard) << message.text;
        EXPECT_EQ(heard->messageClass, message.messageClass);
        EXPECT_EQ(heard->command, message.command);
        EXPECT_EQ(heard->text, message.text);
    }
    engine::Clock::release();
}
