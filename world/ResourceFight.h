#pragma once

#include <cstdint>

enum _playerOccupyState : int32_t {
    _playerOccupyNone,
    _playerOccupyBattle,
    _playerOccupyLost,
    _playerOccupyHolding,
};

// The player's side of the contest for the mine islands. Its battles have a time limit, and time that the app
// spends in the background counts too.
class ResourceFight {
public:
    static ResourceFight* singleton();

    _playerOccupyState getOccupyState() const { return occupyState; }
    void setOccupyState(_playerOccupyState state) { occupyState = state; }
    bool getGrabbing() const { return grabbing; }
    void setGrabbing(bool on) { grabbing = on; }

    // The mine waters have no merchants, no bosses and no sailing by itself.
    void dealFunctionInResFight();

    void onEnterBackGround();
    void onEnterForeground();
    // Seconds away during the running battle.
    int64_t getInBackgroundTime() const { return awaySeconds; }

private:
    bool isFighting() const { return occupyState == _playerOccupyBattle || grabbing; }

    _playerOccupyState occupyState = _playerOccupyNone;
    bool grabbing = false;
    int64_t leftAt = 0, awaySeconds = 0;
};
