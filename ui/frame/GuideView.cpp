/*
 * Shows the guide as a window with two tabs of four hints. A tab's number picks a row of the hints
 * table, and onTabLayerShow builds a fresh page node from it, while the window, the buttons and
 * the tabs stay. The sheets are held as a member, so their pieces are loaded before the
 * constructor places the first picture.
 */
#include "ui/frame/GuideView.h"

#include <algorithm>

#include "foundation/Global.h"
#include "platform/engine/SpriteFrame.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr int guidePriority = -198;

// From the bottom to the top.
struct Hint {
    const char *text, *icon;
};
// One row for each tab, in the order of the tabs' names.
constexpr Hint hints[][4] = {
    {{"GUIDE_DESC_STRING_1004", "tubiao4.png"},
     {"GUIDE_DESC_STRING_1003", "component-button.png"},
     {"GUIDE_DESC_STRING_1002", "tubiao2.png"},
     {"GUIDE_DESC_STRING_1001", "tubiao1.png"}},
    {{"GUIDE_DESC_STRING_1008", "enlist-seaman-icon.png"},
     {"GUIDE_DESC_STRING_1007", "out-sea-icon.png"},
     {"GUIDE_DESC_STRING_1006", "tubiao6.png"},
     {"GUIDE_DESC_STRING_1005", "tubiao5.png"}},
};

// Icons come in several sizes; their field has one.
void placeIcon(engine::Node* parent, const char* name, engine::Point place) {
    constexpr float most = 72;
    const auto icon = placePicture(parent, name, place);
    const engine::Size size = icon->contentSizeInPixels();
    const float larger = std::max(size.width, size.height);
    // Scales down only: 144 by 96 becomes 72 by 48, while a smaller icon keeps its size.
    if (larger > most) icon->setScale(most / larger);
}

} // namespace

GuideView::GuideView(const engine::Callback& onClose)
    : sheets{engine::SpriteFrames::load("gui-shipyard-1.plist"), engine::SpriteFrames::load("gui-out-sea.plist")} {
    setTouchPriority(guidePriority);
    setTargetShowHideStyle(this, _ShowStyleSlideUp, _HideStyleNone);
    addChild(WindowBackground::window());
    placePicture(this, "beijing.png", {480, 320});
    const auto menu = placeMenu(this);
    placeButton(menu, "close.png", {908, 586}, onClose);
    placeTabs(menu, "ship-table-button.png", {200, 570}, {190, 0}, {this, &GuideView::onTabLayerShow},
              {BWLocalizedString("STRING_GUIDE_1"), BWLocalizedString("STRING_GUIDE_2")});
    // Fills the first page, since page is still null here.
    onTabLayerShow(0);
}

// The number is used as an index without a check, so it must be 0 or 1.
void GuideView::onTabLayerShow(int number) {
    if (page) page->removeFromParent();
    addChild(page = engine::make<engine::Node>());
    engine::Point place{115, 150};
    for (const auto& [text, icon] : hints[number]) {
        placePicture(page.get(), "iconframe.png", place);
        placeIcon(page.get(), icon, place);
        placePicture(page.get(), "wenzimiaoshukuang.png", {545, place.y});
        placeLetter(page.get(), BWLocalizedString(text), {185, place.y}, 720, sizes::tiny, inks::umber,
                    Align::Left);
        // The rows stand at heights 150, 255, 360 and 465, which is why the table begins with the
        // lowest hint.
        place.y += 105;
    }
}
