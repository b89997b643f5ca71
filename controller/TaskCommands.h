#pragma once

#include <cstdint>
#include <string>

struct _GameTask;

// The player's task book, and the stories that begin where he comes. Scripts write what the tasks are, and what they
// pay.
class TaskCommands {
public:
    int32_t numOfCurrentTask() const;
    // Both empty where there is none.
    std::string gameTaskNameAtIndex(int32_t index) const;
    _GameTask gameTaskAtIndex(int32_t index) const;
    // Its awards are on their way to him. The task stays.
    void taskGetAward(int32_t index);
    // The same, and the task leaves the book. False while his bag has no room.
    bool takeReward(int32_t index);
    // He gives it up.
    void giveUpTask(int32_t index);
    // The button of the book pulses.
    void setTaskFinishByID(int32_t id);
    // Whether a reward waits in it.
    bool hasFinishedTask() const;

    // The player comes to a place: the story that waits for him there goes on, or one begins. False when there is none.
    bool onEnterStory(const std::string& place);
};

TaskCommands& taskDesk();
