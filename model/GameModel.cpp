#include "model/GameModel.h"

#include "model/Adventure.h"
#include "model/Player.h"
#include "model/Time.h"
#include "platform/engine/Clock.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

namespace {

std::unique_ptr<GameModel> instance;

} // namespace

GameModel::GameModel() : startTime(currentTime()) {}
GameModel::~GameModel() = default;

GameModel* GameModel::singleton() {
    if (!instance) instance = std::make_unique<GameModel>();
    return instance.get();
}

void GameModel::cleanupSingleton() { instance.reset(); }

int64_t GameModel::currentTime() { return engine::Clock::seconds(); }
