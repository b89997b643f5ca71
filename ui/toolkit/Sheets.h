#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "platform/engine/SpriteFrame.h"

// The sheets whose pictures a screen shows. As its first member it loads them before anything is placed, and keeps them
// as long as the screen stands:
//
//     const Sheets pictures{"gui-trade", "gui-stren"};
class Sheets {
public:
    Sheets(std::initializer_list<std::string_view> names);

private:
    std::vector<engine::Ref<engine::Texture>> textures;
};
