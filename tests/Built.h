#pragma once

#include <filesystem>
#include <string>

// A file or folder that the build has made, named from the build folder. Tests and measurements stand in folders of
// their own there, so they find the rest beside them, wherever the checkout lies.
inline std::string built(const std::string& path) {
    static const std::string folder =
        std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path().string() + "/";
    return folder + path;
}
