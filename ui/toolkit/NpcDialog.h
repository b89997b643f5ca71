#pragma once

#include <string>

#include "ui/toolkit/ViewLayer.h"

// What the keeper of a building says, in a bubble beside him.
class NpcDialog : public ViewLayer {
public:
    // The point is the bubble's lower-left corner, in node units.
    NpcDialog(const std::string& text, engine::Point point);
};
