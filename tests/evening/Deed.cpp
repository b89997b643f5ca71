#include "tests/evening/Deed.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "controller/GameController.h"
#include "platform/engine/Director.h"

using engine::Value;
using std::chrono::steady_clock;

namespace {

constexpr std::chrono::seconds patience{10};

// Mail and its like are shown as they come, and nobody keeps them.
struct SocialScreen : GameListener {
    SocialScreen() { GameController::singleton()->addObserver(ObserverKind::Social, this); }

    void eventGetPresentList(const Value& reply) override { hear(reply); }
    void eventGivePresent(const Value& reply) override { hear(reply); }
    void eventRequirePresent(const Value& reply) override { hear(reply); }
    void eventLeaveMessage(int32_t result) override { hear(Value(result)); }
    void eventQueryMessage(const Value& reply) override { hear(reply); }
    void eventQueryPresents(const Value& reply) override { hear(reply); }
    void eventQueryRequires(const Value& reply) override { hear(reply); }
    void eventQuerySystemMessage(const Value& reply) override { hear(reply); }
    void eventDeleteLeaveMessage(const Value& reply) override { hear(reply); }
    void eventDeleteSystemMessage(const Value& reply) override { hear(reply); }
    void eventDeletePresentMessage(const Value& reply) override { hear(reply); }
    void eventDeleteRequireMessage(const Value& reply) override { hear(reply); }
    void eventRespondRequireMessage(const Value& reply) override { hear(reply); }

    void hear(const Value& reply) {
        if (!heard) answer = reply;
        heard = true;
    }
    Value answer;
    bool heard = false;
};

void frame() {
    engine::Director::singleton().step(1.0f / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

} // namespace

void play(float seconds) {
    const auto end = steady_clock::now() + std::chrono::duration<float>(seconds);
    do frame();
    while (steady_clock::now() < end);
}

void waitUntil(const std::function<bool()>& isSo) {
    const auto end = steady_clock::now() + patience;
    while (!isSo()) {
        if (steady_clock::now() > end) throw std::runtime_error("waits in vain");
        frame();
    }
}

void expect(bool isSo, const std::string& otherwise) {
    if (!isSo) throw std::runtime_error(otherwise);
}

Value hearAfter(const std::function<void()>& question) {
    SocialScreen screen;
    question();
    waitUntil([&] { return screen.heard; });
    return screen.answer;
}
