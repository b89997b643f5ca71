/*
 * Sails a captain's ship on a real map and checks what moves her, what holds her and what sets her
 * free again. The fixture puts her on open water without pirates, and the tests then touch the
 * screen, raise notices or place foes and events beside her. Time passes only through sail(),
 * which steps the world and the stage together. Whether the world is active is the usual sign of a
 * box, a sign or a fight that holds the sea. The last two tests look at the weather and the map's
 * view by themselves.
 */
#include <memory>

#include "battle/ChallengeController.h"
#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "controller/SeaCommands.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/Time.h"
#include "platform/engine/Random.h"
#include "tests/ui/GameStage.h"
#include "ui/frame/ChallengeIcon.h"
#include "ui/sea/SceneMapLayer.h"
#include "ui/sea/Weather.h"
#include "ui/sea/WorldLayer.h"
#include "world/BossShip.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

using engine::Point;
using testing::HasSubstr;
using testing::Not;

namespace {

// A captain on the open water of his home sea, without anybody else.
class SeaScreenTest : public GameStage {
protected:
    // The order matters: the map has to be loaded before open water can be looked for, and the
    // ship has to lie there before changeMap() shows the sea around her.
    SeaScreenTest() {
        engine::seedRandom(1);
        beginGame();
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        player().getFleet().changeSailor(INT32_MAX);
        player().getFleet().changeSupply(INT32_MAX);
        player().outPort();
        GameModel::singleton()->getSceneMap()->setMapID(1);
        GameModel::singleton()->getSceneMap()->loadByMapID(1);
        PirateShipMgr::singleton()->clear();
        ship().position = openWater();
        GameView::singleton()->changeMap(1);
        sail(2);
    }
    static MyPlayer& ship() { return *GameModel::singleton()->getMyPlayer(); }
    static WorldLayer& world() { return *GameView::singleton()->world(); }
    static bool sails() { return world().getActive(); }
    // Far from all ports.
    static Point openWater() {
        // Goes east in steps of 16 and has no other end than a place that fits.
        for (float x = 1600;; x += 16) {
            const Point place{x, 1600};
            const City* port = ship().nearestCity();
            if (seaDesk().isPassable(place) && port && port->distanceTo(place) > 400) return place;
        }
    }
    // The world moves first, then the stage plays the same frame, so boxes and buttons keep up
    // with the ship.
    void sail(int frames) {
        while (frames-- > 0) {
            world().sail(frame);
            play(1);
        }
    }
    std::string texts() const { return textsOf(*layer); }
    // The 15 frames let the box close and the sea take up its course before a test looks again.
    void answerBox() {
        press({480, 60});
        sail(15);
    }
    static Point beside() { return ship().position + Point{45, 0}; }
    // He has got away from a battle, and they still lie side by side.
    void expectFightOnlyAfterAttack(PirateShip& foe) {
        // The ship is in the middle of a view of 960 x 640, at 480, 320, so a foe 45 to her right
        // is touched at 525, 320. The second point is the attack button of the card that this
        // opens.
        constexpr Point place{525, 320}, attack{480, 104};
        foe.BegienNavigation();
        sail(30);
        // Thirty frames side by side must not start a fight by themselves; only the button may.
        EXPECT_TRUE(sails());
        press(place);
        sail(15);
        press(attack);
        sail(30);
        EXPECT_FALSE(sails());
    }
};

} // namespace

TEST_F(SeaScreenTest, SendsTheShipWhereTheWaterIsTouched) {
    const Point before = ship().position;
    // 120 pixels to the right of the ship and level with her, so she gains in x and hardly changes
    // y.
    press({600, 320});
    sail(30);
    EXPECT_GT(ship().position.x, before.x + 5);
    EXPECT_NEAR(ship().position.y, before.y, 20);
}

// A level may do without the ports' cards.
TEST_F(SeaScreenTest, ATouchedPortWithoutACardIsWhereSheSails) {
    // The controller gets a pointer to this local object, so it has to be taken back before the
    // test ends.
    Challenge level(15);
    ChallengeController::singleton()->setCurChallenge(&level);
    FunctionMgr::singleton()->setOpen(Function::PopupCity, false);
    const City* port = ship().nearestCity();
    const auto picture = engine::make<engine::MenuItem>(nullptr);
    // The handler learns from the item's tag which port was touched, so a bare menu item will do.
    picture->setTag(port->getID());
    const float before = port->distanceTo(ship().position);
    world().onCityIconClicked(picture.get());
    sail(60);
    EXPECT_LT(port->distanceTo(ship().position), before - 10);
    ChallengeController::singleton()->setCurChallenge(nullptr);
}

// A pilot takes the fleet to a port that stood on no chart: the sea that shows it must be the one that hears of it.
TEST_F(SeaScreenTest, ShowsThePortWhereAPilotHasTakenHim) {
    const City* port = ship().nearestCity();
    // If the port were on the chart already, the test would prove nothing.
    ASSERT_FALSE(port->getShowCity());
    ship().position = port->getPort();
    GameView::singleton()->changeMap(1);
    sail(60);
    EXPECT_TRUE(port->getShowCity());
    EXPECT_THAT(textsOf(world()), HasSubstr(port->getName()));
}

// His own game is back by then.
TEST_F(SeaScreenTest, StandsStillOnceAChallengeIsOver) {
    press({600, 320});
    sail(10);
    GameView::singleton()->exitChallenge(10, false);
    // Taken after the exit, which brings back another game and with it perhaps another position.
    // From here on the old course must not move her at all.
    const Point before = ship().position;
    sail(30);
    EXPECT_EQ(ship().position, before);
}

TEST_F(SeaScreenTest, HisLevelsSignHoldsTheShipWhileHeReadsIt) {
    constexpr Point place{200, 300}, ok{376, 214};
    Challenge level(10);
    ChallengeController::singleton()->setCurChallenge(&level);
    // show() takes units and press() takes pixels, hence the division here and none below.
    show(engine::make<ChallengeIcon>(), place / engine::pixelsPerUnit);
    // Behind a dig or a battle she lies still before he touches it, and after.
    for (const bool sailed : {true, false}) {
        // The sign has to give back the state it found: with the sea already held, closing the
        // sign must not set the ship free.
        world().setActive(sailed, holds::shared);
        press(place + Point{60, 60});
        sail(15);
        EXPECT_THAT(texts(), HasSubstr("Give up")) << sailed;
        EXPECT_FALSE(sails()) << sailed;
        press(ok);
        sail(15);
        EXPECT_EQ(sails(), sailed);
    }
    ChallengeController::singleton()->setCurChallenge(nullptr);
}

TEST_F(SeaScreenTest, HoldsTheShipUntilTheCaptainHasAnswered) {
    // The lambdas capture nothing and so fit a plain function pointer. The array hides the
    // function of the same name, which is why one of them calls ::notices().
    const struct {
        const char* name;
        void (*happens)();
    } notices[] = {
        {"food", [] { notify(ObserverKind::Sail, &GameListener::eventNoFoodAtSea, 1); }},
        {"wine", [] { ::notices().challenge_15_tips({.kind = _Challenge15_tips::robbed}); }},
        {"crew", [] { notify(ObserverKind::Sail, &GameListener::eventNoSailorAtSea, 1); }},
    };
    for (const auto& notice : notices) {
        notice.happens();
        sail(15);
        EXPECT_FALSE(sails()) << notice.name;
        answerBox();
        EXPECT_TRUE(sails()) << notice.name;
    }
}

TEST_F(SeaScreenTest, ANewSeasonLeavesHerBehindAnOpenBox) {
    // Box and season each hold the sea. After 180 frames the season is through, and its end must
    // not release what the box still holds.
    notify(ObserverKind::Sail, &GameListener::eventNoFoodAtSea, 1);
    notify(ObserverKind::Time, &GameListener::eventSeasonChanged, 2u);
    sail(180);
    EXPECT_FALSE(sails());
    answerBox();
    EXPECT_TRUE(sails());
}

TEST_F(SeaScreenTest, PiratesWaitForTheirTurnToSpeakAndBossesDont) {
    const std::string pirates = BWLocalizedString("STRING_5101"), boss = BWLocalizedString("STRING_5103");
    // The sea stays held to the end. The pirate's words must not show within 45 frames of that,
    // while the boss's do.
    world().setActive(false, 1);
    notify(ObserverKind::Sail, &GameListener::eventEncounterPirate, 0);
    sail(45);
    EXPECT_THAT(texts(), Not(HasSubstr(pirates)));
    notify(ObserverKind::Sail, &GameListener::eventEncounterBoss, 0);
    sail(45);
    EXPECT_THAT(texts(), HasSubstr(boss));
}

TEST_F(SeaScreenTest, APirateWhoLetHimGoFightsWhenHeIsAttacked) {
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    const int32_t slot = pirates->addStoryPirate(434113, beside(), beside(), 1);
    expectFightOnlyAfterAttack(*pirates->currentPirateAtIndex(slot));
}

TEST_F(SeaScreenTest, SoDoesOneWhoLiesInWait) {
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    PirateShip& foe = *pirates->currentPirateAtIndex(pirates->addWaitPirate(434113, beside(), beside(), 1));
    // They have met.
    world().setActive(false, holds::shared);
    // Only the foe is updated while the sea is held, so he goes through the meeting without the
    // world taking a step.
    for (int i = 0; i < 3; ++i) foe.update(frame);
    world().setActive(true, holds::shared);
    expectFightOnlyAfterAttack(foe);
}

TEST_F(SeaScreenTest, ABossWhoLetHimGoFightsWhenHeIsAttacked) {
    BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(0);
    boss->waitAt(beside());
    expectFightOnlyAfterAttack(*boss);
}

TEST_F(SeaScreenTest, MarksGoWithWhatTheyBring) {
    // Right under the ship, so she meets the storm without sailing anywhere.
    const int32_t slot = SeaEventMgr::singleton()->addEvent({.type = _SeaEventStorm, .position = ship().position});
    notices().eventAddSeaEvent(slot);
    sail(60);
    EXPECT_EQ(SeaEventMgr::singleton()->eventAtIndex(slot), nullptr);
    // The storm may bring several boxes; five answers are the limit, so a sea that stays held
    // fails the test instead of hanging it.
    for (int i = 0; i < 5 && !sails(); ++i) answerBox();
    EXPECT_TRUE(sails());
    sail(60);
    EXPECT_TRUE(sails()) << "nobody meets it again";
}

TEST_F(SeaScreenTest, SnowFallsOnlyInWinter) {
    const auto sky = show(engine::make<Weather>());
    const auto snowsOn = [&](int32_t day) {
        GameModel::singleton()->getTime()->setDayDirect(day);
        bool snows = false;
        for (int second = 0; second < 300; ++second) {
            sky->advance(1, {});
            for (const auto& flakes : sky->children())
                snows |= second > 60 && dynamic_cast<const engine::Particles&>(*flakes).isActive();
        }
        return snows;
    };
    constexpr int32_t winter = 5, summer = 180;
    GameModel::singleton()->getSceneMap()->setMapID(5);
    // The same sky sees all three days, so snow has to begin in winter and also to stop
    // afterwards.
    for (const int32_t day : {summer, winter, summer}) EXPECT_EQ(snowsOn(day), day == winter) << day;
}

// --- The view ---

TEST_F(SeaScreenTest, TheViewFollowsTheShipAndStaysOnTheMap) {
    const auto sea = engine::make<SceneMapLayer>();
    SceneMapLayer& water = *sea;
    water.loadByMapID(1);
    const engine::Size map = water.mapSize();
    const struct {
        Point centre, corner;
    } cases[] = {{{1500.5f, 1200}, {1020, 880}},
                 {{0, 0}, {0, 0}},
                 {{map.width, map.height}, {map.width - 960, map.height - 640}}};
    for (const auto& c : cases) {
        water.moveTo(c.centre);
        EXPECT_EQ((Point{water.viewRect().x, water.viewRect().y}), c.corner) << c.centre.x;
    }
    // Starts from the last case, at the right edge: 960 + 100 = 1060 from it.
    water.moveWithOffset({-100, -1});
    EXPECT_EQ(water.viewRect().x, map.width - 1060);
}
