#pragma once

#include <string>

// Makes all sound effects of the game in this folder.
void makeEffects(const std::string& folder);
