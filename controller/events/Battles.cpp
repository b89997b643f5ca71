/*
 * Turns messages about encounters into battles, and the end of a battle back into sailing or a
 * return to port. A battle under the player's orders is set up by one of the meet overloads or by
 * fightForIsland, shown by battleDesk, and finished later in onBattleEnd. An automatic one is
 * decided within a single call: attack gets the result, settle reports it, and loseAutomatically
 * deals with a defeat. Both ways share the one BattleScene, from which the handlers read kind,
 * outcome, index and experience afterwards. The table at the end ties each message to its handler.
 */
#include "battle/BattleCentres.h"
#include "battle/BattleScene.h"
#include "battle/BuffSkillMgr.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/EventText.h"
#include "controller/GameNotices.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/SeaMusic.h"
#include "foundation/EngineExtension.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "online/CFloatMsg.h"
#include "online/PackSend.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameView.h"
#include "world/BossShip.h"
#include "world/MineIslandMgr.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshFreeMode.h"
#include "world/ResourceFight.h"
#include "world/Robot.h"
#include "world/SceneMap.h"

// The captain meets somebody, and fights him with his own orders or leaves that to his officer.

using engine::Value;

namespace {

// The world's boss is met by a number of his own.
constexpr auto worldBoss = ShipKind(8);

BattleScene& battle() { return *BattleScene::singleton(); }
SkillTotalMgr& skills() { return *SkillTotalMgr::singleton(); }
PirateShipMgr& pirates() { return *PirateShipMgr::singleton(); }
uint32_t seaID() { return seaDesk().getCurMapID(); }

// One of those who sail from port to port.
template <class Fleet>
const Fleet* fleetAt(int32_t index) {
    // Null also when the fleet at this index is of another class, so a friend's index sent with
    // the wrong kind starts no battle.
    return dynamic_cast<const Fleet*>(NpcMgr::singleton()->fleetAtIndex(index));
}

// The text travels with the message to onBackToCity in Voyages.cpp, which hands it to the view.
void backToPort() { BWPostMessage(messageBackToCity, StringObjectWithFormat("battle end")); }

// --- With his own orders: each sets up the battle, if somebody is there ---

void meet(const PirateShip* pirate) {
    skills().updateNpcSkills();
    if (!pirate) return;
    TrackMgr::singleton()->addTrackAction(_TrackFightPirate);
    battle().InitScene(pirate->templateID, battleCentre(seaID(), BattleCentre::anyone), pirate->position,
                       pirate->fleetSize, _BattlePirate);
}

void meet(const BossShip* boss) {
    if (!boss) return;
    TrackMgr::singleton()->addTrackAction(_TrackFightBoss);
    // A boss's skills follow from his template and his price. As in the other overloads, they are
    // prepared before the scene is set up.
    skills().initNpcSkillsByBoss(boss->templateID, boss->price);
    battle().InitScene(boss->templateID, battleCentre(seaID(), BattleCentre::boss), boss->position, boss->fleetSize,
                       _BattleBoss);
}

void meet(const FriendShip* fleet) {
    if (!fleet) return;
    TrackMgr::singleton()->addTrackAction(_TrackFightFriend);
    skills().initNpcSkillsByFriend(fleet->owner.adjutant.skills, fleet->owner.adjutant.military);
    // InitScene may refuse a fleet, and the script hears of the challenge only when it has
    // accepted.
    if (battle().InitScene(fleet)) ScriptMgr::singleton()->onChallengeFriend();
}

void meet(const TopAchieveShip* fleet) {
    if (!fleet) return;
    TrackMgr::singleton()->addTrackAction(_TrackFightChiece);
    // Here skills and military belong to the owner himself, while a friend's come from the owner's
    // adjutant. The script gets the same call for both.
    skills().initNpcSkillsByAchieve(fleet->owner.skills, fleet->owner.military);
    if (battle().InitScene(fleet)) ScriptMgr::singleton()->onChallengeFriend();
}

void meetWorldBoss() {
    const _worldBossAdjust& boss = RefreshFreeMode::singleton()->getAdjustWorldBossInfo();
    // The flag turns true once the total reaches the limit: with a limit of 10, 9 gives false and
    // 10 gives true.
    skills().initWorldbossSkills(uint32_t(boss.shipID), boss.totalInvigorate >= boss.invigorateLimit);
    battle().InitWorldBossScene();
}

void onEncounterPirateManual(const Value& content) {
    EventText text(content);
    // The message holds the index first and the kind second. Each read takes the next number, so
    // the order of the reads must match.
    const int32_t index = text.number(-1);
    seaDesk().myPlayerStopAction();
    // Whoever leaves the game in the middle of the battle comes back to here.
    recordDesk().saveQuietly();
    const ShipKind kind{text.number(-1)};
    switch (kind) {
    case ShipKind::Pirate: meet(pirates().currentPirateAtIndex(index)); break;
    case ShipKind::Boss: meet(pirates().bossAtIndex(index)); break;
    case ShipKind::Friend: meet(fleetAt<FriendShip>(index)); break;
    case ShipKind::TopAchieve: meet(fleetAt<TopAchieveShip>(index)); break;
    default:
        // A kind that is none of the five ends here, with no battle shown.
        if (kind != worldBoss) return;
        meetWorldBoss();
    }
    // Whoever has gone meanwhile leaves the way free.
    if (!battleDesk().showBattle(index)) GameView::singleton()->ActiveWorldLayer();
}

// --- For a mine island: only one that is free or somebody else's ---

void fightForIsland(const Value& content, _BattleCreateType kind) {
    // The message holds the island's id and then the point touched; the grade is not in it but
    // comes from the ResourceFight. All conditions are checked before anything changes, so a
    // refused request leaves the ship sailing and the contest untouched.
    EventText text(content);
    ResourceFight* contest = ResourceFight::singleton();
    const _mineIslandGrade grade = contest->getAtGrade();
    const int32_t id = text.number(-1);
    const engine::Point touched = text.point();
    const MineIsland* island = MineIslandMgr::singleton()->getMineIslandByGradeAndID(grade, id);
    if (pirates().getMode() != _gameModeMine || !island || player().getFleet().isEmpty()) return;
    const bool isOthers = island->getIslandState() == _islandOthers && island->isHeld();
    // A free island can be occupied but not robbed: with _islandFree and _BattleGrab both flags
    // are false and the request ends. Somebody else's island allows both kinds, provided it is
    // held.
    const bool isFree = island->getIslandState() == _islandFree && kind == _BattleOccupy;
    if (!isOthers && !isFree) return;

    seaDesk().myPlayerStopAction();
    // Names the target by grade, id and holder for the contest, before its preparations for the
    // battle begin.
    contest->setHitObject({grade, id, island->occupier.roleID});
    const bool isGrab = kind == _BattleGrab;
    TrackMgr::singleton()->addTrackAction(isGrab ? _TrackResourceGrabFight : _TrackResourceOccupyFight);
    // The contest is called twice for each kind, here before the scene is set up and again after
    // it. Keep each pair on its own side of InitScene, and showBattle last.
    if (isGrab) contest->preDealGrabBattle();
    else contest->preTakeoffLose();
    if (isOthers) {
        // The holder's adjutant defends the island, and the scene is found by the island's id. A
        // free island is defended by pirates instead, so there the first argument is the template
        // of the grade's pirates and their number is passed too.
        const _MineAdjutant& officer = island->occupier.adjutant;
        skills().initNpcSkillsByMineOccupyAdjutant(officer.skills, officer.military);
        battle().InitScene(id, touched, kind);
    } else {
        skills().updateNpcSkills();
        battle().InitScene(MineIslandMgr::singleton()->mineDataByGrade(grade).pirateID, BattleScene::mineField,
                           touched, int32_t(island->getPirateCount()), kind);
    }
    if (isGrab) contest->onEnterGrabBattle();
    else contest->onEnterOccupyBattle();
    battleDesk().showBattle(id);
}

// --- His officer fights ---

void announceVictory() {
    // Only the experience counts in this notice; the name stays empty. It is read from the scene,
    // so the automatic battle must be over by now.
    notify(ObserverKind::Battle, &GameListener::AutoAttackWin,
           _GameAdjutantAddExp{"", int32_t(battle().experience)});
}

// Somebody has to sail him home.
void loseAutomatically(bool withFleet) {
    notify(ObserverKind::Battle, &GameListener::AutoAttackFailure);
    // Runs before the ships are counted below, so that the count shows what the defeat has left.
    if (withFleet) battle().ClearAllObjFailure();
    constexpr uint32_t sloop = 111001;
    // Three cases: without a ship the player gets a new sloop; with ships but an empty fleet his
    // first one, index 0, joins it; with a fleet left nothing is added.
    if (player().numOfShips() == 0) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(sloop));
    else if (player().getFleet().isEmpty()) player().addExistingShipToFleet(0);
    backToPort();
}

// Answers whether he has won.
bool settle(_BattleCreateType kind, int32_t slot, uint32_t shipTypeID, int32_t result) {
    // Any result but 1 counts as lost.
    constexpr int32_t won = 1;
    battleDesk().partFromEnemy({kind, slot, shipTypeID, result == won ? _OverWon : _OverLost, true});
    if (result == won) announceVictory();
    return result == won;
}

bool attack(PirateShip& pirate, int32_t slot, _BattleCreateType kind) {
    TrackMgr::singleton()->addTrackAction(kind == _BattleBoss ? _TrackFightBoss : _TrackFightPirate);
    const uint32_t type = pirate.templateID;
    // The battle is an argument of settle, so it has been fought before settle starts to report
    // it.
    if (settle(kind, slot, type, battle().AutoAttackNPC(type, pirate.fleetSize))) return true;
    loseAutomatically(true);
    // Only a pirate who has won is sent on from here.
    pirate.BegienNavigation();
    return false;
}

void attack(BossShip* boss, int32_t slot) {
    // A boss goes through the same steps as a pirate, and the kind keeps their tracks apart. The
    // news of the kill goes out only after a victory.
    if (boss && attack(*boss, slot, _BattleBoss)) CFloatMsg::singleton()->PushForKillBoss(boss);
}

void attack(const FriendShip* fleet, int32_t slot) {
    if (!fleet) return;
    TrackMgr::singleton()->addTrackAction(_TrackFightFriend);
    // False spares the player the call of ClearAllObjFailure, but he is still brought back to
    // port, and with a ship.
    if (!settle(_BattleFriend, slot, fleet->shipTypeID, battle().AutoAttackFriend(fleet))) loseAutomatically(false);
}

void onEncounterPirateAuto(const Value& content) {
    // The news of the battle holds the ship again.
    GameView::singleton()->ActiveWorldLayer();
    EventText text(content);
    const int32_t index = text.number(-1);
    // Top achievers and the world's boss have no automatic battle: they fall to the default and
    // nothing is fought.
    switch (ShipKind(text.number(-1))) {
    case ShipKind::Pirate:
        if (PirateShip* pirate = pirates().currentPirateAtIndex(index)) attack(*pirate, index, _BattlePirate);
        return;
    case ShipKind::Boss: return attack(pirates().bossAtIndex(index), index);
    case ShipKind::Friend: return attack(fleetAt<FriendShip>(index), index);
    default: return;
    }
}

// --- The player has seen how it ended ---

// Whoever is still there sails on.
void sendOn(const BattleScene& fought) {
    // A pirate is sent on whatever the outcome, if one is still found at the index. A boss is
    // treated differently below.
    if (fought.kind == _BattlePirate || fought.kind == _BattlePatrol) {
        if (PirateShip* pirate = pirates().currentPirateAtIndex(fought.encounterIndex)) pirate->BegienNavigation();
    }
    BossShip* boss = fought.kind == _BattleBoss ? pirates().bossAtIndex(fought.encounterIndex) : nullptr;
    // A beaten boss is not sent on. After any other outcome he sails on, except a task's boss who
    // has won: he is made inactive.
    if (!boss || fought.over == _OverWon) return;
    // A task's boss has done what he was there for.
    if (fought.over == _OverLost && RefreshFreeMode::checkShipIsTaskBoss(boss->templateID)) boss->active = false;
    else boss->BegienNavigation();
}

void onBattleEnd(const Value&) {
    // A reference to the one scene, not a copy: if a call below changed the scene, the lines after
    // it would see the new values.
    const BattleScene& fought = battle();
    playSeaMusic(seaID());
    sendOn(fought);
    // The port's screen takes the place of the battlefield.
    if (fought.over == _OverLost) return backToPort();

    // A lost battle has returned by now, so from here on it was won or ended in some other way.
    // That is why the victory is tested again.
    const BossShip* boss = fought.kind == _BattleBoss ? pirates().bossAtIndex(fought.encounterIndex) : nullptr;
    if (boss && fought.over == _OverWon) CFloatMsg::singleton()->PushForKillBoss(boss);
    if (fought.over == _OverWon && fought.kind == _BattleOccupy) notices().updateIslandState(fought.encounterIndex);
    // Unlike a defeat, this does not end the handler: the steps below also run after a battle with
    // the world's boss.
    if (fought.kind == _BattleWorldBoss) backToPort();
    GameModel::singleton()->getSceneMap()->exitMineFight();
    GameView::singleton()->exitBattlefield(fought.kind, fought.over);
    PackSend::singleton()->sendRequestFriendsMSG(true);
    // Defeats return earlier and are not counted here.
    BuffSkillMgr::singleton()->addBattleCount();
}

constexpr MessageHandler events[] = {
    {messageEncounterManual, onEncounterPirateManual},
    {messageEncounterAuto, onEncounterPirateAuto},
    {messageBattleEnd, onBattleEnd},
    {messageOccupyIsland, [](const Value& island) { fightForIsland(island, _BattleOccupy); }},
    {messageGrabIsland, [](const Value& island) { fightForIsland(island, _BattleGrab); }},
    {messageBuffOver, [](const Value&) { notify(ObserverKind::BuffSkill, &GameListener::eventBuffOverDur); }},
    {messageBuffStatus,
     [](const Value&) { notify(ObserverKind::BuffSkill, &GameListener::eventUpdateBuffStatus); }},
};

} // namespace

// With constinit the table is complete before any constructor of a global runs, so it can be used
// at any time during start-up.
constinit const MessageTable battleEvents = events;
