#pragma once

#include <array>
#include <string>

#include "model/Award.h"

// A task as its page in the book shows it. All empty when there is none.
struct _GameTask {
    // Its label.
    std::string id;
    std::string name, goal, progress, description;
    // The story goes on with it.
    bool primary = false;
    // Its reward waits.
    bool finished = false;
    std::array<_GameAward, 6> awards;
};
