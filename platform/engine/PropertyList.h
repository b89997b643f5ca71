#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/engine/Value.h"

namespace engine {

// XML property lists: the game's tables, picture sheets, particles and settings. Every leaf is a text as it
// stands in the file; true reads as "1" and false as "0".
class PropertyList {
public:
    // None, with a log line, when the file is missing or unreadable.
    static std::optional<Value> read(std::string_view name);
    static std::optional<Value> parse(std::string_view xml);
    static std::string write(const Value& value);
};

} // namespace engine
