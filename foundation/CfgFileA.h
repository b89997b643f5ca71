#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace xs {

// Configuration text, as the server list and the tags of marked-up texts have it: "[section]" names what follows,
// "key = value" gives a value, "#" starts a comment. Keys before any section belong to the one without a name.
class CfgFileA {
public:
    CfgFileA() = default;
    explicit CfgFileA(const std::string& path) { Load(path); }

    // False when there is no such file. A file needs a line end to say anything.
    bool Load(const std::string& path);
    // Reading ends at a line of 512 bytes; the lines before it stay.
    bool LoadFromString(std::string_view text);
    void Clear() { sections.clear(); }

    // The value, or the default when there is no such section or key.
    std::string GetString(std::string_view section, std::string_view key, std::string_view fallback = "") const;
    double GetDouble(std::string_view section, std::string_view key, double fallback = 0) const;
    float GetFloat(std::string_view section, std::string_view key, float fallback = 0) const;
    int64_t GetInt64(std::string_view section, std::string_view key, int64_t fallback = 0) const;
    int32_t GetInt32(std::string_view section, std::string_view key, int32_t fallback = 0) const;
    // True for "true" and for every number but 0.
    bool GetBool(std::string_view section, std::string_view key, bool fallback = false) const;

private:
    using Entries = std::map<std::string, std::string, std::less<>>;

    void ParseEntries(std::string_view text, size_t lineSize);
    const std::string* find(std::string_view section, std::string_view key) const;
    template <class Number>
    Number number(std::string_view section, std::string_view key, Number fallback,
                  Number (*parse)(std::string_view)) const;

    std::map<std::string, Entries, std::less<>> sections;
};

} // namespace xs
