#pragma once

#include <cstdint>

// Where the steps of the story's guide lead: the task log offers to sail there.
class GuidePath {
public:
    // 0 for a step without a city.
    static uint32_t GetDestinationCity(int32_t step);
};
