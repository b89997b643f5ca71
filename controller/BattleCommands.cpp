#include "controller/BattleCommands.h"

#include "battle/BattleScene.h"

void BattleCommands::SetBattleState(_BattleSceneType phase) { BattleScene::singleton()->setPhase(phase); }
