#include "ui/sea/WorldLayer.h"

#include "battle/BattleScene.h"
#include "controller/GameController.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "model/Player.h"
#include "script/ScriptMgr.h"
#include "ui/frame/EmptyPlace.h"
#include "ui/sea/WorldMainGUI.h"

namespace {
constexpr int hudZ = 80;
}

WorldLayer::WorldLayer(_BattleCreateType type) : type(type) {
    const auto sea =
        engine::make<EmptyPlace>(BWLocalizedString("STRING_1007"), BWLocalizedString("STRING_INTO_PORT"),
                                 engine::Callback{this, &WorldLayer::onIntoPort});
    // What stands around it is asked first.
    sea->setTouchPriority(0);
    addChild(sea);
    if (type != _BattleWorldBoss) addChild(hud = engine::make<WorldMainGUI>(), hudZ);
}

bool WorldLayer::setHighlight(std::string_view key) { return hud && hud->setHighlight(key); }

void WorldLayer::enterMap(uint32_t) {}

void WorldLayer::onIntoPort() {
    BWPostMessage(messageArriveAtCity, StringObjectWithFormat("%u", player().getInCityID()));
}

void WorldLayer::sail(float seconds) {
    if (stopped) return;
    GameController* controller = GameController::singleton();
    if (getActive()) controller->updateScene(seconds);
    if (controller->isInBattle()) controller->updateBattlefield(seconds);
}

void WorldLayer::setActive(bool active, uint64_t reasons) {
    if (active) pauses &= ~reasons;
    else pauses |= reasons;
}

void WorldLayer::enterBattlefield() { ScriptMgr::singleton()->onBattleBegin(); }

void WorldLayer::exitBattlefield(_BattleCreateType kind, _BattleOverType outcome) {
    GameController* controller = GameController::singleton();
    setActive(true, 1);
    controller->setBattleRunning(false);
    ScriptMgr* scripts = ScriptMgr::singleton();
    scripts->onBattleEnd(outcome == _OverWon ? 1 : outcome == _OverLost ? -1 : 0);
    if (outcome != _OverNotYet && kind == _BattleOccupy)
        scripts->onOccupyDiggings(controller->getIslandCurrentGrade());
}

void WorldLayer::onEnterExcavateLayer() { setActive(false, 1); }
