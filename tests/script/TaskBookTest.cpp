/*
 * Checks how tasks that a Lua script describes are shown page by page, and how a finished task is
 * paid. The fixture runs the script first and then fills the task book with labels, so page 0 is
 * task 7 and page 1 is task 1001. The book is a singleton that outlives each test, which is why it
 * is cleared both before and after.
 */
#include "controller/TaskCommands.h"
#include "script/GameTask.h"
#include "script/TasklogMgr.h"
#include "tests/script/ScriptTest.h"
#include "ui/frame/GameView.h"

namespace {

// The captain's task book, and what the scripts have written about the tasks in it.
struct TaskBookTest : ScriptTest {
    TaskBookTest() {
        begin(R"(
            shells = 3
            task = {
                ["1001"] = {name = "Shells", goal = "Five shells", desc = "For a necklace",
                    progress = function() return shells .. " of 5" end,
                    awards = {{coin = 500, gold = 7}, {prop = 3003}, {goods = 2001, quantity = 4}}},
                ["7"] = {primary = true, name = "Home", progress = function() error("lost") end, awards = 5},
            })");
        book->clear();
        // The script has no entry for "nobody's", so page 2 exists in the book but must read as
        // blank, just like pages 3 and -1 beyond its ends.
        for (const char* label : {"7", "1001", "nobody's"}) book->addTaskLabel(label);
    }
    ~TaskBookTest() override { book->clear(); }

    TasklogMgr* book = TasklogMgr::singleton();
};

TEST_F(TaskBookTest, TellsWhatScriptsHaveWritten) {
    const _GameTask task = taskDesk().gameTaskAtIndex(1);
    EXPECT_EQ(task.name + ", " + task.goal + ", " + task.description, "Shells, Five shells, For a necklace");
    EXPECT_EQ(task.progress, "3 of 5");
    EXPECT_FALSE(task.primary || task.finished);
    EXPECT_EQ(task.awards[0], (_GameAward{.type = _AwardTypeCoin, .number = 500}));
    // The script gives no quantity for prop 3003, and a missing quantity counts as 1.
    EXPECT_EQ(task.awards[1], (_GameAward{_AwardTypeProp, 3003, 1}));
    EXPECT_EQ(task.awards[2], (_GameAward{_AwardTypeGoods, 2001, 4}));

    EXPECT_TRUE(taskDesk().gameTaskAtIndex(0).primary);
    EXPECT_EQ(taskDesk().gameTaskAtIndex(0).progress, "") << "it fails";
    for (const int32_t page : {2, 3, -1}) EXPECT_EQ(taskDesk().gameTaskAtIndex(page).id, "") << page;
}

TEST_F(TaskBookTest, PaysOnceAndOnlyWhatFitsIntoTheBag) {
    // It gives him what is posted.
    GameView::singleton();
    // Starting from zero lets the final 500 prove that neither refused attempt paid anything.
    player()->setMoney(0);
    EXPECT_FALSE(taskDesk().takeReward(1)) << "not finished";
    book->setTaskFinishByID(1001);
    // Fills the bag until it refuses another thing, so the prop in the reward finds no room.
    while (player()->addProperty(4001, false, 1)) {
    }
    EXPECT_FALSE(taskDesk().takeReward(1)) << "no room";
    player()->getPackage().removePropery(player()->getPackage().getPropertyAtIndex(0));
    EXPECT_TRUE(taskDesk().takeReward(1));
    frame();
    EXPECT_EQ(player()->getMoney(), 500);
    EXPECT_TRUE(player()->getPackage().hasSamePropertyWithID(3003));
    // The paid task leaves the book: two of the three labels remain.
    EXPECT_EQ(taskDesk().numOfCurrentTask(), 2);
}

} // namespace
