#include "foundation/GameApplication.h"

#include <gtest/gtest.h>

#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Files.h"
#include "platform/engine/UserDefaults.h"
#include "tests/TemporaryFolder.h"

namespace {

// A player who has just started the game.
struct Evening : testing::Test {
    Evening() {
        engine::Files::setWritablePath(folder.path);
        engine::UserDefaults::reload();
        engine::Clock::set(1'700'000'000'000'000);
        GameModel::singleton()->updateGameStartTime();
    }
    ~Evening() override { engine::Clock::release(); }

    static void pass(int64_t seconds) { engine::Clock::advance(seconds * 1'000'000); }
    static std::string playedSeconds() { return engine::UserDefaults::getString("GameplayTime"); }

    const TemporaryFolder folder;
    engine::Director& director = engine::Director::singleton();
    GameApplication game;
};

} // namespace

TEST_F(Evening, CountsTheTimePlayedOnce) {
    const struct {
        const char* moment;
        int64_t before;
        std::function<void()> act;
        const char* played;
    } moments[] = {
        {"to the background", 100, [&] { game.enterBackground(); }, "100"},
        {"back", 1000, [&] { game.enterForeground(); }, "100"},
        {"to the background again", 20, [&] { game.enterBackground(); }, "120"},
        {"closed from there", 500, [&] { game.quit(); }, "120"},
    };
    for (const auto& m : moments) {
        pass(m.before);
        m.act();
        EXPECT_EQ(playedSeconds(), m.played) << m.moment;
    }
    EXPECT_TRUE(director.isEnding());
    director.resume();
    game.enterForeground();
    pass(7);
    GameApplication::leave();
    EXPECT_EQ(playedSeconds(), "127") << "left from the game itself";
}

TEST_F(Evening, KeepsTheUsageCountsInTheBackground) {
    TrackMgr::singleton()->addTrackAction(_TrackTask);
    game.enterBackground();
    EXPECT_TRUE(director.isPaused());
    EXPECT_EQ(engine::UserDefaults::getString("ActionKey-0"), "task");
    director.resume();
}
