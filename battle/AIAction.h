#pragma once

#include <cstdint>
#include <optional>

#include "battle/BattleShip.h"

// One decision of a captain: how to attack this target in the coming turn. It sees where the other side's ships
// are ordered to, not only where they are.
class AIAction {
public:
    explicit AIAction(BattleShip& ship) : me(ship) {}
    virtual ~AIAction() = default;

    // None without a target.
    virtual std::optional<_Command> GenerateCommand(BattleShip* target) = 0;

    // --- What it sees of the other side ---
    // In range of its guns, the nearest; near enough to board; at whom it can fire now, the weakest.
    BattleShip* FindShipInFarRange() const;
    BattleShip* FindShipInNearRange() const;
    BattleShip* SelectFarAttackShip() const;
    bool JugeIsInDamage() const;
    bool JugeIsInNearDamage() const;

protected:
    _Command commandTo(engine::Point place, _Direction heading, SkillWishes wishes);
    // What its own side could do to a ship at that place.
    int64_t getDamageAtPoint(engine::Point point) const;

    BattleShip& me;
};

// Sails alongside, to board.
class TouchAttackAction : public AIAction {
public:
    // 0 to 2: the higher, the better it guesses where the target will be.
    TouchAttackAction(BattleShip& ship, int32_t level) : AIAction(ship), level(level) {}
    std::optional<_Command> GenerateCommand(BattleShip* target) override;

private:
    engine::Point GetAimPoint(const BattleShip* target) const;

    int32_t level;
};

// Fires from near by.
class BombardAction : public AIAction {
public:
    using AIAction::AIAction;
    std::optional<_Command> GenerateCommand(BattleShip* target) override;

private:
    engine::Point GetAimPoint(const BattleShip* target) const;
};

// Fires from as far as its guns reach.
class FarBombardAction : public AIAction {
public:
    using AIAction::AIAction;
    std::optional<_Command> GenerateCommand(BattleShip* target) override;
};

// Leaves the field over the nearest edge.
class RunAwayAction : public AIAction {
public:
    using AIAction::AIAction;
    std::optional<_Command> GenerateCommand(BattleShip* target) override;
};
