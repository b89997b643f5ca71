#include "content/pictures/packer/Record.h"

#include <filesystem>
#include <fstream>

namespace {

// As compilers name the files that they have read: a space ends a name, unless it is escaped.
std::string asNames(const std::string& lines) {
    std::string names;
    for (const char sign : lines) {
        if (sign == ' ') names += '\\';
        names += sign == '\n' ? ' ' : sign;
    }
    return names;
}

} // namespace

void keepRecord(const std::string& folder, const std::string& record, const std::set<std::string>& made,
                const std::string& sources) {
    std::ifstream before(record);
    for (std::string name; std::getline(before, name);)
        if (!made.contains(name)) std::filesystem::remove(folder + "/" + name);
    before.close();
    std::ofstream now(record);
    for (const std::string& name : made) now << name << '\n';
    std::ofstream(record + ".d") << asNames(record) << ": " << asNames(sources) << '\n';
}
