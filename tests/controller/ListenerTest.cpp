/*
 * Checks who hears a notice when screens join, leave or die, even while that notice is being
 * delivered. The fixture registers two lookouts that write into one shared log, so the log shows
 * both who was called and in what order. The plain tests use Boat listeners instead, which also
 * get an update as soon as they are added.
 */
#include <functional>
#include <memory>
#include <string>
#include <thread>
#include <vector>

#include <gtest/gtest.h>

#include "controller/GameController.h"
#include "controller/Notify.h"

namespace {

constexpr auto sail = ObserverKind::Sail;

// A screen that watches the sea, and writes down its name when pirates come.
struct Lookout : GameListener {
    // Registers itself here and has no destructor of its own, so destroying it must be enough to
    // end its notices.
    Lookout(std::vector<std::string>& log, std::string name) : log(log), name(std::move(name)) {
        GameController::singleton()->addObserver(sail, this);
    }
    void eventRefreshPirateShip() override {
        log.push_back(name);
        if (then) then();
    }

    std::vector<std::string>& log;
    std::string name;
    std::function<void()> then;
};

struct ListenerTest : testing::Test {
    GameController* controller = GameController::singleton();
    // Declared before the lookouts because they keep a reference to it; it is built first and
    // destroyed last.
    std::vector<std::string> log;
    std::unique_ptr<Lookout> first = std::make_unique<Lookout>(log, "first");
    std::unique_ptr<Lookout> second = std::make_unique<Lookout>(log, "second");

    std::vector<std::string> heard() {
        log.clear();
        notify(sail, &GameListener::eventRefreshPirateShip);
        return log;
    }
};

using Names = std::vector<std::string>;

TEST_F(ListenerTest, DestroyedScreensAreNeverCalledAgain) {
    // The second screen dies in the middle of the round, before its turn, and must be skipped in
    // that same round.
    first->then = [&] { second.reset(); };
    EXPECT_EQ(heard(), Names{"first"});
    first->then = nullptr;
    EXPECT_EQ(heard(), Names{"first"});
}

TEST_F(ListenerTest, ChangesCountFromTheNextNoticeOn) {
    std::unique_ptr<Lookout> third;
    first->then = [&] {
        // Unlike a destroyed screen, a removed observer still hears the running notice, while the
        // newly added third waits for the next.
        controller->removeObserver(sail, second.get());
        third = std::make_unique<Lookout>(log, "third");
        first->then = nullptr;
    };
    EXPECT_EQ(heard(), (Names{"first", "second"}));
    EXPECT_EQ(heard(), (Names{"first", "third"}));
}

TEST(Listener, GetsTheStateAtOnceAndNothingOnceItHasLeft) {
    struct Screen : GameListener {
        void updateFromBoat() override {
            ++updates;
            if (next) GameController::singleton()->removeListener(ListenerKind::Boat, next);
        }
        int updates = 0;
        Screen* next = nullptr;
    } first, second;
    GameController* controller = GameController::singleton();
    controller->addListener(ListenerKind::Boat, &first);
    controller->addListener(ListenerKind::Boat, &second);
    first.next = &second;
    notify(ListenerKind::Boat);
    // One update on being added plus one from the notice. The second has only the first of these,
    // as it is removed before its turn.
    EXPECT_EQ(first.updates, 2);
    EXPECT_EQ(second.updates, 1);
}

TEST(Listener, MayEndWithItsFirstUpdate) {
    struct Screen : GameListener {
        void updateFromBoat() override { self.reset(); }
        std::unique_ptr<Screen> self{this};
    };
    GameController* controller = GameController::singleton();
    // The update given on adding deletes the screen, so neither the rest of addListener nor the
    // later notice may touch it.
    controller->addListener(ListenerKind::Boat, new Screen);
    notify(ListenerKind::Boat);
}

TEST_F(ListenerTest, OneRemovalTakesAllEntriesOut) {
    controller->addObserver(sail, first.get());
    EXPECT_EQ(heard(), (Names{"first", "second", "first"}));
    controller->removeObserver(sail, first.get());
    EXPECT_EQ(heard(), Names{"second"});
}

TEST_F(ListenerTest, NoticesOfOtherThreadsWaitForTheMainThread) {
    log.clear();
    // Joined before the log is read, so the notice has surely been sent and an empty log means it
    // is queued.
    std::thread([] { notify(sail, &GameListener::eventRefreshPirateShip); }).join();
    EXPECT_EQ(log, Names{});
    engine::MainThread::runPosted();
    EXPECT_EQ(log, (Names{"first", "second"}));
}

} // namespace
