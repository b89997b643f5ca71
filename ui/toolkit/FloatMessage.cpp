#include "ui/toolkit/FloatMessage.h"

#include <mutex>
#include <utility>

namespace {

std::mutex guard;
std::vector<std::string> waiting;

} // namespace

void FloatMessage::showContent(const std::string& text) {
    const std::lock_guard hold(guard);
    waiting.push_back(text);
}

std::vector<std::string> FloatMessage::takeWaiting() {
    const std::lock_guard hold(guard);
    return std::exchange(waiting, {});
}
