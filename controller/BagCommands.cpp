/*
 * Shows props from the templates, the city store and the player's bag in one common struct,
 * answers whether more would fit, and sells from the bag. An item that isn't found gives a struct
 * with id 0. A sale removes the item, pays for it and then notifies.
 */
#include "controller/BagCommands.h"

#include <algorithm>
#include <limits>

#include "controller/Notify.h"
#include "model/Award.h"
#include "model/NPCStore.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/TreasureMap.h"

namespace {

_GameProp viewOf(const Property* prop) {
    if (!prop) return {};
    // A count of 0 marks an item that doesn't stack, which sets it apart from a stack with one
    // left.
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
    // Other props keep the zeros of these fields.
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

_GameProp BagCommands::gamePropertyWithTypeOnSaleAtIndex(_PropertyType type, int32_t index) const {
    return viewOf(NPCStore::singleton()->getPropertyWithTypeOnSale(type, index));
}

int32_t BagCommands::numOfPropertiesInPackage() const { return player().getPackage().numOfProperties(); }

_GameProp BagCommands::gamePropertyInPackageAtIndex(int32_t index) const {
    return viewOf(player().getPackage().getPropertyAtIndex(index));
}

bool BagCommands::canHoldPropWithCount(uint32_t id, int32_t count) const {
    const Property* prop = PropertyMgr::singleton()->getTemplateByID(id);
    // The bag needs the prop's type as well, which only the template tells; an unknown id
    // therefore never fits.
    return prop && player().getPackage().canHoldMaterialWithCount(id, count, prop->type());
}

bool BagCommands::canHoldGameAward(const std::vector<_GameAward>& awards) const {
    return player().getPackage().canHoldGameAward(awards);
}

void BagCommands::sellPropertyInPackageAtIndex(int32_t index) {
    // The largest count means the whole stack, since the other overload cuts it to what is there.
    sellPropertyInPackageAtIndex(index, std::numeric_limits<int32_t>::max());
}

void BagCommands::sellPropertyInPackageAtIndex(int32_t index, int32_t count) {
    Package& bag = player().getPackage();
    Property* prop = bag.getPropertyAtIndex(index);
    if (!prop || count < 1) return;
    // What doesn't stack counts for one.
    const int64_t sold = std::min<int64_t>(count, prop->getCount()), price = prop->getSalePrice();
    // Count and price were read before this, as prop may not outlive its removal. Selling 50 from
    // a stack of 12 at 30 coins each removes 12 and pays 360.
    bag.removeMaterialProperty(prop, sold);
    player().addCoins(sold * price);
    notify({ListenerKind::Player, ListenerKind::Package});
}
