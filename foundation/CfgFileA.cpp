/*
 * Splits configuration text into sections of keys and values, and turns a value into a number only
 * when asked. Both loaders go through ParseEntries, which empties the old entries first, so a
 * failed load leaves nothing behind. The getters all end in the same search, and the default
 * stands in for a missing key only, not for an empty or unreadable value.
 */
#include "foundation/CfgFileA.h"

#include <algorithm>

#include "foundation/Held.h"
#include "foundation/Lookup.h"
#include "platform/engine/Files.h"
#include "platform/engine/Number.h"

namespace xs {

namespace {

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t";
    // A text of blanks alone gives npos here, which is held to the size, and npos + 1 is 0 below:
    // the result is empty.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return text.substr(0, text.find_last_not_of(blanks) + 1);
}

} // namespace

bool CfgFileA::Load(const std::string& path) {
    const auto file = engine::Files::readPath(path);
    const std::string text = file.value_or("");
    ParseEntries(text, text.size());
    return file.has_value();
}

bool CfgFileA::LoadFromString(std::string_view text) {
    ParseEntries(text, 512);
    return true;
}

void CfgFileA::ParseEntries(std::string_view text, size_t lineSize) {
    Clear();
    std::string section;
    while (!text.empty()) {
        const std::string_view whole = text.substr(0, text.find_first_of("\r\n"));
        if (whole.size() >= lineSize) return;
        // A break of two characters leaves an empty line between them, which matches nothing
        // below. The last line may have no break to remove.
        text.remove_prefix(std::min(whole.size() + 1, text.size()));

        const std::string_view line = trimmed(whole);
        const size_t equals = line.find('=');
        // Tested before trimming: only a # in the first column starts a comment.
        if (whole.starts_with('#')) continue;
        if (line.starts_with('[')) {
            // In [abc] the closing bracket is at 4, so 3 letters are taken. Without one, the rest
            // of the line is the name.
            section = line.substr(1, line.find(']') - 1);
        } else if (equals != line.npos) {
            // The first equals sign divides, so a = b=c gives the value b=c.
            const std::string_view key = trimmed(line.substr(0, equals)), value = trimmed(line.substr(equals + 1));
            // A section that comes back is continued, and a repeated key takes the newer value.
            sections[section].insert_or_assign(std::string(key), value);
        }
    }
}

const std::string* CfgFileA::find(std::string_view section, std::string_view key) const {
    const Entries* entries = lookUp(sections, section);
    return entries ? lookUp(*entries, key) : nullptr;
}

std::string CfgFileA::GetString(std::string_view section, std::string_view key, std::string_view fallback) const {
    const std::string* value = find(section, key);
    return value ? *value : std::string(fallback);
}

template <class Number>
Number CfgFileA::number(std::string_view section, std::string_view key, Number fallback,
                        Number (*parse)(std::string_view)) const {
    const std::string* value = find(section, key);
    return value ? parse(*value) : fallback;
}

double CfgFileA::GetDouble(std::string_view section, std::string_view key, double fallback) const {
    return number(section, key, fallback, engine::parseDouble);
}

float CfgFileA::GetFloat(std::string_view section, std::string_view key, float fallback) const {
    return number(section, key, fallback, engine::parseFloat);
}

int64_t CfgFileA::GetInt64(std::string_view section, std::string_view key, int64_t fallback) const {
    return number(section, key, fallback, engine::parseInt64);
}

int32_t CfgFileA::GetInt32(std::string_view section, std::string_view key, int32_t fallback) const {
    return heldInt32(GetInt64(section, key, fallback));
}

bool CfgFileA::GetBool(std::string_view section, std::string_view key, bool fallback) const {
    // For a missing key the first test sees an empty text, and the second the fallback as 0 or 1.
    return GetString(section, key) == "true" || GetInt64(section, key, fallback) != 0;
}

} // namespace xs
