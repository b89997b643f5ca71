#include "platform/engine/MainThread.h"

#include <mutex>
#include <thread>
#include <vector>

namespace engine {

namespace {

// Static initialisation runs on the thread that becomes the main one.
std::thread::id mainThread = std::this_thread::get_id();
std::mutex guard;
std::vector<std::function<void()>> posted;

} // namespace

void MainThread::post(std::function<void()> work) {
    const std::lock_guard hold(guard);
    posted.push_back(std::move(work));
}

void MainThread::runPosted() {
    std::vector<std::function<void()>> due;
    {
        const std::lock_guard hold(guard);
        due.swap(posted);
    }
    for (const auto& work : due) work();
}

bool MainThread::isCurrent() { return std::this_thread::get_id() == mainThread; }

} // namespace engine
