/*
 * Reads fonts from their text files and looks up glyphs and kerning in them. get() searches a
 * shared map by file name; on a miss, read() cuts the content into lines, Line splits these into
 * keys and values, and the word in front decides where they go. A font without a picture is
 * refused, whatever else was read.
 */
#include "platform/engine/BitmapFont.h"

#include <map>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/Number.h"
#include "platform/engine/SpriteFrame.h"

namespace engine {

namespace {

// One line of the file: a word that says what it describes, then key=value pairs, some in quotation marks.
class Line {
public:
    // Name, keys and values are views into the text, which must outlive the Line. From page id=0
    // file="a b.png" come the name page, id 0 and file a b.png, as blanks don't end a value in
    // quotation marks. If a key comes twice, the first value stays.
    explicit Line(std::string_view text) : name(text.substr(0, text.find_first_of(" \t\r"))) {
        text.remove_prefix(name.size());
        while (true) {
            const size_t start = text.find_first_not_of(" \t\r"), equals = text.find('=', start);
            if (equals == text.npos) return;
            const std::string_view key = text.substr(start, equals - start);
            text.remove_prefix(equals + 1);
            const bool quoted = text.starts_with('"');
            if (quoted) text.remove_prefix(1);
            const std::string_view value = text.substr(0, text.find_first_of(quoted ? "\"" : " \t\r"));
            // Steps over the closing quotation mark too; the minimum covers a line that ends
            // without one.
            text.remove_prefix(std::min(text.size(), value.size() + quoted));
            values.emplace(key, value);
        }
    }

    std::string_view text(std::string_view key) const {
        const auto value = values.find(key);
        return value == values.end() ? std::string_view() : value->second;
    }
    float number(std::string_view key) const { return parseFloat(text(key)); }
    char32_t character(std::string_view key) const { return char32_t(parseInt64(text(key))); }

    const std::string_view name;

private:
    std::map<std::string_view, std::string_view> values;
};

// The order counts: the previous character fills the upper 32 bits, so A before V and V before A
// are different keys.
uint64_t pair(char32_t previous, char32_t next) { return uint64_t(previous) << 32 | next; }

std::map<std::string, Ref<BitmapFont>, std::less<>>& loadedFonts() {
    static std::map<std::string, Ref<BitmapFont>, std::less<>> fonts;
    return fonts;
}

} // namespace

Ref<BitmapFont> BitmapFont::get(std::string_view file) {
    const auto known = loadedFonts().find(file);
    // A font whose texture was lost is read anew and replaces the old entry. A failed read stores
    // nothing, so the next call tries again.
    if (known != loadedFonts().end() && !known->second->page->isLost()) return known->second;
    const auto font = make<BitmapFont>();
    if (!font->read(file)) return nullptr;
    loadedFonts().insert_or_assign(std::string(file), font);
    return font;
}

bool BitmapFont::read(std::string_view file) {
    const auto content = Files::read(file);
    if (!content) {
        log("No font %.*s", int(file.size()), file.data());
        return false;
    }
    // Where the picture begins in its texture. It is added as glyphs are read, so the page line
    // must come before the char lines: with a corner of 100, 40, a glyph at x=2 y=3 lies at 102,
    // 43.
    Point corner;
    for (std::string_view rest = *content; !rest.empty();) {
        const std::string_view text = rest.substr(0, rest.find('\n'));
        // The last line may lack its line break, and removing more than is left would be
        // undefined.
        rest.remove_prefix(std::min(rest.size(), text.size() + 1));
        const Line line(text);
        if (line.name == "common") {
            height = line.number("lineHeight");
        } else if (line.name == "page" && !page) {
            // It lies beside the font, or on a sheet with other pictures.
            const auto picture =
                SpriteFrames::picture(std::string(file.substr(0, file.rfind('/') + 1)).append(line.text("file")));
            if (!picture) continue;
            page = picture->texture;
            corner = {picture->part.x, picture->part.y};
        } else if (line.name == "char") {
            glyphs[line.character("id")] = {{corner.x + line.number("x"), corner.y + line.number("y"),
                                             line.number("width"), line.number("height")},
                                            line.number("xoffset"),
                                            line.number("yoffset"),
                                            line.number("xadvance")};
        } else if (line.name == "kerning") {
            kernings[pair(line.character("first"), line.character("second"))] = line.number("amount");
        }
    }
    if (page) return true;
    log("The font %.*s has no picture", int(file.size()), file.data());
    return false;
}

const Glyph* BitmapFont::glyph(char32_t character) const {
    const auto found = glyphs.find(character);
    return found == glyphs.end() ? nullptr : &found->second;
}

float BitmapFont::kerning(char32_t previous, char32_t next) const {
    const auto found = kernings.find(pair(previous, next));
    return found == kernings.end() ? 0 : found->second;
}

} // namespace engine
