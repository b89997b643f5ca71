#include "controller/BagCommands.h"

#include "model/PropertyMgr.h"
#include "model/TreasureMap.h"

namespace {

_GameProp viewOf(const Property* prop) {
    if (!prop) return {};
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
    if (const auto* map = dynamic_cast<const TreasureMap*>(prop)) {
        view.mapID = map->getMapID();
        view.treasureID = map->getTreasureID();
        view.position = map->getPosition();
        view.search = map->getSearch();
        view.requiredExplore = map->getRequiredExplore();
    }
    return view;
}

} // namespace

_GameProp BagCommands::gamePropertyWithID(uint32_t id) const {
    return viewOf(PropertyMgr::singleton()->getTemplateByID(id));
}
