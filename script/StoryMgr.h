#pragma once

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
};
