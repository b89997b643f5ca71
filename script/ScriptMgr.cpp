#include "script/ScriptMgr.h"

#include <algorithm>

#include "foundation/Lookup.h"

using engine::Value;

ScriptMgr* ScriptMgr::singleton() {
    static ScriptMgr manager;
    return &manager;
}

bool ScriptMgr::hasEnded(std::string_view name) const {
    const auto script = std::ranges::find(scripts, name, &Script::name);
    return script != scripts.end() && script->ended;
}

void ScriptMgr::setEnded(std::string_view name) {
    const auto script = std::ranges::find(scripts, name, &Script::name);
    if (script != scripts.end()) script->ended = true;
}

void ScriptMgr::addKillCount(uint32_t id) {
    if (int32_t* count = lookUp(killCounts, id)) ++*count;
}

int32_t ScriptMgr::getKillCount(uint32_t id) const {
    const int32_t* count = lookUp(killCounts, id);
    return count ? *count : notCounting;
}

void ScriptMgr::addRescueTally() {
    if (rescueTally != notCounting) ++rescueTally;
}

void ScriptMgr::reset() {
    resetScriptOnly();
    killCounts.clear();
    clearRescueTally();
}

void ScriptMgr::resetScriptOnly() {
    for (Script& script : scripts) script.ended = false;
}

JsonText ScriptMgr::saveScriptDataToObject() const {
    JsonText kills = JsonText::written("{}");
    for (const auto& [id, count] : killCounts) kills.add(std::to_string(id), count);
    return {{"RescueTally", rescueTally == notCounting ? JsonText() : rescueTally}, {"KillCount", kills}};
}

void ScriptMgr::loadScriptDataFromObject(const Value& saved) {
    if (!saved.isDict()) return;
    rescueTally = saved.has("RescueTally") ? std::max(notCounting, saved["RescueTally"].toInt()) : notCounting;
    killCounts.clear();
    for (const auto& [id, count] : saved["KillCount"].dict()) killCounts[Value(id).toUnsigned()] = count.toInt();
}
