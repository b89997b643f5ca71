#include "content/pictures/packer/Record.h"

#include <filesystem>
#include <fstream>

void keepRecord(const std::string& folder, const std::string& record, const std::set<std::string>& made) {
    std::ifstream before(record);
    for (std::string name; std::getline(before, name);)
        if (!made.contains(name)) std::filesystem::remove(folder + "/" + name);
    before.close();
    std::ofstream now(record);
    for (const std::string& name : made) now << name << '\n';
}
