#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A message as it travels between game and server, the same both ways: "KV", its class and command, the header's
// length 8, the whole length in 24 bits (the low byte first), then the JSON text compressed.
struct MessageFrame {
    static constexpr size_t headerLength = 8;
    // Of the text, on both sides.
    static constexpr size_t longestText = 0x80000;

    int32_t messageClass = 0;
    int32_t command = 0;
    std::string_view body;

    // None when the body is damaged or holds more than the longest text.
    std::optional<std::string> text(size_t longest = longestText) const;

    // The bytes to send.
    static std::string pack(int32_t messageClass, int32_t command, std::string_view text);
};
