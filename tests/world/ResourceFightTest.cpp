/*
 * Checks the fight for mine islands: what an island yields, how long it may be held, and what is
 * sent when it is won, lost or left. A test sets the clock, plays the server's part with login or
 * says, and compares the messages the game then sends, in their order, with those it expects. The
 * holding time is limited to an hour a day, so a stay past midnight is split into two days with an
 * hour each. Times are written as hours that run on past 24: at(24, 30) is half past midnight on
 * the next day.
 */
#include "world/ResourceFight.h"

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/MineCommands.h"
#include "controller/RecordParts.h"
#include "foundation/JsonObject.h"
#include "model/Ship.h"
#include "tests/world/MineTest.h"

namespace {

using Lines = std::vector<std::string>;

struct ResourceFightTest : MineTest {
    ResourceFightTest() { GameController::singleton()->addObserver(ObserverKind::Countdown, this); }
    void eventExcavationCountdown(int32_t seconds) override { secondsLeft = seconds; }

    // The letters that pay for so many seconds on an island.
    static Lines payment(int64_t seconds) {
        const std::string area = BWLocalizedString("CITY_NAME_2991"), ore = BWLocalizedString("PROPERTY_NAME_5004");
        // Just whole cycles pay: 3,000 seconds give 50 * 10 = 500 coins, 30 * 3 = 90 experience
        // and 12 units. For 3,300 seconds the units are 13, and the last 50 seconds are lost.
        const int64_t coins = seconds / 60 * 10, experience = seconds / 100 * 3, units = seconds / 250;
        return {
            letter(0, me, "coin " + std::to_string(coins), "STRING_8077", area, FormatNumber(coins)),
            letter(0, me, "exp " + std::to_string(experience), "STRING_8078", area, FormatNumber(experience)),
            letter(0, me, "prop " + std::to_string(units), "STRING_8079", area, ore, quartz, units),
            "2/3",
        };
    }
    static Lines all(const std::vector<Lines>& parts) {
        Lines lines;
        for (const Lines& part : parts) lines.insert(lines.end(), part.begin(), part.end());
        return lines;
    }

    // Stays at -1 until a countdown has been reported.
    int32_t secondsLeft = -1;
};

TEST_F(ResourceFightTest, IslandsYieldByTheCycle) {
    const struct {
        int64_t seconds, coins, experience, units, protection;
    } cases[] = {
        {0, 0, 0, 0, 0},       {-5, 0, 0, 0, 0},           {59, 0, 0, 0, 841},
        {1000, 160, 30, 4, 0}, {86'400, 1200, 216, 28, 0}, // two days' time at the most
    };
    // 1,000 seconds hold 16 full minutes, hence 160 coins. A whole day pays no more than 7,200
    // seconds: 120 minutes make 1,200 coins, and 7,200 / 250 = 28.8 is cut to 28 units. The
    // protection lasts 900 seconds from the taking, so 59 seconds leave 841; without any time held
    // there is none.
    for (const auto& c : cases) {
        const _mineIslandIncome income = fight->getIncomeByGradeTime(_mineIslandPoor, c.seconds);
        EXPECT_EQ(income.coins, c.coins) << c.seconds;
        EXPECT_EQ(income.experience, c.experience) << c.seconds;
        EXPECT_EQ(income.materialCount, c.units) << c.seconds;
        EXPECT_EQ(income.protectTimeLeft, c.protection) << c.seconds;
    }
    // An island without data for its grade must give zero and not divide by it.
    EXPECT_EQ(fight->getIncomeByGradeTime(_mineIslandRich, 1000).coins, 0) << "no cycle, no coins";

    // Two thousand million coins a second for 1,000 seconds do not fit into 32 bits, so the income
    // has to stop at the greatest value.
    engine::Value::Dict huge{{"productcoin", "2000000000"}, {"productcoincycle", "1"}};
    MineIslandMgr::singleton()->initMineAreaData(engine::Value::Dict{{"commonres", engine::Value::List{huge}}});
    EXPECT_EQ(fight->getIncomeByGradeTime(_mineIslandPoor, 1000).coins, INT32_MAX);
}

// The server knows since when he holds the island; what is due arrives when he next logs in.
TEST_F(ResourceFightTest, TheLoginSettlesWhatHappenedMeanwhile) {
    // What the server's RFStatus says about him at the login.
    constexpr int32_t battle = 1, lost = 2, holding = 3;
    // With 600 seconds used before, a stay from 22:00 has 3,000 left and is paid for these. From
    // 23:50 until the next morning it is 600 seconds of the old day and 3,600 of the new one; 900
    // grabbed by others leave 3,300. An island that was taken brings no payment at the login, but
    // the time still counts: 22:00 to 22:20 after 600 gives 1,800, and after midnight just the
    // seconds of the new day, 605 at 24:10:05.
    const struct {
        const char* situation;
        int64_t now;
        int32_t status;
        int64_t since, takenAt;
        int32_t usedBefore, grabbed;
        Lines letters;
        _playerOccupyState after;
    } cases[] = {
        {"no island", at(30, 0), 0, 0, 0, 0, 0, {}, _playerOccupyNone},
        {"he holds it since today", at(22, 40), holding, at(22, 0), 0, 600, 0, {}, _playerOccupyHolding},
        {"until his hour was over", at(23, 30), holding, at(22, 0), 0, 600, 0,
         all({payment(3000), {"15/11 RFOccupyTotalTime 3600", "15/6 mineid 34"}}), _playerOccupyNone},
        {"past midnight", at(24, 30), holding, at(23, 50), 0, 0, 0,
         all({payment(600),
              {"15/11 RFOccupyTotalTime 0", "15/12 RFBeginOccupyTime " + std::to_string(at(24, 0, 20))}}),
         _playerOccupyHolding},
        {"until the next day's hour was over", at(30, 0), holding, at(23, 50), 0, 0, 0,
         all({payment(600), payment(3600), {"15/11 RFOccupyTotalTime 3600", "15/8"}}), _playerOccupyNone},
        {"and somebody reached into it", at(30, 0), holding, at(23, 50), 0, 0, 900,
         all({payment(3300), {"15/11 RFOccupyTotalTime 3600", "15/8"}}), _playerOccupyNone},
        {"two days ago", at(49, 0), holding, at(23, 50), 0, 0, 0,
         all({payment(600), payment(3600), {"15/11 RFOccupyTotalTime 0", "15/8"}}), _playerOccupyNone},
        {"yesterday's hour was over before midnight", at(30, 0), holding, at(20, 0), 0, 1200, 0,
         all({payment(2400), {"15/11 RFOccupyTotalTime 0", "15/6 mineid 34"}}), _playerOccupyNone},
        {"taken today",
         at(23, 0),
         lost,
         at(22, 0),
         at(22, 20),
         600,
         0,
         {"15/11 RFOccupyTotalTime 1800", "15/8"},
         _playerOccupyNone},
        {"taken after midnight",
         at(30, 0),
         lost,
         at(23, 50),
         at(24, 10, 5),
         0,
         0,
         {"15/11 RFOccupyTotalTime 605", "15/8"},
         _playerOccupyNone},
        {"taken in the morning",
         at(30, 0),
         lost,
         at(23, 50),
         at(29, 10, 5),
         0,
         0,
         {"15/11 RFOccupyTotalTime 3600", "15/8"},
         _playerOccupyNone},
        {"taken yesterday",
         at(30, 0),
         lost,
         at(22, 0),
         at(22, 30),
         0,
         0,
         {"15/11 RFOccupyTotalTime 0", "15/8"},
         _playerOccupyNone},
        {"the game was closed in a battle",
         at(23, 0),
         battle,
         0,
         0,
         0,
         0,
         {"15/5 mineid 34 occupyroleid 1000002", letter(me, ann, "coin 500", "STRING_8085", "500")},
         _playerOccupyNone},
    };
    for (const auto& c : cases) {
        // The clock is set before the login, because the time held is measured up to now.
        setClock(c.now);
        login({
            {"RFStatus", c.status},
            {"RFOccupyTime", c.since},
            {"RFBeConqueredTime", c.takenAt},
            {"RFOccupyTotalTime", c.usedBefore},
            {"RFOldOccupyTotalTime", c.usedBefore},
            {"RFBeGrabbedTotalTime", c.grabbed},
        });
        // Throws away what the login itself has sent, so that the comparison sees just the answer
        // of onLoginDeal.
        heard();
        fight->setMyIslandID(34);
        fight->setHitObject({_mineIslandPoor, 34, ann});
        // He has to be at sea first, or the check below could not show that a battle that was cut
        // off brings him back to port while the other cases leave him out.
        player()->outPort();
        fight->onLoginDeal();
        EXPECT_EQ(heard(), c.letters) << c.situation;
        EXPECT_EQ(fight->getOccupyState(), c.after) << c.situation;
        EXPECT_EQ(player()->getOutsail(), c.status != battle) << c.situation;
    }
}

// The app sleeps over midnight; he has a new hour all the same.
TEST_F(ResourceFightTest, ANewDayBeginsInThePocketToo) {
    login({{"RFStatus", 3}, {"RFOccupyTime", at(23, 0)}, {"RFOccupyTotalTime", 1200}});
    island(34).fallTo(me, at(23, 0));
    fight->hold(island(34));
    heard();
    // The new hour runs from midnight. At 24:59 it is not over and nothing is sent; at 25:01 it
    // is, and the game asks the server about the island.
    for (const auto& [time, letters] :
         {std::pair{at(24, 59), Lines{}}, {at(25, 1), Lines{"15/7 mineid 34 queryType 1"}}}) {
        setClock(time);
        // The clock jumps first, as if the app had slept; these few seconds then let the game
        // notice it.
        waitUntil(time + 3);
        EXPECT_EQ(heard(), letters) << time;
    }
}

TEST_F(ResourceFightTest, AGrabThatWasCutOffIsLost) {
    login(
        {{"RFGrabStatus", 1}, {"RFStatus", 3}, {"RFOccupyTime", at(23, 0)}, {"RFOccypyMineType", _mineIslandRich}});
    // The island he was grabbing from is a poor one, while his own is rich. If the two were mixed
    // up, the area name at the end would show it.
    fight->setHitObject({_mineIslandPoor, 7, ann});
    heard();
    fight->onLoginDeal();
    EXPECT_EQ(heard(), Lines{"15/14 mineid 7 occupyroleid 1000002"});
    EXPECT_FALSE(fight->getGrabbing());
    EXPECT_EQ(mineDesk().getMyOccupyIslandAreaName(), BWLocalizedString("CITY_NAME_1992"))
        << "where his own one lies";
}

// The server still has him as its holder, but the island is somebody else's.
TEST_F(ResourceFightTest, PaysForAnIslandThatIsGone) {
    // Here "paid" covers both days and "total" the current one. From 23:40 to 24:20 he is paid for
    // 1,200 + 1,200 = 2,400 seconds, of which 1,200 count for the new day. By 29:00 the new day's
    // hour is full: 4,800 paid, 3,600 counted. When the last hour he could use belongs to a day
    // that is past, the total is set back to 0 in one more message.
    const struct {
        const char* situation;
        int64_t since, now, paid, total;
        bool isDayOver;
    } cases[] = {
        {"the same day", at(22, 0), at(22, 50), 3000, 3000, false},
        {"the same day, for hours", at(19, 0), at(22, 50), 3600, 3600, false},
        {"past midnight", at(23, 40), at(24, 20), 2400, 1200, false},
        {"past midnight, for hours", at(23, 40), at(29, 0), 4800, 3600, false},
        {"since yesterday noon", at(12, 0), at(29, 0), 3600, 3600, true},
        {"two days", at(23, 40), at(49, 0), 4800, 3600, true},
    };
    for (const auto& c : cases) {
        setClock(c.now);
        login();
        heard();
        // The server names him as the holder since that time, in the answer to a query of type 2,
        // although the island on the chart is not his.
        says(15, 9,
             {
                 {"rfstatus", 3},
                 {"rfoccupytime", c.since},
                 {"systime", c.now},
                 {"fightInfoQueryType", 2},
             });
        Lines letters = all({payment(c.paid), {"15/11 RFOccupyTotalTime " + std::to_string(c.total)}});
        if (c.isDayOver) letters.push_back("15/11 RFOccupyTotalTime 0");
        letters.push_back("15/8");
        EXPECT_EQ(heard(), letters) << c.situation;
        EXPECT_EQ(fight->getOccupyState(), _playerOccupyNone) << c.situation;
    }
}

TEST_F(ResourceFightTest, BattlesThatEndBadlyAreToldToBoth) {
    const std::string area = BWLocalizedString("CITY_NAME_2991");
    const auto fail = &ResourceFight::onFailOccpuy;
    // A holder of 0 stands for guards: nobody is there to get a letter, so just the player is
    // told. A lost attack costs 500 coins, which go to the holder with his letter; against guards
    // they are simply gone. A failed grab costs nothing.
    const struct {
        const char* situation;
        void (ResourceFight::*end)(int32_t);
        int64_t holder;
        int64_t price;
        Lines letters;
    } cases[] = {
        {"the holder was stronger",
         fail,
         ann,
         500,
         {letter(me, ann, "coin 500", "STRING_8085", "500"), letter(ann, me, " ", "STRING_8086", "500"),
          "15/5 mineid 34 occupyroleid 1000002"}},
        {"the guards were stronger",
         fail,
         0,
         500,
         {letter(0, me, " ", "STRING_8088", "500"), "15/5 mineid 34 occupyroleid 0"}},
        {"nothing grabbed",
         &ResourceFight::onFailGrab,
         ann,
         0,
         {letter(me, ann, " ", "STRING_8098", area), letter(ann, me, " ", "STRING_8099", area), "2/3",
          "15/14 mineid 34 occupyroleid 1000002"}},
        {"the holder has fled",
         &ResourceFight::onGrabEnemyRunaway,
         ann,
         0,
         {letter(me, ann, " ", "STRING_8102", area), letter(ann, me, " ", "STRING_8101", area), "2/3",
          "15/14 mineid 34 occupyroleid 1000002"}},
    };
    for (const auto& c : cases) {
        // Cleared for each case, since the one before leaves its holder on the island.
        island(34).clearOccupyData();
        island(34).occupier.roleID = c.holder;
        island(34).setIslandState(c.holder ? _islandOthers : _islandFree);
        player()->setMoney(2000);
        (fight->*c.end)(34);
        EXPECT_EQ(heard(), c.letters) << c.situation;
        EXPECT_EQ(player()->getMoney(), 2000 - c.price) << c.situation;
        EXPECT_EQ(fight->getOccupyState(), _playerOccupyNone) << c.situation;
    }
}

TEST_F(ResourceFightTest, BattlesEndInTimeAlsoInThePocket) {
    fight->onEnterGrabBattle();
    fight->onEnterBackGround();
    // The time in the background is added to the battle's own clock, which stands still meanwhile.
    engine::Clock::advance(30'000'000);
    fight->onEnterForeground();
    // With the time away included the countdown ends at a clock of 90, so 85.2 leaves 4.8 seconds,
    // told as 4. At zero the battle is not over yet; at 100.5 it is.
    const struct {
        float clock;
        int32_t left;
        bool isOver;
    } cases[] = {{85.2f, 4, false}, {90, 0, false}, {100.5f, 0, true}};
    for (const auto& c : cases) {
        EXPECT_EQ(fight->battleUpdate(c.clock), c.isOver) << c.clock;
        EXPECT_EQ(secondsLeft, c.left) << c.clock;
    }
    fight->onFailGrab(34);
    fight->onEnterGrabBattle();
    // The same clock ended the last battle. Now it does not, because the time spent in the
    // background belonged to that one and is forgotten.
    EXPECT_FALSE(fight->battleUpdate(100.5f)) << "the next one has its own time";
}

TEST_F(ResourceFightTest, EachDayHasItsBattles) {
    const struct {
        int64_t day;
        int32_t left, next, bought;
    } cases[] = {{at(20, 0), 3, 3, 2}, {at(-1, 0), 40, 35, 0}, {at(-1, 0), 3, 10, 0}};
    // On the same day nothing changes. On a new one the purchases begin at 0 again, 3 battles are
    // raised to 10, and 40 come down to 35.
    for (const auto& c : cases) {
        fight->setFightTimes(c.left);
        fight->setBuyTimes(2);
        fight->checkResetFightTimes(c.day);
        EXPECT_EQ(fight->getFightTimes(), c.next) << c.left << " left";
        EXPECT_EQ(fight->getBuyTimes(), c.bought) << c.left << " left";
    }

    // A purchase gives 5 battles for 10 gold: from the 10 of the last case to 20, and from 25 gold
    // to 5. The third is refused with 2, because two a day are the limit; that is checked before
    // the gold, which would not have sufficed either.
    model->setGold(25);
    std::vector<int32_t> answers;
    for (int i = 0; i < 3; ++i) answers.push_back(fight->buyFightTimes());
    EXPECT_EQ(answers, (std::vector{0, 0, 2}));
    EXPECT_EQ(fight->getFightTimes(), 20);
    EXPECT_EQ(model->getGold(), 5);
    // With the purchases set back, the same 5 gold now give the answer 1: too little money.
    fight->setBuyTimes(0);
    EXPECT_EQ(fight->buyFightTimes(), 1);
}

TEST_F(ResourceFightTest, BoughtBattlesOutlastTheFirstDay) {
    fight->initResData();
    model->setGold(10);
    fight->buyFightTimes();
    JsonObject record;
    // Writes the record as it would go into a file and reads it back. The 15 are ten to begin with
    // and five bought; reading must not take the record for one of an earlier day and change them.
    record.parseJson(playerInfoSection(RecordForm::File).text());
    readPlayerInfo(record.parsedDict);
    EXPECT_EQ(fight->getFightTimes(), 15);
}

// The record gets the battle as lost; the fleet goes into it as it was.
TEST_F(ResourceFightTest, TheFleetIsWholeBeforeABattle) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    Fleet& fleet = player()->getFleet();
    // The crew, the durability and the money get values of their own, so that any loss that stays
    // on the fleet shows up. Just the number of battles may go down, from 4 to 3.
    fleet.changeSailor(7);
    fleet.getFlagship()->setCurDurable(33);
    player()->setMoney(120);
    fight->setFightTimes(4);
    fight->setResFightTimeStamp(at(22, 0));
    fight->preTakeoffLose();
    EXPECT_EQ(fleet.getSailor(), 7);
    EXPECT_EQ(fleet.getFlagship()->getCurDurable(), 33);
    EXPECT_EQ(player()->getMoney(), 120);
    EXPECT_EQ(fight->getFightTimes(), 3);
}

TEST_F(ResourceFightTest, RulesWithinReason) {
    const struct {
        const char *experience, *grab;
        float factor, share;
        int64_t role;
        int32_t area;
    } cases[] = {
        {"0", "100", 1, 0, 1'000'001, 2},
        {"150", "-5", 1.5f, 0, 9'999, 1},
        {"-10", "20", 1, 0.2f, 410'000, 1},
    };
    // The server sends percentages: 150 becomes 1.5 and 20 becomes 0.2. A factor of zero or less
    // is replaced by 1, and a share that is negative or the whole income by 0. The expected areas
    // fit blocks of 100,000 ids counted from 10,000 and going round after four: 410,000 is 400,000
    // on and back in area 1, 1,000,001 is in the tenth block, which is area 2 again, and an id
    // below the first block gets area 1.
    for (const auto& c : cases) {
        player()->setRoleID(c.role);
        fight->onConstInit(engine::Value::Dict{{"RFConst", engine::Value::Dict{
                                                               {"mineFightExpParam", c.experience},
                                                               {"mineFightGrabParam", c.grab},
                                                               {"areaCount", "4"},
                                                               {"playerCountEveryArea", "100000"},
                                                           }}});
        EXPECT_FLOAT_EQ(fight->getRules().fightExpParam, c.factor) << c.experience;
        EXPECT_FLOAT_EQ(fight->getRules().grabIncomeParam, c.share) << c.grab;
        EXPECT_EQ(fight->getAreaID(), c.area) << c.role;
    }
}

} // namespace
