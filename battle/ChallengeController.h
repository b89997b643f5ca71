#pragma once

#include "battle/Challenge.h"

// Knows the challenge that the player is playing.
class ChallengeController {
public:
    static ChallengeController* singleton() {
        static ChallengeController controller;
        return &controller;
    }

    // None in the real game.
    Challenge* getCurChallenge() const { return current; }
    void setCurChallenge(Challenge* challenge) { current = challenge; }

private:
    Challenge* current = nullptr;
};
