/*
 * Shows cities to the screens and carries out what the player does in them: looking after his
 * fleet, relief and investment. Cities are copied from CCityManager or the player's current city
 * into plain views, where an unknown city becomes an empty one. Whoever changes something here
 * tells the listeners of the player, boat, fleet or city afterwards, so that the screens follow.
 * Arriving in a city may also open the challenge that waits there, and returnToPort brings the
 * player back before a level is set up.
 */
#include "controller/CityCommands.h"

#include <algorithm>

#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "controller/Notify.h"
#include "controller/SeaCommands.h"
#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "world/SceneMap.h"

namespace {

std::string buildingsOf(const City& city) {
    const struct {
        engine::Point spot;
        const char* name;
    } buildings[] = {
        {city.getTrade(), "STRING_1014"},
        {city.getShipyard(), "STRING_1017"},
        {city.getPub(), "STRING_1016"},
        {city.getGovernment(), "STRING_1015"},
    };
    std::string text = BWLocalizedString("STRING_4028");
    // A building with a coordinate below 0 doesn't exist in this city and isn't named; 0 is still
    // a valid spot.
    for (const auto& building : buildings)
        if (building.spot.x >= 0 && building.spot.y >= 0) text += "  " + BWLocalizedString(building.name);
    return text;
}

_GameCity viewOf(const City* city) {
    if (!city) return {};
    _GameCity view{
        .id = city->getID(),
        .name = city->getName(),
        .description = city->getDescription(),
        .spriteName = city->getSpriteName(),
        .type = city->getType(),
        .district = city->getDistrict(),
        .position = city->getPosition(),
        .port = city->getPort(),
        .posInChart = city->getPosInChart(),
        .shown = city->getShowCity(),
        .boom = city->getBoom(),
        .grade = city->getGrade(),
        .reputation = city->getReputation(),
        .totalInvestment = city->getTotalInvestment(),
        .maxInvestment = city->getMaxInvestment(),
        .trade = city->getTrade(),
        .shipyard = city->getShipyard(),
        .pub = city->getPub(),
        .government = city->getGovernment(),
        .backgroundID = city->getBackgroundID(),
        .buildings = buildingsOf(*city),
    };
    for (size_t slot = 0; slot < view.hotGoods.size(); ++slot) {
        const City::HotGoods hot = city->getHotGoodsAtIndex(int32_t(slot));
        // Slots without hot goods keep their defaults, so a slot's place in the view is the same
        // as in the city.
        if (hot.goods) view.hotGoods[slot] = {hot.goods->getID(), hot.restDays};
    }
    return view;
}

// Everybody finds the first challenge in these.
constexpr uint32_t firstChallenge = 6;
constexpr std::array<uint32_t, 2> firstCities{2009, 2014};

PortPurchaseStatus buyInPort(PortPurchaseStatus (Player::*service)()) {
    // The service is one of Player's own methods, called through a pointer to it. Listeners are
    // told whatever the status, so a refused purchase refreshes the screens as well.
    const PortPurchaseStatus status = (player().*service)();
    notify({ListenerKind::Player, ListenerKind::Boat, ListenerKind::Fleet});
    return status;
}

} // namespace

_GameCity CityCommands::gameCity() const { return viewOf(player().getInCity()); }

_GameCity CityCommands::gameCityByID(uint32_t cityID) const {
    return viewOf(CCityManager::singleton()->GetCity(cityID));
}

int32_t CityCommands::numOfCitiesInMap(uint32_t mapID) const {
    return CCityManager::singleton()->numOfCitiesInMap(mapID);
}

int32_t CityCommands::numOfFoundCitiesInMap(uint32_t mapID) const {
    return CCityManager::singleton()->numOfFoundCitiesInMap(mapID);
}

_GameCity CityCommands::gameCityInMapAtIndex(uint32_t mapID, int32_t index) const {
    return viewOf(CCityManager::singleton()->cityInMapAtIndex(mapID, index));
}

int32_t CityCommands::goodsProductCityNum(uint32_t goodsID) const {
    // Counts over the cities of all maps, whether the player has found them or not.
    return int32_t(std::ranges::count_if(CCityManager::singleton()->getCities(),
                                         [&](const auto& entry) { return entry.second->isSaleGoods(goodsID); }));
}

bool CityCommands::isInCityPort(uint32_t cityID, engine::Point ship) const {
    const City* city = CCityManager::singleton()->GetCity(cityID);
    return city && city->isInPortDistance(ship);
}

void CityCommands::unLockChallengeByArriveCity(uint32_t cityID) {
    const ChallengeController* levels = ChallengeController::singleton();
    // While a level is played, arriving in a city opens nothing.
    if (levels->getCurChallenge()) return;
    Challenge* first = levels->getChallengeWithID(firstChallenge);
    // The first challenge has no win before it that could open it, so arriving in one of these
    // cities is enough.
    if (first && std::ranges::count(firstCities, cityID)) first->isLocked = false;
    // Two wait in the same city: the later one is news.
    const Challenge* won = nullptr;
    // The loop runs to the end without a break, so the last match in the list wins.
    for (int32_t i = 0; const Challenge* level = levels->getChallengeAtIndex(i); ++i) {
        const Challenge* next = levels->getChallengeWithID(level->unlockID);
        if (level->passed && next && next->waitsIn == cityID) won = level;
    }
    if (!won) return;
    // No check is needed here: won is set only when the level that it opens was found.
    levels->getChallengeWithID(won->unlockID)->isLocked = false;
    challengeDesk().challengeUnlockTips(won->id);
}

bool CityCommands::returnToPort() {
    const City* city = player().getInCity();
    // Outside a city nothing is moved, and callers such as onEnterChallengeInitLayer stop there.
    if (!city) return false;
    player().inPort(city);
    // The ship's current action ends before the map of the city is loaded.
    seaDesk().myPlayerStopAction();
    GameModel::singleton()->getSceneMap()->loadByMapID(city->getMapID());
    return true;
}

// --- In port ---

PortPurchaseStatus CityCommands::gameAddSailor() { return buyInPort(&Player::addSailor); }
PortPurchaseStatus CityCommands::gameAddSupply() { return buyInPort(&Player::addSupply); }
PortPurchaseStatus CityCommands::gameAddDurable() { return buyInPort(&Player::addDurable); }

bool CityCommands::canLeave() const {
    const Fleet& fleet = player().getFleet();
    // Both are needed: a full crew without supply stays in port, and so does a stocked ship
    // without sailors.
    return fleet.getSupply() > 0 && fleet.getSailor() > 0;
}

// --- At the town hall ---

bool CityCommands::needReliefInCity() const { return player().NeedRelief(); }

int32_t CityCommands::playerGetReliefInCity() {
    constexpr int32_t relief = 10'000;
    player().addCoins(relief);
    notify(ListenerKind::Player);
    return relief;
}

bool CityCommands::doInvestmentInCity(int64_t coins) {
    City* city = player().getInCity();
    // Nobody invests more than he has: 500 asked with 300 in hand become 300. With no money left,
    // or an amount of 0 or less, the answer is false and nothing changes.
    coins = std::min(coins, player().getMoney());
    if (!city || coins <= 0) return false;
    city->gainInvestment(coins);
    // The same reduced amount leaves the purse that the city has gained.
    player().addCoins(-coins);
    notify({ListenerKind::Player, ListenerKind::City});
    return true;
}
