/*
 * Builds a framed text box near a thing on a bar and lets it fade away by itself. The box is sized
 * from its text, placed in screen space, and only then turned into the space of the bar's parent,
 * on which it hangs. A fixed tag on that parent lets the next call find the box and replace it.
 */
#include "ui/frame/Tooltip.h"

#include <algorithm>

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;

namespace {

constexpr int64_t tooltipTag = 7001;
constexpr engine::Color ink{100, 100, 100};
// Letters, the longest line, and what lies around them, in node units.
constexpr float letters = 9, longestLine = 150, across = 6, upright = 4;

} // namespace

void showTooltip(engine::Node* bar, const engine::Node* thing, const std::string& tip, float above) {
    // Before all that stands beside the bar, such as the port's name.
    engine::Node* const hud = bar->parent();
    if (engine::Node* earlier = hud->childByTag(tooltipTag)) earlier->removeFromParent();
    const auto line = engine::make<engine::SystemLabel>(tip, BWDefaultBoldFontName(), letters);
    // A line wider than 150 units is made again with that width fixed, so it wraps and the frame
    // grows in height instead.
    const auto words =
        line->contentSize().width <= longestLine
            ? line
            : engine::make<engine::SystemLabel>(tip, BWDefaultBoldFontName(), letters, engine::Size{longestLine, 0},
                                                engine::SystemLabel::Align::Left);
    words->setColor(ink);
    words->setAnchor(Align::LowerLeft);
    words->setPosition({across, upright});
    const engine::Size text = words->contentSize(), size{text.width + 2 * across, text.height + 2 * upright};
    const auto frame = FrameBackground::frameWithSizeHighlight(size * engine::pixelsPerUnit, true);
    frame->addChild(words, 1);

    const engine::Size screen = BWRenderSize() / engine::pixelsPerUnit;
    engine::Point place = thing->toScreenSpace({0, 0});
    // With above = -6 the box's own height is taken off too, so its upper edge lies 6 pixels below
    // the thing's origin.
    place.y += above / engine::pixelsPerUnit - (above < 0 ? size.height : 0);
    place = {std::clamp(place.x, 2.0f, screen.width - size.width - 2),
             std::clamp(place.y, 2.0f, screen.height - size.height - 2)};
    frame->setPosition(hud->toNodeSpace(place));
    frame->run(sequence({wait(1), fadeOut(1, Reach::Subtree), removeSelf()}));
    hud->addChild(frame, bar->z(), tooltipTag);
}
