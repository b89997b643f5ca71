#pragma once

#include <cstdint>

class JsonObject;

// Queues a message to the game server. Its class and command also number the answer.
void send(const JsonObject& message, int32_t messageClass, int32_t command);
