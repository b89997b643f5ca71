#include "controller/SeaCommands.h"

#include "model/GameModel.h"
#include "world/SceneMap.h"

uint32_t SeaCommands::getCurMapID() const { return GameModel::singleton()->getSceneMap()->getMapID(); }
