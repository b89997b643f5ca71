/*
 * Closes a battle and passes its outcome on to the rest of the game. endBattle leaves the scene,
 * then settles the island contest, the day's activity and the world boss, parts from the enemy,
 * saves, and tells the listeners last. These steps read kind, over and encounterIndex from the one
 * BattleScene, so it must keep them after ExitScene. partFromEnemy gets the fight as a value,
 * counts it, and then picks the step for the kind of enemy. The revival of the fleet is here too,
 * and works on the same scene's list of gains.
 */
#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/Property.h"
#include "online/AchieveStatistics.h"
#include "online/CAchieve.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "online/TodayActivity.h"
#include "online/TodayActivityStatistic.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/FloatMessage.h"
#include "world/MineNpcShip.h"
#include "world/MyPlayer.h"
#include "world/NpcStrategy.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshFreeMode.h"
#include "world/ResourceFight.h"
#include "world/Robot.h"

namespace {

// The contest for the mine islands goes on with this outcome.
void settleIsland(const BattleScene& battle) {
    ResourceFight* contest = ResourceFight::singleton();
    const int32_t island = battle.encounterIndex;
    if (battle.kind == _BattleOccupy) {
        // An occupation knows only victory or failure, so a draw goes down as a failure; a grab
        // reports a draw on its own.
        battle.over == _OverWon ? contest->onVictoryOccupy(island) : contest->onFailOccpuy(island);
    } else if (battle.kind == _BattleGrab) {
        if (battle.over == _OverWon) contest->onVictoryGrab(island);
        else if (battle.over == _OverDrawn) contest->onGrabEnemyRunaway(island);
        else contest->onFailGrab(island);
    }
}

// What the day's activities add for an island.
void payActivity(const BattleScene& battle) {
    const bool isGrab = battle.kind == _BattleGrab;
    // A draw or a defeat pays nothing, nor does a fight for anything but an island.
    if (battle.over != _OverWon || (!isGrab && battle.kind != _BattleOccupy)) return;
    const int32_t kind = isGrab ? _todayActivityIslandGrabbed : _todayActivityIslandTaken;
    const _mineIslandGrade grade = ResourceFight::singleton()->getAtGrade();
    const _TodayActivityData* activity = TodayActivity::singleton()->findOpen(kind, grade);
    TodayActivityStatistic* counted = TodayActivityStatistic::singleton();
    // For a grab, the chance is in percent: with a chance of 30, a roll of 29 pays and a roll of
    // 30 doesn't. For an occupation no dice are thrown, and the counter decides alone.
    if (!activity) return;
    // The first island that he takes pays, and some of those from which he grabs.
    if (isGrab ? randomIntBetween(0, 99) >= activity->chance : counted->GetMineActivityData(kind, grade) > 0)
        return;
    // What his bag can't hold is neither told nor counted.
    if (!player().addMaterialProperty(things::medal, activity->factor)) return;
    notices().NoticeAttackInfo(
        {.kind = _BattleInfo::honourDrop, .value = int32_t(things::medal), .count = activity->factor});
    BattleScene::singleton()->AddDropToRecord(NPCDrop::prop, things::medal, activity->factor);
    // This count closes the activity for further occupations of the same grade. A full bag returns
    // before it, so a later island can still pay. Grabs aren't counted, as each one rolls anew.
    if (!isGrab) counted->AccumulateActivity(kind, grade, 1);
}

void reportWorldBoss(const BattleScene& battle) {
    if (battle.kind != _BattleWorldBoss) return;
    // The damage is sent whether the boss was beaten or not. It is read before the adjustments for
    // the boss are reset to their defaults.
    PackSend::singleton()->sendDefendActivityHurt(int32_t(battle.side(_CampEnemy).damage), 1);
    RefreshFreeMode::singleton()->getAdjustWorldBossInfo() = {};
}

// --- Whom he has fought ---

// The player's own letters come from the other captain. Role 0 is the player as the one who gets it.
void write(int64_t to, int64_t from, const std::string& text, _PlatformType platform = _PlatformGame) {
    // The sender goes last in the call, after the place for a prize, which stays empty for these
    // letters.
    PackSend::singleton()->sendSystemMessage(platform, to, text, nullptr, from);
}

// A draw isn't a win, so whatever asks only this treats a draw like a defeat.
bool isWon(const _FoughtEnemy& enemy) { return enemy.over == _OverWon; }

// Null when the ship at that index isn't a MineNpcShip. The index means a patrol only for
// _BattlePatrol; other kinds count in lists of their own, so ask for the kind first.
const MineNpcShip* patrolOf(const _FoughtEnemy& enemy) {
    return dynamic_cast<const MineNpcShip*>(PirateShipMgr::singleton()->currentPirateAtIndex(enemy.index));
}

// In a level nothing counts.
void countForAchievements(const _FoughtEnemy& enemy) {
    if (challengeDesk().isInChallenge()) return;
    AchieveStatistics* statistics = AchieveStatistics::singleton();
    const bool hasWon = isWon(enemy);
    // Pirates and bosses share one statistic, told apart by the ship's type. Defeats are passed on
    // as well, with hasWon false.
    if (enemy.kind == _BattlePirate || enemy.kind == _BattleBoss)
        statistics->AddStatisticsKillPriate(enemy.shipTypeID, hasWon);
    if (enemy.kind == _BattleFriend) statistics->AddStatisticsKillFriends(hasWon);
    const MineNpcShip* patrol = enemy.kind == _BattlePatrol ? patrolOf(enemy) : nullptr;
    // A patrol counts only when a captain with a role holds its island.
    if (patrol && patrol->occupier.roleID > 0) {
        const int32_t port = int32_t(ResourceFight::getPortID(ResourceFight::singleton()->getAtGrade()));
        statistics->AddStatisticsKillMineProtectedBoat(port, hasWon);
    }
}

void countForTasks(const _FoughtEnemy& enemy) {
    constexpr _BattleCreateType counted[] = {_BattlePirate, _BattleBoss, _BattlePatrol, _BattleOccupy};
    // Tasks count wins only. Type 0 stands for an enemy without a flagship, as endBattle passes
    // it, and is left out.
    if (isWon(enemy) && enemy.shipTypeID != 0 && std::ranges::count(counted, enemy.kind))
        ScriptMgr::singleton()->addKillCount(enemy.shipTypeID);
}

void partFromPirate(const _FoughtEnemy& enemy) {
    // A pirate who wasn't beaten stays at sea and can be met again.
    if (isWon(enemy)) PirateShipMgr::singleton()->deletePirateByIndex(enemy.index);
}

void partFromBoss(const _FoughtEnemy& enemy) {
    BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(enemy.index);
    if (!boss || !isWon(enemy)) return;
    // Unlike a pirate, a beaten boss isn't deleted: he stays in his list, inactive and without a
    // next action.
    boss->active = false;
    boss->setNextAction(nullptr);
}

void partFromFriend(const _FoughtEnemy& enemy) {
    // He sails on when the connection is lost meanwhile.
    FriendShipStrategy* friends = FriendShipStrategy::singleton();
    const auto* fleet = dynamic_cast<const FriendShip*>(friends->currentShipAtIndex(enemy.index));
    if (!fleet) return;
    const UserInfo* owner = SocialInfo::singleton()->getUserInfoAtID(fleet->owner.platformID);
    // After a draw nobody gets a letter, though a defeat is written about as well as a win.
    const bool isDecided = isWon(enemy) || enemy.over == _OverLost;
    // He gets a letter only when the captain has fought himself.
    if (!enemy.byOfficer && owner && owner->roleID > 0 && isDecided) {
        const std::string name = captainName(SocialInfo::singleton()->getPlatformName(), player().getRoleID());
        write(owner->roleID, player().getRoleID(),
              StringWithFormat(BWLocalizedString(isWon(enemy) ? "STRING_8069" : "STRING_8070"), name),
              _PlatformFacebook);
    }
    // The name is passed as a copy, so it stays readable even if the removal destroys the ship
    // that holds it.
    if (isWon(enemy)) friends->removeFromSea(std::string(fleet->name));
}

void partFromPatrol(const _FoughtEnemy& enemy) {
    const MineNpcShip* patrol = patrolOf(enemy);
    if (!patrol) return;
    const bool hasWon = isWon(enemy);
    const int64_t holder = patrol->occupier.roleID, own = player().getRoleID();
    // The holder hears of the fight only if there is one. The player's own letter below is written
    // in any case, and a draw reads like a defeat in both.
    if (holder > 0) write(holder, own, BWLocalizedString(hasWon ? "STRING_8091" : "STRING_8089"));
    write(own, holder,
          StringWithFormat(BWLocalizedString(hasWon ? "STRING_8093" : "STRING_8092"),
                           ResourceFight::getAtGradeName(ResourceFight::singleton()->getAtGrade())));
}

void partFromTopPlayer(const _FoughtEnemy& enemy) {
    const bool hasWon = isWon(enemy);
    BattleScene& battle = *BattleScene::singleton();
    FloatMessage::showContent(BWLocalizedString(hasWon ? "STRING_4078" : "STRING_4077"));
    const std::vector<_AchieveTopPlayer>& best = CAchieve::singleton()->getTopPlayers();
    // The rival is found by the name that the battle scene holds, not by enemy.index, so the scene
    // must still belong to this fight. If he has left the list of the best meanwhile, both letters
    // are dropped, but a win still counts below.
    const auto rival = std::ranges::find(best, battle.enemyName, &_AchieveTopPlayer::name);
    if (rival != best.end()) {
        write(player().getRoleID(), rival->roleID, BWLocalizedString(hasWon ? "STRING_4080" : "STRING_4079"));
        write(rival->roleID, player().getRoleID(), BWLocalizedString(hasWon ? "STRING_4081" : "STRING_4082"));
    }
    if (!hasWon) return;
    AchievementStrategy::singleton()->removeFromSea(battle.enemyName);
    // The new count builds on today's count and is stamped with the server's time.
    battle.setDefiantCount(battle.getTodayDefiantCount() + 1);
    battle.defiantTime = gameClock().getServerTime();
}

// He may close the game while he reads how it has ended, and nothing is saved until he has. Whoever has lost, or has met
// the world boss, goes back to port first.
void saveOutcome(const BattleScene& battle) {
    if (battle.over == _OverLost || battle.kind == _BattleWorldBoss) return;
    // Saving is held back while a battle runs, so the flag is lowered just for this save. The old
    // value is put back rather than true, since the flag may have been down already.
    const bool isShown = recordDesk().isBattleRunning();
    recordDesk().setBattleRunning(false);
    recordDesk().saveQuietly();
    recordDesk().setBattleRunning(isShown);
}

} // namespace

void BattleCommands::endBattle() {
    BattleScene* battle = BattleScene::singleton();
    if (!battle->active) return;
    RefreshFreeMode::singleton()->worldBossFight = false;
    battle->ExitScene();
    // A challenge doesn't take place on the player's own sea, so his position there is left alone.
    if (battle->kind != _BattleChallenge) GameModel::singleton()->getMyPlayer()->position = battle->seaPosition;
    settleIsland(*battle);
    payActivity(*battle);
    reportWorldBoss(*battle);
    // An enemy side may have no flagship. The type is then 0, and countForTasks skips it.
    const BattleShip* flagship = battle->side(_CampEnemy).flagship;
    partFromEnemy({battle->kind, battle->encounterIndex, flagship ? flagship->id : 0, battle->over});
    saveOutcome(*battle);
    // Listeners are told last, so they find the contest, the counters and the sea already settled.
    notify(ObserverKind::Battle, &GameListener::eventEndBattle);
}

void BattleCommands::partFromEnemy(const _FoughtEnemy& enemy) {
    // Counting comes before parting, because parting may take the ship off the sea.
    // countForAchievements still looks a patrol up by its index.
    countForAchievements(enemy);
    countForTasks(enemy);
    switch (enemy.kind) {
    case _BattlePirate: return partFromPirate(enemy);
    case _BattleBoss: return partFromBoss(enemy);
    case _BattleFriend: return partFromFriend(enemy);
    case _BattleTopPlayer: return partFromTopPlayer(enemy);
    case _BattlePatrol: return partFromPatrol(enemy);
    // Occupations and grabs have no ship to part from here; endBattle has settled them with the
    // contest.
    default: return;
    }
}

void BattleCommands::revivePlayerFleet() {
    GameModel::singleton()->ConsumeGold(goldForRevival, "revive");
    // The paid way differs only in its price; the recovery itself is all in the free one.
    revivePlayerFleetFree();
}

void BattleCommands::revivePlayerFleetFree() {
    Fleet& fleet = player().getFleet();
    fleet.changeSupply(fleet.getSupplyMax());
    fleet.changeSailor(fleet.getSailorMax());
    player().addFullDurable();

    // This is a reference into the scene, so what is erased below is gone from the battle's own
    // list. Losses stand in it with a negative count.
    std::vector<NPCDrop>& gains = BattleScene::singleton()->gains;
    for (const NPCDrop& drop : gains) {
        const Product* product = drop.kind == NPCDrop::goods ? Product::GetProduct(drop.id) : nullptr;
        // A loss of 5 units stands as -5 and puts 5 back into the hold, entered at the product's
        // worth. Entries with a positive count are real gains and stay untouched.
        if (product && drop.count < 0) player().addCargo(drop.id, -drop.count, product->getWorth());
    }
    // They come back once.
    std::erase_if(gains, [](const NPCDrop& drop) { return drop.count < 0; });
}
