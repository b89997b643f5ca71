/*
 * Tries the controller's commands for officers: leading the fleet, dismissal, study, exercises and
 * hiring in the pub. Each test starts with two officers of level 9 and 1 and an empty log. It
 * gives a command by index, then looks at the lists and at the messages that heard() hands over.
 * Indexes beyond a list have to be refused without harm to what is there.
 */
#include "model/AdjutantMgr.h"
#include "tests/controller/DeskTest.h"

namespace {

constexpr uint32_t fullBroadside = 2001, soldiers = 3005;

// A captain with two officers: the first leads the fleet, the second is a beginner.
struct AdjutantCommandsTest : DeskTest {
    AdjutantCommandsTest() {
        // The manager is a singleton, so officers from an earlier test have to go first.
        officers->removeAll();
        for (const int64_t level : {9, 1}) {
            auto officer = std::make_unique<Adjutant>();
            officer->setLv(level);
            officers->addAdjutant(std::move(officer));
        }
        controller->appointFleetAdjutant(1);
        // Drops the messages of the setup, so that a test hears only its own.
        heard();
    }

    AdjutantMgr* officers = AdjutantMgr::singleton();
};

TEST_F(AdjutantCommandsTest, WhoLeadsTheFleetComesFirst) {
    ASSERT_EQ(controller->numOfMyAdjutant(), 2);
    EXPECT_EQ(controller->gameAdjutantAtIndex(0).level, 9);
    EXPECT_TRUE(controller->isFleetAdjutant(0));
    EXPECT_FALSE(controller->isFleetAdjutant(1));
    EXPECT_FALSE(controller->isFleetAdjutant(2));

    // The leader himself can be dismissed, and the other officer moves up to index 0. An index
    // beyond the list changes nothing and tells nobody.
    controller->fireAdjutantAtIndex(0);
    EXPECT_EQ(heard(), Log{"officers"});
    EXPECT_EQ(controller->gameAdjutantAtIndex(0).level, 1);
    controller->fireAdjutantAtIndex(7);
    EXPECT_EQ(heard(), Log());
}

TEST_F(AdjutantCommandsTest, StudyUsesUpItsBook) {
    // Each of the two books has an index of its own, so 2 is the first that doesn't exist.
    player()->addProperty(fullBroadside, false, 2);
    const _GameSkillProp book = controller->gameSkillPropAtIndex(0);
    EXPECT_EQ(book.attribute, controller->gameSkillByID(book.skillID).attribute);
    EXPECT_NE(book.attribute, "");
    // The cases share one officer and one bag, so their order matters. Refusals leave both books,
    // the lesson uses one, and the same skill in another slot is then refused without using up the
    // second.
    const struct {
        const char* situation;
        int32_t officer, book, slot, result, booksLeft;
    } cases[] = {
        {"no such slot", 0, 0, 3, lessonAnswers::noSuchThing, 2},
        {"no such book", 0, 2, 1, lessonAnswers::noSuchThing, 2},
        {"no such officer", 2, 0, 1, lessonAnswers::noSuchThing, 2},
        {"learnt", 0, 0, 1, lessonAnswers::learnt, 1},
        {"he knows it", 0, 0, 2, lessonAnswers::knowsIt, 1},
    };
    for (const auto& c : cases) {
        heard();
        EXPECT_EQ(controller->adjutantStudySkill(c.officer, c.book, c.slot), c.result) << c.situation;
        EXPECT_EQ(controller->numOfSkillProp(), c.booksLeft) << c.situation;
        EXPECT_EQ(heard(), c.result == lessonAnswers::learnt ? (Log{"officers", "bag"}) : Log()) << c.situation;
    }
    EXPECT_EQ(controller->gameAdjutantAtIndex(0).skills[1], book.skillID);
    // The skill was learnt in slot 1 with slot 0 empty, and putting the skills in order moves it
    // to the front.
    controller->AdjutantSkillIDOrderly(0);
    EXPECT_EQ(controller->gameAdjutantAtIndex(0).skills[0], book.skillID);
}

TEST_F(AdjutantCommandsTest, ExercisesWantALevel) {
    player()->addProperty(soldiers, false, 2);
    EXPECT_EQ(controller->gameStudyPropAtIndex(0).requiredLevel, 5);
    // The beginner has level 1 where 5 is required, and index 2 lies beyond the two items. Neither
    // attempt may use one up.
    EXPECT_FALSE(controller->onAdjutantStudy(1, 0));
    EXPECT_FALSE(controller->onAdjutantStudy(0, 2));
    EXPECT_EQ(controller->numOfStudyProp(), 2);
    EXPECT_TRUE(controller->onAdjutantStudy(0, 0));
    EXPECT_EQ(controller->numOfStudyProp(), 1);
    EXPECT_EQ(controller->gameAdjutantAtIndex(0).military, 6);
}

TEST_F(AdjutantCommandsTest, ThePubHasNoGuestBeyondItsList) {
    controller->AdjutantManualRefresh(_AdjutantRefreshFree);
    const int32_t guests = controller->numOfEnlistAdjutant();
    // Without a guest, guests - 1 would be -1, which the next lines expect to find nobody.
    ASSERT_GT(guests, 0);
    EXPECT_NE(controller->gameEnlistAdjutantAtIndex(guests - 1).id, 0u);
    for (const int32_t index : {-1, guests}) EXPECT_EQ(controller->gameEnlistAdjutantAtIndex(index).id, 0u);

    // A copy, so price and name can still be compared after the guest has left for the fleet.
    const _GameAdjutant guest = controller->gameEnlistAdjutantAtIndex(0);
    // He has exactly the price, which must be enough and leave nothing.
    player()->setMoney(guest.price);
    controller->doEnlistAdjutant(0, _AdjutantEnlistCoins);
    EXPECT_EQ(player()->getMoney(), 0);
    EXPECT_EQ(controller->numOfMyAdjutant(), 3);
    // Who leads the fleet stays first.
    EXPECT_EQ(controller->gameAdjutantAtIndex(1).name, guest.name);
}

} // namespace
