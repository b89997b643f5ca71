/*
 * Checks the sea events in two steps: SeaEventMgr lays marks on the water when a sea is loaded,
 * and generateEventID and HandleSeaEvent decide what a mark brings and carry it out on the fleet,
 * the purse, the hold and the ship. The fixture gives the captain a fleet with room both to gain
 * and to lose. Much here is drawn by chance, so tests repeat the draws and compare sets, ranges or
 * shares. Officers, cargo, a full bag or a challenge then shift what can happen.
 */
#include "world/SeaEventMgr.h"

#include <functional>
#include <set>

#include "battle/ChallengeController.h"
#include "model/AdjutantMgr.h"
#include "model/Product.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/TreasureMap.h"
#include "online/AchieveStatistics.h"
#include "tests/world/SeaTest.h"

namespace {

// The captain has half of everything: 100 hands, 100 meals, a hull of 50 points.
struct SeaEventTest : SeaTest {
    SeaEventTest() {
        FunctionMgr::singleton()->setOpen(Function::SeaEvent);
        auto built = std::make_unique<Ship>(111001);
        // Twice what the captain gets below, so a full refill can be told from a small gain:
        // events 604, 605 and 606 add 100 hands, 100 meals and 50 points of hull.
        built->setMaxAttrib({.speed = 50, .durable = 100, .burden = 100, .sailor = 200, .supply = 200});
        built->setCurDurable(50);
        player()->addShipAutoInFleetAndRefresh(std::move(built));
        fleet().changeSailor(100);
        fleet().changeSupply(100);
        player()->setMoney(3000);
        player()->setPrestige(0);
    }
    // The challenge may be a local of the test body, gone by now, and the singleton must not keep
    // pointing at it.
    ~SeaEventTest() override { ChallengeController::singleton()->setCurChallenge(nullptr); }

    Fleet& fleet() const { return player()->getFleet(); }
    // An officer whose skill always works, in place of the last one.
    static void hire(int32_t skillID) {
        // With the others gone the new officer has index 0, the one appointed below.
        AdjutantMgr::singleton()->removeAll();
        auto officer = std::make_unique<Adjutant>();
        officer->setName("Perrin");
        officer->setTrade(1000);
        officer->setExplore(1000);
        officer->setSkillIDByIndex(0, skillID);
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
        AdjutantMgr::singleton()->appointFleetAdjutant(0);
    }
    void fillBag() const {
        // addProperty returns false once there is no room, which ends the loop.
        while (player()->addProperty(4001, false, 1)) {
        }
    }
    // Collects the ids that 1000 draws bring up; 0 stands for no event. Even an id that comes once
    // in 50 draws would be missed about twice in a billion runs, as 0.98 to the power of 1000 is
    // 1.7e-9.
    static std::set<uint32_t> possible(_SeaEventType type) {
        std::set<uint32_t> ids;
        for (int draw = 0; draw < 1000; ++draw) ids.insert(generateEventID(type));
        return ids;
    }

    SeaEventMgr* marks = SeaEventMgr::singleton();
};

// --- The marks ---

TEST_F(SeaEventTest, MarksLieInOpenWater) {
    // 128 by 64 tiles are 2048 by 1024 units, just the size the plist states. Half of it is land,
    // so places taken without a look at the tiles would soon fail canPass.
    std::vector<std::string> half(64, std::string(64, '.') + std::string(64, '#'));
    load(5, half);
    std::set<_SeaEventType> types;
    for (int voyage = 0; voyage < 20; ++voyage) {
        marks->generateEvents();
        EXPECT_GE(marks->numOfEvents(), 10);
        EXPECT_LE(marks->numOfEvents(), 20);
        for (int32_t slot = 0; slot < marks->numOfEvents(); ++slot) {
            const SeaEvent* mark = marks->eventAtIndex(slot);
            EXPECT_TRUE(ship()->canPass(mark->position));
            types.insert(mark->type);
        }
    }
    // 20 voyages give at least 200 marks, enough for each of the types to turn up.
    EXPECT_EQ(types.size(), 6u);

    // Where there is no water there are no marks, and the search ends.
    load(6, {"#"});
    EXPECT_EQ(marks->numOfEvents(), 0);
    FunctionMgr::singleton()->setOpen(Function::SeaEvent, false);
    // Coming from sea 6 makes this an arrival, which would lay marks in this water if the function
    // were open.
    load(5, half);
    EXPECT_EQ(marks->numOfEvents(), 0);
}

TEST_F(SeaEventTest, MarksKeepTheirSlots) {
    // A sea without water gets no marks of its own, so the slots filled here start at 0.
    load(5, {"#"});
    EXPECT_EQ(marks->addEvent({_SeaEventBox, {100, 100}, 7, true}), 0);
    EXPECT_EQ(marks->addEvent({_SeaEventStorm, {500, 500}, 8}), 1);
    // A mark is met at less than 100 units: 99 is near enough, 100 is not.
    EXPECT_TRUE(marks->eventAtIndex(0)->isEncounter({199, 100}));
    EXPECT_FALSE(marks->eventAtIndex(0)->isEncounter({200, 100}));
    EXPECT_EQ(marks->removeEventByTag(7), 0);
    EXPECT_EQ(marks->removeEventByTag(7), -1);
    // Removing empties a slot but does not close the gap, so indices held elsewhere stay valid and
    // the count remains 2. An index past the end, such as 2 below, is ignored.
    EXPECT_EQ(marks->numOfEvents(), 2);
    EXPECT_EQ(marks->eventAtIndex(0), nullptr);
    marks->removeEventAtIndex(1);
    marks->removeEventAtIndex(2);
    EXPECT_EQ(marks->eventAtIndex(1), nullptr);
    EXPECT_EQ(marks->eventOccurAtIndex(1).text, "NULL");
}

TEST_F(SeaEventTest, AGoodNoseFindsMoreMarksAndFewerStorms) {
    // The officer must be there before the sea is loaded, since the marks are laid during the
    // loading.
    hire(3009);
    load(5, openWater(64, 64));
    EXPECT_GT(marks->extraCount, 0);
    EXPECT_GT(marks->numOfEvents(), marks->extraCount);

    marks->addEvent({_SeaEventStorm});
    // addEvent put the storm behind the marks already there, so it has the last slot.
    const int32_t storm = marks->numOfEvents() - 1;
    const auto storms = [] {
        return AchieveStatistics::singleton()->GetStatisticsData(_AchieveSeaEvents, _SeaEventStorm);
    };
    marks->eventOccurAtIndex(storm);
    EXPECT_EQ(storms(), 1);
    hire(3007);
    // The mark is still in its slot after the first storm, so the same index serves again. This
    // officer averts the storm, and an averted one is not counted.
    const SeaEventOutcome outcome = marks->eventOccurAtIndex(storm);
    EXPECT_EQ(outcome.mood, SeaEventOutcome::nothing);
    EXPECT_TRUE(outcome.text.starts_with("Perrin ")) << outcome.text;
    EXPECT_EQ(storms(), 1);
}

// --- What they bring ---

TEST_F(SeaEventTest, OnlyWhatIsPossibleHappens) {
    // 504 is missing from the storms below because it takes goods and the hold is still empty. A
    // type without events gives 0.
    EXPECT_EQ(possible(_SeaEventWreck), (std::set<uint32_t>{201, 202, 203, 204, 205, 206}));
    EXPECT_EQ(possible(_SeaEventStorm), (std::set<uint32_t>{501, 502, 503, 506, 507}));
    EXPECT_EQ(possible(_SeaEventType(7)), std::set<uint32_t>{0});
    player()->addCargo(2001, 5, 0);
    EXPECT_TRUE(possible(_SeaEventStorm).contains(504));
    // The crew is now full at 200, so the event that brings hands drops out.
    fleet().changeSailor(200);
    EXPECT_FALSE(possible(_SeaEventWreck).contains(202));

    const auto maps = [](_SeaEventType type, uint32_t id) { return possible(type).contains(id); };
    EXPECT_TRUE(maps(_SeaEventSeaGod, 601));
    Challenge traders({.id = 16, .traits = {.maps = MapsFound::WithPirates}});
    ChallengeController::singleton()->setCurChallenge(&traders);
    EXPECT_FALSE(maps(_SeaEventSeaGod, 601));
    ChallengeController::singleton()->setCurChallenge(nullptr);
    fillBag();
    EXPECT_FALSE(maps(_SeaEventMermaid, 403));
}

TEST_F(SeaEventTest, TheCaptainGainsAndLoses) {
    const auto coins = [&] { return player()->getMoney(); };
    const auto fame = [&] { return player()->getPrestige(); };
    const auto hands = [&] { return fleet().getSailor(); };
    const auto meals = [&] { return fleet().getSupply(); };
    const auto hull = [&] { return fleet().getFlagship()->getCurDurable(); };
    const auto speed = [&] { return int64_t{ship()->getSpeed()}; };
    // Each case names the value to watch and the range its change must fall in. The range also
    // gives the expected mood: 502 with -3000 to -1000 is a loss, 102 with 0 to 0 is nothing.
    const struct {
        uint32_t id;
        std::function<int64_t()> what;
        int64_t least, most;
        _AwardType award = _AwardTypeNone;
    } cases[] = {
        {102, coins, 0, 0},
        {103, coins, 10, 1000, _AwardTypeCoin},
        {104, meals, 20, 20, _AwardTypeSupply},
        {106, fame, 1, 10, _AwardTypeReputation},
        {202, hands, 1, 100, _AwardTypeSailor},
        {205, coins, 100, 5000, _AwardTypeCoin},
        {304, coins, 10, 100, _AwardTypeCoin},
        {305, meals, 10, 100, _AwardTypeSupply},
        {402, hands, -10, -10},
        {404, speed, 20, 20},
        {501, hands, -10, -10},
        {502, coins, -3000, -1000},
        {505, hull, -5, -5},
        {506, speed, -15, -15},
        {507, meals, -10, -10},
        {604, hands, 100, 100, _AwardTypeSailor},
        {605, meals, 100, 100, _AwardTypeSupply},
        {606, hull, 50, 50},
    };
    for (const auto& c : cases) {
        // These calls set a number and do not add to it, so every case starts from the same
        // half-filled fleet whatever the last one did.
        fleet().changeSailor(100);
        fleet().changeSupply(100);
        fleet().getFlagship()->setCurDurable(50);
        player()->setMoney(3000);
        ship()->normalSpeed();
        const int64_t before = c.what();
        const SeaEventOutcome outcome = HandleSeaEvent(c.id);
        const int64_t change = c.what() - before;
        EXPECT_GE(change, c.least) << c.id;
        EXPECT_LE(change, c.most) << c.id;
        EXPECT_EQ(outcome.award, c.award) << c.id;
        // The amount goes with an award; gains and losses without one, such as 404 and 501, report
        // 0.
        EXPECT_EQ(outcome.amount, c.award ? change : 0) << c.id;
        const auto mood = c.most > 0   ? SeaEventOutcome::gain
                          : c.most < 0 ? SeaEventOutcome::loss
                                       : SeaEventOutcome::nothing;
        EXPECT_EQ(outcome.mood, mood) << c.id;
        // A percent sign left over would be a placeholder that was not filled in.
        EXPECT_EQ(outcome.text.find('%'), std::string::npos) << outcome.text;
    }
}

TEST_F(SeaEventTest, TheLastOneStays) {
    player()->setMoney(500);
    fleet().changeSupply(0);
    fleet().changeSailor(1);
    fleet().getFlagship()->setCurDurable(1);
    // The last hand and the last point of hull are spared, while 500 coins go down to 0 and an
    // empty store of meals does not fall below 0.
    for (const uint32_t id : {501, 502, 505, 507}) HandleSeaEvent(id);
    EXPECT_EQ(fleet().getSailor(), 1);
    EXPECT_EQ(player()->getMoney(), 0);
    EXPECT_EQ(fleet().getFlagship()->getCurDurable(), 1);
    EXPECT_EQ(fleet().getSupply(), 0);
}

TEST_F(SeaEventTest, TreasureMapsAreAsGoodAsTheirGiver) {
    const struct {
        uint32_t id;
        int64_t better;
        double share;
    } cases[] = {{101, 2, 0.2}, {206, 2, 0.2}, {301, 2, 0.4}, {403, 3, 0.3}, {601, 3, 0.4}};
    for (const auto& c : cases) {
        double good = 0;
        for (int i = 0; i < 500; ++i) {
            const SeaEventOutcome outcome = HandleSeaEvent(c.id);
            ASSERT_EQ(outcome.award, _AwardTypeProp);
            const auto* map =
                dynamic_cast<const TreasureMap*>(PropertyMgr::singleton()->getTemplateByID(outcome.id));
            ASSERT_TRUE(map);
            ASSERT_NE(outcome.text.find(map->getName()), std::string::npos) << outcome.text;
            // Allows the better level and the one below it. For better = 3, level 3 gives 1 and
            // level 2 gives -1, but level 4 gives 3 and level 1 gives -3.
            EXPECT_LE(std::abs(2 * map->getLevel() - 2 * c.better + 1), 1) << c.id;
            good += map->getLevel() == c.better;
        }
        // For a share of 0.4 the standard deviation over 500 draws is about 0.022, so 0.07 leaves
        // room for more than three of them.
        EXPECT_NEAR(good / 500, c.share, 0.07) << c.id;
    }
    EXPECT_TRUE(player()->isPackageFull());
}

TEST_F(SeaEventTest, GoodsComeAndGo) {
    const SeaEventOutcome found = HandleSeaEvent(204);
    EXPECT_EQ(found.award, _AwardTypeGoods);
    // The hold was empty before, so all there is of these goods must be the find.
    EXPECT_EQ(player()->getCargoNumberByID(found.id), found.amount);
    hire(2009);
    const SeaEventOutcome more = HandleSeaEvent(303);
    // The officer adds 30 on top of the find, and the text names them apart.
    EXPECT_GT(more.amount, 30);
    EXPECT_NE(more.text.find("(+30)"), std::string::npos) << more.text;

    // Walks over a copy, because reduceCargo changes the list it would otherwise be walking
    // through.
    for (const Cargo& batch : std::vector(player()->getCargo())) player()->reduceCargo(batch.getID(), INT32_MAX);
    EXPECT_EQ(HandleSeaEvent(504).text, "NULL") << "an empty hold";
    player()->addCargo(2001, 9, 0);
    EXPECT_EQ(HandleSeaEvent(504).mood, SeaEventOutcome::loss);
    // 4 of the 9 are lost. With the next officer the same event leaves these 5 alone.
    EXPECT_EQ(player()->getCargoNumberByID(2001), 5);
    hire(2008);
    EXPECT_EQ(HandleSeaEvent(504).mood, SeaEventOutcome::nothing);
    EXPECT_EQ(player()->getCargoNumberByID(2001), 5);
}

} // namespace
