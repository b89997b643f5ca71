#pragma once

#include <mutex>

// The game model belongs to whoever holds this lock: the main loop from a frame's input to the end of its
// updates, a script function for its one call, never while it waits for the player. Take it before any smaller
// lock.
class ModelLock {
public:
    ModelLock() { mutex().lock(); }
    ~ModelLock() { mutex().unlock(); }
    ModelLock(const ModelLock&) = delete;
    ModelLock& operator=(const ModelLock&) = delete;

    static std::recursive_mutex& mutex() {
        static std::recursive_mutex mutex;
        return mutex;
    }
};
