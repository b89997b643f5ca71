#include "tests/evening/Deed.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "controller/GameController.h"
#include "foundation/Format.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Director.h"

using engine::Value;
using std::chrono::steady_clock;

namespace {

constexpr std::chrono::seconds patience{20};

// Shows what comes. Nobody else keeps the mail.
struct Screen : GameListener {
    Screen() {
        for (const ObserverKind kind :
             {ObserverKind::Social, ObserverKind::MineOccupyQuaryResult, ObserverKind::MineOccupyChallengeResult,
              ObserverKind::ProtectActivityInfo, ObserverKind::UpDownRecord, ObserverKind::SaveGame})
            GameController::singleton()->addObserver(kind, this);
    }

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

    void eventMineStateUpdate(int32_t island) override { hear(Value(island)); }
    void eventMineOccupyQuaryResult(int32_t island) override { hear(Value(island)); }
    void eventMineOccupyChallengeResult(int32_t island) override { hear(Value(island)); }
    void eventMineGrabResult(int32_t island) override { hear(Value(island)); }
    void onUpdateWorldBossData() override { hear({}); }
    void eventSaveGame(int32_t result) override { hear(Value(result)); }
    void eventRespondUpCheckHaveRecord(const Value& reply) override { hear(reply); }
    void eventRespondDownCheckHaveRecord(const Value& reply) override { hear(reply); }

    void hear(const Value& reply) {
        if (!heard) answer = reply;
        heard = true;
    }
    Value answer;
    bool heard = false;
};

void frame() {
    engine::Director::singleton().step(1.0f / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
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
    Screen screen;
    question();
    waitUntil([&] { return screen.heard; });
    return screen.answer;
}

std::string possessions() {
    return StringWithFormat("%d gold, %d coins, ships: %d, treasures: %d", GameModel::singleton()->getGold(),
                            player().getMoney(), player().numOfShips(),
                            TreasureMgr::singleton()->numOfPlayerTreasures());
}
