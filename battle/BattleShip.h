#pragma once

#include <cstdint>
#include <list>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "battle/BattleNotices.h"
#include "battle/ChallengeArea.h"
#include "foundation/Held.h"
#include "model/Attributes.h"
#include "model/SkillAlgorithm.h"
#include "world/Entity.h"

class BattleShip;
class IShipAttackAI;
class Ship;
struct _aPlayerShip;
struct BattleSide;

// Groups of battle skills that a ship wants its side to use, as bits: see skillWishTable.
using SkillWishes = int32_t;

// A ship's order for one turn.
struct _Command {
    bool move = false;
    engine::Point destination;
    // Taken when it has arrived.
    _Direction heading = _DirectionUp;
    engine::Point start, unitDirection;
    float distance = 0;
    // It stops as soon as a foe is in range.
    bool stopOnContact = false;
    SkillWishes wishes = 0;
};

// A shell in flight.
struct _AttAimObj {
    BattleShip* target = nullptr;
    // When it was fired; a shell needs a millisecond for each unit.
    int32_t distance = 0;
    float fireTime = 0;
};

// One of the six places of a battle, and the ship that fights there. The places are made once, and are filled for
// each battle; a place with the template 0 is empty.
class BattleShip : public Entity {
public:
    enum State : int32_t { none, alive, sunk, escaped };

    BattleShip();
    ~BattleShip() override;

    int32_t getSpeed() const override;
    ShipKind shipType() const override { return ShipKind::Battle; }

    // --- Filling the place: false, and it stays empty, for a ship that the table doesn't know ---
    void Init();
    bool InitBatShip(const Ship* ship);
    bool InitBatShip(const _aPlayerShip& ship);
    bool InitBatShip(uint32_t templateID);
    // The next one comes in its place.
    bool RestBatShip(uint32_t templateID, engine::Point place, _Direction heading);

    // --- Sides ---
    bool isPlaced() const { return id != 0; }
    bool isAlive() const { return isPlaced() && state == alive; }
    _CampType otherCamp() const { return camp == _CampPlayer ? _CampEnemy : _CampPlayer; }
    BattleSide& mySide() const;
    BattleSide& otherSide() const;

    // --- A turn ---
    // Orders it to a place; the same place only turns it.
    void CaculateCommand(engine::Point destination, _Direction heading);
    // One frame: it sails, burns, boards and fires.
    void AnalysCommand(float dt);
    // Its shells land at once.
    void clearDataTurnOver();

    // --- How far it gets ---
    // In one turn.
    float GetMaxMoveDistance() const { return float(getSpeed()) * 4.5f; }
    // Of its guns, with bought buffs; and without them.
    float GetMaxRangeData() const;
    float GetMaxAttackRange() const;
    // Whether its guns reach there as it stands; a ghost fires from its own place.
    bool JudgeFarAttack(const BattleShip* target) const;
    bool JudgeFarAttack(engine::Point point) const;
    bool JudgeGhostAttack(engine::Point ghost, const BattleShip* target) const;
    // Near enough to board.
    bool JudgeNearAttack(const BattleShip* target) const;
    // Badly hit: it flees; a little hit: a boss repairs.
    bool JudgeRunaway() const;
    bool JudgeNeedFix() const;

    // --- Fighting (BattleShipCombat.cpp) ---
    float GetAttackData(std::map<int32_t, double>& skills) const;
    float GetDefenceData(std::map<int32_t, double>& skills) const;
    // Apply an attack to hull or crew. True when the target is lost.
    bool AttackDura(BattleShip* target, const _AttackEffect& effect);
    bool AttackSails(BattleShip* target, const _AttackEffect& effect);
    void ChangeCurDurable(int64_t change) { hull = std::min<int64_t>(hull + change, maxHull); }
    // The world's boss always keeps its crew.
    void ChangeCurSailor(int64_t change);
    // Sunk or taken: what it leaves behind, and what its side loses.
    void SetDead();

    // --- What skills have laid on it ---
    // False when it has that one already.
    bool AddBuff(int32_t skillID);
    bool HasBuff(int32_t skillID) const;
    bool RemoveBuff(int32_t skillID);
    // By its flag, or held by skill 1015.
    bool isImmobile() const { return flags & _Anchored || HasBuff(1015); }

    // --- Its captain (BattleShipAI.cpp): each gives it an order ---
    // The usual one. Answers the skills that it wants.
    SkillWishes pirateAttackAI();
    // Of ships without an attack AI.
    void oldPirateAttackAI();
    void bossAttackAI();
    void worldBossAttackAI();
    // At the protected ship. False when there is none.
    bool FirstAttObjAI();
    void MoveLineAI();
    void RunAwayAI();

    // --- Who it is ---
    // Its type in the ship table.
    uint32_t id = 0;
    std::string name;
    // 1 to 4.
    int32_t tier = 0;
    _AppendAttrib attributes;
    _CampType camp = _CampPlayer;
    // Its place in the fleet, or among the enemies.
    int32_t slot = 0;
    uint16_t flags = 0;

    // --- How it is ---
    State state = none;
    Count hull, maxHull;
    Count sailors, maxSailors;
    _Command command;

    // --- Its guns, from the table ---
    float secondsPerAttack = 0, secondsPerHand = 0;
    // Nearer than this it boards.
    Count rangeMin;
    // How far to each side of their direction they reach, in degrees.
    Count angle;
    bool sideGuns = false, bowGuns = false;

private:
    void fillFrom(uint32_t templateID, const _AppendAttrib& values);
    void UpdateMove(float dt);

    // --- Fighting (BattleShipCombat.cpp) ---
    void UpdateBuffAttack(float dt);
    void UpdateNearAttack();
    void UpdateFarAttack();
    void UpdateAimArray(bool flush);
    void UpdateGhost();
    void UpdateGhostArray(bool flush);
    void BuffAttackObjEffect();
    void NearAttackObjEffect(BattleShip* target);
    void FarAttackObjEffect(BattleShip* target);
    void GhostAttackObjEffect(int32_t key, engine::Point ghost, BattleShip* target);
    void ChangePartDurable();

    // --- When it is lost (BattleRewards.cpp) ---
    void payForEnemy();
    void payForOwnShip();
    void DealPirateDropThing();
    void DealBossDropThing();

    // --- Its captain (BattleShipAI.cpp) ---
    engine::Point moveToShip(const BattleShip* target) const;
    float safeAttackMoveDis(const BattleShip* target) const;

    // By the scene's clock.
    float lastFarAttack = 0, lastNearAttack = 0, lastGhostAttack = 0;
    float burnTimer = 0;
    std::list<_AttAimObj> shells;
    // By the slot of the ship beside which the ghost stands.
    std::map<int32_t, std::list<_AttAimObj>> ghostShells;
    std::vector<int32_t> buffs;
    std::unique_ptr<IShipAttackAI> attackAI;
    // How many foes could fire at the place to which the world's boss sailed last.
    int32_t danger = 0;
};
