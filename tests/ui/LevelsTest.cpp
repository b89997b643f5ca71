/*
 * Follows the levels from the wall where they are chosen, through the choice of ships and the win,
 * to the wheel with the prizes. The tests play both sides: they press places on the screens and
 * put the server's messages in by hand, and then compare the texts with the state of the
 * singletons. Messages that were queued take effect when the message handler runs, so several
 * tests call it before they look. The destructor takes back the level, the session and the battle
 * flags, which would otherwise last into the next test.
 */
#include <filesystem>
#include <memory>

#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/RecordSections.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "platform/engine/Random.h"
#include "script/ScriptMgr.h"
#include "tests/ServerEnd.h"
#include "tests/ServerSays.h"
#include "tests/controller/Arrive.h"
#include "tests/ui/GameStage.h"
#include "ui/city/CityContainer.h"
#include "ui/levels/ChallengeEndLayer.h"
#include "ui/levels/ChallengeInitLayer.h"
#include "ui/levels/ChallengeSelectLayer.h"
#include "ui/toolkit/QuestionBox.h"
#include "ui/toolkit/Waiting.h"

using engine::make;
using engine::Point;
using testing::HasSubstr;
using testing::Not;

namespace {

// A captain with two ships, before the wall with the levels.
class LevelsTest : public GameStage {
protected:
    LevelsTest() {
        useServerAt(harbour.port);
        // A fixed seed makes the wheel stop at the same prize in every run.
        engine::seedRandom(1);
        beginGame();
        // Levels left from an earlier test go first, then the model restores its own. The fleet
        // has to have room for two before the second ship can join it.
        levels->clear();
        model->restoreChallengeData();
        player().getFleet().changeCapacity(2);
        for (int i = 0; i < 2; ++i) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    }
    ~LevelsTest() override {
        levels->setCurChallenge(nullptr);
        levels->inChallengeSession = false;
        levels->clear();
        BattleScene::singleton()->active = false;
        recordDesk().setBattleRunning(false);
    }

    static constexpr Point ok{480, 214}, yes{376, 214};

    std::string texts() const { return textsOf(*layer); }
    // Time is played before the press as well, so that a box which is just opening can take it.
    void answer(Point button) {
        play(15);
        press(button);
        play(15);
    }
    // Fourteen awards of a kind, each of another size.
    static void sendAwards(const char* type, uint32_t id = 0) {
        std::vector<JsonText> awards;
        // The counts run from 1,001 to 1,014, so the amount on the screen tells which award was
        // won.
        for (int32_t i = 1; i <= 14; ++i)
            awards.push_back({{"type", type}, {"award_id", id}, {"count", 1000 + i}, {"challenge_1", i}});
        serverSays(6, 2, {{"challenge_ID", 1}, {"awardlist", awards}});
    }
    // The first level was won with some points; the wheel has been turned, and has stopped.
    engine::Ref<ChallengeEndLayer> turnWheel() {
        levels->getChallengeWithID(firstLevel)->partScores = {900, 400, 0};
        const auto result = show(make<ChallengeEndLayer>(firstLevel));
        result->show();
        play(240);
        press({636, 306});
        // The wheel's stop is seen by the text that comes with it. The bound of 600 keeps a wheel
        // that never stops from hanging the test, which then fails at its own checks.
        for (int i = 0; i < 600 && texts().find(BWLocalizedString("STRING_01010")) == std::string::npos; ++i)
            play(1);
        return result;
    }

    static constexpr uint32_t firstLevel = 6;
    const Listener harbour;
    GameModel* model = GameModel::singleton();
    ChallengeController* levels = ChallengeController::singleton();
};

TEST_F(LevelsTest, TheSecondTouchOpensALevelThatIsOpen) {
    // Level 7 is open and level 8 stays locked. A first touch shows the name of either, and the
    // second shows the goal of 7 alone, so the goal's text is the sign that a level has opened.
    levels->getChallengeWithID(firstLevel + 1)->isLocked = false;
    const auto hub = make<CityContainer>();
    show(make<ChallengeSelectLayer>(*hub));
    play(2);
    const struct {
        Point notice;
        uint32_t id;
        bool opens;
    } cases[] = {{{800, 340}, 8, false}, {{480, 340}, 7, true}};
    for (const auto& c : cases) {
        const std::string goal = levels->getChallengeWithID(c.id)->successCondition;
        press(c.notice);
        play(2);
        EXPECT_THAT(texts(), HasSubstr(levels->getChallengeWithID(c.id)->name));
        EXPECT_THAT(texts(), Not(HasSubstr(goal))) << c.id;
        press(c.notice);
        play(2);
        EXPECT_EQ(texts().find(goal) != std::string::npos, c.opens) << c.id;
    }
}

// The captain was at sea when he left the game. What the server has is his game.
TEST_F(LevelsTest, HeComesFromTheLaunchScreenForALevel) {
    constexpr int64_t role = 1000;
    const auto shownGoal = [&](uint32_t id) {
        return texts().find(levels->getChallengeWithID(id)->successCondition) != std::string::npos;
    };
    g_NetworkState = true;
    player().setRoleID(role);
    player().setMoney(777);
    player().outPort();
    // The record is written while he is at sea with 777 coins, and his own money is changed to 5
    // afterwards. The 777 found below can therefore have come only from the record.
    JsonText record{{"RoleID", std::to_string(role)}, {"Gold", 5}};
    writeSections(record, RecordForm::Upload);
    player().setMoney(5);

    challengeDesk().onEnterChallengeInitLayer(firstLevel);
    serverSays(10, 7, record);
    // The server's message is handled here, and only then can the way to the city be followed to
    // its end.
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(arrive(), GameView::Screen::City);
    EXPECT_EQ(player().getMoney(), 777);
    EXPECT_FALSE(player().getOutsail());
    EXPECT_TRUE(shownGoal(firstLevel));

    // Who is in the game has his record already.
    player().setMoney(99);
    // The server sends nothing this time, and the 99 coins must stay. While a battle runs the
    // level doesn't open; without one it opens at once.
    for (const bool fights : {true, false}) {
        recordDesk().setBattleRunning(fights);
        challengeDesk().onEnterChallengeInitLayer(firstLevel + 1);
        arrive();
        EXPECT_EQ(shownGoal(firstLevel + 1), !fights);
        EXPECT_EQ(player().getMoney(), 99);
    }
    playerDesk().setGameState(0);
    g_NetworkState = false;
}

TEST_F(LevelsTest, BeginsWithAFlagshipAndWithEachShipOnce) {
    constexpr int32_t fog = 11;
    constexpr Point begin{790, 130}, flagship{310, 140}, second{460, 140}, firstRow{320, 440}, secondRow{320, 256};
    const auto setup = show(make<ChallengeInitLayer>(
        challengeDesk().gameChallengeAtIndexWithType(0, fog - int32_t(firstLevel)), nullptr));
    setup->show();
    play(20);
    // No ship is chosen yet, so the press brings a notice instead of the battle.
    press(begin);
    EXPECT_THAT(texts(), HasSubstr(BWLocalizedString("STRING_01013")));
    answer(ok);

    const auto choose = [&](Point place, std::initializer_list<Point> rows) {
        press(place);
        play(20);
        // Each row is touched twice, as one touch may not be enough to take a ship.
        for (const Point row : rows) {
            press(row);
            press(row);
        }
        play(20);
    };
    choose(flagship, {firstRow});
    // The first row is the ship that is the flagship already, and touching it must not give it a
    // second place. The second row then fills the place.
    choose(second, {firstRow, secondRow});
    press(begin);
    play(5);
    EngineExtension::singleton()->handleMsg();
    ASSERT_TRUE(levels->getCurChallenge());
    EXPECT_EQ(levels->getCurChallenge()->id, uint32_t(fog));
    // Ships 0 and 1 have their places, and -1 marks the third as empty.
    EXPECT_THAT(levels->chosenShipIndex, testing::ElementsAre(0, 1, -1));
}

// In one box, whether he has to sail there, lies there already, or may begin at once.
TEST_F(LevelsTest, AFirstWinTellsOnceWhereTheNextLevelWaits) {
    // Where he lies when he wins decides whether the next level is open at once: after level 7 it
    // is if he is in 2016, while after level 6 it stays locked if he is in 2013.
    const struct {
        uint32_t won, city;
        bool opens;
    } cases[] = {{6, 2013, false}, {7, 2016, true}, {17, 2013, true}, {29, 2013, false}};
    for (const auto& c : cases) {
        player().inPort(CCityManager::singleton()->GetCity(c.city));
        Challenge* level = levels->getChallengeWithID(c.won);
        // The same level is won twice, and the message may come only the first time. The one press
        // of the button must leave no question open, which shows that everything was said in a
        // single box.
        for (const bool isFirst : {true, false}) {
            level->setSucceed(true);
            level->over();
            GameView::singleton()->ChallengeEndReturn2(c.won);
            play(15);
            EXPECT_EQ(texts().find(level->openMessage) != std::string::npos, isFirst) << c.won;
            press(ok);
            play(1);
            EXPECT_TRUE(openQuestions().empty()) << c.won;
        }
        const Challenge* next = levels->getChallengeWithID(level->unlockID);
        EXPECT_EQ(next && !next->isLocked, c.opens) << c.won;
    }
    // He has closed the game before he came to the wall.
    levels->getChallengeWithID(12)->successCount = 1;
    GameView::singleton()->city()->hideCityWithNext("challenge");
    play(120);
    EXPECT_THAT(texts(), HasSubstr(levels->getChallengeWithID(12)->openMessage));
}

// The server counts his points, and the wall asks it for them.
TEST_F(LevelsTest, TheServerHearsOfAWinBeforeItIsAskedForThePoints) {
    ServerEnd wire;
    // Takes away what was sent before the win, so that the list below begins with the win itself.
    wire.letters();
    GameView::singleton()->ChallengeEndReturn2(firstLevel);
    std::vector<std::pair<int32_t, int32_t>> heard;
    for (const Wire::Message& letter : wire.letters()) heard.emplace_back(letter.messageClass, letter.command);
    // The win is class 10, command 6, and the question for the points is class 12, command 1. In
    // the other order the server would count without this win.
    EXPECT_THAT(heard, testing::ElementsAre(std::pair(10, 6), std::pair(12, 1)));
    engine::Clock::release();
}

TEST_F(LevelsTest, TheTextsSendHimWhereTheNextLevelWaits) {
    for (int32_t i = 0; const Challenge* won = levels->getChallengeAtIndex(i); ++i) {
        const Challenge* next = levels->getChallengeWithID(won->unlockID);
        // The last level unlocks nothing, so there is no text to compare.
        if (!next) continue;
        const City* port = CCityManager::singleton()->GetCity(next->waitsIn);
        // Players count from 1 while the ids begin at 6: id 7 is told as 7 + 1 - 6 = 2. The word
        // is cut at its front so that a capital letter doesn't matter.
        EXPECT_THAT(won->openMessage, HasSubstr("hallenge " + std::to_string(next->id + 1 - firstLevel)));
        EXPECT_THAT(won->openMessage, HasSubstr(port ? port->getName() : "open"));
        EXPECT_THAT(next->unlockCondition, HasSubstr(port ? "call at " + port->getName() : "Win"));
    }
}

// Elderfirth has both for him.
TEST_F(LevelsTest, ASceneWaitsUntilHeHasReadThatALevelIsOpen) {
    constexpr uint32_t elderfirth = 2016;
    // Other scripts are removed before the manager reads the folder, so that no scene but this one
    // can speak on entering the city.
    std::filesystem::remove_all(folder.path + "scripts");
    folder.write("scripts/lunch.lua", R"(
        reg_script = {"lunch"}
        lunch = {moment = "enter city", script = function() bw.MsgBox("Eleven puddings!") end}
    )");
    ScriptMgr* scripts = ScriptMgr::singleton();
    ASSERT_TRUE(scripts->initialize());
    levels->getChallengeWithID(7)->passed = true;
    cityDesk().unLockChallengeByArriveCity(elderfirth);
    scripts->onEnterCity(elderfirth);
    scripts->waitForScripts();
    for (const bool comes : {false, true}) {
        // Gives the script's box several chances to appear, so that its absence in the first round
        // means that it waits. The answer then closes the message about the level, and the second
        // round finds the scene.
        for (int i = 0; i < 3; ++i) EngineExtension::singleton()->handleMsg();
        EXPECT_EQ(texts().find("Eleven puddings!") != std::string::npos, comes);
        answer(ok);
    }
    EXPECT_TRUE(openQuestions().empty());
    scripts->release();
}

TEST_F(LevelsTest, ThePlayerGetsWhatTheWheelShows) {
    sendAwards("coin");
    const auto result = turnWheel();
    // The wheel's text is kept before the prize is taken, and is compared with the coins that
    // really arrive.
    const std::string shown = textsOf(*result);
    const int64_t before = player().getMoney();
    press({562, 244});
    answer(yes);
    const int64_t won = player().getMoney() - before;
    EXPECT_GT(won, 1000);
    EXPECT_THAT(shown, HasSubstr(StringWithFormat(BWLocalizedString("STRING_01021"), FormatNumber(won))));
}

TEST_F(LevelsTest, AShipsPartOnTheWheelSaysWhatItAdds) {
    constexpr uint32_t laughingGull = 5001;
    sendAwards("part", laughingGull);
    EXPECT_THAT(textsOf(*turnWheel()), HasSubstr(BWLocalizedString("COMPONENT_ADD_03") + " +4"));
}

TEST_F(LevelsTest, APrizeThatFindsNoPlaceStaysOnTheWheel) {
    constexpr uint32_t plan = 1001;
    sendAwards("prop", plan);
    turnWheel();
    // Fills the bag until it refuses another plan, so that the prize, which is a plan too, finds
    // no place.
    while (player().addProperty(plan, false, 1)) {
    }
    press({562, 244});
    answer(yes);
    EXPECT_THAT(texts(), HasSubstr(BWLocalizedString("STRING_01034")));
    EXPECT_THAT(texts(), HasSubstr(BWLocalizedString("STRING_01010"))) << "he may take it later";
}

TEST_F(LevelsTest, WithoutAwardsHeSeesHisPointsAndMayGo) {
    levels->getChallengeWithID(firstLevel)->partScores = {900, 400, 0};
    show(make<ChallengeEndLayer>(firstLevel))->show();
    play(240);
    // The parts add up: 900 + 400 + 0 = 1,300.
    EXPECT_THAT(texts(), HasSubstr("1,300"));
    press({908, 586});
    EXPECT_FALSE(GameView::singleton()->city()) << "the wheel may still come";
    // Until the awards come or the wait for them ends, the button doesn't lead away. Eleven
    // seconds end the wait, and the same press then opens the city.
    Waiting::updateAll(11);
    play(2);
    press({908, 586});
    EXPECT_TRUE(GameView::singleton()->city());
}

} // namespace
