#pragma once

#include <initializer_list>
#include <variant>
#include <vector>

#include "controller/GameListener.h"

// What a screen hears of: pieces of the game's state, streams of events, or both.
using Hearable = std::variant<ListenerKind, ObserverKind>;

// The half of Listening that knows nothing of screens.
class Hearing : public GameListener {
protected:
    // Said once, in the constructor.
    void hear(std::initializer_list<Hearable> more) { kinds.insert(kinds.end(), more); }
    void beginHearing();
    void endHearing();

private:
    std::vector<Hearable> kinds;
    bool hears = false;
};

// A screen that hears of the game while it stands on the stage. It gets the state that it shows as soon as it comes
// there, and again after each change:
//
//     class Market : public Listening<ViewLayer> {
//     public:
//         Market() { hear({ListenerKind::Player, ObserverKind::Sail}); }
//         void updateFromPlayer(const _GamePlayer& player) override;
//
// An onEnter() or onExit() of its own calls that of Listening.
template <class Screen>
class Listening : public Screen, public Hearing {
public:
    using Screen::Screen;

    void onEnter() override {
        Screen::onEnter();
        beginHearing();
    }
    void onExit() override {
        endHearing();
        Screen::onExit();
    }
};
