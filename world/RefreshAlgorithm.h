#pragma once

#include "platform/engine/Object.h"

enum _gameModeType : int32_t;

// Fills the pirates' slots at PirateShipMgr when they are refreshed. Each does so only in its own mode.
class RefreshAlgorithm : public engine::Object {
public:
    virtual void refreshPirates() = 0;
};

// The hunters of challenges 10 and 15, from the table of their ways.
class RefreshChallenge : public RefreshAlgorithm {
public:
    explicit RefreshChallenge(_gameModeType mode) : mode(mode) {}

    void refreshPirates() override;

private:
    _gameModeType mode;
};
