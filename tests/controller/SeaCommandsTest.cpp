/*
 * Gives the orders of the sea screen through seaDesk() and compares the answers, the model behind
 * them and the announcements made. The tests call heard() once to drop earlier announcements and
 * again to compare those of the step in question. The ships, pirates, events and functions belong
 * to shared singletons, so several tests put a setting back before they go on or end. The last
 * test uses another fixture, because it needs islands with holders.
 */
#include "controller/SeaCommands.h"

#include <algorithm>

#include "battle/BattleScene.h"
#include "controller/AdjutantCommands.h"
#include "controller/MarketCommands.h"
#include "model/AdjutantMgr.h"
#include "model/Award.h"
#include "model/Ship.h"
#include "model/Skills.h"
#include "tests/controller/DeskTest.h"
#include "tests/world/MineTest.h"
#include "world/MineNpcShip.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

using SeaCommandsTest = DeskTest;

TEST_F(SeaCommandsTest, TheShipKeepsItsCourseUntilItGetsAnother) {
    MyPlayer* ship = model->getMyPlayer();
    // In one frame it ends what it does, in the next it begins something new.
    const auto sail = [&] {
        for (int frame = 0; frame < 2; ++frame) ship->update(0.001f);
    };
    const _Direction ahead = ship->direction;
    // The first order names the heading the ship already has, yet counts as a change because she
    // is not sailing. Repeating it changes nothing. The third turns two of eight directions
    // further, where the remainder brings 7 + 2 back to 1.
    const struct {
        _Direction heading;
        int32_t answer;
    } orders[] = {{ahead, courseAnswers::changed},
                  {ahead, courseAnswers::sailsThatWay},
                  {_Direction((ahead + 2) % 8), courseAnswers::changed}};
    for (const auto& order : orders) {
        EXPECT_EQ(seaDesk().myPlayerSailAlong(order.heading), order.answer);
        sail();
    }
    seaDesk().myPlayerStopAction();
    sail();
    EXPECT_EQ(ship->getCurrentAction()->type(), ActionKind::Idle);
    heard();
    // The goal is where the ship already lies, and the course is announced all the same.
    seaDesk().myPlayerAutoSail(ship->position);
    EXPECT_EQ(heard(), Log{"course"});
}

TEST_F(SeaCommandsTest, CitiesThatHeDiscoversKnowHim) {
    FunctionMgr::singleton()->setOpen(Function::FindCity);
    City* city = CCityManager::singleton()->cityInMapAtIndex(seaDesk().getCurMapID(), 3);
    // Hidden first, since only a city he does not know can be discovered.
    city->setShowCity(false);
    const int64_t before = player()->getPrestige();
    EXPECT_EQ(seaDesk().gameCityFind(city->getPosition()).id, city->getID());
    EXPECT_EQ(heard(), (Log{"player", "city " + std::to_string(city->getID())}));
    EXPECT_EQ(player()->getPrestige() - before, city->getReputation());
    // The same spot a second time yields ID 0 and no announcement, so the reputation is earned
    // once.
    EXPECT_EQ(seaDesk().gameCityFind(city->getPosition()).id, 0u);
    EXPECT_EQ(heard(), Log{});
}

TEST_F(SeaCommandsTest, ASeaIsBoughtWithItsGifts) {
    // Sea 1 costs 60 gold, so 59 is one short. Its gifts do not fit beside 79 props but do beside
    // 78. Sea 7 brings no gifts and can be bought with 84 in the bag. Numbers 10 and -1 are no
    // seas for sale and answer 0.
    const struct {
        int32_t mapID;
        int64_t gold;
        int32_t inBag, answer;
    } cases[] = {{1, 59, 0, -1}, {1, 60, 79, -2}, {1, 60, 78, 1}, {4, 60, 0, 1},
                 {7, 60, 84, 1}, {10, 60, 0, 0},  {-1, 60, 0, 0}};
    Package& bag = player()->getPackage();
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << "sea " << c.mapID << ", " << c.gold << " gold, " << c.inBag << " props");
        // Gold and bag are set afresh for each row, but permits are not. A sea may therefore
        // succeed only in its last row, as sea 1 does, or the check for a missing permit would
        // fail.
        model->setGold(c.gold);
        while (bag.numOfProperties() > 0) bag.removePropery(bag.getPropertyAtIndex(0));
        if (c.inBag > 0) player()->addProperty(2001, false, c.inBag);
        heard();
        EXPECT_EQ(seaDesk().buyMapPermit(c.mapID), c.answer);
        const bool bought = c.answer == 1;
        EXPECT_EQ(player()->getMapPermit(c.mapID), bought);
        EXPECT_EQ(model->getGold(), bought ? 0 : c.gold);
        // Counts only this one announcement, so a purchase may make others as well, but a refusal
        // must not make this one.
        EXPECT_EQ(std::ranges::count(heard(), "player"), int{bought});
        for (int32_t i = 0; bought && i < 3; ++i) {
            const _Award gift = seaDesk().getBuyMapPermitAward(c.mapID, i);
            EXPECT_EQ(gift.type, c.mapID == 7 ? _AwardTypeNone : _AwardTypeProp);
            // The count equals the gift exactly, which needs three different gifts, none of them
            // the 2001 used to fill the bag.
            EXPECT_EQ(bag.countOfPropertyWithID(gift.propID), gift.quantity) << "gift " << i;
        }
    }
    // Gifts have indexes 0 to 2, and the one after them is answered with an empty award.
    EXPECT_EQ(seaDesk().getBuyMapPermitAward(4, 3).type, _AwardTypeNone);
}

TEST_F(SeaCommandsTest, SongsFeedAHungryCrew) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
    Fleet& fleet = player()->getFleet();
    // Starts at zero, so whatever is aboard later came from the songs.
    fleet.setSupply(0);
    EXPECT_EQ(seaDesk().feedCrewWithSongs(), 0) << "nobody can sing";
    auto singer = std::make_unique<Adjutant>();
    singer->setSkillIDByIndex(0, skills::songs);
    singer->setExplore(90);
    singer->setTrade(90);
    singer->setMilitary(90);
    AdjutantMgr::singleton()->addAdjutant(std::move(singer));
    // Having the skill is not enough: until he is appointed to the fleet, the officer adds
    // nothing.
    seaDesk().feedCrewWithSongs();
    EXPECT_EQ(fleet.getSupply(), 0) << "he stays in port";
    adjutantDesk().appointFleetAdjutant(0);
    heard();
    const float share = seaDesk().feedCrewWithSongs();
    EXPECT_GT(share, 0);
    // The share is a fraction of what the fleet can hold, not of what it lacks, and the result is
    // cut to a whole number: 0.15 of 250 would give 37.
    EXPECT_EQ(fleet.getSupply(), int64_t(float(fleet.getSupplyMax()) * share));
    EXPECT_EQ(heard(), Log{"fleet"});
}

TEST_F(SeaCommandsTest, AMarkIsGoneWhenItHasHappened) {
    const int32_t slot = SeaEventMgr::singleton()->addEvent({_SeaEventCastaway, {70, 80}});
    EXPECT_EQ(seaDesk().gameSeaEventAtIndex(slot).position, (engine::Point{70, 80}));
    // Happening uses the event up, so the slot is empty on the next look. The text "NULL" is an
    // ordinary string that stands for no event, and a second try returns it.
    EXPECT_NE(seaDesk().occurSeaEvent(slot).text, "NULL");
    EXPECT_EQ(seaDesk().gameSeaEventAtIndex(slot).type, _SeaEventNone);
    EXPECT_EQ(seaDesk().occurSeaEvent(slot).text, "NULL");
}

TEST_F(SeaCommandsTest, ShowsWhoIsAtSea) {
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    pirates->updateWithModel(_gameModeSailing);
    model->getSceneMap()->loadByMapID(1);
    EXPECT_NE(seaDesk().pirateShipAtIndex(0).id, 0u);
    // A deleted pirate leaves an index that can still be asked for: it answers with ID 0 and an
    // empty list of spoils.
    pirates->deletePirateByIndex(0);
    EXPECT_EQ(seaDesk().pirateShipAtIndex(0).id, 0u);
    EXPECT_EQ(seaDesk().getPirateShipDropThingsByIndex(0).size(), 0u);

    EXPECT_EQ(seaDesk().numberOfBoss(), 4);
    EXPECT_EQ(seaDesk().bossShipAtIndex(0).id, 434033u);
    EXPECT_GT(seaDesk().getBossShipDropThingsByIndex(0).size(), 0u);
    pirates->bossAtIndex(0)->active = false;
    EXPECT_EQ(seaDesk().bossShipAtIndex(0).id, 0u);
    // Made active again before the function is closed, so that the zero below cannot be put down
    // to a missing boss.
    pirates->bossAtIndex(0)->active = true;
    FunctionMgr::singleton()->setOpen(Function::Bosses, false);
    EXPECT_EQ(seaDesk().numberOfBoss(), 0);

    // Merchants are generated until the list holds one, because the checks below need index 0 to
    // exist.
    FunctionMgr::singleton()->setOpen(Function::NpcShip);
    while (seaDesk().numofNpc() == 0) NpcMgr::singleton()->generateNpc(player()->getInCity());
    const _NpcShip merchant = seaDesk().npcAtIndex(0);
    EXPECT_EQ(merchant.kind, ShipKind::Robot);
    EXPECT_GT(marketDesk().numOfMarketGoodsInCity(merchant.homeCity), 0) << "his goods";
    // A merchant is no friend of the player, so asking for friend data at his index gives an empty
    // platform ID and no relation.
    EXPECT_EQ(seaDesk().friendShipDataOnseaAtIndex(0).platformID, "");
    EXPECT_EQ(seaDesk().CaculateRelationFriend(0), 0);
    const int32_t fleets = seaDesk().numofNpc();
    // The storm removes the fleet it meets. With one fewer, the old count lies past the end of the
    // list, and the last call has to refuse it.
    EXPECT_TRUE(seaDesk().encounterStormEvent(0));
    EXPECT_EQ(seaDesk().numofNpc(), fleets - 1);
    EXPECT_FALSE(seaDesk().encounterStormEvent(fleets));
}

using SeaCommandsMineTest = MineTest;

TEST_F(SeaCommandsMineTest, PatrolsShowWhoseTheyAre) {
    for (const int64_t holder : {int64_t{0}, ann}) {
        // All islands get the same holder, so it does not matter which of them the first patrol
        // belongs to.
        for (int32_t id = 0; id < islandsPerGrade; ++id) {
            island(id).clearOccupyData();
            if (holder == 0) continue;
            island(id).setIslandState(_islandOthers);
            island(id).occupier = {.roleID = holder, .nickname = "Ann", .ships = {{.id = 121002}, {.id = 121002}}};
        }
        // Islands and map are set before the update, so the patrols are looked at only after they
        // could take in the new holder.
        model->getSceneMap()->setMapID(SceneMap::mineMap);
        PirateShipMgr::singleton()->updateWithModel(_gameModeMine);
        const _NpcShip patrol = seaDesk().pirateShipAtIndex(0);
        EXPECT_EQ(patrol.kind, ShipKind::MineNpc);
        EXPECT_EQ(patrol.ofIslandHolder, holder == ann);
    }
    // The pirate manager outlives the test, so it is returned to the sailing mode.
    PirateShipMgr::singleton()->updateWithModel(_gameModeSailing);
}

} // namespace
