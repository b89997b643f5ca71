#include <gtest/gtest.h>

#include <cmath>

#include "platform/engine/Action.h"
#include "platform/engine/Director.h"
#include "platform/engine/Node.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr float frame = 1.0f / 30;

// One node on an empty stage, which counts and notes the calls that it gets.
class Actor : public Node {
public:
    void onCall() { ++calls; }
    void onStop() { ++calls, stopActions(); }
    void onNext() {
        if (++calls < 10) run(sequence({wait(0.001f), call({this, &Actor::onNext})}));
    }
    int calls = 0;
};

class ActionTest : public testing::Test {
protected:
    ActionTest() {
        stage->addChild(actor);
        director.runScene(stage);
    }
    ~ActionTest() override { director.runScene(nullptr); }

    void play(float seconds, float step = frame) {
        for (int frames = int(std::lround(seconds / step)); frames > 0; --frames) director.step(step);
    }

    Director& director = Director::singleton();
    const Ref<Node> stage = make<Node>();
    const Ref<Actor> actor = make<Actor>();
};

} // namespace

TEST_F(ActionTest, PassesLeftOverTimeOn) {
    const auto ticks = [this] { return repeat(sequence({wait(0.1f), call({actor.get(), &Actor::onCall})}), 110); };
    actor->run(ticks());
    int frames = 0;
    for (; actor->calls < 110 && frames < 400; ++frames) director.step(frame);
    EXPECT_NEAR(frames, 330.5, 0.6);

    // One long frame runs every step that is due.
    actor->run(ticks());
    director.step(frame);
    director.step(11);
    EXPECT_EQ(actor->calls, 220);
    EXPECT_FALSE(actor->hasActions());
}

TEST_F(ActionTest, ChainedWaitsTakeAFrameEach) {
    actor->run(sequence({wait(0.001f), call({actor.get(), &Actor::onNext})}));
    for (int frames = 1; frames <= 10; ++frames) {
        director.step(frame);
        EXPECT_EQ(actor->calls, frames);
    }
}
