/*
 * Plays the game's part towards ScriptMgr: it announces moments through the hooks and checks which
 * Lua scripts run, in what order, and what the hooks answer. begin() loads a text whose
 * `reg_script` names tables with a moment, a script and, if need be, a condition, priority, loop
 * or exclusive. The scripts run on a thread of their own, so a test calls waitForScripts() before
 * it looks at results; true means that a script waits for an answer. What scripts change is shared
 * with the frames under ModelLock, and what they post arrives with frame().
 */
#include <chrono>
#include <thread>

#include "controller/RecordCommands.h"
#include "tests/script/ScriptTest.h"

namespace {

struct ScriptMgrTest : ScriptTest {};

} // namespace

// In the first moment "refused" says no and so shuts nobody out, "sooner" runs at 7, "broken"
// fails at 6, "first" and "second" share 5 and keep their order in `reg_script`, and "last" is
// exclusive, so "silent", without a priority, gets no turn. In the second moment "first" and
// "last" have ended and "sooner" wants goods 2001, which leaves "second", a loop, and now
// "silent".
TEST_F(ScriptMgrTest, PlaysTheScriptsOfAMomentInTheirOrder) {
    begin(R"(
        said = ""
        local function says(name, rest)
            rest.moment = rest.moment or "sell goods"
            rest.script = function(goods, number) said = said .. name .. goods .. "x" .. number .. " " end
            _G[name] = rest
        end
        says("first", {priority = 5})
        says("second", {priority = 5, loop = true})
        says("sooner", {priority = 7, condition = function(goods) return goods == "2001" end})
        says("refused", {priority = 9, exclusive = true, condition = function() return false end})
        says("last", {priority = 1, exclusive = true})
        says("silent", {})
        says("elsewhere", {moment = "buy goods"})
        broken = {moment = "sell goods", priority = 6, script = function() error({}) end}
        lost = {moment = "no such moment", script = print}
        reg_script = {"first", "second", "sooner", "refused", "last", "silent", "elsewhere", "broken", "lost", "nobody"}
    )");
    // Both moments are announced before anyone waits, so the second has to queue behind the first
    // with its own arguments.
    scripts->onSellGoods(2001, 3);
    scripts->onSellGoods(2002, 1);
    scripts->waitForScripts();
    scripts->readLua([](lua_State* lua) {
        lua_getglobal(lua, "said");
        EXPECT_STREQ(lua_tostring(lua, -1),
                     "sooner2001x3 first2001x3 second2001x3 last2001x3 second2002x1 silent2002x1 ");
        lua_pop(lua, 1);
    });
    EXPECT_TRUE(scripts->hasEnded("first") && scripts->hasEnded("sooner"));
    // A loop doesn't end for good, a refused script hasn't run, and one that failed doesn't count
    // as ended.
    EXPECT_FALSE(scripts->hasEnded("second") || scripts->hasEnded("refused") || scripts->hasEnded("broken"));
    // Its moment is unknown, so it isn't taken in at all; neither it nor "nobody", which has no
    // table, keeps the others from loading.
    EXPECT_EQ(scripts->getScriptWithName("lost"), nullptr);
}

TEST_F(ScriptMgrTest, HooksThatAskHearWhoTakesOver) {
    begin(R"(
        reg_script = {"docks", "talks"}
        docks = {moment = "go dock", condition = function(city) return city == 2014 end, script = function() end}
        talks = {moment = "enter pub", loop = true, script = function() bw.MsgBox("Sit down!") end}
    )");
    // The condition wants city 2014, so for 2001 no script takes over and the game may go on
    // itself.
    EXPECT_FALSE(scripts->onGoDock(2001));
    scripts->waitForScripts();
    EXPECT_TRUE(scripts->onGoDock(2014));
    scripts->waitForScripts();
    EXPECT_FALSE(scripts->onGoDock(2014)) << "it has ended";

    scripts->onEnterPub(2014);
    // "talks" now stands in its MsgBox. While it does, onGoDock() says true even for 2001, which
    // the condition of "docks" refuses.
    ASSERT_TRUE(scripts->waitForScripts());
    EXPECT_TRUE(scripts->onGoDock(2001)) << "he has to hear her out";
    EXPECT_FALSE(scripts->onNoFood()) << "hunger waits for nobody";
    scripts->onDialogEnd1();
    EXPECT_FALSE(scripts->waitForScripts());
}

// The scripts' thread can't have looked at the first moment before the frame is over.
TEST_F(ScriptMgrTest, HooksHearWhoTakesOverRightAfterAnotherMoment) {
    // The condition of "looks" calls bw.GetFleet(), which needs the model, so it can't be decided
    // while the test holds ModelLock. onGoDock() has to answer all the same, without waiting for
    // it.
    begin(R"(
        reg_script = {"looks", "docks"}
        looks = {moment = "open chart", condition = function() return not bw.GetFleet() end, script = function() end}
        docks = {moment = "go dock", script = function() end}
    )");
    {
        const ModelLock frame;
        scripts->onOpenChart();
        // Time for the scripts' thread to take up "open chart" and get stuck at the lock. Without
        // the pause the hook might be asked before that happens.
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        EXPECT_TRUE(scripts->onGoDock(2014));
    }
    // The lock is gone by now; waiting inside the block would hold up the very thread that is
    // waited for.
    EXPECT_FALSE(scripts->waitForScripts());
    EXPECT_TRUE(scripts->hasEnded("docks"));
}

// It has a Lua of its own, and may wait long for its answer.
TEST_F(ScriptMgrTest, HooksHearWhoTakesOverWhileAServersScriptSpeaks) {
    begin("reg_script = {'docks'} docks = {moment = 'go dock', script = function() end}");
    scripts->doScriptString("bw.MsgBox('News!') bw.AddCoin(5)");
    ASSERT_TRUE(scripts->waitForScripts());
    const int64_t coins = player()->getMoney();
    EXPECT_TRUE(scripts->onGoDock(2014));
    scripts->onDialogEnd1();
    EXPECT_FALSE(scripts->waitForScripts());
    EXPECT_TRUE(scripts->hasEnded("docks"));
    EXPECT_EQ(player()->getMoney(), coins + 5);
}

TEST_F(ScriptMgrTest, AsksThePlayerAndTheSea) {
    beginScene(R"(
        result = bw.DialogFree("npc-blott.png", "A stamp?", "Yes", "No")
        result = result .. " " .. bw.AddPirateNPC(433031, 400, 500)
    )");
    ASSERT_TRUE(enterGame());
    // The first wait is a dialog and ends with the second button, the 2 in the result. The second
    // is for the pirate and ends with the frame, which brings the 0.
    scripts->onDialogEnd2();
    ASSERT_TRUE(scripts->waitForScripts());
    frame();
    EXPECT_FALSE(scripts->waitForScripts());
    EXPECT_EQ(result(), "2 0");
}

// What a script has changed is saved with its end, or not at all.
TEST_F(ScriptMgrTest, HalfAScriptIsNeverSaved) {
    beginScene("bw.MsgBox('Do you want it?') bw.ObtainItem('coin', 0, 500) bw.MsgBox('Spend it well!')");
    ASSERT_TRUE(enterGame());
    EXPECT_TRUE(recordDesk().canSaveRecord()) << "so far it can begin anew";
    scripts->onDialogEnd1();
    ASSERT_TRUE(scripts->waitForScripts());
    // The coins are on their way and the script isn't through. A record saved now would hold half
    // of it.
    EXPECT_FALSE(recordDesk().canSaveRecord());
    scripts->onDialogEnd1();
    ASSERT_FALSE(scripts->waitForScripts());
    EXPECT_FALSE(recordDesk().canSaveRecord()) << "he hasn't got it yet";
    // ObtainItem only posts, so even after the script's end the record has to wait until this
    // frame has delivered the message.
    frame();
    EXPECT_TRUE(recordDesk().canSaveRecord());
}

TEST_F(ScriptMgrTest, WhoLeavesTheGameTakesItsScriptsWithHim) {
    // "offer" wraps its question in pcall, so leaving must end the script and not merely make
    // MsgBox fail; otherwise it would go on and take 100 coins. "greet" is still queued when the
    // player leaves and has to be dropped with it.
    begin(R"(
        reg_script = {"offer", "greet"}
        offer = {moment = "enter game", script = function() pcall(bw.MsgBox, "Buy a bucket?") bw.AddCoin(-100) end}
        greet = {moment = "enter city", loop = true, script = function() bw.AddCoin(1) end}
    )");
    const int64_t coins = player()->getMoney();
    ASSERT_TRUE(enterGame());
    scripts->onEnterCity(2014);
    scripts->leaveGame();
    EXPECT_FALSE(scripts->waitForScripts());
    // An answer that comes after the game was left finds no script to wake.
    scripts->onDialogEnd1();
    EXPECT_EQ(player()->getMoney(), coins);
    EXPECT_FALSE(scripts->hasEnded("offer"));

    scripts->onEnterCity(2014);
    EXPECT_FALSE(scripts->waitForScripts());
    // Exactly one coin: had the moment queued before leaving survived, there would be two.
    EXPECT_EQ(player()->getMoney(), coins + 1) << "the next game has its own";
}

// A frame never waits for a script, and sees no half of what a function does.
TEST_F(ScriptMgrTest, FramesGoOnWhileScriptsRun) {
    constexpr int32_t times = 300;
    beginScene(
        "for i = 1, " + std::to_string(times) +
        " do bw.AddCoin(1) bw.AddTask(i) bw.AddProperty(2001) bw.ObtainItem('coin', 0, 1) bw.GetFleet() end");
    const int64_t coins = player()->getMoney();
    scripts->onEnterGame();
    for (int64_t earned = 0, frames = 0; earned < times; ++frames) {
        // Each round sleeps at least a millisecond, so a script that is stuck fails the test after
        // a minute or more instead of hanging it.
        ASSERT_LT(frames, 60'000) << "the script has stopped at " << earned;
        // The picture is drawn.
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        frame();
        // frame() has released its own lock, so this one covers the rest of the round. The hooks
        // and saveRecord() are called while it is held: if one waited for a script that needs the
        // model, neither could go on.
        const ModelLock lock;
        scripts->onGoDock(2014);
        scripts->onSailing();
        recordDesk().saveRecord();
        earned = player()->getMoney() - coins;
    }
    EXPECT_FALSE(scripts->waitForScripts());
}

// Whatever runs, the game can end.
TEST_F(ScriptMgrTest, EndsWhileAScriptWaits) {
    beginScene("bw.MsgBox('Stay!')");
    ASSERT_TRUE(enterGame());
    // release() has to return although nobody answers the dialog. Later hooks then do nothing, and
    // the fixture's destructor calls it once more.
    scripts->release();
    scripts->onEnterGame();
    EXPECT_FALSE(scripts->waitForScripts());
}

TEST_F(ScriptMgrTest, ConditionsOnlyRead) {
    for (const std::string call : {"bw.MsgBox('May I?')", "bw.AddCoin(1)"}) {
        begin("reg_script = {'rich'} rich = {moment = 'go dock', condition = function() " + call +
              " return true end, script = function() end}");
        // The condition would return true, but it first asks or changes something. That counts as
        // a failure, so the script isn't taken and never runs.
        EXPECT_FALSE(scripts->onGoDock(2014)) << call;
        EXPECT_FALSE(scripts->waitForScripts()) << call;
        EXPECT_FALSE(scripts->hasEnded("rich")) << call;
    }
}

TEST_F(ScriptMgrTest, ABadFileStopsOnlyItself) {
    folder.write("scripts/a.lua", "this is no Lua");
    // c.lua comes before more/b.lua. It finds `order` empty and leaves it so, and then b.lua makes
    // it 'b'; the other way round the result would be 'bc'. a.lua doesn't compile, yet
    // initialize() still succeeds.
    folder.write("scripts/more/b.lua", "order = (order or '') .. 'b'");
    folder.write("scripts/c.lua", "order = order and order .. 'c'");
    beginScene("result = order");
    enterGame();
    EXPECT_EQ(result(), "b") << "in the order of their names";
    // One that returns something is called, and can't be.
    folder.write("scripts/d.lua", "return 1");
    EXPECT_FALSE(scripts->initialize());
    // With no scripts loaded a hook still answers, and says that nobody takes over.
    EXPECT_FALSE(scripts->onGoDock(1));
}
