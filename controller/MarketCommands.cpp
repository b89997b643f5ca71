#include "controller/MarketCommands.h"

#include "controller/GameController.h"
#include "controller/Notify.h"
#include "foundation/Lookup.h"
#include "model/City.h"
#include "model/Player.h"

namespace {

void tellTraders() {
    notify(ListenerKind::Player);
    notify(ListenerKind::MarketGoods, &GameListener::updateExistMarketGoods);
    notify(ListenerKind::HoldGoods);
}

} // namespace

void MarketCommands::buyGoodsAtIndex(int32_t index, int32_t amount) {
    const City* city = player().getInCity();
    if (!city) return;
    player().buyGoods(city->getSaleShownGoods(index), amount);
    tellTraders();
    GameController::singleton()->onAddCargo();
}

void MarketCommands::sellGoodsAtIndex(int32_t index, int32_t amount) {
    const Cargo* batch = elementAt(player().getCargo(), index);
    if (!batch) return;
    player().sellGoods(batch, amount);
    tellTraders();
}
