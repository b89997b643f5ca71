#pragma once

#include <cstdint>

// The messages of the bus by their names. Those of the game itself have numbers from 1000 on; the comment says what
// comes with them.
enum GameMessage : uint32_t {
    // --- Coming and going ---
    messageEnterGame = 1001,
    messageExitGame = 1011,
    // The server can't be reached.
    messageCanotConnect = 1014,
    // The same, and the game is over.
    messageExitGameByDisCon = 1016,
    // This device has no network.
    messageExitGameByDevice = 1017,
    messageAppStoreEvaluate = 1101,
    // The player has an account on the platform.
    messagePlaydeckHasLoginOn = 21023,
    messagePlaydeckLoginComplete = 21024,
};

// What the server answers has the class and the command of the question in its number.
constexpr uint32_t replyMessage(int32_t messageClass, int32_t command) {
    return uint32_t(messageClass + 256 * command);
}
