#include "controller/RecordCommands.h"
#include "fuzz/game/PlayedGame.h"
#include "script/ScriptLibrary.h"
#include "script/ScriptMgr.h"

namespace {

constexpr const char* arguments[] = {
    "0",       "1",      "2",       "-1",         "0/0",     "1e300",      "-1e300",
    "0.5",     "nil",    "true",    "{}",         "''",      "'1'",        "'coin'",
    "'goods'", "'gold'", "'part'",  "'food'",     "'box'",   "'treasure'", "'property'",
    "2001",    "2014",   "2045",    "1001",       "111001",  "433031",     "434094",
    "4001",    "3003",   "'storm'", "'castaway'", "'scene'", "'buff-all'", "('x'):upper()",
    "print",   "bw",     "100",     "4160",       "'%s%n'",  "2^31",       "2^32",
    "2^53"};

// Each two bytes are a call: the function, and a seed for what it is given. What it answers is given to the next.
std::string scriptOf(std::string_view bytes) {
    const auto functions = scriptFunctions();
    std::string text = "local last\n";
    for (size_t i = 0; i + 1 < bytes.size() && text.size() < 60'000; i += 2) {
        const ScriptFunction& function = functions[uint8_t(bytes[i]) % functions.size()];
        uint32_t seed = uint8_t(bytes[i + 1]) * 2654435761u + uint32_t(i);
        text += std::string("pcall(function() last = bw.") + function.name + "(";
        const uint32_t number = function.leastArguments + (seed >> 8) % 3;
        for (uint32_t at = 0; at < number; ++at) {
            seed = seed * 1664525 + 1013904223;
            const uint32_t choice = (seed >> 16) % (std::size(arguments) + 1);
            text += std::string(at ? "," : "") + (choice == std::size(arguments) ? "last" : arguments[choice]);
        }
        text += ") end)\n";
    }
    return text;
}

} // namespace

// Scripts as somebody on the wire would send them. Whatever they call, the game goes on, and so does its story.
void feed(std::string_view bytes) {
    static PlayedGame game;
    static ScriptMgr* const scripts = [] {
        game.folder.write(
            "scripts/test.lua",
            "reg_script = {'scene'} scene = {moment = 'enter game', script = function() scene.done = true end}");
        expect(ScriptMgr::singleton()->initialize());
        // The thread ends before the game that it plays with.
        std::atexit([] { ScriptMgr::singleton()->release(); });
        return ScriptMgr::singleton();
    }();
    game.beginAnew();
    // Some are texts as they come.
    const bool isText = !bytes.empty() && bytes[0] % 8 == 1;
    scripts->doScriptString(isText ? std::string(bytes.substr(1)) : scriptOf(bytes));
    for (bool waits = scripts->waitForScripts(); waits; waits = scripts->waitForScripts()) {
        PlayedGame::frame();
        scripts->onDialogEnd1();
    }
    PlayedGame::frame();

    expect(ModelLock::mutex().try_lock());
    ModelLock::mutex().unlock();
    expect(!scripts->scriptRunning);
    if (recordDesk().canSaveRecord()) expect(recordDesk().saveRecord());
    scripts->enable("scene", true);
    scripts->onEnterGame();
    expect(!scripts->waitForScripts() && scripts->hasEnded("scene"));
}
