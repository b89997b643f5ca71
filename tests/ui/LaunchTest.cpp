/*
 * Checks what the launch screen says and whether the veil blocks touches while the server is
 * silent, answers, answers late or sends a record that can't be read. Mostly there is no real
 * server: the tests send the notifications that the network would cause, and the countdowns
 * advance by notifications too. One test opens a true connection, to see how a new launch screen
 * behaves when the line already stands. The last two fixtures are plain stages, for the story's
 * pages and for a switch in the settings.
 */
#include <thread>

#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "online/PackSend.h"
#include "tests/Wire.h"
#include "tests/ui/GameStage.h"
#include "ui/launch/GameStoryView.h"
#include "ui/launch/LaunchContainer.h"
#include "ui/launch/SettingSwitch.h"

#include <gmock/gmock.h>

using engine::make;
using testing::HasSubstr;
using testing::Not;

namespace {

// The launch screen, and a harbour that says what the test says.
struct LaunchTest : GameStage {
    LaunchTest() {
        // The network state is global, so the destructor sets it back. The screen itself was made
        // earlier, with the other members, and is put on the layer here before the login is
        // announced to it.
        g_NetworkState = true;
        PackSend::singleton()->setUDID("");
        layer->addChild(launch);
        PackSend::singleton()->setUDID("the captain");
        notify(ObserverKind::PlaydeckLoginComplete, &GameListener::eventPlaydeckLoginComplete, true);
    }
    ~LaunchTest() override {
        launch->removeFromParent();
        PackSend::singleton()->setUDID("");
        g_NetworkState = false;
    }
    // Sends both countdowns in each round, so the tests needn't say which of them is running. A
    // step of 1.1 is a little more than a second, so that a round surely takes one off the count.
    void wait(int seconds) {
        while (seconds-- > 0) {
            notify(ObserverKind::Countdown, &GameListener::eventConnectCountdown, 1.1f);
            notify(ObserverKind::LoadRecordCountdown, &GameListener::eventLoadRecordCountdown, 1.1f);
        }
        play(12);
    }
    static void welcome() { notify(ObserverKind::BeginLoadRecord, &GameListener::eventBeginLoadRecord); }
    static void sendRecord(bool isReadable) {
        notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, isReadable);
    }
    std::string says() const { return textsOf(*launch); }
    static bool isVeiled() { return Veil::singleton()->isTouchEnabled(); }

    const engine::Ref<LaunchContainer> launch = make<LaunchContainer>();
    const std::string silence = "No answer";
    static constexpr engine::Point callAgain{480, 185};
};

} // namespace

TEST_F(LaunchTest, ASilentHarbourIsCalledAgain) {
    // The count begins at 30, so 29 rounds leave 1 and the thirtieth brings the message. The veil
    // has to go with it, or he couldn't press the button that calls again.
    wait(29);
    EXPECT_THAT(says(), HasSubstr("Hailing the harbour... 1"));
    EXPECT_TRUE(isVeiled());
    wait(1);
    EXPECT_THAT(says(), HasSubstr(silence));
    EXPECT_FALSE(isVeiled());

    press(callAgain);
    EXPECT_THAT(says(), HasSubstr("Hailing the harbour... 30"));
    EXPECT_THAT(says(), Not(HasSubstr(silence)));
    EXPECT_TRUE(isVeiled());
}

// His record couldn't be read when he left a level.
TEST_F(LaunchTest, WhoHasLostHisGameAsksForItThoughTheLineIsThere) {
    const Listener harbour;
    useServerAt(harbour.port);
    BSDAsyncSocket* line = BSDAsyncSocket::singleton();
    // Another thread makes the connection, so its state has to be awaited below before a screen is
    // made. The server's end is kept in a variable, which holds the line open for both cases.
    line->startSendRecvThread();
    recordDesk().sendAppVersion();
    const Wire server = harbour.accept();
    while (!line->getNetWorkState()) std::this_thread::yield();
    // With a game in the model and the line there, the new screen doesn't hail. After a reset
    // there is no game to go back to, and it hails in spite of the line.
    for (const bool hasGame : {true, false}) {
        if (hasGame) beginGame();
        else GameModel::singleton()->resetGameData();
        const auto title = show(make<LaunchContainer>());
        EXPECT_EQ(textsOf(*title).find("Hailing") == std::string::npos, hasGame);
    }
    ServerConfig::singleton()->clearHostInfo();
    line->onDisconnect();
}

TEST_F(LaunchTest, WithoutANetworkTheCountBeginsAnew) {
    g_NetworkState = false;
    // One round more than a silent server is given otherwise, and still the count stands at 30 and
    // no message comes.
    wait(31);
    EXPECT_THAT(says(), HasSubstr("Hailing the harbour... 30"));
    EXPECT_THAT(says(), Not(HasSubstr(silence)));
}

TEST_F(LaunchTest, ALateAnswerIsWelcome) {
    wait(30);
    welcome();
    EXPECT_THAT(says(), HasSubstr("Fetching your log... 30"));
    EXPECT_THAT(says(), Not(HasSubstr(silence)));
    // The harbour dies now, and its last letter comes all the same.
    wait(30);
    EXPECT_THAT(says(), HasSubstr(silence));
    sendRecord(true);
    EXPECT_THAT(says(), Not(HasSubstr(silence)));
    EXPECT_FALSE(isVeiled());
}

TEST_F(LaunchTest, AnUnreadableRecordIsNotAskedForEverySecond) {
    welcome();
    sendRecord(false);
    // The failure doesn't set the count back to 30. It goes on from 29, so 29 more rounds reach
    // the end, and a record that stays unreadable can't keep him waiting for ever.
    EXPECT_THAT(says(), HasSubstr("Hailing the harbour... 29"));
    wait(29);
    EXPECT_THAT(says(), HasSubstr(silence));
}

// The record that he came back to could not be read. Also without a network there is nothing else to play.
TEST_F(LaunchTest, WhoHasNoGameHailsTheHarbourByHimself) {
    GameModel::singleton()->loadBasicGameData();
    for (const bool hasGame : {true, false}) {
        GameModel::singleton()->resetGameData();
        if (hasGame) GameModel::singleton()->initNewGameInfo();
        for (const bool hasNetwork : {true, false}) {
            g_NetworkState = hasNetwork;
            const auto screen = show(make<LaunchContainer>());
            // Of the four cases just one stays quiet: a game in the model and no network.
            EXPECT_EQ(textsOf(*screen).find("Hailing") != std::string::npos, hasNetwork || !hasGame)
                << hasGame << hasNetwork;
            // Taken away before the next case, so that two of these screens never stand on the
            // layer together.
            screen->removeFromParent();
        }
    }
}

TEST_F(LaunchTest, WhoIsRefusedCanStillTouchTheScreen) {
    notify(ObserverKind::StopProcess, &GameListener::eventStopProcess);
    EXPECT_FALSE(isVeiled());
    EXPECT_THAT(says(), Not(HasSubstr("Hailing")));
}

TEST_F(LaunchTest, WhoBindsHisAccountKeepsHisGame) {
    // Binding an account alone must not fetch a record over the game he has. It does so only after
    // he has asked for the download, as the second half shows.
    sendRecord(true);
    notify(ObserverKind::Social, &GameListener::eventAfterBindPlatform);
    EXPECT_THAT(says(), Not(HasSubstr("Fetching")));

    launch->onDownLoadClicked();
    notify(ObserverKind::Social, &GameListener::eventAfterBindPlatform);
    EXPECT_THAT(says(), HasSubstr("Fetching"));
}

TEST_F(LaunchTest, EscapeClosesTheQuestionAndNotTheGame) {
    beginGame();
    const std::string question = BWLocalizedString("STRING_2094");
    launch->onSelectDownloadRecordClicked();
    ASSERT_THAT(says(), HasSubstr(question));
    director.pressBack();
    EXPECT_THAT(says(), Not(HasSubstr(question)));
}

using StoryTest = GameStage;

TEST_F(StoryTest, QuickTapsTurnEachPageOnce) {
    playerDesk().setGameState(1);
    const auto story = show(make<GameStoryView>());
    press({480, 320});
    // The first tap has begun the change of pages, but the next text isn't there yet. The second
    // tap brings it at once, without any time played in between.
    play(10);
    EXPECT_THAT(textsOf(*story), Not(HasSubstr("never came back"))) << "the page before it still fades";
    press({480, 320});
    EXPECT_THAT(textsOf(*story), HasSubstr("never came back"));
    // Two taps: the last page comes, and waits for its own.
    play(90);
    EXPECT_THAT(textsOf(*story), HasSubstr("aunt"));
    EXPECT_FALSE(GameView::singleton()->isSwitching());
    press({480, 320});
    press({480, 320});
    // Two more taps on the last page lead out of the story, which shows as a switch of the view.
    play(35);
    EXPECT_TRUE(GameView::singleton()->isSwitching());
    playerDesk().setGameState(0);
}

using SettingsTest = GameStage;

TEST_F(SettingsTest, ASwitchFollowsTaps) {
    const auto pictures = engine::SpriteFrames::load("gui-setting.plist");
    // Static, so that the callback can count without capturing anything. It is set to 0 apart from
    // its declaration because a static keeps its value when the test is run again.
    static int32_t changes;
    changes = 0;
    bool isOn = true;
    const engine::Point place{480, 320};
    const auto knob = make<SettingSwitch>(&isOn, [](bool) { ++changes; });
    show(knob, place / engine::pixelsPerUnit);
    // Offsets from the middle of the switch, where the right side means off. The second touch
    // finds it off already and must not call back, so the expected calls run 1, 1, 2, 3, 4, 5.
    const struct {
        float from, to;
        bool isOn;
    } fingers[] = {
        {40, 40, false},                                      // to the right
        {40, 40, false}, {-40, -40, true},  {-25, 45, false}, // dragged
        {25, -10, true}, {-25, 300, false},                   // and let go far away
    };
    int32_t expected = 0;
    for (const auto& [from, to, after] : fingers) {
        expected += isOn != after;
        director.touchDown(0, (place + engine::Point{from, 0}) / engine::pixelsPerUnit);
        director.touchMove(0, (place + engine::Point{to, 0}) / engine::pixelsPerUnit);
        director.touchUp(0, (place + engine::Point{to, 0}) / engine::pixelsPerUnit);
        EXPECT_EQ(isOn, after) << from << " to " << to;
        EXPECT_EQ(changes, expected) << from << " to " << to;
    }
}
