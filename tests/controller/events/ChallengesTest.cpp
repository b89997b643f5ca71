#include "battle/ChallengeController.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "tests/controller/Arrive.h"
#include "tests/model/GameTest.h"

namespace {

using Screen = GameView::Screen;

struct ChallengesTest : GameTest {
    ChallengesTest() {
        GameView::cleanupSingleton();
        model->restoreChallengeData();
        tell(messageEnterGame);
        arrive();
    }
    ~ChallengesTest() override {
        levels->setCurChallenge(nullptr);
        playerDesk().setGameState(0);
        GameView::cleanupSingleton();
    }
    static void tell(GameMessage event, const std::string& text = "") {
        BWPostMessage(event, engine::make<engine::ValueObject>(engine::Value(text)));
        EngineExtension::singleton()->handleMsg();
    }

    ChallengeController* levels = ChallengeController::singleton();
};

TEST_F(ChallengesTest, BeginWhereTheyArePlayed) {
    const struct {
        uint32_t id;
        Screen screen;
    } cases[] = {{6, Screen::World}, {9, Screen::City}, {10, Screen::World}, {7, Screen::World}};
    for (const auto& c : cases) {
        player()->setMoney(777);
        tell(messageEnterChallenge, std::to_string(c.id) + ",-1,-1,-1,-1");
        ASSERT_TRUE(levels->getCurChallenge()) << c.id;
        EXPECT_EQ(arrive(), c.screen) << c.id;
        tell(messageExitChallenge, std::to_string(c.id));
        EXPECT_FALSE(levels->getCurChallenge()) << c.id;
        EXPECT_EQ(player()->getMoney(), 777) << "it is his own game again, after " << c.id;
    }
}

TEST_F(ChallengesTest, WhoCannotSaveHisGameStaysInPort) {
    recordDesk().setBattleRunning(true);
    tell(messageEnterChallenge, "10,-1,-1,-1,-1");
    EXPECT_FALSE(levels->getCurChallenge());
    EXPECT_EQ(arrive(), Screen::City);
    recordDesk().setBattleRunning(false);
}

} // namespace
