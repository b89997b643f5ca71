#include "controller/TaskCommands.h"

#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "platform/engine/Value.h"
#include "script/TasklogMgr.h"

int32_t TaskCommands::numOfCurrentTask() const { return TasklogMgr::singleton()->numOfCurTask(); }
void TaskCommands::giveUpTask(int32_t index) { TasklogMgr::singleton()->delTaskLabelByIndex(index); }

void TaskCommands::setTaskFinishByID(int32_t id) {
    TasklogMgr::singleton()->setTaskFinishByID(id);
    BWPostMessage(messageSetHighlight, StringObjectWithFormat("task"));
}

bool TaskCommands::hasFinishedTask() const { return TasklogMgr::singleton()->hasFinishedTask(); }
