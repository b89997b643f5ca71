/*
 * Calls the functions scripts find in `bw` and compares what they answer and post with a table of
 * expected texts, then calls them with too few and with odd arguments. The fixture listens to the
 * messages and gathers them in `posted`. call() loads the code as a scene, enters the game,
 * answers what it asks, and runs a frame so that the messages arrive before the answer is put
 * together. Within a test the player and the world live on from call to call, so a row of the
 * table may build on the rows above it.
 */
#include "script/ScriptLibrary.h"

#include <set>

#include "model/Ship.h"
#include "platform/engine/Value.h"
#include "tests/script/ScriptTest.h"
#include "world/SeaEventMgr.h"

namespace {

// Hears what the functions post.
struct ScriptLibraryTest : ScriptTest {
    // The rows rest on this start: 5000 coins, and one ship with id 111001, which GetFleetShips()
    // has to show first. googletest builds a new fixture for each test, so the second test begins
    // with them again.
    ScriptLibraryTest() {
        player()->setMoney(5000);
        player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        // A message whose number isn't in this list is not heard, so a row that posts one would
        // still pass without naming it. A function with a new message needs its number here.
        for (const uint32_t id : {1003, 1004, 1007, 1101, 2003, 2004, 2005, 2006, 2007, 2008, 2009,
                                  2010, 2011, 2012, 2013, 2019, 2020, 2021, 2022, 2023, 3003}) {
            EngineExtension::singleton()->registerConsumerForMsg(
                this,
                [this](int32_t id, const engine::Object* payload) {
                    // Each message adds a space, its number and its payload, so two in a row read
                    // " 2007:4 2007:-1" in the order they were delivered. The space also parts
                    // them from the result in front.
                    posted += " " + std::to_string(id) + ":" + shown(engine::ValueObject::of(payload));
                    return true;
                },
                id);
        }
    }
    // The listeners hold `this`, and EngineExtension is a singleton that outlives the fixture, so
    // they have to go before `posted` does.
    ~ScriptLibraryTest() override { BWRemoveConsumer(this); }

    // A dictionary becomes "content=Ahoy;image=floatmsg;", with its entries in the order the
    // dictionary yields them, and the expected texts depend on that order. Other values are shown
    // as their plain text.
    static std::string shown(const engine::Value& value) {
        if (!value.isDict()) return value.text();
        std::string all;
        for (const auto& [key, entry] : value.dict()) all += key + "=" + entry.text() + ";";
        return all;
    }
    // What it answers, and what it posts. Whoever is asked chooses the second button, and no pirate comes.
    std::string call(const std::string& code) {
        // Messages of the call before must not count for this one.
        posted.clear();
        // A code that sets no result reads as "nil", since result() passes the global through
        // Lua's tostring.
        beginScene("result = nil\n" + code);
        // enterGame() and waitForScripts() return true as long as the scene waits for something,
        // so a code may ask several times. The second button makes MsgBox answer 2, which can't be
        // mistaken for a first button taken by default.
        for (bool waits = enterGame(); waits; waits = scripts->waitForScripts()) scripts->onDialogEnd2();
        // The functions only post; the listeners run in this frame. Without it `posted` would
        // still be empty below.
        frame();
        return result() + posted;
    }

    // What the listeners have heard since the last call() began.
    std::string posted;
};

} // namespace

TEST_F(ScriptLibraryTest, EveryFunctionDoesItsWork) {
    // An answer is the result followed by the posts: AddCoin(-30) leaves 4970 of 5000 coins and
    // posts 2004 with "Player", hence "4970 2004:Player". The order of the rows matters: AddCargo
    // loads 5, ReduceCargo takes 2, and GetCargoQuantity then finds 3. GetMyPlayer must see the
    // 5000 before AddCoin changes them, and RemoveShip comes after the rows that need the fleet.
    // Some rows show limits: AddFood(1e300) stops at maxFood, AddSeaEvent rounds 10.4 and 20.6 to
    // 10 and 21, and unknown names such as 'party' or 'flute' post nothing.
    const struct {
        const char *name, *code, *answer;
    } cases[] = {
        {"EnableScript", "bw.EnableScript('scene', false) result = bw.IsScriptEnded('scene')", "true"},
        {"IsScriptEnded", "result = bw.IsScriptEnded('nobody')", "nil"},
        {"GetFinishNewTask", "result = bw.GetFinishNewTask()", "true"},
        {"SetKillMonsterTally", "bw.SetKillMonsterTally(7) result = bw.GetKillMonsterTally(7)", "0"},
        {"GetKillMonsterTally", "result = bw.GetKillMonsterTally(8)", "-1"},
        {"ClearAndCloseKillMonsterTally", "bw.ClearAndCloseKillMonsterTally(7) result = bw.GetKillMonsterTally(7)",
         "-1"},
        {"SetRescueTally", "bw.SetRescueTally() result = bw.GetRescueTally()", "0"},
        {"ClearAndCloseRescueTally", "bw.ClearAndCloseRescueTally()", "nil"},
        {"GetRescueTally", "result = bw.GetRescueTally()", "-1"},

        {"FormatNumber", "result = bw.FormatNumber(1234567)", "1,234,567"},
        {"IsInChallenge", "result = bw.IsInChallenge()", "false"},
        {"GetCurrentChallengeID", "result = bw.GetCurrentChallengeID()", "0"},
        {"GetCurrentMapID", "result = bw.GetCurrentMapID()", "2"},
        {"GetMyPlayer", "result = bw.GetMyPlayer().coin", "5000"},
        {"GetFleet", "result = bw.GetFleet().maxFood > 0", "true"},
        {"GetPlayerShips", "result = #bw.GetPlayerShips() .. bw.GetPlayerShips()[1].name", "1Tubby hoy"},
        {"GetFleetShips", "result = bw.GetFleetShips()[1].id", "111001"},
        {"GetCity", "result = bw.GetCity(2014).name", "Ironstrand"},
        {"GetCurrentCity", "result = bw.GetCurrentCity().id", "2013"},

        {"AddCoin", "bw.AddCoin(-30) result = bw.GetMyPlayer().coin", "4970 2004:Player"},
        {"AddReputation", "bw.AddReputation(12) result = bw.GetMyPlayer().reputation", "12 2004:Player"},
        {"AddGold", "bw.AddGold(20) bw.AddGold(-30)", "nil 2004:Player 2004:Player"},
        {"AddProperty", "result = bw.AddProperty(2001)", "true 2004:Package"},
        {"GetPackageProps", "result = bw.GetPackageProps(2001)", "1"},
        {"IsPackageFull", "result = bw.IsPackageFull()", "false"},
        {"AddPart", "result = bw.AddPart(1001)", "true"},
        {"AddCargo", "bw.AddCargo(2001, 5) result = bw.GetCargoQuantity(2001)", "5"},
        {"ReduceCargo", "bw.ReduceCargo(2001, 2)", "nil"},
        {"GetCargoQuantity", "result = bw.GetCargoQuantity(2001)", "3"},
        {"AddFood", "bw.AddFood(1e300) result = bw.GetFleet().food == bw.GetFleet().maxFood", "true"},
        {"AddCityHotGoods", "bw.AddCityHotGoods(2014, 2001, 9)", "nil"},
        {"SetTaskSkillPropID", "bw.SetTaskSkillPropID(2045)", "nil"},
        {"UnlockChallenge", "bw.UnlockChallenge(7)", "nil"},
        {"UnlockFunction", "bw.UnlockFunction('check Caribbean') bw.UnlockFunction('buff-1')",
         "nil 2013: 3003: 2013:"},
        {"NumOfTreasuresFound", "result = bw.NumOfTreasuresFound()", "0"},
        {"RemoveShip", "result = bw.RemoveShip(1)", "true 2004:Boat 2004:Fleet"},

        {"AddTask", "bw.AddTask(1) bw.AddTask(2) result = bw.HaveTask(2)", "true"},
        {"SetTask", "bw.SetTask(1, 3) result = bw.HaveTask(2)", "false"},
        {"RemoveTask", "bw.RemoveTask(3)", "nil"},
        {"HaveTask", "result = bw.HaveTask(3)", "false"},
        {"SetTaskFinish", "bw.SetTaskFinish(1001)", "nil 2005:task"},

        {"LeaveCity", "bw.LeaveCity()", "nil 1003:"},
        {"ReturnCity", "bw.ReturnCity()", "nil 1007:"},
        {"OnOpenEvaluate", "bw.OnOpenEvaluate()", "nil 1101:"},
        {"SetWorldActive", "bw.SetWorldActive(false)", "nil"},
        {"SetPlayerPosition", "bw.SetPlayerPosition(70, 80, 2) result = bw.GetMyPlayer().posY", "80"},
        {"StartBattle", "bw.StartBattle(3)", "nil"},
        {"RemovePirateNPC", "bw.RemovePirateNPC(4) bw.RemovePirateNPC(4, 2)", "nil 2007:4 2007:-1"},
        {"AddSeaEvent", "bw.AddSeaEvent('storm', 10.4, 20.6, 9) bw.AddSeaEvent('party', 1, 2, 3)",
         "nil 2008:5,10,21,9"},
        {"RemoveSeaEvent", "bw.RemoveSeaEvent(9)", "nil 2009:9"},
        {"GetAllSeaEvents", "result = #bw.GetAllSeaEvents()", "0"},
        {"SetHighlight", "bw.SetHighlight('trade')", "nil 2005:trade"},
        {"ShowGuide", "bw.ShowGuide('fleet') bw.ShowGuide('flute')", "nil 2006:6"},
        {"ObtainItem", "bw.ObtainItem('coin', 0, 500) bw.ObtainItem('goods', 99999, 1)", "nil 2011:3,0,500,0"},
        {"SetCityItem", "bw.SetCityItem('gold', 0, 5, 10, 20, 1)", "nil 2010:4,0,5,10,20,1"},
        {"DiscoverCity", "bw.DiscoverCity(2014)", "nil 2022:2014,1"},
        {"SetSaleGoodsShowInCity", "bw.SetSaleGoodsShowInCity(2014, 2001, false)", "nil 2023:2014,2001,0"},
        {"SetAllSaleGoodsShowInCity", "bw.SetAllSaleGoodsShowInCity(2014, true)", "nil 2023:2014,0,1"},
        {"ShowImageInSea", "result = bw.ShowImageInSea('flag', 10.4, 20.6):match('^flag%d+$') ~= nil",
         "true 2020:"},
        {"HideImageInSea", "bw.HideImageInSea('flag1')", "nil 2021:flag1"},
        {"FloatMsg", "bw.FloatMsg('Ahoy')", "nil 2003:content=Ahoy;image=floatmsg;"},

        {"MsgBox", "result = bw.MsgBox('Ahoy', 2)",
         "2 2003:button1=default;button2=default;content=Ahoy;image=msgbox;"},
        {"AdjutantDialog", "result = bw.AdjutantDialog('Ahoy')", "2 2003:content=Ahoy;image=adjutant;"},
        {"DialogFree", "result = bw.DialogFree(nil, 'Ahoy', 'Aye', 'Nay')",
         "2 2003:button1=Aye;button2=Nay;content=Ahoy;"},
        {"TaskMsg", "result = bw.TaskMsg('Ale', 'Bring it')", "2 2003:content=Bring it;image=taskmsg;title=Ale;"},
        {"AddPirateNPC", "result = bw.AddPirateNPC(433031, 10, 20)", "nil 2012:433031,10,20,10,20,1,1"},
        {"AddWaitPirateNPC", "result = bw.AddWaitPirateNPC(433031, 10, 20, 30, 40, 9)",
         "nil 2019:433031,10,20,30,40,3,1"},
    };
    std::set<std::string> called;
    for (const auto& row : cases) {
        std::string answer = call(row.code);
        // The name of the image ends in a number that the row can't know, so everything after
        // "2020:" is cut. The row's own code has already matched the name against its pattern.
        if (answer.find(" 2020:") != std::string::npos) answer.resize(answer.find("2020:") + 5);
        EXPECT_EQ(answer, row.answer) << row.code;
        called.insert(row.name);
    }
    // A function added to scriptFunctions() without a row fails here. Only the name in the row is
    // compared, not the code, so the two have to be kept in step by hand.
    for (const ScriptFunction& function : scriptFunctions())
        EXPECT_TRUE(called.contains(function.name)) << function.name;
}

// With too few arguments it does nothing; with wrong ones the script ends, and the game goes on.
TEST_F(ScriptLibraryTest, NoCallHurtsTheGame) {
    for (const ScriptFunction& function : scriptFunctions()) {
        // With no least number of arguments there is no such thing as one too few.
        if (function.leastArguments == 0) continue;
        const std::string name = std::string("bw.") + function.name;
        // The text begins with a comma: three times "1" gives ", 1, 1, 1". That fits behind the
        // function's name in pcall; where the arguments stand alone, the first two characters are
        // erased.
        const auto with = [&](const std::string& argument, int32_t times) {
            std::string all;
            for (int32_t i = 0; i < times; ++i) all += ", " + argument;
            return all;
        };
        // A function that needs 3 is called with "1, 1". select('#', ...) counts what comes back,
        // so "0" means not even a nil was returned. As call() appends the messages, it also means
        // that none of those listened for was posted.
        EXPECT_EQ(
            call("result = select('#', " + name + "(" + with("1", function.leastArguments - 1).erase(0, 2) + "))"),
            "0")
            << name;
        // Wrong types, nothing, negative numbers, NaN, numbers far beyond any integer, and a name
        // that nobody knows.
        for (const char* odd : {"{}", "nil", "0", "-1", "0/0", "1e300", "-1e300", "'?'"}) {
            call("pcall(" + name + with(odd, function.leastArguments) + ")");
            // A function that ended in an error must have let go of the lock on its way out. If
            // the scripts' thread still held it, try_lock would fail here.
            EXPECT_TRUE(ModelLock::mutex().try_lock()) << name << odd;
            ModelLock::mutex().unlock();
        }
    }
    // After all those calls, an ordinary scene still loads, runs and gives its result.
    EXPECT_EQ(call("result = 'fine'"), "fine");
}
