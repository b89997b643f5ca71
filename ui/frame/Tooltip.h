#pragma once

#include <string>

namespace engine {
class Node;
}

// Tells for a moment what a thing on a bar means. It hangs so many points above the thing, or below it, is as large as
// its text, and stays on the screen. One shows at a time.
void showTooltip(engine::Node* bar, const engine::Node* thing, const std::string& tip, float above);
