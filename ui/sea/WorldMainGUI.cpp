/*
 * Places the bars and buttons around the sea and opens the task book, the chat and the chart over
 * them. The task book and the chat share one slot through open() and close(), while the chart has
 * its own. Opening hides the buff bar and holds the ship; closing brings both back, so each way
 * out has to pass through close() or onAutoStartClicked().
 */
#include "ui/sea/WorldMainGUI.h"

#include "controller/ChallengeCommands.h"
#include "controller/MineCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "online/PackSend.h"
#include "platform/engine/Director.h"
#include "script/ScriptMgr.h"
#include "ui/city/BuffSkillBar.h"
#include "ui/frame/ChatNews.h"
#include "ui/frame/FunctionBar.h"
#include "ui/frame/NoNetBar.h"
#include "ui/frame/RoundButton.h"
#include "ui/frame/SailingBar.h"
#include "ui/frame/ShareBar.h"
#include "ui/frame/TopBar.h"
#include "ui/logbook/TaskLayer.h"
#include "ui/sea/InformationLayer.h"
#include "ui/sea/Sailing.h"
#include "ui/social/ChatSystemLayer.h"

namespace {

constexpr int buttonZ = 10, barZ = 20, drawerZ = 22, screenZ = 50;
// The task button and the way out of the mine islands share the upper place, so placeButtons()
// must never show both.
constexpr engine::Point upper{40, 522}, lower{40, 438};

} // namespace

// The sailing bar is given the function bar, so functions has to stay declared before sailing:
// members are built in the order of their declaration.
WorldMainGUI::WorldMainGUI()
    : side(placeNode(this, engine::make<engine::Node>(), {}, buttonZ)),
      functions(engine::make<FunctionBar>(engine::Callback{this, &WorldMainGUI::makeRoomForDrawer})),
      sailing(engine::make<SailingBar>(functions.get(), engine::Callback{this, &WorldMainGUI::onWorldMapClick})),
      share(engine::make<ShareBar>(engine::Menu::defaultPriority)), buffs(engine::make<BuffSkillBar>()) {
    hear({ListenerKind::Unlock, ObserverKind::Sail});
    addChild(engine::make<TopBar>(), barZ);
    addChild(share, barZ);
    addChild(sailing, barZ);
    addChild(functions, drawerZ);
    addChild(buffs);
    placeButtons();
    if (!g_NetworkState) tellOffline();
}

void WorldMainGUI::placeButtons() {
    const auto menu = placeMenu(side.get());
    task = placeRoundButton(menu, "task-button.png", upper, {this, &WorldMainGUI::onTaskClick},
                            BWLocalizedString("STRING_1104"));
    social = placeRoundButton(menu, "social-button.png", lower, {this, &WorldMainGUI::onSocialClick},
                              BWLocalizedString("STRING_01054"));
    leave = placeRoundButton(menu, "leave-button.png", upper, {this, &WorldMainGUI::onMineReturnClick},
                             BWLocalizedString("STRING_1020"));
    // On the lot map only the way out shows, elsewhere only the task book, and in a level off the
    // lot map neither. This is decided once, when the bar is built.
    task->setVisible(!challengeDesk().isInChallenge() && !seaDesk().isLotMap());
    leave->setVisible(seaDesk().isLotMap());
    side->addChild(engine::make<ChatNews>(lower + engine::Point{40, -15}, lower + engine::Point{28, 20}));
}

void WorldMainGUI::makeRoomForDrawer() {
    constexpr float drawerWidth = 94;
    // An open drawer pushes the whole left edge 94 pixels to the right, and a closed one lets it
    // return to 0.
    side->setPositionInPixels({functions->isDrawerOpen() ? drawerWidth : 0, 0});
}

// The game can't go on without the harbour.
void WorldMainGUI::tellOffline() {
    placeNode(this, engine::make<NoNetBar>(), {64, -20}, barZ);
    engine::Director::alert("Warning", BWLocalizedString("STRING_2096"));
    BWPostMessage(messageExitGameByDevice);
}

void WorldMainGUI::updateFromUnlock() { social->setVisible(ChatNews::hasChat()); }

bool WorldMainGUI::setHighlight(std::string_view key) {
    // These names belong to the chart, so without an open chart the answer is false and no other
    // bar is asked.
    if (key.starts_with("city") || key == "autosail" || key == "closemap")
        return chart && chart->isVisible() && chart->setHighlight(key);
    if (key == "task" || key == "social") {
        BWSetSpriteHighlight((key == "task" ? task : social)->sprite(), true);
        return true;
    }
    // Asked in this order, and the first bar that knows the name ends the search.
    return buffs->setHighlight(key) || functions->setHighlight(key) || sailing->setHighlight(key);
}

// --- The task book and the chat ---

void WorldMainGUI::open(const engine::Ref<ViewLayer>& screen) {
    // Going straight from one screen to the other removes the first without close(), so the ship
    // stays held in between.
    if (opened) opened->removeFromParent();
    opened = screen;
    addChild(opened, screenZ);
    opened->show();
    buffs->setVisible(false);
    holdShip();
}

void WorldMainGUI::close() {
    if (opened) opened->removeFromParent();
    opened = nullptr;
    buffs->setVisible(true);
    sailOn();
}

void WorldMainGUI::onTaskClick() {
    TrackMgr::singleton()->addTrackAction(_TrackTask);
    // Takes off the highlight that setHighlight() may have put on the button.
    BWSetSpriteHighlight(task->sprite(), false);
    open(engine::make<TaskLayer>(engine::Callback{this, &WorldMainGUI::onTaskReturn}));
}

void WorldMainGUI::onTaskReturn() { close(); }

// A task may send him on his way.
void WorldMainGUI::eventOnAutoSail() {
    // Without this check every order to sail would run close() and call sailOn() even with nothing
    // open.
    if (opened) close();
}

void WorldMainGUI::onSocialClick() {
    TrackMgr::singleton()->addTrackAction(_TrackSocial);
    BWSetSpriteHighlight(social->sprite(), false);
    open(engine::make<ChatSystemLayer>(engine::Callback{this, &WorldMainGUI::onSocialReturn}));
}

void WorldMainGUI::onSocialReturn() {
    close();
    // Asked for each time he leaves the chat.
    PackSend::singleton()->sendRequestFriendsMSG(false);
}

void WorldMainGUI::onMineReturnClick() {
    // Read before he leaves, because the script is to hear the grade of the islands he was on.
    const _mineIslandGrade grade = mineDesk().getIslandCurrentGrade();
    mineDesk().deadLeaveResourceFight();
    ScriptMgr::singleton()->onLeaveMineArea(grade);
}

// --- The chart ---

void WorldMainGUI::onWorldMapClick() {
    // The chart is built anew at each opening, and one still standing is removed first so that two
    // never overlap.
    if (chart) chart->removeFromParent();
    chart = engine::make<InformationLayer>([this] { return onAreaMapClose(); });
    addChild(chart, screenZ);
    chart->show();
    buffs->setVisible(false);
    holdShip();
}

bool WorldMainGUI::onAreaMapClose() {
    // True tells the chart to stay open; then nothing is removed and the ship remains held.
    if (ScriptMgr::singleton()->onPrepareCloseChart()) return true;
    onAutoStartClicked();
    ScriptMgr::singleton()->onCloseChart();
    return false;
}

// Serves both the closing of the chart and the start of a voyage, and works without a chart too.
// Unlike close() it leaves the task book or chat alone.
void WorldMainGUI::onAutoStartClicked() {
    if (chart) chart->removeFromParent();
    chart = nullptr;
    functions->setVisible(true);
    buffs->setVisible(true);
    sailOn();
}
