/*
 * Gathers the pieces in one buffer and cuts frames from it by the lengths in their headers.
 */
#include "foundation/FrameCutter.h"

void FrameCutter::append(std::string_view bytes) {
    if (broken) return;
    // Frames handed out point into the buffer, so used bytes are dropped here and not in next.
    buffer.erase(0, taken);
    taken = 0;
    buffer.append(bytes);
}

std::optional<MessageFrame> FrameCutter::next() {
    const std::string_view rest = std::string_view(buffer).substr(taken);
    if (broken || rest.size() < MessageFrame::headerLength) return {};

    const auto byte = [&](size_t at) { return size_t(uint8_t(rest[at])); };
    const size_t header = byte(4);
    // Lowest byte first: 0x10, 0x01, 0x00 make 272, header included.
    const size_t total = byte(5) | byte(6) << 8 | byte(7) << 16;
    if (header < MessageFrame::headerLength || total < header || total > longestFrame) {
        broken = true;
        buffer = {};
        taken = 0;
        return {};
    }
    if (rest.size() < total) return {};
    taken += total;
    return MessageFrame{int32_t(byte(2)), int32_t(byte(3)), rest.substr(header, total - header)};
}
