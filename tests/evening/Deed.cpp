/*
 * Runs one captain's game on behalf of the steps: it passes frames, waits for the server and hands
 * back replies. Waiting and playing both go through frame(), so the game's time moves by frames,
 * while the limit of a wait goes by the real clock. hearAfter listens with a Screen, asks its
 * question and runs frames until something is heard. Failure is an exception throughout, which
 * ends the step.
 */
#include "tests/evening/Deed.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/RecordCommands.h"
#include "foundation/Format.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureMgr.h"
#include "online/PackSend.h"
#include "platform/engine/Director.h"

using engine::Point;
using engine::Value;
using std::chrono::steady_clock;

namespace {

constexpr float frameTime = 1.0f / 30;
// Only the server has a clock of its own; on a busy machine it takes its time.
constexpr std::chrono::minutes patience{2};

// Shows what comes. Nobody else keeps the mail.
struct Screen : GameListener {
    Screen() {
        for (const ObserverKind kind :
             {ObserverKind::Social, ObserverKind::MineOccupyQuaryResult, ObserverKind::MineOccupyChallengeResult,
              ObserverKind::ProtectActivityInfo, ObserverKind::UpDownRecord, ObserverKind::SaveGame})
            GameController::singleton()->addObserver(kind, this);
    }

    // Which event answers depends on the question, so all of them lead to the same hear().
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
    // This event brings no data; the empty value only marks that it came.
    void onUpdateWorldBossData() override { hear({}); }
    void eventSaveGame(int32_t result) override { hear(Value(result)); }
    void eventRespondUpCheckHaveRecord(const Value& reply) override { hear(reply); }
    void eventRespondDownCheckHaveRecord(const Value& reply) override { hear(reply); }

    void hear(const Value& reply) {
        // Keeps the first reply and drops later ones: if 7 and then 9 arrive before the wait ends,
        // the answer is 7.
        if (!heard) answer = reply;
        heard = true;
    }
    Value answer;
    bool heard = false;
};

void frame() {
    engine::Director::singleton().step(frameTime);
    // A frame counts as 33 ms of game time but rests only 10, so the game can run up to about
    // three times as fast as the clock. The rest also keeps a waiting loop from taking up a whole
    // processor.
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
}

} // namespace

void play(float seconds) {
    float time = 0;
    // At least one frame passes, even for 0 seconds. As the time grows by 1/30 after each, play(1)
    // takes about 30.
    do frame();
    while ((time += frameTime) < seconds);
}

void waitUntil(const std::function<bool()>& isSo) {
    const auto end = steady_clock::now() + patience;
    // Asked before the first frame, so what is so already costs no time.
    while (!isSo()) {
        if (steady_clock::now() > end) throw std::runtime_error("waits in vain");
        frame();
    }
}

void expect(bool isSo, const std::string& otherwise) {
    if (!isSo) throw std::runtime_error(otherwise);
}

Value hearAfter(const std::function<void()>& question) {
    // Listens before the question is put, so that a reply given at once is heard too. It lives
    // only as long as this call.
    Screen screen;
    question();
    waitUntil([&] { return screen.heard; });
    return screen.answer;
}

void waitUntilRead() {
    // Hears the boss's data alone, so that replies to earlier letters don't end the wait too soon.
    struct Ear : GameListener {
        Ear() { GameController::singleton()->addObserver(ObserverKind::ProtectActivityInfo, this); }
        void onUpdateWorldBossData() override { heard = true; }
        bool heard = false;
    } ear;
    // Any question would do; the launch screen doesn't mind this one.
    PackSend::singleton()->sendUpdateWorldBossData();
    waitUntil([&] { return ear.heard; });
}

// One chapter stores this text and a later one compares it word for word, so equal possessions
// have to give equal text.
std::string possessions() {
    return StringWithFormat("%d gold, %d coins, ships: %d, treasures: %d", GameModel::singleton()->getGold(),
                            player().getMoney(), player().numOfShips(),
                            TreasureMgr::singleton()->numOfPlayerTreasures());
}

bool isIn(GameView::Screen screen) {
    const auto view = GameView::singleton();
    // Shown is not enough: while the view is still switching the answer is no, so nobody acts
    // halfway through a change.
    return view->getShown() == screen && !view->isSwitching();
}

void tap(Point place) {
    engine::Director& director = engine::Director::singleton();
    // The place is given in pixels, but the director counts in units. No frame passes between the
    // touch and the lift.
    director.touchDown(0, place / engine::pixelsPerUnit);
    director.touchUp(0, place / engine::pixelsPerUnit);
}

// From the first picture, through the news of a new device, to his name in the server's book.
void logIn() {
    play(1);
    // Back closes the news, after a second in which the launch screen could come up.
    engine::Director::singleton().pressBack();
    waitUntil([] { return recordDesk().isLoggedIn() && GameModel::singleton()->holdsOwnGame(); });
}

// He closes what he is told, calls the harbour until it answers, presses "Play", and reads the opening.
void enterGame() {
    constexpr Point okButton{480, 244}, callAgain{480, 187}, playButton{792, 275};
    // The question itself plays the game: one round is up to three taps with a second after each,
    // and the time limit is looked at only between rounds.
    waitUntil([&] {
        for (const Point button : {okButton, callAgain, playButton}) {
            // Looked at before each tap, so that none lands in the city or the world once he has
            // arrived.
            if (isIn(GameView::Screen::City) || isIn(GameView::Screen::World)) return true;
            // The OK button may be needed on other screens as well. The other two places are
            // tapped only on the launch screen, as something else may lie there elsewhere.
            if (button == okButton || isIn(GameView::Screen::Launch)) tap(button);
            play(1);
        }
        return false;
    });
}
