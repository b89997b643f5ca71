/*
 * Measures how long a purchase still runs: rest() subtracts what has passed from accumulate, in
 * the term's own unit, and the other methods build on that.
 */
#include "battle/BuffSkill.h"

#include "controller/GameClock.h"
#include "foundation/Global.h"
#include "platform/engine/Clock.h"

namespace {

constexpr int64_t day = 86'400;

// The clock by which it runs. Battles are counted from the purchase on.
int64_t now(BuffSkill::Term term) {
    if (term == BuffSkill::realDays) return engine::Clock::seconds();
    return term == BuffSkill::gameDays ? gameClock().gameDate().days : 0;
}

} // namespace

int64_t BuffSkill::rest() const {
    const int64_t passed = term == battles ? status : now(term) - status;
    return accumulate - passed;
}

void BuffSkill::buyOnce() {
    // Buying again while it runs adds to what is left: 2 of 5 days gone, 5 more bought, 8 left.
    if (!getIsEffect()) {
        status = now(term);
        accumulate = 0;
    }
    accumulate += length * (term == realDays ? day : 1);
}

int32_t BuffSkill::getStatusValue() const {
    if (!getIsEffect()) return 0;
    // The day under way counts.
    return heldInt32(term == realDays ? rest() / day + 1 : rest());
}

std::string BuffSkill::getStatusSting() const {
    constexpr const char* texts[] = {"STRING_05100", "STRING_05101", "STRING_05102"};
    return getIsEffect() ? StringWithFormat(BWLocalizedString(texts[term]), getStatusValue()) : "";
}
