#pragma once

#include <cstdint>
#include <optional>

#include "controller/IntervalTimer.h"

struct _GameDate {
    // Since the game began.
    uint32_t days = 0;
    uint32_t month = 0, day = 0;
    // 1 to 4.
    uint32_t season = 0;
};

// The game's calendar, and the server's clock.
class GameClock {
public:
    _GameDate gameDate() const;

    void sendQueryServerTime();
    // Asks for its time once in so many seconds; below 1 it is once a minute.
    void setUpdateServerTime(float interval);
    // In seconds, as the server last said; 0 before.
    int32_t getServerTime() const { return serverTime; }
    void setServerTime(int32_t seconds) { serverTime = seconds; }

protected:
    // Every frame.
    void updateServerTime(float dt);

private:
    // From the login on.
    std::optional<IntervalTimer> heartbeat;
    int32_t serverTime = 0;
};

GameClock& gameClock();
