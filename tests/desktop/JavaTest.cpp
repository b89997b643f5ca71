#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <thread>

#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameApplication.h"
#include "foundation/JavaCalls.h"
#include "foundation/ServerConfig.h"
#include "model/GameModel.h"
#include "platform/desktop/JavaHost.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Files.h"
#include "platform/engine/MainThread.h"
#include "tests/TemporaryFolder.h"
#include "tests/Wire.h"

namespace {

// The app's real Java part, on a device that has just been unpacked.
struct App : testing::Test {
    static void SetUpTestSuite() {
        // A desktop in some language, whose numbers Java would bring along.
        setenv("LC_ALL", "C.UTF-8", 1);
        ASSERT_TRUE(JavaHost::start(std::filesystem::path(PACK_FOLDER).parent_path().string() + "/"));
    }
    App() { JavaHost::launchApp(folder.path); }

    const TemporaryFolder folder;
};

} // namespace

TEST_F(App, TellsWhereItsDataAre) {
    EXPECT_EQ(engine::Files::writablePath(), folder.path);
    EXPECT_EQ(getPathDatadataJNI(), folder.path);
    EXPECT_STREQ(std::setlocale(LC_NUMERIC, nullptr), "C");
}

TEST_F(App, KeepsTextsAndNumbersOverRestarts) {
    const std::string texts[] = {"", "Ahoy", "Ærø = [1]\n#2", "海賊 ⛵ 🏴‍☠️", std::string(3000, 'x')};
    for (const std::string& text : texts) storeStringToXMLJNI("key of " + text, text);
    saveNumWithKeyJNI("OpenMusic", 0);
    saveNumWithKeyJNI("least", INT32_MIN);
    JavaHost::launchApp(folder.path);
    for (const std::string& text : texts) EXPECT_EQ(reStoreStringToXMLJNI("key of " + text, "?"), text);
    EXPECT_EQ(getNumWithKeyJNI("OpenMusic", 1), 0);
    EXPECT_EQ(getNumWithKeyJNI("least", 1), INT32_MIN);
    EXPECT_EQ(getNumWithKeyJNI("never set", 7), 7);
    EXPECT_EQ(reStoreStringToXMLJNI("never set", "⛵"), "⛵");
}

TEST_F(App, PassesBrokenTextsAsReadableOnes) {
    const struct {
        const char *given, *arrives;
    } cases[] = {
        {"half a ship: \xE2\x9B", "half a ship: \xEF\xBF\xBD\xEF\xBF\xBD"},
        {"a lone half: \xED\xA0\xBD.", "a lone half: \xEF\xBF\xBD\xEF\xBF\xBD\xEF\xBF\xBD."},
    };
    for (const auto& c : cases) {
        storeStringToXMLJNI("broken", c.given);
        EXPECT_EQ(reStoreStringToXMLJNI("broken", ""), c.arrives);
    }
}

TEST_F(App, LogsInOnTheMainThreadInTheNextFrame) {
    PlaydeckUUID.clear();
    std::vector<uint32_t> heard;
    const auto onNotice = [&](int32_t id, engine::Object*) { return heard.push_back(id), true; };
    EngineExtension::singleton()->registerConsumerForMsg(this, onNotice, 21024);

    std::thread(EnterPlaydeckJNI).join();
    EXPECT_EQ(PlaydeckUUID, "") << "not on Java's own thread";
    engine::MainThread::runPosted();
    EXPECT_GT(PlaydeckUUID.size(), 16u);
    EXPECT_FALSE(PlaydeckUserID.empty());
    EXPECT_TRUE(heard.empty()) << "the bus brings the notice";
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(heard, std::vector<uint32_t>{21024});

    const std::string account = PlaydeckUUID;
    JavaHost::launchApp(folder.path);
    EnterPlaydeckJNI();
    engine::MainThread::runPosted();
    EXPECT_EQ(PlaydeckUUID, account) << "one account for life";
    BWRemoveConsumer(this);
}

TEST_F(App, AsksTheServerInOrderOnTheWayBack) {
    const Listener harbour;
    ServerConfig::singleton()->clearHostInfo();
    ServerConfig::singleton()->loadFromConfig("IPLogin1=127.0.0.1\nPortLogin1=" + std::to_string(harbour.port));
    BSDAsyncSocket::singleton()->startSendRecvThread();
    engine::Clock::set(1'700'000'000'000'000);
    GameModel::singleton()->updateGameStartTime();
    engine::Clock::advance(60'000'000);

    GameApplication game;
    game.enterBackground();
    game.enterForeground();

    Wire server = harbour.accept();
    std::string heard;
    for (int i = 0; i < 3; ++i) {
        const auto message = server.hear().value_or(Wire::Message{});
        heard += StringWithFormat("%d/%d ", message.messageClass, message.command);
    }
    EXPECT_EQ(heard, "10/5 16/9 17/1 ") << "the time played, the login award, the server's time";
    engine::Clock::release();
}
