/*
 * Checks what the challenge desk tells and does: the prize wheel and its price, a prize sent by
 * letter, progress, scores, and whether mine ports are shown. The levels live in a singleton that
 * the desk reads, so most tests set a level's fields directly and then ask the desk. The fixture
 * rebuilds the levels before each of its tests and empties them afterwards.
 */
#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "foundation/Device.h"
#include "foundation/JsonText.h"
#include "tests/model/OnlineTest.h"

namespace {

struct ChallengeCommandsTest : GameTest {
    ChallengeCommandsTest() {
        levels->clear();
        model->restoreChallengeData();
    }
    // The controller outlives the test, so the running challenge is unset before the levels are
    // cleared; otherwise it would point to a level that is gone.
    ~ChallengeCommandsTest() override {
        levels->setCurChallenge(nullptr);
        levels->clear();
    }

    ChallengeController* levels = ChallengeController::singleton();
};

TEST_F(ChallengeCommandsTest, TheFirstTurnOfTheWheelIsFree) {
    const JsonText gold{{"itemtype", "gold"}, {"itemnum", 7}, {"challenge_1", 1}};
    JsonObject reply;
    reply.parseJson(JsonText{{"challenge_ID", 1}, {"awardlist", std::vector(14, gold)}}.text());
    answer(6, 2, reply.parsedDict.dict());
    ASSERT_TRUE(challengeDesk().getGamechallengeResult(6).awardDataReady);
    // The first turn, 0, is free, and each later one here costs 18 gold: 17 is refused and stays,
    // 20 leaves 2. The prize of 7 gold isn't added by this call, or the free turn would leave 7.
    const struct {
        int32_t turn;
        int64_t gold;
        bool turns;
        int64_t left;
    } cases[] = {{0, 0, true, 0}, {1, 17, false, 17}, {1, 18, true, 0}, {2, 20, true, 2}};
    for (const auto& c : cases) {
        model->setGold(c.gold);
        const int32_t place = challengeDesk().getChallengeAwardResult(6, c.turn);
        if (!c.turns) {
            EXPECT_EQ(place, 0);
        }
        EXPECT_EQ(model->getGold(), c.left) << c.turn << " with " << c.gold;
    }
    EXPECT_EQ(challengeDesk().getChallengeAwardResult(5, 1), 0) << "there is no such challenge";
}

// Else he would get it again on another device.
TEST_F(OnlineTest, TheServersCopyForgetsThePrizeThatHeGetsByLetter) {
    g_NetworkState = true;
    _GameAward& prize = ChallengeController::singleton()->waitingPrize;
    prize = {_AwardTypeCoin, _GameAward::noID, 700};
    // Drops the letters sent so far, so that the list below holds just those of the prize.
    letters();
    challengeDesk().sendWaitingPrize();
    std::vector<int32_t> commands;
    for (const Wire::Message& letter : letters()) commands.push_back(letter.command);
    EXPECT_THAT(commands, testing::ElementsAre(18, 6));
    EXPECT_EQ(prize.type, _AwardTypeNone);
    g_NetworkState = false;
}

TEST_F(ChallengeCommandsTest, ShowsHowFarThePlayerIs) {
    Challenge* first = levels->getChallengeWithID(6);
    first->isLocked = false;
    first->openMessage = "Well done";
    // The tip shows after exactly one win: not before it, and no more after the second.
    for (const int64_t wins : {0, 1, 2}) {
        first->successCount = wins;
        EXPECT_EQ(challengeDesk().gameChallengeAtIndexWithType(0, 0).hasUnlockTip, wins == 1) << wins;
    }
    first->successCount = 1;
    levels->lastID = 6;
    // Counts the success for the challenge in lastID, 6. That makes a second win, and the tip
    // goes.
    challengeDesk().setSuccessCountInChallenge();
    EXPECT_FALSE(challengeDesk().gameChallengeAtIndexWithType(0, 0).hasUnlockTip);
    const int32_t all = challengeDesk().numOfChallengeTotalWithType(0);
    EXPECT_EQ(challengeDesk().gameChallengeAtIndexWithType(0, 0).id, 6u);
    // The count is one past the last index, and the answer there is an empty challenge with id 0.
    EXPECT_EQ(challengeDesk().gameChallengeAtIndexWithType(0, all).id, 0u);

    first->partScores = {100, 20, 3};
    const _GameChallengeResult result = challengeDesk().getGamechallengeResult(6);
    EXPECT_EQ(result.total, 123);
    EXPECT_EQ(result.lines[1].score, 20);
    EXPECT_EQ(result.level, first->rate(123));
}

TEST_F(ChallengeCommandsTest, SomeVoyagesHideTheMinePorts) {
    EXPECT_TRUE(challengeDesk().IsShowMinePort());
    const std::pair<uint32_t, bool> cases[] = {{6, true}, {9, false}, {15, false}, {18, true}};
    for (const auto& [id, shown] : cases) {
        // The answer depends on the challenge being played. With none, as at the start of the
        // test, the ports are shown.
        levels->setCurChallenge(levels->getChallengeWithID(id));
        EXPECT_EQ(challengeDesk().IsShowMinePort(), shown) << id;
    }
}

} // namespace
