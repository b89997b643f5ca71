#pragma once

#include <string_view>
#include <vector>

#include "platform/engine/Texture.h"

namespace engine {

// A named part of a sheet, in pixels from the top left.
class SpriteFrame : public Object {
public:
    SpriteFrame(Ref<Texture> texture, Rect part) : texture(std::move(texture)), part(part) {}
    const Ref<Texture> texture;
    const Rect part;
};

// The frames of all loaded sheets. A name once loaded stays known: purging the textures frees only pictures that nobody
// holds, and the next look-up reads them again.
class SpriteFrames {
public:
    // Loading a list twice is harmless. The picture is the one that the list names unless it is given. Answers with
    // it, or none when the sheet cannot be read; who holds it keeps it from being purged.
    static Ref<Texture> load(std::string_view list, std::string_view picture = "");
    static bool knows(std::string_view name);

    // A frame by this name only.
    static Ref<SpriteFrame> frame(std::string_view name);
    // The frame of that name, else the whole picture file, else none and a log line.
    static Ref<SpriteFrame> picture(std::string_view name);
};

// Frames to play one after the other.
class Animation : public Object {
public:
    Animation(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame)
        : frames(std::move(frames)), secondsPerFrame(secondsPerFrame) {}
    const std::vector<Ref<SpriteFrame>> frames;
    const float secondsPerFrame;
};

} // namespace engine
