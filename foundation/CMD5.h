#pragma once

#include <array>
#include <cstdint>
#include <string_view>

// The MD5 digest of RFC 1321. It tells files apart; it proves nothing about who wrote them.
class CMD5 {
public:
    using Digest = std::array<uint8_t, 16>;
    static Digest MD5(std::string_view bytes);
};
