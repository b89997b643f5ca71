/*
 * Draws and carries out what befalls the captain at a mark on the sea, from one table whose rows
 * hold an id, a weight, a handler, its range and a bar. generateEventID picks a row of the wanted
 * type by weight, leaving out those that can't happen now. HandleSeaEvent then finds the row by
 * its id and runs its handler. The handlers change the fleet, the player or the ship at once, and
 * answer with the text and award to show. Nothing but the id passes between the two calls.
 */
#include "world/SeaEvent.h"

#include <algorithm>
#include <array>

#include "battle/ChallengeController.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/GameRandom.h"
#include "model/Player.h"
#include "model/Product.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "model/TreasureMap.h"
#include "world/MyPlayer.h"

namespace {

constexpr int32_t fairWind = 20;
constexpr float withoutTopsail = 0.5f;

struct Event {
    uint32_t id;
    // Among the events of its type.
    int64_t weight;
    // Gets its own row, so one handler can serve several ids with different ranges, as findCoins
    // does for 103, 205 and 304.
    SeaEventOutcome (*happen)(const Event&);
    // How much is gained or lost; how good a treasure map is.
    std::array<int32_t, 2> range{};
    // When it can't be drawn.
    bool (*isBarred)() = [] { return false; };

    // For handlers that read the range as lowest and highest amount. findTreasureMap reads it as
    // level and percent, so this must not be used there.
    int32_t draw() const { return randomIntBetween(range[0], range[1]); }
};

Fleet& fleet() { return player().getFleet(); }
// The ship must exist by now, as the pointer is followed unchecked; catchWind and slowDown rely on
// it.
MyPlayer& ship() { return *GameModel::singleton()->getMyPlayer(); }

// --- What can't happen now ---

bool noRoomForMaps() {
    const Challenge* level = ChallengeController::singleton()->getCurChallenge();
    // Outside a challenge only a full bag bars the maps; in one, its level must also let them turn
    // up everywhere.
    return player().isPackageFull() || (level && level->traits.maps != MapsFound::Everywhere);
}
bool noRoomForSailors() { return fleet().getSailor() >= fleet().getSailorMax(); }
bool noCargo() { return player().getCargo().empty(); }

// --- What the captain reads ---

template <class... Arguments>
std::string describe(const Event& event, const Arguments&... arguments) {
    // The localized text is itself the format, so its placeholders must match the arguments in
    // number, order and type: gained and lost pass one formatted number, findGoods a name and a
    // string, loseGoods a name and a 64-bit integer. Event 501 uses the key SEA_EVENT_DESC_0501.
    return StringWithFormat(BWLocalizedString(StringWithFormat("SEA_EVENT_DESC_%04u", event.id)), arguments...);
}

SeaEventOutcome gained(const Event& event, _AwardType award, int64_t amount) {
    return {SeaEventOutcome::gain, describe(event, FormatNumber(amount)), award, 0, heldInt32(amount)};
}
SeaEventOutcome lost(const Event& event, int64_t amount) {
    return {SeaEventOutcome::loss, describe(event, FormatNumber(amount))};
}

// --- Gains ---

SeaEventOutcome tellOnly(const Event& event) { return {SeaEventOutcome::nothing, describe(event)}; }

SeaEventOutcome shareSupply(const Event& event) {
    // A tenth of what the fleet can hold, not of what it has: room for 500 brings 50.
    const int64_t gain = fleet().getSupplyMax() / 10;
    fleet().addSupply(gain);
    return gained(event, _AwardTypeSupply, gain);
}

SeaEventOutcome findSupply(const Event& event) {
    const int64_t gain = event.draw();
    fleet().addSupply(gain);
    return gained(event, _AwardTypeSupply, gain);
}

SeaEventOutcome fillSupply(const Event& event) {
    const int64_t gain = fleet().getSupplyMax() - fleet().getSupply();
    fleet().addSupply(gain);
    return gained(event, _AwardTypeSupply, gain);
}

SeaEventOutcome enlistSome(const Event& event) {
    // Needs at least one free berth, or the upper bound falls below 1; noRoomForSailors in the
    // table keeps the event out of the draw until then.
    const int64_t gain = randomIntBetween(1, heldInt32(fleet().getSailorMax() - fleet().getSailor()));
    fleet().addSailor(gain);
    return gained(event, _AwardTypeSailor, gain);
}

SeaEventOutcome enlistAll(const Event& event) {
    const int64_t gain = fleet().getSailorMax() - fleet().getSailor();
    fleet().addSailor(gain);
    return gained(event, _AwardTypeSailor, gain);
}

SeaEventOutcome repair(const Event& event) {
    player().addFullDurable();
    return gained(event, _AwardTypeNone, 0);
}

SeaEventOutcome findCoins(const Event& event) {
    const int64_t gain = event.draw();
    player().addCoins(gain);
    return gained(event, _AwardTypeCoin, gain);
}

SeaEventOutcome becomeFamous(const Event& event) {
    const int64_t gain = event.draw();
    player().addReputation(gain);
    return gained(event, _AwardTypeReputation, gain);
}

SeaEventOutcome findGoods(const Event& event) {
    const Product* goods = Product::getProductAtIndex(randomIntBetween(0, Product::numOfProducts() - 1));
    if (!goods) return {};
    const int32_t found = event.draw(), extra = int32_t(SkillTotalMgr::forPlayer(skills::driftwood, 0));
    player().addCargo(goods->getID(), found + extra, 0);
    // The text shows the skill's share apart, as 20 and (+3), while the outcome's amount holds the
    // sum, 23.
    std::string amount = std::to_string(found);
    if (extra > 0) amount += StringWithFormat("<color=0,150,50>(+%d)", extra);
    return {SeaEventOutcome::gain, describe(event, goods->getName(), amount), _AwardTypeGoods, goods->getID(),
            found + extra};
}

// Of this level, in so many cases of a hundred; else of the level below.
SeaEventOutcome findTreasureMap(const Event& event) {
    const auto [level, percent] = event.range;
    // With the range {2, 20}, a draw of 1 to 20 gives a map of level 2, and 21 to 100 one of level
    // 1. The level in the table must therefore be at least one above the lowest that has maps.
    const int64_t drawn = randomIntBetween(1, 100) <= percent ? level : level - 1;
    const PropertyMgr* props = PropertyMgr::singleton();
    const int32_t last = props->numOfTreasureMapsWithLevel(drawn) - 1;
    const TreasureMap* map = props->getTreasureMapWithLevelAtIndex(drawn, randomIntBetween(0, last));
    if (!map) return {};
    player().addProperty(map->getID(), false, 1);
    return {SeaEventOutcome::gain, describe(event, map->getName()), _AwardTypeProp, map->getID(), 1};
}

SeaEventOutcome catchWind(const Event& event) {
    ship().setSpeedBonus(fairWind);
    return gained(event, _AwardTypeNone, 0);
}

// --- Losses ---

SeaEventOutcome slowDown(const Event& event) {
    ship().reduceSpeed(withoutTopsail);
    return lost(event, 0);
}

// At least 1, so that small numbers shrink too: 95 gives 9, and 5 gives 1 instead of 0.
int64_t aTenthOf(int64_t number) { return std::max<int64_t>(1, number / 10); }
// The last one stays.
int64_t withoutATenth(int64_t number) { return number == 1 ? 1 : number - aTenthOf(number); }

SeaEventOutcome loseSailors(const Event& event) {
    // Read before the change, since both the new number and the reported loss come from the old
    // one: 95 sailors become 86, with 9 lost.
    const int64_t sailors = fleet().getSailor();
    fleet().changeSailor(withoutATenth(sailors));
    return lost(event, aTenthOf(sailors));
}

SeaEventOutcome loseSupply(const Event& event) {
    const int64_t supply = fleet().getSupply();
    fleet().changeSupply(withoutATenth(supply));
    return lost(event, aTenthOf(supply));
}

SeaEventOutcome loseCoins(const Event& event) {
    // Capped by the purse, so the text names what was really taken: with 300 coins and a draw of
    // 4000, 300 go.
    const int64_t loss = std::min<int64_t>(player().getMoney(), event.draw());
    player().addCoins(-loss);
    return lost(event, loss);
}

SeaEventOutcome loseGoods(const Event& event) {
    // The table bars this event while the hold is empty, but HandleSeaEvent asks no bar, and the
    // draw below needs at least one batch.
    if (noCargo()) return {};
    // Below 0 when the officer has lashed it down.
    if (SkillTotalMgr::forPlayer(skills::lashedCargo, 1) < 0) {
        return {SeaEventOutcome::nothing,
                StringWithFormat(BWLocalizedString("ADJUTANTSKILL_DESCRIPTION2008-1"),
                                 AdjutantMgr::singleton()->getFleetAdjutant()->getName())};
    }
    const std::vector<Cargo>& cargo = player().getCargo();
    // A copy, because the text still needs the batch after reduceCargo has changed the hold.
    const Cargo batch = cargo[size_t(randomIntBetween(0, int32_t(cargo.size()) - 1))];
    // Half, rounded down, but at least 1: a batch of 7 loses 3, a single piece is lost whole.
    const int64_t loss = std::max<int64_t>(1, batch.getQuantity() / 2);
    player().reduceCargo(batch.getID(), loss);
    return {SeaEventOutcome::loss, describe(event, batch.getProduct()->getName(), loss)};
}

// As far as the first ship that is nearly sunk.
SeaEventOutcome damageShips(const Event& event) {
    int64_t total = 0;
    for (int32_t i = 0; i < fleet().numOfShips(); ++i) {
        Ship* each = fleet().getShipAtIndex(i);
        const int64_t durable = each->getCurDurable();
        // A ship at 2 still drops to 1, so this never brings one to 0. The first ship below 2 ends
        // the loop, and those behind it stay untouched.
        if (durable < 2) break;
        each->setCurDurable(withoutATenth(durable));
        total += aTenthOf(durable);
    }
    return lost(event, total);
}

// The hundreds of an id must be its type, and ids must be unique, as HandleSeaEvent takes the
// first match. Weights count only against rows of the same type that aren't barred: those of type
// 6 add up to 100, but only to 75 when 601 is barred. A handler that calls draw needs a range
// here, or it gets 0 to 0.
constexpr Event events[] = {
    {101, 2, findTreasureMap, {2, 20}, noRoomForMaps},
    {102, 0, tellOnly},
    {103, 4, findCoins, {10, 1000}},
    {104, 7, shareSupply},
    {105, 4, tellOnly},
    {106, 3, becomeFamous, {1, 10}},

    {201, 4, shareSupply},
    {202, 3, enlistSome, {}, noRoomForSailors},
    {203, 4, tellOnly},
    {204, 3, findGoods, {1, 50}},
    {205, 4, findCoins, {100, 5000}},
    {206, 2, findTreasureMap, {2, 20}, noRoomForMaps},

    {301, 2, findTreasureMap, {2, 40}, noRoomForMaps},
    {302, 4, tellOnly},
    {303, 3, findGoods, {5, 40}},
    {304, 3, findCoins, {10, 100}},
    {305, 4, findSupply, {10, 100}},
    {306, 2, tellOnly},
    {307, 2, tellOnly},

    {401, 6, shareSupply},
    {402, 5, loseSailors},
    {403, 3, findTreasureMap, {3, 30}, noRoomForMaps},
    {404, 1, catchWind},
    {405, 5, becomeFamous, {1, 10}},

    {501, 3, loseSailors},
    {502, 4, loseCoins, {1000, 10'000}},
    {503, 3, tellOnly},
    {504, 2, loseGoods, {}, noCargo},
    {505, 0, damageShips},
    {506, 3, slowDown},
    {507, 3, loseSupply},

    {601, 25, findTreasureMap, {3, 40}, noRoomForMaps},
    {602, 5, catchWind},
    {603, 25, slowDown},
    {604, 15, enlistAll},
    {605, 18, fillSupply},
    {606, 12, repair},
};

} // namespace

uint32_t generateEventID(_SeaEventType type) {
    std::vector<const Event*> possible;
    std::vector<int64_t> weights;
    for (const Event& event : events) {
        // The division drops the last two digits: 501 gives 5, the storm. Bars are asked anew at
        // each draw, as hold, bag and crew change.
        if (event.id / 100 != uint32_t(type) || event.isBarred()) continue;
        possible.push_back(&event);
        weights.push_back(event.weight);
    }
    // Both lists grow together, so an index drawn from the weights fits the rows too.
    const Event* event = elementAt(possible, weightedIndex(weights));
    return event ? event->id : 0;
}

SeaEventOutcome HandleSeaEvent(uint32_t id) {
    // Looks at the id alone, not at weight or bar. An id that isn't in the table, such as 0,
    // changes nothing and gives the default outcome with the text "NULL".
    const auto event = std::ranges::find(events, id, &Event::id);
    return event == std::end(events) ? SeaEventOutcome() : event->happen(*event);
}
