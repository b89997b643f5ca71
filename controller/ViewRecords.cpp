/*
 * Copies objects of the model into flat records that screens may keep, one overload of viewOf for
 * each kind of object. An overload answers null with an empty record and otherwise fills the
 * fields from the getters, so a record is a snapshot: later changes in the model need a new call.
 * A ship's view starts from the view of its type and then replaces what the ship has of its own.
 * Texts are put together here too, the list of a city's buildings and a treasure's effect in
 * battle, in the language of the moment.
 */
#include "controller/ViewRecords.h"

#include "model/Adjutant.h"
#include "model/City.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/TreasureMap.h"
#include "model/TreasureMgr.h"

namespace {

// Starts from a localized heading and appends the name of each building that exists, in the order
// of the table. One negative coordinate is enough to leave a building out: with trade at (120, 80)
// and the pub at (-1, -1), trade is named and the pub is not. A city without buildings gets the
// heading alone.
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

} // namespace

_GameBoat viewOf(const ShipBase* type) {
    if (!type) return {};
    // The guns are a sum whose parts stay distinct: front 1 and side 0 give 1, front 0 and side 1
    // give 2, both give 1 + 2 * 1 = 3.
    return {
        .id = type->getID(),
        .imageID = type->getImageID(),
        .name = type->getName(),
        .socketNum = type->getSocketNum(),
        .attributes = type->getAttributes(),
        .materials = type->getMaterials(),
        .guns = int32_t{type->getFront()} + 2 * int32_t{type->getSide()},
        .price = type->getShipPrice(),
    };
}

_GameShip viewOf(const Ship* ship) {
    // No ship and a ship whose type is unknown end alike, in an empty record.
    const ShipBase* type = ship ? ShipBase::GetShipBase(ship->getID()) : nullptr;
    if (!type) return {};
    _GameShip view{viewOf(type)};
    // Has to follow the copy of the type's view, which has filled attributes and price with the
    // type's values. Name, image, sockets, materials and guns stay those of the type.
    view.attributes = ship->getMaxAttrib();
    view.price = ship->GetShipPrice();
    view.indexInFleet = ship->getIndexInFleet();
    view.curDurable = ship->getCurDurable();
    view.forgeLevel = ship->getForgeLevel();
    view.salePrice = ship->getPriceForSale();
    return view;
}

_GameCity viewOf(const City* city) {
    if (!city) return {};
    // The fields must be named in the order in which _GameCity declares them, or this does not
    // compile. hotGoods is left out here and filled below.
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
        // Slots are not closed up: if only the second has goods, hotGoods[0] keeps the id 0 and
        // hotGoods[1] is filled.
        if (hot.goods) view.hotGoods[slot] = {hot.goods->getID(), hot.restDays};
    }
    return view;
}

_GameProp viewOf(const Property* prop) {
    if (!prop) return {};
    // A count of 0 also stands for a property that does not stack, so it does not prove that the
    // player has none.
    _GameProp view{
        .id = prop->getID(),
        .notForSale = prop->isNotForSale(),
        .kind = prop->type(),
        .name = prop->getName(),
        .description = prop->getDescription(),
        .icon = prop->getIcon(),
        .produceArea = prop->GetProduceArea(),
        .salePrice = prop->getSalePrice(),
        .count = prop->stacks() ? prop->getCount() : 0,
    };
    // The class of the object decides, not the kind copied above. For other properties the cast
    // gives null and the map's fields keep their zeros.
    if (const auto* map = dynamic_cast<const TreasureMap*>(prop)) {
        view.mapID = map->getMapID();
        view.treasureID = map->getTreasureID();
        view.position = map->getPosition();
        view.search = map->getSearch();
        view.requiredExplore = map->getRequiredExplore();
    }
    return view;
}

_GameTreasure viewOf(const Treasure* treasure) {
    if (!treasure) return {};
    _GameTreasure view{
        .id = treasure->getID(),
        .name = treasure->getName(),
        .description = treasure->getDescription(),
        .icon = treasure->getIcon(),
        .owned = treasure->getNumOfObtained() > 0,
        .restored = treasure->isRestored(),
        .coinPrice = treasure->getCoinPrice(),
        .repPrice = treasure->getRepPrice(),
    };
    // Type 0 means no effect and leaves the text empty.
    if (const int32_t type = treasure->getFightType()) {
        const TreasureMgr* treasures = TreasureMgr::singleton();
        const int32_t percent = treasures->getEffectWithTypeAndGrade(type, treasure->getFightGrade());
        // Formats twice: type 2 gives the key TREASURE_FIGHT_EFFECT_2, and the text found under it
        // is itself the format that takes the percentage. A translation must therefore keep a
        // placeholder for one integer.
        view.fightEffect =
            StringWithFormat(BWLocalizedString(StringWithFormat("TREASURE_FIGHT_EFFECT_%d", type)), percent);
    }
    return view;
}

_GameAdjutant viewOf(const Adjutant* adjutant) {
    if (!adjutant) return {};
    return {
        .id = adjutant->getID(),
        .name = adjutant->getName(),
        .color = adjutant->getColor(),
        .quality = adjutant->getQualityLevel(),
        .level = adjutant->getLv(),
        .curExp = adjutant->getCurExp(),
        .maxExp = adjutant->getCurMaxExp(),
        .military = adjutant->getMilitary(),
        .trade = adjutant->getTrade(),
        .explore = adjutant->getExplore(),
        .loyal = adjutant->getLoyal(),
        .salary = adjutant->getSalary(),
        .price = adjutant->getPrice(),
        .evaluation = adjutant->evaluate(),
        .skills = {adjutant->getSkillIDByIndex(0), adjutant->getSkillIDByIndex(1), adjutant->getSkillIDByIndex(2)},
    };
}
