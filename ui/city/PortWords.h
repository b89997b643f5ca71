#pragma once

#include <string>

// What the port's people call their town hall.
std::string townHallName();
