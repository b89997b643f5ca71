#pragma once

#include <cstdint>
#include <span>

#include "platform/engine/Geometry.h"

// Which pirates come to a place, each as often as its weight says. Unused rows weigh nothing.
struct RefreshRule {
    struct {
        uint32_t pirate;
        int64_t weight;
    } pirates[4];
};

// The places where pirates lie in wait, sea by sea. Their battles are fought round them, too.
struct RefreshPoint {
    uint32_t sea;
    uint32_t number; // some are gone, and the others kept theirs
    engine::Point place;
    RefreshRule rule;
};
extern const std::span<const RefreshPoint> refreshPoints;
