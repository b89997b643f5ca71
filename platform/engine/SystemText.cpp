/*
 * Turns text into white pictures whose alpha holds the letters, and keeps the recent ones. A text
 * is split into paragraphs, wrapped in reading order and only then turned into drawing order, line
 * by line. Each line falls into runs of one font, which SDL_ttf draws and whose alpha is copied
 * into the picture. Font files and open fonts stay in shared maps, so each is loaded once.
 */
#include "platform/engine/SystemText.h"

#include <SDL_ttf.h>
#include <fribidi.h>

#include <algorithm>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/Utf8.h"

namespace engine {

namespace {

// Looked up in the package first. The first that has a character draws it.
constexpr struct {
    const char *inPackage, *onSystem;
} fontFiles[] = {
    {"fonts/Lato-Regular.ttf", "/usr/share/fonts/truetype/lato/Lato-Regular.ttf"},
    {"fonts/Lato-Bold.ttf", "/usr/share/fonts/truetype/lato/Lato-Bold.ttf"},
    {"fonts/DroidSansFallbackFull.ttf", "/usr/share/fonts/truetype/droid/DroidSansFallbackFull.ttf"},
    {"fonts/NanumGothic.ttf", "/usr/share/fonts/truetype/nanum/NanumGothic.ttf"},
    {"fonts/DejaVuSans.ttf", "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"},
    {"fonts/Symbola_hint.ttf", "/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf"},
};
// Places in fontFiles. The style chooses between the first two, and fontFor() tries the rest in
// order, so new fallbacks belong behind them.
constexpr size_t regular = 0, bold = 1, firstFallback = 2;

// Longer texts are cut: no screen shows them, and no graphics card takes the picture.
constexpr int largestSide = 4096;

using Font = std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>;

// A font asks for each letter's part of its file. From memory that costs nothing. Empty where the system lacks the file.
const std::string& readFont(size_t which) {
    // Never destroyed, because open fonts read from these strings until they close. Entries of a
    // map stay in place when others join.
    static auto& files = *new std::map<size_t, std::string>;
    const auto known = files.find(which);
    if (known != files.end()) return known->second;
    const std::string own = Files::find(fontFiles[which].inPackage);
    const std::string path = own.empty() ? fontFiles[which].onSystem : own;
    std::optional<std::string> file = Files::readPath(path);
    if (!file && which < firstFallback) log("No font %s", path.c_str());
    // A missing file is remembered as empty, so it is not searched for again.
    return files[which] = std::move(file).value_or("");
}

// None where there is no such file.
TTF_Font* openFont(size_t which, int pixels) {
    // Fonts that could not be opened are kept as null, which saves further attempts.
    static std::map<std::pair<size_t, int>, Font> open;
    const auto known = open.find({which, pixels});
    if (known != open.end()) return known->second.get();
    if (!TTF_WasInit()) TTF_Init();
    const std::string& file = readFont(which);
    // The 1 makes the font close its stream, while the bytes stay with readFont().
    TTF_Font* font =
        file.empty() ? nullptr : TTF_OpenFontRW(SDL_RWFromConstMem(file.data(), int(file.size())), 1, pixels);
    open.emplace(std::pair{which, pixels}, Font(font, TTF_CloseFont));
    return font;
}

// Marks that only join, turn or shape their neighbours, and what stands for no picture at all.
bool isInvisible(char32_t character) {
    static constexpr struct {
        char32_t first, last;
    } ranges[] = {{0, 0x1F},        {0x7F, 0x9F},     {0x200B, 0x200F}, {0x202A, 0x202E},
                  {0x2060, 0x206F}, {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xE0000, 0xE0FFF}};
    return std::ranges::any_of(ranges, [&](const auto& r) { return character >= r.first && character <= r.last; });
}

// Scripts that put no spaces between their words wrap at any character.
bool standsAlone(char32_t character) { return character >= 0x2E80 && character <= 0xFFDC; }

// A line in the order in which its characters are drawn, from the left: Hebrew and Arabic run the other way, and
// Arabic letters join. The first line decides on which side a paragraph begins.
std::string turned(std::string_view line, FriBidiParType& paragraph) {
    std::vector<FriBidiChar> written;
    while (!line.empty()) written.push_back(takeCharacter(line));
    std::vector<FriBidiChar> drawn(written.size());
    // The paragraph's direction goes in and comes out: left open, it is settled by this line, and
    // the caller passes it on to the next ones.
    fribidi_log2vis(written.data(), FriBidiStrIndex(written.size()), &paragraph, drawn.data(), nullptr, nullptr,
                    nullptr);
    std::string text;
    for (const FriBidiChar character : drawn) appendCharacter(text, character);
    return text;
}

// Sets one text in one style. It keeps only a reference to the style, which must outlive it.
class Typesetter {
public:
    Typesetter(const SystemText::Style& style)
        : style(style), main(openFont(style.bold ? bold : regular, style.pixels)) {
        if (!main) return;
        // A line fits when half of it does.
        const int skip = TTF_FontLineSkip(main), height = style.height ? style.height : largestSide;
        // With a line skip of 30, a height of 100 gives 115 / 30 = 3 lines and one of 110 gives 4.
        // There is room for one at least.
        mostLines = size_t(std::max(1, (height + skip / 2) / skip));
    }

    Picture draw(std::string_view text) {
        if (!main) return {};
        const std::vector<std::string> lines = arrange(text);
        const int skip = TTF_FontLineSkip(main);
        int width = style.width;
        if (!width) {
            // Without a given width the widest line decides, up to the largest side.
            for (const auto& line : lines) width = std::max(width, std::min(measure(line), largestSide));
        }
        // Even sides keep a centred text sharp.
        width += width % 2;
        const int height = int(lines.size()) * skip;
        Picture picture{width, height + height % 2, {}};
        // All pixels are white and then made clear, so copyAlpha() needs to write the alpha only,
        // and smoothing mixes no dark into the edges.
        picture.pixels.assign(size_t(picture.width) * picture.height * 4, 255);
        for (size_t at = 3; at < picture.pixels.size(); at += 4) picture.pixels[at] = 0;
        for (size_t i = 0; i < lines.size(); ++i) {
            const int left = style.centred ? (width - measure(lines[i])) / 2 : 0;
            // A line wider than the picture starts at its left edge and loses its right end.
            drawLine(picture, lines[i], std::max(0, left), int(i) * skip);
        }
        return picture;
    }

    // Adds up the same runs that drawLine() draws, so a change of font within the line counts.
    int measure(std::string_view text) const {
        int width = 0;
        for (const Run& run : runs(text)) {
            int part = 0;
            TTF_SizeUTF8(run.font, run.text.c_str(), &part, nullptr);
            width += part;
        }
        return width;
    }

private:
    struct Run {
        TTF_Font* font;
        std::string text;
    };

    TTF_Font* fontFor(char32_t character) const {
        if (TTF_GlyphIsProvided32(main, character)) return main;
        for (size_t which = firstFallback; which < std::size(fontFiles); ++which) {
            TTF_Font* font = openFont(which, style.pixels);
            if (font && TTF_GlyphIsProvided32(font, character)) return font;
        }
        return main; // draws its box
    }

    // A letter from a fallback between two of the main font makes three runs. Text without visible
    // characters makes none.
    std::vector<Run> runs(std::string_view text) const {
        std::vector<Run> runs;
        while (!text.empty()) {
            const char32_t character = takeCharacter(text);
            if (isInvisible(character)) continue;
            TTF_Font* font = fontFor(character);
            if (runs.empty() || runs.back().font != font) runs.push_back({font, {}});
            appendCharacter(runs.back().text, character);
        }
        return runs;
    }

    std::vector<std::string> arrange(std::string_view text) const {
        std::vector<std::string> lines;
        // The end itself counts as a start, so an empty text gives one empty line, and a final
        // line break gives one more.
        for (size_t start = 0; start <= text.size() && lines.size() < mostLines;) {
            const size_t end = std::min(text.find('\n', start), text.size());
            FriBidiParType paragraph = FRIBIDI_PAR_ON;
            for (const auto& line : wrap(text.substr(start, end - start))) lines.push_back(turned(line, paragraph));
            start = end + 1;
        }
        // wrap() may run past the limit before it stops.
        if (lines.size() > mostLines) lines.resize(mostLines);
        return lines;
    }

    std::vector<std::string> wrap(std::string_view text) const {
        std::vector<std::string> lines{""};
        std::string word;
        const auto finishWord = [&] {
            place(lines, word);
            word.clear();
        };
        while (!text.empty() && lines.size() <= mostLines) {
            const char32_t character = takeCharacter(text);
            if (character == ' ' || character == '\t') {
                finishWord();
                // The space is added even where it no longer fits; place() removes it if the next
                // word moves to a new line.
                lines.back() += ' ';
            } else {
                // Finishing the word before and after makes such a character a word of its own,
                // with a possible break on both sides.
                if (standsAlone(character)) finishWord();
                appendCharacter(word, character);
                if (standsAlone(character)) finishWord();
            }
        }
        finishWord();
        return lines;
    }

    void place(std::vector<std::string>& lines, std::string_view word) const {
        if (!style.width) {
            // Nothing wraps without a width. A line that has 4,096 bytes takes no more words.
            if (lines.back().size() < largestSide) lines.back() += word.substr(0, largestSide);
            return;
        }
        if (word.empty()) return;
        if (measure(lines.back() + std::string(word)) <= style.width) {
            lines.back() += word;
            return;
        }
        while (lines.back().ends_with(' ')) lines.back().pop_back();
        if (!lines.back().empty()) lines.emplace_back();
        // A word wider than the box breaks anywhere.
        while (!word.empty() && lines.size() <= mostLines) {
            // What takeCharacter() removes from this copy is the first character, which may be
            // several bytes long.
            std::string_view rest = word;
            takeCharacter(rest);
            const std::string longer = lines.back() + std::string(word.substr(0, word.size() - rest.size()));
            // An empty line takes its character even if that is too wide, or the loop would never
            // end.
            if (lines.back().empty() || measure(longer) <= style.width) {
                lines.back() = longer;
                word = rest;
            } else {
                lines.emplace_back();
            }
        }
    }

    // From the top of a drawn run; very high accents move it down.
    static int baseline(const Run& run) {
        // With an ascent of 20 and an accent reaching 23, the letters stand 23 below the top.
        int highest = TTF_FontAscent(run.font);
        for (std::string_view rest = run.text; !rest.empty();) {
            int top = 0;
            TTF_GlyphMetrics32(run.font, takeCharacter(rest), nullptr, nullptr, nullptr, &top, nullptr);
            highest = std::max(highest, top);
        }
        return highest;
    }

    void drawLine(Picture& picture, std::string_view line, int x, int y) const {
        // The capitals stand in the middle of the line, as in the drawn fonts.
        const int base = y + (TTF_FontLineSkip(main) + style.pixels * 7 / 10 + 1) / 2;
        for (const Run& run : runs(line)) {
            if (x >= picture.width) return;
            const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> drawn(
                TTF_RenderUTF8_Blended(run.font, run.text.c_str(), {255, 255, 255, 255}), SDL_FreeSurface);
            if (!drawn) continue;
            // Subtracting each run's own baseline puts different fonts on one common line.
            copyAlpha(picture, *drawn, x, std::max(0, base - baseline(run)));
            x += drawn->w;
        }
    }

    // Cuts off what lies outside the picture at the top, bottom and right; left must not be
    // negative. The greater alpha wins, so that overlapping runs do not erase each other.
    static void copyAlpha(Picture& picture, const SDL_Surface& from, int left, int top) {
        for (int y = std::max(0, -top); y < std::min(from.h, picture.height - top); ++y) {
            const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const uint8_t*>(from.pixels) +
                                                                size_t(y) * from.pitch);
            // The 3 leads to the alpha, the last of a pixel's four bytes.
            uint8_t* target = &picture.pixels[(size_t(top + y) * picture.width + left) * 4 + 3];
            for (int x = 0; x < std::min(from.w, picture.width - left); ++x, target += 4) {
                *target = std::max(*target, uint8_t(row[x] >> 24));
            }
        }
    }

    const SystemText::Style& style;
    TTF_Font* const main;
    size_t mostLines = 0;
};

// The pictures of the last texts. What was not asked for since the newer half filled up is forgotten.
class Recent {
public:
    using Key = std::pair<std::string, SystemText::Style>;

    Ref<Texture> find(const Key& key) {
        for (auto* half : {&newer, &older}) {
            const auto known = half->find(key);
            if (known == half->end() || known->second->isLost()) continue;
            // A copy of its own, since add() may throw away the half in which it was found.
            const Ref<Texture> picture = known->second;
            if (half == &older) add(key, picture);
            return picture;
        }
        return nullptr;
    }
    void add(const Key& key, const Ref<Texture>& picture) {
        // A full newer half replaces the older one, so at most 512 pictures are held. One found in
        // the older half moves to the newer and lives on.
        if (newer.size() >= 256) older = std::exchange(newer, {});
        newer.insert_or_assign(key, picture);
    }

private:
    std::map<Key, Ref<Texture>> newer, older;
};

} // namespace

bool SystemText::isBold(std::string_view fontName) { return fontName == ".HelveticaNeueUI-Bold"; }

float SystemText::lineHeight(const Style& style) {
    TTF_Font* font = openFont(style.bold ? bold : regular, style.pixels);
    // Without the font, its size in pixels stands in for the line height.
    return font ? TTF_FontLineSkip(font) : style.pixels;
}

// Joined letters are narrower than single ones.
float SystemText::width(std::string_view line, const Style& style) {
    FriBidiParType paragraph = FRIBIDI_PAR_ON;
    return Typesetter(style).measure(turned(line, paragraph));
}

Ref<Texture> SystemText::picture(const std::string& text, const Style& style) {
    static Recent recent;
    const Recent::Key key{text, style};
    if (auto known = recent.find(key)) return known;
    const Picture drawn = Typesetter(style).draw(text);
    // There is nothing to show without a font, or for an empty text without a set width. Such
    // results are not remembered.
    if (drawn.width <= 0) return nullptr;
    const auto texture = make<Texture>(drawn);
    recent.add(key, texture);
    return texture;
}

} // namespace engine
