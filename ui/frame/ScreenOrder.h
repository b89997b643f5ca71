#pragma once

#include <cstdint>
#include <string>

#include "ui/frame/GameView.h"

// Where the game goes next, and what comes along.
struct ScreenOrder {
    GameView::Screen next = GameView::Screen::None;
    // The sea; or, through the mine waters, the text of the event that changes it.
    uint32_t mapID = 0;
    std::string changeMap{};
    // The level whose set-up opens in port.
    uint32_t levelID = 0;
    // The player begins to play, rather than coming from somewhere in the game.
    bool entersGame = false;
    // What brings him back to port.
    enum class Reason : uint8_t { None, Battle, Excavation } reason = Reason::None;
    // What his officer says there.
    std::string message{};
};
