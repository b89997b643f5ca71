/*
 * Holds one box's weighted awards, draws from them and sums them up for display. initData fills
 * the list, and getCompensate and obtainAward need it filled, so check isLoaded first.
 */
#include "online/Moho.h"

#include <algorithm>

#include "foundation/Format.h"
#include "model/GameRandom.h"
#include "model/Property.h"
#include "online/BoxAward.h"
#include "online/MohoMgr.h"
#include "platform/engine/Value.h"

namespace {

// Further rows from the server are ignored.
constexpr size_t mostAwards = 16;

} // namespace

std::string _MohoScope::text() const { return StringWithFormat("%d~%d", min, max); }

void Moho::initData(const engine::Value& rows) {
    // Too few rows leave the awards as they were, so a box that had none stays unloaded.
    if (rows.size() < 2) return;
    awards.clear();
    for (const engine::Value& row : rows.list()) {
        if (awards.size() == mostAwards) break;
        awards.push_back(boxAward(row));
        awards.back().probability = uint32_t(Count(row["probability"].toInt()));
    }
}

const _Award& Moho::getCompensate() const { return *std::ranges::max_element(awards, {}, &_Award::probability); }

std::vector<uint32_t> Moho::getMayObtainPapers() const {
    std::vector<uint32_t> papers;
    for (const _Award& award : awards) {
        // Quartz and keys are props too, but no blueprints. A prop listed twice comes back twice.
        if (award.type == _AwardTypeProp && award.propID != things::quartz && award.propID != MohoMgr::key)
            papers.push_back(award.propID);
    }
    return papers;
}

_MohoScope Moho::getScope(_AwardType type, uint32_t propID) const {
    _MohoScope scope;
    for (const _Award& award : awards) {
        if (award.type != type || award.propID != propID) continue;
        const int64_t number = asOneAward(award).number;
        // Awards of 100 and 300 give first 100 and 100, then 100 and 300, shown as "100~300".
        scope = {std::min(scope.min, number), std::max(scope.max, number)};
    }
    return scope;
}

int32_t Moho::obtainAward() const {
    std::vector<int64_t> weights;
    for (const _Award& award : awards) weights.push_back(award.probability);
    // The weights keep the order of the awards, so the result is an index into getAwards.
    return std::ranges::max(weights) > 0 ? weightedIndex(weights) : -1;
}
