#pragma once

#include <span>

#include "foundation/GameMessages.h"

namespace engine {
class Value;
}

// What the message bus brings the controller, and the plain function that handles it. Answers of the game server
// stand in controller/replies/, in a file for each group of the server's messages, events of the game in
// controller/events/. At the end of each file stands its table:
//
//     {17, 1, onQueryServerTime},
//     {messageExitGameByDisCon, onExitGameByDisCon},
struct MessageHandler {
    // Gets what the server answered, or what comes with the event: a text or a dictionary.
    using Function = void (*)(const engine::Value& content);

    constexpr MessageHandler(int32_t messageClass, int32_t command, Function function)
        : id(replyMessage(messageClass, command)), function(function) {}
    constexpr MessageHandler(GameMessage event, Function function) : id(event), function(function) {}

    uint32_t id;
    Function function;
};
using MessageTable = std::span<const MessageHandler>;

// All that the game hears.
std::span<const MessageTable> messageTables();
// At once, where nobody can wait for the next frame.
void handleMessage(uint32_t id, const engine::Value& content);

// --- controller/replies/ ---
extern const MessageTable accountReplies, chatReplies, defenceReplies, friendReplies, mineReplies, recordReplies,
    shopReplies, treasureReplies;
// --- controller/events/ ---
extern const MessageTable battleEvents, challengeEvents, comingAndGoing, scriptEvents, voyageEvents;
