#pragma once

#include <array>
#include <cstdint>

#include "battle/BattleLevel.h"

// Plays a battle level: sets up its battle, judges each turn, and sends the ships that come later.
class BattleChallenge : public Challenge {
public:
    explicit BattleChallenge(const BattleLevel& level) : Challenge(level.row), rules(level) {}

    void init() override;
    void over() override;
    int64_t calculateScore() override;
    void update(float seconds) override;
    LevelSea sea() const override;
    void TurnOver() override;
    void LeaveBattle(BattleShip* ship) override;
    void DeadinBattleSelf(BattleShip* ship) override;

private:
    const _ChallenAreaData& area() const;
    // Its place in the player's fleet.
    int32_t addEscort();

    bool isLost() const;
    bool isWon() const;
    bool isAtLowerEdge(engine::Point place) const;
    // The battle stops, and the attempt with it.
    void end(bool won);

    void sendShips();
    void sendSuccessor(BattleShip& enemy);
    void sendStranger();
    void bringBack(BattleShip& enemy, uint32_t shipID);

    const BattleLevel& rules;
    bool playedBefore = false;
    // How often each slot's ship has been replaced.
    std::array<size_t, 3> returns{};
};
