#pragma once

// The guide's stories. None have been written yet.
class StoryMgr {
public:
    static StoryMgr* singleton() {
        static StoryMgr manager;
        return &manager;
    }

    void init() {}
};
