/*
 * Keeps, for each kind of state, the listeners to be told when it changes, and lets them go while
 * a telling is under way. Each Round has its own listeners, and the open ones hang in a chain from
 * `rounds` through `outer`. Whoever leaves must therefore be struck from the lists and from the
 * open rounds, or a round would still call him.
 */
#include "controller/ListenerRegistry.h"

#include "controller/CityCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"

// Never destroyed: some listeners outlive everything else when the program ends.
ListenerRegistry* ListenerRegistry::singleton() {
    static auto* const registry = new ListenerRegistry;
    return registry;
}

GameListener::~GameListener() { ListenerRegistry::singleton()->forget(this); }

void ListenerRegistry::add(ListenerKind kind, GameListener* listener) {
    // A round for the new listener alone tells it the present state before it enters the list. If
    // it is destroyed while being told, forget() takes it out of this round, and it isn't added.
    Round first(*this, listener);
    first.tellState(kind);
    if (first.reaches(listener)) list(kind).push_back(listener);
}

void ListenerRegistry::remove(ListenerKind kind, GameListener* listener) {
    std::erase(list(kind), listener);
    for (Round* round = rounds; round; round = round->outer) {
        // Only rounds over this kind's list are touched, for the listener may still wait for other
        // kinds; forget() clears it from all.
        if (round->source == &list(kind)) round->leaveOut(listener);
    }
}

void ListenerRegistry::forget(GameListener* listener) {
    for (List& list : lists) std::erase(list, listener);
    for (Round* round = rounds; round; round = round->outer) round->leaveOut(listener);
}

void ListenerRegistry::Round::leaveOut(GameListener* listener) {
    // Puts null in its place instead of erasing, so that the other listeners keep their positions
    // while the round goes through them.
    std::ranges::replace(listeners, listener, nullptr);
}

void ListenerRegistry::Round::tellState(ListenerKind kind) {
    switch (kind) {
    case ListenerKind::Date: return tell(&GameListener::updateFromDate, gameClock().gameDate());
    case ListenerKind::MarketGoods: return tell(&GameListener::updateFromMarketGoods);
    case ListenerKind::HoldGoods: return tell(&GameListener::updateFromHoldGoods);
    case ListenerKind::Player: return tell(&GameListener::updateFromPlayer, playerDesk().gamePlayer());
    case ListenerKind::Boat: return tell(&GameListener::updateFromBoat);
    case ListenerKind::Fleet: return tell(&GameListener::updateFromFleet, shipDesk().gameFleet());
    case ListenerKind::City: return tell(&GameListener::updateFromCity, cityDesk().gameCity());
    case ListenerKind::SailAction: return tell(&GameListener::updateFromSailAction);
    case ListenerKind::Package: return tell(&GameListener::updateFromPackage);
    case ListenerKind::Adjutant: return tell(&GameListener::updateFromAdjutant);
    case ListenerKind::Part: return tell(&GameListener::updateFromPart);
    case ListenerKind::Excavation: return tell(&GameListener::updateFromExcavation);
    case ListenerKind::GCChallengeInfo:
        return tell(&GameListener::updateFromGCChallengeInfo, notices().gameGCChallengeInfo());
    case ListenerKind::Unlock: return tell(&GameListener::updateFromUnlock);
    case ListenerKind::Lottery: return tell(&GameListener::updateFromLottery);
    case ListenerKind::count: return;
    }
}
