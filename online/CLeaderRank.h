#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// What captains are ranked by, as the server numbers its boards.
enum RANKETYPE : int32_t {
    _RankeFortune = 1,
    _RankeForce,
    _RankeChallenge,
    _RankeAdjutant,
    _RankeTreasure,
    // Two neighbours on the challenges' board, which the controller keeps.
    _RankeCompetition,
    _RankeReputation,
    _RankeAchieve,
};

// A captain's place on a board.
struct LEADERENTRY {
    // 0 for none.
    int32_t rank = 0;
    std::string name;
    // Riches, power, treasures or points: what the board ranks.
    int32_t value = 0;
    // Only some boards tell these.
    int32_t shipCount = 0;
    int32_t adjutantID = 0;
    std::string adjutantName;
};

// The leaderboards as they came last. The first entry of each is the player's own, then the others follow from the
// best one on.
class CLeaderRank {
public:
    static CLeaderRank* singleton();

    void AddRanke(RANKETYPE board, LEADERENTRY entry) { boards[board].entries.push_back(std::move(entry)); }
    // Empty outside the list.
    LEADERENTRY GetRanke(RANKETYPE board, int32_t index) const;
    int32_t GetRankeCount(RANKETYPE board) const { return int32_t(get(board).entries.size()); }
    void Clear(RANKETYPE board) { boards[board].entries.clear(); }

    // The player's place; 0 while the board is empty.
    int32_t GetNowRanke(RANKETYPE board) const { return GetRanke(board, 0).rank; }
    // The place that he had before the board came anew; the record keeps it.
    int32_t GetLastRanke(RANKETYPE board) const { return get(board).lastRank; }
    void SetLastRanke(RANKETYPE board, int32_t rank) { boards[board].lastRank = rank; }
    void ReFreshLaskRanke(RANKETYPE board);

    // How many captains the server has ranked.
    int32_t GetPeopleCount(RANKETYPE board) const { return get(board).people; }
    void SetPeopleCount(RANKETYPE board, int32_t number) { boards[board].people = number; }

    // Whether it was asked for in the last ten minutes, and has come. The challenges' neighbours change all the time.
    bool isFresh(RANKETYPE board) const;
    void setRequestTime(RANKETYPE board, int64_t seconds) { boards[board].requestTime = seconds; }

private:
    struct Board {
        std::vector<LEADERENTRY> entries;
        int32_t people = 0, lastRank = 0;
        int64_t requestTime = 0;
    };
    const Board& get(RANKETYPE board) const;

    std::map<RANKETYPE, Board> boards;
};
