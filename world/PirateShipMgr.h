#pragma once

#include <cstdint>

// What the sea is for at the moment; the pirates follow it.
enum _gameModeType : int32_t {
    _gameModeSailing,
    _gameModeChallenge10,
    _gameModeChallenge15,
    _gameModeMine,
    _gameModeOccupyBattle,
    _gameModeGrabBattle,
};

// The pirates and bosses at sea.
class PirateShipMgr {
public:
    static PirateShipMgr* singleton() {
        static PirateShipMgr manager;
        return &manager;
    }

    _gameModeType getMode() const { return mode; }
    void setMode(_gameModeType fresh) { mode = fresh; }

    // Fresh pirates for a new season, and all bosses back for a new year: there are none yet.
    void refreshPirates() {}
    void bossRefresh() {}
    void update(float) {}

private:
    _gameModeType mode = _gameModeSailing;
};
