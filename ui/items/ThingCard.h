#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Lettering.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"

// A thing explained: its picture and its name, a text, what it is worth, and what the captain can do with it. The card
// belongs to the screen over which it opens, and is gone when he closes it:
//
//     const auto card = engine::make<ThingCard>(420, treasure.icon, treasure.name);
//     card->explain(treasure.description);
//     card->openOver(this);
class ThingCard : public Popup {
public:
    // So many layout points high, in the middle of the screen.
    ThingCard(float height, std::string_view icon, const std::string& name);

    // Beside the picture, below the name: the second line is the lower one.
    engine::Ref<engine::Label> addLine(int number, const std::string& text, float room = 310);
    // Marked up, in a field of its own.
    void explain(const std::string& text, int32_t font = fonts::normal);
    void addPrice(std::string_view coin, int64_t price, engine::Point place);

    // What he can do with it. The card closes first.
    engine::Ref<Button> addButton(const std::string& caption, engine::Point place, const engine::Callback& onPress);
    void openOver(engine::Node* screen);
    void onHidden() override { removeFromParent(); }

protected:
    // Its upper edge.
    const float top;
    engine::Weak<engine::Node> screen;

private:
    void onButton(Button* button);

    std::vector<engine::Callback> actions;
};
