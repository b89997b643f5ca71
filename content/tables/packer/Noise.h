#pragma once

#include <cstdint>

// Chance that belongs to a place: whoever asks for it again gets the same, so parts of a sea fit together.

// From 0 to 1.
float chanceAt(int x, int y, uint32_t seed);
// Soft hills of chance, one for each whole number, from -1 to 1. With a period they repeat after so many.
float noiseAt(float x, float y, uint32_t seed, int periodX = 0, int periodY = 0);
