/*
 * Answers the screens' questions about cities and sea maps. The lookups yield objects of the
 * model, and viewOf() turns them into records, so that no pointer to a city leaves the hub.
 */
#include "controller/GameController.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "world/SceneMap.h"

// The seas and their cities.

_GameCity GameController::gameCity() const {
    const Player* player = GameModel::singleton()->getPlayer();
    // Without a player a null city is passed on, so viewOf() has to accept null.
    return viewOf(player ? player->getInCity() : nullptr);
}

_GameCity GameController::gameCityByID(uint32_t cityID) const {
    return viewOf(CCityManager::singleton()->GetCity(cityID));
}

int32_t GameController::numOfCitiesInMap(uint32_t mapID) const {
    return CCityManager::singleton()->numOfCitiesInMap(mapID);
}

_GameCity GameController::gameCityInMapAtIndex(uint32_t mapID, int32_t index) const {
    return viewOf(CCityManager::singleton()->cityInMapAtIndex(mapID, index));
}

uint32_t GameController::getCurMapID() const {
    const SceneMap* map = GameModel::singleton()->getSceneMap();
    // 0 stands for no sea map being loaded.
    return map ? map->getMapID() : 0;
}
