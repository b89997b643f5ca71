/*
 * Finishes and gives up tasks through taskDesk() and watches both the task book and the highlight
 * message that points the player to it.
 */
#include "controller/TaskCommands.h"
#include "script/TasklogMgr.h"
#include "tests/model/GameTest.h"

namespace {

using TaskCommandsTest = GameTest;

TEST_F(TaskCommandsTest, WhoHasFinishedATaskIsShownTheBook) {
    TasklogMgr* book = TasklogMgr::singleton();
    book->clear();
    for (const char* label : {"999", "1001"}) book->addTaskLabel(label);
    std::string pointedAt;
    // The consumer writes to a local variable, so it has to be removed before the test ends.
    EngineExtension::singleton()->registerConsumerForMsg(
        this,
        [&](int32_t, const engine::Object* what) {
            pointedAt = engine::ValueObject::of(what).text();
            return true;
        },
        messageSetHighlight);
    taskDesk().setTaskFinishByID(999);
    EXPECT_FALSE(taskDesk().hasFinishedTask()) << "the first thousand bring nothing";
    taskDesk().setTaskFinishByID(1001);
    EXPECT_TRUE(taskDesk().hasFinishedTask());
    // The highlight is delivered only when the waiting messages are handled.
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(pointedAt, "task");
    // Index 1 is the finished task 1001. Index 7 does not exist and changes nothing, so one of two
    // tasks remains.
    taskDesk().giveUpTask(1);
    taskDesk().giveUpTask(7);
    EXPECT_EQ(taskDesk().numOfCurrentTask(), 1);
    EXPECT_FALSE(taskDesk().hasFinishedTask());
    BWRemoveConsumer(this);
    book->clear();
}

} // namespace
