#pragma once

#include "content/pictures/painters/Sketch.h"

// A far mountain; each people's coast has its own kind. It stands on its foot's middle.
std::string peak(const std::string& kind, Spot foot, double wide, double high, Colour colour, Colour air);
// Two banks of mist.
std::string mist(Spot first, Spot second);
