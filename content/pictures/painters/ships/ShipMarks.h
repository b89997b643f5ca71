#pragma once

#include <string>
#include <vector>

#include "content/pictures/painters/Sketch.h"

// What a sail carries, on a field from -1 to 1 both ways.
struct MarkShape {
    Line line;
    Colour colour;
};

// Nothing for an unknown name.
std::vector<MarkShape> shapesOfMark(const std::string& mark);
