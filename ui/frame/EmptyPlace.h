#pragma once

#include <string>

#include "ui/toolkit/ViewLayer.h"

// Stands where a screen is still being built: a quiet harbour, what it will be, and the way back. It is opened, closed
// and left like the screen for which it stands.
class EmptyPlace : public ViewLayer {
public:
    // The caption is that of its one button; the callback belongs to whoever opens it.
    EmptyPlace(const std::string& title, const std::string& caption, const engine::Callback& onButton);
};
