/*
 * Puts the program's shared managers back to their beginning between tests. Most are destroyed and
 * built again in place, the others go through their own cleanupSingleton(). The order matters:
 * settings first, then the owners of threads and the work they have posted, then view and
 * controller, then the remaining managers, and the game model last.
 */
#include "tests/NewManagers.h"

#include <memory>

#include "battle/BattleScene.h"
#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "controller/GameRecord.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/EngineExtension.h"
#include "foundation/ServerConfig.h"
#include "foundation/TrackMgr.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/CForge.h"
#include "model/CShipRemaker.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/GameRandom.h"
#include "model/NPCStore.h"
#include "model/PropertyMgr.h"
#include "model/QuotationGenerator.h"
#include "model/SkillBaseMgr.h"
#include "model/SkillTotalMgr.h"
#include "model/Storage.h"
#include "model/TreasureExchangeMgr.h"
#include "model/TreasureMgr.h"
#include "model/TreasureSwapMgr.h"
#include "online/AchieveStatistics.h"
#include "online/CAchieve.h"
#include "online/CChatsManager.h"
#include "online/CFloatMsg.h"
#include "online/CInviteCode.h"
#include "online/CLeaderRank.h"
#include "online/CVipManager.h"
#include "online/Collect.h"
#include "online/ExchangeActivity.h"
#include "online/LoginActivity.h"
#include "online/Lottery.h"
#include "online/MohoMgr.h"
#include "online/PackSend.h"
#include "online/ProtectActivityMgr.h"
#include "online/RechargeMgr.h"
#include "online/SailFundActivity.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "online/SocialInfo.h"
#include "online/TodayActivity.h"
#include "online/TodayActivityStatistic.h"
#include "online/TreasureBoxMgr.h"
#include "platform/engine/MainThread.h"
#include "platform/engine/UserDefaults.h"
#include "script/ScriptMgr.h"
#include "script/StoryMgr.h"
#include "script/TasklogMgr.h"
#include "ui/city/TradeRecord.h"
#include "ui/frame/GameView.h"
#include "world/AutoSailCityRecord.h"
#include "world/MineIslandMgr.h"
#include "world/NpcMgr.h"
#include "world/NpcStrategy.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshFreeMode.h"
#include "world/ResourceFight.h"
#include "world/SeaEventMgr.h"

namespace {

// The new object stands at the old address, so pointers to a manager that others have kept still
// lead to a living one. The fold goes from left to right and finishes one manager before it
// touches the next, so that a destructor or constructor which calls another listed manager finds
// it built.
template <class... Managers>
void renew() {
    ((std::destroy_at(Managers::singleton()), std::construct_at(Managers::singleton())), ...);
}

} // namespace

void renewManagers() {
    // Before any manager is built, so that a constructor which reads settings gets the reloaded
    // ones.
    engine::UserDefaults::reload();
    // Whoever has threads ends them, before the bus goes to which they post.
    renew<ScriptMgr, BSDAsyncSocket>();
    // With their owners renewed, what was posted until now runs here, while the old view,
    // controller and model still stand; left for later, it would run in the next test.
    engine::MainThread::runPosted();
    GameView::cleanupSingleton();
    GameController::cleanupSingleton();
    renew<EngineExtension>();

    SocialInfo::cleanupSingleton();
    // The order is by name, not by need: a constructor that asks a manager further down finds it
    // as the last test left it. A manager missing here carries its state into the next test.
    renew<AchieveStatistics, AchievementStrategy, AdjutantMgr, AutoSailCityRecord, BattleScene, BuffSkillMgr,
          CAchieve, CChatsManager, CCityManager, CFloatMsg, CForge, CInviteCode, CLeaderRank, CShipRemaker,
          CVipManager, ChallengeController, Collect, ExchangeActivity, FriendShipStrategy, FunctionMgr, GameRandom,
          GameRecord, LoginActivity, Lottery, MineIslandMgr, MohoMgr, NPCStore, NpcMgr, PackSend, PirateShipMgr,
          PropertyMgr, ProtectActivityMgr, QuotationGenerator, RechargeMgr, RefreshFreeMode, ResourceFight,
          SailFundActivity, SaleActivity, SeaEventMgr, ServerConfig, ShoppingMall, SkillBaseMgr, SkillTotalMgr,
          Storage, StoryMgr, TasklogMgr, TodayActivity, TodayActivityStatistic, TrackMgr, TradeRecord,
          TreasureBoxMgr, TreasureExchangeMgr, TreasureMgr, TreasureSwapMgr>();
    // Last, since destructors above may still ask the old model.
    GameModel::cleanupSingleton();
}
