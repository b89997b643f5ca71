/*
 * Shows the task log as a list at the left and the chosen task as a page at the right, with its
 * goal, its awards and one button for what can be done about it. showTask fills the whole page
 * from one row and remembers both the row and the task's id. The log can change while the page is
 * open, so the handlers for giving up, taking the reward and looking at an award find the row
 * again by that id. After giving up or taking a reward, showRest picks a row that still exists and
 * redraws page and list.
 */
#include "ui/logbook/TaskLayer.h"

#include <algorithm>

#include "controller/AwardCommands.h"
#include "controller/SeaCommands.h"
#include "controller/TaskCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/Value.h"
#include "script/GameTask.h"
#include "script/ScriptMgr.h"
#include "script/TasklogMgr.h"
#include "ui/frame/ShareBar.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/ItemSlot.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/PrizeShowLayer.h"
#include "ui/toolkit/RichText.h"
#include "ui/toolkit/TitleCell.h"
#include "ui/toolkit/WindowBackground.h"
#include "world/GuidePath.h"

using engine::Point;

namespace {

constexpr int prizeZ = 20;
// Pictures stand in the line with their sums.
constexpr float letterHeight = 30;
constexpr Point actionPlace{810, 100};

// Where the task sends him; 0 for nowhere.
uint32_t destinationOf(const std::string& task) {
    return GuidePath::GetDestinationCity(engine::Value(task).toInt());
}

// Why the button that sails there has to wait; it ends the sentence. Empty when she can sail.
std::string whenSheCanSailTo(uint32_t city) {
    // The thousands of a city's number are its sea: 3012 lies in sea 3. This is asked first, so in
    // a port of the wrong sea he is told about the sea and not about the port.
    if (city / 1000 != seaDesk().getCurMapID()) return BWLocalizedString("TASK_SAIL_FROM_ITS_SEA");
    return seaDesk().isAtSea() ? "" : BWLocalizedString("TASK_SAIL_FROM_PORT");
}

// What lies in a slot; the rest is only a sum.
bool isThing(_AwardType type) {
    return type == _AwardTypeProp || type == _AwardTypePart || type == _AwardTypeGoods;
}

void beckon(Button* button) {
    using namespace engine::actions;
    BWSetSpriteHighlight(button->sprite(), true);
    // showTask can come here again for a button that already pulses; the old endless action must
    // go before a new one starts.
    button->stopActions();
    button->run(forever(sequence({scaleTo(0.35f, 1), scaleTo(0.35f, 1.1f)})));
}

} // namespace

TaskLayer::TaskLayer(const engine::Callback& onClose) {
    setTouchPriority(-178);
    setTargetShowHideStyle(this, _ShowStyleSlideUp, _HideStyleNone);
    addChild(WindowBackground::window());
    placeText(this, BWLocalizedString("STRING_1104"), {480, 554}, fonts::large, inks::bronze);
    placePage();
    list = placeTitles(this, this);

    const auto menu = placeMenu(this);
    // The three buttons share one place. showActions keeps them apart: go needs a primary task,
    // the other two need one that isn't, and of those take needs it finished and giveUp
    // unfinished.
    const auto action = [&](void (TaskLayer::*onPress)(), const char* caption) {
        return placeButton(menu, "common-button-bg-2.png", actionPlace, {this, onPress},
                           BWLocalizedString(caption));
    };
    giveUp = action(&TaskLayer::onGiveUpClick, "STRING_1105");
    take = action(&TaskLayer::onGetAwardClick, "STRING_1108");
    go = action(&TaskLayer::onGoClick, "STRING_5302");
    goWhen = placeText(this, "", actionPlace - Point{90, 0}, fonts::small, inks::bronze, Align::Right);
    // The slots stand at x 360, 480 and 600. Over each lies a button without a picture, which
    // therefore needs its size set by hand to be touched.
    for (size_t i = 0; i < things.size(); ++i) {
        const Point place{360 + 120 * float(i), 120};
        things[i].slot = placeNode(this, engine::make<ItemSlot>(), place);
        things[i].button = placeButton(menu, "", place, {this, &TaskLayer::onAwardClick});
        things[i].button->setContentSize(engine::Size{110, 110} / engine::pixelsPerUnit);
    }
    placeButton(menu, "close.png", {908, 586}, onClose);
    addChild(engine::make<ShareBar>(dialogPriority));
    // Comes last because it writes to the labels, slots and buttons placed above.
    showTask(0);
}

void TaskLayer::placePage() {
    placeFrame(this, {282, 400, 622, 122});
    placeFrame(this, {282, 56, 622, 325});
    goalCaption =
        placeText(this, BWLocalizedString("STRING_1106"), {304, 507}, fonts::small, inks::bronze, Align::UpperLeft);
    goal = placeRichText(this, "", {360, 507}, 530, fonts::small, inks::dark);
    description = placeRichText(this, "", {304, 364}, 576, fonts::small, inks::brown);
    awardCaption = placeText(this, BWLocalizedString("STRING_1107"), {310, 236}, fonts::normal, inks::leather,
                             Align::LowerLeft);
    awardCaption->setColor({0, 130, 0});
    for (size_t i = 0; i < sums.size(); ++i)
        sums[i] = placeRichText(this, "", {310 + 200 * float(i), 228}, 200, fonts::normal, inks::bronze);
}

// --- The list ---

engine::Size TaskLayer::cellSizeForTable(XSTableView*) { return TitleCell::rowSize; }
uint32_t TaskLayer::numberOfCellsInTableView(XSTableView*) { return uint32_t(taskDesk().numOfCurrentTask()); }

engine::Ref<XSTableViewCell> TaskLayer::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<TitleCell>();
    const _GameTask task = taskDesk().gameTaskAtIndex(int32_t(index));
    cell->setSign(task.primary ? "main-task-icon.png" : "");
    cell->show(task.name, int32_t(index) == chosen, task.finished);
    return cell;
}

void TaskLayer::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    showTask(int32_t(cell->objectID()));
    list->refresh();
}

// --- The page ---

void TaskLayer::showTask(int32_t row) {
    chosen = row;
    const _GameTask task = taskDesk().gameTaskAtIndex(row);
    // The id outlives a change of rows; rowOfShown looks for it. An empty id stands for no task,
    // and the page then hides its captions and buttons.
    shownTask = task.id;
    const bool isThere = !task.id.empty();
    goalCaption->setVisible(isThere);
    awardCaption->setVisible(isThere && std::ranges::any_of(task.awards, [](const _GameAward& award) {
                                 return award.type != _AwardTypeNone;
                             }));
    // What a finished errand counted is forgotten by now.
    goal->setText(task.finished ? task.goal : task.goal + "\n<color=0,130,0>" + task.progress);
    goal->setVisible(isThere);
    description->setText(isThere ? task.description : BWLocalizedString("TASK_NONE"));
    showActions(task);
    showAwards(task);
}

void TaskLayer::showActions(const _GameTask& task) {
    const uint32_t city = destinationOf(task.id);
    const bool isThere = !task.id.empty();
    const bool leadsThere = task.primary && city != 0;
    const std::string when = leadsThere ? whenSheCanSailTo(city) : "";
    go->setVisible(leadsThere);
    // A reason to wait disables the button but leaves it visible, with the reason beside it.
    go->setEnabled(when.empty());
    goWhen->setText(when);
    take->setVisible(isThere && !task.primary && task.finished);
    giveUp->setVisible(isThere && !task.primary && !task.finished);
    if (take->isVisible()) beckon(take.get());
}

void TaskLayer::showAwards(const _GameTask& task) {
    for (const Thing& thing : things) {
        thing.slot->setVisible(false);
        thing.button->setVisible(false);
    }
    for (const auto& sum : sums) sum->setText("");
    // Things and sums fill their places separately, from the first on, and an empty award uses up
    // none. For a sum, an empty award, a prop and 20 goods, the sum takes the first line, the prop
    // the first slot and the goods the second slot with "20". What goes beyond three of a kind
    // isn't shown.
    size_t thingCount = 0, sumCount = 0;
    for (size_t i = 0; i < task.awards.size(); ++i) {
        const _GameAward& award = task.awards[i];
        if (award.type == _AwardTypeNone) continue;
        if (!isThing(award.type)) {
            if (sumCount < sums.size())
                sums[sumCount++]->setText(withSmallPictures(awardDesk().iconTextWithAward(award), letterHeight) +
                                          FormatNumber(award.number));
        } else if (thingCount < things.size()) {
            const Thing& thing = things[thingCount++];
            thing.slot->setIcon(awardDesk().iconFileNameWithAward(award.type, award.subID));
            thing.slot->setCount(award.type == _AwardTypeGoods ? FormatNumber(award.number) : "");
            thing.slot->setVisible(true);
            thing.button->setVisible(true);
            // The index in the task's awards, not the number of the slot, since sums and empty
            // awards may lie between. In the example above the prop gets 2. onAwardClick reads it
            // back.
            thing.button->setTag(int64_t(i));
        }
    }
}

void TaskLayer::onAwardClick(Button* thing) {
    // Made at the first touch and kept for later ones.
    if (!prize) {
        addChild(prize = engine::make<PrizeShowLayer>(), prizeZ);
    }
    if (const auto row = rowOfShown()) {
        // The task is read afresh, so the tag is applied to the awards as they stand now.
        prize->updatePropShow(taskDesk().gameTaskAtIndex(*row).awards[size_t(thing->tag())]);
        prize->show();
    }
}

// --- What he does about it ---

std::optional<int32_t> TaskLayer::rowOfShown() const {
    const auto& labels = TasklogMgr::singleton()->getCurTasks();
    const auto label = std::ranges::find(labels, shownTask);
    if (label == labels.end()) return std::nullopt;
    return int32_t(label - labels.begin());
}

void TaskLayer::showRest() {
    // If he stood on row 4 and four tasks are left, he lands on row 3. With an empty log the inner
    // max turns -1 into 0, because clamp needs an upper bound that isn't below the lower one.
    showTask(std::clamp(chosen, 0, std::max(0, taskDesk().numOfCurrentTask() - 1)));
    list->refresh();
}

void TaskLayer::onGiveUpClick() {
    // The row is used only for the name in the question. onSureGiveUpClick looks it up again, for
    // the log may change while the question is open.
    if (const auto row = rowOfShown())
        MessageBox::showConfirmCancel(
            StringWithFormat(BWLocalizedString("STRING_1109"), taskDesk().gameTaskNameAtIndex(*row)),
            {this, &TaskLayer::onSureGiveUpClick});
}

void TaskLayer::onSureGiveUpClick() {
    if (const auto row = rowOfShown()) {
        taskDesk().giveUpTask(*row);
        // Needs shownTask as it is now; showRest below overwrites it with the next task.
        ScriptMgr::singleton()->onAbandonTask(shownTask);
    }
    showRest();
}

void TaskLayer::onGetAwardClick() {
    const auto row = rowOfShown();
    // A refused reward leaves the page as it is, with a message. If the task has gone from the log
    // meanwhile, the page is simply shown anew.
    if (row && !taskDesk().takeReward(*row)) return FloatMessage::showContent(BWLocalizedString("STRING_8066"));
    showRest();
}

void TaskLayer::onGoClick() {
    BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%d", int32_t(destinationOf(shownTask))));
}
