/*
 * Runs a long list of commands and checks that whatever changes on the screens is also announced.
 * Before and after each command a snapshot is taken of all shown values, grouped under the names
 * used in the log; a group that differs must be among the notices heard. The commands share one
 * captain and run in order, so many rely on what earlier ones left: a part is bought, fitted,
 * improved, taken off and finally sold. A new command belongs at a place in the list where its
 * needs are met.
 */
#include "controller/Notify.h"

#include <functional>
#include <map>
#include <set>

#include "battle/BuffSkillMgr.h"
#include "controller/ActivityCommands.h"
#include "controller/AdjutantCommands.h"
#include "controller/AwardCommands.h"
#include "controller/BagCommands.h"
#include "controller/DigCommands.h"
#include "controller/MarketCommands.h"
#include "controller/PartCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShopCommands.h"
#include "controller/TreasureCommands.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/CForge.h"
#include "model/CShipRemaker.h"
#include "model/NPCStore.h"
#include "model/Property.h"
#include "model/QuotationGenerator.h"
#include "model/Ship.h"
#include "model/TreasureMgr.h"
#include "tests/ServerSays.h"
#include "tests/controller/DeskTest.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

constexpr uint32_t sloop = 111001, flute = 112004, cannon = 1001, map = 4001;

// A captain who can pay for everything, with two ships, a part, an officer and something in his hold and bag.
struct NotifyTest : DeskTest {
    NotifyTest() {
        FunctionMgr::singleton()->switchByName("buff-all");
        // The only conversion offered turns a sloop into a flute, which the remake command below
        // relies on.
        CShipRemaker::singleton()->InitRemakeData(engine::Value::Dict{
            {"Ship-Remake", engine::Value::List{engine::Value::Dict{{"ID", engine::Value(flute)},
                                                                    {"cost", "9000"},
                                                                    {"srcId", engine::Value(sloop)},
                                                                    {"hongm", "2"}}}}});
        serverSays(
            20, 1,
            {{"buffskills", std::vector<JsonText>{{{"id", 1}, {"payment", 0}, {"price", 30}, {"title", "Wind"}}}}});
        QuotationGenerator::singleton()->initWithData(engine::Value::Dict{});
        // Room for more than the two ships given here, because a later command buys another.
        player()->setShipMax(6);
        for (int i = 0; i < 2; ++i) player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(sloop));
        // Money, prestige and gold are far above any need, so that no command is refused for want
        // of them.
        player()->setMoney(100'000'000);
        player()->setPrestige(100'000);
        model->setGold(100'000);
        player()->addProperty(map, false, 1);
        player()->addMaterialProperty(things::medal, 100);
        player()->addMaterialProperty(things::quartz, 100);
        player()->addMaterialProperty(CRemakeData::firstMaterial, 9);
        AdjutantMgr::singleton()->addAdjutant(std::make_unique<Adjutant>());
        // Each store holds a single known item, so index 0 in the buying commands is sure to mean
        // it.
        NPCStore::singleton()->addShipOnSale(sloop);
        NPCStore::singleton()->addShipPartOnSale(cannon);
        for (const auto& [id, city] : CCityManager::singleton()->getCities()) city->setShowCity(true);
        model->getSceneMap()->setMapID(2);
        // Setting up causes notices of its own; they are thrown away here.
        heard();
    }
    // The helpers live in a singleton and would otherwise be carried into the next test.
    ~NotifyTest() override { BuffSkillMgr::singleton()->clear(); }

    // All that a screen may show, by the name under which it hears of it.
    std::map<std::string, std::string> shown() const {
        std::map<std::string, std::string> all;
        // Appends each number with a space after it, so 1 and 23 become "1 23 " and cannot be
        // mistaken for 12 and 3. Repeated calls with one name extend the same text, which makes
        // the order of rows part of the comparison.
        const auto add = [&](const char* name, auto... numbers) {
            ((all[name] += std::to_string(numbers) + " "), ...);
        };
        const _GamePlayer purse = playerDesk().gamePlayer();
        add("player", purse.coins, purse.gold, purse.reputation);
        for (int32_t i = 0; i < bagDesk().numOfPropertiesInPackage(); ++i) {
            const _GameProp prop = bagDesk().gamePropertyInPackageAtIndex(i);
            add("bag", prop.id, prop.count);
        }
        // The limit is part of the group, so one more place counts as a change even when no ship
        // has changed. The officers' limit is treated likewise.
        add("ships", shipDesk().maxnumOfBoat());
        for (int32_t i = 0; i < shipDesk().numOfBoat(); ++i) {
            const _GameShip ship = shipDesk().gameShipAtIndex(i);
            add("ships", ship.id, ship.curDurable, ship.attributes.attack, ship.forgeLevel, ship.indexInFleet);
        }
        const _GameFleet fleet = shipDesk().gameFleet();
        add("fleet", fleet.burden, fleet.burdenMax, fleet.supply, fleet.sailor, fleet.durable);
        // Only parts of type 0 are looked at, the type of the cannon that the commands buy and
        // fit.
        for (int32_t i = 0; i < partDesk().getOnekindPartNum(0); ++i) {
            const _GamePart part = partDesk().gamePartByTypeIndex(0, i);
            add("parts", part.id, part.grade, part.inUse);
        }
        for (int32_t i = 0; i < marketDesk().numOfHoldGoods(); ++i)
            add("hold", marketDesk().gameHoldGoodsAtIndex(i).id, marketDesk().gameHoldGoodsAtIndex(i).quantity);
        add("officers", adjutantDesk().maxOfAdjutant());
        for (int32_t i = 0; i < adjutantDesk().numOfMyAdjutant(); ++i)
            add("officers", adjutantDesk().gameAdjutantAtIndex(i).id, adjutantDesk().isFleetAdjutant(i));
        return all;
    }
};

TEST_F(NotifyTest, WhateverACommandChangesTheScreensHearOf) {
    // Leaves the first ship almost broken, so that a repair has something to mend. Both repairs
    // need it, as the first one undoes the damage. The global player() is named because the lambda
    // captures nothing.
    const auto wear = [] { ::player().getShipAtIndex(0)->setCurDurable(1); };
    const auto nothing = [] {};
    // One of them brings nothing, or only a word.
    const auto meetMarks = [] {
        // The four kinds are met as one command, so it is enough if one of them changes something.
        for (const _SeaEventType type : {_SeaEventCastaway, _SeaEventWreck, _SeaEventBox, _SeaEventStorm})
            seaDesk().occurSeaEvent(SeaEventMgr::singleton()->addEvent({.type = type, .position = {70, 80}}));
    };
    const struct {
        const char* name;
        std::function<void()> before, command;
    } commands[] = {
        {"repair", wear, [] { shipDesk().repairOneShip(0, 5); }},
        {"repair in port", wear, [] { cityDesk().gameAddDurable(); }},
        {"sailors", nothing, [] { cityDesk().gameAddSailor(); }},
        {"supplies", nothing, [] { cityDesk().gameAddSupply(); }},
        {"a star", nothing, [] { shipDesk().forgeShip(0, true); }},
        {"a failed star", nothing, [] { shipDesk().forgeShip(0, false); }},
        {"a part", nothing, [] { partDesk().buyPartAtIndex(0); }},
        {"a part is fitted", nothing, [] { partDesk().equipPartOnShip(0, 0, 0, 0); }},
        {"a better part", nothing, [] { partDesk().gameUadatePart(0, 0); }},
        {"a part is taken off", nothing, [] { partDesk().uninstallPartOnShip(0, 0); }},
        {"a part is sold", nothing, [] { partDesk().sellPartWithTypeAtIndex(0, 0); }},
        {"one more place", nothing, [] { shipDesk().addMaxLimitOfShip(1); }},
        {"a ship", nothing, [] { shipDesk().buyShipAtIndex(0); }},
        {"a smaller fleet", nothing, [] { shipDesk().setFleet(std::array{1}); }},
        {"another ship is made of one", nothing, [] { shipDesk().RemakeShip(flute, false, 1); }},
        {"a ship is sold", nothing, [] { shipDesk().sellShipAtIndex(0); }},
        {"an officer leads", nothing, [] { adjutantDesk().appointFleetAdjutant(0); }},
        {"an officer is hired", nothing, [] { adjutantDesk().doEnlistAdjutant(0, _AdjutantEnlistCoins); }},
        {"new faces", nothing, [] { adjutantDesk().AdjutantManualRefresh(_AdjutantRefreshMedals); }},
        {"more officers", nothing, [] { adjutantDesk().addMaxLimitOfAdjutant(1); }},
        {"an officer leaves", nothing, [] { adjutantDesk().fireAdjutantAtIndex(0); }},
        {"goods", nothing, [] { marketDesk().buyGoodsAtIndex(0, 3); }},
        {"goods are sold", nothing, [] { marketDesk().sellGoodsAtIndex(0, 3); }},
        {"news for gold", nothing, [] { marketDesk().RefreshInfor(newsPayments::gold); }},
        {"a helper", nothing, [] { shopDesk().buyBuffSkill(1); }},
        {"a thing is sold", nothing, [] { bagDesk().sellPropertyInPackageAtIndex(0, 1); }},
        {"a treasure is sold", [] { TreasureMgr::singleton()->addTreasureWithID(1, 1); },
         [] { treasureDesk().sellTreasureWithIDAndNum(1, 1); }},
        {"a reward for treasures",
         [] {
             // Three each of the treasures 1 to 19, to have what the reward asks for in exchange.
             for (uint32_t id = 1; id < 20; ++id) TreasureMgr::singleton()->addTreasureWithID(id, 3);
         },
         [] { treasureDesk().RequestTrasureReward(1); }},
        {"a lucky number", nothing,
         [] {
             serverSays(31, 1, {{"result", 0}, {"buy_num", 7}, {"buy_type", 2}});
         }},
        {"a present", nothing,
         [] {
             serverSays(2, 5, {{"result", 0}});
         }},
        {"an award", nothing,
         [] {
             awardDesk().gainAward({_AwardTypeProp, things::medal, 5});
         }},
        {"marks at sea", nothing, meetMarks},
        {"the sea is explored", nothing, [] { digDesk().exploreAtSea({}); }},
        {"another sea", nothing, [] { seaDesk().beConveyed(4); }},
    };
    for (const auto& each : commands) {
        // Runs ahead of the snapshot and of heard(), so neither its changes nor its notices are
        // credited to the command.
        each.before();
        const auto before = shown();
        heard();
        each.command();
        const Log told = heard();
        // A set, because here neither the order of the notices nor their repetition matters.
        const std::set<std::string> names(told.begin(), told.end());
        const auto after = shown();
        // Without this a command that is refused would pass unnoticed: nothing changed, so nothing
        // need be announced.
        EXPECT_NE(before, after) << each.name << " changes nothing";
        for (const char* what : {"player", "bag", "ships", "fleet", "parts", "hold", "officers"}) {
            // A group is the same if it is missing both times or has equal text both times. Buying
            // the first goods makes "hold" appear, and selling all of them makes it vanish; both
            // count as changes. The check goes one way only: a notice about something unchanged is
            // no failure.
            const bool isSame = before.contains(what) == after.contains(what) &&
                                (!before.contains(what) || before.at(what) == after.at(what));
            EXPECT_TRUE(isSame || names.contains(what)) << each.name << ": nobody hears of the " << what;
        }
    }
}

} // namespace
