#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "battle/BattleShip.h"
#include "platform/engine/Object.h"

// How its side fares.
enum _BattleStage : int32_t { _StageNormal, _StageWeak, _StageDesperate };

// The captain of a battle ship: chooses a target and how to attack it, for either side. Merchants board, fast
// ships fire from afar, warships from near by. The ship owns him; from turn to turn he only remembers his target.
class IShipAttackAI {
public:
    // By the second digit of the ship's type; none for any other.
    static std::unique_ptr<IShipAttackAI> create(BattleShip& ship, bool sideHasSkills);

    IShipAttackAI(BattleShip& ship, bool sideHasSkills) : me(ship), sideHasSkills(sideHasSkills) {}
    virtual ~IShipAttackAI() = default;

    // None when the ship should stay as it is.
    std::optional<_Command> GenerateCommand();

protected:
    virtual std::optional<_Command> AttackShip(BattleShip* target, _BattleStage stage) = 0;

    BattleShip& me;

private:
    _BattleStage GetBattleStage() const;
    BattleShip* SelectEnemyShip(_BattleStage stage);
    // Wishes for repairs and sailors.
    void CheckResotre(_Command& command) const;

    const bool sideHasSkills;
    BattleShip* target = nullptr;
};

// The groups of skills that a side tries when one of its ships wishes for them, in this order.
struct SkillWish {
    SkillWishes bit;
    std::vector<int32_t> skills;
};
extern const std::vector<SkillWish> skillWishTable;
