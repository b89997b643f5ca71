/*
 * Tests the message bus and the joining of a colour picture with a separate alpha picture.
 * Messages may be posted from different threads, but they reach their handlers only when handleMsg
 * runs on the calling thread. The consumers of a bus test write into one shared list, so it shows
 * the order across them as well as what each one heard.
 */
#include "foundation/EngineExtension.h"

#include <gmock/gmock.h>

#include <atomic>
#include <thread>

#include "platform/engine/Files.h"
#include "platform/engine/Sprite.h"
#include "platform/engine/Value.h"
#include "tests/TemporaryFolder.h"
#include "tests/engine/Canvas.h"

using engine::Object;
using engine::ValueObject;
using testing::ElementsAre;

namespace {

// A handler that writes down what it hears, and may do something on top.
struct Consumer {
    explicit Consumer(std::vector<std::string>& heard, std::string name = "")
        : heard(heard), name(std::move(name)) {}
    // The bus keeps the address of its target, so it must not outlast the consumer.
    ~Consumer() { BWRemoveConsumer(this); }

    bool onMessage(int32_t id, Object* payload) {
        // A line is the name, the id and the payload's text: "a1x" is consumer a hearing message 1
        // with "x". Without a payload the line ends after the id.
        heard.push_back(name + std::to_string(id) + ValueObject::of(payload).text());
        if (then) then();
        return handles;
    }
    void listenTo(uint32_t id) { BWRegisterConsumerForMsg(this, &Consumer::onMessage, id); }

    std::vector<std::string>& heard;
    std::string name;
    bool handles = false;
    std::function<void()> then;
};

struct Bus : testing::Test {
    // Both consumers refer to this list, so it has to be declared before them.
    std::vector<std::string> heard;
    Consumer a{heard, "a"}, b{heard, "b"};

    std::vector<std::string> frame() {
        heard.clear();
        EngineExtension::singleton()->handleMsg();
        return heard;
    }
};

} // namespace

TEST_F(Bus, DeliversInOrderUntilOneHandles) {
    a.listenTo(1);
    b.listenTo(1);
    b.listenTo(2);
    a.listenTo(2);
    b.handles = true;
    BWPostMessage(2);
    BWPostMessage(7);
    BWPostMessage(1, engine::make<ValueObject>("x"));
    // b was the first to register for 2 and handles it, so a is not asked. Nobody listens to 7,
    // which is dropped. For 1 a comes first and does not handle it, so b hears it too.
    EXPECT_THAT(frame(), ElementsAre("b2", "a1x", "b1x"));
    EXPECT_THAT(frame(), ElementsAre());
}

TEST_F(Bus, LeavesWhatHandlersPostForTheNextFrame) {
    a.listenTo(1);
    a.then = [] { BWPostMessage(1); };
    BWPostMessage(1);
    EXPECT_THAT(frame(), ElementsAre("a1"));
    EXPECT_THAT(frame(), ElementsAre("a1"));
    frame();
    // Each frame so far has posted another message. Without the handler, the last frame leaves the
    // bus empty for the next test.
    a.then = nullptr;
    frame();
}

TEST_F(Bus, LetsHandlersJoinAndLeave) {
    Consumer c(heard, "c");
    a.listenTo(1);
    b.listenTo(1);
    c.listenTo(1);
    // The one that moves into the place of a leaver is not asked; one that joins is.
    a.then = [&] { BWRemoveConsumer(&a); };
    c.then = [&] { a.listenTo(1), c.then = a.then = nullptr; };
    BWPostMessage(1);
    // The list is a, b, c. When a leaves, b moves into its place and the walk goes on with c. c
    // registers a again at the end, so a hears the same message twice.
    EXPECT_THAT(frame(), ElementsAre("a1", "c1", "a1"));
    BWPostMessage(1);
    EXPECT_THAT(frame(), ElementsAre("b1", "c1", "a1"));
}

TEST_F(Bus, ForgetsEveryRegistrationOfATarget) {
    // Registering twice for 1 means hearing it twice, and one removal takes away all three
    // registrations of a.
    for (uint32_t id : {1, 1, 2}) a.listenTo(id), b.listenTo(id);
    BWRemoveConsumer(&a);
    BWPostMessage(1);
    BWPostMessage(2);
    EXPECT_THAT(frame(), ElementsAre("b1", "b1", "b2"));
}

TEST_F(Bus, TakesMessagesOfAllThreads) {
    constexpr int posts = 2000;
    a.listenTo(1);
    b.listenTo(2);
    std::atomic<int> posting = 2;
    const auto post = [&](uint32_t id) {
        for (int i = 0; i < posts; ++i) BWPostMessage(id, engine::make<ValueObject>(engine::Value(i)));
        --posting;
    };
    std::jthread one(post, 1), other(post, 2);
    std::vector<std::string> all;
    for (bool last = false; !last;) {
        // This must be read before the frame. Once both threads are done, one more frame takes all
        // that is left; asked afterwards, messages posted in between could be missed.
        last = posting == 0;
        std::ranges::copy(frame(), std::back_inserter(all));
    }
    ASSERT_EQ(all.size(), 2 * posts);
    // How the two threads mix is left open, but the messages of each must keep the order 0 to
    // 1999.
    for (const char* name : {"a1", "b2"}) {
        int next = 0;
        for (const std::string& message : all) {
            if (!message.starts_with(name)) continue;
            EXPECT_EQ(message, name + std::to_string(next++));
        }
    }
}

// --- Pictures with their alpha in a second file ---

namespace {

struct AlphaPictures : Canvas {
    const TemporaryFolder folder;
    engine::Ref<engine::Texture> join(const engine::Picture& colour, const engine::Picture& alpha) {
        // The pictures are asked for by bare names, so the package path must lead to the folder
        // first.
        engine::Files::setPackagePath(folder.path);
        colour.savePng(folder.path + "sea.png");
        alpha.savePng(folder.path + "sea-a.png");
        return EngineExtension::singleton()->createTextureFromImageAlphaFile("sea.png", "sea-a.png");
    }
};

} // namespace

TEST_F(AlphaPictures, LieUpsideDownAtTheEndOfTheTexture) {
    const auto texture = join(plain(30, 20, {200, 100, 50}), plain(30, 20, {255, 0, 0}));
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->sidesInPixels(), (engine::Size{32, 32}));
    EXPECT_EQ(texture->contentInPixels(), (engine::Size{30, 20}));
    const auto sprite = engine::make<engine::Sprite>(texture, engine::Rect{0, 0, 32, 32});
    sprite->setPosition({240, 160});
    root->addChild(sprite);
    draw();
    // The texture's 32 pixels each way lie around (480, 320), from 464 to 495 and from 304 to 335.
    // Only 30 columns and 20 rows of them show the picture; the rest stays clear.
    EXPECT_EQ(drawn(), (Edges{464, 493, 304, 323}));
}

TEST_F(AlphaPictures, MustHaveOneSize) {
    EXPECT_FALSE(join(plain(32, 32, engine::white), plain(32, 16, engine::white)));
    // sea.png is still there from the line above, so only the missing alpha picture can be the
    // reason.
    EXPECT_FALSE(EngineExtension::singleton()->createTextureFromImageAlphaFile("sea.png", "missing.png"));
}
