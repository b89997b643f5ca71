/*
 * Checks how pirates and bosses move and when they meet the player. A test gives a ship its
 * action, by BegienNavigation or setNextAction, places the player by hand and lets time pass in
 * small steps. Meetings arrive as events with the tag of the ship, and the fixture collects them
 * in lists. A meeting counts once: the player has to go away and come back before there is
 * another.
 */
#include "world/PirateNavigation.h"

#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "tests/world/SeaTest.h"
#include "world/BossShip.h"

namespace {

constexpr engine::Point home{1000, 500}, farAway{100, 100};

struct PirateNavigationTest : SeaTest, GameListener {
    // The player starts almost 1,000 units from the pirate's home, so that nobody meets him before
    // a test wants it. The tag 7 is what the events report.
    PirateNavigationTest() {
        GameController::singleton()->addObserver(ObserverKind::Sail, this);
        GameController::singleton()->addObserver(ObserverKind::Challenge, this);
        load(5, openWater(128, 64));
        ship()->position = farAway;
        pirate->home = pirate->position = home;
        pirate->speed = 40;
        pirate->tag = 7;
    }
    // The controller holds a pointer to a level that lives in a test's body, so it must not keep
    // it for the next test.
    ~PirateNavigationTest() override { ChallengeController::singleton()->setCurChallenge(nullptr); }

    void eventEncounterPirate(int32_t slot) override { pirates.push_back(slot); }
    void eventEncounterBoss(int32_t slot) override { bosses.push_back(slot); }
    // Adds 1 for a tip about a robbery and 0 for other kinds.
    void eventChallenge15Tips(const _Challenge15_tips& tip) override { robberies += tip.kind == tip.robbed; }

    static void sail(Entity& who, float seconds) {
        for (float t = 0; t < seconds; t += 0.05f) who.update(0.05f);
    }
    float fromHome() const { return (pirate->position - home).length(); }

    engine::Ref<PirateShip> pirate = engine::make<PirateShip>();
    std::vector<int32_t> pirates, bosses;
    int32_t robberies = 0;
};

TEST_F(PirateNavigationTest, PiratesPatrolAroundTheirHomeAndOffTheLand) {
    std::vector<std::string> islands = openWater(128, 64);
    // Six by six tiles of land near the home, so that a patrol has something to turn away from.
    for (size_t row = 28; row < 34; ++row) islands[row].replace(66, 6, "######");
    load(5, islands);
    pirate->BegienNavigation();
    float farthest = 0;
    int ashore = 0;
    // These are 400 seconds, or up to 16,000 units at a speed of 40, enough to see the patrol's
    // whole range.
    for (int frame = 0; frame < 20'000; ++frame) {
        pirate->update(0.02f);
        farthest = std::max(farthest, fromHome());
        ashore += !pirate->canPass(pirate->position);
    }
    EXPECT_GT(farthest, 200);
    EXPECT_LT(farthest, 260);
    EXPECT_EQ(ashore, 0);
    EXPECT_TRUE(pirates.empty());
}

TEST_F(PirateNavigationTest, PiratesChaseThePlayerAndLetHimGo) {
    pirate->BegienNavigation();
    sail(*pirate, 0.2f);
    ship()->position = pirate->position + engine::Point{90, 0};
    sail(*pirate, 1.5f);
    ASSERT_FALSE(pirates.empty());
    EXPECT_EQ(pirates.front(), 7);
    pirates.clear();

    // He flees, a little faster than they are.
    for (int i = 0; i < 200; ++i) {
        ship()->position = pirate->position + engine::Point{80, 0};
        sail(*pirate, 0.1f);
    }
    EXPECT_GT(fromHome(), 290);
    EXPECT_LT(fromHome(), 310);
    ship()->position = farAway;
    sail(*pirate, 20);
    EXPECT_LT(fromHome(), 260);
    EXPECT_TRUE(pirates.empty());
}

// He has fled from the battle, and they still lie where they met.
TEST_F(PirateNavigationTest, WhoHasGotAwayMayLeave) {
    // The player is beside the pirate when the patrol begins, and ten seconds bring no meeting.
    // Only after a second far away does coming near count again.
    for (const float apart : {0.0f, 85.0f}) {
        ship()->position = pirate->position + engine::Point{apart, 0};
        pirate->BegienNavigation();
        sail(*pirate, 10);
        EXPECT_TRUE(pirates.empty()) << apart;
        ship()->position = farAway;
        sail(*pirate, 1);
        ship()->position = pirate->position;
        sail(*pirate, 1);
        EXPECT_FALSE(pirates.empty()) << apart;
        pirates.clear();
    }
}

TEST_F(PirateNavigationTest, WhoLiesInWaitMeetsThePlayerOnceEachTime) {
    pirate->setNextAction(engine::make<WaitPirateAction>(*pirate));
    // The player lies at the pirate's place for about twenty steps at a time, yet two visits give
    // two reports.
    for (const engine::Point place : {home, farAway, home}) {
        ship()->position = place;
        sail(*pirate, 1);
    }
    EXPECT_EQ(pirates, (std::vector<int32_t>{7, 7}));
    EXPECT_EQ(pirate->position, home);
}

TEST_F(PirateNavigationTest, BossesSailTheirRound) {
    const auto boss = engine::make<BossShip>();
    boss->templateID = 434033;
    boss->speed = 100;
    boss->tag = 1;
    boss->path = {{{600, 400}, {900, 400}, {900, 700}, {600, 700}}};
    boss->position = boss->path[0];
    boss->direction = _DirectionRight;
    boss->setNextAction(engine::make<BossNavigation>(*boss));

    std::vector<_Direction> headings{boss->direction};
    // The sides are 300 units long, or 3 seconds at a speed of 100. In 15 seconds the boss makes a
    // round of four sides and one side more, hence five headings with the first one repeated.
    for (int frame = 0; frame < 300; ++frame) {
        boss->update(0.05f);
        if (boss->direction != headings.back()) headings.push_back(boss->direction);
    }
    EXPECT_EQ(headings,
              (std::vector{_DirectionRight, _DirectionUp, _DirectionLeft, _DirectionDown, _DirectionRight}));

    // After a meeting he waits until he is sent on.
    ship()->position = boss->position;
    sail(*boss, 1);
    EXPECT_EQ(bosses, std::vector<int32_t>{1});
    const engine::Point met = boss->position;
    sail(*boss, 1);
    EXPECT_EQ(boss->position, met);
    ship()->position = farAway;
    boss->BegienNavigation();
    sail(*boss, 1);
    EXPECT_NE(boss->position, met);
}

TEST_F(PirateNavigationTest, ATasksBossWaitsWhereHeIsWanted) {
    const auto boss = engine::make<BossShip>();
    boss->templateID = 434094;
    boss->speed = 100;
    boss->setNextAction(engine::make<BossNavigation>(*boss));
    // From here on his speed of 100 does not matter: he has to be at this very place after 5
    // seconds.
    boss->waitAt(home);
    sail(*boss, 5);
    EXPECT_EQ(boss->position, home);
    ship()->position = home;
    sail(*boss, 1);
    EXPECT_EQ(bosses.size(), 1u);

    // Who has got away from him may leave.
    boss->BegienNavigation();
    sail(*boss, 5);
    EXPECT_EQ(bosses.size(), 1u);
    for (const engine::Point place : {farAway, home}) {
        ship()->position = place;
        sail(*boss, 1);
    }
    EXPECT_EQ(bosses.size(), 2u);
}

TEST_F(PirateNavigationTest, HuntersEndAVoyageOrTakeTheCargo) {
    Challenge level(10);
    ChallengeController::singleton()->setCurChallenge(&level);
    pirate->direction = _DirectionRight;
    pirate->setNextAction(engine::make<PirateNavigation_5>(*pirate, home, home + engine::Point{300, 0}));
    // There and back again.
    sail(*pirate, 10);
    EXPECT_EQ(pirate->direction, _DirectionLeft);
    EXPECT_GT(fromHome(), 100);
    EXPECT_FALSE(level.isFinished());
    ship()->position = pirate->position;
    sail(*pirate, 0.5f);
    // This hunter ends the level as lost when he meets the player.
    EXPECT_TRUE(level.isFinished());
    EXPECT_FALSE(level.isSucceed());

    player()->addCargo(1802, 5, 0);
    player()->addCargo(1801, 5, 0);
    const auto robber = engine::make<PirateShip>();
    robber->setNextAction(engine::make<PirateNavigation_10>(*robber, farAway, home));
    ship()->position = robber->position;
    sail(*robber, 1);
    // Of the two kinds of goods the robber takes one, and the voyage goes on without the other.
    EXPECT_EQ(player()->getCargo().size(), 1u);
    EXPECT_EQ(robberies, 1);
}

} // namespace
