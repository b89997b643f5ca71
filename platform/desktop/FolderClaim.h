#pragma once

#include <filesystem>

// Takes the player's folder for this program, until it ends in whatever way. False when another one has it: two that
// save into one folder would spoil each other's files.
bool claimFolder(const std::filesystem::path& dataFolder);
