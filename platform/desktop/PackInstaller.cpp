#include "platform/desktop/PackInstaller.h"

#include <map>
#include <sstream>
#include <string>

#include "platform/engine/Files.h"
#include "platform/engine/Log.h"

namespace fs = std::filesystem;

namespace {

// Each file of the pack with its size and age.
using Listing = std::map<std::string, std::string>;

Listing listPack(const fs::path& pack) {
    Listing files;
    for (const auto& entry : fs::recursive_directory_iterator(pack)) {
        if (!entry.is_regular_file()) continue;
        files[fs::relative(entry.path(), pack).generic_string()] =
            std::to_string(entry.file_size()) + "-" +
            std::to_string(entry.last_write_time().time_since_epoch().count());
    }
    return files;
}

// One line for each file: its state, a blank, its name.
Listing parse(const std::string& text) {
    Listing files;
    std::istringstream lines(text);
    std::string state, name;
    while (lines >> state && std::getline(lines >> std::ws, name)) files[name] = state;
    return files;
}

std::string print(const Listing& files) {
    std::string text;
    for (const auto& [name, state] : files) text += state + " " + name + "\n";
    return text;
}

void installFile(const fs::path& from, const fs::path& to) {
    fs::create_directories(to.parent_path());
    // Renamed into place, so that a crash never leaves half a file.
    const fs::path fresh = to.string() + ".new";
    fs::copy_file(from, fresh, fs::copy_options::overwrite_existing);
    fs::rename(fresh, to);
}

} // namespace

bool installPack(const fs::path& pack, const fs::path& dataFolder) try {
    const std::string record = dataFolder / "installed.txt";
    const Listing installed = parse(engine::Files::readPath(record).value_or(""));
    const Listing wanted = listPack(pack);
    if (wanted == installed) return true;

    for (const auto& [name, state] : wanted) installFile(pack / name, dataFolder / name);
    for (const auto& [name, state] : installed)
        if (!wanted.contains(name) && engine::Files::staysInFolder(name)) fs::remove(dataFolder / name);
    return engine::Files::replacePath(record, print(wanted));
} catch (const fs::filesystem_error& error) {
    engine::log("The game's data can't be installed: %s", error.what());
    return false;
}
