/*
 * Has both captains fight the same boss and reads what came of it. Cheering and setting out go
 * through the screens, as a player would do it; the battle is then ended by writing its result
 * into the scene. What the server makes of it is read from the managers after it has answered. The
 * steps form two tables, of which attack has to run first.
 */
#include "battle/BattleScene.h"
#include "controller/ActivityCommands.h"
#include "online/PackSend.h"
#include "online/ProtectActivityMgr.h"
#include "tests/evening/Deed.h"
#include "tests/evening/Finger.h"
#include "ui/frame/GameView.h"
#include "world/RefreshFreeMode.h"

namespace {

constexpr int32_t defence = ProtectActivityMgr::firstActivity;

ProtectActivityMgr& manager() { return *ProtectActivityMgr::singleton(); }
ProtectActivityLiancourtRocks& activity() { return *manager().GetActivity(defence); }

void openDefence() {
    openDoor("Defence");
    // The button bears the activity's name, which is looked up here and not written out.
    pressWhenThere(activityDesk().getDefendActivityByIndex(0).name);
    waitToRead("Fight");
}

std::string cheer() {
    waitUntil([] { return activity().GetOpenState(); });
    openDefence();
    pressWhenThere("Cheer");
    pressWhenThere("Yes");
    waitToRead("The whole quay is cheering.");
    takePicture("cheers");
    closeScreen();
    return "attack +" + std::to_string(manager().GetInvigorateProp().attack) + " %";
}

std::string seeBoss() {
    // The numbers below are those of the last reply, so it asks anew and waits before it reads
    // them.
    hearAfter([] { PackSend::singleton()->sendUpdateWorldBossData(); });
    const _worldBossAdjust& boss = RefreshFreeMode::singleton()->getAdjustWorldBossInfo();
    return std::to_string(boss.durable) + " of " + std::to_string(boss.maxDurable) +
           " left; cheers so far: " + std::to_string(boss.totalInvigorate);
}

// The battle itself stands for all others; the game is only told how much he has done in it.
std::string strike() {
    const auto stands = [](GameView::Screen screen) {
        return GameView::singleton()->getShown() == screen && !GameView::singleton()->isSwitching();
    };
    openDefence();
    pressWhenThere("Fight");
    waitUntil([&] { return stands(GameView::Screen::World); });
    waitToRead("Sail!");
    // The book's news lie over him for a while.
    finger().play(3);
    takePicture("fights");
    BattleScene* battle = BattleScene::singleton();
    // Damage and outcome are written before the phase changes, so that whatever the change sets
    // going finds them in place.
    battle->side(_CampEnemy).damage = 6000;
    battle->over = _OverTimeUp;
    battle->setPhase(_BattleOver);
    waitUntil([&] { return stands(GameView::Screen::City); });
    return seeBoss();
}

std::string seeHero() {
    manager().QueryActivityState();
    // Closed alone won't do: the sentence below needs the hero's name, so both are waited for.
    waitUntil([] { return !activity().GetOpenState() && !activity().heroName.empty(); });
    return activity().GetEndMarquee(activity().heroName, true);
}

std::string seeHeroes() {
    openDefence();
    pressWhenThere("Heroes");
    // The first entry is treated as his own place below. With the two captains who fought, that
    // makes three.
    waitUntil([] { return manager().heroes.size() == 3; });
    takePicture("reads the heroes");
    closeScreen();
    // The heroes lie over the defence screen, so there are two screens to close.
    closeScreen();
    std::string list;
    // Only the first entry gets "own ", the others a comma: for example "own 2 Bob 6000, 1 Ann
    // 6000".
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

// Needs the strike from the table above: Ann's damage has to have outlived the server's fall to be
// among the heroes.
constexpr Deed victory[] = {
    {Bob, "fights him, too", strike},
    {Ann, "hears that he has fallen", seeHero},
    {Bob, "reads who did how much", seeHeroes},
};

} // namespace

constinit const std::span<const Deed> fightingTheBoss = attack, beatingTheBoss = victory;
