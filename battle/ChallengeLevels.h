#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "battle/Challenge.h"
#include "battle/ChallengeArea.h"
#include "model/FunctionMgr.h"

// The 24 levels are rows of tables. One class walks those that are played in towns, one those that are battles at
// sea; three levels have rules of their own.

// What every level has.
struct ChallengeRow {
    uint32_t id;
    _ChallengeType type;
    // Keys of the texts for the partial scores.
    std::array<const char*, 3> captions;
    bool rivalCapable = false;
    uint32_t startMoney = 0, startCity = 0;
    // Whom a win unlocks, and which level's state the server then gets; 0 for none.
    uint32_t unlocks = 0, reports = 0;
};

// --- In towns ---

struct TownLevel {
    ChallengeRow row;
    // What wins: more coins than this, or more than four of each of these goods.
    int64_t coins = 0;
    std::vector<uint32_t> goods;
    // The last day on which it can be won; 0 for no end.
    uint32_t lastDay = 0;
    bool allCitiesShown = false;
    // What is open, and what the shipyards sell.
    std::vector<Function> functions;
    std::vector<uint32_t> ships, parts;
};
extern const std::span<const TownLevel> townLevels;

class TownChallenge : public Challenge {
public:
    explicit TownChallenge(const TownLevel& level);

    void init() override;
    void over() override;
    int64_t calculateScore() override;
    void onPlayerCoinAdd() override;
    bool onAddCargo() override;
    void onAddDay() override;
    void onTimeup() override;

private:
    const TownLevel& rules;
};

// --- Battles at sea ---

// A ship that comes back, or comes later.
struct ReturningShip {
    // Into this enemy slot; -1 for one drawn by lot, when none is left on the field.
    int32_t slot;
    // The next one each time; the last one again and again. Drawn by lot into a drawn slot.
    std::vector<uint32_t> ships;
    // After this turn, once; 0 for whenever the slot's ship is sunk.
    int32_t afterTurn = 0;
};

struct BattleLevel {
    // Who sails over the field's edge, and what that means. Whoever is not named fights on beyond it.
    enum Leaving : uint8_t {
        enemyLoses = 0x01,    // an enemy gets away: lost
        escortWins = 0x02,    // the escorted ship is safe: won
        flagshipLoses = 0x04, // the others may go
        anyoneLoses = 0x08,   // of the player's ships
        lowerEdgeWins = 0x10, // over any other edge: lost
    };

    ChallengeRow row;
    _ChallenAreaData area;
    // From the second attempt on; none when it stays the same.
    const _ChallenAreaData* laterArea = nullptr;

    // --- How it ends: by the last ship of a side, where nothing else is said ---
    // Not decided after so many turns: lost.
    int32_t lostAfterTurn = 99;
    // So many enemies must be sunk; until then others come.
    int32_t sinkings = 0;
    // So many turns, or seconds, the player must hold out.
    int32_t turns = 0;
    float seconds = 0;
    // The flagship must get there.
    engine::Rect zone{};
    // The enemy must be boarded, not sunk.
    bool boarding = false;

    uint8_t leaving = 0;
    // The escorted ship is sunk: lost.
    bool escortNeeded = false;

    std::vector<ReturningShip> returning{};
    // Sunk enemies come back one tier higher.
    bool returnStronger = false;
    // The player's ships come with their whole hulls.
    bool repaired = true;
    // Shown to him.
    int32_t turnLimit = 99;
};
extern const std::span<const BattleLevel> battleLevels;

class BattleChallenge : public Challenge {
public:
    explicit BattleChallenge(const BattleLevel& level);

    void init() override;
    void over() override;
    int64_t calculateScore() override { return calculaBattleScore(); }
    void update(float seconds) override;
    void TurnOver() override;
    void LeaveBattle(BattleShip* ship) override;
    void DeadinBattleSelf(BattleShip* ship) override;

private:
    const _ChallenAreaData& area() const;
    // No enemy is left, but the battle goes on.
    void reopen();
    void bringBack(int32_t slot, uint32_t shipID);

    const BattleLevel& rules;
    bool playedBefore = false;
    // How often each slot's ship has come back.
    std::array<int32_t, 3> returns{};
};

// --- With rules of their own ---

// Two minutes of digging.
class Challenge_7 : public Challenge {
public:
    Challenge_7();

    void init() override;
    void over() override;
    int64_t calculateScore() override;
    void update(float seconds) override;
    bool onNoSailor() override;
    bool onExcavateExit(bool won) override;
    bool onRefreshExcavate(bool found) override;
    int32_t totalOfTreasuresFound() override { return treasuresFound; }

private:
    int32_t treasuresFound = 0;
};

// A voyage against the calendar, past hunters.
class Challenge_10 : public Challenge {
public:
    Challenge_10();

    void init() override;
    void over() override;
    int64_t calculateScore() override;
    bool onReachCity(uint32_t cityID) override;
    void onAddDay() override;
};

// A shuttle with goods that hunters want.
class Challenge_15 : public Challenge {
public:
    Challenge_15();

    void init() override;
    void over() override;
    int64_t calculateScore() override;
    bool onReachCity(uint32_t cityID) override;
    void onTimeup() override;
    bool onNoSailor() override;
    int32_t totalOfGoodsDelivery() override { return goodsDelivered; }

private:
    int32_t goodsDelivered = 0, deliveries = 0, pickups = 0;
};
