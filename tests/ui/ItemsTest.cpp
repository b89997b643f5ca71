/*
 * Plays through the bag, the search for a treasure by its map, and the dig on the beach. Things
 * reach the captain by the same award call in each test of the bag and the maps, and what he owns
 * is read back from the model, while the screens are judged by the texts on the layer. The dig
 * builds on the same captain: first the rules of the beach, then an excavation from a map, then
 * the screen that shows it.
 */
#include <memory>

#include "controller/AwardCommands.h"
#include "controller/DigCommands.h"
#include "controller/ThingsInBag.h"
#include "model/Adventure.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Package.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/TreasureMap.h"
#include "model/TreasureMgr.h"
#include "platform/engine/Value.h"
#include "tests/ui/GameStage.h"
#include "ui/items/ExcavateLayer.h"
#include "ui/items/PackageLayer.h"

using engine::Point;
using engine::Value;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr uint32_t plans = 1001, easyMap = 4001, hardMap = 4044, quartz = 5004, drownedBell = 1;

// A captain with one small ship, without gold, coins or things.
class ItemsTest : public GameStage {
protected:
    ItemsTest() {
        beginGame();
        FunctionMgr::singleton()->setOpen(Function::Shopping);
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
        player().getFleet().changeSailor(INT32_MAX);
        player().setMoney(0);
        GameModel::singleton()->setGold(0);
    }
    static void find(uint32_t prop, int32_t count = 1) {
        awardDesk().pickupItem(_AwardTypeProp, prop, count, false);
    }
    static int64_t has(uint32_t prop) { return player().getPackage().countOfPropertyWithID(prop); }
    std::string texts() const { return textsOf(*layer); }
    // The time played after the press lets a dialog open or close before the next press or look at
    // the texts.
    void answer(Point button) {
        press(button);
        play(20);
    }
};

constexpr Point firstThing{120, 464}, sell{610, 172}, agree{380, 180};

} // namespace

// --- The bag ---

TEST_F(ItemsTest, SellsWhatHeHasTouchedAlsoWhenTheBagMoves) {
    find(quartz, 7);
    show(engine::make<PackageLayer>(nullptr))->show();
    play(20);
    answer(firstThing);
    // A new kind of thing comes into the bag after the quartz was touched and before it is sold.
    // The sale must still be about the quartz, whatever place it has now.
    find(plans);
    answer(sell);
    // The count begins at one and two presses make it three, so 3 x 1,000 = 3,000 and 7 - 3 = 4
    // pieces are left.
    for (int i = 0; i < 2; ++i) answer({680, 268});
    EXPECT_THAT(texts(), HasSubstr("3,000")) << "three of them, a thousand each";
    answer(agree);
    EXPECT_EQ(has(quartz), 4);
    EXPECT_EQ(has(plans), 1);
    EXPECT_EQ(player().getMoney(), 3000);
    answer(agree);
    EXPECT_EQ(has(quartz), 4) << "the dialog has closed";
}

TEST_F(ItemsTest, AMapTurnsIntoItsTreasureOnlyWhenNothingHindersIt) {
    Treasure& bell = *TreasureMgr::singleton()->getTreasureWithID(drownedBell);
    // A search costs 5 gold: 4 are too few, and exactly 5 are enough and leave 0. With 99 of the
    // treasure he may not have another. Plans are a thing in the bag but not a map.
    const struct {
        const char* name;
        uint32_t map;
        int64_t gold, owned;
        Finding answer;
    } cases[] = {
        {"no gold", easyMap, 4, 0, Finding::GoldShort},    {"too hard", hardMap, 100, 0, Finding::CantRead},
        {"99 already", easyMap, 100, 99, Finding::Enough}, {"no such map", plans, 100, 0, Finding::NoMap},
        {"just enough", easyMap, 5, 0, Finding::Possible},
    };
    for (const auto& c : cases) {
        find(c.map);
        GameModel::singleton()->setGold(c.gold);
        bell.setNumOfObtained(c.owned);
        // Counted after the new map has come, because maps that earlier cases didn't use up are
        // still in the bag.
        const int64_t maps = has(c.map);
        EXPECT_EQ(findTreasure(c.map), c.answer) << c.name;
        // Counts as 0 or 1 in the sums below, so a refused search must leave maps, gold and
        // treasure as they were.
        const bool found = c.answer == Finding::Possible;
        EXPECT_EQ(has(c.map), maps - found) << c.name;
        EXPECT_EQ(GameModel::singleton()->getGold(), c.gold - 5 * found) << c.name;
        EXPECT_EQ(bell.getNumOfObtained(), c.owned + found) << c.name;
    }
}

// --- The dig ---

namespace {

// A beach with rocks only, but for the treasure and the first field.
class DigTest : public ItemsTest {
protected:
    DigTest() {
        const Value::Dict rocks{{"NumOfStones", "28"}};
        // The numbers of the beach must be known before an excavation is created, and the
        // excavation must exist before its screen is made.
        TreasureMap::initExcavationData(Value::Dict{{"Global", Value::List{rocks}}});
        GameModel::singleton()->getAdventure()->createExcavation(
            TreasureMap(Value::Dict{{"Type", "1"}, {"TreasureID", Value(drownedBell)}}));
        beach = show(engine::make<ExcavateLayer>(ended));
        beach->show();
        play(20);
    }
    static Point field(int32_t column, int32_t row) { return {335 + 100 * float(column), 105 + 100 * float(row)}; }
    static int64_t bombs() { return digDesk().GameDigDataTotalInExcavate().bombs; }
    // A neighbour that is a rock: the treasure takes one at most.
    static Point rock() {
        // If the field to the right isn't a rock, it holds the one treasure, and then the field in
        // the next row must be a rock.
        return digDesk().GameDigDataAtColRow(1, 0) == Excavation::rock ? field(1, 0) : field(0, 1);
    }

    Ear ended;
    engine::Ref<ExcavateLayer> beach;
};

constexpr Point yes{376, 214}, no{584, 214};

} // namespace

TEST_F(DigTest, ARockAsksBeforeItTakesABomb) {
    answer(field(3, 3));
    EXPECT_THAT(texts(), Not(HasSubstr("Blast"))) << "too far away";
    answer(rock());
    EXPECT_THAT(texts(), HasSubstr("Blast"));
    answer(no);
    // He has three bombs at the start. The refusal costs none, and the agreement below costs one.
    EXPECT_EQ(bombs(), 3);
    answer(rock());
    answer(yes);
    play(30);
    EXPECT_EQ(bombs(), 2);
    EXPECT_EQ(digDesk().GameDigDataAtColRow(0, 0), Excavation::dug);
}

// What he finds there would come behind the question.
TEST_F(DigTest, HeLeavesFromAFieldAndNotOnTheWayToIt) {
    constexpr Point leave{70, 50};
    answer(rock());
    answer(yes);
    // The press falls into the walk that the agreement began and has no effect. By the next press
    // the time played here has brought him to his field.
    answer(leave);
    EXPECT_THAT(texts(), Not(HasSubstr("Leave the treasure"))) << "he still walks";
    answer(leave);
    EXPECT_THAT(texts(), HasSubstr("Leave the treasure"));
    EXPECT_EQ(ended.calls, 0);
    answer(yes);
    EXPECT_EQ(ended.calls, 1);
}

TEST_F(DigTest, AQuestionGoesWithItsBeach) {
    answer(rock());
    ASSERT_THAT(texts(), HasSubstr("Blast"));
    // The question is looked for on the whole layer, so it would still be found there if it
    // outlived the beach.
    beach->removeFromParent();
    play(5);
    EXPECT_THAT(texts(), Not(HasSubstr("Blast")));
}
