#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "battle/BattleNotices.h"
#include "foundation/Global.h"
#include "foundation/Held.h"
#include "model/GameRandom.h"
#include "model/SkillAlgorithm.h"
#include "platform/engine/Geometry.h"
#include "platform/engine/Object.h"
#include "platform/engine/Value.h"

class BattleShip;
class FriendShip;
class TopAchieveShip;
struct _ChallenAreaData;
struct _aPlayerShip;
struct _mineOccupyPlayer;
struct _updateSkillCountDownInfo;

// The phases of a turn.
enum _BattleSceneType : int32_t {
    _BattleNone,
    _BattleOrders, // the game waits for the player's
    _BattlePlanning,
    _BattleExecuting,
    _BattleOver,
};

enum _BattleCreateType : int32_t {
    _BattlePirate,
    _BattleChallenge,
    _BattleFriend,
    _BattleBoss,
    _BattleOccupy, // for a mine island
    _BattlePatrol, // with a fleet among the mine islands
    _BattleGrab,   // for an island's income
    _BattleTopPlayer,
    _BattleWorldBoss,
};

// How it ended.
enum _BattleOverType : int32_t {
    _OverNotYet,
    _OverWon,
    _OverLost,
    _OverDrawn, // after 100 turns, or the boss has left
    _OverTimeUp,
    _OverFled,      // with the flagship, while enemies were left
    _OverBossSaved, // the time for the world's boss is over
};

// One side of a battle.
struct BattleSide {
    static constexpr int32_t places = 3;

    // The places are there from the first battle to the end of the game, some of them empty.
    std::array<engine::Ref<BattleShip>, places> ships;
    // Those that still fight.
    std::vector<BattleShip*> live() const;
    // One of them, sunk or not; none before the first battle.
    BattleShip* flagship = nullptr;
    // Ships that have fought on it, and the hull that they came with.
    int32_t shipCount = 0;
    Count totalDurable;
    // What has been done to its ships.
    Count damage;
    // Where a ghost ship that fights for it heads.
    _Direction ghostHeading = _DirectionDown;
};

// What is known of one battle. The next one begins with a new record.
struct BattleRecord {
    bool active = false;
    _BattleCreateType kind = _BattlePirate;
    _BattleOverType over = _OverNotYet;
    // The pirate's, boss's or other fleet's index, or the island's number: whom one fights.
    int32_t encounterIndex = 0;
    // The name of a top player.
    std::string enemyName;
    // Where the player was at sea.
    engine::Point seaPosition;
    // Seconds since it began, and when its phase did.
    float clock = 0, phaseStart = 0;
    Count turns;

    // --- The field: a ship beyond its edge has fled ---
    engine::Rect area;
    // Of a challenge: two places that the screen shows first, and the zone that is to be reached.
    engine::Point viewPoint1, viewPoint2;
    bool showsMiddle = true;
    engine::Rect zone;

    // --- What it pays and costs ---
    // The average attack of the player's ships as they came.
    Count averageAttack;
    Count enemiesDestroyed, shipsLost, sailorsLost, supplyLost;
    // What the player gains: for his officer, and of good name. After a victory all of it counts with what the officer's
    // skill has added.
    Count experience, reputation;
    // Found, and lost where the count is below 0.
    std::vector<NPCDrop> gains;
};

// The battle at sea: up to three ships on each side, in turns. The player gives his orders, the other side's
// captains give theirs, and then all ships follow them for five seconds. There is one scene. The controller sets
// it up and closes it, the challenges do so for their own battles, and all of them read and write its fields.
class BattleScene : public BattleRecord {
public:
    static BattleScene* singleton();
    BattleScene();
    ~BattleScene();

    // --- Setting it up (BattleSetup.cpp) ---
    // False when the fleet or the enemy can't fight; the scene stays quiet then.
    // Some ships of one type: pirates, a boss, the guards of an island.
    bool InitScene(uint32_t templateID, engine::Point centre, engine::Point enemyPosition, int32_t count,
                   _BattleCreateType battleKind);
    bool InitScene(const FriendShip* ship);
    bool InitScene(const TopAchieveShip* ship);
    bool InitScene(const _ChallenAreaData& field);
    // The holder of the island with this number, or the patrol in this pirate slot.
    bool InitScene(int32_t index, engine::Point enemyPosition, _BattleCreateType battleKind);
    bool InitWorldBossScene();
    // Where one fights among the mine islands.
    static constexpr engine::Point mineField{2048, 2048};
    // No battle, and nobody on the field.
    void reset();

    // --- Running it (BattleScene.cpp) ---
    // Every frame. Answers the skill that counts down; -1 seconds for none.
    _updateSkillCountDownInfo UpdateScene(float dt);
    _BattleSceneType getPhase() const { return phase; }
    void setPhase(_BattleSceneType next);
    // A ship has left the field.
    void DealRunAwayObj(BattleShip* ship);
    // The server has ended the hunt for the world's boss.
    void onDefendActOver();
    // Pays for what was won, and gives the fleet back what is left of it. Nothing when no battle is on.
    void ExitScene();

    // --- The sides ---
    BattleSide& side(_CampType camp) { return sides[camp == _CampEnemy]; }
    const BattleSide& side(_CampType camp) const { return sides[camp == _CampEnemy]; }
    // None for another slot than 0 to 2, or another side.
    BattleShip* GetBattleShip(int32_t camp, int32_t slot) const;
    // None when there is no ship to protect.
    BattleShip* GetProtectShip() const;
    // The hulls of the player's ships that are left.
    int64_t getSelfCurTotalDur() const;
    // Shells of the enemy that are in flight.
    int32_t numOfPlayeshipUnderFireCover() const;
    // The way of a ship, for the screen. Beyond the reach point it needs a skill's speed. Empty when it leaves the
    // map.
    std::vector<_MovePathSign> CaculateMovePath(engine::Point from, engine::Point to, engine::Point reach) const;

    // --- The other side's orders (EnemyPlanning.cpp) ---
    void EnemyShipAI();

    // --- What skills and treasures do for a side, and to the other one (SkillEffects.cpp) ---
    // A skill begins or ends: it lays its mark on the foes on whom it works, and takes it off.
    void markFoes(_CampType user, int32_t skillID);
    void unmarkFoes(_CampType user, int32_t skillID);
    void UseRepairSkill(_CampType camp);
    void UseEnlistSkill(_CampType camp);
    // The player's treasure of that kind acts again when it has cooled; a new one is taken when none is in use.
    void useTreasure(int32_t fightType);
    void useTreasureDurableSkill();
    void useTreasureSailorSkill();
    // Where a ghost ship stands beside its victim.
    static constexpr engine::Point ghostOffset{-100, 0};

    // --- What it pays and costs (BattleRewards.cpp) ---
    void InitDropThingData(const engine::Value& data) { drops = data["FightNPCDrop"]; }
    // By "Ship-%u" with the pirate's template.
    const engine::Value& getDropThingData() const { return drops; }
    // What is of one kind and id stands in one entry; what was lost, in another than what was found.
    void AddDropToRecord(NPCDrop::Kind dropKind, uint32_t id, int32_t count);
    // What a skill adds to it, for the screen of the result; empty when it adds nothing.
    std::string getGainString() const;
    // The losses of a lost automatic battle.
    void ClearAllObjFailure();

    // --- Battles that nobody watches (AutomaticBattle.cpp) ---
    // How they would end: 3 clearly won, 1 just won, 2 lost, 0 there can be none.
    int32_t CaculateAutoAttNPC(uint32_t templateID, int32_t count) const;
    int32_t CaculateAutoAttFriend(const FriendShip* ship) const;
    int32_t CaculateAutoAttPatrolPlayer(const _mineOccupyPlayer& occupier) const;
    // 1 won, 2 lost.
    int32_t AutoAttackNPC(uint32_t templateID, int32_t count);
    int32_t AutoAttackFriend(const FriendShip* ship);

    // --- Challenging the best players: five times a day ---
    int32_t getTodayDefiantCount();
    bool getCanBeDefianted() { return getTodayDefiantCount() < 5; }
    void setDefiantCount(int32_t number) { defiantCount = number; }
    // When that count was last 0, by the server's time.
    int64_t defiantTime = 0;

private:
    // --- Setting it up ---
    // The player's ships that have a crew take their places. False without a fleet.
    bool musterFleet();
    bool meetFleet(std::span<const _aPlayerShip> fleet, engine::Point centre, engine::Point enemyPosition,
                   _BattleCreateType battleKind);
    // The sides lie across from each other, as the player sails towards the enemy.
    void lineUp(engine::Point centre, _Direction heading);
    void begin(_BattleCreateType battleKind);

    // --- Running it ---
    void planTurn();
    _updateSkillCountDownInfo executeTurn(float dt);
    void endTurn();
    void judgeTurn();
    // The first outcome counts.
    void finish(_BattleOverType outcome, _BattleInfo::Kind notice);
    void landShells(_CampType camp);
    void chooseFlagships();
    void useTreasures();

    // --- What it pays and costs ---
    void bringFleetHome();
    void gainVictoryAward();
    void DealwithDropthingFormFriend();
    void learn(int64_t points);

    std::array<BattleSide, 2> sides;
    _BattleSceneType phase = _BattleNone;
    engine::Value drops;
    Count defiantCount;
};
