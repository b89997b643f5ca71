#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/engine/Geometry.h"

enum _BattleCreateType : int32_t;
enum _BattleOverType : int32_t;
enum _BattleSceneType : int32_t;
enum _CampType : int32_t;
enum _Direction : int32_t;

struct _MovePathSign;
struct NPCDrop;

// A side's skill in a battle: 1 the player's, 2 the enemy's.
struct _skillUse {
    int32_t camp = 0;
    uint32_t skillID = 0;
};

struct _updateSkillCountDownInfo {
    float seconds = 0;
    int32_t camp = 0;
};

// The battlefield: a ship beyond its edge has fled.
struct _GameBattlefieldRange {
    engine::Rect area;
    // Places that the screen shows first; (0, 0) for none.
    engine::Point viewPoint1, viewPoint2;
    // Before the battle the screen shows its middle, too.
    bool showsMiddle = true;
    // What the player must reach in some challenges.
    engine::Rect zone;
};

// A ship in battle.
struct _GameFightShip {
    // Of its type, as the screen shows it; 0 for an empty place.
    uint32_t id = 0;
    int32_t imageID = 0;
    std::string name;
    engine::Point position;
    _Direction direction{};
    // 1 it fights, 2 it is sunk, 3 it has got away.
    int32_t state = 0;
    int64_t sailor = 0, sailorMax = 0;
    int64_t durable = 0, durableMax = 0;
    // How far it gets in a turn, and how far by its own speed.
    int32_t reach = 0, ownReach = 0;
    // Where its guns stand, how far they fire, and how many degrees to each side.
    bool sideGuns = false, bowGuns = false;
    int32_t rangeMin = 0, rangeMax = 0, angle = 0;
    bool takesOrders = true;
};

// What the player sees when a battle is over.
struct _BattleResult {
    int64_t reputation = 0;
    int64_t sailorsLost = 0, supplyLost = 0;
    // Of his officer.
    int64_t experience = 0;
    // Five at the most, the rarest kinds first. Losses are below 0.
    std::vector<NPCDrop> drops;
};

// Whom the captain has fought, or his officer, and how it ended.
struct _FoughtEnemy {
    _BattleCreateType kind{};
    // His place among those of his kind.
    int32_t index = -1;
    // The type of his flagship; 0 for none.
    uint32_t shipTypeID = 0;
    _BattleOverType over{};
    bool byOfficer = false;
};

// The battle that runs.
class BattleCommands {
public:
    bool isInBattle() const;
    _BattleCreateType GetBattleCreateType() const;
    _BattleSceneType getBattleState() const;
    _BattleOverType GetBattleOverType() const;
    // That are over.
    int64_t GetBattleTurnNumber() const;
    _GameBattlefieldRange getGameBattlefieldRange() const;
    _BattleResult SetBattleReshult() const;

    // --- Ships, by their slots ---
    _GameFightShip GameFightShipInPlayerAtIndex(int32_t slot) const;
    _GameFightShip GameFightShipInEnemyAtIndex(int32_t slot) const;
    _GameFightShip GetFlagShip(_CampType camp) const;

    // --- Orders ---
    // Begins a phase of the turn.
    void SetBattleState(_BattleSceneType phase);
    // Nothing for a ship that isn't there or takes no orders.
    void SetPlayerShipMove(int32_t slot, engine::Point destination, _Direction heading);
    // The marks of its way there; beyond the reach point only a skill's speed takes it.
    std::vector<_MovePathSign> getMovePathSign(engine::Point from, engine::Point to, engine::Point reach) const;

    // --- Its beginning ---
    // The battle that was just set up comes onto the screen. False when the fleet could not fight.
    bool showBattle(int32_t enemyIndex);
    // Against a fleet that patrols between the mine islands. False when there is none.
    bool onResourcePatrolShipBattle(int32_t slot);

    // --- The end of a battle (BattleEnd.cpp) ---
    // Closes it, and settles it with whom it was fought. Nothing when none is on.
    void endBattle();
    // What every victory and defeat means, whoever gave the orders: it is counted for achievements and tasks, the other
    // captain hears of it, and who is beaten leaves the sea.
    void partFromEnemy(const _FoughtEnemy& enemy);
    // Crew, supply, hulls and lost goods are back, for gold, which the caller has checked; and for nothing.
    static constexpr int32_t goldForRevival = 10;
    void revivePlayerFleet();
    void revivePlayerFleetFree();

    // --- Skills: what one lays on the other side's ships is there when the screens hear of it ---
    bool adjutantSkillCanUse(_CampType camp, int32_t skillID) const;
    // The one in that slot of the fleet's officer.
    void playerUseMiliSkill(int32_t slot);
    // Whether it was ready.
    bool npcUseMiliSkill(int32_t skillID);
};

BattleCommands& battleDesk();
