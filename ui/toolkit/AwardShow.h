#pragma once

#include <string>

#include "model/Award.h"
#include "platform/engine/Callback.h"

namespace engine {
class Node;
}

// How awards look on every screen. As marked-up text they come from awardText() and iconTextWithAward().

// For placePicture().
std::string awardPicture(const _GameAward& award);
// The player sees that he has got it: icons fly to where the screen shows what he has, the more, the more. They lie over
// the screen and go by themselves; the callback comes when the last one has arrived.
void showGain(engine::Node* screen, const _GameAward& award, const engine::Callback& onEnd = nullptr, int z = 100);
