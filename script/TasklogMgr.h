#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "script/TaskTable.h"

// The player's task book: the labels of the tasks that he has taken, in their order, and the numbers of those that he
// has finished. Scripts write it.
class TasklogMgr {
public:
    static TasklogMgr* singleton();

    int32_t numOfCurTask() const { return int32_t(labels.size()); }
    // Both empty where there is none.
    std::string getTaskNameByIndex(int32_t index) const;
    _GameTask getTaskByIndex(int32_t index);
    bool HaveTask(std::string_view label) const;
    void addTaskLabel(std::string label) { labels.push_back(std::move(label)); }
    // Behind the last one it is added.
    void replaceTaskLabelAtIndex(int32_t index, std::string label);
    void delTaskLabelByIndex(int32_t index);
    // The first of that label.
    void delTaskLabelByID(std::string_view label);

    void setTaskFinishByID(int32_t id) { finished.insert(id); }
    // Whether a reward waits in the book; the first thousand tasks have none.
    bool hasFinishedTask() const;

    // For a new game.
    void clear();
    const std::vector<std::string>& getCurTasks() const { return labels; }
    const std::set<int32_t>& getTaskStates() const { return finished; }

    // What the scripts have written of each task.
    TaskTable table;

private:
    std::vector<std::string> labels;
    std::set<int32_t> finished;
};
