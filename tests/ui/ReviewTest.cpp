/*
 * Takes a new captain through five visits to his city and checks on which of them he is asked for
 * a review. The fixture connects the game to its own listener, sets the clock by hand and lets the
 * server name the review page before he enters. Each visit moves the clock on, reports him back in
 * the city and searches the stage's texts for the question.
 */
#include "controller/RecordCommands.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Settings.h"
#include "model/Player.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "tests/ServerSays.h"
#include "tests/Wire.h"
#include "tests/controller/Arrive.h"
#include "tests/ui/GameStage.h"

using engine::Point;

namespace {

// A captain's first game. The harbour knows where the app is reviewed.
class ReviewTest : public GameStage {
protected:
    ReviewTest() {
        useServerAt(harbour.port);
        engine::seedRandom(1);
        pass(1'700'000'000);
        beginGame();
        serverSays(1, 4, {{"upgrade", 0}, {"review_url", "https://sea.example/review"}});
        recordDesk().setNewGame(true);
        tell(messageEnterGame);
        GameView::singleton()->startNewGame();
        arrive();
    }
    // The page, the clock and the network state outlive this object, so the next test would
    // inherit them.
    ~ReviewTest() override {
        Settings::strReViewUrl.clear();
        engine::Clock::release();
        g_NetworkState = false;
    }

    void pass(int64_t seconds) { engine::Clock::set((now += seconds) * 1'000'000); }
    // Answers that arrive after the first handling may post messages of their own, hence the
    // second one.
    void tell(GameMessage event) {
        BWPostMessage(event);
        EngineExtension::singleton()->handleMsg();
        arrive();
        EngineExtension::singleton()->handleMsg();
        play(15);
    }
    bool isAsked() const { return textsOf(*layer).find(BWLocalizedString("STRING_0028")) != std::string::npos; }

    const Listener harbour;
    int64_t now = 0;
};

TEST_F(ReviewTest, HeIsAskedADayLaterAndUntilHeGoesThere) {
    constexpr Point gladly{376, 214}, notNow{584, 214};
    constexpr int64_t hour = 3600;
    const struct {
        const char* when;
        // Counted from the visit before: the second question comes 25 hours after the start, the
        // third visit an hour after his refusal.
        int64_t later;
        bool isAsked;
        Point answer;
    } visits[] = {
        {"on his first day", hour, false, {}},
        {"on the next one", 24 * hour, true, notNow},
        {"when he had no time", hour, false, {}},
        {"a day after that", 24 * hour, true, gladly},
        {"when he has been there", 48 * hour, false, {}},
    };
    const int64_t coins = player().getMoney(), reputation = player().getPrestige();
    for (const auto& visit : visits) {
        pass(visit.later);
        tell(messageBackToCity);
        EXPECT_EQ(isAsked(), visit.isAsked) << visit.when;
        if (visit.isAsked) press(visit.answer);
        play(15);
        EXPECT_FALSE(isAsked()) << visit.when;
    }
    // Measured over all five visits, so a second reward would show here.
    EXPECT_EQ(player().getMoney() - coins, 10'000);
    EXPECT_EQ(player().getPrestige() - reputation, 50);
}

} // namespace
