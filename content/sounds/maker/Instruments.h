#pragma once

#include <string_view>

#include "content/sounds/maker/Sound.h"

// One who plays in the band: what a note of this pitch (in hertz) and length sounds like, how loud it is among the
// others, and where it sits.
struct Instrument {
    std::string_view name;
    Samples (*play)(double pitch, double seconds);
    double loudness, place;
};

// Throws for a name that nobody has.
const Instrument& instrument(std::string_view name);

// Parts of instruments that effects use too.
Samples pluck(double pitch, double seconds, double brightness);
Samples bell(double pitch, double seconds);
