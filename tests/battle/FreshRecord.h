#pragma once

#include <functional>

#include "controller/GameRecord.h"
#include "model/GameModel.h"

// Keeps no record: who fetches his game back begins a new one.
struct FreshRecord : GameRecord {
    FreshRecord() { use(this); }
    ~FreshRecord() override { use(nullptr); }

    int32_t saveAllGameRecord(int64_t) override { return saveResult; }
    int32_t loadAllGameRecord(int64_t) override {
        ++loads;
        if (loadResult != 0) return loadResult;
        GameModel::singleton()->resetGameData();
        GameModel::singleton()->initNewGameInfo();
        if (onLoad) onLoad();
        return 0;
    }

    int32_t saveResult = 0, loadResult = 0, loads = 0;
    // What the new game has besides.
    std::function<void()> onLoad;
};
