#pragma once

#include <cstdint>
#include <span>

#include "battle/Challenge.h"

// A level that a captain plays in the markets of the world.
struct TownLevel {
    ChallengeRow row;
    // What wins: to hold so many coins, or some of each of these goods.
    int64_t coins = 0;
    std::span<const uint32_t> goods{};
    // The last day on which it can be won; 0 for no end.
    uint32_t lastDay = 0;
    // Who needs as long as this gets 1000 points for it.
    double goodDays = 0;
    bool allCitiesShown = false;
    // What the shipyards sell.
    std::span<const uint32_t> ships, parts{};
};
extern const std::span<const TownLevel> townLevels;

// Plays a town level: the captain begins in a port with some coins, and every shipyard is open to him.
class TownChallenge : public Challenge {
public:
    explicit TownChallenge(const TownLevel& level) : Challenge(level.row), rules(level) {}

    void init() override;
    int64_t calculateScore() override;
    void onPlayerCoinAdd() override;
    bool onAddCargo() override;
    void onAddDay() override;
    void onTimeup() override { finish(hasReachedGoal()); }

private:
    bool hasReachedGoal() const;

    const TownLevel& rules;
};
