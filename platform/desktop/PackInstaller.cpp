/*
 * Brings the data folder in line with the pack. It lists the pack, copies each file whose state in
 * the folder differs, and then uses the record of the last installation to remove what the pack no
 * longer has. File system errors from all steps end in installPack()'s handler, which logs them
 * and returns false.
 */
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

// Empty when there is no such file.
std::string stateOf(const fs::path& file) {
    std::error_code error;
    if (!fs::is_regular_file(file, error)) return {};
    // Size and time stand for the content, which is not read. installFile() gives the copy the
    // time of its source, so both have the same state at the next start.
    return std::to_string(fs::file_size(file)) + "-" +
           std::to_string(fs::last_write_time(file).time_since_epoch().count());
}

Listing listPack(const fs::path& pack) {
    Listing files;
    for (const auto& entry : fs::recursive_directory_iterator(pack)) {
        // Directories have no state and are left out; installFile() creates those it needs.
        if (const std::string state = stateOf(entry); !state.empty())
            files[fs::relative(entry.path(), pack).generic_string()] = state;
    }
    return files;
}

// One line for each file: its state, a blank, its name.
Listing parse(const std::string& text) {
    // The state holds no blank, but a name may: "1200-55 maps/old sea.txt" gives the name
    // "maps/old sea.txt".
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
    const auto bytes = engine::Files::readPath(from);
    if (!bytes || !engine::Files::replacePath(to, *bytes))
        throw fs::filesystem_error("cannot copy", from, to, std::make_error_code(std::errc::io_error));
    // Last, so that a copy that was cut short is made again.
    fs::last_write_time(to, fs::last_write_time(from));
}

} // namespace

bool installPack(const fs::path& pack, const fs::path& dataFolder) try {
    const std::string record = dataFolder / "installed.txt";
    const Listing wanted = listPack(pack);
    for (const auto& [name, state] : wanted)
        if (stateOf(dataFolder / name) != state) installFile(pack / name, dataFolder / name);

    // If the record has a and b, and the pack b and c, then c was copied above, a is removed here,
    // and b and c are recorded.
    const Listing installed = parse(engine::Files::readPath(record).value_or(""));
    if (wanted == installed) return true;
    for (const auto& [name, state] : installed)
        if (!wanted.contains(name) && engine::Files::staysInFolder(name)) fs::remove(dataFolder / name);
    // Written last: after an interrupted removal the old record still names the files that have to
    // go.
    return engine::Files::replacePath(record, print(wanted));
} catch (const fs::filesystem_error& error) {
    engine::log("The game's data can't be installed: %s", error.what());
    return false;
}
