/*
 * Packs texts into frames to send and unpacks the bodies of received ones; a text that fails to
 * compress leaves a bare header, which text() reads as an empty string.
 */
#include "foundation/MessageFrame.h"

#include "foundation/CompressionManager.h"

std::optional<std::string> MessageFrame::text(size_t longest) const {
    if (body.empty()) return std::string();
    return CompressionManager::Decompress(body, longest);
}

std::string MessageFrame::pack(int32_t messageClass, int32_t command, std::string_view text) {
    const std::string body = CompressionManager::Compress(text).value_or("");
    const size_t total = headerLength + body.size();
    std::string frame = "KV";
    // Each char() keeps the low 8 bits, so a total of 300 goes out as 44, 1, 0.
    for (const size_t byte : {size_t(messageClass), size_t(command), headerLength, total, total >> 8, total >> 16})
        frame += char(byte);
    return frame + body;
}
