#include "controller/SeaCommands.h"

#include "model/GameModel.h"
#include "world/SceneMap.h"

namespace {

const SceneMap& sea() { return *GameModel::singleton()->getSceneMap(); }

} // namespace

uint32_t SeaCommands::getCurMapID() const { return sea().getMapID(); }
engine::Size SeaCommands::getCurMapSize() const { return sea().getSize(); }
