/*
 * Checks which events become news and how news from the server is put into words. A rare event
 * gives the player a line in the queue of CFloatMsg and the server a message with the key of the
 * thing; a common one gives neither. The queue is shared, so the fixture empties it before and
 * after a test, and PopFloatMsg takes lines out until it returns false.
 */
#include "online/CFloatMsg.h"

#include "model/Adjutant.h"
#include "model/Award.h"
#include "model/Ship.h"
#include "tests/model/OnlineTest.h"
#include "world/BossShip.h"

namespace {

struct CFloatMsgTest : OnlineTest {
    CFloatMsgTest() { news.Clear(); }
    ~CFloatMsgTest() override { news.Clear(); }

    CFloatMsg& news = *CFloatMsg::singleton();
};

// The player reads it, and the server gets the keys for all others.
TEST_F(CFloatMsgTest, OnlyWhatIsRareBecomesNews) {
    const auto enlist = [&](uint32_t id) {
        Adjutant officer;
        officer.setID(id);
        officer.setName("Ada");
        news.PushForEnListAdjutant(&officer);
    };
    const auto build = [&](uint32_t id) {
        const Ship ship(id);
        news.PushForGetShip(&ship);
    };
    const auto beat = [&](uint32_t id) {
        const auto boss = engine::make<BossShip>();
        boss->templateID = id;
        news.PushForKillBoss(boss.get());
    };
    // The last column is the things_key the server must receive, and an empty one means no news.
    // Some rows mark a limit: 999 reputation is passed over and 1000 is told, while even 90,000
    // coins are not. The maps call no method of CFloatMsg here, because addProperty itself has to
    // bring the news.
    const struct {
        const char* name;
        std::function<void()> happens;
        const char* things;
    } cases[] = {
        {"a good officer", [&] { enlist(1201); }, ""},
        {"a rare officer", [&] { enlist(1301); }, "Ada"},
        {"a sloop", [&] { build(121002); }, ""},
        {"a rare ship", [&] { build(334024); }, "SHIP_NAME_334024"},
        {"any map", [&] { player()->addProperty(4108, false, 1); }, ""},
        {"a famous map", [&] { player()->addProperty(4192, false, 1); }, "PROPERTY_NAME_4192"},
        {"a boss", [&] { beat(434051); }, ""},
        {"a famous boss", [&] { beat(434033); }, "SHIP_NAME_434033"},
        {"some reputation", [&] { news.PushForTreasureBox(_AwardTypeReputation, 0, 999); }, ""},
        {"much reputation", [&] { news.PushForTreasureBox(_AwardTypeReputation, 0, 1000); }, "[Reputation]1,000"},
        {"coins", [&] { news.PushForTreasureBox(_AwardTypeCoin, 0, 90'000); }, ""},
    };
    for (const auto& c : cases) {
        c.happens();
        const bool isNews = *c.things;
        // The preset word shows that PopFloatMsg leaves the text alone when it has nothing to
        // give.
        std::string text = "nothing";
        EXPECT_EQ(news.PopFloatMsg(text), isNews) << c.name;
        EXPECT_EQ(text == "nothing", !isNews) << c.name;
        const std::vector<Wire::Message> told = letters();
        // The flag doubles as the number of messages: one for news, none otherwise.
        ASSERT_EQ(told.size(), isNews) << c.name;
        if (isNews) {
            EXPECT_EQ(told[0].body()["things_key"].text(), c.things);
        }
    }
}

TEST_F(CFloatMsgTest, AMapThatComesWithTheRecordIsOldNews) {
    model->resetGameData();
    // The same call made news in the table above. After the reset it must stay silent, as when a
    // saved bag is filled again.
    player()->addProperty(4192, false, 1);
    EXPECT_EQ(news.GetFloatMsgAmount(), 0);
}

TEST_F(CFloatMsgTest, OthersAreReadInOnesOwnLanguage) {
    // This line is never seen below: the server's list takes the place of what was waiting.
    news.PushFloatMsg("old news");
    says(11, 2,
         {{"result", 0},
          {"list", std::vector<JsonText>{
                       {{"type", 2}, {"name", "Bob"}, {"content", "STRING_0033"}, {"param1", "SHIP_NAME_334024"}},
                       {{"type", 1}, {"content", "Fog tonight"}}}}});
    std::string text;
    ASSERT_TRUE(news.PopFloatMsg(text));
    // For type 2 the content is a key whose text is filled with the captain's name and the
    // translated ship name. Type 1 below is shown as it came.
    EXPECT_EQ(text,
              StringWithFormat(BWLocalizedString("STRING_0033"), "Bob", BWLocalizedString("SHIP_NAME_334024")));
    ASSERT_TRUE(news.PopFloatMsg(text));
    EXPECT_EQ(text, "Fog tonight");
    EXPECT_FALSE(news.PopFloatMsg(text));
}

} // namespace
