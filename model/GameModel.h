#pragma once

#include <cstdint>

// The root of the game's state.
class GameModel {
public:
    static GameModel* singleton();
    GameModel();

    // In seconds.
    static int64_t currentTime();
    // When this stretch of playing began: at the start, or when the app came back from the background.
    int64_t gameStartTime() const { return startTime; }
    void updateGameStartTime() { startTime = currentTime(); }

private:
    int64_t startTime;
};
