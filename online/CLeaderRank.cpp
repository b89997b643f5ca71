/*
 * Answers questions about the stored leaderboards, and reads a board that never came as an empty
 * one.
 */
#include "online/CLeaderRank.h"

#include <cstdlib>

#include "foundation/Lookup.h"
#include "platform/engine/Clock.h"

CLeaderRank* CLeaderRank::singleton() {
    static CLeaderRank ranks;
    return &ranks;
}

// One shared empty board stands in, so that reading adds nothing to the map.
const CLeaderRank::Board& CLeaderRank::get(RANKETYPE board) const {
    static const Board none;
    const Board* known = lookUp(boards, board);
    return known ? *known : none;
}

LEADERENTRY CLeaderRank::GetRanke(RANKETYPE board, int32_t index) const {
    const LEADERENTRY* entry = elementAt(get(board).entries, index);
    return entry ? *entry : LEADERENTRY();
}

// Call it before Clear: it reads the first entry, and an empty board keeps the old place.
void CLeaderRank::ReFreshLaskRanke(RANKETYPE board) {
    if (GetRankeCount(board) > 0) SetLastRanke(board, GetNowRanke(board));
}

bool CLeaderRank::isFresh(RANKETYPE board) const {
    constexpr int64_t freshFor = 600;
    return GetRankeCount(board) > 0 && std::abs(engine::Clock::seconds() - get(board).requestTime) <= freshFor;
}
