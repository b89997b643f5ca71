/*
 * Plays the story scripts from the first visit to the last sea by firing the hooks the game would
 * fire, and checks tasks, goods and coins on the way. A hook is followed by handling messages and
 * waiting until the scripts rest; speeches that come up meanwhile are checked for length and
 * portrait and answered at once. The scripts, the player and the sea are shared, so the order of
 * the steps is the story itself. Shorter tests set a script as ended to begin in the middle.
 */
#include <functional>
#include <regex>

#include "controller/PlayerCommands.h"
#include "controller/TaskCommands.h"
#include "foundation/ModelLock.h"
#include "model/CCityManager.h"
#include "model/Ship.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Files.h"
#include "script/GameTask.h"
#include "script/ScriptMgr.h"
#include "script/TasklogMgr.h"
#include "tests/model/GameTest.h"
#include "ui/frame/GameView.h"
#include "world/BossShip.h"
#include "world/GuidePath.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"

namespace {

// The whole story, from the hat to the Tenth Sea, told to a rich captain who agrees to everything. He is put where its
// scenes come; tests/first_hour shows that he can get there.
struct RoadTest : GameTest {
    RoadTest() {
        playerDesk().setGameState(1);
        // Registered before the scripts start, so that their first speech is already heard and
        // answered. An unanswered speech would keep its script waiting.
        EngineExtension::singleton()->registerConsumerForMsg(
            this,
            [this](int32_t, const engine::Object* speech) {
                hear(engine::ValueObject::of(speech));
                scripts->onDialogEnd1();
                return true;
            },
            messageScriptDialog);
        // It hears the rest.
        GameView::singleton();
        EXPECT_TRUE(scripts->initialize());
        settle();
    }
    ~RoadTest() override {
        scripts->release();
        // The consumer holds a pointer to this test and must not outlive it.
        BWRemoveConsumer(this);
    }

    void hear(const engine::Value& speech) {
        const std::string text = speech["content"].text(), portrait = speech["image"].text();
        // A speech with a button or from the task book has room for 200 bytes, any other for 150.
        // It is the size in bytes, so a letter beyond ASCII counts more than once in UTF-8.
        const size_t room = speech.has("button1") || portrait == "taskmsg" ? 200 : 150;
        EXPECT_LE(text.size(), room) << "its letters shrink: " << text;
        if (portrait.ends_with(".png")) {
            EXPECT_TRUE(engine::Files::read(portrait)) << portrait;
        }
        ++speeches;
    }

    // The scripts have done what this moment brings.
    void settle() {
        // The lock ends with the body of the loop, before the condition is evaluated, so the
        // scripts are waited for without holding the model. Messages they have sent in the
        // meantime are handled in the next round.
        do {
            const ModelLock hold;
            EngineExtension::singleton()->handleMsg();
        } while (scripts->waitForScripts());
        // The scripts may have sent something in their last step, which the loop no longer
        // handles.
        const ModelLock hold;
        EngineExtension::singleton()->handleMsg();
    }
    template <class... Value>
    void at(void (ScriptHooks::*moment)(Value...), std::type_identity_t<Value>... value) {
        (scripts->*moment)(value...);
        settle();
    }
    // The lock lies in a block of its own and is gone before the hook, since settling takes and
    // releases it again. The map is the thousands of the city: 2013 lies on map 2.
    void arrive(uint32_t city) {
        {
            const ModelLock hold;
            player()->inPort(CCityManager::singleton()->GetCity(city));
            model->getSceneMap()->loadByMapID(city / 1000);
        }
        at(&ScriptHooks::onEnterCity, city);
    }
    // For places that are reached at sea and not entered: he isn't put into port, only his ship is
    // laid before it. The hook takes no city, so the scripts have to go by the position.
    void sailUpTo(uint32_t door) {
        {
            const ModelLock hold;
            const City* port = CCityManager::singleton()->GetCity(door);
            model->getSceneMap()->loadByMapID(port->getMapID());
            model->getMyPlayer()->position = port->getPort();
        }
        at(&ScriptHooks::onSailing);
    }
    // The story keeps its task at the front of the task list.
    std::string mainTask() const { return taskDesk().gameTaskAtIndex(0).id; }

    void liveThroughTheFirstHour() {
        constexpr uint32_t harrowmouth = 2013, ironstrand = 2014, mapmaker = 1120, bell = 1;
        at(&ScriptHooks::onEnterGame);
        EXPECT_EQ(mainTask(), "1");
        player()->setMoney(100'000'000);
        at(&ScriptHooks::onEnterGovernment, harrowmouth);
        player()->buyShip(111001);
        player()->addSailor();
        at(&ScriptHooks::onBuyShip, 111001);
        at(&ScriptHooks::onEnterMarket, harrowmouth);
        // The answer true holds him back. It is needed here, so the hook is called directly and
        // settled by hand; with 20 pieces of cargo aboard the same question gives false.
        EXPECT_TRUE(scripts->onGoDock(harrowmouth)) << "with an empty hold";
        settle();
        player()->addCargo(1801, 20, 1);
        EXPECT_FALSE(scripts->onGoDock(harrowmouth));
        at(&ScriptHooks::onLeaveCity, harrowmouth);
        EXPECT_EQ(mainTask(), "3");
        arrive(ironstrand);
        for (int visit = 0; visit < 3; ++visit) at(&ScriptHooks::onEnterPub, ironstrand);
        EXPECT_TRUE(taskDesk().hasFinishedTask());
        at(&ScriptHooks::onAppointAdjutant);
        at(&ScriptHooks::onLeaveCity, ironstrand);
        EXPECT_TRUE(scripts->onOccurSeaEvent(mapmaker));
        settle();
        // Captain Pardon loses.
        scripts->beginKillCount(431001);
        scripts->addKillCount(431001);
        at(&ScriptHooks::onBattleEnd, 1);
        EXPECT_EQ(player()->getPackage().countOfPropertyWithID(4001), 1);
        // He sells the map and comes back the next day.
        player()->getPackage().removeWithAlignMaterialProp(4001, 1);
        // He must not be stuck without the map: entering the game and coming to port gives him
        // another, so the count is 1 again.
        scripts->onEnterGame();
        arrive(harrowmouth);
        EXPECT_EQ(player()->getPackage().countOfPropertyWithID(4001), 1);
        TreasureMgr::singleton()->addTreasureWithID(bell, 1);
        at(&ScriptHooks::onExcavationEnd, 1);
        arrive(2017);
    }

    ScriptMgr* scripts = ScriptMgr::singleton();
    int32_t speeches = 0;
};

TEST_F(RoadTest, EndsAtTheTenthSeaWithEverythingOpen) {
    liveThroughTheFirstHour();
    // Each row is the task he should have and the port that finishes it. The numbers of the tasks
    // don't rise along the way: 17 comes after 26.
    const struct {
        const char* task;
        uint32_t port;
    } road[] = {{"12001", 2009}, {"14", 2016}, {"21", 2017}, {"25", 2991}, {"26", 2013},  {"17", 1013},
                {"18001", 1021}, {"29", 1005}, {"40", 1991}, {"43", 1992}, {"44", 1005},  {"62", 5002},
                {"69", 4014},    {"78", 4009}, {"90", 6001}, {"96", 7001}, {"109", 8001}, {"127", 9005}};
    for (const auto& stop : road) {
        // An assertion, because after one wrong task the remaining stops would fail for no reason
        // of their own.
        ASSERT_EQ(mainTask(), stop.task);
        EXPECT_EQ(GuidePath::GetDestinationCity(engine::Value(stop.task).toInt()), stop.port)
            << "the task book doesn't sail there";
        // He is told where he was going.
        at(&ScriptHooks::onEnterGame);
        if (CCityManager::singleton()->GetCity(stop.port)->isMinePort()) sailUpTo(stop.port);
        else arrive(stop.port);
    }
    at(&ScriptHooks::onEnterPub, 9005);

    // Who likes helps people on the way.
    for (int visit = 0; visit < 2; ++visit) {
        // The side stories take two rounds, as some are asked for in one visit and closed in a
        // later one. Five victories are what the robbers' hunt wants.
        at(&ScriptHooks::onEnterPub, 2009);
        for (int i = 0; i < 3; ++i) scripts->addRescueTally();
        at(&ScriptHooks::onEnterGovernment, 2004);
        for (int i = 0; i < 5; ++i) scripts->addKillCount(433031);
        const struct {
            uint32_t boss, port;
        } hunts[] = {{434094, 4014}, {434121, 9009}, {434122, 9008}};
        for (const auto& hunt : hunts) {
            at(&ScriptHooks::onEnterPub, hunt.port);
            scripts->addKillCount(hunt.boss);
        }
    }
    // More visits with a victory after each, to finish what the two rounds leave open.
    for (const uint32_t port : {9009, 9008, 9008}) {
        at(&ScriptHooks::onEnterPub, port);
        scripts->addKillCount(434122);
    }

    for (const ScriptMgr::Script& script : scripts->scripts) {
        // The whole name has to be an s followed by digits; scripts named otherwise aren't part of
        // the story and may still be running.
        if (std::regex_match(script.name, std::regex("s[0-9]+"))) {
            EXPECT_TRUE(script.ended) << script.name;
        }
    }
    const std::vector<int32_t> open = FunctionMgr::singleton()->toRecord();
    FunctionMgr::singleton()->openStanding();
    for (int32_t function = 0; function < int32_t(Function::count); ++function)
        EXPECT_TRUE(FunctionMgr::singleton()->isOpen(Function(function))) << function;
    EXPECT_EQ(FunctionMgr::singleton()->getBuffLevel(), 2);
    EXPECT_EQ(scripts->getComplaints(), 0) << "a script names what isn't there";
    EXPECT_GT(speeches, 100);
}

// Whoever only trades pays half as much again.
TEST_F(RoadTest, ThreeBillsAskForADeed) {
    constexpr int64_t purse = 1'000'000;
    // Each bill has the script that goes before it, the port where it is presented, the sum after
    // the deed and the deed. These lambdas need the fixture, so a plain function pointer wouldn't
    // do.
    const struct {
        const char* before;
        uint32_t port;
        int64_t coins;
        std::function<void()> deed;
    } bills[] = {
        {"s3100", 1021, 85'000, [&] { player()->addCargo(2506, 12, 1); }},
        {"s3300", 1991, 120'000, [&] { scripts->addKillCount(434032); }},
        {"s5000", 5002, 190'000,
         [] {
             for (const uint32_t id : {1, 2}) TreasureMgr::singleton()->addTreasureWithID(id, 1);
         }},
    };
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    for (const bool isDone : {false, true}) {
        for (const auto& bill : bills) {
            scripts->reset();
            scripts->setEnded(bill.before);
            at(&ScriptHooks::onLeaveCity, 1005);
            sailUpTo(1992);
            if (isDone) bill.deed();
            // Without the deed 85,000 becomes 127,500, 120,000 becomes 180,000 and 190,000 becomes
            // 285,000.
            const int64_t due = isDone ? bill.coins : bill.coins * 3 / 2;
            // He comes first with one coin too few and then with a full purse. Had the bill been
            // settled on the first visit, the second would cost nothing and the difference below
            // would be 0.
            for (const int64_t money : {due - 1, purse}) {
                player()->setMoney(money);
                if (CCityManager::singleton()->GetCity(bill.port)->isMinePort()) sailUpTo(bill.port);
                else arrive(bill.port);
            }
            EXPECT_EQ(purse - player()->getMoney(), due) << bill.before;
        }
    }
    // Twelve were loaded for the deed and the bill took ten.
    EXPECT_EQ(player()->getCargoNumberByID(2506), 2) << "he keeps ten";
    EXPECT_EQ(scripts->getKillCount(434032), -1);
}

// One fleet at a time, however often he puts to sea.
TEST_F(RoadTest, CodRobbersWaitWhereTheyAreLookedFor) {
    constexpr uint32_t kelderStaithe = 2004, robbers = 433031;
    // Counts the robbers' fleets among the pirates at sea. A slot may be empty, so the pointer is
    // tested before its template is read.
    const auto out = [] {
        const PirateShipMgr* sea = PirateShipMgr::singleton();
        int count = 0;
        for (int32_t slot = 0; slot < sea->numberOfCurPirates(); ++slot) {
            const PirateShip* pirate = sea->currentPirateAtIndex(slot);
            count += pirate && pirate->templateID == robbers;
        }
        return count;
    };
    const auto putToSea = [&] {
        at(&ScriptHooks::onLeaveCity, kelderStaithe);
        return out();
    };
    scripts->setEnded("s2400");
    arrive(kelderStaithe);
    // Arriving loads the map, which may have put pirates there; the count has to start from none.
    PirateShipMgr::singleton()->clear();
    EXPECT_EQ(putToSea(), 0) << "nobody has asked for it";
    at(&ScriptHooks::onEnterGovernment, kelderStaithe);
    // Still one after three voyages and not three: leaving port puts a fleet out only if there is
    // none yet.
    for (int voyage = 0; voyage < 3; ++voyage) EXPECT_EQ(putToSea(), 1);
    for (int victory = 1; victory <= 5; ++victory) {
        scripts->addKillCount(robbers);
        EXPECT_EQ(putToSea(), 1) << victory;
    }
    // The fifth victory isn't the end. The script is over when he reports to the government, and
    // until then the fleet is still put out.
    at(&ScriptHooks::onEnterGovernment, kelderStaithe);
    EXPECT_TRUE(scripts->hasEnded("s2420"));
}

// Who loses to one has sent him away.
TEST_F(RoadTest, ABossComesOutUntilHeIsBeaten) {
    const struct {
        uint32_t boss, port;
        const char* before;
    } hunts[] = {{434094, 4014, "s5200"}, {434121, 9009, "s6430"}, {434122, 9008, "s6510"}};
    for (const auto& hunt : hunts) {
        scripts->setEnded(hunt.before);
        arrive(hunt.port);
        at(&ScriptHooks::onEnterPub, hunt.port);
        BossShip* boss = PirateShipMgr::singleton()->bossByID(hunt.boss);
        // The mark is cleared first, so if it is set afterwards, it was this departure that
        // brought the boss out and not an earlier one.
        const auto comesOut = [&] {
            boss->active = false;
            at(&ScriptHooks::onLeaveCity, hunt.port);
            return boss->active;
        };
        // Three departures without a victory, and he is there each time. One victory is enough to
        // keep him away.
        for (int voyage = 0; voyage < 3; ++voyage) EXPECT_TRUE(comesOut()) << hunt.boss << ", " << voyage;
        scripts->addKillCount(hunt.boss);
        EXPECT_FALSE(comesOut()) << hunt.boss;
    }
}

} // namespace
