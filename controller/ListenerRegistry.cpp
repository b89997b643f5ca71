#include "controller/ListenerRegistry.h"

#include <algorithm>

void ListenerRegistry::forget(GameListener* listener) {
    for (List& list : lists) std::erase(list, listener);
    for (Round* round = rounds; round; round = round->outer)
        std::ranges::replace(round->listeners, listener, nullptr);
}
