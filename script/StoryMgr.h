#pragma once

#include <string>

// The guide's stories. None have been written yet.
class StoryMgr {
public:
    static StoryMgr* singleton() {
        static StoryMgr manager;
        return &manager;
    }

    void init() {}
    // For a new game: none has been told.
    void clearAll() {}
    // A story has stopped until the player comes to this place.
    bool shouldContinueStory(const std::string& /*place*/) { return false; }
    // False when none begins there.
    bool onStartStory(const std::string& /*place*/) { return false; }
};
