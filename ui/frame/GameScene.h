#pragma once

#include "platform/engine/Node.h"

// The one scene, from the first frame to the last; it carries the root view.
class GameScene : public engine::Node {
public:
    GameScene();
};
