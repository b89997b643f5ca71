#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

#include "platform/engine/Geometry.h"

class Album;
class QuestionBox;

// A captain who has never seen the game, and plays it with his finger alone: he presses what blinks, reads captions, and
// agrees to whatever he is asked. So a scene that doesn't show him the way ends it. Storms, seasons, wrecks and pirates come
// as they like: he waits, listens and fights, and then goes on with what he had in mind.
class Newcomer {
public:
    explicit Newcomer(Album& album) : album(album) {}

    // The story from Barnaby's first words to aunt Hattie's page.
    void findShip();
    void fillHold();
    void findOfficer();
    void beatPardon();
    void dig();
    void redeemTicket();

    // Whoever speaks is heard to the end.
    void listen();
    // The same at sea, where he may have to fight: true then.
    bool meet();
    // Until he stands in port, or his ship lies still: somebody has stopped her.
    void arrive();

private:
    // Until his finger has been free for so long. Frames pass faster here than scripts can speak.
    void wait(float seconds);
    // Somebody spoke, asked or showed him a page, or is about to.
    bool answer();
    void reply(const QuestionBox& question, bool agrees);
    void press(const std::string& caption);
    // The same, when it blinks for him.
    void follow(const std::string& caption);
    // Whatever blinks.
    void follow();
    void closeWindow();

    // --- In port ---
    void leaveHouse();
    void sellAll();
    void buy(const std::string& ware);
    void hire();
    void takeRelief();
    // Sells what he has, and buys these wares.
    void trade(std::initializer_list<const char*> wares);
    // The same, and brings them there.
    void carry(std::initializer_list<const char*> wares, uint32_t port);
    void putToSea();

    // --- At sea ---
    void sailTo(uint32_t port);
    void setCourse(uint32_t port);
    void steerTo(engine::Point place);
    void fight();
    void giveOrders();
    void leaveBattle();
    // The part of the sea that he sees.
    engine::Rect view() const;
    engine::Point onScreen(engine::Point place) const;
    void lookAt(engine::Point place);

    Album& album;
    int scenes = 0;
};
