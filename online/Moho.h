#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "model/Award.h"

namespace engine {
class Value;
}

// The smallest and the largest number of one thing that a box may give. Without any the smallest is above the largest.
struct _MohoScope {
    int64_t min = INT32_MAX, max = 0;

    // Both, as the screens show them.
    std::string text() const;
};

// One of the award boxes: a wheel of weighted awards, which the server lists.
class Moho {
public:
    void initData(const engine::Value& rows);
    bool isLoaded() const { return !awards.empty(); }

    const std::vector<_Award>& getAwards() const { return awards; }
    // The likeliest; the first of several. The box is loaded.
    const _Award& getCompensate() const;
    // The blueprints among them.
    std::vector<uint32_t> getMayObtainPapers() const;
    // Of coins or reputation, or of one prop.
    _MohoScope getScope(_AwardType type, uint32_t propID = 0) const;
    // The place of one, drawn by weight; -1 when none has any.
    int32_t obtainAward() const;

    // Openings today, and the time of the last.
    int32_t openCount = 0;
    int64_t openTime = 0;

private:
    std::vector<_Award> awards;
};
