#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "foundation/Lettering.h"
#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"

// A tray with one thing on it: what a ship carries, what was found, what a town sells. Its middle stands at the node's
// place, 110 layout points wide and high; the line below it takes 30 more.
class ItemSlot : public engine::Node {
public:
    explicit ItemSlot(std::string_view icon = "");

    // An empty name empties the tray.
    void setIcon(std::string_view picture);
    // On a small plate at its lower edge; an empty one takes the plate away.
    void setCount(const std::string& count);
    // The line below: what it is called, or how many came. In one of the inks.
    void setLine(const std::string& text, int32_t color = inks::brown);
    void setLine(const std::string& text, engine::Color color);

private:
    const engine::Ref<engine::Sprite> icon, plate;
    const engine::Ref<engine::BitmapLabel> count, line;
};
