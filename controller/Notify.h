#pragma once

#include <initializer_list>

#include "controller/ListenerRegistry.h"
#include "foundation/ModelLock.h"
#include "platform/engine/MainThread.h"

// Tells the screens what has changed. What another thread announces reaches them at the start of the next frame.

// The state as it is now, to all listeners of a kind, or of several:
//
//     notify({ListenerKind::Player, ListenerKind::HoldGoods});
void notify(ListenerKind kind);
void notify(std::initializer_list<ListenerKind> kinds);

// One event, to all of a kind:
//
//     notify(ObserverKind::Sail, &GameListener::eventEncounterPirate, slot);
template <class Kind, class... Parameters, class... Arguments>
void notify(Kind kind, void (GameListener::*event)(Parameters...), const Arguments&... arguments) {
    if (engine::MainThread::isCurrent()) {
        ListenerRegistry::Round(*ListenerRegistry::singleton(), kind).tell(event, arguments...);
        return;
    }
    engine::MainThread::post([kind, event, ... copies = arguments] {
        const ModelLock lock;
        notify(kind, event, copies...);
    });
}
