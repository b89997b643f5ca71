#pragma once

#include "battle/Challenge.h"
#include "platform/engine/Value.h"

// Knows the challenges, and the one that the player is playing.
class ChallengeController {
public:
    static ChallengeController* singleton() {
        static ChallengeController controller;
        return &controller;
    }

    void initWithData(const engine::Value& data) { challenges = data["Challenge"]; }

    // None in the real game.
    Challenge* getCurChallenge() const { return current; }
    void setCurChallenge(Challenge* challenge) { current = challenge; }

private:
    engine::Value challenges;
    Challenge* current = nullptr;
};
