#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Small settings that outlive the program: integers and texts by key, kept in one file of the writable
// directory. The file is read at the first use and written by flush(), which the director calls after a frame
// that changed something and when the app goes to the background.
class UserDefaults {
public:
    static int32_t getInteger(std::string_view key, int32_t fallback = 0);
    static std::string getString(std::string_view key, std::string_view fallback = "");
    static void setInteger(std::string_view key, int32_t value);
    static void setString(std::string_view key, std::string_view value);
    static void flush();
    // Forgets what was read, for a new writable directory.
    static void reload();
};

} // namespace engine
