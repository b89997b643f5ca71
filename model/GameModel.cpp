/*
 * Owns the objects that make up one game and starts, resets and enters games by calling the many
 * managers that hold the rest. The tables are read from one property list and handed to each
 * manager in turn. A reset replaces the owned objects and clears the managers; after it a new game
 * can be set up, and entering then puts the ship in place and asks the server for awards. Gold is
 * kept here rather than with the player, and spending with a reason is also reported to the
 * tracker.
 */
#include "model/GameModel.h"

#include <array>
#include <sstream>

#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "controller/LoadProgress.h"
#include "foundation/Encode.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/ServerConfig.h"
#include "foundation/TrackMgr.h"
#include "model/AdjutantMgr.h"
#include "model/Adventure.h"
#include "model/CCityManager.h"
#include "model/CForge.h"
#include "model/CShipRemaker.h"
#include "model/FunctionMgr.h"
#include "model/GameRandom.h"
#include "model/NPCStore.h"
#include "model/PartBase.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/PropertyMgr.h"
#include "model/ShipBase.h"
#include "model/SkillBaseMgr.h"
#include "model/SkillTotalMgr.h"
#include "model/Time.h"
#include "model/TreasureExchangeMgr.h"
#include "model/TreasureMgr.h"
#include "model/TreasureSwapMgr.h"
#include "online/AchieveStatistics.h"
#include "online/CAchieve.h"
#include "online/CChatsManager.h"
#include "online/Collect.h"
#include "online/LoginActivity.h"
#include "online/MohoMgr.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/PropertyList.h"
#include "script/StoryMgr.h"
#include "world/AutoSailCityRecord.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshFreeMode.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"

namespace {

constexpr uint32_t homeCity = 2013;
// What a new captain knows of the world. His map is that of the last one.
constexpr std::array<uint32_t, 4> knownCities{2012, 2013, 2015, 2014};

constexpr std::array collectionTables{
    "slk/Record_Mate.slk", "slk/Record_Treasure.slk",  "slk/Record_ship.slk",
    "slk/Record_city.slk", "slk/Record_Commodity.slk",
};

// A file that cannot be read gives an empty value, not an error, so the managers are started in
// either case.
engine::Value readGameData() {
    const std::string path = Encode::singleton()->checkedPath("gamedata/GameData.plist");
    return engine::PropertyList::read(path).value_or(engine::Value());
}

// A pointer and not a static object, so that cleanupSingleton can destroy the game; the next call
// of singleton then builds another.
std::unique_ptr<GameModel> instance;

} // namespace

GameModel::GameModel() : startTime(currentTime()) { beginEmptyGame(); }
// Defined here because the header only declares the owned classes, and a unique_ptr needs the
// whole class to destroy its object.
GameModel::~GameModel() = default;

GameModel* GameModel::singleton() {
    // The pointer is set only when the constructor has finished. Nothing that beginEmptyGame
    // builds may call singleton during this first time, or it would start another game without
    // end.
    if (!instance) instance = std::make_unique<GameModel>();
    return instance.get();
}

void GameModel::cleanupSingleton() { instance.reset(); }

int64_t GameModel::currentTime() { return engine::Clock::seconds(); }

// --- The game's tables ---

void GameModel::loadBasicGameData() {
    initGameDataWithDictionary(readGameData());
    initExcludeRoleNameDic();
}

// Cities need the products, and the later ones look up what the earlier ones have read.
void GameModel::initGameDataWithDictionary(const engine::Value& data) {
    Product::initWithDictionary(data);
    CCityManager::singleton()->initWithDictionary(data);
    ShipBase::initWithDictionary(data);
    PartBase::initWithDictionary(data);
    CForge::singleton()->InitForgeData(data);
    CShipRemaker::singleton()->InitRemakeData(data);
    RefreshFreeMode::initTemplatesWithData(data);
    AdjutantMgr::singleton()->initWithData(data);
    SkillBaseMgr::singleton()->initWithData(data);
    PropertyMgr::singleton()->initTemplatesWithDictionary(data);
    TreasureMgr::singleton()->initTreasures(data);
    LoadProgress::singleton()->LoadSettingFile();
    GameRandom::singleton()->initWithData(data);
    BattleScene::singleton()->InitDropThingData(data);
    TreasureExchangeMgr::singleton()->InitTreasureExchangeData();
    TreasureSwapMgr::singleton()->InitTreasureSwapConditionData();
    ChallengeController::singleton()->initWithData(data);
}

// Reads the file afresh, but hands it to the challenges alone; the other tables stay as they are.
void GameModel::restoreChallengeData() { ChallengeController::singleton()->initWithData(readGameData()); }

void GameModel::checkCollectionSlk() {
    // The paths are not used: the call is made for the check alone.
    for (const char* table : collectionTables) Encode::singleton()->checkedPath(table);
}

void GameModel::readStoryData() { StoryMgr::singleton()->init(); }

void GameModel::initExcludeRoleNameDic() {
    const std::string path = engine::Files::writablePath() + "other/Exclude_Rolename.txt";
    const auto text = engine::Files::readPath(path);
    // Without the list the game goes on, and no words are added.
    if (!text) {
        engine::log("can not open file %s !", path.c_str());
        return;
    }
    std::istringstream lines(*text);
    for (std::string word; std::getline(lines, word);) {
        // Lines are split at the line feed, so a file with Windows line ends leaves a carriage
        // return on each word. It goes before the test for empty, as a blank line there still
        // holds that one character.
        if (word.ends_with('\r')) word.pop_back();
        if (!word.empty()) CChatsManager::singleton()->addSensitiveWord(word);
    }
}

// --- A game begins ---

void GameModel::beginEmptyGame() {
    // Each assignment destroys the object of the game before, so pointers taken from the getters
    // earlier must not be used afterwards.
    time = std::make_unique<Time>();
    player = std::make_unique<Player>();
    // The ship is given a bare pointer to the player: he has to be made first, and the two have to
    // be replaced together.
    myPlayer = engine::make<MyPlayer>(player.get());
    sceneMap = std::make_unique<SceneMap>();
    adventure = std::make_unique<Adventure>();
    player->setRoleID(LoadProgress::singleton()->LoadRoleIDFromPilst());
}

void GameModel::resetGameData() {
    // Cleared first: from here on the state is no longer the player's own, until beginOwnGame says
    // so.
    ownGame = false;
    gold = 0;
    AdjutantMgr::singleton()->removeAll();
    AdjutantMgr::singleton()->resetMaxLimit();
    NPCStore::singleton()->clear();
    PirateShipMgr::singleton()->clear();
    // The switches of FunctionMgr are not touched by this reset; its initState does that.
    beginEmptyGame();
    CCityManager* cities = CCityManager::singleton();
    cities->clearCityState();
    cities->balance();
    cities->autoTrade();
    LoginActivity::singleton()->clear();
    AchieveStatistics::singleton()->Clear();
    CAchieve::singleton()->Clear();
    Collect::singleton()->clearAllCollection();
    SkillTotalMgr::singleton()->updateNpcSkills();
}

void GameModel::initNewGameInfo() {
    // Expects the clean state that resetGameData leaves, and only adds what a first day needs.
    beginOwnGame();
    player->setMoney(0);
    player->setPrestige(0);
    player->setAppStoreEvaluate(0);
    AdjutantMgr::singleton()->refresh(_AdjutantRefreshFree);

    const CCityManager* cities = CCityManager::singleton();
    // A home that the tables lack is passed over, and then the player's city and the ship's
    // position stay as they were.
    if (const City* home = cities->GetCity(homeCity)) {
        player->setInCityID(home->getID());
        myPlayer->position = home->getPort();
    }
    const City* last = nullptr;
    for (const uint32_t id : knownCities) {
        City* city = cities->GetCity(id);
        if (!city) continue;
        city->setShowCity(true);
        // Ends as the last city that was found: 2014, or 2015 if the tables lack 2014.
        last = city;
    }
    if (last) sceneMap->loadByMapID(last->getMapID());
    PirateShipMgr::singleton()->bossRefresh();
    PirateShipMgr::singleton()->dismissTaskBosses();
    NpcMgr::singleton()->generateNpc(last);
    AutoSailCityRecord::singleton()->clearUp();

    updateFunctions();
    updateStore();
    SkillTotalMgr::singleton()->updatePlayerSkills();
    SkillTotalMgr::singleton()->updateNpcSkills();
}

void GameModel::enterGame() {
    // At sea only a message goes out, and neither map nor position is set here. In port both come
    // from the city; if its number is unknown, they stay as they are.
    if (player->getOutsail()) {
        BWPostMessage(messageSailFromRecord);
    } else if (const City* city = CCityManager::singleton()->GetCity(player->getInCityID())) {
        sceneMap->loadByMapID(city->getMapID());
        myPlayer->position = city->getPort();
    }
    ServerConfig::singleton()->changeServerConnect();
    updateStore();
    updateFunctions();
    PackSend::singleton()->sendQueryLoginAwardLogToday();
    PackSend::singleton()->sendRequestGetAwardsLog();
    MohoMgr::singleton()->compensateForWaiting();
}

void GameModel::updateStore() { NPCStore::singleton()->refill(); }

void GameModel::updateFunctions() {
    // The standing functions come first, so that among the mine islands ResourceFight has the last
    // word on them.
    FunctionMgr::singleton()->openStanding();
    if (PirateShipMgr::singleton()->getMode() == _gameModeMine)
        ResourceFight::singleton()->dealFunctionInResFight();
}

void GameModel::updateScene(float dt) {
    // The player goes first, so the pirates and the other ships work with his state of this frame.
    myPlayer->update(dt);
    PirateShipMgr::singleton()->update(dt);
    NpcMgr::singleton()->update(dt);
}

// --- Gold ---

void GameModel::ChangeGold(_AddOrSub operation, uint32_t amount) {
    // Beyond the field's range it is a negative number that somebody handed on.
    if (amount > uint32_t(INT32_MAX)) return;
    // A -5 handed on as unsigned arrives as 4294967291 and has been dropped above. An operation
    // that is neither of the two changes nothing.
    if (operation == _Add) gold += amount;
    if (operation == _Sub) gold -= amount;
}

void GameModel::ConsumeGold(int32_t amount, const std::string& reason) {
    // The amount is signed here, and a negative one would add gold. Zero is dropped as well, so
    // that no empty spending is recorded.
    if (amount < 1) return;
    gold -= amount;
    TrackMgr::singleton()->addRawConsumeRecord(reason, 0, amount, 0, 0, 0);
}
