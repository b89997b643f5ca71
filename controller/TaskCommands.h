#pragma once

#include <cstdint>

// The player's task book. Scripts write what its tasks are, and what they pay.
class TaskCommands {
public:
    int32_t numOfCurrentTask() const;
    // He gives it up.
    void giveUpTask(int32_t index);
    // The button of the book pulses.
    void setTaskFinishByID(int32_t id);
    // Whether a reward waits in it.
    bool hasFinishedTask() const;
};
