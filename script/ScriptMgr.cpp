/*
 * Plays the game's Lua scripts on a thread of their own, one moment after another. The game puts
 * moments and the server's texts into two queues; the thread takes one, asks the scripts for it in
 * order of priority, plays those whose condition holds and posts a message if something was
 * changed. A script that asks a question sleeps until the answer comes. Queues and flags lie under
 * guard, with changed to wake the sleepers; where the model lock is needed as well, it is taken
 * first. Each game has a number, by which old moments and running scripts notice that theirs is
 * over.
 */
#include "script/ScriptMgr.h"

#include <algorithm>
#include <filesystem>
#include <lua.hpp>
#include <stdexcept>

#include "controller/ChallengeCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Encode.h"
#include "foundation/EngineExtension.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "foundation/ModelLock.h"
#include "model/GameModel.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/Value.h"
#include "script/ScriptCall.h"
#include "script/ScriptLibrary.h"
#include "script/ScriptMoments.h"
#include "script/ServerText.h"
#include "script/TasklogMgr.h"
#include "ui/frame/GameView.h"
#include "ui/frame/ScriptRequests.h"

using engine::Value;

// One for each thread: takesOver looks at conditions on its caller's thread, and must not disturb
// the run of the script that is playing.
thread_local ScriptMgr::Run ScriptMgr::run;

ScriptMgr* ScriptMgr::singleton() {
    static ScriptMgr manager;
    return &manager;
}

// --- Start and end ---

bool ScriptMgr::initialize() {
    release();
    if (!readScripts()) {
        release();
        return false;
    }
    EngineExtension::singleton()->registerConsumerForMsg(
        this,
        [this](int32_t, const engine::Object* change) {
            onScriptDone(engine::ValueObject::of(change).toInt());
            return true;
        },
        messageScriptDone);
    // Set before the thread starts, which would otherwise find it false in nextMoment and end at
    // once. The scripts have been read by then, too.
    runs = true;
    worker = std::thread(&ScriptMgr::work, this);
    return true;
}

void ScriptMgr::release() {
    {
        const std::lock_guard hold(guard);
        // A script asleep in ask wakes up because waits is false, and ends because runs is.
        runs = waits = false;
        queue.clear();
        serverTexts.clear();
    }
    changed.notify_all();
    // Lua may be closed only after this, as a script could still be running in it.
    if (worker.joinable()) worker.join();
    BWRemoveConsumer(this);
    LSCloseLua(lua);
    scripts.clear();
    scriptRunning = false;
}

bool ScriptMgr::readScripts() {
    // Without the app's Java part they lie where everything else does.
    std::string data = getPathFromDatadata();
    if (data.empty()) data = engine::Files::writablePath();
    const std::string folder = data + "scripts/";
    std::error_code error;
    if (!std::filesystem::is_directory(folder, error)) {
        engine::log("There are no scripts");
        return false;
    }
    if (LSInitLua(lua) != 0) return false;
    LSAddSearchPath(lua, folder);
    registerGameLibs(lua.state);
    LSLoadFile(lua,
               Encode::singleton()->checkedPath("scripts/string-" + BWLocalizedString("STRING_0000") + ".lang"));
    LSLoadDirectory(lua, folder);
    if (LSRunLoadedFiles(lua) != 0) return false;

    lua_getglobal(lua.state, "reg_script");
    if (lua_istable(lua.state, -1)) {
        for (lua_pushnil(lua.state); lua_next(lua.state, -2); lua_pop(lua.state, 1)) {
            // lua_next needs its key left on top once the value is popped, so
            // addScriptFromTableName must leave the stack as it found it. Values that aren't
            // strings are passed over.
            if (lua_type(lua.state, -1) == LUA_TSTRING) addScriptFromTableName(lua_tostring(lua.state, -1));
        }
    }
    lua_settop(lua.state, 0);
    TasklogMgr::singleton()->table.read(lua.state);
    return true;
}

void ScriptMgr::addScriptFromTableName(const std::string& name) {
    lua_State* state = lua.state;
    const int top = lua_gettop(state);
    lua_getglobal(state, name.c_str());
    if (lua_istable(state, -1)) {
        // The four fields land in the places top + 2 to top + 5. A missing one is nil and reads as
        // an empty moment, priority 0 or false.
        for (const char* field : {"moment", "priority", "loop", "exclusive"}) lua_getfield(state, top + 1, field);
        const char* moment = lua_type(state, top + 2) == LUA_TSTRING ? lua_tostring(state, top + 2) : "";
        Script script{.name = name,
                      .moment = momentNamed(moment),
                      .priority = int32_t(lua_tointeger(state, top + 3)),
                      .loop = lua_toboolean(state, top + 4) != 0,
                      .exclusive = lua_toboolean(state, top + 5) != 0};
        if (script.moment == unknownMoment) {
            complain("脚本'" + name + "': 无效的触发契机'" + moment + "'");
        } else {
            // A name registered twice keeps only the later entry.
            std::erase_if(scripts, [&](const Script& old) { return old.name == name; });
            // Highest priority first, and equal ones in the order they came: into 5, 3, 3 a 4 goes
            // behind the 5, and another 3 goes to the end.
            const auto place =
                std::ranges::upper_bound(scripts, script.priority, std::greater{}, &Script::priority);
            scripts.insert(place, std::move(script));
        }
    }
    lua_settop(state, top);
}

// --- Moments ---

void ScriptMgr::addMoment(_ScriptMoment moment, int64_t value, const std::string& text) {
    if (challengeDesk().isInChallenge()) return;
    {
        const std::lock_guard hold(guard);
        if (!runs) return;
        // Marked with the current game, so that the thread can tell if that has been left before
        // its turn comes.
        queue.push_back({moment, value, text, game});
    }
    changed.notify_all();
}

void ScriptMgr::doScriptString(const std::string& script) {
    constexpr size_t mostWaiting = 10;
    if (challengeDesk().isInChallenge() || !isServerText(script)) return;
    {
        const std::lock_guard hold(guard);
        if (!runs) return;
        // Ten may wait; the eleventh is logged and dropped.
        if (serverTexts.size() >= mostWaiting) return engine::log("The server sends too many scripts");
        serverTexts.push_back({_ScriptMoment::ServerText, 0, script, game});
    }
    changed.notify_all();
}

bool ScriptMgr::takesOver(_ScriptMoment moment, int64_t value) {
    if (challengeDesk().isInChallenge()) return false;
    // Held until the moment is in the queue, too. The thread needs this lock to begin a script, so
    // none can begin between the look and the queueing.
    const ModelLock model;
    bool isTaken = false;
    const bool isFree = readLua([&](lua_State*) {
        const Moment asked{moment, value, "", game};
        isTaken = std::ranges::any_of(scripts, [&](const Script& script) {
            return script.moment == moment && !script.ended && isHeldTrue(script, asked);
        });
    });
    // He hears out whoever speaks.
    if (!isFree) isTaken = isPlaying && waitsForBusyScript(moment);
    addMoment(moment, value);
    return isTaken;
}

// --- The scripts' thread ---

void ScriptMgr::work() {
    while (const auto moment = nextMoment()) callScriptList(*moment);
}

std::optional<ScriptMgr::Moment> ScriptMgr::nextMoment() {
    std::unique_lock hold(guard);
    // The last moment is done only now, and waitForScripts may be waiting for that.
    isBusy = false;
    changed.notify_all();
    changed.wait(hold, [this] { return !runs || !queue.empty() || !serverTexts.empty(); });
    if (!runs) return {};
    isBusy = true;
    // The game's own moments go first; a text from the server has its turn when none are left.
    auto& first = queue.empty() ? serverTexts : queue;
    Moment next = std::move(first.front());
    first.pop_front();
    return next;
}

void ScriptMgr::callScriptList(const Moment& moment) {
    if (moment.moment == _ScriptMoment::ServerText) {
        // A server's text has no condition to pass, so it may act from the start. In return it
        // gets a limited number of calls, which scripts of the game don't have.
        run = {.game = moment.game, .mayAct = true, .rest = Run::Rest{}};
        runServerText(moment.text);
        const ModelLock model;
        // A text that ended, even by an error, without letting the ship go again must not leave
        // her held.
        if (run.holdsShip) holdShip(false);
        return finish(nullptr);
    }
    for (Script& script : scripts) {
        // Asked only when its turn comes, so an earlier script can still end or enable a later one
        // for the same moment.
        if (script.moment != moment.moment || !begins(script, moment)) continue;
        const bool hasRun = play(script, moment);
        // A script whose body failed is not marked as ended and can play again at the next such
        // moment. Nor does it keep the others away, even if it is exclusive.
        finish(hasRun ? &script : nullptr);
        if (hasRun && script.exclusive) return;
    }
}

std::optional<bool> ScriptMgr::excuteScript(const Script& script, const Piece& piece, const Moment& moment) {
    lua_State* state = lua.state;
    const int top = lua_gettop(state);
    std::optional<bool> result;
    lua_getglobal(state, script.name.c_str());
    lua_getfield(state, -1, piece.field);
    if (lua_isnil(state, -1) && piece.mayBeMissing) {
        result = true;
    } else if (!lua_isfunction(state, -1)) {
        complain(StringWithFormat(piece.noFunction, script.name));
    } else {
        if (!moment.text.empty()) lua_pushlstring(state, moment.text.data(), moment.text.size());
        // The function gets the value alone, or the text and then the value.
        lua_pushnumber(state, double(moment.value));
        // Two places above top belong to the script's table and the function, the rest are
        // arguments: with a text, four less two gives 2. An error after the game is over is not
        // logged, since leaving causes it.
        if (lua_pcall(state, lua_gettop(state) - top - 2, 1, 0) == 0) result = lua_toboolean(state, -1);
        else if (!isGameOver()) complain(StringWithFormat(piece.error, script.name, luaError(state)));
    }
    lua_settop(state, top);
    return result;
}

bool ScriptMgr::isHeldTrue(const Script& script, const Moment& moment) {
    constexpr Piece condition{"condition", true, "脚本'%s'的条件不是有效的函数", "脚本'%s'条件错误: %s"};
    // A missing condition counts as true, one that fails or isn't a function as false.
    return excuteScript(script, condition, moment).value_or(false);
}

// The game stands still while it looks who is due. So a hook, which looks there, too, finds Lua busy only while one plays.
bool ScriptMgr::begins(const Script& script, const Moment& moment) {
    const ModelLock model;
    run = {.game = moment.game};
    if (isGameOver() || script.ended || !isHeldTrue(script, moment)) return false;
    // Only after the condition, which until here is refused every change by admit.
    run.mayAct = isPlaying = true;
    return true;
}

bool ScriptMgr::play(const Script& script, const Moment& moment) {
    constexpr Piece body{"script", false, "脚本'%s'无有效的执行函数", "脚本'%s'执行错误: %s"};
    // What the body returns doesn't matter, even false; only a failure counts as not played.
    return excuteScript(script, body, moment).has_value();
}

// What it has changed may be saved when the main thread has also done what it has posted: that comes before this message.
void ScriptMgr::finish(Script* hasRun) {
    const ModelLock model;
    isPlaying = false;
    // By then the next game may have cleared the marks, and this script must not set one in it.
    if (isGameOver()) return;
    if (hasRun && !hasRun->loop) hasRun->ended = true;
    if (run.change != 0) BWPostMessage(messageScriptDone, StringObjectWithFormat("%d", run.change));
}

void ScriptMgr::onScriptDone(int32_t change) {
    // Another script has changed something since, or the game was left. If script 4 is done but 5
    // has begun to change things, the message of 4 is passed over and that of 5 does the saving.
    if (change != changes) return;
    scriptRunning = false;
    if (GameModel::singleton()->getGold() != goldBefore) recordDesk().saveAndUploadRecord();
}

// --- What the library asks ---

bool ScriptMgr::isGameOver() const {
    const std::lock_guard hold(guard);
    return !runs || run.game != game;
}

void ScriptMgr::admit(bool wantsToChange) {
    if (isGameOver()) throw std::runtime_error("the game is over");
    if (!wantsToChange) return;
    if (!run.mayAct) throw std::runtime_error("a condition changes nothing");
    // The first change of a run takes a number for the whole run. The gold is noted only if no
    // earlier change is still waiting for its message, so a chain of scripts is compared with the
    // sum before the first.
    if (run.change != 0) return;
    run.change = ++changes;
    if (!scriptRunning) goldBefore = GameModel::singleton()->getGold();
    scriptRunning = true;
}

void ScriptMgr::countCall(const ScriptCall& call, bool isCostly) {
    constexpr size_t longestText = 1000;
    if (!run.rest) return;
    if (call.longestText() > longestText) throw std::runtime_error("the text is too long");
    // An allowance of 3 lets three calls through, at 2, 1 and 0; the fourth makes it -1 and
    // throws.
    if (--run.rest->calls < 0 || (isCostly && --run.rest->costly < 0))
        throw std::runtime_error("that was too often");
}

void ScriptMgr::holdShip(bool on) {
    run.holdsShip = on;
    GameView::singleton()->setSailingActive(!on, run.rest ? holds::serversScript : holds::shared);
}

ScriptAnswer ScriptMgr::ask(GameMessage question, const engine::Ref<engine::Object>& content) {
    if (!run.mayAct) throw std::runtime_error("a condition waits for nobody");
    {
        const ModelLock model;
        admit(false);
        const std::lock_guard hold(guard);
        // Set before the question goes out, as answer drops whatever comes while nobody waits.
        waits = true;
        lastAnswer = {};
        BWPostMessage(question, content);
    }
    changed.notify_all();
    std::unique_lock hold(guard);
    changed.wait(hold, [this] { return !waits; });
    // Written out because guard is already held here, and isGameOver would lock it a second time.
    if (!runs || run.game != game) throw std::runtime_error("the game is over");
    return lastAnswer;
}

void ScriptMgr::answer(const ScriptAnswer& given) {
    {
        const std::lock_guard hold(guard);
        // Nobody has asked, or the question has been answered already: the first answer stands.
        if (!waits) return;
        lastAnswer = given;
        waits = false;
    }
    changed.notify_all();
}

bool ScriptMgr::isWaiting() const {
    const std::lock_guard hold(guard);
    return waits;
}

void ScriptMgr::complain(const std::string& problem) {
    ++complaints;
    engine::log("%s", problem.c_str());
}

bool ScriptMgr::waitForScripts() {
    std::unique_lock hold(guard);
    // Empty queues aren't enough, since the moment being played has already left its queue. True
    // means that a script waits for an answer, false that all is done or shut down.
    changed.wait(hold, [this] { return waits || !runs || (!isBusy && queue.empty() && serverTexts.empty()); });
    return waits;
}

// --- The scripts ---

ScriptMgr::Script* ScriptMgr::getScriptWithName(std::string_view name) {
    const auto script = std::ranges::find(scripts, name, &Script::name);
    return script == scripts.end() ? nullptr : &*script;
}

bool ScriptMgr::hasEnded(std::string_view name) {
    const Script* script = getScriptWithName(name);
    return script && script->ended;
}

void ScriptMgr::enable(std::string_view name, bool on) {
    if (Script* script = getScriptWithName(name)) script->ended = !on;
}

bool ScriptMgr::GetFinishNewTask() {
    const Script* last = getScriptWithName("s2400");
    // Also true when no such script is registered.
    return !last || last->ended;
}

// Without any scripts none_of would be true, hence the first test.
bool ScriptMgr::isStoryUntold() const { return !scripts.empty() && std::ranges::none_of(scripts, &Script::ended); }

// --- What quests count ---

void ScriptMgr::addKillCount(uint32_t id) {
    // Only ids that a script has begun to count are in the map; others are passed over.
    if (int32_t* count = lookUp(killCounts, id)) ++*count;
}

int32_t ScriptMgr::getKillCount(uint32_t id) const {
    const int32_t* count = lookUp(killCounts, id);
    return count ? *count : notCounting;
}

void ScriptMgr::addRescueTally() {
    if (rescueTally != notCounting) ++rescueTally;
}

// --- Games come and go ---

void ScriptMgr::leaveGame() {
    const ModelLock model;
    {
        const std::lock_guard hold(guard);
        // From here on the moment being played is out of date: its script is refused at its next
        // call, or wakes up in ask and ends there.
        ++game;
        queue.clear();
        serverTexts.clear();
        waits = false;
    }
    changed.notify_all();
    scriptRunning = false;
    // A message still on its way from the old game no longer matches, so onScriptDone doesn't save
    // because of it.
    ++changes;
    closeScriptQuestion();
}

void ScriptMgr::reset() {
    resetScriptOnly();
    killCounts.clear();
    clearRescueTally();
}

void ScriptMgr::resetScriptOnly() {
    // First, so that a script still running can't mark itself as ended after the marks are
    // cleared.
    leaveGame();
    for (Script& script : scripts) script.ended = false;
}

JsonText ScriptMgr::saveScriptDataToObject() const {
    JsonText kills = JsonText::written("{}");
    for (const auto& [id, count] : killCounts) kills.add(std::to_string(id), count);
    return {{"RescueTally", rescueTally == notCounting ? JsonText() : rescueTally}, {"KillCount", kills}};
}

void ScriptMgr::loadScriptDataFromObject(const Value& saved) {
    if (!saved.isDict()) return;
    // A missing tally means that nobody counts, and anything lower than notCounting is raised to
    // it.
    rescueTally = saved.has("RescueTally") ? std::max(notCounting, saved["RescueTally"].toInt()) : notCounting;
    killCounts.clear();
    for (const auto& [id, count] : saved["KillCount"].dict()) killCounts[Value(id).toUnsigned()] = count.toInt();
}
