#pragma once

#include "content/pictures/painters/Sketch.h"

// From the upper left: x right, y away from us, z up.
constexpr Space toLight{-0.62, -0.30, 0.73};

// 1 is the colour itself; less falls into the dark, more into cream.
Colour shaded(Colour colour, double light, Colour dark);
// A face's colour by the way it looks.
Colour inLight(Colour colour, Space normal);
