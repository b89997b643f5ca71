#pragma once

#include "ui/toolkit/Place.h"

// A text of any length in a box, from its left edge on and around its middle: the longer it is, the smaller it becomes.
// The function places it in lines of a given width, in layout points.
template <class PlaceText>
void placeFitted(const engine::Rect& box, const PlaceText& place) {
    constexpr float shrinks = 0.85f, smallest = 0.55f;
    for (float scale = 1;; scale *= shrinks) {
        const auto text = place(box.width / scale);
        if (text->contentSizeInPixels().height * scale > box.height && scale > smallest) {
            text->removeFromParent();
            continue;
        }
        text->setAnchor(Align::Left);
        text->setScale(scale);
        text->setPositionInPixels({box.x, box.y + box.height / 2});
        return;
    }
}
