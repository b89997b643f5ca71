/*
 * Checks how a level takes the place of the captain's own game and how that game comes back when
 * the level ends. His own game waits in a record on disk, so a level may begin only when that
 * record can be written, and coming back depends on reading it. The tests enter and leave levels
 * by message and then compare his money, city, position and screen with what they were before.
 */
#include "battle/ChallengeController.h"

#include <filesystem>

#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "tests/battle/BattleTest.h"
#include "tests/controller/Arrive.h"
#include "tests/model/GameTest.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"

namespace {

using Shown = GameView::Screen;

struct ChallengesTest : BattleOn<GameTest> {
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
    void enter(uint32_t id) const {
        tell(messageEnterChallenge, std::to_string(id) + ",-1,-1,-1,-1");
        // A failed ASSERT leaves only this function, and the test that called it goes on.
        ASSERT_TRUE(levels->getCurChallenge()) << id;
        arrive();
    }
    // He sails out of the level's port, and into them.
    void meetPirates() const {
        constexpr uint32_t begPardon = 431001;
        sail(1, mighty);
        tell(messageSetSailFromCity);
        arrive();
        const engine::Point here = model->getMyPlayer()->position;
        // The pirate is put on the captain's own position, so that the encounter is at hand. The
        // battle is left running when this function returns, and the endings below come in the
        // middle of it.
        const int32_t slot = PirateShipMgr::singleton()->addStoryPirate(begPardon, here, here, 1);
        tell(messageEncounterManual, std::to_string(slot) + "@1");
        ASSERT_TRUE(recordDesk().isBattleRunning());
    }

    ChallengeController* levels = ChallengeController::singleton();
};

TEST_F(ChallengesTest, BeginWhereTheyArePlayed) {
    const struct {
        uint32_t id;
        Shown screen;
    } cases[] = {{6, Shown::World}, {9, Shown::City}, {10, Shown::World}, {7, Shown::World}};
    for (const auto& c : cases) {
        // The amount marks his own game. It is set before the level begins and has to be there
        // again after the exit, whatever purse the level has given him.
        player()->setMoney(777);
        enter(c.id);
        EXPECT_EQ(arrive(), c.screen) << c.id;
        tell(messageExitChallenge, std::to_string(c.id));
        EXPECT_FALSE(levels->getCurChallenge()) << c.id;
        EXPECT_EQ(player()->getMoney(), 777) << "it is his own game again, after " << c.id;
    }
}

TEST_F(ChallengesTest, HoweverTheyEndHisOwnGameIsWhole) {
    constexpr uint32_t cake = 6, tide = 7, bankers = 9, noses = 10;
    using Game = const ChallengesTest;
    // These lambdas capture nothing, so they turn into the plain function pointers that the table
    // holds. They get the fixture as an argument instead.
    const auto gaze = [](Game&) {};
    const auto fight = [](Game& game) { game.meetPirates(); };
    // The battle is settled but messageBattleEnd never comes, so the level ends with the outcome
    // still standing and 100000 coins more in the purse. None of this may reach his own game.
    const auto loot = [](Game& game) {
        game.meetPirates();
        game.battle->over = _OverWon;
        battleDesk().endBattle();
        game.player()->addCoins(100'000);
    };
    const struct {
        const char* what;
        uint32_t id;
        void (*happens)(Game&);
        GameMessage end;
    } ends[] = {
        {"gives up in port", bankers, gaze, messageExitChallenge},
        {"gives up at sea", noses, gaze, messageExitChallenge},
        {"gives up in the level's battle", cake, gaze, messageExitChallenge},
        {"gives up on the beach", tide, gaze, messageExitChallenge},
        {"gives up among pirates", bankers, fight, messageExitChallenge},
        {"the rival does", bankers, fight, messageExitCompetition},
        {"wins by what the pirates had", bankers, loot, messageExitChallenge},
        {"the line breaks among pirates", bankers, fight, messageExitGameByDisCon},
        {"the line breaks in the level's battle", cake, gaze, messageExitGameByDisCon},
    };
    // Taken once, before the first level, and later compared by address: each return has to lead
    // to this same City object.
    const City* home = player()->getInCity();
    for (const auto& c : ends) {
        SCOPED_TRACE(c.what);
        enter(c.id);
        c.happens(*this);
        tell(c.end, std::to_string(c.id));
        // A broken line ends at the launch screen and not in port. He enters the game again, and
        // then the same checks hold as for the other endings.
        if (c.end == messageExitGameByDisCon) {
            EXPECT_EQ(arrive(), Shown::Launch);
            tell(messageEnterGame);
            arrive();
        }
        EXPECT_FALSE(levels->getCurChallenge());
        EXPECT_TRUE(recordDesk().canSaveRecord());
        EXPECT_TRUE(FunctionMgr::singleton()->isOpen(Function::Bosses));
        EXPECT_EQ(PirateShipMgr::singleton()->getMode(), _gameModeSailing);
        EXPECT_EQ(player()->getInCity(), home);
        EXPECT_FALSE(player()->getOutsail());
        EXPECT_EQ(model->getSceneMap()->getMapID(), home->getMapID());
        EXPECT_EQ(model->getMyPlayer()->position, home->getPort()) << "the chart shows him there";
    }
}

// The harbour has a copy, and the launch screen asks for it.
TEST_F(ChallengesTest, WhoseRecordIsGoneComesToTheLaunchScreen) {
    for (const GameMessage end : {messageExitChallenge, messageExitGameByDisCon}) {
        enter(9);
        // The record is removed while the level is being played, so its end finds nothing to come
        // back to.
        std::filesystem::remove(folder.path + "gamesave_0.sav");
        tell(end, "9");
        // The tell of this fixture makes one pass, and the way to the launch screen takes another.
        EngineExtension::singleton()->handleMsg();
        EXPECT_EQ(arrive(), Shown::Launch);
        EXPECT_EQ(playerDesk().getGameState(), 0);
        EXPECT_FALSE(model->holdsOwnGame());
        // The model holds no game of his now, so a new one has to be set up before the next round
        // can enter a level.
        model->resetGameData();
        model->initNewGameInfo();
        tell(messageEnterGame);
        arrive();
    }
}

TEST_F(ChallengesTest, NoneBeginsOnTheLaunchScreen) {
    // Posted without a pass of its own, so it waits in the queue ahead of the order for the level.
    BWPostMessage(messageExitGameByDisCon);
    tell(messageEnterChallenge, "9,-1,-1,-1,-1");
    EXPECT_FALSE(levels->getCurChallenge());
    EXPECT_EQ(arrive(), Shown::Launch);
}

TEST_F(ChallengesTest, WhoCannotSaveHisGameStaysInPort) {
    // A running battle forbids saving, and without a saved game to come back to the level must not
    // begin. The flag is taken back at the end of the test, since the destructor above does not
    // touch it.
    recordDesk().setBattleRunning(true);
    tell(messageEnterChallenge, "10,-1,-1,-1,-1");
    EXPECT_FALSE(levels->getCurChallenge());
    EXPECT_EQ(arrive(), Shown::City);
    recordDesk().setBattleRunning(false);
}

} // namespace
