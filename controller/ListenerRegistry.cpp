#include "controller/ListenerRegistry.h"

void ListenerRegistry::Round::leaveOut(GameListener* listener) {
    std::ranges::replace(listeners, listener, nullptr);
}

void ListenerRegistry::remove(ListenerKind kind, GameListener* listener) {
    std::erase(list(kind), listener);
    for (Round* round = rounds; round; round = round->outer)
        if (round->source == &list(kind)) round->leaveOut(listener);
}

void ListenerRegistry::forget(GameListener* listener) {
    for (List& list : lists) std::erase(list, listener);
    for (Round* round = rounds; round; round = round->outer) round->leaveOut(listener);
}
