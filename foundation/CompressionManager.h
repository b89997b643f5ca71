#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Packs the body of every message on the wire (LZO1X-1). Any thread may use it.
class CompressionManager {
public:
    // The most that packing can make of so many bytes.
    static constexpr size_t GetCompressOutLen(size_t length) { return length + length / 16 + 67; }
    // The most that unpacking gives, whatever comes in.
    static constexpr size_t GetDecompressOutLen(size_t) { return 0x80000; }

    static std::optional<std::string> Compress(std::string_view bytes);
    // None for damaged bytes, and for those that would give more than the longest text or the most.
    static std::optional<std::string> Decompress(std::string_view bytes, size_t longest = SIZE_MAX);
};
