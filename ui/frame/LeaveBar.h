#pragma once

#include <string_view>

#include "platform/engine/Layer.h"
#include "ui/toolkit/Button.h"

// The way out of a house, in the lower right corner.
class LeaveBar : public engine::Layer {
public:
    LeaveBar(int touchPriority, const engine::Callback& onLeave);

    // The guide knows it as "leaveBar".
    bool setHighlight(std::string_view key);

private:
    engine::Ref<Button> button;
};
