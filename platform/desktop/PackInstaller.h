#pragma once

#include <filesystem>

// Copies what the game keeps in its writable folder from the pack: what the pack has changed, and what is missing or
// damaged in the folder. The player's records, settings and downloads stay. False, with a log line, when a file can't
// be written.
bool installPack(const std::filesystem::path& pack, const std::filesystem::path& dataFolder);
