#pragma once

#include <string>

// Whether the game takes it at all: it is readable Lua, and not too long.
bool isServerText(const std::string& text);
// Runs a script that came over the wire. It may change the game through "bw" and through nothing else, so it has a Lua
// of its own, with less in it, and with limits on time and memory. Nothing of it is left behind.
void runServerText(const std::string& text);
