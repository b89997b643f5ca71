/*
 * Parses the reply's text, posts it under the reply number of its class and command, and calls
 * handleMsg itself instead of playing a frame.
 */
#pragma once

#include <cstdint>

#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/JsonObject.h"
#include "foundation/JsonText.h"

// The server's answer to a message arrives.
inline void serverSays(int32_t messageClass, int32_t command, const JsonText& reply) {
    const auto json = engine::make<JsonObject>();
    json->parseJson(reply.text());
    BWPostMessage(replyMessage(messageClass, command), json);
    EngineExtension::singleton()->handleMsg();
}
