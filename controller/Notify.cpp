/*
 * Brings the current state to all listeners of a kind, at once on the main thread and otherwise by
 * a posted task.
 */
#include "controller/Notify.h"

void notify(ListenerKind kind) {
    if (engine::MainThread::isCurrent()) {
        ListenerRegistry::Round(*ListenerRegistry::singleton(), kind).tellState(kind);
        return;
    }
    // The task calls notify again, now on the main thread, so the state is read then and under the
    // lock.
    engine::MainThread::post([kind] {
        const ModelLock lock;
        notify(kind);
    });
}

void notify(std::initializer_list<ListenerKind> kinds) {
    for (const ListenerKind kind : kinds) notify(kind);
}
