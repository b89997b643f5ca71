#include "model/GameModel.h"

#include "platform/engine/Clock.h"

GameModel::GameModel() : startTime(currentTime()) {}

GameModel* GameModel::singleton() {
    static GameModel instance;
    return &instance;
}

int64_t GameModel::currentTime() { return engine::Clock::seconds(); }
