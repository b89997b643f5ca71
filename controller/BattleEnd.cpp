#include "battle/BattleScene.h"
#include "controller/BattleCommands.h"
#include "controller/Notify.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Product.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshFreeMode.h"
#include "world/ResourceFight.h"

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

// Who is beaten leaves the sea.
void clearSea(const BattleScene& battle) {
    if (battle.over != _OverWon) return;
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    if (battle.kind == _BattlePirate) pirates->deletePirateByIndex(battle.encounterIndex);
    if (battle.kind == _BattleBoss) {
        if (BossShip* boss = pirates->bossAtIndex(battle.encounterIndex)) boss->active = false;
    }
}

} // namespace

void BattleCommands::endBattle() {
    BattleScene* battle = BattleScene::singleton();
    if (!battle->active) return;
    RefreshFreeMode::singleton()->worldBossFight = false;
    battle->ExitScene();
    if (battle->kind != _BattleChallenge) GameModel::singleton()->getMyPlayer()->position = battle->seaPosition;
    settleIsland(*battle);
    clearSea(*battle);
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
