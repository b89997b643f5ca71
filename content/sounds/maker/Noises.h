#pragma once

#include "content/sounds/maker/Sound.h"

// What effects are put together from, besides the strings and bells of the band.

double pitchOf(int key); // as keyboards count them: 69 is A4

// A knuckle on wood.
Samples knock(double pitch, double seconds);
// Noise between two pitches that swells up to its middle, as paper and water do. Rough makes it crackle.
Samples rustle(double seconds, double low, double high, double rough);
// A coin that falls on others.
Samples clink(double pitch);
// A gull calls: a voice that breaks upwards and falls.
Samples gull(double pitch, double seconds);
// Powder goes off: a blow that falls from this pitch, and its rumble.
Samples boom(double pitch, double seconds);
// A voice or a whistle that glides from one pitch to another.
Samples glide(double from, double to, double seconds);
// Something falls into the water.
void splash(Stage& stage, double at, double loudness, double place);
