#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/Lettering.h"
#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/GlideLayer.h"
#include "ui/toolkit/PagedScrollLayer.h"
#include "ui/toolkit/RichLabel.h"
#include "ui/toolkit/Tabs.h"
#include "ui/toolkit/XSTableView.h"

// Puts things on a screen. All places and sizes are layout points, 960 x 640 of them, from the parent's lower-left
// corner. docs/screens.md shows a whole screen:
//
//     placePicture(this, "coin-icon.png", {320, 480});
//     price = placeText(this, FormatNumber(84), {350, 480}, fonts::normal, inks::dark, Align::Left, 120);

// Which part of a text stands at its point.
struct Align {
    static constexpr engine::Point Center{0.5f, 0.5f}, Left{0, 0.5f}, Right{1, 0.5f}, LowerLeft{0, 0},
        UpperLeft{0, 1};
};

// Stands with its middle there. Without a name it is empty until setPicture().
engine::Ref<engine::Sprite> placePicture(engine::Node* parent, std::string_view name, engine::Point place,
                                         int z = 0);

// A thing with a class of its own: purse = placeNode(this, engine::make<CoinBar>(1, 150), {690, 470});
template <class Thing>
engine::Ref<Thing> placeNode(engine::Node* parent, const engine::Ref<Thing>& thing, engine::Point point,
                             int z = 0) {
    thing->setPositionInPixels(point);
    parent->addChild(thing, z);
    return thing;
}

// --- Texts: foundation/Lettering.h names the fonts, sizes and inks ---

// The game's own words. Where a text has a room, a longer one becomes smaller.
engine::Ref<engine::BitmapLabel> placeText(engine::Node* parent, const std::string& text, engine::Point place,
                                           int32_t font = fonts::normal, int32_t color = inks::leather,
                                           engine::Point align = Align::Center, float room = 0, int z = 0);
// A marked-up text in lines of that width.
engine::Ref<RichLabel> placeRichText(engine::Node* parent, const std::string& text, engine::Point place,
                                     float width, int32_t font = fonts::normal, int32_t color = inks::leather,
                                     engine::Point align = Align::UpperLeft, int z = 0);
// What a player wrote: his name, a line of a letter. It may hold anything, and is one line that never leaves its room.
engine::Ref<engine::SystemLabel> placeWords(engine::Node* parent, const std::string& words, engine::Point place,
                                            float room, int32_t size = sizes::normal, int32_t color = inks::leather,
                                            engine::Point align = Align::Left, int z = 0);
// The same in lines of that width: a letter, what he says in the chat.
engine::Ref<engine::SystemLabel> placeLetter(engine::Node* parent, const std::string& words, engine::Point place,
                                             float width, int32_t size = sizes::normal,
                                             int32_t color = inks::leather, engine::Point align = Align::UpperLeft,
                                             int z = 0);

// --- Frames, lists and pages: the box is the room that they take ---

engine::Ref<FrameBackground> placeFrame(engine::Node* parent, const engine::Rect& box, bool highlight = false,
                                        int z = 0);
// A list shows its rows at once. It takes touches while its screen stands, and reports them to the screen when that is
// an XSTableViewDelegate. The frame lies around the box.
engine::Ref<XSTableView> placeList(ViewLayer* screen, XSTableViewDataSource* source, const engine::Rect& box,
                                   int z = 0);
// For a list that lies on a picture of its own.
engine::Ref<XSTableView> placeListWithoutFrame(ViewLayer* screen, XSTableViewDataSource* source,
                                               const engine::Rect& box, int z = 0);
engine::Ref<PagedScrollLayer> placePager(ViewLayer* screen, const std::vector<engine::Ref<engine::Layer>>& pages,
                                         const engine::Rect& box, int32_t itemCount = 0, int z = 0);

// --- What the player presses ---

// The menu that carries a screen's buttons.
engine::Ref<engine::Menu> placeMenu(engine::Node* parent, int touchPriority = engine::Menu::defaultPriority,
                                    int z = 0);
engine::Ref<Button> placeButton(const engine::Ref<engine::Menu>& menu, std::string_view picture,
                                engine::Point place, const engine::Callback& callback,
                                const std::string& caption = "");
// One that shows at its left what it costs: the caption stands beside the coin.
engine::Ref<Button> placePricedButton(const engine::Ref<engine::Menu>& menu, std::string_view picture,
                                      engine::Point place, const engine::Callback& callback,
                                      const std::string& caption);
// Buttons of which one is chosen, the first one at the start. The callback gets the number of the one that the player
// chooses, from 0. They stand a step apart from each other.
engine::Ref<Tabs> placeTabs(const engine::Ref<engine::Menu>& menu, std::string_view picture, engine::Point place,
                            engine::Point step, const engine::Callback& callback,
                            const std::vector<std::string>& captions);
// The middle of its bar stands there.
engine::Ref<GlideLayer> placeSlider(engine::Node* parent, GlideDelegate* delegate, engine::Point place, int z = 0);
