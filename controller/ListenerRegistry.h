#pragma once

#include <array>
#include <cstddef>
#include <utility>
#include <vector>

#include "controller/GameListener.h"

// Which screens hear what. A list may change while it is being told: who is added meanwhile hears from the next
// time on, and who is destroyed is never called again.
class ListenerRegistry {
public:
    // Of either kind. An entry added twice is told twice; one removal takes both out.
    template <class Kind>
    void add(Kind kind, GameListener* listener) { list(kind).push_back(listener); }
    // A listener hears no more from here on, an observer still hears the round under way.
    void remove(ListenerKind kind, GameListener* listener);
    void remove(ObserverKind kind, GameListener* observer) { std::erase(list(kind), observer); }
    void forget(GameListener* listener);

    // One notification under way: those who have to hear it.
    class Round {
    public:
        template <class Kind>
        Round(ListenerRegistry& registry, Kind kind)
            : Round(registry, registry.list(kind), &registry.list(kind)) {}
        // For some of them only.
        Round(ListenerRegistry& registry, std::vector<GameListener*> listeners, const void* source = nullptr)
            : registry(registry), source(source), listeners(std::move(listeners)), outer(registry.rounds) {
            registry.rounds = this;
        }
        ~Round() { registry.rounds = outer; }
        Round(const Round&) = delete;
        Round& operator=(const Round&) = delete;

        template <class... Parameters, class... Arguments>
        void tell(void (GameListener::*event)(Parameters...), const Arguments&... arguments) {
            for (GameListener*& listener : listeners)
                if (listener) (listener->*event)(arguments...);
        }

    private:
        friend class ListenerRegistry;

        void leaveOut(GameListener* listener);

        ListenerRegistry& registry;
        // The list that it tells.
        const void* source;
        std::vector<GameListener*> listeners;
        Round* outer;
    };

private:
    using List = std::vector<GameListener*>;

    List& list(ListenerKind kind) { return lists[size_t(kind)]; }
    List& list(ObserverKind kind) { return lists[size_t(ListenerKind::count) + size_t(kind)]; }

    std::array<List, size_t(ListenerKind::count) + size_t(ObserverKind::count)> lists;
    Round* rounds = nullptr;
};
