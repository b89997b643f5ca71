/*
 * Looks files up in two folders and replaces files so that a crash leaves whole ones. Reading by
 * name goes through find(), which checks the name before it touches the disk. Writing goes through
 * a waiting file: bytes first, then fsync, then the rename, then fsync of the folder.
 */
#include "platform/engine/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "platform/engine/Log.h"

namespace engine {

namespace {

// Each is empty or ends with a slash, which find() needs to join names and to compare beginnings.
std::string package, writable;

std::string asFolder(std::string path) {
    // An empty path stays empty; with a slash added it would mean the root folder.
    if (!path.empty() && path.back() != '/') path += '/';
    return path;
}

bool isFile(const std::string& path) {
    std::error_code ignored;
    return std::filesystem::is_regular_file(path, ignored);
}

// Waits until a file's bytes, or a folder's names, would outlive a power cut.
bool bringToDisk(const std::string& path) {
    // Opened for reading, since a folder cannot be opened for writing, and fsync() accepts such a
    // descriptor.
    const int descriptor = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return false;
    const bool arrived = ::fsync(descriptor) == 0;
    ::close(descriptor);
    return arrived;
}

// A new file waits beside the old one until it takes its place, so that a crash or a power cut leaves one of them.
bool writeBeside(const std::string& path, std::string_view bytes) {
    const std::string fresh = Files::waiting(path);
    std::ofstream file(fresh, std::ios::binary | std::ios::trunc);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    // Hands the buffered bytes to the system before fsync() is called through another descriptor.
    // A failure here shows in the state of the stream, which is tested below.
    file.close();
    // A name can reach the disk before the bytes do: then it would stand for a file of zeros.
    return file && bringToDisk(fresh);
}

bool takePlace(const std::string& path) {
    std::error_code error;
    // The waiting file lies in the same folder, so the rename swaps the names in one step and
    // replaces an old file.
    std::filesystem::rename(Files::waiting(path), path, error);
    return !error;
}

bool giveUp(std::initializer_list<std::string> paths) {
    log("cannot write %s", paths.begin()->c_str());
    std::error_code ignored;
    // Some of these may not have been written yet; removing a missing file does no harm.
    for (const std::string& path : paths) std::filesystem::remove(Files::waiting(path), ignored);
    return false;
}

} // namespace

void Files::setPackagePath(std::string path) { package = asFolder(std::move(path)); }
void Files::setWritablePath(std::string path) { writable = asFolder(std::move(path)); }
const std::string& Files::writablePath() { return writable; }

bool Files::staysInFolder(std::string_view name) {
    if (name.empty() || name.front() == '/' || name.find('\0') != name.npos) return false;
    // Compares whole pieces between slashes: "a/../b" is refused, "a..b" passes.
    for (size_t start = 0; start <= name.size();) {
        const size_t end = std::min(name.find('/', start), name.size());
        if (name.substr(start, end - start) == "..") return false;
        start = end + 1;
    }
    return true;
}

std::string Files::find(std::string_view name) {
    for (const std::string* folder : {&package, &writable}) {
        if (folder->empty()) continue;
        // A full path loses its folder first, so that the rest is held to the same rules as a
        // plain name.
        const std::string_view inside = name.starts_with(*folder) ? name.substr(folder->size()) : name;
        if (!staysInFolder(inside)) continue;
        if (std::string path = *folder + std::string(inside); isFile(path)) return path;
    }
    return {};
}

std::optional<std::string> Files::read(std::string_view name) {
    const std::string path = find(name);
    return path.empty() ? std::nullopt : readPath(path);
}

std::optional<std::string> Files::readPath(const std::string& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    // On Linux a folder can be opened as a stream too, hence the second test.
    if (!file || !isFile(path)) return {};
    // The file was opened at its end, so the position is its size.
    std::string bytes(size_t(file.tellg()), '\0');
    file.seekg(0);
    file.read(bytes.data(), std::streamsize(bytes.size()));
    // A file that became shorter in the meantime yields nothing rather than a part of it.
    if (!file) return {};
    return bytes;
}

bool Files::replacePath(const std::string& path, std::string_view bytes) {
    if (!writeBeside(path, bytes) || !takePlace(path)) return giveUp({path});
    // The rename itself outlives a power cut once the folder is on the disk.
    bringToDisk(std::filesystem::path(path).parent_path());
    return true;
}

bool Files::replacePair(const std::string& path, std::string_view bytes, const std::string& companion,
                        std::string_view companionBytes) {
    // Both waiting files are on the disk before the first rename. A failure up to there leaves the
    // old pair as it was.
    if (!writeBeside(path, bytes) || !writeBeside(companion, companionBytes) || !takePlace(path))
        return giveUp({path, companion});
    // No giveUp() when this fails: the new file already stands, and its companion has to keep
    // waiting for finishPair().
    const bool complete = takePlace(companion);
    bringToDisk(std::filesystem::path(path).parent_path());
    return complete;
}

bool Files::finishPair(const std::string& companion) { return takePlace(companion); }

} // namespace engine
