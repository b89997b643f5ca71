/*
 * Counts how often a node's scheduled calls come as frames are played: at an interval, in each
 * frame, once, or not at all after being stopped. Ticker adds up its calls and the seconds handed
 * to it; the fixture puts a fresh one on the stage for each test. 30 played frames make one second
 * here, so the expected counts follow from the interval.
 */
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

class Ticker : public Node {
public:
    void onTick(float seconds) { ++ticks, passed += seconds; }
    void onTickOnce(float) { ++ticks, unschedule({this, &Ticker::onTickOnce}); }
    // Asks for itself again during its own call. 0.09 s falls due on the third frame (3/30 = 0.1
    // s), which makes ten calls in 30 frames.
    void onAgain(float) { ++ticks, scheduleOnce({this, &Ticker::onAgain}, 0.09f); }
    void onFarewell(float) { ++ticks, removeFromParent(); }
    void update(float seconds) override { onTick(seconds); }
    int ticks = 0;
    float passed = 0;
};

class TimerTest : public Stage {
protected:
    Ref<Ticker> ticker = put(make<Ticker>());
};

} // namespace

TEST_F(TimerTest, KeepsItsPace) {
    ticker->schedule({ticker.get(), &Ticker::onTick}, 0.25f);
    play(300);
    EXPECT_NEAR(ticker->ticks, 40, 1);
    EXPECT_NEAR(ticker->passed, 10, 0.3f);
    // After a long frame it catches up, one call a frame.
    const int before = ticker->ticks;
    director.step(1);
    EXPECT_EQ(ticker->ticks, before + 1);
    // The long second holds four intervals of 0.25 s. One call came in that frame itself, and the
    // three still owed come in these three frames.
    play(3);
    EXPECT_EQ(ticker->ticks, before + 4);
}

TEST_F(TimerTest, CallsAsOftenAsItWasAsked) {
    const struct {
        const char* what;
        std::function<void(Ticker&)> start;
        int ticks;
    } cases[] = {
        {"every frame", [](Ticker& t) { t.scheduleUpdate(); }, 30},
        {"never unless scheduled", [](Ticker&) {}, 0},
        {"once",
         [](Ticker& t) {
             t.scheduleOnce({&t, &Ticker::onTick}, 0.1f);
         },
         1},
        {"until it stops itself",
         [](Ticker& t) {
             t.schedule({&t, &Ticker::onTickOnce});
         },
         1},
        {"until it removes itself",
         [](Ticker& t) {
             t.schedule({&t, &Ticker::onFarewell});
         },
         1},
        {"once, and once more from there",
         [](Ticker& t) {
             t.scheduleOnce({&t, &Ticker::onAgain}, 0.09f);
         },
         10},
        {"with the interval given last",
         [](Ticker& t) {
             // The second call replaces the first: 0.3 s fits three times into 30 frames. If both
             // stood, the count would pass 30.
             t.schedule({&t, &Ticker::onTick}), t.schedule({&t, &Ticker::onTick}, 0.3f);
         },
         3},
        {"not when taken back",
         [](Ticker& t) {
             t.schedule({&t, &Ticker::onTick}), t.unschedule({&t, &Ticker::onTick});
         },
         0},
    };
    for (const auto& c : cases) {
        ticker = put(make<Ticker>());
        c.start(*ticker);
        play(30);
        EXPECT_EQ(ticker->ticks, c.ticks) << c.what;
    }
}

TEST_F(TimerTest, RestsOffStageAndEndsWithACleanUp) {
    ticker->scheduleUpdate();
    // Without the clean-up the schedule is kept but rests, so the ticks go on after put() with no
    // second scheduleUpdate().
    scene->removeChild(ticker.get(), false);
    play(3);
    EXPECT_EQ(ticker->ticks, 0);
    put(ticker);
    play(3);
    EXPECT_EQ(ticker->ticks, 3);
    // With the clean-up the schedule is gone for good: back on the stage, the count stays at 3.
    scene->removeChild(ticker.get());
    put(ticker);
    play(3);
    EXPECT_EQ(ticker->ticks, 3);
}
