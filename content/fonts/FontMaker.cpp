// Draws one bitmap font of the game from an outline font: NAME.fnt in the text form of AngelCode's BMFont, and
// NAME.png with all characters in white, so that a label's colour tints them. Shadow fonts carry a dark rim and a
// shadow below, which let them stand on pictures.
#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <cairo.h>
#include <hb-ft.h>

#include "platform/engine/Files.h"

namespace {

// Both ends belong to the range.
struct Range {
    char32_t first, last;
};
// The gap at 0xAD leaves out the soft hyphen. A character that the font lacks is skipped later, so
// a range may ask for more than the font has.
constexpr Range characters[] = {
    {0x20, 0x7E},     {0xA0, 0xAC},     {0xAE, 0x17F}, // Latin
    {0x2010, 0x2027}, {0x2030, 0x205E},                // punctuation
    {0x20A0, 0x20BF},                                  // currency
    {0x2190, 0x2199}, {0x2122, 0x2122}, {0x2212, 0x2212}, {0x2248, 0x2248}, {0x2260, 0x2265},
};
// Kerning beyond these is not worth the time that reading it takes.
constexpr char32_t lastKerned = 0xFF;

// These constants hold plain colours, while the pixels of a letter hold colours already multiplied
// by their opacity; paint() turns the one into the other.
struct Ink {
    float red, green, blue, opacity;
};
constexpr Ink white{1, 1, 1, 1}, rim{0.18f, 0.1f, 0.05f, 1}, shadow{0.1f, 0.05f, 0.02f, 0.55f};

class Typeface;

// A letter's picture starts empty and grows with each shape that paint() lays on it. The typeface
// is only pointed to and must outlive the letter, because describe() asks it for kerning at the
// very end.
struct Letter {
    char32_t character = 0;
    Typeface* typeface = nullptr;
    int left = 0, top = 0; // from the pen on the base line to the picture's upper left corner, y up
    int advance = 0;
    int width = 0, height = 0;
    std::vector<Ink> pixels; // premultiplied
    int x = 0, y = 0;        // on the page

    // Enlarges the picture to the smallest box that holds both the old one and the new edges, and
    // keeps the old pixels in place. A picture of 4 by 10 at left 0, top 10, extended to left -1,
    // top 11, right 5 and bottom -1, becomes 6 by 12, and its first pixel moves to index (11 - 10)
    // * 6 + 1 = 7. An empty picture simply takes the new edges.
    void extendTo(int newLeft, int newTop, int right, int bottom) {
        if (!pixels.empty()) {
            right = std::max(right, left + width);
            bottom = std::min(bottom, top - height);
            newLeft = std::min(newLeft, left);
            newTop = std::max(newTop, top);
        }
        std::vector<Ink> larger(size_t(right - newLeft) * size_t(newTop - bottom), Ink{});
        for (int row = 0; row < height; row++) {
            std::copy_n(&pixels[size_t(row * width)], width,
                        &larger[size_t((newTop - top + row) * (right - newLeft) + left - newLeft)]);
        }
        left = newLeft, top = newTop, width = right - newLeft, height = newTop - bottom;
        pixels = std::move(larger);
    }

    // Lays one ink over what is there, as far as the mask covers it, lowered by the given number
    // of pixels. White at a mask value of 128 over the full rim gives a cover of 0.502, a red of
    // 0.502 + 0.18 * 0.498 = 0.59 and an opacity of 1. An empty mask, such as that of a space,
    // leaves the picture as it is.
    void paint(FT_BitmapGlyph shape, const Ink& ink, int down) {
        const FT_Bitmap& mask = shape->bitmap;
        if (!mask.width || !mask.rows) return;
        const int shapeTop = shape->top - down;
        extendTo(shape->left, shapeTop, shape->left + int(mask.width), shapeTop - int(mask.rows));
        for (int row = 0; row < int(mask.rows); row++) {
            for (int column = 0; column < int(mask.width); column++) {
                Ink& pixel = pixels[size_t((top - shapeTop + row) * width + shape->left - left + column)];
                // Rows of the mask are pitch bytes apart, which may be more than its width.
                const float cover = ink.opacity * float(mask.buffer[row * mask.pitch + column]) / 255;
                pixel = {ink.red * cover + pixel.red * (1 - cover), ink.green * cover + pixel.green * (1 - cover),
                         ink.blue * cover + pixel.blue * (1 - cover), cover + pixel.opacity * (1 - cover)};
            }
        }
    }
};

// Joins FreeType, which draws the outlines, with HarfBuzz, which picks the glyphs and measures
// them. Letters keep this object's address, so it must stay where it was built.
class Typeface {
public:
    // Boldness thickens the strokes of a regular cut, in parts of the font's size.
    Typeface(const std::string& file, int size, double boldness)
        : size(size), extra(std::lround(size * 64 * boldness)) {
        // The chain stops at the first call that reports an error, so no step runs on a handle
        // that failed to open.
        if (FT_Init_FreeType(&library) || FT_New_Face(library, file.c_str(), 0, &face) ||
            FT_Set_Pixel_Sizes(face, 0, FT_UInt(size)) || FT_Stroker_New(library, &stroker))
            throw std::runtime_error("cannot read " + file);
        shaper = hb_ft_font_create(face, nullptr);
        // Unhinted advances keep their fractions, which kerning() needs before it rounds.
        hb_ft_font_set_load_flags(shaper, FT_LOAD_NO_HINTING);
    }
    // The shaper goes first because it uses the face. FT_Done_FreeType() closes the face along
    // with the library.
    ~Typeface() {
        hb_font_destroy(shaper);
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library);
    }

    std::optional<Letter> draw(char32_t character, bool withShadow) {
        // Shaping turns the character into a glyph index, which it leaves in codepoint. Index 0 is
        // the sign for a missing glyph, and a character that yields several glyphs is refused as
        // well.
        const std::vector<hb_glyph_info_t> shaped = shape({character}).first;
        if (shaped.size() != 1 || !shaped[0].codepoint) return {};
        if (FT_Load_Glyph(face, shaped[0].codepoint, FT_LOAD_TARGET_LIGHT)) return {};
        // Thickens the strokes mostly sideways and only a third as much in height, so that the
        // letter hardly grows taller.
        if (extra) FT_Outline_EmboldenXY(&face->glyph->outline, extra, extra / 3);
        Letter letter;
        letter.character = character;
        letter.typeface = this;
        // Sizes are in 1/64 pixel, and adding 32 rounds to the nearest pixel: an advance of 640
        // with an extra of 97 gives 769 >> 6 = 12, for 11.5 pixels.
        letter.advance = int((face->glyph->advance.x + extra + 32) >> 6);
        FT_Glyph outline = nullptr;
        FT_Get_Glyph(face->glyph, &outline);
        if (withShadow) {
            // Also in 1/64 pixel: a font of size 30 gets 128, or 2 pixels, while one of size 20
            // would get 85 and is raised to the least width of 96, or 1.5 pixels.
            const int rimWidth = std::max(64 * 3 / 2, size * 64 / 15);
            // The rims on both sides narrow the gap between two words.
            if (character == U' ') letter.advance += int(std::lround(rimWidth / 64.0));
            FT_Stroker_Set(stroker, rimWidth, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
            FT_Glyph rimmed = outline;
            // Takes the outer border and leaves the original outline alive, as it is still needed
            // for the white letter. The conversion below, in contrast, replaces its glyph by the
            // bitmap.
            FT_Glyph_StrokeBorder(&rimmed, stroker, false, false);
            FT_Glyph_To_Bitmap(&rimmed, FT_RENDER_MODE_NORMAL, nullptr, true);
            // The order makes the layers: the lowered shadow at the bottom, the rim over it and
            // the white letter on top.
            letter.paint(FT_BitmapGlyph(rimmed), shadow, std::max(1, size / 14));
            letter.paint(FT_BitmapGlyph(rimmed), rim, 0);
            FT_Done_Glyph(rimmed);
        }
        FT_Glyph_To_Bitmap(&outline, FT_RENDER_MODE_NORMAL, nullptr, true);
        letter.paint(FT_BitmapGlyph(outline), white, 0);
        FT_Done_Glyph(outline);
        return letter;
    }

    // How much nearer or farther the second of two characters stands, in whole pixels.
    int kerning(char32_t first, char32_t second) {
        // The pair's common advance less the two single ones is the kerning, in 1/64 pixel. With
        // 1250 for the pair and 640 and 700 alone, -90 / 64 rounds to -1.
        return int(std::lround(double(shape({first, second}).second - alone(first) - alone(second)) / 64));
    }

private:
    // Figures of one height and one width: counters don't tremble while they count.
    std::pair<std::vector<hb_glyph_info_t>, int> shape(std::initializer_list<uint32_t> characters) {
        // Ligatures and contextual forms are off, since the page has one picture for each
        // character, and a pair must stay the same two glyphs that were measured alone.
        static const hb_feature_t features[] = {{HB_TAG('l', 'n', 'u', 'm'), 1, 0, UINT32_MAX},
                                                {HB_TAG('t', 'n', 'u', 'm'), 1, 0, UINT32_MAX},
                                                {HB_TAG('l', 'i', 'g', 'a'), 0, 0, UINT32_MAX},
                                                {HB_TAG('c', 'a', 'l', 't'), 0, 0, UINT32_MAX}};
        // One buffer serves all calls. A reset also clears direction and script, so they are set
        // again each time.
        hb_buffer_reset(buffer);
        hb_buffer_add_utf32(buffer, characters.begin(), int(characters.size()), 0, int(characters.size()));
        hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
        hb_buffer_set_script(buffer, HB_SCRIPT_LATIN);
        hb_shape(shaper, buffer, features, std::size(features));
        unsigned count = 0;
        const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        int advance = 0;
        for (unsigned i = 0; i < count; i++) advance += places[i].x_advance;
        // Copies the glyphs, because the pointers belong to the buffer and end with its next use.
        return {{glyphs, glyphs + count}, advance};
    }
    // Measures each character once, as kerning() asks for the same ones in pair after pair.
    int alone(char32_t character) {
        const auto [place, isNew] = widths.try_emplace(character, 0);
        if (isNew) place->second = shape({character}).second;
        return place->second;
    }

    int size;
    FT_Pos extra;
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    FT_Stroker stroker = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = hb_buffer_create();
    std::map<char32_t, int> widths;
};

// Places the letters in rows with a clear pixel between them, and tells the height.
int arrange(std::vector<Letter>& letters, int width) {
    // A letter that would cross the right edge opens a new row below the tallest letter of the
    // last one. On a width of 128, three letters of 40 take 123 with their gaps, and the fourth
    // starts the next row.
    int x = 0, y = 0, rowHeight = 0;
    for (Letter& letter : letters) {
        if (x + letter.width + 1 > width) x = 0, y += rowHeight, rowHeight = 0;
        letter.x = x, letter.y = y;
        x += letter.width + 1;
        rowHeight = std::max(rowHeight, letter.height + 1);
    }
    return y + rowHeight;
}

using Page = std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)>;

// Sorting by height puts letters of like height into one row and wastes less of the page. The
// width doubles from 128 until the rows are no higher than wide, and the height goes up to the
// next power of two, so 300 becomes 512. The sorting changes the caller's list, and the places
// found last stay in it for describe().
Page drawPage(std::vector<Letter>& letters) {
    std::sort(letters.begin(), letters.end(), [](const Letter& a, const Letter& b) { return a.height > b.height; });
    int width = 128;
    while (arrange(letters, width) > width) width *= 2;
    const int height = int(std::bit_ceil(unsigned(arrange(letters, width))));
    Page page(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    auto* pixels = reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(page.get()));
    // Rounding in the blending may carry a part slightly above 1, which would spill into the next
    // colour's bits.
    const auto byte = [](float part) { return uint32_t(std::lround(std::min(part, 1.f) * 255)); };
    for (const Letter& letter : letters) {
        for (int i = 0; i < letter.width * letter.height; i++) {
            const Ink& ink = letter.pixels[size_t(i)];
            // Cairo's ARGB32 wants opacity in the highest byte and colours multiplied by it, as
            // the letters hold them. A row is exactly width pixels long in this format.
            pixels[(letter.y + i / letter.width) * width + letter.x + i % letter.width] =
                byte(ink.opacity) << 24 | byte(ink.red) << 16 | byte(ink.green) << 8 | byte(ink.blue);
        }
    }
    // The pixels were written past cairo, which must be told before it uses the surface again.
    cairo_surface_mark_dirty(page.get());
    return page;
}

// Keeps at most 199 characters of a line, so names have to be short enough for the rest to fit.
template <class... Numbers>
void line(std::string& text, const char* format, Numbers... numbers) {
    char buffer[200];
    std::snprintf(buffer, sizeof buffer, format, numbers...);
    text += buffer;
}

// Needs the places that drawPage() has stored in the letters. At size 40 the line is 48 high and
// the base lies at (48 + 28) / 2 = 38, so a capital of 28 has 10 pixels above and below it.
// Offsets count down from the top of the line: a letter whose top is 28 gets 38 - 28 = 10.
std::string describe(const std::string& name, int size, const std::vector<Letter>& letters, cairo_surface_t* page) {
    const int lineHeight = int(std::lround(size * 1.2));
    // The capitals stand in the middle of the line.
    const int base = int(std::lround((lineHeight + size * 0.7) / 2));
    std::string text;
    line(text, "info face=\"%s\" size=%d\n", name.c_str(), size);
    line(text, "common lineHeight=%d base=%d scaleW=%d scaleH=%d pages=1\n", lineHeight, base,
         cairo_image_surface_get_width(page), cairo_image_surface_get_height(page));
    line(text, "page id=0 file=\"%s.png\"\n", name.c_str());
    line(text, "chars count=%zu\n", letters.size());
    for (const Letter& letter : letters) {
        line(text, "char id=%u x=%d y=%d width=%d height=%d xoffset=%d yoffset=%d xadvance=%d page=0\n",
             unsigned(letter.character), letter.x, letter.y, letter.width, letter.height, letter.left,
             base - letter.top, letter.advance);
    }
    // Goes through ordered pairs, since "AV" and "VA" may differ. Kerning is known only within one
    // font file, so pairs from two cuts are left out, as are amounts that round to 0.
    for (const Letter& first : letters) {
        for (const Letter& second : letters) {
            if (std::max(first.character, second.character) > lastKerned) continue;
            if (first.typeface != second.typeface) continue;
            // Nothing moves into the gap between two words.
            if (first.character == U' ' || second.character == U' ') continue;
            if (const int amount = first.typeface->kerning(first.character, second.character)) {
                line(text, "kerning first=%u second=%u amount=%d\n", unsigned(first.character),
                     unsigned(second.character), amount);
            }
        }
    }
    return text;
}

struct Order {
    std::string name;
    int size;
    bool withShadow;
    std::string folder, fontFile;
    // EB Garamond's bold cut lacks accented letters and figures of one height: its regular cut, thickened, has them.
    std::string regularCut;
};

// With a second cut, all figures come from it, so that they match each other; other characters
// come from it only if the main font lacks them.
std::optional<Letter> drawLetter(char32_t character, Typeface& main, Typeface* regular, bool withShadow) {
    const bool isFigure = character >= '0' && character <= '9';
    if (!regular) return main.draw(character, withShadow);
    if (isFigure) return regular->draw(character, withShadow);
    auto letter = main.draw(character, withShadow);
    return letter ? letter : regular->draw(character, withShadow);
}

void makeFont(const Order& order) {
    // Both typefaces are declared before the letters and live to the end of the function, as the
    // letters point to them.
    Typeface main(order.fontFile, order.size, 0);
    std::optional<Typeface> regular;
    if (!order.regularCut.empty()) regular.emplace(order.regularCut, order.size, 0.038);
    std::vector<Letter> letters;
    for (const Range& range : characters) {
        for (char32_t character = range.first; character <= range.last; character++) {
            if (auto letter = drawLetter(character, main, regular ? &*regular : nullptr, order.withShadow))
                letters.push_back(std::move(*letter));
        }
    }
    const Page page = drawPage(letters);
    const std::string path = order.folder + "/" + order.name;
    // The picture is written first, and the text only if that has worked; either failure ends in
    // the exception.
    if (cairo_surface_write_to_png(page.get(), (path + ".png").c_str()) != CAIRO_STATUS_SUCCESS ||
        !engine::Files::replacePath(path + ".fnt", describe(order.name, order.size, letters, page.get())))
        throw std::runtime_error("cannot write " + path);
}

} // namespace

// Exits with 2 for too few arguments and with 1 for an error, which includes a size that is no
// number, as std::stoi() throws then. Any third word other than "shadow" gives a plain font.
int main(int count, char** arguments) {
    if (count < 6)
        return std::fprintf(stderr, "usage: font_maker NAME SIZE plain|shadow FOLDER FONT [REGULAR CUT]\n"), 2;
    try {
        makeFont({arguments[1], std::stoi(arguments[2]), std::string(arguments[3]) == "shadow", arguments[4],
                  arguments[5], count > 6 ? arguments[6] : ""});
        return 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
