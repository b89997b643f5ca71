/*
 * Tests the kinds of props: their types and prices, the templates that PropertyMgr builds from
 * dictionaries, and the two kinds that train an adjutant. An exercise raises one attribute; a book
 * puts a skill into one of three slots and may replace a lower skill elsewhere. The effects are
 * read from the adjutant himself, from the statistics, and from a listener that takes the place of
 * the study screen.
 */
#include "model/Property.h"

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/Adjutant.h"
#include "model/PropertyMgr.h"
#include "model/ShipBase.h"
#include "model/TreasureMap.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Value.h"
#include "tests/model/GameTest.h"

using engine::Value;

namespace {

struct PropertyTest : GameTest {};

TEST_F(PropertyTest, EachKindHasItsPrices) {
    const int64_t tubbyHoy = ShipBase::GetShipBase(111001)->getShipPrice();
    const struct {
        uint32_t id;
        _PropertyType type;
        int64_t price, salePrice;
    } cases[] = {
        {1001, _PropertyPaper, tubbyHoy / 4, tubbyHoy / 40},
        {2001, _PropertySkill, 1000, 350},
        {3004, _PropertyTraining, 1000, 800},
        {4001, _PropertyTreasureMap, 1000, 300},
        {5004, _PropertyMaterial, 1000, 1000},
        {6001, _PropertyMaterial, 1000, 1000}, // an award box
        {5101, _PropertyMedal, 1000, 1000},
    };
    // A paper follows the price of its ship, a quarter of it, and sells for a tenth of that. The
    // others cost 1000 here and differ in what they bring: 350 for a book, 800 for an exercise,
    // 300 for a map, the full price for materials and medals.
    for (const auto& c : cases) {
        const auto prop = PropertyMgr::singleton()->createPropertyFromTemplateID(c.id, true);
        ASSERT_TRUE(prop) << c.id;
        EXPECT_EQ(prop->type(), c.type) << c.id;
        EXPECT_EQ(prop->getPrice(), c.price) << c.id;
        EXPECT_EQ(prop->getSalePrice(), c.salePrice) << c.id;
        EXPECT_TRUE(prop->isNotForSale());
        // Only the new prop carries the mark. The template serves later props too, so it must stay
        // unmarked.
        EXPECT_FALSE(PropertyMgr::singleton()->getTemplateByID(c.id)->isNotForSale());
    }
    EXPECT_EQ(PropertyMgr::singleton()->createPropertyFromTemplateID(7), nullptr);
    EXPECT_EQ(Paper(Value::Dict{{"ShipBaseID", "7"}}).getSalePrice(), 0) << "of a ship that nobody knows";
}

TEST_F(PropertyTest, TheFirstPropOfAnIdStays) {
    const auto map = [](const char* id, const char* level) { return Value::Dict{{"ID", id}, {"Type", level}}; };
    PropertyMgr* props = PropertyMgr::singleton();
    // Map 1 shares its ID with the paper and loses. It must be missing from the list of level 2 as
    // well, which then holds map 2 alone. The levels 4 and 0 lie outside 1 to 3, and asking for
    // them gives null.
    const Value::List maps{map("1", "2"), map("2", "2"), map("3", "4"), map("4", "0")};
    props->initTemplatesWithDictionary(Value::Dict{
        {"Property", Value::Dict{{"Paper", Value::List{Value::Dict{{"ID", "1"}}}}, {"TreasureMap", maps}}}});
    EXPECT_EQ(props->getTemplateByID(1)->type(), _PropertyPaper);
    ASSERT_EQ(props->numOfTreasureMapsWithLevel(2), 1);
    EXPECT_EQ(props->getTreasureMapWithLevelAtIndex(2, 0)->getID(), 2);
    EXPECT_EQ(props->getTreasureMapWithLevelAtIndex(2, 1), nullptr);
    EXPECT_EQ(props->getTreasureMapWithLevelAtIndex(4, 0), nullptr) << "there are three levels";
    EXPECT_EQ(props->getTreasureMapWithLevelAtIndex(0, 0), nullptr);
}

TEST_F(PropertyTest, ExercisesTrainOneAttribute) {
    const auto exercise = [](const char* explore, const char* military, const char* trade) {
        return TrainingProp(
            Value::Dict{{"RequiredLevel", "5"}, {"Explore", explore}, {"Military", military}, {"Trade", trade}});
    };
    const struct {
        TrainingProp prop;
        int64_t level;
        bool trained;
        int64_t explore, military, trade;
    } cases[] = {
        {exercise("5", "7", "0"), 5, true, 15, 10, 10},
        {exercise("0", "7", "3"), 9, true, 10, 17, 10},
        {exercise("0", "0", "3"), 5, true, 10, 10, 13},
        {exercise("5", "7", "0"), 4, false, 10, 10, 10},
    };
    // Only the first attribute that is not 0 counts, in the order explore, military, trade: with
    // 5, 7, 0 explore goes from 10 to 15 and military stays 10. The required level itself is
    // enough; one below it changes nothing.
    for (const auto& c : cases) {
        Adjutant adjutant;
        adjutant.setLv(c.level);
        adjutant.setExplore(10);
        adjutant.setMilitary(10);
        adjutant.setTrade(10);
        EXPECT_EQ(c.prop.trainAdjutant(&adjutant), c.trained) << "case " << &c - cases;
        EXPECT_EQ(adjutant.getExplore(), c.explore) << "case " << &c - cases;
        EXPECT_EQ(adjutant.getMilitary(), c.military) << "case " << &c - cases;
        EXPECT_EQ(adjutant.getTrade(), c.trade) << "case " << &c - cases;
    }
    // The second row brought military to 17. The statistics hold this total and not the 7 gained,
    // and the rows after it, with military at 10, do not lower it.
    EXPECT_EQ(AchieveStatistics::singleton()->GetStatisticsData(_AchieveAdjutantMilitary, 0), 17);
}

// The study screen follows when a book replaces another skill than the chosen one.
struct StudyScreen : GameListener {
    // The news comes through GameController, so the screen has to be registered before a book is
    // used. A slot still at -1 means that no news came.
    StudyScreen() { GameController::singleton()->addObserver(ObserverKind::SkillLayer, this); }
    void eventTargetSkillIndexChanged(int32_t target) override { slot = target; }
    int32_t slot = -1;
};

TEST_F(PropertyTest, BooksTeachSkills) {
    constexpr int32_t small = 1001, great = 1018, other = 1002, none = 0;
    using Skills = std::array<int32_t, 3>;
    // pre is the skill that a book builds on, adv the one that stands above it.
    const auto book = [](int32_t skill, int32_t pre, int32_t adv) {
        return SkillProp(
            Value::Dict{{"SkillID", Value(skill)}, {"PreSkillID", Value(pre)}, {"AdvSkillID", Value(adv)}});
    };
    const struct {
        SkillProp prop;
        Skills before;
        int32_t slot, answer;
        Skills after;
        int32_t moved;
    } cases[] = {
        {book(small, none, great), {none, other, none}, 2, 0, {none, other, small}, -1},
        {book(small, none, great), {none, other, none}, 1, 0, {none, small, none}, -1},
        {book(small, none, great), {small, none, none}, 1, 1, {small, none, none}, -1},
        {book(small, none, great), {great, none, none}, 1, 3, {great, none, none}, -1},
        {book(small, none, great), {none, none, none}, 3, -1, {none, none, none}, -1},
        {book(great, small, none), {none, other, none}, 0, 2, {none, other, none}, -1},
        {book(great, small, none), {other, none, small}, 0, 0, {other, none, great}, 2},
        {book(great, small, none), {other, small, none}, 1, 0, {other, great, none}, -1},
        {book(great, small, 1019), {small, none, none}, 1, 0, {small, great, none}, -1},
        {book(great, small, 1019), {small, none, none}, -1, -1, {small, none, none}, -1},
    };
    // The answers are 0 for learned, 1 for a skill he has already, 2 when the lower skill is
    // missing, 3 when he has the higher one, and -1 for a slot outside 0 to 2.
    for (const auto& c : cases) {
        // A new screen for each row, so its slot starts at -1 again.
        const StudyScreen screen;
        Adjutant adjutant;
        for (int32_t i = 0; i < 3; ++i) adjutant.setSkillIDByIndex(i, c.before[size_t(i)]);
        // At the top of its line, great replaces small where it lies: with other, none, small and
        // slot 0 chosen, it lands in slot 2 and the screen hears 2. If small lies in the chosen
        // slot, there is no news to send. When 1019 stands above great, small stays and great
        // takes the chosen slot.
        EXPECT_EQ(c.prop.trainAdjutant(&adjutant, c.slot), c.answer) << "case " << &c - cases;
        for (int32_t i = 0; i < 3; ++i) {
            EXPECT_EQ(adjutant.getSkillIDByIndex(i), c.after[size_t(i)]) << "case " << &c - cases;
        }
        EXPECT_EQ(screen.slot, c.moved) << "case " << &c - cases;
    }
}

} // namespace
