/*
 * Plays the sea chart and what belongs to it by touch: choosing ports, drawing a route, travelling
 * to another sea, the mine waters and the card of a port. The fixture builds a whole game with a
 * ship before its home port, and the tests open the chart, tap and let frames pass. Then they look
 * at the texts on screen, the ship's position and whether the world is active, since the world
 * rests while the chart or a card is open. Much of the state lives in singletons, so what a test
 * changes there must be put back or set anew.
 */
#include <algorithm>
#include <cmath>

#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "platform/engine/Random.h"
#include "script/ScriptMgr.h"
#include "tests/OpenEverything.h"
#include "tests/ui/GameStage.h"
#include "ui/city/BuffSkillBar.h"
#include "ui/sea/AreaMap.h"
#include "ui/sea/ArriveLayer.h"
#include "ui/sea/ChartPlace.h"
#include "ui/sea/InformationLayer.h"
#include "ui/sea/MineChart.h"
#include "ui/sea/WorldLayer.h"
#include "ui/toolkit/FloatMessageMgr.h"
#include "world/CMineLotCollect.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"

using engine::Point;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr uint32_t home = 2013, capital = 2017;

// A captain before his home port, who knows two ports and all that the story opens.
class ChartTest : public GameStage {
protected:
    ChartTest() {
        g_NetworkState = true;
        // A fixed seed, so that chance is the same in every run.
        engine::seedRandom(1);
        beginGame();
        openEverything();
        playerDesk().setGameState(1);
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
        player().getFleet().changeSailor(INT32_MAX);
        player().getFleet().changeSupply(INT32_MAX);
        player().outPort();
        // Every port is set, known or not: home and capital are shown and the others hidden,
        // whatever the new game began with.
        for (const auto& port : CCityManager::singleton()->getCities())
            port.second->setShowCity(port.first == home || port.first == capital);
        enter(2);
        ship().position = city(home).getPort();
    }
    ~ChartTest() override {
        // These outlive the fixture, and the next test would find them changed.
        playerDesk().setGameState(0);
        g_NetworkState = false;
    }

    // Model and view have to change together. The map is loaded and the pirates of the old sea are
    // cleared before the view turns to it, and two frames let it settle.
    void enter(uint32_t sea) {
        GameModel::singleton()->getSceneMap()->setMapID(sea);
        GameModel::singleton()->getSceneMap()->loadByMapID(sea);
        PirateShipMgr::singleton()->clear();
        GameView::singleton()->changeMap(sea);
        pass(2);
    }
    static MyPlayer& ship() { return *GameModel::singleton()->getMyPlayer(); }
    static City& city(uint32_t id) { return *CCityManager::singleton()->GetCity(id); }
    static WorldLayer& world() { return *GameView::singleton()->world(); }
    // One turn of the game at a time: waiting messages, sailing, floating texts and then the
    // stage. The ship is moved by sail() here, so tests that wait for her need this instead of
    // play().
    void pass(int frames) {
        while (frames-- > 0) {
            EngineExtension::singleton()->handleMsg();
            world().sail(frame);
            FloatMessageMgr::singleton()->update(frame);
            play(1);
        }
    }
    void tapAndWait(Point place) {
        press(place);
        pass(15);
    }
    std::string texts() const { return textsOf(*layer); }
    // Searches the tree for a visible piece of that class. A hidden node ends the search in its
    // branch, so a piece inside a hidden parent doesn't count.
    template <class Piece>
    static bool shows(const engine::Node& screen) {
        return std::ranges::any_of(screen.children(), [](const auto& child) {
            return child->isVisible() && (dynamic_cast<const Piece*>(child.get()) || shows<Piece>(*child));
        });
    }

    // --- The chart, by its button on the ship's strip ---
    void openChart() { tapAndWait({926, 48}); }
    static constexpr Point closeButton{918, 606}, drawButton{130, 48}, seasButton{300, 48}, travelButton{830, 48};
    static Point flagOf(uint32_t id) { return ChartPlace::of(city(id).getPosInChart()) + Point{10, 20}; }
    // Its name opens beside the finger.
    void choosePort(uint32_t id) {
        // One tap on the flag opens the name, and two on the name choose the port. The name is
        // taken to be left of flags in the right half and right of the others: for a flag at 600
        // the finger goes to 450, and for one at 300 to 450 as well.
        const Point flag = flagOf(id);
        tapAndWait(flag);
        for (int i = 0; i < 2; ++i) tapAndWait(flag + Point{flag.x >= 480 ? -150.0f : 150.0f, 0});
    }
};

} // namespace

TEST_F(ChartTest, SendsTheShipToThePortThatIsChosenTwice) {
    openChart();
    EXPECT_FALSE(world().getActive());
    choosePort(capital);
    EXPECT_THAT(texts(), HasSubstr(city(capital).getDescription()));
    // The button that sets sail. It also closes the chart, and the world goes on.
    tapAndWait({628, 88});
    EXPECT_TRUE(world().getActive());
    EXPECT_THAT(texts(), Not(HasSubstr(BWLocalizedString("STRING_CONVEY_00013")))) << "the chart is out of the way";
    const float before = city(capital).distanceTo(ship().position);
    pass(60);
    EXPECT_LT(city(capital).distanceTo(ship().position), before);
}

TEST_F(ChartTest, LetsTheShipFollowTheDrawnWay) {
    openChart();
    tapAndWait(drawButton);
    const engine::Size sea = seaDesk().getCurMapSize();
    // The chart wants the position as a share of the map's size, so the ship's is divided first.
    const Point start = ChartPlace::of({ship().position.x / sea.width, ship().position.y / sea.height});
    const Point feather = start + Point{56, 86};
    tapAndWait(feather + Point{-300, 0});
    EXPECT_TRUE(AreaMap::route.empty()) << "the finger has missed the quill";
    engine::Director::singleton().touchDown(0, feather / 2);
    // Pulls the quill 60 down in steps of 10, as a finger would, so that the way gets points in
    // between. Touches are in half units here.
    for (float way = 0; way <= 60; way += 10)
        engine::Director::singleton().touchMove(0, (feather - Point{0, way}) / 2);
    engine::Director::singleton().touchUp(0, (feather - Point{0, 60}) / 2);
    pass(15);
    EXPECT_THAT(texts(), HasSubstr(BWLocalizedString("DIALOG_ADJ_1001")));
    const float before = ship().position.y;
    // Confirms the drawn way. It leads down, so the ship's y must fall.
    tapAndWait({680, 160});
    pass(60);
    EXPECT_LT(ship().position.y, before - 20);
    EXPECT_TRUE(world().getActive());
}

TEST_F(ChartTest, TakesTheFleetToAnotherSeaForGold) {
    constexpr uint32_t gulf = 1;
    const uint32_t price = MapConveyMoney::singleton()->getMoneyByMapName(North_Sea, Mediterranean);
    ASSERT_GT(price, 0u);
    // First one gold too few, then the exact price. The order matters: the refused trip leaves the
    // fleet in sea 2, where the second one has to start.
    for (const uint32_t gold : {price - 1, price}) {
        GameModel::singleton()->setGold(gold);
        openChart();
        tapAndWait(travelButton);
        EXPECT_THAT(texts(), Not(HasSubstr(BWLocalizedString("STRING_CONVEY_0002")))) << "he is there already";
        tapAndWait(seasButton);
        tapAndWait({200, 412});
        tapAndWait(travelButton);
        tapAndWait({364, 212});
        pass(60);
        EXPECT_EQ(seaDesk().getCurMapID(), gold == price ? gulf : 2);
        EXPECT_EQ(GameModel::singleton()->getGold(), gold == price ? 0 : gold);
        // A refused trip leaves the chart open, and the next round opens it anew.
        if (gold != price) tapAndWait(closeButton);
    }
}

TEST_F(ChartTest, ShowsOnlyTheSeasThatTheStoryHasOpened) {
    FunctionMgr::singleton()->setOpen(Function::CheckMediterranean, false);
    openChart();
    tapAndWait(seasButton);
    tapAndWait({200, 412});
    EXPECT_THAT(texts(), HasSubstr(BWLocalizedString("STRING_CONVEY_00014")));
    for (uint32_t sea = 1; sea <= 9; ++sea) {
        // Sea 1 is the one whose function was closed above, the others stay open. Turning a sea
        // into its place in the list and back must give the same sea, but the mine waters are left
        // out of this.
        EXPECT_EQ(AreaMap::isCheckAreaButtonOpen(sea), sea != 1) << sea;
        if (sea != SceneMap::mineMap) {
            EXPECT_EQ(AreaMap::convertListMapToMap(AreaMap::convertMapToListMap(sea)), sea);
        }
    }
}

TEST_F(ChartTest, GuidePointsAtPortsAndButtons) {
    EXPECT_FALSE(world().setHighlight("closemap")) << "the chart isn't open";
    openChart();
    // A port is named by its whole number: "city-2017" is known, "city-2001" is hidden by the
    // fixture, and "city" and "city-20" name no port.
    const struct {
        const char* key;
        bool isThere;
    } keys[] = {{"closemap", true}, {"city-2017", true}, {"city-2001", false}, {"city", false},
                {"city-20", false}, {"autosail", false}, {"task", true},       {"nothing", false}};
    for (const auto& key : keys) EXPECT_EQ(world().setHighlight(key.key), key.isThere) << key.key;
}

TEST_F(ChartTest, TurnsThePagesOfTheMineWaters) {
    // Four pages, two by two: right adds 1 and up adds 2, unless the edge is reached. From 1/4
    // that gives 2/4 and 3/4. A ship at exactly 2048 is on the further page.
    const struct {
        Point ship;
        const char *page, *right, *up;
    } cases[] = {{{100, 100}, "1/4", "2/4", "3/4"},
                 {{3000, 100}, "2/4", "2/4", "4/4"},
                 {{100, 2048}, "3/4", "4/4", "3/4"},
                 {{2048, 2048}, "4/4", "4/4", "4/4"}};
    GameModel::singleton()->getSceneMap()->setMapID(SceneMap::mineMap);
    for (const auto& c : cases) {
        ship().position = c.ship;
        const auto menu = show(engine::make<engine::Menu>());
        const auto chart = show(engine::make<MineChart>(menu));
        EXPECT_EQ(textsOf(*chart), c.page);
        press({919, 336});
        EXPECT_EQ(textsOf(*chart), c.right);
        // Back to the ship's page, so that the way up starts there and not where the first arrow
        // led.
        chart->showShip();
        press({488, 578});
        EXPECT_EQ(textsOf(*chart), c.up);
        menu->removeFromParent();
        chart->removeFromParent();
    }
}

TEST_F(ChartTest, PutsTheShipBesideTheMineIslandThatIsChosenTwice) {
    ResourceFight::singleton()->setAtGrade(_mineIslandPoor);
    enter(SceneMap::mineMap);
    ship().position = {100, 100};
    openChart();
    constexpr int32_t island = 12;
    const CMineLotCollect::Lot lot = CMineLotCollect::singleton()->getpostion(island);
    // On the page 2048 of the sea are 844 wide and 469 high, beginning at {70, 100}. A lot at
    // {1024, 1024} would have its icon at {492, 334.5}.
    const Point icon = Point{70, 100} + Point{float(lot.x) * 844 / 2048, float(lot.y) * 469 / 2048};
    tapAndWait(icon);
    const Point entry = icon + Point{icon.x >= 480 ? -150.0f : 150.0f, 0};
    tapAndWait(entry);
    EXPECT_EQ(ship().position, (Point{100, 100})) << "the first time it is only marked";
    tapAndWait(entry);
    // She is put beside the island at its height, within 400 to one side and on water she can
    // sail.
    EXPECT_EQ(ship().position.y, float(lot.y));
    EXPECT_LT(std::abs(ship().position.x - float(lot.x)), 400);
    EXPECT_TRUE(seaDesk().isPassable(ship().position));
    EXPECT_TRUE(world().getActive());
    EXPECT_TRUE(shows<BuffSkillBar>(world())) << "the helpers are back";
    // The grade is kept in a singleton, so it is put back for the tests that follow.
    ResourceFight::singleton()->setAtGrade(_mineIslandNone);
}

TEST_F(ChartTest, StaysOpenUntilTheScriptHasWhatItWants) {
    // Leaves the lesson below as the one script in the folder, so that nothing else can hold the
    // chart.
    std::filesystem::remove_all(folder.path + "scripts");
    folder.write("scripts/test.lua", R"(
        reg_script = {"lesson"}
        lesson = {moment = "prepare close chart", script = function() end}
    )");
    ScriptMgr* scripts = ScriptMgr::singleton();
    ASSERT_TRUE(scripts->initialize());
    openChart();
    // The first tap starts the lesson, and the chart stays. When the script is through, the second
    // tap closes it and wakes the world.
    for (const bool isOver : {false, true}) {
        tapAndWait(closeButton);
        EXPECT_EQ(world().getActive(), isOver);
        scripts->waitForScripts();
    }
    scripts->release();
}

// --- The card of a port on the water ---

TEST_F(ChartTest, CardOfAPortSendsTheShipThereOrIn) {
    const struct {
        const char* situation;
        uint32_t port;
        bool mayEnter, sailsThere;
    } cases[] = {
        {"another port", capital, true, true},
        {"a port that can't be entered yet", home, false, false},
    };
    for (const auto& c : cases) {
        FunctionMgr::singleton()->setOpen(Function::EnterCity, c.mayEnter);
        // The first case has sent the ship off, so she is brought back and stopped before the
        // second.
        ship().position = city(home).getPort();
        seaDesk().myPlayerStopAction();
        const auto card = show(engine::make<ArriveLayer>());
        // The card is shown by itself here, so the world is put to rest by hand. The button then
        // has to wake it in both cases, also where the ship stays.
        world().setActive(false, 1);
        card->updateCityByID(c.port);
        card->show();
        pass(15);
        press({626, 232});
        EXPECT_TRUE(world().getActive()) << c.situation;
        EXPECT_FALSE(card->isVisible()) << c.situation;
        const Point before = ship().position;
        pass(30);
        EXPECT_EQ((ship().position - before).length() > 5, c.sailsThere) << c.situation;
        card->removeFromParent();
    }
}
