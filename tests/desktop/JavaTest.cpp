/*
 * Runs the app's Java part in this process and checks the calls that cross between it and the
 * game: stored texts and numbers, web addresses, files, login, friends, pictures and purchases.
 * Java is started once for the suite, while each test launches the app on a fresh folder;
 * launching it again on the same folder plays a restart. Results often arrive in two steps, first
 * as a job for the main thread and then as a notice on the message bus, so tests run both queues
 * by hand. The last tests go through the whole game application.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <clocale>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <thread>

#include "controller/LoadProgress.h"
#include "controller/SaveProgress.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameApplication.h"
#include "foundation/GameMessages.h"
#include "foundation/JavaCalls.h"
#include "foundation/ServerConfig.h"
#include "model/GameModel.h"
#include "platform/desktop/JavaHost.h"
#include "platform/desktop/PackInstaller.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Files.h"
#include "platform/engine/MainThread.h"
#include "platform/engine/Menu.h"
#include "tests/Built.h"
#include "tests/TemporaryFolder.h"
#include "tests/Wire.h"
#include "ui/frame/GameView.h"
#include "foundation/Settings.h"

// Java and the graphics drivers never give back what they have: a leak checker would see nothing else.
extern "C" int __lsan_is_turned_off() { return 1; }

namespace {

// The app's real Java part, on a device that has just been unpacked.
struct App : testing::Test {
    // The environment has to be complete before Java starts, as the running machine and the
    // programs it calls take it over from this process.
    static void SetUpTestSuite() {
        // A console that knows no letters but the English ones.
        setenv("LC_ALL", "C", 1);
        // Its opener only notes what it is given.
        desktop = std::make_unique<TemporaryFolder>();
        // Writes each argument on a line of its own into a log beside the script, so an address
        // that had been split or altered would show.
        const std::string opener = desktop->write("xdg-open", "#!/bin/sh\nprintf '%s\\n' \"$@\" >> \"$0.log\"\n");
        std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
        // The player's name is in the path of all that he keeps.
        const std::string home = desktop->path + "Jørgen";
        std::filesystem::create_directory(home);
        setenv("TMPDIR", home.c_str(), 1);
        setenv("PATH", (desktop->path + ":" + std::getenv("PATH")).c_str(), 1);
        ASSERT_TRUE(JavaHost::start(built("")));
    }
    static void TearDownTestSuite() {
        unsetenv("TMPDIR");
        desktop.reset();
    }
    App() { JavaHost::launchApp(folder.path); }
    ~App() override {
        // No notice of this test reaches the next one.
        engine::MainThread::runPosted();
        // This comes second, because a posted job may itself put a notice on the bus.
        EngineExtension::singleton()->handleMsg();
    }

    // The button of a box, from 0.
    static void press(const engine::Node& node, int64_t number) {
        // Goes over a copy of the children, since a button may take its box off the scene while
        // the loop still runs. A press ends the search on its own level only; the levels above go
        // on with their copies.
        for (const auto& child : std::vector(node.children())) {
            auto* const button = dynamic_cast<engine::MenuItem*>(child.get());
            if (button && button->tag() == number) return button->activate();
            press(*child, number);
        }
    }

    // The opener and the home folder serve the whole suite, unlike the data folder below, which is
    // new for each test.
    static inline std::unique_ptr<TemporaryFolder> desktop;
    const TemporaryFolder folder;
};

} // namespace

TEST_F(App, TellsWhereItsDataAre) {
    EXPECT_EQ(engine::Files::writablePath(), folder.path);
    EXPECT_EQ(getPathDatadataJNI(), folder.path);
    EXPECT_STREQ(std::localeconv()->decimal_point, ".");
}

TEST_F(App, KeepsTextsAndNumbersOverRestarts) {
    // Chosen to hurt a file of keys and values: an empty text, signs such as = and # with a line
    // break, letters beyond 16 bits, and great length. Each text is part of its key too, so keys
    // are tried in the same way.
    const std::string texts[] = {"", "Ahoy", "Ærø = [1]\n#2", "海賊 ⛵ 🏴‍☠️", std::string(3000, 'x')};
    for (const std::string& text : texts) storeStringToXMLJNI("key of " + text, text);
    saveNumWithKeyJNI("OpenMusic", 0);
    saveNumWithKeyJNI("least", INT32_MIN);
    JavaHost::launchApp(folder.path);
    // The default differs from each text, so the empty one has to be found as stored and not as
    // missing.
    for (const std::string& text : texts) EXPECT_EQ(reStoreStringToXMLJNI("key of " + text, "?"), text);
    EXPECT_EQ(getNumWithKeyJNI("OpenMusic", 1), 0);
    EXPECT_EQ(getNumWithKeyJNI("least", 1), INT32_MIN);
    EXPECT_EQ(getNumWithKeyJNI("never set", 7), 7);
    EXPECT_EQ(reStoreStringToXMLJNI("never set", "⛵"), "⛵");
}

TEST_F(App, RemembersEachSwitchOfTheSettings) {
    bool* const switches[] = {&Settings::IsOpenMusic, &Settings::IsOpenSound, &Settings::IsOpenEffect,
                              &Settings::IsOpenLocalNotice};
    // One switch is off in each round. For music the file gets off, on, on, on; memory is then
    // turned to the exact opposite, so loading has to correct all four.
    for (const bool* off : switches) {
        for (bool* each : switches) *each = each != off;
        SaveProgress::singleton()->saveSettingFile();
        for (bool* each : switches) *each = each == off;
        LoadProgress::singleton()->LoadSettingFile();
        for (const bool* each : switches) EXPECT_EQ(*each, each != off);
    }
    // The switches are shared by the whole program, and later tests expect them on.
    for (bool* each : switches) *each = true;
}

TEST_F(App, KeepsAFileThatItCannotReadAndGoesOnWithItsCopy) {
    const std::string file = folder.path + "texts.properties";
    // The last two are readable as they stand, one being empty and one cut off within a value.
    // They must be noticed as well.
    const struct {
        std::string bytes, keptAs;
    } cases[] = {
        {"account = \\u12", ".unreadable"},
        {"account = secret\n" + std::string(100, '\0'), ".unreadable2"},
        {"captain = \xFF", ".unreadable3"},
        {"", ".unreadable4"},
        {"captain = Ann\naccount = sec", ".unreadable5"},
    };
    std::string account = "none";
    for (const auto& c : cases) {
        folder.write("texts.properties", c.bytes);
        // Looks like a save that was broken off. It must be gone after the start, and its text
        // must never be taken for the account.
        const std::string unfinished = folder.write("texts.properties.new", "account = secret");
        JavaHost::launchApp(folder.path);
        EXPECT_FALSE(std::filesystem::exists(unfinished));
        // The copy has what the round before stored: none at first, then the text that ends in
        // .unreadable, and so on.
        EXPECT_EQ(reStoreStringToXMLJNI("account", "none"), account);
        storeStringToXMLJNI("account", account = "after " + c.keptAs);
        // The damaged bytes are kept under the next free name, so an earlier one is not
        // overwritten.
        EXPECT_EQ(engine::Files::readPath(file + c.keptAs), c.bytes);
    }
    // A file that is gone comes back from the copy, and then serves without it.
    for (const char* lost : {"", ".copy"}) {
        std::filesystem::remove(file + lost);
        JavaHost::launchApp(folder.path);
        EXPECT_EQ(reStoreStringToXMLJNI("account", "none"), account) << lost;
        // Only the owner may read the copy, even when it has just been made anew.
        EXPECT_EQ(std::filesystem::status(file + ".copy").permissions(), std::filesystem::perms(0600));
    }
}

TEST_F(App, PassesBrokenTextsAsReadableOnes) {
    // Each byte that belongs to no whole letter becomes one replacement mark, EF BF BD. Two of the
    // three bytes of a ship give two marks, and half of a surrogate pair gives three.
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

TEST_F(App, OpensOnlyWebAndMailAddresses) {
    // Among them are a local file, a program, an option for the opener itself, a script, and a web
    // address with a space in it.
    const char* refused[] = {"file:///etc/passwd", "/bin/sh", "-h", "javascript:alert(1)", "", "http://two words"};
    for (const char* address : refused) AndroidOpenURLJNI(address);
    AndroidOpenURLJNI("https://sea.example/?a=1&b=$(reboot)'");
    const auto opened = [] { return engine::Files::readPath(desktop->path + "xdg-open.log").value_or(""); };
    // The opener is a process of its own, so its log may come late. This waits up to 1000 times 10
    // ms, ten seconds.
    for (int i = 0; i < 1000 && opened().empty(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    // One line in the log means that none of the refused addresses came through, and that no shell
    // has touched the signs in this one.
    EXPECT_EQ(opened(), "https://sea.example/?a=1&b=$(reboot)'\n");
}

TEST_F(App, DeletesOnlyTheGamesOwnFiles) {
    const TemporaryFolder elsewhere;
    const std::string letter = elsewhere.write("letter", "dear aunt");
    const std::string face = folder.write("HeadImage/7.png", "face");
    // Begins in the game's own picture folder, climbs out of it and comes down in the other one. A
    // check of the beginning alone would let the letter be deleted.
    const std::string detour = folder.path + "HeadImage/../../" + letter.substr(letter.rfind("brinewake-"));
    for (const std::string& path : {letter, detour, face}) delFileJNI(path);
    EXPECT_TRUE(std::filesystem::exists(letter));
    EXPECT_FALSE(std::filesystem::exists(face));
}

TEST_F(App, LogsInOnTheMainThreadInTheNextFrame) {
    PlaydeckUUID.clear();
    std::vector<uint32_t> heard;
    const auto onNotice = [&](int32_t id, engine::Object*) { return heard.push_back(id), true; };
    EngineExtension::singleton()->registerConsumerForMsg(this, onNotice, messagePlaydeckLoginComplete);

    // Calls from a foreign thread, as Java does. After the join the call is over, and still the
    // account may not be set before the main thread runs its jobs.
    std::thread(EnterPlaydeckJNI).join();
    EXPECT_EQ(PlaydeckUUID, "") << "not on Java's own thread";
    engine::MainThread::runPosted();
    EXPECT_GT(PlaydeckUUID.size(), 16u);
    EXPECT_FALSE(PlaydeckUserID.empty());
    EXPECT_TRUE(heard.empty()) << "the bus brings the notice";
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(heard, std::vector<uint32_t>{messagePlaydeckLoginComplete});

    const std::string account = PlaydeckUUID;
    // The same folder again, so the account has to come from what was stored there.
    JavaHost::launchApp(folder.path);
    EnterPlaydeckJNI();
    engine::MainThread::runPosted();
    EXPECT_EQ(PlaydeckUUID, account) << "one account for life";
    // The consumer writes to a local vector, and the second login has left a notice waiting. The
    // fixture's destructor handles the bus after that vector is gone, so the consumer must be
    // removed here.
    BWRemoveConsumer(this);
}

// The game server stands in for the social platform.
TEST_F(App, FindsFriendsOnTheGameServer) {
    const Listener harbour;
    useServerAt(harbour.port);
    BSDAsyncSocket* socket = BSDAsyncSocket::singleton();
    // Makes the socket count as unconnected, so the first request finds nobody to ask.
    socket->onDisconnect();
    RequestFriendsInfoJNI();
    EXPECT_EQ(getFriendNumJNI(), 0) << "nobody waits for a server that isn't there";

    EXPECT_FALSE(IsBindPlatformJNI());
    EXPECT_FALSE(getMyFacebookIdJNI());
    BeginBindPlatformJNI();
    const std::string id = getMyFacebookIdJNI().value_or("");
    EXPECT_GT(id.size(), 16u);
    EXPECT_FALSE(getMyFacebookNameJNI().value_or("").empty());
    // Logging out ends the binding but not the identity: the next binding gives the same id.
    LogoutFacebookJNI();
    EXPECT_FALSE(IsBindPlatformJNI());
    BeginBindPlatformJNI();
    EXPECT_EQ(getMyFacebookIdJNI(), id) << "friends know him by it";

    socket->startSendRecvThread();
    while (!socket->connect()) std::this_thread::sleep_for(std::chrono::milliseconds(100));
    RequestFriendsInfoJNI();
    Wire server = harbour.accept();
    // Silence becomes an empty message, which fails the comparison below instead of stopping the
    // test.
    const auto question = server.hear().value_or(Wire::Message{});
    EXPECT_EQ(StringWithFormat("%d/%d", question.messageClass, question.command), "2/22");
    server.say(2, 22, R"({"list":[{"id":"fb-2","name":"Bjørn ⛵"},{"id":"fb-3","name":""}]})");
    // The answer comes in on the socket's thread and takes effect only when the bus is handled, so
    // the loop has to do both, wait and handle.
    for (int i = 0; i < 1000 && getFriendNumJNI() == 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        EngineExtension::singleton()->handleMsg();
    }
    EXPECT_EQ(getFriendNumJNI(), 2);
    EXPECT_EQ(getFriendIdAtIndexJNI(0), "fb-2");
    EXPECT_EQ(getFriendNameAtIndexJNI(0), "Bjørn ⛵");
    // One past the last friend gives an empty name instead of failing.
    EXPECT_EQ(getFriendNameAtIndexJNI(2), "");
}

TEST_F(App, GivesEachCaptainAFaceOfHisOwn) {
    const TemporaryFolder elsewhere;
    // Used as a file name, this id would lead out of the picture folder into another one.
    const std::string stranger = "../../" + elsewhere.path.substr(elsewhere.path.rfind("brinewake-")) + "face";
    const std::string ids[] = {"fb-2", "", stranger, "a\\b", "fb-3"};
    sendmineUsersCountToJavaJNI(5);
    for (const std::string& id : ids) sendmineUsersIdToJavaJNI(id);
    AndroidImageDownloadJNI(2);
    const auto face = [&](const std::string& id) {
        return engine::Files::readPath(folder.path + "MineUser/" + id + ".png").value_or("");
    };
    // Waits for the last id of the list; the checks below take the earlier ones to be finished by
    // then.
    for (int i = 0; i < 1000 && face("fb-3").empty(); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(face("fb-2").starts_with("\x89PNG"));
    EXPECT_NE(face("fb-2"), face("fb-3"));
    // Five ids and two pictures: the empty id, the one with a backslash and the one that climbs
    // out get none.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path + "MineUser"),
                            std::filesystem::directory_iterator()),
              2);
    EXPECT_TRUE(std::filesystem::is_empty(elsewhere.path));
}

TEST_F(App, FillsThePurseFromTheFirstLookOn) {
    constexpr int32_t dearest = 5;
    // The purse cannot pay for this pack. Asking for it is enough to note the day from which the
    // purse is filled.
    InAppPurchaseJNI(dearest, "7_20250101900");
    const int32_t today = getNumWithKeyJNI("purseDay", 0);
    ASSERT_GT(today, 0) << "he was told that every day brings more";
    saveNumWithKeyJNI("purseDay", today - 4);
    InAppPurchaseJNI(dearest, "7_20250101900");
    // It starts with 2'000 and gains 500 a day: 2'000 + 4 * 500 = 4'000.
    EXPECT_EQ(getNumWithKeyJNI("purse", 0), 4'000);
}

// The boxes stand on the scene, the last one in front.
TEST_F(App, SellsGoldForPlayMoneyThatHeAgreesToPay) {
    const auto scene = engine::make<engine::Node>();
    engine::Director::singleton().runScene(scene);
    GameModel* model = GameModel::singleton();
    model->setGold(0);
    enum { Pay, NotNow };
    const auto buy = [&](int64_t answer) {
        // 9.99 each, and there are 20.00 in the purse.
        constexpr int32_t pack = 1;
        // Clears older boxes, so that the last child is the one this purchase opens.
        scene->removeAllChildren();
        InAppPurchaseJNI(pack, "7_20250101900");
        // The box is opened by a job for the main thread, and what follows from the answer comes
        // the same way, so the jobs run before and after the press.
        engine::MainThread::runPosted();
        ASSERT_FALSE(scene->children().empty());
        press(*scene->children().back(), answer);
        engine::MainThread::runPosted();
    };
    buy(NotNow);
    EXPECT_EQ(model->getGold(), 0);
    // Two packs cost 19.98 and leave 0.02, so the third attempt brings no gold.
    for (const int64_t gold : {110, 220, 220}) {
        buy(Pay);
        EXPECT_EQ(model->getGold(), gold);
    }
    EXPECT_EQ(getNumWithKeyJNI("purse", 0), 2);
    EXPECT_EQ(getNumWithKeyJNI("orders", 0), 2) << "the server counts each order once";
    // Three weeks later.
    saveNumWithKeyJNI("purseDay", getNumWithKeyJNI("purseDay", 0) - 21);
    buy(Pay);
    // 2 left over and 21 days of 500 make 10'502, less the 999 for this pack.
    EXPECT_EQ(getNumWithKeyJNI("purse", 0), 10'502 - 999);
    saveNumWithKeyJNI("purseDay", getNumWithKeyJNI("purseDay", 0) - 100);
    buy(Pay);
    // The 9'503 and a hundred days of 500 would be far more than the 15'000 at which the purse is
    // full.
    EXPECT_EQ(getNumWithKeyJNI("purse", 0), 15'000 - 999) << "it holds no more";
    model->setGold(0);
    engine::Director::singleton().runScene(nullptr);
}

TEST_F(App, AsksTheServerInOrderOnTheWayBack) {
    const Listener harbour;
    useServerAt(harbour.port);
    BSDAsyncSocket::singleton()->startSendRecvThread();
    // The clock counts in microseconds and is held still, so the step below is exactly one minute
    // of play.
    engine::Clock::set(1'700'000'000'000'000);
    GameModel::singleton()->updateGameStartTime();
    engine::Clock::advance(60'000'000);

    GameApplication game;
    game.enterBackground();
    game.enterForeground();

    Wire server = harbour.accept();
    std::string heard;
    // Reads the first three messages in the order they were sent, since the order itself is what
    // is tested.
    for (int i = 0; i < 3; ++i) {
        const auto message = server.hear().value_or(Wire::Message{});
        heard += StringWithFormat("%d/%d ", message.messageClass, message.command);
    }
    EXPECT_EQ(heard, "10/5 16/9 17/1 ") << "the time played, the login award, the server's time";
    // Gives the clock back to real time; it would stand still for later tests otherwise.
    engine::Clock::release();
}

// From the first frame to the login, as a new player goes through it; the next time there is no news.
TEST_F(App, ShowsTheNewsOnceAndLogsIn) {
    ASSERT_TRUE(installPack(built("pack/data"), folder.path));
    engine::Files::setPackagePath(built("pack/package/"));
    engine::Director& director = engine::Director::singleton();
    // The second round starts on the same folder, where the first has left the note that the news
    // was seen.
    for (const bool isNew : {true, false}) {
        // Account and view outlive a round, so both are cleared; a leftover account would pass for
        // a login.
        PlaydeckUUID.clear();
        GameView::cleanupSingleton();
        GameApplication game;
        ASSERT_TRUE(director.start(game, {.headless = true}));
        // Nothing may go to a server that runs on this machine.
        ServerConfig::singleton()->clearHostInfo();
        // Five short frames are enough for a login when no news is in the way. In the first round
        // the account must still be empty after them, and the login follows only when the back
        // button has closed the news.
        for (int i = 0; i < 5; ++i) director.step(0.03f);
        EXPECT_EQ(PlaydeckUUID.empty(), isNew) << "the news wait for the player";
        if (isNew) director.pressBack();
        for (int i = 0; i < 5; ++i) director.step(0.03f);
        EXPECT_FALSE(PlaydeckUUID.empty());
        director.close();
        JavaHost::launchApp(folder.path);
    }
}
