#pragma once

#include <functional>
#include <span>
#include <string>

#include "controller/GameListener.h"
#include "platform/engine/Value.h"
#include "ui/frame/GameView.h"

enum Who { Ann, Bob };

// One line of the evening: what a captain does, or what he sees of the other's deeds. It runs in his own game and
// answers with what came of it. Whatever it throws is a failure.
struct Deed {
    Who who;
    const char* what;
    std::string (*happens)();
};

// The evening's chapters, in their order. Each stands in a file of its own.
extern const std::span<const Deed> arriving, findingFriends, chatting, writingLetters, swappingTreasures,
    takingAnIsland, spending, fightingTheBoss;
// The server is killed in between, and back a quarter of an hour later.
extern const std::span<const Deed> openingMail, fetchingTreasures, losingTheIsland, beatingTheBoss, comparing;
// Ann has lost her game.
extern const std::span<const Deed> comingBack, goingHome;

// --- Inside a game ---

// So many frames pass as the game needs for that, however long this machine takes.
void play(float seconds);
// The same until it is so, which may be up to the server; throws when it takes too long.
void waitUntil(const std::function<bool()>& isSo);
void expect(bool isSo, const std::string& otherwise);

bool isIn(GameView::Screen screen);
// With a finger, there and gone.
void tap(engine::Point place);
// The launch screen has found out who he is; from there he comes into his game.
void logIn();
void enterGame();

// What the screens of friends, mine islands, the defence and the record first hear after a question.
engine::Value hearAfter(const std::function<void()>& question);
// The server reads one letter after the other: until it has read all that this captain has written.
void waitUntilRead();

// What the player has, in words.
std::string possessions();
