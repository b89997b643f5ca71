/*
 * Plays the server's answers about friends, visits, presents and letters, and checks what
 * SocialInfo makes of them. An answer changes the social data, the player's coins or the
 * statistics, and some of them also reach the fixture, which listens as an observer and notes what
 * it is told. SocialInfo and the list of platform friends live longer than a test and are cleared
 * after each one.
 */
#include "online/SocialInfo.h"

#include <set>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/GameRecord.h"
#include "foundation/FacebookController.h"
#include "online/AchieveStatistics.h"
#include "online/Resource.h"
#include "platform/engine/Clock.h"
#include "tests/model/OnlineTest.h"

namespace {

// The fixture is itself the listener: what SocialInfo and Resource report during a test ends up in
// its two lists, in the order of arrival.
struct SocialInfoTest : OnlineTest, GameListener {
    SocialInfoTest() {
        player()->setRoleID(5'000'000'000);
        GameController::singleton()->addObserver(ObserverKind::Social, this);
    }
    ~SocialInfoTest() override {
        // The next test would otherwise begin with these friends and their request times.
        SocialInfo::cleanupSingleton();
        FacebookController::singleton()->SetAllFriendsID({});
    }

    void receiveVisitFriend(const _visitFriend& shown) override { visited.push_back(shown); }
    void dealwithHeadImage(const std::string& id) override { faces.push_back(id); }

    // Fetched anew on each call, because the destructor throws the singleton away and a kept
    // pointer would dangle.
    SocialInfo& social() { return *SocialInfo::singleton(); }
    std::vector<_visitFriend> visited;
    std::vector<std::string> faces;
};

TEST_F(SocialInfoTest, TellsPlayersFromThoseWhoCanBeInvited) {
    // Three friends for three fates: Ann comes back with a role and so plays already, Cid has been
    // invited before, and Bob alone is left to be invited.
    FacebookController::singleton()->SetAllFriendsID({{"a", "Ann"}, {"b", "Bob"}, {"c", "Cid"}});
    says(2, 11,
         {
             {"result", 0},
             {"friends_list", std::vector<JsonText>{{{"id", "a"}, {"role_id", "5000000001"}}}},
             {"leave_mc_list", std::vector<JsonText>{{{"role_id1", "5000000001"}, {"num", 3}}}},
             {"invitee_id_list", std::vector<JsonText>{{{"id", "c"}}}},
         });
    ASSERT_EQ(social().getFriends().size(), 1u);
    EXPECT_EQ(social().getFriends()[0].roleID, 5'000'000'001);
    // The answer gives the count under the role and not the platform name, so it has to find its
    // way to Ann through 5000000001.
    EXPECT_EQ(social().getFriends()[0].messageCount, 3);
    ASSERT_EQ(social().getNoDataFriends().size(), 1u);
    EXPECT_EQ(social().getNoDataFriends()[0].name, "Bob");
    // The list of friends sets off two more requests by itself, one naming the friends who play
    // and one for the player's own role.
    EXPECT_EQ(letterTexts(), (std::vector<std::string>{R"(2/2 {"platform_type":1,"friends_id":["a"]})",
                                                       R"(2/3 {"platform_type":1,"role_id":"5000000000"})"}));
    EXPECT_FALSE(social().canRequestFriendsData());
    // Just after the answer another request is refused; 361 seconds later it is allowed.
    setTime(engine::Clock::seconds() + 361);
    EXPECT_TRUE(social().canRequestFriendsData());
}

TEST_F(SocialInfoTest, AsksTwentyNeighboursWhatTheyShow) {
    for (int32_t i = 0; i < 25; ++i) social().AddUserInfoObj({.platformID = std::to_string(i)});
    std::set<int32_t> starts;
    // Twenty in a row out of 25 can start at 0 to 5. If the six starts are equally likely, the
    // chance that 200 rounds miss one of them is about 6 * (5/6)^200, less than one in a million
    // million.
    for (int32_t round = 0; round < 200; ++round) {
        const std::vector<std::string> ids = social().FindRandFriendToDownload();
        ASSERT_EQ(ids.size(), 20u);
        starts.insert(std::stoi(ids[0]));
        EXPECT_EQ(std::stoi(ids[19]), std::stoi(ids[0]) + 19);
    }
    EXPECT_EQ(starts, (std::set{0, 1, 2, 3, 4, 5}));
}

TEST_F(SocialInfoTest, AVisitShowsWhatAFriendHasAndBringsCoins) {
    const int64_t coins = player()->getMoney();
    // Of the places 1, 3 and -1 only the first exists, since a fleet shown has the places 0 to 2.
    // The attack is 40 + place, so the ship that is kept can be told by its 41.
    std::vector<JsonText> treasures(12, {{"ID", 301}}), ships;
    for (const int32_t place : {1, 3, -1})
        ships.push_back({{"ID", 121002}, {"IndexInFleet", place}, {"AppendAttrib", {{"Attack", 40 + place}}}});
    says(2, 1,
         {
             {"result", 0},
             {"friend_id", "a"},
             {"visit_friend",
              {{"ships", ships}, {"treasures", treasures}, {"adjutant", {{"Name", "Ada"}, {"SkillID2", 1018}}}}},
             {"visit_award", {{"type", "coin"}, {"id", 0}, {"number", 50}}},
             {"present_flag", 1},
         });
    ASSERT_EQ(visited.size(), 1u);
    EXPECT_EQ(visited[0].ships[1].attributes.attack, 41);
    EXPECT_EQ(visited[0].ships[0].id + visited[0].ships[2].id, 0u) << "there are three places";
    EXPECT_EQ(visited[0].adjutant.skills[2], 1018);
    // The answer says nothing of an honour, so this is the value that stands when it is missing.
    EXPECT_EQ(visited[0].honorID, 1);
    EXPECT_EQ(player()->getMoney(), coins + 50);
    // The flag 1 means a present given and leaves the other mark alone.
    EXPECT_TRUE(social().presentGiven);
    EXPECT_FALSE(social().presentAskedFor);
}

TEST_F(SocialInfoTest, ShowsWhatTwentyOneFriendsHave) {
    std::vector<JsonText> friends;
    for (int32_t i = 0; i < 22; ++i)
        friends.push_back({{"friend_id", std::to_string(i)}, {"adjutant", {{"SKillID0", 1001}}}});
    // Twenty-two friends are sent, 0 to 21, and the last one is dropped. The key of the skill is
    // spelled with a capital K here, unlike in the visit above, and has to be understood as well.
    says(2, 2, {{"result", 0}, {"friends", friends}});
    ASSERT_TRUE(social().GetVisitFriendFromArray("20"));
    EXPECT_EQ(social().GetVisitFriendFromArray("20")->adjutant.skills[0], 1001);
    EXPECT_FALSE(social().GetVisitFriendFromArray("21"));
}

TEST_F(SocialInfoTest, GetsFacesByTheirFiles) {
    social().AddUserInfoObj({.platformID = "a"});
    social().addMineUserInfo("b");
    // The third file really exists where HeadImage/../secret.png would lead, so the id with the
    // dots has to be turned down for its form and not for want of a file.
    for (const char* file : {"HeadImage/a.png", "MineUser/b.png", "secret.png"}) folder.write(file, "a face");
    for (const char* id : {"a", "b", "c", "../secret", ""}) Resource::singleton()->parseImageWithDataMSG(id);
    EXPECT_EQ(faces, (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(social().getUserInfoAtID("a")->headImage, "HeadImage/a.png");
    EXPECT_EQ(social().getMineUserHead("b"), "MineUser/b.png");
}

// What lies in the mailbox is the player's once it has been deleted there.
TEST_F(SocialInfoTest, UnpacksDeletedPresents) {
    // The first answer brings 70 coins for record 4. The second names a record but has no list,
    // and must add nothing.
    const int64_t coins = player()->getMoney();
    says(2, 15,
         {{"records", std::vector<JsonText>{4}},
          {"list", std::vector<JsonText>{{{"type", "coin"}, {"number", 70}}}}});
    says(2, 15, {{"records", std::vector<JsonText>{5}}});
    EXPECT_EQ(player()->getMoney(), coins + 70);
}

// The clock may have run ahead, and be set right.
TEST_F(SocialInfoTest, CountsLettersAgainHoweverTheClockIsSet) {
    // The clock counts in microseconds, so this is 3,600 seconds.
    constexpr int64_t hour = 3'600'000'000;
    for (const int64_t change : {-hour, int64_t{0}, hour}) {
        // The counts are stamped afresh in each round, so the change of the clock is measured from
        // here. A clock that was set back makes them as stale as one that ran on.
        social().setMsgObject({});
        engine::Clock::advance(change);
        EXPECT_EQ(social().areMessageCountsFresh(), change == 0) << change;
    }
}

// Only what has worked counts for the achievements.
TEST_F(SocialInfoTest, CountsLettersAndPresents) {
    AchieveStatistics* statistics = AchieveStatistics::singleton();
    // The statistics are shared with other tests, so old counts would spoil the comparison with 1.
    statistics->Clear();
    const int64_t fame = player()->getPrestige();
    for (const int32_t result : {0, 1}) {
        // Result 0 is success and 1 failure. Each command comes once with either, so a count of 2
        // would mean that failures are counted too.
        for (const int32_t command : {5, 6, 8}) says(2, command, {{"result", result}});
    }
    for (const auto type : {_AchievePresentsGiven, _AchievePresentsAskedFor, _AchieveLettersWritten})
        EXPECT_EQ(statistics->GetStatisticsData(type, 0), 1) << type;
    // His friend has the present, so he keeps what it has brought him.
    GameRecord::singleton()->loadAllGameRecord(player()->getRoleID());
    // The record has just been loaded again, so the point of reputation is there only because it
    // was saved when it was earned.
    EXPECT_EQ(player()->getPrestige(), fame + 1);
    statistics->Clear();
}

} // namespace
