/*
 * Decodes PNG and JPEG files into RGBA rows, uploads them as OpenGL textures and keeps these by
 * name. A picture is premultiplied on its way into a texture, and padded there if its sides are no
 * powers of two. Each texture remembers the number of the window's context it was made in; once
 * that number differs it counts as lost, and the cache loads it anew on the next get(). Textures
 * made ahead of need are also held in a second list, so that purge() spares them.
 */
#include "platform/engine/Texture.h"

#include <GLES/gl.h>
#include <SDL_image.h>

#include <algorithm>
#include <bit>
#include <cstdlib>
#include <map>
#include <memory>
#include <utility>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/Window.h"

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// 100 becomes 128, 128 stays, and 0 or less counts as 1.
int powerOfTwo(int side) { return int(std::bit_ceil(unsigned(std::max(side, 1)))); }

// Into the texture that is bound.
void put(const Picture& rows, int x, int y) {
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, rows.width, rows.height, GL_RGBA, GL_UNSIGNED_BYTE, rows.pixels.data());
}

// Our packer writes a PNG's density behind its header, as a chunk of its own.
float readDensity(SDL_RWops* file) {
    // A PNG starts with a signature of 8 bytes and a header chunk of 25. The next chunk has its
    // length in bytes 0 to 3, its type in 4 to 7 and its data from 8 on.
    constexpr int endOfHeader = 33, longest = 16;
    // The last byte is never read into, so the zero there ends the text for strtof().
    char chunk[8 + longest + 1] = {};
    SDL_RWseek(file, endOfHeader, RW_SEEK_SET);
    SDL_RWread(file, chunk, 1, sizeof chunk - 1);
    // The decoder reads the same file next and needs it from the start.
    SDL_RWseek(file, 0, RW_SEEK_SET);
    const float density = std::string_view(chunk + 4, 4) == "deNs" ? std::strtof(chunk + 8, nullptr) : 1;
    // Text that is no number gives 0 and so ends up as 1, like anything else out of range.
    return density >= 1 && density <= 4 ? density : 1;
}

} // namespace

std::optional<Picture> Picture::load(std::string_view name) {
    const std::string path = Files::find(name);
    if (!path.empty()) return loadPath(path);
    log("No picture %.*s", int(name.size()), name.data());
    return std::nullopt;
}

std::optional<Picture> Picture::loadPath(const std::string& path) {
    SDL_RWops* file = SDL_RWFromFile(path.c_str(), "rb");
    if (!file) return std::nullopt;
    const float density = IMG_isPNG(file) ? readDensity(file) : 1;
    // Only the two kinds that the game uses: downloads shall not reach the library's other readers.
    Surface read(IMG_isPNG(file)   ? IMG_LoadPNG_RW(file)
                 : IMG_isJPG(file) ? IMG_LoadJPG_RW(file)
                                   : nullptr,
                 SDL_FreeSurface);
    SDL_RWclose(file);
    // RGBA32 means the byte order R, G, B, A on any processor, which is what the upload expects.
    const Surface surface(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                          SDL_FreeSurface);
    if (!surface || surface->w <= 0 || surface->h <= 0) {
        log("%s is no PNG or JPEG picture", path.c_str());
        return std::nullopt;
    }
    Picture picture{surface->w, surface->h, {}, density};
    picture.pixels.reserve(size_t(surface->w) * surface->h * 4);
    for (int y = 0; y < surface->h; ++y) {
        // Copied row by row, because a surface's pitch may be larger than the 4 bytes for each
        // pixel of its width.
        const auto* row = static_cast<const uint8_t*>(surface->pixels) + size_t(y) * surface->pitch;
        picture.pixels.insert(picture.pixels.end(), row, row + size_t(surface->w) * 4);
    }
    return picture;
}

void Picture::premultiply() {
    // A second pass would darken translucent pixels again.
    if (std::exchange(premultiplied, true)) return;
    for (size_t at = 0; at + 3 < pixels.size(); at += 4) {
        const unsigned alpha = pixels[at + 3];
        if (alpha == 255) continue;
        for (size_t channel = at; channel < at + 3; ++channel) {
            // Adding 127 rounds to the nearest value: 201 at alpha 100 becomes 79, where plain
            // division would give 78.
            pixels[channel] = uint8_t((pixels[channel] * alpha + 127) / 255);
        }
    }
}

bool Picture::savePng(const std::string& path) const {
    // The surface only borrows the pixels, so they must outlive it, and freeing it leaves them
    // alone.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint8_t*>(pixels.data()), width, height, 32,
                                                             width * 4, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}

Texture::Texture(Picture picture) : content(Size{float(picture.width), float(picture.height)} / picture.density) {
    picture.premultiply();
    upload(picture);
}

Texture::Texture(const Picture& rows, Size contentInPixels) : content(contentInPixels), premultiplied(false) {
    upload(rows);
}

Texture::~Texture() {
    // After a change of context the same number may stand for another texture, which must not be
    // deleted.
    if (name && !isLost()) glDeleteTextures(1, &name);
}

void Texture::upload(const Picture& rows) {
    const int width = powerOfTwo(rows.width), height = powerOfTwo(rows.height);
    // In layout pixels: a width of 200 at density 2 is padded to 256 and gives a side of 128.
    sides = Size{float(width), float(height)} / rows.density;
    // Has to be set before setSmooth() and setRepeats(), as set() does nothing for a lost texture.
    // Without a window the name stays 0.
    context = Window::contextNumber();
    if (!context) return;
    GLint limit = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &limit);
    // The name stays 0 here too, but the sizes are already set, so a layout can still use them.
    if (std::max(width, height) > limit) {
        log("A picture of %d x %d pixels is too large for the graphics card", rows.width, rows.height);
        return;
    }
    glGenTextures(1, &name);
    setSmooth(true);
    setRepeats(false);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    // If the sides already match, one call uploads everything. Otherwise it only reserves the
    // memory, and the rows follow.
    const bool fits = width == rows.width && height == rows.height;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 fits ? rows.pixels.data() : nullptr);
    if (fits) return;
    put(rows, 0, 0);
    // The card blends a picture's border with what lies beside it, so the border is repeated once.
    const size_t row = size_t(rows.width) * 4;
    if (height > rows.height) put({rows.width, 1, {rows.pixels.end() - row, rows.pixels.end()}}, 0, rows.height);
    if (width > rows.width) {
        // For 100 x 60 pixels in 128 x 64 the column has 61 rows: the last one repeats the pixel
        // of row 59 and so fills the corner beside the added row.
        Picture column{1, std::min(rows.height + 1, height), {}};
        for (int y = 0; y < column.height; ++y) {
            const auto end = rows.pixels.begin() + (std::min(y, rows.height - 1) + 1) * row;
            column.pixels.insert(column.pixels.end(), end - 4, end);
        }
        put(column, rows.width, 0);
    }
}

bool Texture::isLost() const { return context != Window::contextNumber(); }

void Texture::set(uint32_t parameter, uint32_t value) {
    if (!glName()) return;
    // The texture stays bound afterwards. upload() relies on this, since it makes no bind call of
    // its own before sending pixels.
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, parameter, GLint(value));
}

void Texture::setSmooth(bool on) {
    set(GL_TEXTURE_MIN_FILTER, on ? GL_LINEAR : GL_NEAREST);
    set(GL_TEXTURE_MAG_FILTER, on ? GL_LINEAR : GL_NEAREST);
}

void Texture::setRepeats(bool on) {
    set(GL_TEXTURE_WRAP_S, on ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    set(GL_TEXTURE_WRAP_T, on ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

// --- The cache ---

namespace {

struct Cached {
    Ref<Texture> texture;
    bool isDownload = false;
};

std::map<std::string, Cached, std::less<>>& cache() {
    static std::map<std::string, Cached, std::less<>> textures;
    return textures;
}

// Held for screens that are still to come.
struct Prepared {
    Ref<Texture> texture;
    bool isOld = false;
};
std::vector<Prepared>& prepared() {
    static std::vector<Prepared> textures;
    return textures;
}

bool isDownload(const std::string& path) {
    // Every path starts with an empty one, so without the first check all files would count as
    // downloads.
    return !Files::writablePath().empty() && path.starts_with(Files::writablePath());
}

} // namespace

Ref<Texture> TextureCache::get(std::string_view name) {
    const auto known = cache().find(name);
    if (known != cache().end() && !known->second.texture->isLost() && !known->second.isDownload) {
        return known->second.texture;
    }
    auto picture = PictureReader::take(name);
    if (!picture) return nullptr;
    const auto texture = make<Texture>(std::move(*picture));
    // Replaces a lost texture or an earlier download. Whoever still holds the old one keeps it
    // through its own reference.
    cache().insert_or_assign(std::string(name), Cached{texture, isDownload(Files::find(name))});
    return texture;
}

void TextureCache::prepareOne() {
    const auto name = PictureReader::ready();
    // Downloads are left out, because get() would read them again anyway.
    if (!name || isDownload(Files::find(*name))) return;
    if (const auto texture = get(*name)) prepared().push_back({texture});
}

void TextureCache::forgetPrepared() {
    PictureReader::forgetEarlier();
    // The order matters. Erasing comes before marking, so a texture outlasts the first call after
    // it was prepared and is let go at the second. purge() comes last, when the list no longer
    // holds what was erased.
    std::erase_if(prepared(), &Prepared::isOld);
    for (Prepared& each : prepared()) each.isOld = true;
    purge();
}

Ref<Texture> TextureCache::find(std::string_view name) {
    const auto known = cache().find(name);
    // Unlike get(), this also returns a download as it was last loaded.
    return known == cache().end() || known->second.texture->isLost() ? nullptr : known->second.texture;
}

void TextureCache::purge() {
    std::erase_if(cache(), [](const auto& entry) { return !entry.second.texture->isShared(); });
}

} // namespace engine
