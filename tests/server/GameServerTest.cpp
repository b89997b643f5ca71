/*
 * Starts the real server program and talks to it over real connections. Each test gets a program
 * with a folder of its own; restart ends it and starts another on the same folder and ports, so
 * only what was written to disk lives on. Most tests speak through bare wires and check accounts,
 * records and bad input, while one lets the game's own network code do the talking.
 */
#include <gmock/gmock.h>

#include <chrono>
#include <fstream>
#include <iterator>
#include <map>
#include <thread>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/RecordCommands.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "tests/ServerProgram.h"
#include "tests/TemporaryFolder.h"
#include "tests/Wire.h"

using namespace std::string_literals;

namespace {

class Server : public testing::Test {
protected:
    // Opens a new connection with each call, and the server knows no captain on it until a message
    // has shown one.
    Wire call() const { return Wire::to(uint16_t(program->loginPort)); }

    // The role that an account gets on a connection of its own.
    std::string roleOf(const std::string& udid, const std::string& device) const {
        Wire wire = call();
        return logIn(wire, udid, device);
    }
    // Turns a refusal into a text that is no role, so that callers can compare it like any other
    // answer.
    static std::string logIn(Wire& wire, const std::string& udid, const std::string& device) {
        const auto answer =
            wire.ask(1, 1, StringWithFormat(R"({"deviceid":"%s","UDID":"%s"})", device, udid)).body();
        return answer["result"].toInt() == 0 ? answer["role_id"].text() : "refused";
    }

    // The fleet is JSON inside a JSON text. The backslashes stand in a raw string, so they do
    // travel to the server.
    static std::string record(const std::string& role, const std::string& udid, int32_t count) {
        return StringWithFormat(R"({"SaveCount":%d,"Gold":7,"RoleID":"%s","udid":"%s","Fleet":"{\"Sailor\":3}"})",
                                count, role, udid);
    }
    // Gives 0 for a record that was stored; a refused one gives something else, such as -1.
    static int32_t upload(Wire& wire, const std::string& text) {
        return wire.ask(10, 6, text).body()["result"].toInt();
    }
    static engine::Value download(Wire& wire, const std::string& udid, const std::string& device) {
        return wire.ask(10, 7, StringWithFormat(R"({"udid":"%s","AppVersion":"1","deviceid":"%s"})", udid, device))
            .body();
    }

    void restart(int signal) {
        // The ports have to be read before emplace destroys the program that knows them. Keeping
        // them lets a client that knew the old server find the new one.
        const int login = program->loginPort, game = program->gamePort;
        program->end(signal);
        program.emplace(folder.path, login, game);
    }

    // Declared before the program and so destroyed after it: the folder must outlast the server
    // that writes there.
    const TemporaryFolder folder;
    // An optional, so that restart can put another program in its place; in_place starts the first
    // one at once.
    std::optional<ServerProgram> program{std::in_place, folder.path};
};

} // namespace

// The rows build on each other and must keep their order. Cat, for one, first comes with a device
// only, then with an account on that device, then without the account again, and has to stay one
// captain.
TEST_F(Server, GivesEachAccountItsRole) {
    const struct {
        const char *name, *udid, *device, *captain;
    } logins[] = {
        {"the first player", "udid-a", "phone", "Ann"},
        {"again", "udid-a", "phone", "Ann"},
        {"her new device", "udid-a", "tablet", "Ann"},
        {"somebody else on the tablet", "udid-b", "tablet", "Bob"},
        {"before the account platform answers", "", "desktop", "Cat"},
        {"and after it did", "udid-c", "desktop", "Cat"},
        {"a day on which it does not", "", "desktop", "Cat"},
        {"what is no SQL", "' OR 1=1 --", "x", "Dan"},
    };
    std::map<std::string, std::string> captains;
    for (const auto& login : logins) {
        const std::string role = roleOf(login.udid, login.device);
        // emplace leaves a known role as it is and returns the entry it has. If Bob were given
        // Ann's role, the entry would still say Ann and differ from his row.
        EXPECT_EQ(captains.emplace(role, login.captain).first->second, login.captain) << login.name;
    }
    // The other half of the check: a captain who got two roles would make this more than four.
    EXPECT_EQ(captains.size(), 4u);
    EXPECT_EQ(roleOf("", ""), "refused");
}

TEST_F(Server, KeepsTheRecordForItsOwner) {
    // One comes through each port, as both have to serve logins and records.
    Wire ann = call(), bob = Wire::to(uint16_t(program->gamePort));
    const std::string roleA = logIn(ann, "udid-a", "phone"), roleB = logIn(bob, "udid-b", "desktop");
    // With no record stored yet, the answer asks for a reset instead.
    EXPECT_EQ(download(ann, "udid-a", "phone")["Reset"].toInt(), 1);
    EXPECT_EQ(upload(ann, record(roleA, "udid-a", 12)), 0);

    const auto stored = download(ann, "udid-a", "phone");
    EXPECT_EQ(stored["result"].text(), "0");
    EXPECT_EQ(stored["SaveCount"].toInt(), 12);
    // The text inside comes back as it was before it was escaped.
    EXPECT_EQ(stored["Fleet"].text(), R"({"Sailor":3})");
    EXPECT_FALSE(stored.has("udid"));

    // Bob is logged in properly, but the record names ann's role.
    EXPECT_NE(upload(bob, record(roleA, "udid-b", 99)), 0) << "a stranger writes";
    EXPECT_NE(download(bob, "udid-x", "phone-x")["result"].toInt(), 0) << "a stranger reads";
    // Still 12 and not 99, so the refused upload has left no trace.
    EXPECT_EQ(download(ann, "udid-a", "phone")["SaveCount"].toInt(), 12);
}

TEST_F(Server, RemembersEverythingOverARestart) {
    Wire before = call();
    const std::string role = logIn(before, "udid-a", "phone");
    EXPECT_EQ(upload(before, record(role, "udid-a", 5)), 0);
    // SIGKILL leaves the server no time to save anything, so the record must have been on disk
    // when the upload was answered. SIGTERM is the orderly end.
    for (const int signal : {SIGKILL, SIGTERM}) {
        restart(signal);
        // The game does not log in again: its next message shows whose it is.
        Wire after = call();
        // A new connection belongs to nobody yet, and a role named in a record with an empty udid
        // doesn't change that.
        EXPECT_EQ(upload(after, record(role, "", 6)), -1);
        // The role together with the device it logged in from is enough to make the connection
        // hers, so the same upload works on the next line.
        after.ask(17, 1, R"({"client_time":"1","roleid":")" + role + R"(","deviceid":"phone"})");
        EXPECT_EQ(upload(after, record(role, "", 7)), 0);
        EXPECT_EQ(download(after, "udid-a", "phone")["SaveCount"].toInt(), 7);
    }
    EXPECT_EQ(program->end(), 0);

    // Read after the server has ended, so that nobody is writing to it. Neither id may stand in
    // the file the way it was sent.
    std::ifstream file(folder.path + "server.sqlite", std::ios::binary);
    const std::string bytes(std::istreambuf_iterator<char>(file), {});
    EXPECT_EQ(bytes.find("udid-a"), std::string::npos);
    EXPECT_EQ(bytes.find("phone"), std::string::npos);
}

// The road from the launch to the record, with everything real but the screens.
TEST_F(Server, LogsTheGameInAndKnowsItAgainAfterARestart) {
    struct LaunchScreen : GameListener {
        // The colons are needed: inside this struct, player alone would be the member and not the
        // function.
        void eventBeginLoadRecord() override { player = ::player().getRoleID(); }
        int64_t player = 0;
    } screen;
    std::string role;
    // Listens for the downloaded record and keeps its role. The key is class 10 plus 256 times
    // command 7, which makes 1802.
    EngineExtension::singleton()->registerConsumerForMsg(
        &screen,
        [&](int32_t, engine::Object* answer) {
            role = static_cast<JsonObject*>(answer)->parsedDict["RoleID"].text();
            return false;
        },
        10 + 256 * 7);
    // Runs the game's message loop by hand, as no engine does it here. It gives up after 10,000
    // rounds of at least a millisecond each, so a lost answer fails the test instead of hanging
    // it.
    const auto playUntil = [](const auto& condition) {
        for (int frame = 0; frame < 10'000 && !condition(); ++frame) {
            EngineExtension::singleton()->handleMsg();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    };

    // Must come before the communication thread starts, or the game would call another server.
    useServerAt(program->loginPort);
    GameController* game = GameController::singleton();
    game->addObserver(ObserverKind::BeginLoadRecord, &screen);
    recordDesk().startupCommunicationThread();
    PackSend::singleton()->setUDID("udid-a");
    recordDesk().sendAppVersion();
    EXPECT_TRUE(playUntil([&] { return screen.player != 0; }));

    restart(SIGKILL);
    // The game has to notice the broken connection first; otherwise the request below could go
    // into the old socket and be lost.
    EXPECT_TRUE(playUntil([] { return !BSDAsyncSocket::singleton()->getNetWorkState(); }));
    PackSend::singleton()->downLoadAllRecord();
    EXPECT_TRUE(playUntil([&] { return !role.empty(); }));
    EXPECT_EQ(role, std::to_string(screen.player));
    // The consumer refers to variables of this test, so it has to go before they do.
    BWRemoveConsumer(&screen);
    BSDAsyncSocket::singleton()->onDisconnect();
}

TEST_F(Server, LeavesWhenItIsAlone) {
    // A second server with its own folder. It is given 0 for both ports, so the real one is read
    // from it afterwards.
    ServerProgram patient(folder.path + "alone/", 0, 0, "--leave-when-alone=1");
    Wire visitor = Wire::to(uint16_t(patient.loginPort));
    // Longer than the time set above, so a server that overlooked its silent visitor would be gone
    // by now.
    std::this_thread::sleep_for(std::chrono::milliseconds(1500));
    EXPECT_EQ(visitor.ask(1, 4, "").body()["upgrade"].text(), "0") << "somebody is there";
    visitor.hangUp();
    EXPECT_EQ(patient.wait(), 0);
}

TEST_F(Server, SaysWhichFileIsDamaged) {
    const std::string path = folder.write("damaged/server.sqlite", std::string(5000, 'x'));
    // The capture redirects the error stream itself, so it also gets what the started program
    // writes there.
    testing::internal::CaptureStderr();
    EXPECT_THROW(ServerProgram(folder.path + "damaged"), std::runtime_error);
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr(path));
}

TEST_F(Server, TakesOnlyPortsThatExist) {
    // Cut to 16 bits, 65536 + 4000 would be 4000, a port that exists. It has to be refused, not
    // wrapped.
    for (const int port : {-1, 65536 + 4000})
        EXPECT_THROW(ServerProgram(folder.path, port), std::runtime_error) << port;
}

TEST_F(Server, ServesOthersWhateverOneSends) {
    std::vector<Wire> visitors;
    // As many opening brackets as a message may hold, which puts a parser that calls itself for
    // each level to the test.
    const std::string bomb = MessageFrame::pack(10, 6, std::string(MessageFrame::longestText, '['));
    const std::string tooMuch = MessageFrame::pack(10, 6, std::string(MessageFrame::longestText + 1, ' '));
    // The s after a literal keeps zero bytes, at which a plain C string would end. The cases
    // include frames cut short, a text one byte too long and JSON of the wrong kind.
    const std::string cases[] = {
        "KV"s,
        bomb.substr(0, 100),
        bomb + bomb + bomb,
        tooMuch,
        "KV\x01\x01\x08\x07\0\0"s,
        "KV\x01\x01\x08\xFF\xFF\xFF"s + std::string(100'000, 'x'),
        std::string(100'000, '\xFF'),
        MessageFrame::pack(99, 99, "{}") + MessageFrame::pack(1, 1, "[]") + MessageFrame::pack(10, 7, "null"),
    };
    for (const auto& bytes : cases) {
        // Kept in the vector, so that the connections stay open while the others are served.
        visitors.push_back(call());
        visitors.back().sayBytes(bytes);
    }
    // More than the server seats, and one who never reads what he asked for.
    for (int i = 0; i < 600; ++i) visitors.push_back(call());
    // Its answers pile up unread, and the server may not wait for it.
    Wire deaf = call();
    for (int i = 0; i < 10'000; ++i) deaf.say(1, 4, "");
    EXPECT_GT(roleOf("udid-a", "phone"), "1");
    // An orderly end also shows that nothing above has brought the server down.
    EXPECT_EQ(program->end(), 0);
}
