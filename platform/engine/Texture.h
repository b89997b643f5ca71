#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/Geometry.h"
#include "platform/engine/Object.h"

namespace engine {

// Rows of RGBA pixels from the top down.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
    // How many of them stand for one pixel of the layout, so that what the game enlarges stays sharp.
    float density = 1;
    bool premultiplied = false;

    // PNG and JPEG by file name, not premultiplied.
    static std::optional<Picture> load(std::string_view name);
    // By a path that Files has found; any thread may do so.
    static std::optional<Picture> loadPath(const std::string& path);
    void premultiply();
    bool savePng(const std::string& path) const;
};

// A picture on the graphics card, padded to sides that are powers of two.
class Texture : public Object {
public:
    // Premultiplies the picture if nobody has done so yet.
    explicit Texture(Picture picture);
    // Takes the rows as they stand, without premultiplying them. The content may be smaller than they are.
    Texture(const Picture& rows, Size contentInPixels);
    ~Texture() override;

    // In pixels of the layout, as all sizes and parts are.
    Size contentInPixels() const { return content; }
    Size sidesInPixels() const { return sides; }
    bool isPremultiplied() const { return premultiplied; }
    // Linear and clamped to the edge until set.
    void setSmooth(bool on);
    void setRepeats(bool on);
    uint32_t glName() const { return isLost() ? 0 : name; }
    // Its window has closed, and the picture with it.
    bool isLost() const;

private:
    void upload(const Picture& rows);
    void set(uint32_t parameter, uint32_t value);

    uint32_t name = 0;
    int context = 0;
    Size content, sides;
    bool premultiplied = true;
};

// The loaded textures by name.
class TextureCache {
public:
    // Loads the file when it is not there yet; none, with a log line, when there is no such picture. Pictures in
    // the writable directory are downloads, which change: they are read anew each time.
    static Ref<Texture> get(std::string_view name);
    // Every frame: one of the pictures that were read ahead goes to the graphics card, and waits there for its screen.
    static void prepareOne();
    // A new screen has come: what was prepared before the last one is dropped.
    static void forgetPrepared();
    // None when it is not loaded.
    static Ref<Texture> find(std::string_view name);
    // Drops what only the cache holds.
    static void purge();
};

} // namespace engine
