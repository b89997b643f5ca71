#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "model/SkillTotalMgr.h"
#include "model/TreasureMgr.h"

namespace {

// These work on the other side's ships, which carry their marks.
constexpr int32_t againstFoes[] = {skills::burn, skills::slow, skills::embers, skills::ghost, skills::greatBurn};

bool worksOnFoes(int32_t skillID) { return std::ranges::count(againstFoes, skillID); }

// 0 when the side lacks the skill, or it doesn't act.
float strengthOf(int32_t skillID, _CampType camp) {
    return SkillTotalMgr::singleton()->GetCalculateValueByID(skillID, 0, camp);
}

// Each ship gets a share of the crew that it can have: somebody at least.
void bringSailors(const BattleSide& side, float share) {
    if (share <= 0) return;
    for (BattleShip* ship : side.live()) {
        ship->ChangeCurSailor(std::max<int64_t>(1, int64_t(share * float(ship->attributes.sailor))));
    }
}

} // namespace

void BattleScene::markFoes(_CampType user, int32_t skillID) {
    if (!worksOnFoes(skillID)) return;
    BattleSide& mine = side(user);
    if (skillID == skills::ghost && mine.flagship) {
        // Its guns point to the foe beside whom it stands.
        mine.ghostHeading = mine.flagship->headingToFire(ghostOffset * -1);
    }
    for (BattleShip* foe : side(user == _CampPlayer ? _CampEnemy : _CampPlayer).live()) foe->AddBuff(skillID);
}

void BattleScene::unmarkFoes(_CampType user, int32_t skillID) {
    if (!worksOnFoes(skillID)) return;
    // A sunk ship keeps its marks: by the ghost's the screen finds the one that must vanish with it.
    for (BattleShip* foe : side(user == _CampPlayer ? _CampEnemy : _CampPlayer).live()) foe->RemoveBuff(skillID);
}

void BattleScene::UseRepairSkill(_CampType camp) {
    const int64_t points =
        int64_t(strengthOf(skills::repair, camp)) + int64_t(strengthOf(skills::greatRepair, camp));
    for (BattleShip* ship : side(camp).live()) ship->ChangeCurDurable(points);
}

void BattleScene::UseEnlistSkill(_CampType camp) { bringSailors(side(camp), strengthOf(skills::enlist, camp)); }

// --- Treasures ---

void BattleScene::useTreasure(int32_t fightType) {
    TreasureMgr::singleton()->checkUseForBattle(fightType);
    SkillTotalMgr::singleton()->playerUseTreasureSkill(TreasureAlgorithm::skillID(fightType));
}

void BattleScene::useTreasureDurableSkill() {
    const float share = strengthOf(skills::treasureHull, _CampPlayer);
    for (BattleShip* ship : side(_CampPlayer).live()) {
        ship->ChangeCurDurable(int64_t(float(ship->attributes.durable) * share));
    }
}

void BattleScene::useTreasureSailorSkill() {
    bringSailors(side(_CampPlayer), strengthOf(skills::treasureSailors, _CampPlayer));
}
