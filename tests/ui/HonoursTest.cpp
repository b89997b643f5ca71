/*
 * Puts the leader boards and the defence details on a stage, presses places on them and reads the
 * texts that follow. Both fixtures fill singletons first and make the screen afterwards, and their
 * destructors empty those singletons again, so that no entry passes into the next test. The
 * defence test plays the server's part itself: it fills in the boss and calls the screen's update.
 */
#include "controller/PlayerCommands.h"
#include "model/GameModel.h"
#include "online/CAchieve.h"
#include "online/CLeaderRank.h"
#include "online/ProtectActivityMgr.h"
#include "platform/engine/Clock.h"
#include "tests/ui/GameStage.h"
#include "ui/honours/DefendDetailsLayer.h"
#include "ui/honours/LeaderBoardView.h"
#include "ui/toolkit/FloatMessageMgr.h"
#include "world/RefreshFreeMode.h"

using testing::HasSubstr;
using testing::Not;

namespace {

// The boards as the harbour has sent them.
class LeaderBoardTest : public GameStage {
protected:
    LeaderBoardTest() {
        for (const RANKETYPE board : {_RankeAchieve, _RankeFortune}) {
            // Both boards get the same two entries, so a difference in the texts can only come
            // from how a board tells them. The entry at 101 has no name.
            ranks->AddRanke(board, {.rank = 101, .value = 4321});
            ranks->AddRanke(board, {.rank = 1, .name = "Mei of the Nine", .value = 98765});
            ranks->setRequestTime(board, engine::Clock::seconds());
        }
        screen = show(engine::make<LeaderBoardView>(nullptr));
        screen->show();
        play(2);
    }
    ~LeaderBoardTest() override {
        for (const RANKETYPE board : {_RankeAchieve, _RankeFortune}) ranks->Clear(board);
        CAchieve::singleton()->ClearConfig();
    }

    CLeaderRank* ranks = CLeaderRank::singleton();
    engine::Ref<LeaderBoardView> screen;
};

TEST_F(LeaderBoardTest, BeyondTheLastPlaceOnlyRichesAreTold) {
    EXPECT_THAT(textsOf(*screen), HasSubstr("Mei of the Nine"));
    EXPECT_THAT(textsOf(*screen), Not(HasSubstr("4,321")));
    press({176, 402});
    play(2);
    EXPECT_THAT(textsOf(*screen), HasSubstr("4,321"));
    EXPECT_THAT(textsOf(*screen), Not(HasSubstr("101")));
}

TEST_F(LeaderBoardTest, APlaceWithoutAnAwardSaysSo) {
    press({869, 394});
    play(20);
    // The search covers the whole layer and not just the screen, so it also finds a text that was
    // put beside the screen.
    EXPECT_THAT(textsOf(*layer), HasSubstr(BWLocalizedString("LEADER_0004"))) << "the first three have a title";
}

// The defence is open, but nobody knows yet how the enemy does.
class DefenceTest : public GameStage {
protected:
    DefenceTest() {
        playerDesk().setGameState(1);
        ProtectActivityLiancourtRocks rock;
        rock.id = ProtectActivityMgr::firstActivity;
        rock.OpenActivity();
        ProtectActivityMgr::singleton()->AddProtectedActivity(rock);
        boss() = {.durable = 100};
        screen = show(engine::make<DefendDetailsLayer>(0, nullptr));
        screen->show();
        play(2);
        press({790, 90});
    }
    ~DefenceTest() override {
        ProtectActivityMgr::singleton()->Clear();
        boss() = {};
        playerDesk().setGameState(0);
    }
    static _worldBossAdjust& boss() { return RefreshFreeMode::singleton()->getAdjustWorldBossInfo(); }
    // The fleet has no ship, so that the way into the fight ends with a notice.
    bool wantsToFight() {
        // This call stands for the server's answer to the press in the constructor. The manager of
        // the notices then gets a turn, before the texts are read.
        screen->onUpdateWorldBossData();
        FloatMessageMgr::singleton()->update(0.1f);
        return textsOf(*layer).find(BWLocalizedString("STRING_DEFEND_10026")) != std::string::npos;
    }

    engine::Ref<DefendDetailsLayer> screen;
};

TEST_F(DefenceTest, TheAnswerBringsHimIntoTheFight) { EXPECT_TRUE(wantsToFight()); }

TEST_F(DefenceTest, ALateAnswerLeavesHimInPeace) {
    // Eleven seconds end the wait that the press began, so the update that follows comes too late
    // to open the fight.
    Waiting::updateAll(11);
    EXPECT_FALSE(wantsToFight());
}

} // namespace
