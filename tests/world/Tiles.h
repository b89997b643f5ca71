#pragma once

#include <ostream>

#include "world/PathSeeker.h"

// For a failed test's message.
inline std::ostream& operator<<(std::ostream& out, _TileCoord tile) { return out << tile.x << ", " << tile.y; }
