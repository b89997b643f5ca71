#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "battle/Challenge.h"
#include "battle/ChallengeArea.h"

// A level that is a battle at sea: where it is fought, how it ends, and who comes later.
struct BattleLevel {
    // Who leaves the field, and what that means. Whoever is not named here fights on beyond its edge.
    enum Leaving : uint8_t {
        enemyLoses = 0x01,    // an enemy gets away: lost
        escortWins = 0x02,    // the escorted ship is safe: won
        flagshipLoses = 0x04, // lost; the player's other ships may go
        anyoneLoses = 0x08,   // of the player's ships
        lowerEdgeWins = 0x10, // over any other edge: lost
    };

    ChallengeRow row;
    _ChallenAreaData area;
    // From the second attempt on; none when it stays the same.
    const _ChallenAreaData* laterArea = nullptr;

    // --- How it ends: with the last ship of a side, where nothing else is said ---
    // Not decided after so many turns: lost.
    int32_t lastTurn = 99;
    // So many enemies must be sunk.
    int32_t sinkings = 0;
    // So many turns, or seconds, the player must hold out.
    int32_t turns = 0;
    float seconds = 0;
    // The flagship may also get there.
    engine::Rect zone{};
    // The enemy must be boarded, not sunk.
    bool boarding = false;
    // The escorted ship is sunk: lost.
    bool escortNeeded = false;
    uint8_t leaving = 0;

    // --- Who comes later, after a turn that decides nothing ---
    // For a sunk enemy, by his slot: the next one each time, and the last one again and again.
    std::array<std::array<uint32_t, 3>, 3> successors{};
    // He comes back himself, one tier higher.
    bool returnStronger = false;
    // Into slot 1 after the first turn, into slot 2 after the second.
    std::array<uint32_t, 3> latecomers{};
    // One when no enemy is left, into any slot: by lot, or by how many have been sunk.
    std::span<const uint32_t> strangers{};
    bool byLot = false;

    // The player's ships come with their whole hulls.
    bool repaired = true;
    // Shown to him.
    int32_t turnLimit = 99;
};
extern const std::span<const BattleLevel> battleLevels;
