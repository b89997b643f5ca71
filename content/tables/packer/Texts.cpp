/*
 * Gathers the player's texts by key and writes them out as one strings file. Lines pass from
 * readFile to add, numbered lists by way of addNumbered, so that the checks in add hold for all of
 * them. Braces are filled in only by packed, so a text may name a key that is added later; call it
 * when all texts are in.
 */
#include "content/tables/packer/Texts.h"

#include <fstream>

#include "content/tables/packer/Source.h"

namespace {

// What the game reads of one line.
constexpr size_t longestKey = 63;
constexpr size_t longestText = 5119;

std::string quoted(const std::string& text) {
    std::string out = "\"";
    for (const char c : text) out += c == '"' ? std::string("\\\"") : std::string(1, c);
    return out + '"';
}

} // namespace

void Texts::readFolder(const std::filesystem::path& folder) {
    for (const auto& file : textFiles(folder)) readFile(file);
}

void Texts::readFile(const std::filesystem::path& path) {
    std::ifstream file(path);
    Place place{path.string(), 0};
    for (std::string line; std::getline(file, line);) {
        ++place.line;
        if (trimmed(line).empty() || line.front() == '#') continue;
        const size_t sign = line.find('=');
        const std::string key = trimmed(line.substr(0, sign));
        // Without a "=" the key above is the whole line, and this test has to stop it before sign
        // + 1 is used.
        if (sign == std::string::npos || key.empty()) {
            Faults::report(place, "a text looks like KEY = text");
            continue;
        }
        const std::string text = trimmed(line.substr(sign + 1));
        if (key.ends_with("..")) addNumbered(key.substr(0, key.size() - 2), text, place);
        else add(key, text, place);
    }
}

void Texts::addNumbered(const std::string& key, const std::string& list, const Place& place) {
    // For "NAME_12" this is 5, where the number starts; without a number it is the key's length.
    const size_t digits = key.find_last_not_of("0123456789") + 1;
    if (digits == key.size()) {
        Faults::report(place, "a numbered list starts with a number, like NAME_1..");
        return;
    }
    int number = std::stoi(key.substr(digits));
    // Commas part the names, so a name in such a list can't hold one.
    for (const std::string& name : split(list, ","))
        add(key.substr(0, digits) + std::to_string(number++), name, place);
}

void Texts::add(const std::string& key, const std::string& text, const Place& place) {
    if (key.size() > longestKey)
        Faults::report(place, "the key " + key + " is longer than " + std::to_string(longestKey) + " characters");
    if (text.size() > longestText) Faults::report(place, "the text of " + key + " is too long");
    // insert keeps the first text and its place, which the report names when a different one
    // follows.
    const auto [known, isNew] = texts.insert({key, {text, place}});
    if (!isNew && known->second.text != text) {
        Faults::report(place, key + " has another text in " + known->second.place.file + ":" +
                                  std::to_string(known->second.place.line));
    }
}

void Texts::require(const std::string& key, const Place& place) const {
    if (!texts.contains(key)) Faults::report(place, "the text " + key + " is missing");
}

std::string Texts::packed() const {
    std::string out;
    for (const auto& [key, text] : texts) out += quoted(key) + " = " + quoted(filledIn(text)) + ";\n";
    return out;
}

std::string Texts::filledIn(const Text& text) const {
    std::string out = text.text;
    // Goes on behind each text it has put in, so braces inside that text stay as they are, and a
    // text that names itself can't run forever. At the first brace that can't be filled the rest
    // is left unchanged.
    for (size_t from = out.find('{'); from != std::string::npos; from = out.find('{', from)) {
        const size_t to = out.find('}', from);
        const auto meant = texts.find(out.substr(from + 1, to == std::string::npos ? to : to - from - 1));
        if (to == std::string::npos || meant == texts.end()) {
            Faults::report(text.place, "there is no text for what stands in braces");
            break;
        }
        out.replace(from, to + 1 - from, meant->second.text);
        from += meant->second.text.size();
    }
    return out;
}
