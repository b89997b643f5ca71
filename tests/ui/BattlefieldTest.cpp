/*
 * Plays the battle screen by touch, over a real battle scene and sea map. The tests set up or
 * alter the shared scene, show the layer, let frames pass and press what the player would press,
 * and then read the orders from the ships or the words from the screen. The layer learns of rounds
 * and attacks through notify(), so a test can announce an event without fighting for it. Places in
 * the scene must go through onScreen() before they are touched.
 */
#include "ui/battle/BattlefieldLayer.h"

#include <gmock/gmock.h>

#include "battle/BattleCentres.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/Notify.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "tests/ui/GameStage.h"
#include "ui/battle/BattleEndLayer.h"
#include "ui/sea/SceneMapLayer.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

namespace {

using engine::Point;
using testing::HasSubstr;
using testing::Not;

// Two ships of the player against two pirates.
struct BattlefieldTest : GameStage {
    // The order counts: game data before the ships that are made from it, room in the fleet before
    // the second ship, the crew when both are there to be manned, and the scene last, around the
    // player's position on the loaded map.
    BattlefieldTest() {
        GameModel* model = GameModel::singleton();
        model->loadBasicGameData();
        model->resetGameData();
        Fleet& fleet = player().getFleet();
        fleet.increaseCapacity(1);
        for (int i = 0; i < 2; ++i) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(133009));
        fleet.changeSailor(fleet.getSailorMax());
        model->getSceneMap()->loadByMapID(1);
        sea->loadByMapID(1);
        scene.InitScene(434050, battleCentre(1, BattleCentre::anyone),
                        model->getMyPlayer()->position + Point{100, 0}, 2, _BattlePirate);
        // Assigned and not added, so other flags that the pirates came with are gone.
        for (const auto& enemy : scene.side(_CampEnemy).ships) enemy->flags = _Anchored;
    }
    // The scene is a singleton and would carry this battle into the next test.
    ~BattlefieldTest() override { scene.reset(); }

    // Makes a new layer at every call, so that a loop can begin again with other positions. The
    // frames let the opening pass, for the tests press ships right afterwards.
    void begin() {
        field = show(engine::make<BattlefieldLayer>(*sea));
        field->show();
        play(70);
    }
    // Holds for the view as it is now, so it has to be asked again once the view has moved. With
    // the view's corner at {100, 50} and a zoom of 0.5, the place {300, 250} is at {100, 100}.
    Point onScreen(Point place) const {
        return (place - Point{sea->viewRect().x, sea->viewRect().y}) * sea->zoom();
    }
    void drag(Point from, Point to) {
        // The director counts touches in half the units of onScreen(): {886, 72} there is {443,
        // 36} here.
        director.touchDown(0, onScreen(from) / 2);
        director.touchMove(0, onScreen(to) / 2);
        director.touchUp(0, onScreen(to) / 2);
    }
    BattleShip& own(int32_t slot) const { return *scene.GetBattleShip(_CampPlayer, slot); }
    BattleShip& enemy(int32_t slot) const { return *scene.GetBattleShip(_CampEnemy, slot); }
    // What stands over the waters and around them.
    std::string words() const { return textsOf(*field); }

    BattleScene& scene = *BattleScene::singleton();
    const engine::Ref<SceneMapLayer> sea = engine::make<SceneMapLayer>();
    engine::Ref<BattlefieldLayer> field;
    // Ends the orders: after it the phase is _BattlePlanning.
    const Point sail{886, 72};
};

TEST_F(BattlefieldTest, AShipIsSentWhereHerGhostIsDragged) {
    begin();
    const Point home = own(0).position;
    const float reach = own(0).GetMaxMoveDistance();
    // The second case doesn't move her at all and only turns her. The third asks for 80 more than
    // her reach and gets the reach.
    const struct {
        Point way, arrives;
        // Of the arrow that is tapped then.
        _Direction arrow;
    } cases[] = {
        {{0, 90}, {0, 90}, _DirectionLeft},
        {{0, 0}, {0, 0}, _DirectionDown},
        // As near as she gets.
        {{-reach - 80, 0}, {-reach, 0}, _DirectionUpRight},
    };
    for (const auto& c : cases) {
        press(onScreen(home));
        drag(home, home + c.way);
        // The arrows stand 100 around the place where the ghost has come to rest, not around the
        // ship or the finger. In the third case these are 80 apart.
        press(onScreen(home + c.arrives + BWOffsetByDirection2(c.arrow) * 100));
        press(sail);
        EXPECT_NEAR(own(0).command.destination.x, home.x + c.arrives.x, 1.5f);
        EXPECT_NEAR(own(0).command.destination.y, home.y + c.arrives.y, 1.5f);
        EXPECT_EQ(own(0).command.heading, c.arrow);
        EXPECT_EQ(scene.getPhase(), _BattlePlanning);
        // The next round, as if nobody had moved.
        scene.setPhase(_BattleOrders);
        notify(ObserverKind::Battle, &GameListener::eventRoundOver);
        play(20);
    }
}

// Her sister lies within the ring of her arrows: only a finger on an arrow turns the chosen ship.
TEST_F(BattlefieldTest, AFingerOnAnotherShipChoosesHer) {
    const Point home = own(0).position;
    // An arrow stands 100 from the chosen ship. A sister at {0, 110} is 10 beyond the upper one,
    // so the finger turns the first ship up. At {60, 125} she is almost 139 away and clear of the
    // arrows, so she is chosen.
    const struct {
        Point sister;
        bool isChosen;
    } cases[] = {{{60, 125}, true}, {{0, 110}, false}};
    for (const auto& c : cases) {
        own(1).position = home + c.sister;
        begin();
        press(onScreen(home));
        press(onScreen(own(1).position));
        drag(own(1).position, own(1).position + Point{40, 0});
        press(sail);
        EXPECT_EQ(own(1).command.move, c.isChosen) << c.sister.x;
        EXPECT_EQ(own(0).command.heading == _DirectionUp, !c.isChosen) << c.sister.x;
        scene.setPhase(_BattleOrders);
    }
}

// He waits no longer than the view needs to get there.
TEST_F(BattlefieldTest, TheOrdersAppearWhereTheSweepEnds) {
    // The words are due after 90 + 30 = 120 frames: they must be missing at 115 and there at 125.
    constexpr int look = 90, glide = 30;
    scene.viewPoint1 = scene.area.middle() + Point{300, -20};
    field = show(engine::make<BattlefieldLayer>(*sea));
    field->show();
    const std::string begins = BWLocalizedString("STRING_21011");
    play(look + glide - 5);
    EXPECT_THAT(words(), Not(HasSubstr(begins)));
    play(10);
    EXPECT_THAT(words(), HasSubstr(begins));
}

TEST_F(BattlefieldTest, BeginsWithHisShipsBetweenTheRoundAndTheCards) {
    constexpr float cards = 70, round = 585;
    // The sister is put far up and then far down, so the view has to make room for both ships. The
    // 30 below and 70 above leave space for the ship around her position.
    for (const float edge : {330, -450}) {
        own(1).position = scene.area.middle() + Point{0, edge};
        begin();
        for (const int32_t slot : {0, 1}) {
            EXPECT_GT(onScreen(own(slot).position).y - 30, cards) << slot << " with her sister at " << edge;
            EXPECT_LT(onScreen(own(slot).position).y + 70, round) << slot << " with her sister at " << edge;
        }
    }
}

TEST_F(BattlefieldTest, WhoTakesNoOrdersCantBeChosen) {
    // Set before the layer is shown, which has to say so by itself. Dragging and sailing then give
    // no order.
    own(0).flags |= _TakesNoOrders;
    begin();
    EXPECT_THAT(words(), HasSubstr(BWLocalizedString("STRING_01053")));
    const Point home = own(0).position;
    press(onScreen(home));
    drag(home, home + Point{0, 60});
    press(sail);
    EXPECT_FALSE(own(0).command.move);
}

TEST_F(BattlefieldTest, EachAttackTellsWhatItCost) {
    begin();
    // Damage is shown with a minus, a miss as a word, and a change by a skill in brackets behind
    // the damage with its icon. Burning has no attacker, and still tells its 5.
    const struct {
        _AttackEffect attack;
        const char* says;
    } cases[] = {
        {{_CampPlayer, 0, _CampEnemy, 1, _AttackEffect::hit, 38}, "-38"},
        {{_CampEnemy, 0, _CampPlayer, 1, _AttackEffect::boarding, 7, {{1002, -2.0}}},
         "-7(<image=skill-icon-1002.png"},
        {{_CampEnemy, 0, _CampPlayer, 0, _AttackEffect::miss}, "Miss"},
        {{0, 0, _CampEnemy, 0, _AttackEffect::burning, 5}, "-5"},
    };
    for (const auto& c : cases) {
        // The 60 frames after each case let its words fade. Otherwise a later case might find what
        // an earlier one has left.
        EXPECT_THAT(words(), Not(HasSubstr(c.says)));
        notify(ObserverKind::Battle, &GameListener::eventAttackEffectResult, c.attack);
        EXPECT_THAT(words(), HasSubstr(c.says));
        play(60);
    }
}

TEST_F(BattlefieldTest, AnotherShipComesInTheSunkOnesPlace) {
    begin();
    enemy(1).state = BattleShip::sunk;
    // Gives the layer time to let go of the sunk ship. A hit on her slot then says nothing, until
    // another ship has come into it and been noticed.
    play(60);
    notify(ObserverKind::Battle, &GameListener::eventAttackEffectResult,
           _AttackEffect{_CampPlayer, 0, _CampEnemy, 1, _AttackEffect::hit, 77});
    EXPECT_THAT(words(), Not(HasSubstr("-77"))) << "nobody is there";
    ASSERT_TRUE(enemy(1).RestBatShip(434054, own(1).position + Point{50, 0}, _DirectionUp));
    play(2);
    notify(ObserverKind::Battle, &GameListener::eventAttackEffectResult,
           _AttackEffect{_CampPlayer, 0, _CampEnemy, 1, _AttackEffect::hit, 77});
    EXPECT_THAT(words(), HasSubstr("-77"));
}

// The player may go on only when he has seen everything, and what no longer exists doesn't hold him.
TEST_F(BattlefieldTest, ALostBattleEndsWithAnOffer) {
    // The outcome is written into the scene instead of being fought for.
    scene.over = _OverLost;
    scene.sailorsLost = 3;
    // Four of goods 2001 were lost. No prop has the number 999'999, and the screen must get past
    // it to reach the offer.
    scene.gains = {{NPCDrop::goods, 2001, -4}, {NPCDrop::prop, 999'999, 1}};
    GameModel::singleton()->setGold(12);
    Ear quit;
    const auto result = show(engine::make<BattleEndLayer>(quit));
    result->show();
    play(60);
    EXPECT_THAT(textsOf(*result), HasSubstr("-3"));
    // The offer waits until the losses have been shown: not yet at 60 frames, but there at 150.
    EXPECT_THAT(textsOf(*layer), Not(HasSubstr("10 gold")));
    play(90);
    EXPECT_THAT(textsOf(*result), HasSubstr("-4"));
    EXPECT_THAT(textsOf(*layer), HasSubstr("10 gold"));
    // Accepting takes 10 of the 12 gold, brings the four goods back and reports the end once.
    press({372, 221});
    EXPECT_EQ(GameModel::singleton()->getGold(), 2);
    EXPECT_EQ(player().getCargoNumberByID(2001), 4);
    EXPECT_EQ(quit.calls, 1);
}

} // namespace
