/*
 * Checks how awards reach the player, by two ways: gainAward of the award desk and pickupItem of
 * the controller. Tables of cases measure a stock before and after and compare the change, so the
 * starting amounts don't matter. They differ for negative numbers: gainAward gives nothing for
 * them, while pickupItem takes coins and gold away. The last tests cover awards read from a
 * server's letter, and their names and pictures.
 */
#include <functional>

#include "controller/AwardCommands.h"
#include "model/AdjutantMgr.h"
#include "model/Award.h"
#include "model/Part.h"
#include "model/Ship.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Value.h"
#include "tests/controller/DeskTest.h"

namespace {

using AwardCommandsTest = DeskTest;

TEST_F(AwardCommandsTest, EachTypeGivesItsOwn) {
    // Goods, supplies and sailors are counted in the fleet, so it gets a ship before the cases
    // run.
    player()->setMoney(10'000);
    player()->buyShip(111001);
    Fleet& fleet = player()->getFleet();
    AdjutantMgr::singleton()->addAdjutant(std::make_unique<Adjutant>());
    Adjutant* adjutant = AdjutantMgr::singleton()->playerAdjutantAtIndex(0);
    // Leaves room for the 30 points of experience, so they show up whole in getCurExp.
    adjutant->setCurMaxExp(1000);

    const Treasure* bell = TreasureMgr::singleton()->getTreasureWithID(1);

    // Each `has` reads one stock anew whenever it is called. The cases run on one player in this
    // order: the second one for parts asks for INT32_MAX and gets maxParts - 2, because the first
    // has already put 2 there.
    const struct {
        _GameAward award;
        std::function<int64_t()> has;
        int64_t more;
    } cases[] = {
        {{_AwardTypeProp, 2005, 2}, [&] { return player()->getPackage().countOfPropertyWithID(2005); }, 2},
        {{_AwardTypePart, 1001, 2}, [&] { return player()->numOfParts(); }, 2},
        {{_AwardTypePart, 1001, INT32_MAX}, [&] { return player()->numOfParts(); }, Player::maxParts - 2},
        {{_AwardTypeCoin, 0, 50}, [&] { return player()->getMoney(); }, 50},
        {{_AwardTypeGold, 0, 50}, [&] { return model->getGold(); }, 50},
        {{_AwardTypeReputation, 0, 50}, [&] { return player()->getPrestige(); }, 50},
        {{_AwardTypeGoods, 2001, 5}, [&] { return player()->getCargoNumberByID(2001); }, 5},
        {{_AwardTypeSupply, 0, 5}, [&] { return fleet.getSupply(); }, 5},
        {{_AwardTypeSailor, 0, 5}, [&] { return fleet.getSailor(); }, 5},
        {{_AwardTypeTreasure, 1, 2}, [&] { return bell->getNumOfObtained(); }, 2},
        {{_AwardTypeMaterial, 5004, 7}, [&] { return player()->getPackage().countOfPropertyWithID(5004); }, 7},
        {{_AwardTypeExperience, 0, 30}, [&] { return adjutant->getCurExp(); }, 30},
        {{_AwardTypeCoin, 0, -50}, [&] { return player()->getMoney(); }, 0},
    };
    for (const auto& c : cases) {
        // Has to be read before the award is given, since `more` is the difference and not the
        // final amount.
        const int64_t before = c.has();
        awardDesk().gainAward(c.award);
        EXPECT_EQ(c.has() - before, c.more) << "type " << c.award.type << ", number " << c.award.number;
    }
}

TEST_F(AwardCommandsTest, TellsWhoPicksThemUp) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
    player()->setMoney(100);
    // Enough for one payment of 20 but not for two. The second case for gold takes only the 10
    // that are left, and the stock ends at zero.
    model->setGold(30);
    // Supplies start from nothing, so the 5 picked up later have room.
    player()->getFleet().changeSupply(0);
    // `told` is the whole log after one pickup: one message for the part of the screen concerned,
    // and none for an award without a type. The cases build on one another, as the bag shows.
    // INT32_MAX books take only its last 81 places, and a count of -1 after that changes nothing,
    // though the bag is still announced.
    const struct {
        _AwardType type;
        uint32_t id;
        int32_t count;
        std::function<int64_t()> has;
        int64_t more;
        Log told;
    } cases[] = {
        {_AwardTypeProp, 2005, 2, [&] { return player()->getPackage().countOfPropertyWithID(2005); }, 2, {"bag"}},
        {_AwardTypeCoin, 0, -50, [&] { return player()->getMoney(); }, -50, {"player"}},
        {_AwardTypeGold, 0, -20, [&] { return model->getGold(); }, -20, {"player"}},
        {_AwardTypeGold, 0, -20, [&] { return model->getGold(); }, -10, {"player"}},
        {_AwardTypeGoods, 2001, 5, [&] { return player()->getCargoNumberByID(2001); }, 5, {"hold"}},
        {_AwardTypeSupply, 0, 5, [&] { return player()->getFleet().getSupply(); }, 5, {"fleet"}},
        {_AwardTypePart, 1001, 1, [&] { return player()->numOfParts(); }, 1, {"parts"}},
        {_AwardTypeNone, 0, 9, [] { return 0; }, 0, {}},
        // Whatever a script says, the bag takes what fits, and at once.
        {_AwardTypeMaterial, 5001, 99, [&] { return player()->getPackage().numOfProperties(); }, 1, {"bag"}},
        {_AwardTypeProp, 2005, INT32_MAX, [&] { return player()->getPackage().emptySpace(); }, -81, {"bag"}},
        {_AwardTypeProp, 2005, -1, [&] { return player()->getPackage().emptySpace(); }, 0, {"bag"}},
    };
    for (const auto& c : cases) {
        // Empties the log, so the messages of the case before don't count for this one.
        heard();
        const int64_t before = c.has();
        controller->pickupItem(c.type, c.id, c.count, false);
        EXPECT_EQ(c.has() - before, c.more) << "type " << c.type << ", number " << c.count;
        EXPECT_EQ(heard(), c.told) << "type " << c.type;
    }
}

TEST_F(AwardCommandsTest, ReadsLettersFromTheServer) {
    // Reading and writing use different words: "Reputation" is read, but its type is written as
    // "rep", and "property" becomes "prop". An unknown or empty type gives _AwardTypeNone, which
    // is written as an empty text, while ID and number are kept.
    const struct {
        const char *type, *written;
        _GameAward award;
    } cases[] = {
        {"Gold", "gold", {_AwardTypeGold, 7, 3}},     {"Reputation", "rep", {_AwardTypeReputation, 7, 3}},
        {"property", "prop", {_AwardTypeProp, 7, 3}}, {"exp", "exp", {_AwardTypeExperience, 7, 3}},
        {"medal", "", {_AwardTypeNone, 7, 3}},        {"", "", {_AwardTypeNone, 7, 3}},
    };
    for (const auto& c : cases) {
        // ID and number come as text here and have to arrive as the numbers 7 and 3.
        const engine::Value letter = engine::Value::Dict{{"type", c.type}, {"id", "7"}, {"number", "3"}};
        EXPECT_EQ(AwardCommands::awardFromDict(letter), c.award) << c.type;
        EXPECT_EQ(AwardCommands::awardTypeToString(c.award.type), c.written);
    }
    // A letter without any of the three fields gives the same as a fresh award.
    EXPECT_EQ(AwardCommands::awardFromDict({}), _GameAward());
}

TEST_F(AwardCommandsTest, HaveTheirNamesAndPictures) {
    // Coins and supplies have a picture frame of their own, while props, parts, goods and
    // treasures have a file with their ID in it. An ID that belongs to no prop, 999'999, gives
    // neither name nor frame.
    const struct {
        _AwardType type;
        uint32_t id;
        const char *name, *frame, *file;
    } cases[] = {
        {_AwardTypeProp, 2005, "Book: Patch and pump", "", "property-icon-"},
        {_AwardTypeBox, 2005, "", "", "property-icon-"},
        {_AwardTypeProp, 999'999, "", "", ""},
        {_AwardTypePart, 1001, "Long nines", "", "component-icon-1001.png"},
        {_AwardTypeGoods, 1101, "Ship's biscuit", "", "goods-icon-1101.png"},
        {_AwardTypeCoin, 0, "Coins", "coin-icon.png", "coin-icon.png"},
        {_AwardTypeSupply, 0, "Supplies", "food-icon.png", ""},
        {_AwardTypeTreasure, 3, "Salamander flint", "", "treasure-icon-3.png"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(controller->nameWithAward(c.type, c.id), c.name) << "type " << c.type;
        EXPECT_EQ(controller->iconFrameNameWithAward(c.type, c.id), c.frame) << "type " << c.type;
        // Only as many signs as `file` has are compared, so "property-icon-" fits whatever number
        // follows it.
        EXPECT_EQ(controller->iconFileNameWithAward(c.type, c.id).substr(0, strlen(c.file)), c.file);
    }
}

} // namespace
