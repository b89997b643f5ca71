#include "foundation/FrameCutter.h"
#include "fuzz/Input.h"

namespace {

// The frames that arrive when the stream comes in pieces of this size.
std::string received(std::string_view stream, size_t piece) {
    FrameCutter cutter;
    std::string frames;
    while (!stream.empty() && !cutter.isBroken()) {
        cutter.append(stream.substr(0, piece));
        stream.remove_prefix(std::min(piece, stream.size()));
        while (const auto frame = cutter.next()) {
            frames += char(frame->messageClass);
            frames += char(frame->command);
            frames += frame->body;
        }
    }
    return frames;
}

std::optional<std::string> firstText(std::string_view stream) {
    FrameCutter cutter;
    cutter.append(stream);
    const auto frame = cutter.next();
    return frame ? frame->text() : std::nullopt;
}

} // namespace

// Two bytes of damage and a text: first as a stream, then as a message that is damaged on its way.
void feed(std::string_view bytes) {
    expect(received(bytes, bytes.size()) == received(bytes, 7));
    if (bytes.size() < 2) return;
    const std::string_view text = bytes.substr(2);
    std::string message = MessageFrame::pack(1, 4, text);
    expect(firstText(message) == text);
    message[uint8_t(bytes[0]) % message.size()] ^= bytes[1];
    firstText(message);
}
