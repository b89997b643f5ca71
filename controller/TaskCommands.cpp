/*
 * Shows the task book, hands out what finished tasks pay, and starts or continues the story of a
 * place. The tasks live in TasklogMgr and are named by their place in the book, which is good only
 * until a task is taken out. Awards travel as messages rather than being added here.
 */
#include "controller/TaskCommands.h"

#include "battle/ChallengeController.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "model/Package.h"
#include "model/Player.h"
#include "platform/engine/Value.h"
#include "script/GameTask.h"
#include "script/ScriptMgr.h"
#include "script/StoryMgr.h"
#include "script/TasklogMgr.h"
#include "ui/frame/GameView.h"

int32_t TaskCommands::numOfCurrentTask() const { return TasklogMgr::singleton()->numOfCurTask(); }
std::string TaskCommands::gameTaskNameAtIndex(int32_t index) const {
    return TasklogMgr::singleton()->getTaskNameByIndex(index);
}
_GameTask TaskCommands::gameTaskAtIndex(int32_t index) const {
    return TasklogMgr::singleton()->getTaskByIndex(index);
}

// Neither the state of the task nor the room in the bag is looked at here; takeReward checks both
// before it calls this.
void TaskCommands::taskGetAward(int32_t index) {
    for (const _GameAward& award : gameTaskAtIndex(index).awards) {
        if (award.type == _AwardTypeNone) continue;
        // Coins and the like have no id.
        const uint32_t id = award.subID == _GameAward::noID ? 1 : award.subID;
        // The text holds type, id, number and a closing 0, so 500 of an award without an id end in
        // ",1,500,0".
        BWPostMessage(messageObtainItem,
                      StringObjectWithFormat("%d,%u,%qi,0", award.type, id, int64_t{award.number}));
    }
}

bool TaskCommands::takeReward(int32_t index) {
    // A copy, because its id is still needed after the task has left the book.
    const _GameTask task = gameTaskAtIndex(index);
    // Room is asked for all the awards together, so he never gets only some of them for want of
    // it.
    if (!task.finished || !player().getPackage().canHoldGameAward({task.awards.begin(), task.awards.end()}))
        return false;
    // The awards come first: taskGetAward looks the task up by its index again, and after the
    // removal that index no longer stands for it.
    taskGetAward(index);
    giveUpTask(index);
    ScriptMgr::singleton()->onAbandonTask(task.id);
    return true;
}

void TaskCommands::giveUpTask(int32_t index) { TasklogMgr::singleton()->delTaskLabelByIndex(index); }

void TaskCommands::setTaskFinishByID(int32_t id) {
    TasklogMgr::singleton()->setTaskFinishByID(id);
    BWPostMessage(messageSetHighlight, StringObjectWithFormat("task"));
}

bool TaskCommands::hasFinishedTask() const { return TasklogMgr::singleton()->hasFinishedTask(); }

bool TaskCommands::onEnterStory(const std::string& place) {
    // Challenges have stories of their own.
    const Challenge* level = ChallengeController::singleton()->getCurChallenge();
    // In challenge 12 the place "port" becomes "CHALL_12_port"; outside challenges it stays
    // "port".
    const std::string scene = level ? "CHALL_" + std::to_string(level->id) + "_" + place : place;
    StoryMgr* stories = StoryMgr::singleton();
    // A story to be continued goes before a new one, and only the start of a new one can answer
    // false.
    if (!stories->shouldContinueStory(scene)) return stories->onStartStory(scene);
    GameView::singleton()->continueStory();
    return true;
}
