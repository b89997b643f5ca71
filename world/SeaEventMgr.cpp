/*
 * Scatters the marks over the current sea and settles what happens when the captain reaches one.
 * generateEvents needs the map and the player's ship in place, because it tries each spot against
 * them. Marks are emptied but never erased one by one, so a slot number holds until the next
 * scattering. Reaching a mark draws an event for its type and lets it happen, but leaves the mark
 * where it is.
 */
#include "world/SeaEventMgr.h"

#include <algorithm>

#include "controller/ChallengeCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/AdjutantMgr.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/GameRandom.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Log.h"
#include "script/ScriptMgr.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

namespace {

// How often each type comes, from the castaways on.
const std::vector<int64_t> typeWeights{16, 11, 16, 9, 13, 14};

// None when there is hardly any water.
std::optional<engine::Point> drawPlace() {
    const GameModel* model = GameModel::singleton();
    const engine::Size size = model->getSceneMap()->getSize();
    const auto share = [] { return float(randomIntBetween(0, 100'000)) / 100'000; };
    // The limit ends the search on a map with little or no water.
    for (int draw = 0; draw < 10'000; ++draw) {
        const engine::Point place{share() * size.width, share() * size.height};
        if (model->getMyPlayer()->canPass(place)) return place;
    }
    return {};
}

bool adjutantAvoidStorm() { return SkillTotalMgr::forPlayer(skills::storms, 1) <= 0; }

} // namespace

SeaEventMgr* SeaEventMgr::singleton() {
    static SeaEventMgr manager;
    return &manager;
}

void SeaEventMgr::generateEvents() {
    const int32_t usual = randomIntBetween(10, 20);
    const auto number = int32_t(SkillTotalMgr::forPlayer(skills::lookout, float(usual)));
    extraCount = number - usual;
    // Cleared before the check below, so no old marks stay while sea events are closed.
    slots.clear();
    if (!FunctionMgr::singleton()->isOpen(Function::SeaEvent)) return;
    for (int32_t i = 0; i < number; ++i) {
        // The index counts from 0 and the types from 1, past _SeaEventNone: index 4 is the storm,
        // with weight 13 of 79.
        const auto type = _SeaEventType(weightedIndex(typeWeights) + 1);
        const auto place = drawPlace();
        if (!place) continue;
        engine::log("sea event %d: %d, pos(%.0f, %.0f)", i, type, double(place->x), double(place->y));
        addEvent({.type = type, .position = *place});
    }
    // Comes last, so that marks which scripts add now aren't cleared away.
    ScriptMgr::singleton()->onRefreshSeaEvent();
}

int32_t SeaEventMgr::addEvent(const SeaEvent& event) {
    slots.emplace_back(event);
    return numOfEvents() - 1;
}

int32_t SeaEventMgr::removeEventByTag(int32_t tag) {
    // Takes only the first match. Scattered marks carry tag 0, so scripts need other tags for
    // their own.
    const auto slot = std::ranges::find_if(slots, [&](const auto& event) { return event && event->tag == tag; });
    if (slot == slots.end()) return -1;
    slot->reset();
    return int32_t(slot - slots.begin());
}

void SeaEventMgr::removeEventAtIndex(int32_t slot) {
    if (auto* event = elementAt(slots, slot)) event->reset();
}

const SeaEvent* SeaEventMgr::eventAtIndex(int32_t slot) const {
    const auto* event = elementAt(slots, slot);
    return event && *event ? &**event : nullptr;
}

SeaEventOutcome SeaEventMgr::eventOccurAtIndex(int32_t slot) const {
    const SeaEvent* event = eventAtIndex(slot);
    const uint32_t id = event ? generateEventID(event->type) : 0;
    // Covers an empty slot, a slot outside the list and a type without a possible event.
    if (id == 0) return {};
    // Must come before HandleSeaEvent, which changes the player's state at once; an averted storm
    // isn't counted in the statistics either.
    if (event->type == _SeaEventStorm && adjutantAvoidStorm()) {
        return {.text = StringWithFormat(BWLocalizedString("SEA_EVENT_DESC_0001"),
                                         AdjutantMgr::singleton()->getFleetAdjutant()->getName())};
    }
    if (!challengeDesk().isInChallenge()) AchieveStatistics::singleton()->AddStatisticsEnconterSeavent(event->type);
    return HandleSeaEvent(id);
}
