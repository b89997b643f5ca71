#pragma once

#include <cstdint>
#include <span>

#include "platform/engine/Geometry.h"

// The hunters of the challenges at sea: each sails to and fro between two places, and heads for the second first.
struct ChallengeWay {
    int32_t level; // of the challenge
    uint32_t sea;
    int32_t speed;
    engine::Point from, to;
};
extern const std::span<const ChallengeWay> challengeWays;
