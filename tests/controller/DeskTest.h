/*
 * Gives the controller's tests a new game and a screen that registers itself with the controller
 * and writes one word into a log for each update it gets. A test gives a command and then compares
 * heard() with the words it expects, in order. Reading the log empties it, so each comparison
 * covers just what happened since the one before, and a test calls heard() after its preparations
 * to drop what they caused.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "controller/CityCommands.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "tests/model/GameTest.h"

// A new game, and a screen that writes down what it is told of.
struct DeskTest : GameTest, GameListener {
    using Log = std::vector<std::string>;

    DeskTest() {
        for (const ListenerKind kind :
             {ListenerKind::Player, ListenerKind::Boat, ListenerKind::Fleet, ListenerKind::Part, ListenerKind::City,
              ListenerKind::Package, ListenerKind::MarketGoods, ListenerKind::HoldGoods, ListenerKind::Adjutant})
            controller->addListener(kind, this);
        controller->addObserver(ObserverKind::Sail, this);
        // Whatever was logged while registering is dropped, so a test's first look at the log
        // shows its own commands.
        heard();
    }

    void updateFromPlayer(const _GamePlayer&) override { log.push_back("player"); }
    void updateFromBoat() override { log.push_back("ships"); }
    void updateFromFleet(const _GameFleet&) override { log.push_back("fleet"); }
    void updateFromPart() override { log.push_back("parts"); }
    void updateFromCity(const _GameCity&) override { log.push_back("city"); }
    void updateFromPackage() override { log.push_back("bag"); }
    void updateFromMarketGoods() override { log.push_back("market"); }
    void updateExistMarketGoods() override { log.push_back("stock"); }
    void updateFromHoldGoods() override { log.push_back("hold"); }
    void updateFromAdjutant() override { log.push_back("officers"); }
    void eventOnAutoSailOver() override { log.push_back("course"); }
    void eventDiscoverCity(uint32_t cityID) override { log.push_back("city " + std::to_string(cityID)); }

    // Since it was last asked.
    Log heard() { return std::exchange(log, {}); }

    GameController* controller = GameController::singleton();
    Log log;
};
