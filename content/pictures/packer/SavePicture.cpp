/*
 * Writes a cairo surface to disk as PNG or JPEG, by the ending of the path. A PNG is built whole
 * in memory, gets an extra chunk if its density isn't 1, and then goes to replacePath, while
 * SDL_image writes a JPEG straight to the path. The savers report failure as false, which
 * savePicture turns into an exception.
 */
#include "content/pictures/packer/SavePicture.h"

#include <cstdint>
#include <stdexcept>
#include <string_view>

#include <SDL_image.h>

#include "platform/engine/Files.h"

namespace {

constexpr int jpegQuality = 92;

// Cairo hands over the PNG piece by piece; file is the string that savePng passed along.
cairo_status_t append(void* file, const unsigned char* data, unsigned length) {
    static_cast<std::string*>(file)->append(reinterpret_cast<const char*>(data), length);
    return CAIRO_STATUS_SUCCESS;
}

// The checksum of a PNG's chunks.
uint32_t crc32(std::string_view data) {
    uint32_t sum = ~0u;
    for (const char byte : data) {
        // Without the cast, a char that is negative would also change the upper 24 bits.
        sum ^= uint8_t(byte);
        for (int bit = 0; bit < 8; bit++) sum = sum >> 1 ^ (sum & 1 ? 0xedb88320u : 0);
    }
    return ~sum;
}

// PNG stores its numbers highest byte first: 258 becomes 0, 0, 1, 2.
std::string bigEndian(uint32_t number) {
    return {char(number >> 24 & 0xff), char(number >> 16 & 0xff), char(number >> 8 & 0xff), char(number & 0xff)};
}

// Behind the header, where engine::Picture looks for it. Other readers pass over a chunk that they don't know.
void insertDensity(std::string& png, double density) {
    // Eight bytes of signature, then the header chunk: 4 for length, 4 for name, 13 of data and 4
    // of checksum.
    constexpr size_t endOfHeader = 33;
    // The blank parts the number from the checksum.
    const std::string value = std::to_string(density) + ' ', chunk = "deNs" + value;
    // The length counts the value alone, 9 for "1.500000" and its blank, but the checksum covers
    // the chunk's name too.
    png.insert(endOfHeader, bigEndian(uint32_t(value.size())) + chunk + bigEndian(crc32(chunk)));
}

bool savePng(cairo_surface_t* picture, const std::string& path, double density) {
    std::string png;
    if (cairo_surface_write_to_png_stream(picture, append, &png) != CAIRO_STATUS_SUCCESS) return false;
    if (density != 1) insertDensity(png, density);
    return engine::Files::replacePath(path, png);
}

bool saveJpeg(cairo_surface_t* picture, const std::string& path) {
    // Borrows cairo's pixels without copying, so the picture must outlive this surface. The format
    // ignores the byte that holds the opacity.
    SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormatFrom(
        cairo_image_surface_get_data(picture), cairo_image_surface_get_width(picture),
        cairo_image_surface_get_height(picture), 32, cairo_image_surface_get_stride(picture),
        SDL_PIXELFORMAT_RGB888);
    const bool saved = IMG_SaveJPG(pixels, path.c_str(), jpegQuality) == 0;
    SDL_FreeSurface(pixels);
    return saved;
}

} // namespace

void savePicture(cairo_surface_t* picture, const std::string& path, double density) {
    const bool isJpeg = path.ends_with(".jpg");
    if (isJpeg && density != 1) throw std::runtime_error(path + ": only a PNG can carry a density");
    if (!(isJpeg ? saveJpeg(picture, path) : savePng(picture, path, density)))
        throw std::runtime_error("cannot write " + path);
}
