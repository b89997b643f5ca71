/*
 * Drives actions frame by frame and checks how time, order and the life of their node act on them.
 * An action handed to run() takes its steps when play() or director.step() moves the time on.
 * play() counts in frames of 1/30 second, so a wait of 0.1 second lasts three of them. Most tests
 * count the calls that reach an actor on the stage; the easing curves are checked alone, with no
 * stage.
 */
#include "platform/engine/Action.h"

#include "platform/engine/Sprite.h"
#include "tests/engine/Stage.h"

using namespace engine;
using namespace engine::actions;

namespace {

// Notes the calls that it gets.
class Actor : public Node {
public:
    explicit Actor(std::string name = "", std::string* log = nullptr) : name(std::move(name)), log(log) {}
    void onCall() {
        ++calls;
        if (log) *log += name;
    }
    void onStop() { onCall(), stopActions(); }
    void onLeave() { onCall(), removeFromParent(false); }
    void onChain() {
        onCall();
        if (calls < 10) run(sequence({wait(0.001f), call({this, &Actor::onChain})}));
    }
    Ref<Action> calling(void (Actor::*method)() = &Actor::onCall) { return call({this, method}); }

    int calls = 0;

private:
    const std::string name;
    std::string* const log;
};

class ActionTest : public Stage {
protected:
    const Ref<Actor> actor = put(make<Actor>());
};

} // namespace

TEST_F(ActionTest, PassesLeftOverTimeOn) {
    const auto ticks = [this] { return repeat(sequence({wait(0.1f), actor->calling()}), 110); };
    actor->run(ticks());
    // 110 rounds of 0.1 second are 11 seconds or 330 frames, with one more allowed for rounding.
    // The limit of 400 ends the loop even if calls get lost.
    int frames = 0;
    for (; actor->calls < 110 && frames < 400; ++frames) play(1);
    EXPECT_TRUE(frames == 330 || frames == 331) << frames;

    // A long frame runs every step that is due.
    actor->run(ticks());
    // The first step of an action is a short one however long the frame, so it is taken here, and
    // the 11 seconds then cover the rest.
    play(1);
    director.step(11);
    EXPECT_EQ(actor->calls, 220);
    EXPECT_FALSE(actor->hasActions());
}

TEST_F(ActionTest, AWaitBelowZeroGivesNoTimeAway) {
    // If the -5 were counted, the move would be given five seconds too many and stand at its end,
    // 30, instead of at 15 after half a second.
    actor->run(sequence({wait(-5), moveBy(1, {30, 0})}));
    play(15);
    EXPECT_NEAR(actor->position().x, 15, 0.01f);
}

TEST_F(ActionTest, ChainedWaitsTakeAFrameEach) {
    // An action started in a call gets nothing of the frame that is running, so even 0.001 second
    // costs a whole one: 3 calls after frame 3, and still 10 after frame 12.
    actor->run(sequence({wait(0.001f), actor->calling(&Actor::onChain)}));
    for (int frames = 1; frames <= 12; ++frames) {
        play(1);
        EXPECT_EQ(actor->calls, std::min(frames, 10));
    }
}

TEST_F(ActionTest, TheFirstStepIsAShortOne) {
    actor->run(moveBy(1, {30, 0}));
    director.step(5); // pictures were loaded meanwhile
    EXPECT_NEAR(actor->position().x, 1, 0.001f);
}

TEST_F(ActionTest, StepsInTheOrderOfTheStart) {
    std::string log;
    // The node put on the stage first starts its action second, so "aba" can come neither from the
    // order of the tree nor from taking one node after the other.
    const auto later = put(make<Actor>("b", &log)), earlier = put(make<Actor>("a", &log));
    earlier->run(sequence({wait(0.1f), earlier->calling()}));
    later->run(sequence({wait(0.1f), later->calling()}));
    earlier->run(sequence({wait(0.1f), earlier->calling()}));
    play(5);
    EXPECT_EQ(log, "aba");
}

TEST_F(ActionTest, ARepeatThatTakesNoTimeRunsOnceAFrame) {
    actor->run(forever(actor->calling()));
    play(5);
    EXPECT_EQ(actor->calls, 5);
}

TEST_F(ActionTest, StoppingInACallDropsTheRest) {
    actor->run(sequence({actor->calling(&Actor::onStop), actor->calling()}));
    actor->run(repeat(together({actor->calling(&Actor::onStop), actor->calling()}), 3));
    play(5);
    EXPECT_EQ(actor->calls, 1);
    EXPECT_FALSE(actor->hasActions());
}

TEST_F(ActionTest, WaitsWhileTheNodeIsOffStage) {
    actor->run(sequence({actor->calling(&Actor::onLeave), actor->calling()}));
    play(3);
    EXPECT_EQ(actor->calls, 1);
    put(actor);
    play(3);
    EXPECT_EQ(actor->calls, 2);
}

// What an endless action carries, such as a picture, must not outlive the screen.
TEST_F(ActionTest, EndsWithItsNode) {
    for (const bool cleanUp : {true, false}) {
        auto node = put(make<Node>()), payload = make<Node>();
        const Weak<Node> known = payload;
        const Callback callback(actor.get(), &Actor::onCall);
        // The exchange gives the action the only reference to the payload, so known tells whether
        // the action still exists. Two frames are less than the wait of 0.1 second, so the call is
        // not reached.
        node->run(forever(sequence({wait(0.1f), call(callback, std::exchange(payload, nullptr))})));
        play(2);
        node->removeFromParent(cleanUp);
        EXPECT_EQ(bool(known), !cleanUp);
        node = nullptr;
        EXPECT_FALSE(known);
    }
    play(10);
    EXPECT_EQ(actor->calls, 0);
}

TEST_F(ActionTest, MovesCombine) {
    actor->run(moveBy(1, {30, 0}));
    actor->run(jumpBy(1, {0, 60}, 10, 2));
    play(15);
    EXPECT_NEAR(actor->position().x, 15, 0.01f);
    EXPECT_NEAR(actor->position().y, 30, 0.01f);
    play(15 + 1);
    EXPECT_EQ(actor->position(), (Point{30, 60}));
}

TEST_F(ActionTest, TurnsAllTheWay) {
    actor->setRotation(20);
    // The start counts without its whole turns. From 20 the middle is (20 + 3740) / 2 = 1880; the
    // second run starts at 3740, which counts as 140, so its middle is 1940.
    for (const float half : {1880.0f, 1940.0f}) {
        actor->run(ease(Ease::InOut, rotateTo(2, 3740), 3));
        play(30);
        EXPECT_NEAR(actor->rotation(), half, 0.5f);
        play(31);
        EXPECT_EQ(actor->rotation(), 3740);
    }
}

TEST_F(ActionTest, FadesWithOrWithoutTheContents) {
    const auto caption = make<Node>(), carrier = make<Node>();
    actor->addChild(caption);
    caption->addChild(carrier);
    carrier->setOpacity(0);
    actor->run(fadeOut(0.1f));
    play(4);
    EXPECT_EQ(actor->opacity(), 0);
    EXPECT_EQ(caption->opacity(), 255);
    actor->run(fadeOut(1, Reach::Subtree));
    play(15);
    EXPECT_NEAR(caption->opacity(), 128, 1);
    EXPECT_EQ(carrier->opacity(), 0);
    // Overshooting curves stay within a byte.
    actor->run(ease(Ease::BackOut, fadeTo(1, 250)));
    // Half way the curve stands at 1.0877 x 250 = 272, which would wrap round to 16 in a byte.
    // Falling back from the top to 250 is allowed, falling lower is not.
    for (int frames = 0; frames < 31; ++frames) {
        const int before = actor->opacity();
        play(1);
        EXPECT_GE(actor->opacity(), std::min(before, 250));
    }
}

TEST_F(ActionTest, PlaysFrames) {
    const auto frame = [](float x) { return make<SpriteFrame>(nullptr, Rect{x, 0, 10, 10}); };
    const auto sprite = put(make<Sprite>(frame(9)));
    sprite->run(playFrames(make<Animation>(std::vector{frame(0), frame(1), frame(2)}, 0.1f)));
    std::string shown;
    // The picture changes in the frame that completes its 0.1 second, so the first one shows for
    // two frames, the second for three, and the last one stays.
    for (int frames = 0; frames < 11; ++frames) {
        play(1);
        shown += char('0' + int(sprite->part().x));
    }
    EXPECT_EQ(shown, "00111222222");
}

TEST(Ease, FollowsItsCurve) {
    const struct {
        Ease ease;
        float rate, atQuarter, atHalf;
    } cases[] = {
        {Ease::Out, 2, 0.5f, 0.7071f},
        {Ease::InOut, 2, 0.125f, 0.5f},
        {Ease::ExponentialIn, 0, 0.0055f, 0.0313f},
        {Ease::ExponentialOut, 0, 0.8232f, 0.9688f},
        {Ease::SineIn, 0, 0.0761f, 0.2929f},
        {Ease::SineOut, 0, 0.3827f, 0.7071f},
        {Ease::BackIn, 0, -0.0641f, -0.0877f},
        {Ease::BackOut, 0, 0.8174f, 1.0877f},
        {Ease::BackInOut, 0, -0.0996f, 0.5f},
        {Ease::BounceOut, 0, 0.4727f, 0.7656f},
    };
    for (const auto& c : cases) {
        // The ends are compared exactly: the bare formula of an exponential curve, 2^(10(t - 1)),
        // would start at about 0.001, and a node would not quite begin where it stood.
        EXPECT_EQ(eased(c.ease, 0, c.rate), 0) << int(c.ease);
        EXPECT_NEAR(eased(c.ease, 0.25f, c.rate), c.atQuarter, 0.0001f) << int(c.ease);
        EXPECT_NEAR(eased(c.ease, 0.5f, c.rate), c.atHalf, 0.0001f) << int(c.ease);
        EXPECT_EQ(eased(c.ease, 1, c.rate), 1) << int(c.ease);
    }
}
