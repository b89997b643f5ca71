#pragma once

#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

class Album;

// A captain who has never seen the game, and plays it with his finger alone: he presses what blinks, reads captions, and
// answers what he is asked. So a scene that doesn't show him the way ends it.
class Newcomer {
public:
    explicit Newcomer(Album& album) : album(album) {}

    // The story from Barnaby's first words to aunt Hattie's page.
    void findShip();
    void fillHold();
    void findOfficer();
    void sailHome();
    void dig();
    void redeemTicket();

    // Whoever speaks is heard to the end.
    void listen();
    // Until he stands in port, or has fought on the way.
    void arrive(const std::string& port);

private:
    // Frames pass faster here than scripts can speak.
    void wait(float seconds);
    void follow();
    void press(const char* caption);
    void leaveHouse();
    void closeWindow();
    void closeBook();
    void buy(const char* ware);
    void prepareShip();
    void sailTo(uint32_t port);
    void sellAll();
    void hire();
    void takeRelief();
    void fight();
    void steerTo(engine::Point place);
    void giveOrders();
    // The part of the sea that he sees.
    engine::Rect view() const;
    engine::Point onScreen(engine::Point place) const;
    void lookAt(engine::Point place);
    // A page of the guide lies over all else.
    void readPage();

    Album& album;
    int scenes = 0;
};
