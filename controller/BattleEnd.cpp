#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/Notify.h"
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

constexpr int32_t reviveGold = 10;

// The contest for the mine islands goes on with this outcome.
void settleIsland(const BattleScene& battle) {
    ResourceFight* contest = ResourceFight::singleton();
    const int32_t island = battle.encounterIndex;
    if (battle.kind == _BattleOccupy) {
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
    if (battle.over != _OverWon || (!isGrab && battle.kind != _BattleOccupy)) return;
    const int32_t kind = isGrab ? _todayActivityIslandGrabbed : _todayActivityIslandTaken;
    const _mineIslandGrade grade = ResourceFight::singleton()->getAtGrade();
    const _TodayActivityData* activity = TodayActivity::singleton()->findOpen(kind, grade);
    TodayActivityStatistic* counted = TodayActivityStatistic::singleton();
    if (!activity) return;
    // The first island that he takes pays, and some of those from which he grabs.
    if (isGrab ? randomIntBetween(0, 99) >= activity->chance : counted->GetMineActivityData(kind, grade) > 0)
        return;
    notices().NoticeAttackInfo(
        {.kind = _BattleInfo::honourDrop, .value = int32_t(things::medal), .count = activity->factor});
    player().addMaterialProperty(things::medal, activity->factor);
    BattleScene::singleton()->AddDropToRecord(NPCDrop::prop, things::medal, activity->factor);
    if (!isGrab) counted->AccumulateActivity(kind, grade, 1);
}

void reportWorldBoss(const BattleScene& battle) {
    if (battle.kind != _BattleWorldBoss) return;
    PackSend::singleton()->sendDefendActivityHurt(int32_t(battle.side(_CampEnemy).damage), 1);
    RefreshFreeMode::singleton()->getAdjustWorldBossInfo() = {};
}

// --- Whom he has fought: he is counted, hears of it, and leaves the sea when he is beaten ---

// The player's own letters come from the other captain. Role 0 is the player as the one who gets it.
void write(int64_t to, int64_t from, const std::string& text, _PlatformType platform = _PlatformGame) {
    PackSend::singleton()->sendSystemMessage(platform, to, text, nullptr, from);
}

void partFromPirate(const BattleScene& battle, uint32_t shipTypeID, bool hasWon) {
    AchieveStatistics::singleton()->AddStatisticsKillPriate(shipTypeID, hasWon);
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    if (!hasWon) return;
    if (battle.kind == _BattlePirate) pirates->deletePirateByIndex(battle.encounterIndex);
    else if (BossShip* boss = pirates->bossAtIndex(battle.encounterIndex)) boss->active = false;
}

void partFromFriend(const BattleScene& battle, bool hasWon) {
    AchieveStatistics::singleton()->AddStatisticsKillFriends(hasWon);
    // He sails on when the connection is lost meanwhile.
    FriendShipStrategy* friends = FriendShipStrategy::singleton();
    const auto* fleet = dynamic_cast<const FriendShip*>(friends->currentShipAtIndex(battle.encounterIndex));
    if (!fleet) return;
    const UserInfo* owner = SocialInfo::singleton()->getUserInfoAtID(fleet->owner.platformID);
    if (owner && owner->roleID > 0 && (hasWon || battle.over == _OverLost)) {
        const std::string name = captainName(SocialInfo::singleton()->getPlatformName(), player().getRoleID());
        write(owner->roleID, player().getRoleID(),
              StringWithFormat(BWLocalizedString(hasWon ? "STRING_8069" : "STRING_8070"), name), _PlatformFacebook);
    }
    if (hasWon) friends->removeFromSea(std::string(fleet->name));
}

void partFromPatrol(const BattleScene& battle, bool hasWon) {
    const _mineIslandGrade grade = ResourceFight::singleton()->getAtGrade();
    const PirateShip* pirate = PirateShipMgr::singleton()->currentPirateAtIndex(battle.encounterIndex);
    const auto* patrol = dynamic_cast<const MineNpcShip*>(pirate);
    if (!patrol) return;
    const int64_t holder = patrol->occupier.roleID, own = player().getRoleID();
    if (holder > 0) {
        const int32_t port = int32_t(ResourceFight::getPortID(grade));
        AchieveStatistics::singleton()->AddStatisticsKillMineProtectedBoat(port, hasWon);
        write(holder, own, BWLocalizedString(hasWon ? "STRING_8091" : "STRING_8089"));
    }
    write(own, holder,
          StringWithFormat(BWLocalizedString(hasWon ? "STRING_8093" : "STRING_8092"),
                           ResourceFight::getAtGradeName(grade)));
}

void partFromTopPlayer(BattleScene& battle, bool hasWon) {
    FloatMessage::showContent(BWLocalizedString(hasWon ? "STRING_4078" : "STRING_4077"));
    const std::vector<_AchieveTopPlayer>& best = CAchieve::singleton()->getTopPlayers();
    const auto rival = std::ranges::find(best, battle.enemyName, &_AchieveTopPlayer::name);
    if (rival != best.end()) {
        write(player().getRoleID(), rival->roleID, BWLocalizedString(hasWon ? "STRING_4080" : "STRING_4079"));
        write(rival->roleID, player().getRoleID(), BWLocalizedString(hasWon ? "STRING_4081" : "STRING_4082"));
    }
    if (!hasWon) return;
    AchievementStrategy::singleton()->removeFromSea(battle.enemyName);
    battle.setDefiantCount(battle.getTodayDefiantCount() + 1);
    battle.defiantTime = gameClock().getServerTime();
}

void partFromEnemy(BattleScene& battle) {
    const bool hasWon = battle.over == _OverWon;
    const BattleShip* flagship = battle.side(_CampEnemy).flagship;
    const uint32_t shipTypeID = flagship ? flagship->id : 0;
    switch (battle.kind) {
    case _BattlePirate:
    case _BattleBoss: partFromPirate(battle, shipTypeID, hasWon); break;
    case _BattleFriend: return partFromFriend(battle, hasWon);
    case _BattleTopPlayer: return partFromTopPlayer(battle, hasWon);
    case _BattlePatrol: partFromPatrol(battle, hasWon); break;
    case _BattleOccupy: break;
    default: return;
    }
    if (hasWon && shipTypeID != 0) ScriptMgr::singleton()->addKillCount(shipTypeID);
}

} // namespace

void BattleCommands::endBattle() {
    BattleScene* battle = BattleScene::singleton();
    if (!battle->active) return;
    RefreshFreeMode::singleton()->worldBossFight = false;
    battle->ExitScene();
    if (battle->kind != _BattleChallenge) GameModel::singleton()->getMyPlayer()->position = battle->seaPosition;
    settleIsland(*battle);
    payActivity(*battle);
    reportWorldBoss(*battle);
    partFromEnemy(*battle);
    notify(ObserverKind::Battle, &GameListener::eventEndBattle);
}

void BattleCommands::revivePlayerFleet() {
    GameModel::singleton()->ConsumeGold(reviveGold, "revive");
    revivePlayerFleetFree();
}

void BattleCommands::revivePlayerFleetFree() {
    Fleet& fleet = player().getFleet();
    fleet.changeSupply(fleet.getSupplyMax());
    fleet.changeSailor(fleet.getSailorMax());
    player().addFullDurable();

    std::vector<NPCDrop>& gains = BattleScene::singleton()->gains;
    for (const NPCDrop& drop : gains) {
        const Product* product = drop.kind == NPCDrop::goods ? Product::GetProduct(drop.id) : nullptr;
        if (product && drop.count < 0) player().addCargo(drop.id, -drop.count, product->getWorth());
    }
    // They come back once.
    std::erase_if(gains, [](const NPCDrop& drop) { return drop.count < 0; });
}
