/*
 * Moves the captain between port and sea and from one sea to another, as messages ask for it.
 * Departures from a city and from a saved record share putToSea, while a change of sea loads the
 * new map directly. The handlers work on the same scene map, the same ship and the player's port,
 * so the order of their steps matters. Arriving, returning to port and leaving a city do nothing
 * while the game state is 0, which is what leaving the game sets.
 */
#include "controller/CityCommands.h"
#include "controller/EventText.h"
#include "controller/GameController.h"
#include "controller/MessageTable.h"
#include "controller/MineCommands.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SeaCommands.h"
#include "controller/SeaMusic.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "ui/frame/GameView.h"
#include "ui/sea/AreaMap.h"
#include "world/AutoSail.h"
#include "world/AutoSailCityRecord.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

// The captain comes into port, sets sail, and sails from one sea to another.

using engine::Value;

namespace {

SceneMap& sea() { return *GameModel::singleton()->getSceneMap(); }
MyPlayer& ship() { return *GameModel::singleton()->getMyPlayer(); }

// --- Into port ---

void onArriveAtCity(const Value& content) {
    const uint32_t id = EventText(content).id();
    const City* city = CCityManager::singleton()->GetCity(id);
    if (playerDesk().getGameState() == 0 || !city) return;
    // A mine port is not entered: its listeners get the id, and the player is not put in port.
    if (city->isMinePort())
        return notify(ObserverKind::MineIslandArrivedPort, &GameListener::eventMineIslandArrivedProt, int32_t(id));
    player().inPort(city);
    seaDesk().myPlayerStopAction();
    GameView::singleton()->enterCity(id);
}

void onBackToCity(const Value& content) {
    if (playerDesk().getGameState() == 0) return;
    // The view changes only if returnToPort agrees. The text comes from the sender, such as
    // "battle end" after a battle.
    if (cityDesk().returnToPort()) GameView::singleton()->backToCity(player().getInCityID(), content.text());
}

// --- To sea ---

void putToSea(const City* city, uint32_t mapID, bool entering) {
    // Leaving port comes first, so a caller has to ask for the city before the call, as both do in
    // their arguments or earlier.
    player().outPort();
    GameController::singleton()->beginDay();
    sea().loadByMapID(mapID);
    ship().normalSpeed();
    GameView::singleton()->setSailFromCity(mapID, entering);
    NpcMgr::singleton()->generateNpc(city);
}

void onSetSailFromCity(const Value&) {
    if (playerDesk().getGameState() == 0) return;
    // Saved before anything changes, so the record still has him in port.
    recordDesk().saveRecord();
    const City* city = player().getInCity();
    if (!city) return;
    // He starts at the city's port. A departure from a record sets no position and keeps the one
    // he has.
    ship().position = city->getPort();
    putToSea(city, city->getMapID(), false);
    SeaEventMgr::singleton()->generateEvents();
}

// Where the record has left him. It names the sea before it tells which ports and functions are open.
void onSetSailFromRecord(const Value&) {
    // Not idle, though the number stays the same: setMapID runs again now that the ports and
    // functions are known.
    sea().setMapID(sea().getMapID());
    putToSea(player().getInCity(), sea().getMapID(), true);
    SeaEventMgr::singleton()->generateEvents();
}

// --- From sea to sea ---

void onChangeMap(const Value& content) {
    EventText text(content);
    // The old sea must be read before loadByMapID replaces it. The message holds the new map
    // first, then the point where the ship arrives.
    const uint32_t before = sea().getMapID(), mapID = text.id();
    // Maps count from 1 to areas; 0 and anything above are ignored.
    if (mapID < 1 || mapID > PirateShipMgr::areas) return;
    GameView* view = GameView::singleton().get();
    // Leaving or entering the mine waters counts as passing through them, and the view gets a
    // fixed value. Between two other seas it gets the number that the area map uses for the sea
    // left behind.
    const bool isThroughMines = before == SceneMap::mineMap || mapID == SceneMap::mineMap;
    view->from_list_map_id =
        isThroughMines ? GameView::throughMineWaters : int32_t{AreaMap::convertMapToListMap(before)};
    ship().position = text.point();
    seaDesk().myPlayerStopAction();
    sea().loadByMapID(mapID);
    // The mine waters need their islands from the server, for the grade set beforehand, for
    // instance in onEnterMineFromMap. Other seas get their music instead.
    if (mapID == SceneMap::mineMap)
        PackSend::singleton()->sendResourceFightAllMine(ResourceFight::singleton()->getAtGrade());
    else playSeaMusic(mapID);
    view->changeMap(mapID);
}

// Whoever holds an island there comes to it.
void onEnterMineFromMap(const Value& content) {
    constexpr engine::Point entry{1000, 1000};
    const int32_t grade = EventText(content).number(_mineIslandNone);
    // Keeps the cast below within the grades, 0 to numberOfMineGrades - 1.
    if (grade < 0 || grade >= numberOfMineGrades) return;
    ResourceFight* contest = ResourceFight::singleton();
    contest->setAtGrade(_mineIslandGrade(grade));
    const _playerMineIsland& own = contest->getMyIslandInfo();
    // Both must hold: with island 4 in grade 2 he comes to that island when he enters grade 2, but
    // to (1000, 1000) when he enters grade 1.
    const bool isThere = own.grade == grade && own.islandID >= 0;
    GameView::singleton()->setEnterMineFromMap(isThere ? mineDesk().getReachablePointByIslandID(own.islandID)
                                                       : entry);
}

// --- By itself ---

void onAutoSailStart(const Value& content) {
    GameView::singleton()->autoSailStart();
    const uint32_t goal = EventText(content).id();
    AutoSail voyage(&ship(), goal);
    // Goal 0 names no city: the voyage then follows the route kept by AreaMap.
    if (goal == 0) {
        voyage.generateSailingActionsbyPath(AreaMap::route);
    } else {
        // The city is recorded only if init succeeds, but the sailing actions are generated in
        // either case.
        if (voyage.init()) AutoSailCityRecord::singleton()->addCityToList(CCityManager::singleton()->GetCity(goal));
        voyage.generateSailingActions();
    }
    notify(ObserverKind::Sail, &GameListener::eventOnAutoSail);
}

constexpr MessageHandler events[] = {
    {messageArriveAtCity, onArriveAtCity},
    {messageSetSailFromCity, onSetSailFromCity},
    {messageBackToCity, onBackToCity},
    {messageChangeMap, onChangeMap},
    {messageSailFromRecord, onSetSailFromRecord},
    {messageEnterMine, onEnterMineFromMap},
    {messageAutoSailStart, onAutoSailStart},
};

} // namespace

constinit const MessageTable voyageEvents = events;
