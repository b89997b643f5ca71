#include "controller/GameController.h"
#include "script/TasklogMgr.h"
#include "tests/model/GameTest.h"

namespace {

using TaskCommandsTest = GameTest;

TEST_F(TaskCommandsTest, WhoHasFinishedATaskIsShownTheBook) {
    GameController* controller = GameController::singleton();
    TasklogMgr* book = TasklogMgr::singleton();
    book->clear();
    for (const char* label : {"999", "1001"}) book->addTaskLabel(label);
    std::string pointedAt;
    EngineExtension::singleton()->registerConsumerForMsg(
        this,
        [&](int32_t, const engine::Object* what) {
            pointedAt = engine::ValueObject::of(what).text();
            return true;
        },
        messageSetHighlight);
    controller->setTaskFinishByID(999);
    EXPECT_FALSE(controller->hasFinishedTask()) << "the first thousand bring nothing";
    controller->setTaskFinishByID(1001);
    EXPECT_TRUE(controller->hasFinishedTask());
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(pointedAt, "task");
    controller->giveUpTask(1);
    controller->giveUpTask(7);
    EXPECT_EQ(controller->numOfCurrentTask(), 1);
    EXPECT_FALSE(controller->hasFinishedTask());
    BWRemoveConsumer(this);
    book->clear();
}

} // namespace
