#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "tests/model/GameTest.h"
#include "ui/frame/GameView.h"

namespace {

using Screen = GameView::Screen;

struct ChallengesTest : GameTest {
    ChallengesTest() {
        GameView::cleanupSingleton();
        model->restoreChallengeData();
        tell(messageEnterGame);
    }
    ~ChallengesTest() override {
        levels->setCurChallenge(nullptr);
        GameController::singleton()->setGameState(0);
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
    } cases[] = {{6, Screen::Battlefield}, {9, Screen::City}, {10, Screen::World}, {7, Screen::World}};
    for (const auto& c : cases) {
        player()->setMoney(777);
        tell(messageEnterChallenge, std::to_string(c.id) + ",-1,-1,-1,-1");
        ASSERT_TRUE(levels->getCurChallenge()) << c.id;
        EXPECT_EQ(GameView::singleton()->getShown(), c.screen) << c.id;
        tell(messageExitChallenge, std::to_string(c.id));
        EXPECT_FALSE(levels->getCurChallenge()) << c.id;
        EXPECT_EQ(GameView::singleton()->getShown(), Screen::City) << c.id;
        EXPECT_EQ(player()->getMoney(), 777) << "it is his own game again, after " << c.id;
    }
}

TEST_F(ChallengesTest, WhoCannotSaveHisGameStaysInPort) {
    GameController::singleton()->setBattleRunning(true);
    tell(messageEnterChallenge, "10,-1,-1,-1,-1");
    EXPECT_FALSE(levels->getCurChallenge());
    EXPECT_EQ(GameView::singleton()->getShown(), Screen::City);
    GameController::singleton()->setBattleRunning(false);
}

} // namespace
