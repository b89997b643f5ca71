#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <utility>
#include <vector>

#include "controller/GameListener.h"

// Which screens hear what. A list may change while it is being told: who is added meanwhile hears from the next
// time on, and who is destroyed is never called again.
class ListenerRegistry {
    using List = std::vector<GameListener*>;

public:
    static ListenerRegistry* singleton();

    // A listener gets the current state at once. An entry added twice is told twice; one removal takes both out.
    void add(ListenerKind kind, GameListener* listener);
    void add(ObserverKind kind, GameListener* observer) { list(kind).push_back(observer); }
    // A listener hears no more from here on, an observer still hears the round under way.
    void remove(ListenerKind kind, GameListener* listener);
    void remove(ObserverKind kind, GameListener* observer) { std::erase(list(kind), observer); }
    void forget(GameListener* listener);

    // One notification under way: those who have to hear it.
    class Round {
    public:
        template <class Kind>
        Round(ListenerRegistry& registry, Kind kind) : Round(registry, registry.list(kind), &registry.list(kind)) {}
        // For one who is on no list yet.
        Round(ListenerRegistry& registry, GameListener* listener) : Round(registry, List{listener}, nullptr) {}
        ~Round() { registry.rounds = outer; }
        Round(const Round&) = delete;
        Round& operator=(const Round&) = delete;

        template <class... Parameters, class... Arguments>
        void tell(void (GameListener::*event)(Parameters...), const Arguments&... arguments) {
            for (GameListener*& listener : listeners)
                if (listener) (listener->*event)(arguments...);
        }
        // The state that listeners of this kind want to know, as it is now.
        void tellState(ListenerKind kind);
        // Not once it has been destroyed, or has left the list.
        bool reaches(GameListener* listener) const { return std::ranges::count(listeners, listener); }

    private:
        friend class ListenerRegistry;

        Round(ListenerRegistry& registry, List listeners, const List* source)
            : registry(registry), listeners(std::move(listeners)), source(source), outer(registry.rounds) {
            registry.rounds = this;
        }
        void leaveOut(GameListener* listener);

        ListenerRegistry& registry;
        List listeners;
        // The list that it tells.
        const List* source;
        Round* outer;
    };

private:
    List& list(ListenerKind kind) { return lists[size_t(kind)]; }
    List& list(ObserverKind kind) { return lists[size_t(ListenerKind::count) + size_t(kind)]; }

    std::array<List, size_t(ListenerKind::count) + size_t(ObserverKind::count)> lists;
    Round* rounds = nullptr;
};
