#pragma once

#include <cstdint>
#include <string>

// How screens show another captain, or the player among them.

// The face of his officer, 84 points wide. Barnaby stands in for one whom nobody here has met.
std::string captainFace(int64_t officerID);
// "You" for the player himself.
std::string captainCalled(const std::string& name, int64_t roleID);
// Above what he wrote: when, and by whom. It keeps this order, also where the name runs from right to left.
std::string letterHead(int64_t time, const std::string& writer);
