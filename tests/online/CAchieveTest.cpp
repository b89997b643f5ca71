/*
 * Checks how achievements are judged, paid and saved, and what the captains at the top of the
 * board gain. The fixture lets the server send three achievements, the titles and the strength
 * that comes with a place; AchieveStatistics supplies the progress that CAchieve compares with the
 * goals. Later cases send a list of the best captains and look at titles, power and drops. These
 * objects are shared, so the fixture's destructor sends an empty reply and clears the captains and
 * the statistics.
 */
#include "online/CAchieve.h"

#include "battle/BattleScene.h"
#include "controller/ActivityCommands.h"
#include "foundation/TextTools.h"
#include "model/PropertyMgr.h"
#include "tests/model/OnlineTest.h"

namespace {

// More than 32 bits can hold, so a role ID cut short on its way would no longer match the player.
constexpr int64_t me = 5'000'000'000;
constexpr uint32_t map = 4108;

struct CAchieveTest : OnlineTest {
    CAchieveTest() {
        player()->setRoleID(me);
        AchieveStatistics::singleton()->Clear();
        says(19, 1,
             {
                 {"achievement",
                  std::vector<JsonText>{
                      achievement(11, _AchieveTrades, 0, 2, 1004),
                      achievement(12, _AchieveGoodsSold, 2001, 10'000, 0),
                      achievement(13, _AchieveDigs, 0, 1, 0),
                  }},
                 {"honor",
                  std::vector<JsonText>{{{"id", 1001}, {"name", "First"}}, {{"id", 1004}, {"name", "Trader"}}}},
                 {"awards", {{"1", {{"power", 30}, {"armor", 20}}}, {"2", {{"power", 10}}}}},
             });
    }
    ~CAchieveTest() override {
        says(19, 1, JsonText::written("{}"));
        achievements->ClearTopPlayer();
        AchieveStatistics::singleton()->Clear();
    }

    // Of category 3, with 5 points and 100 coins.
    static JsonText achievement(int32_t id, int32_t counts, int32_t of, int32_t goal, int32_t honor) {
        return {
            {"id", id},
            {"name", "No. " + std::to_string(id)},
            {"category", 3},
            {"cond_type", counts},
            {"cond_param", of},
            {"cond_goal", goal},
            {"points", 5},
            {"honor_id", honor},
            {"award", {{"type", "coin"}, {"id", 0}, {"number", 100}}},
        };
    }
    static void bestAre(std::vector<int64_t> roles) {
        std::vector<JsonText> captains;
        for (const int64_t role : roles)
            captains.push_back({{"role_id", role}, {"name", ""}, {"honor_id", 1001}, {"vip", 1}});
        says(19, 2,
             {
                 {"result", 0},
                 {"players", captains},
                 {"items",
                  std::vector<JsonText>{{{"type", "prop"}, {"id", map}, {"number", 1}, {"probability", 60}}}},
             });
    }
    // GetAchieveAward and GetAchieveData take a position in the category, not an ID, and positions
    // shift once an award is taken. This reads the present order.
    std::vector<int32_t> order() const {
        std::vector<int32_t> ids;
        for (int32_t i = 0; i < achievements->numberOfAchieveWithType(3); ++i)
            ids.push_back(achievements->GetAchieveData(3, i)->id);
        return ids;
    }

    CAchieve* achievements = CAchieve::singleton();
    AchieveStatistics* statistics = AchieveStatistics::singleton();
};

TEST_F(CAchieveTest, BringsItsAwardOnce) {
    // Names for the plain numbers 1 to 5 that GetAchieveAward returns.
    enum { unknown = 1, notReached, bagFull, takenBefore, taken };
    const int64_t coins = player()->getMoney();
    statistics->AddStatisticsTradeCount();
    // One trade is counted and the goal is 2. Position 3 in the next call lies behind the three
    // achievements, which stand at 0 to 2.
    EXPECT_EQ(achievements->GetAchieveAward(3, 0), notReached);
    EXPECT_EQ(achievements->GetAchieveAward(3, 3), unknown);
    EXPECT_FALSE(achievements->hasWaitGainAchieveWithType(3));
    statistics->AddStatisticsTradeCount();
    EXPECT_TRUE(achievements->hasWaitGainAchieveWithType(3));

    // Adds maps until the bag refuses one.
    while (player()->addProperty(map, false, 1)) {
    }
    // The award is nothing but coins, yet a full bag still holds it back, and no part of it may be
    // paid.
    EXPECT_EQ(achievements->GetAchieveAward(3, 0), bagFull);
    EXPECT_EQ(player()->getMoney(), coins);
    player()->getPackage().removePropery(player()->getPackage().getPropertyAtIndex(0));
    // Throws away the messages gathered so far, so that front() below is the first one sent by
    // taking the award.
    letters();
    EXPECT_EQ(achievements->GetAchieveAward(3, 0), taken);
    EXPECT_EQ(player()->getMoney(), coins + 100);
    EXPECT_EQ(achievements->getAchieveAllPoint(), 5);
    EXPECT_EQ(letters().front().body()["things_key"].text(), "") << "all hear of the new title, in a finished text";

    statistics->AddStatisticsTradeCount();
    EXPECT_EQ(order(), (std::vector{12, 13, 11})) << "what is done stands at the end";
    // Achievement 11 has moved from position 0 to 2, so this asks for the same award again. The
    // third trade must not make it due once more.
    EXPECT_EQ(achievements->GetAchieveAward(3, 2), takenBefore);
    EXPECT_EQ(player()->getMoney(), coins + 100);

    // The record keeps it.
    const engine::Value saved = parse(achievements->GetAchieveSaveString().text());
    achievements->Clear();
    // Without this look at the emptied state, a Clear() that kept the title would make the reload
    // below prove nothing.
    EXPECT_EQ(achievements->getTitleTypeWithID(1004), 0);
    achievements->SetAchieveSaveString(saved);
    EXPECT_EQ(achievements->GetAchieveAward(3, 2), takenBefore);
    EXPECT_EQ(achievements->getTitles().size(), 1u);
    // Saving what was loaded must give the same content. Parsed values are compared, not the
    // texts.
    EXPECT_EQ(parse(achievements->GetAchieveSaveString().text()), saved.dict());
}

TEST_F(CAchieveTest, SaysWhatIsMissing) {
    // The 9 pieces of 2002 must stay out of the text: achievement 12 counts goods 2001, so it says
    // 4 and not 13.
    statistics->AddStatisticsTradeProp(2001, 4, 1);
    statistics->AddStatisticsTradeProp(2002, 9, 1);
    const std::string text = achievements->GetAchieveData(3, 1)->GetDescription();
    EXPECT_NE(text.find(BWLocalizedString("GOODS_NAME_2001")), text.npos) << text;
    EXPECT_NE(text.find("4 of 10,000"), text.npos) << text;
}

TEST_F(CAchieveTest, TheFirstThreeWearTitlesAndSailStrongerShips) {
    // The title is 1000 plus the place, and the power comes from the awards table: second place
    // gives 1002 and 10, first 1001 and 30. Third place has a title but no entry in the table,
    // hence 0, and a fourth place brings neither.
    const struct {
        std::vector<int64_t> best;
        int32_t title, power;
    } weeks[] = {
        {{7, me, 8}, 1002, 10}, {{me, 7, 8}, 1001, 30}, {{7, 8, me}, 1003, 0}, {{7, 8, 9, me}, 0, 0}, {{}, 0, 0},
    };
    for (const auto& week : weeks) {
        bestAre(week.best);
        EXPECT_EQ(achievements->getTitles().size(), week.title != 0);
        if (week.title != 0) {
            EXPECT_EQ(achievements->getTitles()[0].honorID, week.title);
        }
        EXPECT_EQ(achievements->GetAddPower(), week.power) << "title " << week.title;
        // He wore the last week's.
        EXPECT_EQ(achievements->GetCurrentHonor(), 0);
        // Puts the title on so that the next round can see a new list take it off again, even when
        // he has earned another.
        achievements->SetCurrentHonor(week.title);
    }
    // The last list named no captains, so the title must come from the place itself.
    EXPECT_EQ(activityDesk().GetHonorByLeaderSort(1), "First");
}

// 60 % leave something, also when the server has told of them twice.
TEST_F(CAchieveTest, TheBestLeaveSomethingBehindWhenBeaten) {
    bestAre({7});
    // The second list has to replace the first. Two entries of 60 % would leave something in 1 -
    // 0.4 × 0.4 = 84 % of the cases, about 840 times instead of 600.
    bestAre({7});
    int32_t drops = 0;
    for (int32_t i = 0; i < 1000; ++i) {
        const _BattleInfo found = achievements->DealAchieveDropThing();
        drops += found.kind == _BattleInfo::honourDrop;
        EXPECT_TRUE(found.kind == _BattleInfo::none || (found.value == int32_t(map) && found.room));
    }
    EXPECT_NEAR(drops, 600, 50);
    while (player()->addProperty(map, false, 1)) {
    }
    EXPECT_EQ(achievements->DealAchieveDropThing().kind, _BattleInfo::goodsFound) << "timber, for a full bag";
    // The battle scene outlives the test and the fixture does not touch it, so the finds are
    // removed here.
    BattleScene::singleton()->gains.clear();
}

} // namespace
