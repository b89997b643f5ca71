/*
 * Draws a few random awards from the pool by shuffling a copy, so the pool keeps its order.
 */
#include "online/CInviteCode.h"

#include "foundation/Chance.h"

CInviteCode* CInviteCode::singleton() {
    static CInviteCode code;
    return &code;
}

std::vector<INVATEITEMINFO> CInviteCode::GetRandAward(int32_t number) const {
    std::vector<INVATEITEMINFO> drawn = pool;
    if (std::cmp_less(drawn.size(), number)) return drawn;
    shuffle(drawn);
    // A negative number gives none.
    drawn.resize(size_t(std::max(0, number)));
    return drawn;
}
