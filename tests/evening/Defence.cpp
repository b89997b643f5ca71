#include "model/GameModel.h"
#include "online/PackSend.h"
#include "online/ProtectActivityMgr.h"
#include "tests/evening/Deed.h"
#include "world/RefreshFreeMode.h"

namespace {

constexpr int32_t defence = ProtectActivityMgr::firstActivity;

ProtectActivityMgr& manager() { return *ProtectActivityMgr::singleton(); }
ProtectActivityLiancourtRocks& activity() { return *manager().GetActivity(defence); }

std::string cheer() {
    waitUntil([] { return activity().GetOpenState(); });
    expect(manager().BeginInvigorate() == 0, "it does not work");
    return "attack +" + std::to_string(manager().GetInvigorateProp().attack) + " %";
}

std::string seeBoss() {
    hearAfter([] { PackSend::singleton()->sendUpdateWorldBossData(); });
    const _worldBossAdjust& boss = RefreshFreeMode::singleton()->getAdjustWorldBossInfo();
    return std::to_string(boss.durable) + " of " + std::to_string(boss.maxDurable) +
           " left; cheers so far: " + std::to_string(boss.totalInvigorate);
}

std::string strike() {
    PackSend::singleton()->sendDefendActivityHurt(6000, defence);
    return seeBoss();
}

std::string seeHero() {
    manager().QueryActivityState();
    waitUntil([] { return !activity().GetOpenState() && !activity().heroName.empty(); });
    return activity().GetEndMarquee(activity().heroName, true);
}

std::string seeHeroes() {
    manager().heroes.clear();
    PackSend::singleton()->sendQueryActivityRank(defence);
    waitUntil([] { return manager().heroes.size() == 3; });
    std::string list;
    for (const _GameHeroContent& hero : manager().heroes)
        list += (list.empty() ? "own " : ", ") + std::to_string(hero.rank) + " " + hero.name + " " +
                std::to_string(hero.damage);
    return list;
}

constexpr Deed attack[] = {
    {Ann, "has her crew cheered on against the boss", cheer},
    {Bob, "looks at the boss", seeBoss},
    {Ann, "fights him", strike},
};

constexpr Deed victory[] = {
    {Bob, "fights him, too", strike},
    {Ann, "hears that he has fallen", seeHero},
    {Bob, "reads who did how much", seeHeroes},
};

} // namespace

constinit const std::span<const Deed> fightingTheBoss = attack, beatingTheBoss = victory;
