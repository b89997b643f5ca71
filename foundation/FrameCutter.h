#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

#include "foundation/MessageFrame.h"

// Cuts the messages of one connection from its stream of bytes, which arrives in pieces of any size.
class FrameCutter {
public:
    // A peer whose frames are longer is not believed.
    explicit FrameCutter(size_t longestFrame = 0xFFFFFF) : longestFrame(longestFrame) {}

    void append(std::string_view bytes);
    // The next whole frame, valid until more bytes are appended; none when the rest has yet to come.
    std::optional<MessageFrame> next();
    // A length that cannot be: nothing behind it can be trusted, and no frame follows.
    bool isBroken() const { return broken; }

private:
    const size_t longestFrame;
    std::string buffer;
    size_t taken = 0;
    bool broken = false;
};
