#pragma once

#include <string>

#include <cairo.h>

// Writes a PNG, or a JPEG when the path ends so. A PNG also carries its density, if that isn't 1: how many real pixels
// it has for each of the game's.
void savePicture(cairo_surface_t* picture, const std::string& path, double density = 1);
