#pragma once

#include <filesystem>
#include <string>

// Writes a file of the pack, or reports that it can't be written.
void writeFile(const std::filesystem::path& path, const std::string& bytes);
// One that the game checks against a digest before it reads it, in the folder `data`.
void writeChecked(const std::filesystem::path& data, const std::filesystem::path& name, const std::string& bytes);
