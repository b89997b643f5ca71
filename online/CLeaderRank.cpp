#include "online/CLeaderRank.h"

#include "foundation/Lookup.h"

CLeaderRank* CLeaderRank::singleton() {
    static CLeaderRank ranks;
    return &ranks;
}

const CLeaderRank::Board& CLeaderRank::get(RANKETYPE board) const {
    static const Board none;
    const Board* known = lookUp(boards, board);
    return known ? *known : none;
}

LEADERENTRY CLeaderRank::GetRanke(RANKETYPE board, int32_t index) const {
    const LEADERENTRY* entry = elementAt(get(board).entries, index);
    return entry ? *entry : LEADERENTRY();
}

void CLeaderRank::ReFreshLaskRanke(RANKETYPE board) {
    if (GetRankeCount(board) > 0) SetLastRanke(board, GetNowRanke(board));
}
