/*
 * Checks which pirates and bosses a sea has, where they lie, and what scripts, game modes and the
 * server change about them. Loading a sea or calling updateWithModel fills the slots; a pirate's
 * tag is his slot, and a beaten pirate leaves his empty. Bosses are kept apart from the pirates
 * and stay the same objects across seas, with a flag that says whether they are there. Functions
 * that are opened or closed in FunctionMgr decide whether pirates and bosses appear at all.
 */
#include "world/PirateShipMgr.h"

#include <map>
#include <set>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "tests/model/GameTest.h"
#include "world/MyPlayer.h"
#include "world/RefreshFreeMode.h"
#include "world/RefreshPoints.h"
#include "world/SceneMap.h"

namespace {

constexpr uint32_t petrels = 434052, grandmother = 434034, parrotQueen = 434094;
constexpr engine::Point place{3900, 1900}, home{4000, 2000};

struct PirateShipMgrTest : GameTest, GameListener {
    // The manager is a singleton and would carry the mode of one test into the next, so it is set
    // back here and again at the end.
    PirateShipMgrTest() {
        GameController::singleton()->addObserver(ObserverKind::Sail, this);
        pirates->updateWithModel(_gameModeSailing);
    }
    ~PirateShipMgrTest() override { pirates->updateWithModel(_gameModeSailing); }
    void eventRefreshPirateShip() override { ++warnings; }
    void eventEncounterPirate(int32_t slot) override { met.push_back(slot); }
    // Pirates and bosses share one list; the 100 keeps their slots apart.
    void eventEncounterBoss(int32_t slot) override { met.push_back(100 + slot); }

    // numberOfCurPirates counts slots, also the empty ones, so the null entries have to be left
    // out here.
    std::vector<PirateShip*> onSea() const {
        std::vector<PirateShip*> all;
        for (int32_t i = 0; i < pirates->numberOfCurPirates(); ++i) {
            if (PirateShip* pirate = pirates->currentPirateAtIndex(i)) all.push_back(pirate);
        }
        return all;
    }
    void sail(float seconds) const {
        for (float t = 0; t < seconds; t += 0.05f) pirates->update(0.05f);
    }

    PirateShipMgr* pirates = PirateShipMgr::singleton();
    std::vector<int32_t> met;
    int32_t warnings = 0;
};

TEST_F(PirateShipMgrTest, EachSeaHasItsPirates) {
    // Indexed by the number of the sea. Seas begin at 1, and the first entry is just there to fill
    // place 0.
    const size_t crowds[] = {0, 7, 5, 0, 15, 10, 1, 9, 12, 13, 0};
    for (uint32_t sea = 1; sea < std::size(crowds); ++sea) {
        warnings = 0;
        model->getSceneMap()->loadByMapID(sea);
        const auto crews = onSea();
        EXPECT_EQ(crews.size(), crowds[sea]) << "sea " << sea;
        // The comparison gives 0 or 1: a sea with pirates warns exactly once, however many there
        // are, and an empty one not at all.
        EXPECT_EQ(warnings, crowds[sea] > 0) << "sea " << sea;
        for (const PirateShip* pirate : crews) {
            EXPECT_EQ(pirates->currentPirateAtIndex(pirate->tag), pirate);
            EXPECT_TRUE(pirate->canPass(pirate->position)) << "sea " << sea << ", slot " << pirate->tag;
            EXPECT_GE(pirate->fleetSize, 1);
            EXPECT_LE(pirate->fleetSize, 3);
            EXPECT_GT(pirate->speed, 0);
        }
    }
}

// In the widest seas not all places are taken, and over time each is.
TEST_F(PirateShipMgrTest, TheyTurnUpInOtherPlaces) {
    model->getSceneMap()->loadByMapID(4);
    std::set<std::pair<float, float>> homes;
    std::map<uint32_t, int32_t> crews;
    for (int season = 0; season < 400; ++season) {
        pirates->refreshPirates();
        for (const PirateShip* pirate : onSea()) {
            homes.emplace(pirate->home.x, pirate->home.y);
            // One place is picked out to count which of the three crews lies there.
            if (pirate->home == engine::Point{7576, 2640}) ++crews[pirate->templateID];
        }
    }
    EXPECT_EQ(homes.size(), 22u);
    const float visits = float(crews[432048] + crews[433049] + crews[434050]);
    // Each season takes 15 of the 22 places, so one of them is taken about 400 * 15 / 22 = 272
    // times.
    EXPECT_NEAR(visits, 400 * 15 / 22, 40);
    // The crews do not come equally often: 0.45 and 0.21 leave about 0.34 for the third.
    EXPECT_NEAR(float(crews[432048]) / visits, 0.45, 0.1);
    EXPECT_NEAR(float(crews[434050]) / visits, 0.21, 0.1);
}

TEST_F(PirateShipMgrTest, TheModeSaysWhoComes) {
    const struct {
        uint32_t sea;
        _gameModeType mode;
        size_t crowd;
        bool bosses;
    } cases[] = {
        {1, _gameModeChallenge15, 5, false}, {1, _gameModeSailing, 7, true},
        {1, _gameModeOccupyBattle, 0, true}, {2, _gameModeChallenge10, 3, false},
        {2, _gameModeGrabBattle, 0, false},
    };
    // The cases run in order on one manager. In both battle modes Bosses is found as the case
    // before left it, open after sailing and closed after _gameModeChallenge10, so a row that is
    // moved may need another value.
    for (const auto& c : cases) {
        model->getSceneMap()->loadByMapID(c.sea);
        // Set after the sea, because loading can change the mode by itself, as sea 3 does.
        pirates->updateWithModel(c.mode);
        EXPECT_EQ(onSea().size(), c.crowd) << "mode " << c.mode;
        EXPECT_EQ(FunctionMgr::singleton()->isOpen(Function::Bosses), c.bosses) << "mode " << c.mode;
    }
    FunctionMgr::singleton()->setOpen(Function::Pirate, false);
    pirates->refreshPirates();
    EXPECT_EQ(pirates->numberOfCurPirates(), 0);
}

TEST_F(PirateShipMgrTest, HuntersSailTheirWays) {
    const struct {
        uint32_t sea;
        _gameModeType mode;
        int32_t hunter;
        _Direction heading;
        engine::Point afterTwoSeconds;
    } cases[] = {
        {2, _gameModeChallenge10, 2, _DirectionDownLeft, {2554, 1070}},
        {1, _gameModeChallenge15, 0, _DirectionRight, {6490, 2090}},
        {1, _gameModeChallenge15, 3, _DirectionUp, {5700, 3390}},
    };
    for (const auto& c : cases) {
        model->getSceneMap()->loadByMapID(c.sea);
        pirates->updateWithModel(c.mode);
        sail(2);
        const PirateShip* hunter = pirates->currentPirateAtIndex(c.hunter);
        EXPECT_EQ(hunter->direction, c.heading) << "hunter " << c.hunter << " of mode " << c.mode;
        // Time is added up in steps of 0.05 s, and rounding may bring one step more or less, so a
        // few units of difference are allowed.
        EXPECT_LT((hunter->position - c.afterTwoSeconds).length(), 6) << "hunter " << c.hunter;
    }
}

TEST_F(PirateShipMgrTest, TheMineWatersHaveTheirOwnRules) {
    const FunctionMgr* functions = FunctionMgr::singleton();
    // Sea 3 comes first, so that sea 2 shows that what the mine waters close is opened again on
    // leaving them.
    for (const uint32_t sea : {3u, 2u}) {
        model->getSceneMap()->loadByMapID(sea);
        EXPECT_EQ(pirates->getMode(), sea == 3 ? _gameModeMine : _gameModeSailing);
        for (const Function function : {Function::Bosses, Function::NpcShip, Function::AutoSailCities})
            EXPECT_EQ(functions->isOpen(function), sea != 3) << "sea " << sea;
    }
    // The loop ends in sea 2, which has its usual five.
    EXPECT_EQ(onSea().size(), 5u);
}

// Beginners meet no pirates, also when the last game ended among the mine islands.
TEST_F(PirateShipMgrTest, ANewGameBeginsInQuietWaters) {
    // Leaves the manager in the mode of the mine waters, which the new game must not take over.
    model->getSceneMap()->loadByMapID(3);
    FunctionMgr::singleton()->initState();
    model->resetGameData();
    model->initNewGameInfo();
    EXPECT_EQ(pirates->getMode(), _gameModeSailing);
    EXPECT_EQ(pirates->numberOfCurPirates(), 0);
}

TEST_F(PirateShipMgrTest, WhoIsBeatenLeavesHisSlotEmpty) {
    // The second call finds the slot empty, and 24 lies behind the last one; both are answered
    // with false. The count stays at 5, because the slot itself remains.
    EXPECT_TRUE(pirates->deletePirateByIndex(1));
    EXPECT_FALSE(pirates->deletePirateByIndex(1));
    EXPECT_FALSE(pirates->deletePirateByIndex(24));
    EXPECT_EQ(pirates->numberOfCurPirates(), 5);
    EXPECT_EQ(pirates->currentPirateAtIndex(1), nullptr);
    // An update has to cope with the empty slot between the others.
    sail(1);
    // The next one comes behind them.
    EXPECT_EQ(pirates->addStoryPirate(petrels, place, home, 2), 5);
}

TEST_F(PirateShipMgrTest, ScriptsPutSomeOut) {
    const int32_t waiting = pirates->addWaitPirate(petrels, place, home, 2);
    const int32_t idle = pirates->addStoryPirate(petrels, place, home, 3);
    EXPECT_EQ(pirates->currentPirateAtIndex(waiting)->fleetSize, 2);
    EXPECT_EQ(pirates->currentPirateAtIndex(idle)->home, home);
    // The player is put where both of them lie. The one who waits reports a meeting; the story's
    // pirate neither reports one nor moves.
    model->getMyPlayer()->position = place;
    sail(1);
    EXPECT_EQ(met, std::vector{waiting});
    EXPECT_EQ(pirates->currentPirateAtIndex(idle)->position, place);

    // An id that is no pirate gets -1, and so does this boss, who has his own sea.
    for (const uint32_t noPirate : {0u, 111001u, grandmother})
        EXPECT_EQ(pirates->addWaitPirate(noPirate, place, home, 1), -1) << noPirate;
    while (pirates->numberOfCurPirates() < PirateShipMgr::maxPirates) {
        // An assertion, since the loop would never end if no pirate were added.
        ASSERT_GE(pirates->addStoryPirate(petrels, place, home, 1), 0);
    }
    EXPECT_EQ(pirates->addStoryPirate(petrels, place, home, 1), -1);
}

// --- Bosses ---

TEST_F(PirateShipMgrTest, BossesSailOnlyTheirOwnSea) {
    BossShip* boss = pirates->bossByID(grandmother);
    ASSERT_TRUE(boss);
    // A boss can be asked for by one running index or by area and slot. This one is the first in
    // the running order and has slot 0 of area 1.
    EXPECT_EQ(pirates->bossAtIndex(0), boss);
    EXPECT_EQ(pirates->bossAtIndex(1, 0), boss);
    // Both numbers have to fit: {1, -4} names her own area with a negative slot, and {1, 1} the
    // slot behind hers.
    for (const auto& [area, slot] : {std::pair{-1, 4}, {0, 4}, {1, -4}, {9, 0}, {1, 1}})
        EXPECT_EQ(pirates->bossAtIndex(area, slot), nullptr) << area << ", " << slot;

    const struct {
        const char* situation;
        uint32_t sea;
        bool isOpen, isActive, sails;
    } cases[] = {
        {"at home", 2, true, true, true},
        {"elsewhere", 1, true, true, false},
        {"before the story", 2, false, true, false},
        {"beaten", 2, true, false, false},
    };
    // She moves just when three things come together: it is her sea, bosses are open and she is
    // active. The cases take away one of them at a time.
    for (const auto& c : cases) {
        model->getSceneMap()->loadByMapID(c.sea);
        FunctionMgr::singleton()->setOpen(Function::Bosses, c.isOpen);
        boss->active = c.isActive;
        const engine::Point before = boss->position;
        sail(1);
        EXPECT_EQ(boss->position != before, c.sails) << c.situation;
    }
}

TEST_F(PirateShipMgrTest, BeatenBossesComeBackAndTheTasksBossesDoNot) {
    BossShip *boss = pirates->bossByID(grandmother), *guest = pirates->bossByID(parrotQueen);
    boss->active = false;
    EXPECT_FALSE(guest->active);
    // The task's boss is accepted here, unlike the other one. The 2 is no pirate slot: those end
    // at 4 in this sea, and the next would be 5.
    EXPECT_EQ(pirates->addWaitPirate(parrotQueen, place, home, 1), 2);
    EXPECT_EQ(guest->position, place);

    // Brings back the beaten boss and does not send the guest away. A new game, further down, does
    // both: she is there again and he is not.
    pirates->bossRefresh();
    EXPECT_TRUE(boss->active);
    EXPECT_TRUE(guest->active) << "whoever is there stays";

    boss->active = false;
    model->resetGameData();
    model->initNewGameInfo();
    EXPECT_TRUE(boss->active);
    EXPECT_FALSE(guest->active);
}

TEST_F(PirateShipMgrTest, BossesLeaveThingsByTheirWeights) {
    const struct {
        int32_t list;
        NPCDrop::Kind kind;
        uint32_t often, seldom;
        int32_t count;
    } lists[] = {
        {0, NPCDrop::prop, 4171, 4178, 1},
        {1, NPCDrop::goods, 1509, 1902, 25},
        {2, NPCDrop::part, 1001, 3001, 1},
        {3, NPCDrop::prop, 1007, 1019, 1},
    };
    for (const auto& c : lists) {
        std::map<uint32_t, int32_t> drawn;
        for (int battle = 0; battle < 4000; ++battle) {
            const NPCDrop drop = PirateShipMgr::BossDropByIDWithIndex(c.list, grandmother);
            ++drawn[drop.id];
            // An id of 0 means that nothing was left. It is counted as a draw, but has no kind or
            // count to check.
            if (drop.id == 0) continue;
            EXPECT_EQ(drop.kind, c.kind);
            EXPECT_EQ(drop.count, c.count);
        }
        // Of 4,000 draws 1,200 are 30 in a hundred, and 400 are 10. The margins are about four
        // standard deviations (29 and 19), so chance alone will hardly break them.
        EXPECT_NEAR(drawn[c.often], 1200, 120) << "list " << c.list;
        EXPECT_NEAR(drawn[c.seldom], 400, 80) << "list " << c.list;
    }
    EXPECT_EQ(PirateShipMgr::BossDropByIDWithIndex(0, parrotQueen).id, 0u);
}

TEST_F(PirateShipMgrTest, TheServerSetsTheExperienceForBosses) {
    // The server sends a percentage as text: "150" becomes 1.5. Zero and an empty text leave the
    // factor at 1, so that a missing value does not take away the experience.
    for (const auto& [percent, factor] : {std::pair{"150", 1.5f}, {"0", 1.f}, {"80", 0.8f}, {"", 1.f}}) {
        answer(1, 1, {{"role_id", "10001"}, {"bossExpParam", percent}});
        EXPECT_FLOAT_EQ(pirates->getBossExpParam(), factor) << percent;
    }
}

} // namespace
