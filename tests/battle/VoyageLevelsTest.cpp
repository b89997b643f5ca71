/*
 * Plays the levels that are won by sailing or digging. Some tests put the captain into a port and
 * report his arrival themselves, which checks the rules without a voyage; another sails the whole
 * way in small steps, so that speed, route and hunters count. Days and seconds are followed by a
 * frame, in which the level can notice them and end.
 */
#include "battle/Challenge_10.h"
#include "battle/Challenge_15.h"
#include "battle/Challenge_7.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameController.h"
#include "model/Adventure.h"
#include "model/Excavation.h"
#include "model/Time.h"
#include "tests/battle/LevelTest.h"
#include "world/AutoSail.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/Sail.h"

namespace {

struct VoyageLevelsTest : LevelTest {
    // With one fast ship.
    Challenge* sail(uint32_t id) {
        // The ship is chosen before the level is entered, and it stays alive until enter has
        // returned.
        const Ship ship(121002);
        levels->generateDict(nullptr, &ship, nullptr, nullptr);
        return enter(id);
    }
    // The captain arrives where he has tapped, or where the chart has sent him.
    void call(uint32_t cityID, void (MyPlayer::*arrive)() = &MyPlayer::onSailStop) const {
        // Moves him there at once and calls the arrival himself, so no time passes on the way.
        model->getMyPlayer()->position = CCityManager::singleton()->GetCity(cityID)->getPort();
        (model->getMyPlayer()->*arrive)();
    }
    void addDays(int32_t number) const {
        // One frame for each day lets the level end on the very day it is due, instead of seeing
        // many days at once.
        for (; number > 0; --number) {
            model->getTime()->addDay();
            frame();
        }
    }
};

TEST_F(VoyageLevelsTest, NosesAreWantedBeforeApril) {
    const struct {
        const char* voyage;
        int32_t days;
        uint32_t city;
        const char* result;
    } cases[] = {
        {"in time", 30, 2019, "won"},
        {"a day late", 31, 2019, "lost"},
        {"somewhere else", 5, 2004, "still on"},
    };
    for (const auto& c : cases) {
        Challenge* level = sail(10);
        level->successCount = 0;
        frame();
        EXPECT_TRUE(player()->getOutsail()) << "the chart offers to take him there";
        EXPECT_EQ(player()->getFleet().freeBurden(), 0);
        EXPECT_EQ(PirateShipMgr::singleton()->numberOfCurPirates(), 3);
        addDays(c.days);
        // After 31 days the level may be over already, and then there is no arrival to report.
        if (levels->getCurChallenge()) call(c.city);
        EXPECT_EQ(resultOf(*level), c.result) << c.voyage;
    }
}

// On the real sea, past the real hunters.
TEST_F(VoyageLevelsTest, OnlyTheFastAndStraightWayIsShortEnough) {
    // Sails as a tap on the chart does: one straight leg, with onSailStop at its end.
    const auto tap = [](MyPlayer* ship, engine::Point place) {
        ship->setNextAction(engine::make<Sail>(*ship, place, engine::Callback(ship, &MyPlayer::onSailStop)));
    };
    const engine::Point noses = CCityManager::singleton()->GetCity(2019)->getPort(), hunters{3620, 1530};
    const struct {
        const char* way;
        uint32_t ship;
        std::function<void(MyPlayer*)> begin;
        const char* result;
        int32_t before;
    } cases[] = {
        {"straight", 121002, [&](MyPlayer* ship) { tap(ship, noses); }, "won", 90},
        {"in a slow ship", 111001, [&](MyPlayer* ship) { tap(ship, noses); }, "lost", 90},
        {"from port to port", 121002,
         [](MyPlayer* ship) {
             AutoSail voyage(ship, 2019);
             // A failure here leaves the lambda and not the whole test.
             ASSERT_TRUE(voyage.init());
             voyage.generateSailingActions();
         },
         "lost", 90},
        {"where the hunters are", 121002, [&](MyPlayer* ship) { tap(ship, hunters); }, "lost", 80},
    };
    for (const auto& c : cases) {
        const Ship ship(c.ship);
        levels->generateDict(nullptr, &ship, nullptr, nullptr);
        Challenge* level = enter(10);
        level->successCount = 0;
        c.begin(model->getMyPlayer());
        // Nothing but the end of the level stops this loop, so a new case must lead to a victory
        // or a defeat. Both updates get the same tenth of a second, which keeps the calendar and
        // the ships in step.
        while (levels->getCurChallenge()) {
            frame(0.1f);
            GameController::singleton()->updateScene(0.1f);
        }
        EXPECT_EQ(resultOf(*level), c.result) << c.way;
        // The hunters have the tighter bound, 80 against 90, so a defeat that came late can't pass
        // for their work.
        EXPECT_LT(level->daysUsed, c.before) << c.way;
    }
}

TEST_F(VoyageLevelsTest, WineTravelsToAndFro) {
    Challenge* level = sail(15);
    Fleet& fleet = player()->getFleet();
    // With a single sailor left, the full crew after the call shows that the port has filled it
    // up.
    fleet.changeSailor(1);
    call(1026);
    EXPECT_EQ(fleet.getSailor(), fleet.getSailorMax());
    EXPECT_EQ(level->totalOfGoodsDelivery(), 0);
    // Both kinds of arrival have to load and unload alike. Each round carries one full hold, and
    // the second call at 1021 adds nothing, so two rounds make twice the burden.
    for (const auto arrive : {&MyPlayer::onSailStop, &MyPlayer::onArriveCity}) {
        call(1021, arrive);
        call(1021, arrive); // the hold is full
        EXPECT_EQ(player()->getCargoNumberByID(1802), fleet.getBurdenMax());
        call(1026, arrive);
        EXPECT_EQ(player()->getCargoNumberByID(1802), 0);
    }
    EXPECT_EQ(level->totalOfGoodsDelivery(), 2 * fleet.getBurdenMax());
    // Day 181 closes the level, and the wine delivered so far makes it a victory.
    model->getTime()->setDayDirect(180);
    model->getTime()->addDay();
    EXPECT_EQ(resultOf(*level), "won");

    level->successCount = 0;
    sail(15);
    challengeDesk().onNoSailor();
    EXPECT_EQ(resultOf(*level), "lost") << "nothing was delivered";
    EXPECT_EQ(PirateShipMgr::singleton()->getMode(), _gameModeSailing);
}

TEST_F(VoyageLevelsTest, DiggersHaveTwoMinutes) {
    Challenge* level = enter(7);
    ASSERT_TRUE(model->getAdventure()->getExcavation());
    // The level ends after 120 seconds: 119 pass here, the 10 under the paused countdown don't
    // count, and the last 1 completes them.
    frame(119);
    // Kept for comparing the address and not for reading, since the refresh puts another
    // excavation in its place.
    const Excavation* first = model->getAdventure()->getExcavation();
    challengeDesk().onRefreshExcavate(true);
    EXPECT_NE(model->getAdventure()->getExcavation(), first);
    EXPECT_EQ(level->totalOfTreasuresFound(), 1);
    level->countdownPaused = true;
    frame(10);
    EXPECT_FALSE(level->isSucceed());
    ASSERT_TRUE(levels->getCurChallenge()) << "asking doesn't end it, nor does a clock that stands still";
    level->countdownPaused = false;
    frame(1);
    EXPECT_EQ(resultOf(*level), "won");
    EXPECT_GE(level->partScores[1], 50);

    level->successCount = 0;
    enter(7);
    challengeDesk().onNoSailor();
    EXPECT_EQ(resultOf(*level), "lost");
}

} // namespace
