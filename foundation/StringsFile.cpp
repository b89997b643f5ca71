/*
 * Reads a strings file line by line into a map from key to text. parse() cuts the file into lines,
 * readLine() finds key and text by their quotes and skips what does not fit, and unescape()
 * resolves the backslashes before the text is cut to its longest length.
 */
#include "foundation/StringsFile.h"

#include <algorithm>

#include "foundation/TextTools.h"

namespace {

constexpr size_t longestKey = 63, longestText = 5119;

struct Escape {
    char letter, meaning;
};
constexpr Escape escapes[] = {{'"', '"'}, {'\\', '\\'}, {'n', '\n'}, {'t', '\t'}};

std::string unescape(std::string_view written) {
    std::string text;
    for (size_t at = 0; at < written.size(); ++at) {
        const char next = at + 1 < written.size() ? written[at + 1] : '\0';
        // An unknown escape keeps its backslash, and so does one at the very end.
        const auto* escape = std::ranges::find(escapes, next, &Escape::letter);
        if (written[at] == '\\' && escape != std::end(escapes)) {
            text += escape->meaning;
            ++at;
        } else {
            text += written[at];
        }
    }
    return text;
}

void readLine(std::string_view line, StringsFile::Texts& texts) {
    if (line.find("\";") == line.npos) return;
    const size_t key = line.find('"') + 1;
    // The search starts one further on, so a key has at least one character.
    const size_t keyEnd = line.find('"', key + 1);
    if (keyEnd == line.npos) return;
    const size_t text = line.find('"', keyEnd + 1) + 1;
    // The last quote of the line ends the text, so quotes within it need no backslash.
    const size_t textEnd = line.rfind('"');
    // The text is 0 when no third quote was found, because npos + 1 wraps around. An empty text
    // has textEnd equal to text and is kept.
    if (text == 0 || textEnd < text) return;
    const std::string_view name = line.substr(key, keyEnd - key);
    std::string value = unescape(line.substr(text, textEnd - text));
    value.resize(wholeCharacters(value, longestText));
    // Keys that agree in their first 63 bytes count as the same key.
    texts.emplace(name.substr(0, wholeCharacters(name, longestKey)), std::move(value));
}

} // namespace

StringsFile::Texts StringsFile::parse(std::string_view file) {
    Texts texts;
    while (!file.empty()) {
        // A last line without a line feed ends at the last byte; the loop's condition keeps size()
        // - 1 from wrapping around.
        const size_t end = std::min(file.find('\n'), file.size() - 1);
        readLine(file.substr(0, end + 1), texts);
        file.remove_prefix(end + 1);
    }
    return texts;
}
