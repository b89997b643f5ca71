/*
 * Plays the transport against a server that the test itself acts out. What writeData takes goes
 * out from the transport's thread and arrives at a Wire accepted from the Listener; what the Wire
 * says comes back over the message bus, where the fixture writes it down in one string. Nothing is
 * delivered until handleMsg runs, so a test lets hears run the frames or runs one itself. Each
 * test names its server with useServerAt before it writes or connects, and the fixture clears that
 * address again at the end.
 */
#include "foundation/BSDAsyncSocket.h"

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <thread>

#include "controller/GameController.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/ServerConfig.h"
#include "online/SocialInfo.h"
#include "platform/engine/Clock.h"
#include "tests/Wire.h"
#include "world/NpcMgr.h"

using namespace std::string_literals;

namespace {

// The game raises this itself when an attempt to connect fails. It is heard as "1016 ", without a
// colon, because it brings no JSON.
constexpr uint32_t noServerAnswers = messageExitGameByDisCon;

// A game with its transport running, and a harbour in which a server may listen.
class Transport : public testing::Test {
protected:
    Transport() {
        transport.startSendRecvThread();
        // Earlier tests may have left messages on the bus, and a controller that would take ours.
        EngineExtension::singleton()->handleMsg();
        GameController::cleanupSingleton();
        // A message from the server gets the id command * 256 + class: 268 is command 1 of class
        // 12, 273 command 1 of class 17, 1034 command 4 of class 10.
        for (const uint32_t id : {268u, 273u, 1034u, 21023u, noServerAnswers}) {
            EngineExtension::singleton()->registerConsumerForMsg(
                this, [this](int32_t message, engine::Object* payload) { return onMessage(message, payload); }, id);
        }
    }
    ~Transport() override {
        // The bus outlives the fixture and its handlers hold this, so they must go first. The
        // address and the clock are shared as well and would leak into the next test.
        BWRemoveConsumer(this);
        ServerConfig::singleton()->clearHostInfo();
        engine::Clock::release();
    }

    // Adds "id:n " for a JSON payload and "id " for anything else. A payload without an n leaves
    // the colon with nothing behind it. Returning true keeps the message from consumers further
    // down the list.
    bool onMessage(int32_t id, engine::Object* payload) {
        const auto* json = dynamic_cast<JsonObject*>(payload);
        heard += std::to_string(id) + (json ? ":" + json->parsedDict["n"].text() : "") + " ";
        return true;
    }

    // Runs frames until the game has heard as much, or ten seconds have passed.
    const std::string& hears(const std::string& expected) {
        // Only the length is compared here, so a wrong message of the same length ends the wait
        // too and the caller's comparison shows it.
        for (int frame = 0; frame < 10'000 && heard.size() < expected.size(); ++frame) {
            EngineExtension::singleton()->handleMsg();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return heard;
    }

    std::string heard;
    BSDAsyncSocket transport;
};

} // namespace

TEST_F(Transport, CarriesMessagesBothWays) {
    const Listener harbour;
    useServerAt(harbour.port);
    // Both messages are written before the harbour has accepted anybody. They have to wait in the
    // transport and then arrive in the order of writing.
    transport.writeData(R"({"type":1})", 12, 1);
    transport.writeData("", 19, 1);

    Wire server = harbour.accept();
    const auto first = server.hear(), second = server.hear();
    ASSERT_TRUE(first && second);
    EXPECT_EQ(first->text, R"({"type":1})");
    EXPECT_EQ(second->messageClass, 19);
    EXPECT_TRUE(transport.getNetWorkState());

    server.say(12, 1, R"({"n":1})");
    // A text that is no JSON and a message of eight bytes with no text at all are still delivered,
    // with an empty n. The last message proves that reading goes on in step after them.
    server.say(12, 1, "no JSON");
    server.sayBytes("KV\x0C\x01\x08\x08\0\0"s);
    server.say(12, 1, R"({"n":2})");
    EXPECT_EQ(hears("268:1 268: 268: 268:2 "), "268:1 268: 268: 268:2 ");
}

// Their ids belong to events inside the game: 21023, for one, would log somebody in.
TEST_F(Transport, LetsNoServerRaiseTheGamesOwnEvents) {
    const Listener harbour;
    useServerAt(harbour.port);
    transport.writeData("", 1, 4);
    Wire server = harbour.accept();
    // 21023 is 82 * 256 + 31, so this is command 82 of class 31. It would be heard under the very
    // id the fixture listens to.
    server.say(21023 % 256, 21023 / 256, R"({"n":1})");
    server.say(noServerAnswers % 256, noServerAnswers / 256, R"({"n":2})");
    // An ordinary message closes the row. Had one of the two before it come through, it would
    // stand in front of this one.
    server.say(12, 1, R"({"n":3})");
    EXPECT_EQ(hears("268:3 "), "268:3 ");
}

TEST_F(Transport, SendsFriendsToSeaWhenItsServerAnswers) {
    const Listener harbour;
    SocialInfo::singleton()->AddVisitFriendObj({});
    EXPECT_EQ(NpcMgr::singleton()->getNetState(), _netWorkOffline);
    useServerAt(harbour.port);
    // A listening socket is enough for a connection, so nobody accepts here. No frame is run
    // either: the friends' state has to change within connect itself.
    EXPECT_TRUE(transport.connect());
    EXPECT_EQ(NpcMgr::singleton()->getNetState(), _netWorkOnline);
    // Both singletons outlive the test, which itself counts on finding the state offline.
    NpcMgr::singleton()->setNetState(_netWorkOffline);
    SocialInfo::cleanupSingleton();
}

TEST_F(Transport, OpensANewConnectionAfterALostOne) {
    const struct {
        const char* name;
        std::function<void(Wire&, BSDAsyncSocket&)> accident;
    } cases[] = {
        {"the server closes", [](Wire& server, BSDAsyncSocket&) { server.hangUp(); }},
        {"the game closes", [](Wire&, BSDAsyncSocket& transport) { transport.onDisconnect(); }},
        {"half a message, then the end",
         [](Wire& server, BSDAsyncSocket&) {
             // Twelve bytes are more than the eight of a message without text, but less than this
             // whole message. Its 9 must not turn up in what is heard below.
             server.sayBytes(MessageFrame::pack(12, 1, R"({"n":9})").substr(0, 12));
             server.hangUp();
         }},
        {"a length that cannot be",
         [](Wire& server, BSDAsyncSocket&) { server.sayBytes("KV\x0C\x01\x08\x07\0\0"s); }},
    };
    const Listener harbour;
    useServerAt(harbour.port);
    for (const auto& c : cases) {
        heard.clear();
        transport.writeData("", 1, 4);
        Wire server = harbour.accept();
        server.say(12, 1, R"({"n":1})");
        EXPECT_EQ(hears("268:1 "), "268:1 ") << c.name;

        c.accident(server, transport);
        // The loss is noticed on another thread. A message written before that could still go to
        // the old connection.
        for (int wait = 0; wait < 10'000 && transport.getNetWorkState(); ++wait)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        transport.writeData("", 1, 4);
        Wire next = harbour.accept();
        next.say(12, 1, R"({"n":2})");
        EXPECT_EQ(hears("268:1 268:2 "), "268:1 268:2 ") << c.name;
        // The next case must start without a connection, or its first message would travel on this
        // one and the harbour would wait for a caller in vain.
        transport.onDisconnect();
    }
}

TEST_F(Transport, IsFreedFromAServerThatStopsReading) {
    const Listener harbour;
    useServerAt(harbour.port);
    std::string noise;
    // Unsigned overflow wraps, so the noise is the same in every run.
    for (uint32_t draw = 1; noise.size() < MessageFrame::longestText; draw = draw * 1664525 + 1013904223)
        noise += char(draw >> 24);
    for (int i = 0; i < 40; ++i) transport.writeData(noise, 10, 6);
    // It stays open but is never read. Forty of the longest messages pile up until sending can get
    // stuck; a closed Wire would make sending fail instead.
    const Wire deaf = harbour.accept();
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    transport.clearSendBuffer();
    transport.onDisconnect();
    transport.writeData("", 1, 4);
    // Command 4 must come first on the new connection. A leftover of the noise would show command
    // 6.
    EXPECT_EQ(harbour.accept().hear().value_or(Wire::Message()).command, 4);
}

// A full harbour lets callers wait for minutes.
TEST_F(Transport, EndsWhileItStillWaitsForAServer) {
    const Listener harbour(0);
    // This caller is never accepted and fills the harbour, so the transport's own attempt gets no
    // answer.
    const Wire berth = Wire::to(harbour.port);
    useServerAt(harbour.port);
    transport.writeData("", 1, 4);
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    // The attempt is still open here. What is tested comes after this line: the fixture must be
    // destroyed without waiting for the attempt to end.
    EXPECT_FALSE(transport.getNetWorkState());
}

TEST_F(Transport, ChangesToTheGamesServersWithoutWaitingForOne) {
    const Listener harbour(0);
    const Wire berth = Wire::to(harbour.port);
    useServerAt(harbour.port);
    const auto start = std::chrono::steady_clock::now();
    ServerConfig::singleton()->changeServerConnect();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(1));
}

TEST_F(Transport, WaitsFiveSecondsAfterARoundWithoutAnAnswer) {
    // The clock counts microseconds. The million seconds in front keep the time positive even at
    // -3600.
    const auto second = [](int64_t seconds) { engine::Clock::set((1'000'000 + seconds) * 1'000'000); };
    second(0);
    // The Listener is gone at the end of this statement, so nobody listens at its port and
    // attempts are refused at once.
    useServerAt(Listener().port);
    const struct {
        int64_t at;
        const char* heard;
    } attempts[] = {
        {10, "1016 "},      {13, "1016 "},      {14, "1016 "},
        {15, "1016 1016 "}, {17, "1016 1016 "}, {-3600, "1016 1016 1016 "}, // the clock was set back
    };
    for (const auto& attempt : attempts) {
        second(attempt.at);
        EXPECT_FALSE(transport.connect());
        EngineExtension::singleton()->handleMsg();
        EXPECT_EQ(heard, attempt.heard) << "at second " << attempt.at;
    }
}

TEST_F(Transport, DropsWhatIsSaidWithoutANetwork) {
    const Listener harbour;
    useServerAt(harbour.port);
    g_NetworkState = false;
    // This message is dropped, not kept for later: the first thing the server hears is class 17,
    // not class 1.
    transport.writeData("", 1, 4);
    g_NetworkState = true;
    transport.writeData("", 17, 1);
    EXPECT_EQ(harbour.accept().hear().value_or(Wire::Message()).messageClass, 17);
}

TEST_F(Transport, KeepsCredentialsOutOfTheLog) {
    const Listener harbour;
    useServerAt(harbour.port);
    testing::internal::CaptureStderr();
    transport.writeData(R"({"udid":"secret-1"})", 10, 7);
    Wire server = harbour.accept();
    server.say(10, 4, R"({"n":1,"udid":"secret-2"})");
    server.say(17, 1, R"({"n":2,"word":"public"})");
    EXPECT_EQ(hears("1034:1 273:2 "), "1034:1 273:2 ");
    const std::string log = testing::internal::GetCapturedStderr();
    EXPECT_EQ(log.find("secret"), std::string::npos) << log;
    // The harmless word must be there, or an empty log would pass the check above.
    EXPECT_NE(log.find("public"), std::string::npos) << log;
}
