#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "battle/BattleNotices.h"
#include "model/Skills.h"
#include "battle/ChallengeArea.h"
#include "foundation/Held.h"
#include "model/Attributes.h"
#include "model/SkillAlgorithm.h"
#include "world/Entity.h"

class BattleShip;
class Ship;
struct _aPlayerShip;
struct BattleSide;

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
};

// A shell in flight.
struct _AttAimObj {
    BattleShip* target = nullptr;
    // When it was fired; it needs a millisecond for each unit.
    int32_t distance = 0;
    float fireTime = 0;
    // The slot of the ship beside which the ghost stands that fired it.
    int32_t ghost = -1;
};

// One of the six places of a battle, and the ship that fights there. The places are made once, and are filled for
// each battle.
class BattleShip : public Entity {
public:
    enum State : int32_t { none, alive, sunk, escaped };

    // The slot is also its place in the player's fleet.
    BattleShip(_CampType camp, int32_t slot) : camp(camp), slot(slot) {}

    int32_t getSpeed() const override;
    ShipKind shipType() const override { return ShipKind::Battle; }

    // --- Filling the place: false, and it stays empty, for a ship that the table doesn't know ---
    // The ship is alive then; whoever sets up the battle says where it lies.
    void Init();
    bool InitBatShip(const Ship& ship);
    bool InitBatShip(const _aPlayerShip& ship);
    bool InitBatShip(uint32_t templateID);
    // The next one comes in its place, and has its flags. False, and nothing changes, for an unknown one.
    bool RestBatShip(uint32_t templateID, engine::Point place, _Direction heading);

    // --- Sides ---
    bool isPlaced() const { return id != 0; }
    bool isAlive() const { return isPlaced() && state == alive; }
    _CampType otherCamp() const { return camp == _CampPlayer ? _CampEnemy : _CampPlayer; }
    BattleSide& mySide() const;
    BattleSide& otherSide() const;
    bool isFlagship() const;

    // --- A turn ---
    // Orders it to a place; the same place only turns it.
    void CaculateCommand(engine::Point destination, _Direction heading);
    // To stay, and turn its guns there.
    void aimAt(engine::Point place) { CaculateCommand(position, headingToFire(place - position)); }
    // So that its guns bear along this way.
    _Direction headingToFire(engine::Point way) const;
    // Where it is ordered to. A ship without orders stays.
    engine::Point getOPdestPos() const { return command.move ? command.destination : position; }
    // One frame: it sails, burns, boards and fires.
    void AnalysCommand(float dt);
    // Its shells land at once.
    void clearDataTurnOver();
    int32_t shellsInFlight() const { return int32_t(fight.shells.size()); }

    // --- How far it gets ---
    // In one turn.
    float GetMaxMoveDistance() const { return float(getSpeed()) * 4.5f; }
    // There, or as near as it gets.
    engine::Point reachable(engine::Point place) const;
    // Of its guns, with bought buffs; and without them.
    float GetMaxRangeData() const;
    float GetMaxAttackRange() const;
    // Whether its guns reach there as it stands; a ghost fires from its own place.
    bool JudgeFarAttack(const BattleShip& target) const { return JudgeFarAttack(target.position); }
    bool JudgeFarAttack(engine::Point point) const { return reaches(position, direction, point); }
    bool JudgeGhostAttack(engine::Point ghost, const BattleShip& target) const;
    // Near enough to board.
    bool JudgeNearAttack(const BattleShip& target) const;
    // Badly hit: it flees; a little hit: a boss repairs.
    bool JudgeRunaway() const;
    bool JudgeNeedFix() const;

    // --- Hull and crew ---
    void ChangeCurDurable(int64_t change) { hull = std::min<int64_t>(hull + change, maxHull); }
    // The world's boss always keeps its crew.
    void ChangeCurSailor(int64_t change);
    // Sunk or taken: what it leaves behind, and what its side loses.
    void SetDead();

    // --- What skills have laid on it: a sunk ship keeps it until the place is filled anew ---
    // False when it has that one already.
    bool AddBuff(int32_t skillID);
    bool HasBuff(int32_t skillID) const;
    bool RemoveBuff(int32_t skillID);
    // By its flag, or held by embers.
    bool isImmobile() const { return flags & _Anchored || HasBuff(skills::embers); }

    // --- Its captain (BattleShipAI.cpp): each gives it an order. They lead ships of either side ---
    // The usual one. Answers the skills that it wants.
    SkillWishes pirateAttackAI();
    // What a ship does that is neither merchant, explorer nor fighter.
    void oldPirateAttackAI();
    bool hasAttackAI() const;
    void bossAttackAI();
    void worldBossAttackAI();
    // At the protected ship. False when there is none.
    bool FirstAttObjAI();
    void MoveLineAI();
    void RunAwayAI();

    // --- Who it is ---
    const _CampType camp;
    const int32_t slot;
    // Its type in the ship table; 0 for an empty place.
    uint32_t id = 0;
    std::string name;
    // 1 to 4.
    int32_t tier = 0;
    _AppendAttrib attributes;
    uint16_t flags = 0;

    // --- How it is ---
    State state = none;
    Count hull, maxHull;
    Count sailors, maxSailors;
    _Command command;
    // Whom its captain attacks.
    BattleShip* target = nullptr;

    // --- Its guns, from the table ---
    float secondsPerAttack = 0, secondsPerHand = 0;
    // Nearer than this it boards.
    Count rangeMin;
    // How far to each side of their direction they reach, in degrees.
    Count angle;
    bool sideGuns = false, bowGuns = false;

private:
    // By how much each skill has changed an attack.
    using SkillEffects = std::map<int32_t, double>;

    bool fillFrom(uint32_t templateID, const _AppendAttrib& values);
    void UpdateMove(float dt);
    bool reaches(engine::Point from, _Direction heading, engine::Point place) const;

    // --- Skills of its side ---
    // As the first of them changes it that does so at all; notes the change.
    float skilled(std::initializer_list<int32_t> skillIDs, float value, SkillEffects* effects = nullptr) const;
    // As one of the other side changes it.
    float suffered(int32_t skillID, float value) const;
    // Of its side's officer.
    float militaryInfluence() const;

    // --- Fighting (BattleShipCombat.cpp) ---
    void UpdateBuffAttack(float dt);
    void UpdateNearAttack();
    void UpdateFarAttack();
    void UpdateAimArray(bool flush);
    void UpdateGhost();
    void UpdateGhostArray(bool flush);
    void BuffAttackObjEffect();
    void NearAttackObjEffect(BattleShip& target);
    void FarAttackObjEffect(BattleShip& target);
    void GhostAttackObjEffect(const BattleShip& victim, BattleShip& target);
    float GetAttackData(SkillEffects& effects) const;
    float GetDefenceData(SkillEffects& effects) const;
    // What hits this ship: first its side's skills, then its hull or crew.
    void parry(_AttackEffect& effect, _AttackEffect::Kind parried) const;
    void AttackDura(const _AttackEffect& effect);
    void AttackSails(const _AttackEffect& effect);
    void ChangePartDurable();

    // --- Its captain (BattleShipAI.cpp) ---
    void chooseTarget(bool isWeak, bool haveSkills);
    void approach(const BattleShip& foe);
    struct Course {
        engine::Point place;
        // He gets there in this turn.
        bool arrives;
    };
    Course keepDistance(const BattleShip& foe, engine::Point otherwise) const;

    // --- When it is lost (BattleRewards.cpp) ---
    void payForEnemy();
    void payForOwnShip();

    // What is under way, from when the place is filled. Times are the scene's.
    struct Fight {
        float lastFarAttack = 0, lastNearAttack = 0, lastGhostAttack = 0;
        float burnTimer = 0;
        std::vector<_AttAimObj> shells, ghostShells;
        std::vector<int32_t> buffs;
        // How many foes could fire at the place to which the world's boss sailed last.
        int32_t danger = 0;
    };
    Fight fight;
};
