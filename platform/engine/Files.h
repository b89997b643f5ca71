#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Finds files by name: first in the app package, then in the writable directory. Scripts, servers and other
// players name pictures too, so a name that would leave these two folders finds nothing.
class Files {
public:
    // Both end with "/".
    static void setPackagePath(std::string path);
    static void setWritablePath(std::string path);
    static const std::string& writablePath();

    // The full path of a name, or of a full path inside the two folders; empty when there is no such file.
    static std::string find(std::string_view name);
    static bool exists(std::string_view name) { return !find(name).empty(); }
    static std::optional<std::string> read(std::string_view name);

    // No "..", no absolute path, no NUL.
    static bool staysInFolder(std::string_view name);

    // For paths that the program itself made.
    static std::optional<std::string> readPath(const std::string& path);
    // Writes a new file and renames it, so that a crash or a power cut leaves the old one or the new one, never half
    // of it.
    static bool replacePath(const std::string& path, std::string_view bytes);
    // The same for a file and one that belongs to it, like its digest. Between the two renames the new companion still
    // waits beside the old one: whoever finds that only the waiting one fits lets it take its place.
    static bool replacePair(const std::string& path, std::string_view bytes, const std::string& companion,
                            std::string_view companionBytes);
    static bool finishPair(const std::string& companion);
    // Where a new file is written before it takes its place.
    static std::string waiting(const std::string& path) { return path + ".new"; }
};

} // namespace engine
