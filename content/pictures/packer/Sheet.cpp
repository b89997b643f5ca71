/*
 * Packs pictures onto one texture and writes it as a PNG, with a property list that tells where
 * each frame lies. Frames are first gathered with add; write then sorts them, finds equal
 * pictures, tries several widths and draws the best arrangement. The sort must come before the
 * search for twins, because twins are pointers into frames and moving the frames would make them
 * point at the wrong ones. For the same reason no frame may be added between that search and the
 * last use of the twins.
 */
#include "content/pictures/packer/Sheet.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <stdexcept>

#include "content/pictures/packer/SavePicture.h"
#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"

namespace {

constexpr int longestSide = 2048; // what every OpenGL ES 1.1 driver takes

// Copies the picture to x, y and repeats its outermost pixels once around it, so that smoothing at
// a frame's edge doesn't pick up a neighbour. The target needs one free pixel on every side.
void copyWithBorder(cairo_surface_t* from, cairo_surface_t* to, int x, int y) {
    const int width = cairo_image_surface_get_width(from), height = cairo_image_surface_get_height(from);
    const int fromStride = cairo_image_surface_get_stride(from), toStride = cairo_image_surface_get_stride(to);
    for (int row = -1; row <= height; row++) {
        // Rows -1 and height lie outside the picture and take its first and last row, which fills
        // the corners as well. Strides count bytes, so they are applied before the cast to pixels.
        const auto* source = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(from) +
                                                               std::clamp(row, 0, height - 1) * fromStride);
        auto* target = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(to) + (y + row) * toStride) + x;
        target[-1] = source[0];
        std::copy_n(source, width, target);
        target[width] = source[width - 1];
    }
}

bool looksLike(cairo_surface_t* one, cairo_surface_t* other) {
    const int height = cairo_image_surface_get_height(one), stride = cairo_image_surface_get_stride(one);
    // At four bytes a pixel, equal strides stand for equal widths.
    return height == cairo_image_surface_get_height(other) && stride == cairo_image_surface_get_stride(other) &&
           !std::memcmp(cairo_image_surface_get_data(one), cairo_image_surface_get_data(other),
                        size_t(height) * stride);
}

} // namespace

void Sheet::add(const std::string& name, Surface picture, double shownWidth, double shownHeight) {
    // The size in real pixels is read before the surface is moved into the frame.
    const int width = cairo_image_surface_get_width(picture.get());
    const int height = cairo_image_surface_get_height(picture.get());
    frames.push_back({name, std::move(picture), width, height, shownWidth, shownHeight});
}

void Sheet::findTwins() {
    for (auto frame = frames.begin(); frame != frames.end(); ++frame) {
        // Looks only at earlier frames and takes the first match. A twin therefore has no twin
        // itself, and arrange has already placed it when its copy comes up.
        const auto twin = std::find_if(frames.begin(), frame, [&](const Frame& earlier) {
            return looksLike(earlier.picture.get(), frame->picture.get());
        });
        frame->twin = twin == frame ? nullptr : &*twin;
    }
}

// Places the frames for a sheet of this width and returns the height used; more than longestSide
// means that they don't fit. In a width of 64, a first frame of 30 by 20 lies at 1, 1 and takes
// columns 0 to 31 down to 22. A second of that size goes to 33, 1.
int Sheet::arrange(int width) {
    // How far down each column is taken. Every frame goes where it reaches down the least.
    std::vector<int> taken(width);
    for (Frame& frame : frames) {
        if (frame.twin) {
            frame.x = frame.twin->x;
            frame.y = frame.twin->y;
            continue;
        }
        // One pixel of border on each side.
        const int wide = frame.width + 2;
        if (wide > width) return longestSide + 1;
        // If no place starts above longestSide, this start value stays, and the height returned
        // comes out too large for write to accept.
        int bestX = 0, bestY = longestSide;
        for (int x = 0; x + wide <= width; ++x) {
            const int y = *std::max_element(taken.begin() + x, taken.begin() + x + wide);
            // Among equally high places the leftmost wins.
            if (y < bestY) bestX = x, bestY = y;
        }
        frame.x = bestX + 1;
        frame.y = bestY + 1;
        std::fill_n(taken.begin() + bestX, wide, bestY + frame.height + 2);
    }
    return *std::max_element(taken.begin(), taken.end());
}

void Sheet::write(const std::string& folder, const std::string& name) {
    const auto taller = [](const Frame& a, const Frame& b) { return a.height > b.height; };
    // Tall frames go first, so that low ones can fill the room beside them. Frames of equal height
    // keep the order in which they were added.
    std::stable_sort(frames.begin(), frames.end(), taller);
    findTwins();
    int bestWidth = 0, bestArea = 0;
    for (int width = 64; width <= longestSide; width *= 2) {
        const int height = arrange(width);
        // Heights are compared as the next power of two, so 300 counts as 512, though the sheet is
        // made only as high as needed. At equal area the narrower width stays.
        const int area = width * int(std::bit_ceil(unsigned(height)));
        if (height <= longestSide && (!bestWidth || area < bestArea)) bestWidth = width, bestArea = area;
    }
    if (!bestWidth) throw std::runtime_error(name + " does not fit on one texture: split its list");

    // Arranges again, because the frames still hold the places from the last width tried.
    const Surface sheet = newSurface(bestWidth, arrange(bestWidth));
    engine::Value list, places;
    for (const Frame& frame : frames) {
        copyWithBorder(frame.picture.get(), sheet.get(), frame.x, frame.y);
        engine::Value place;
        // Places are told in the game's pixels: x 33 at density 1.5 is 22.
        place.set("x", engine::Value(frame.x / density));
        place.set("y", engine::Value(frame.y / density));
        place.set("width", engine::Value(frame.shownWidth));
        place.set("height", engine::Value(frame.shownHeight));
        places.set(frame.name, std::move(place));
    }
    list.set("texture", name + ".png");
    list.set("frames", std::move(places));
    // The pixels were written without cairo's drawing calls, so cairo must be told before it reads
    // them for the PNG.
    cairo_surface_mark_dirty(sheet.get());
    savePicture(sheet.get(), folder + "/" + name + ".png", density);
    if (!engine::Files::replacePath(folder + "/" + name + ".plist", engine::PropertyList::write(list)))
        throw std::runtime_error("cannot write " + name);
}
