/*
 * Registers a screen for each kind it named with hear() and takes it off again. The type held in
 * each variant picks the matching overload of the registry.
 */
#include "ui/toolkit/Listening.h"

#include "controller/ListenerRegistry.h"

namespace {

void add(const Hearable& kind, GameListener* screen) {
    ListenerRegistry* registry = ListenerRegistry::singleton();
    if (const auto* state = std::get_if<ListenerKind>(&kind)) registry->add(*state, screen);
    else registry->add(std::get<ObserverKind>(kind), screen);
}

void remove(const Hearable& kind, GameListener* screen) {
    ListenerRegistry* registry = ListenerRegistry::singleton();
    if (const auto* state = std::get_if<ListenerKind>(&kind)) registry->remove(*state, screen);
    else registry->remove(std::get<ObserverKind>(kind), screen);
}

} // namespace

void Hearing::beginHearing() {
    hears = true;
    for (const Hearable& kind : kinds) {
        // What it hears first may take the screen off the stage again.
        if (hears) add(kind, this);
        // If endHearing() ran inside add(), its removal may have come before the registration was
        // finished, so this kind is removed once more.
        if (!hears) remove(kind, this);
    }
}

void Hearing::endHearing() {
    // Cleared first, so that a beginHearing() still in its loop adds nothing more.
    hears = false;
    for (const Hearable& kind : kinds) remove(kind, this);
}
