#pragma once

#include <string>
#include <string_view>

#include "ui/toolkit/Place.h"

struct _GameTreasure;

// A treasure's place in the cabinet. One that nobody has seen is a question mark in the dark. Touched, a treasure
// explains itself, or does what its screen says. It stands in a menu; its middle is at its place.
class TreasureNiche : public Button {
public:
    enum Light { Bright, Dark, Golden };
    explicit TreasureNiche(Light light = Bright, const engine::Callback& onPress = nullptr);

    // 0 for none that is known. The tag is its id.
    void show(uint32_t treasureID);
    // What else may lie in one.
    void showPicture(std::string_view picture);
    // He has too few of it.
    void setShort(bool on);
    // On a plate below, marked up.
    void setNumber(const std::string& text);
    void setTicked(bool on) { tick->setVisible(on); }
    bool isTicked() const { return tick->isVisible(); }

private:
    void explain();

    const engine::Ref<engine::Sprite> thing, tick;
};

engine::Ref<TreasureNiche> placeNiche(const engine::Ref<engine::Menu>& menu, engine::Point place,
                                      TreasureNiche::Light light = TreasureNiche::Bright,
                                      const engine::Callback& onPress = nullptr);

// --- The cabinet's two shelves with four places each, counted from the upper left ---
constexpr size_t shelfPlaces = 8;
engine::Point placeOnShelf(size_t index);
void placeShelves(engine::Node* screen);
