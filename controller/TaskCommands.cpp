#include "controller/TaskCommands.h"

#include "battle/ChallengeController.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "platform/engine/Value.h"
#include "script/StoryMgr.h"
#include "script/TasklogMgr.h"
#include "ui/frame/GameView.h"

int32_t TaskCommands::numOfCurrentTask() const { return TasklogMgr::singleton()->numOfCurTask(); }
void TaskCommands::giveUpTask(int32_t index) { TasklogMgr::singleton()->delTaskLabelByIndex(index); }

void TaskCommands::setTaskFinishByID(int32_t id) {
    TasklogMgr::singleton()->setTaskFinishByID(id);
    BWPostMessage(messageSetHighlight, StringObjectWithFormat("task"));
}

bool TaskCommands::hasFinishedTask() const { return TasklogMgr::singleton()->hasFinishedTask(); }

bool TaskCommands::onEnterStory(const std::string& place) {
    // Challenges have stories of their own.
    const Challenge* level = ChallengeController::singleton()->getCurChallenge();
    const std::string scene = level ? "CHALL_" + std::to_string(level->id) + "_" + place : place;
    StoryMgr* stories = StoryMgr::singleton();
    if (!stories->shouldContinueStory(scene)) return stories->onStartStory(scene);
    GameView::singleton()->continueStory();
    return true;
}
