/*
 * Hands Lua texts to doScriptString(), as they come from a server, and checks what they can reach
 * and how much they may use. Such a text runs in a Lua apart from that of the game's scripts, with
 * `bw` and a small part of the standard library, and waits until the player's own moments are
 * done. Most checks count coins: the text tries to add some, and the sum tells how far it got.
 * Others count messages and complaints, or measure the time until a text is stopped.
 */
#include "script/ServerText.h"

#include <ctime>

#include "foundation/GameMessages.h"
#include "tests/controller/Arrive.h"
#include "tests/script/ScriptTest.h"

namespace {

struct ServerTextTest : ScriptTest {
    ServerTextTest() { player()->setMoney(1000); }

    // Comes back when the text has ended, with each question answered by the first button. A text
    // that asks for ever would keep this loop going, so it depends on ScriptMgr to stop one.
    void receive(const std::string& text) {
        scripts->doScriptString(text);
        while (scripts->waitForScripts()) scripts->onDialogEnd1();
    }
    int64_t coins() const { return player()->getMoney(); }
};

} // namespace

TEST_F(ServerTextTest, ChangesTheGameThroughItsFunctions) {
    beginScene("local own = scene result = own == scene and string.rep('ok', 2)");
    // MsgBox answers 1 each time, so 1, 2 and 3 coins are added to the 1000.
    receive("for i = 1, 3 do if bw.MsgBox('A gift') == 1 then bw.AddCoin(i) end end print('given', true, nil)");
    EXPECT_EQ(coins(), 1006);
    // The text wrecks all it can reach: globals, the methods of strings, and `bw`. The scene then
    // needs its own table and string.rep, and finds both untouched.
    receive(
        "scene = nil reg_script = nil getmetatable('').__index.rep = nil setmetatable(bw, nil) bw.AddCoin = nil");
    enterGame();
    EXPECT_EQ(result(), "okok") << "the game's own scripts know nothing of it";
}

TEST_F(ServerTextTest, ReachesNothingElse) {
    beginScene("");
    // Whether a name is nil or reading it raises an error, no coin is added; only something that
    // exists brings one. Strings are tried through `string` and through their methods, since the
    // metatable is a second way to the same functions.
    for (const std::string name :
         {"io",         "os",          "package",        "debug",       "require",  "dofile",     "loadfile",
          "load",       "loadstring",  "getfenv",        "setfenv",     "_G",       "table",      "xpcall",
          "unpack",     "newproxy",    "collectgarbage", "module",      "gcinfo",   "rawlen",     "scene",
          "string.rep", "string.find", "string.gsub",    "string.dump", "('').rep", "('').match", "math.none"}) {
        receive("if " + name + " ~= nil then bw.AddCoin(1) end");
        EXPECT_EQ(coins(), 1000) << name;
        // Set back, so that one name that is found doesn't make all names after it fail too.
        player()->setMoney(1000);
    }
    // These are the first bytes of a precompiled Lua chunk, which has to be refused like any text
    // that can't run.
    receive("\x1bLua");
    // At 16 + 65536 bytes it is too long, and the coin at its very start shows that none of it
    // ran.
    receive("bw.AddCoin(1) --" + std::string(64 * 1024, '-'));
    // Here the text does start, but a string of 1001 characters ends it at FloatMsg, before the
    // coin.
    receive("bw.FloatMsg(('" + std::string(1001, 'x') + "')) bw.AddCoin(1)");
    EXPECT_EQ(coins(), 1000);
}

// He never waits for the server: his own moments come first, and few texts wait.
TEST_F(ServerTextTest, HisOwnStoryGoesFirst) {
    begin(R"(
        reg_script = {"greet", "count"}
        greet = {moment = "enter game", script = function() bw.MsgBox("Hello!") end}
        count = {moment = "enter city", script = function() result = bw.GetMyPlayer().coin end}
    )");
    ASSERT_TRUE(enterGame());
    // They come while "greet" waits for its answer, so none can run yet. Of the 30 only 10 are
    // kept, which makes 1010 coins in the end.
    for (int i = 0; i < 30; ++i) scripts->doScriptString("bw.AddCoin(1)");
    // Announced after the texts, yet it runs before them: "count" still sees 1000 coins.
    scripts->onEnterCity(2014);
    scripts->onDialogEnd1();
    EXPECT_FALSE(scripts->waitForScripts());
    EXPECT_EQ(result(), "1000");
    EXPECT_EQ(coins(), 1010);
}

TEST_F(ServerTextTest, SavesAndWritesNotWithoutEnd) {
    beginScene("");
    int voyages = 0;
    for (const GameMessage message : {messageSetSailFromCity, messageBackToCity}) {
        EngineExtension::singleton()->registerConsumerForMsg(
            this, [&](int32_t, const engine::Object*) { return ++voyages > 0; }, message);
    }
    // That asks for 1980 messages, of which 10 arrive. The frame below delivers them, so the count
    // is only right after it.
    receive("for i = 1, 990 do bw.LeaveCity() bw.ReturnCity() end");
    frame();
    EXPECT_EQ(voyages, 10);
    const int32_t complaints = scripts->getComplaints();
    // Each read of an unknown name in `bw` is a complaint, and pcall lets the text go on to the
    // next. Of 2000 only 1000 are counted; the difference is taken because earlier ones may be in
    // the count already.
    receive("for i = 1, 2000 do pcall(function() return bw['x' .. i] end) end");
    EXPECT_EQ(scripts->getComplaints() - complaints, 1000);
    // The listener refers to `voyages`, a local of this test, so it must not outlive it.
    BWRemoveConsumer(this);
}

// What else holds the ship, like an open window, goes on holding her.
TEST_F(ServerTextTest, LetsTheShipGoAtItsEnd) {
    beginScene("");
    BWPostMessage(messageEnterGame);
    // BWPostMessage() only queues. The frame makes sure that the game is entered before the ship
    // sets sail.
    frame();
    BWPostMessage(messageSetSailFromCity);
    frame();
    const auto view = GameView::singleton();
    ASSERT_EQ(arrive(), GameView::Screen::World);
    // Names who holds the ship. Holders are kept apart, so the window's hold is let go only in the
    // window's own name.
    constexpr uint64_t window = 1;
    view->setSailingActive(false, window);
    // The text may let go of its own hold, not of the window's, so she still lies still.
    receive("bw.SetWorldActive(true)");
    EXPECT_FALSE(view->isSailingActive());
    view->setSailingActive(true, window);
    EXPECT_TRUE(view->isSailingActive());
    // The text stops the ship and ends without letting her go; its end has to do that, or she
    // would never sail again.
    receive("bw.SetWorldActive(false)");
    EXPECT_TRUE(view->isSailingActive());
    playerDesk().setGameState(0);
    // The view is a singleton and stands at sea now; the next test shall not find it there.
    GameView::cleanupSingleton();
}

// Each of them would stop the game, or crash it.
TEST_F(ServerTextTest, EndsInTime) {
    beginScene("result = 'fine'");
    // They try what could hang or break a Lua: loops whose pcall catches the very error meant to
    // stop them, recursion through functions, coroutines and metamethods, tables and strings that
    // eat memory, errors that aren't strings, arguments at the edge of their range, and questions
    // without end. Many are plainly wrong and fail at once; it only matters that receive()
    // returns.
    const char* texts[] = {
        "while true do pcall(function() while true do end end) end",
        "local function f() return 1 + f() end f()",
        "local function f() coroutine.wrap(f)() end f()",
        "local w = coroutine.wrap(function() while true do pcall(coroutine.yield) end end) while true do w() end",
        "coroutine.yield()",
        "coroutine.wrap(coroutine.wrap)(coroutine.wrap)",
        "local c c = coroutine.create(function() coroutine.resume(c) end) coroutine.resume(c)",
        "local t = {} for i = 1, 1e9 do t[i] = i end",
        "local s = 'x' while true do s = s .. s end",
        "local s = 'x' while pcall(function() s = s .. s end) do end while true do s:lower() s:reverse():upper() "
        "end",
        "local s = 'x' while pcall(function() s = s .. s end) do end error(42)",
        "local t, s = {}, 'x' pcall(function() while true do s = s .. 'x' t[s] = s end end) error(42.5)",
        "local s = 'x' for i = 1, 20 do s = s .. s end s:byte(1, -1)",
        "local s = 'x' for i = 1, 20 do s = s .. s end error(s)",
        "error(setmetatable({}, {__tostring = error}))",
        "error()",
        "error({})",
        "error(nil, 1e300)",
        "print(setmetatable({}, {__tostring = function() while true do end end}))",
        "tostring(setmetatable({}, {__tostring = function() return {} end}))",
        "local t = setmetatable({}, {}) getmetatable(t).__index = t return t.x",
        "local t = setmetatable({}, {__index = function(t, k) return t[k] end}) return t.x",
        "local t = setmetatable({}, {__newindex = function(t, k, v) t[k] = v end}) t.x = 1",
        "local t = setmetatable({}, {__concat = function(a, b) return a .. b end}) return t .. t",
        "local t = setmetatable({}, {__lt = function(a, b) return a < b end}) return t < setmetatable({}, "
        "getmetatable(t))",
        "setmetatable({}, {__gc = error, __mode = 'kv'})",
        "getmetatable('').__index = function(s, k) return s[k] end return ('').x",
        "getmetatable('').__metatable = 1 setmetatable(string, getmetatable(''))",
        "for k in next, {}, 1 do end",
        "local t = {1, 2, 3} for k in pairs(t) do t[k] = nil t[k + 1000] = 1 end",
        "for i, v in ipairs(setmetatable({}, {__index = function() return 1 end})) do end",
        "select(-1e300, 1) select('#')",
        "select(0)",
        "string.format('%99.99f%s%q%d', 1e300, {}, 1)",
        "return string.format('%99.99f', -1e308), string.format('%i%c%x%e', -1e300, 0, -1, 0/0)",
        "string.format('%1$s%n%*d', 1, 2, 3)",
        "string.char(-1)",
        "return string.char(0, 255), ('x'):sub(-1e300, 1e300), ('x'):byte(1e300), ('x'):sub(0/0, 0/0)",
        "math.random(0) math.random(-1, -2)",
        "return math.random(-2^31, 2^31 - 1), math.fmod(1, 0), math.ldexp(1, 1e9), math.frexp(0/0), math.max()",
        "tonumber('z', 37)",
        "return tonumber('1e1000'), tonumber(('9'):rep(9))",
        "for i = 1, 1e300, 0 do end",
        "rawset({}, nil, 1)",
        "rawset({}, 0/0, 1)",
        "return rawget(bw, 0), rawequal(bw)",
        "while true do bw.FloatMsg('x') end",
        "while true do pcall(bw.MsgBox, 'x') end",
        "bw.MsgBox(coroutine.wrap(function() return bw.MsgBox('x') end)())",
        "coroutine.wrap(function() bw.MsgBox('x') coroutine.yield() end)()",
        "return ((((((((((",
    };
    // Nests 9000 deep to try the parser rather than the running code. Even the longest, with "not
    // ", has 7 + 36000 + 1 characters, well below the length that is refused unread, so the depth
    // is really met.
    const auto deepest = [](const std::string& open, const std::string& close) {
        std::string text = "return ";
        for (int i = 0; i < 9000; ++i) text += open;
        text += "1";
        for (int i = 0; i < 9000; ++i) text += close;
        return text;
    };
    std::vector<std::string> all(std::begin(texts), std::end(texts));
    all.insert(all.end(), {deepest("(", ")"), deepest("{", "}"), deepest("-", ""), deepest("1 ..", ""),
                           deepest("2^", ""), deepest("not ", "")});
    for (const std::string& text : all) {
        // A busy machine takes longer, but works no more.
        const std::clock_t begin = std::clock();
        receive(text);
        // clock() counts the processor time of the whole process, the scripts' thread included.
        // The division drops fractions: 9.9 seconds pass, 10 fail. Only the start of the text is
        // shown, as the nested ones are very long.
        EXPECT_LT((std::clock() - begin) / CLOCKS_PER_SEC, 10) << text.substr(0, 100);
    }
    // The scene was loaded before all of them, in the game's own Lua, and has to run as if nothing
    // had happened.
    enterGame();
    EXPECT_EQ(result(), "fine");
}
