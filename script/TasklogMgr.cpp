/*
 * Keeps the labels of taken tasks in order and the numbers of finished ones, and joins them with
 * the records in the table when somebody asks. A label is the key to its record; turned into an
 * integer, it is looked up among the finished numbers.
 */
#include "script/TasklogMgr.h"

#include <algorithm>

#include "foundation/Lookup.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"

TasklogMgr* TasklogMgr::singleton() {
    static TasklogMgr book;
    return &book;
}

std::string TasklogMgr::getTaskNameByIndex(int32_t index) const {
    const std::string* label = elementAt(labels, index);
    const _GameTask* task = label ? table.find(*label) : nullptr;
    return task ? task->name : "";
}

_GameTask TasklogMgr::getTaskByIndex(int32_t index) {
    const std::string* label = elementAt(labels, index);
    if (!label || !table.find(*label)) return {};
    // Asked before the record is copied, so that the copy holds the new answer.
    ScriptMgr::singleton()->readLua([&](lua_State* lua) { table.askProgress(lua, *label); });
    _GameTask task = *table.find(*label);
    task.finished = finished.contains(engine::Value(*label).toInt());
    return task;
}

bool TasklogMgr::HaveTask(std::string_view label) const { return std::ranges::find(labels, label) != labels.end(); }

void TasklogMgr::replaceTaskLabelAtIndex(int32_t index, std::string label) {
    // In a book of three, index 7 adds the label at place 3; a negative index changes nothing.
    if (std::string* old = elementAt(labels, index)) *old = std::move(label);
    else if (index >= 0) addTaskLabel(std::move(label));
}

void TasklogMgr::delTaskLabelByIndex(int32_t index) {
    if (elementAt(labels, index)) labels.erase(labels.begin() + index);
}

void TasklogMgr::delTaskLabelByID(std::string_view label) {
    // An unknown label gives the index labels.size(), where no element stands, so nothing is
    // erased.
    delTaskLabelByIndex(int32_t(std::ranges::find(labels, label) - labels.begin()));
}

bool TasklogMgr::hasFinishedTask() const {
    return std::ranges::any_of(labels, [this](const std::string& label) {
        const int32_t id = engine::Value(label).toInt();
        return id > 1000 && finished.contains(id);
    });
}

void TasklogMgr::clear() {
    labels.clear();
    finished.clear();
}
