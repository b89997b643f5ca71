/*
 * Gives the enemy's side its orders. In a boss battle the skills that the schedule makes due come
 * first; then each living ship plans its move and answers with wishes, which are merged before the
 * skills for them are tried. Only the ordinary attack answers with wishes, so against a boss or
 * world boss the schedule is the one source of skills.
 */
#include <vector>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"

// The orders of the enemy's side, and the skills that it uses.

namespace {

bool useSkill(int32_t id) { return battleDesk().npcUseMiliSkill(id); }

// The skills that may help with what a ship wants, in the order in which they are tried.
struct SkillWish {
    SkillWishes wish;
    std::vector<int32_t> skills;
};
// Every skill of a wish is tried, even after one has worked. The embers stand under three wishes,
// so one call may try them three times.
const SkillWish wishTable[] = {
    {_WishSpeed, {skills::speed, skills::greatSpeed, skills::slow, skills::embers}},
    {_WishAttack,
     {skills::doubleShot, skills::greatDoubleShot, skills::attack, skills::greatAttack, skills::defence,
      skills::greatDefence, skills::sweep, skills::embers, skills::aim, skills::greatAim}},
    {_WishBoarding, {skills::boarding, skills::embers}},
    {_WishSailors, {skills::enlist}},
    {_WishRepair, {skills::repair, skills::greatRepair}},
    {_WishDefence, {skills::dodge, skills::shield, skills::greatShield, skills::escorts, skills::greatEscorts}},
    {_WishReach, {skills::range, skills::greatRange, skills::burn, skills::greatBurn, skills::ghost}},
};

// A boss keeps to a schedule: once in so many turns, when the turns that have passed leave this rest.
struct BossSkill {
    uint32_t bossID;
    // The rest must be less than every, or the skill is never due. With 4 and 3 it comes in turns
    // 3, 7 and 11.
    int32_t skill, every, rest;
    // A rest of 0 also fits turn 0; the row with 3, 0, 3 uses this to begin in turn 3.
    int32_t notBefore = 0;
    bool whenHit = false;
};
constexpr uint32_t worldBoss = 0;
// Rows don't exclude each other: in turn 11 the world's boss tries doubleShot, attack, burn and
// embers, in this order.
constexpr BossSkill bossSkills[] = {
    {434033, skills::shield, 3, 0, 3},  {434033, skills::aim, 3, 0},
    {434034, skills::aim, 4, 3},        {434035, skills::repair, 4, 3, 0, true},
    {434035, skills::aim, 4, 0},        {434047, skills::aim, 3, 0},
    {434094, skills::aim, 3, 0},        {434082, skills::doubleShot, 2, 0},
    {434083, skills::defence, 2, 0},    {434111, skills::sweep, 3, 1},
    {434112, skills::repair, 3, 1, 4},  {434112, skills::embers, 3, 0},
    {434122, skills::repair, 3, 1, 4},  {434122, skills::embers, 3, 0},

    {worldBoss, skills::aim, 4, 0},     {worldBoss, skills::defence, 3, 0},
    {worldBoss, skills::dodge, 4, 1},   {worldBoss, skills::doubleShot, 3, 2},
    {worldBoss, skills::attack, 3, 2},  {worldBoss, skills::burn, 4, 3},
    {worldBoss, skills::escorts, 5, 4}, {worldBoss, skills::ghost, 5, 4},
    {worldBoss, skills::embers, 6, 5},
};

void useBossSkills(uint32_t bossID, const BattleShip& boss, int64_t turns) {
    for (const BossSkill& each : bossSkills) {
        const bool isDue = turns >= each.notBefore && turns % each.every == each.rest;
        if (each.bossID == bossID && isDue && (!each.whenHit || boss.JudgeNeedFix())) useSkill(each.skill);
    }
}

// Answers what the ship wants its side's skills for.
SkillWishes plan(BattleShip& ship, _BattleCreateType battle) {
    // The first branch that applies decides, so flight goes before the line, and the line before
    // the hunt. When FirstAttObjAI answers false, the ship falls through to the attack for this
    // kind of battle.
    const bool flees = battle == _BattleBoss || (battle == _BattlePirate && !ship.hasAttackAI());
    if (flees && ship.JudgeRunaway()) ship.RunAwayAI();
    else if (ship.flags & _SailsInLine) ship.MoveLineAI();
    else if (ship.flags & _HuntsProtected && ship.FirstAttObjAI()) return 0;
    else if (battle == _BattleBoss) ship.bossAttackAI();
    else if (battle == _BattleWorldBoss) ship.worldBossAttackAI();
    else return _WishReach | ship.pirateAttackAI();
    return 0;
}

} // namespace

void BattleScene::EnemyShipAI() {
    const BattleShip& first = *side(_CampEnemy).ships[0];
    if (kind == _BattleBoss) useBossSkills(first.id, first, turns);
    if (kind == _BattleWorldBoss) useBossSkills(worldBoss, first, turns);

    SkillWishes wishes = 0;
    // Merged first, so that a wish shared by several ships has its skills tried once.
    for (BattleShip* ship : side(_CampEnemy).live()) wishes |= plan(*ship, kind);
    bool faster = false;
    for (const SkillWish& each : wishTable) {
        if (!(wishes & each.wish)) continue;
        for (const int32_t skill : each.skills) {
            const bool used = useSkill(skill);
            faster |= used && (skill == skills::speed || skill == skills::greatSpeed);
        }
    }
    // They get farther now.
    if (!faster) return;
    // The wishes that come back from this second round are dropped, so it sets off no further
    // skills here.
    for (BattleShip* ship : side(_CampEnemy).live()) ship->pirateAttackAI();
}
