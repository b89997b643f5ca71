#pragma once

#include <cstdint>
#include <string_view>

#include "platform/engine/Geometry.h"
#include "platform/engine/Value.h"

// Reads the text that comes with an event of the game, field by field: "1@4", "3,250.5,80". GameMessages.h says what
// stands in it. It holds no text of its own: the event's content has to outlive it.
class EventText {
public:
    // What is no text has no fields.
    explicit EventText(const engine::Value& content) : rest(content.text()) {}

    // The fallback when the field is missing, or is no number.
    int32_t number(int32_t fallback = 0);
    // 0 for none.
    uint32_t id();
    // Two fields.
    engine::Point point();
    // All that is left.
    std::string_view text() const { return rest; }

private:
    std::string_view next();

    std::string_view rest;
};
