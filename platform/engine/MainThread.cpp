#include "platform/engine/MainThread.h"

#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

// Static initialisation runs on the thread that becomes the main one.
std::thread::id mainThread = std::this_thread::get_id();

struct Posted {
    std::mutex guard;
    std::vector<std::function<void()>> waiting;
};

// Never destroyed: Java's threads still post while the program ends.
Posted& posted() {
    static auto& all = *new Posted;
    return all;
}

} // namespace

void MainThread::post(std::function<void()> work) {
    const std::lock_guard hold(posted().guard);
    posted().waiting.push_back(std::move(work));
}

void MainThread::runPosted() {
    std::vector<std::function<void()>> due;
    {
        const std::lock_guard hold(posted().guard);
        due.swap(posted().waiting);
    }
    for (const auto& work : due) work();
}

bool MainThread::isCurrent() { return std::this_thread::get_id() == mainThread; }

} // namespace engine
