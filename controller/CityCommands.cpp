#include "controller/CityCommands.h"

#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/Player.h"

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
        if (hot.goods) view.hotGoods[slot] = {hot.goods->getID(), hot.restDays};
    }
    return view;
}

} // namespace

_GameCity CityCommands::gameCity() const { return viewOf(player().getInCity()); }

_GameCity CityCommands::gameCityByID(uint32_t cityID) const {
    return viewOf(CCityManager::singleton()->GetCity(cityID));
}

int32_t CityCommands::numOfCitiesInMap(uint32_t mapID) const {
    return CCityManager::singleton()->numOfCitiesInMap(mapID);
}

_GameCity CityCommands::gameCityInMapAtIndex(uint32_t mapID, int32_t index) const {
    return viewOf(CCityManager::singleton()->cityInMapAtIndex(mapID, index));
}
